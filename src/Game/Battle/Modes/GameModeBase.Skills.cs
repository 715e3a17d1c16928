namespace Game;

// Skills that belong to a side or to the battle, not to a character.
public abstract partial class GameModeBase
{
    /// <summary>Makes the slot of the player's artifact and gives it to the board; null without one.</summary>
    public virtual CharacterSkillSlot? SpawnArtifactSkill()
    {
        var slot = ArtifactSlot(CharacterUnion.Union_2, out var artifact);
        gameUIInterface?.InitArtifactSkill(slot, artifact);
        return slot;
    }

    public virtual CharacterSkillSlot? SpawnEnemyArtifactSkill()
    {
        var slot = ArtifactSlot(CharacterUnion.Union_4, out var artifact);
        gameUIInterface?.InitEnemyArtifactSkill(slot, artifact);
        return slot;
    }

    /// <summary>Starts what works on both sides in all battles of a mode.</summary>
    public virtual void SpawnRadicalBuff(GameMode mode)
    {
        foreach (var skill in Client.Game.RadicalBuff.GetValueOrDefault(mode) ?? [])
            SpawnWithoutUser(skill, CharacterUnion.Union_2 | CharacterUnion.Union_4);
    }

    /// <summary>Starts a skill that nobody casts; null when it has no template.</summary>
    public static SkillBase? SpawnWithoutUser(GameClient.SkillInfo skill, CharacterUnion sides) =>
        SceneObjectUtility.LoadSkillFromUpdate(skill.Data.Prefab) is { } sample
            ? SkillBase.SpawnSkill(sample, new(CharacterSkillSlot.ArgsOf(skill), sides) { ClientInfo = skill }, false) : null;

    // Who casts it is decided at each cast, since leaders fall.
    static CharacterSkillSlot? ArtifactSlot(CharacterUnion side, out ArtifactInfo? artifact)
    {
        artifact = Client.Game.GetAllyArtifact(side);
        if (artifact is null || SceneObjectUtility.LoadSkillFromUpdate(artifact.MainSkill.Data.Prefab) is not { } sample)
        {
            artifact = null;
            return null;
        }
        var slot = new CharacterSkillSlot { skillObject = sample, Side = side };
        slot.InitData(artifact.MainSkill, -1, null);
        slot.StartHalfCd();
        slot.skillInfo = new(slot.args, sample.affectUnionType == AffectUnionType.Enemy ? ~side : side);
        slot.isActive = slot.unlocked = true;
        return slot;
    }
}
