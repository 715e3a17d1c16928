using GameUI;

namespace GameClient;

// The frames around pet skills.
public sealed partial class ModPet
{
    /// <summary>The frame for a skill's number; below 0 for no skill.</summary>
    public SpriteData GetPetSkillIconSpriteByData(int skillID) =>
        Frame(skillID < 0 ? 0 : GetPetSkill(skillID)?.Rating switch { 0 => 1, 1 => 4, _ => 5 });

    /// <summary>The frame for a grade.</summary>
    public SpriteData GetPetSkillIconSprite(int rating) => Frame(rating switch { 0 => 1, 1 => 4, 2 => 5, _ => 0 });

    static SpriteData Frame(int number) => new() { AtlasName = UIAlasName, SpriteName = UIData.RuneStoneFrameName + number };
}
