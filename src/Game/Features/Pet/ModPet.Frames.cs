namespace GameClient;

// The frames around pet skills.
public sealed partial class ModPet
{
    /// <summary>The frame for a skill's number; below 0 for no skill.</summary>
    public SpriteData GetPetSkillIconSpriteByData(int skillID) => throw new NotImplementedException();

    /// <summary>The frame for a grade.</summary>
    public SpriteData GetPetSkillIconSprite(int rating) => throw new NotImplementedException();
}
