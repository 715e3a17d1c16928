namespace GameClient;

/// <summary>A skill of an artifact: its own, or that of a talent.</summary>
public sealed class ArtifactSkillInfo : SkillInfo
{
    /// <summary>The effect that grows with the artifact's level; the others depend on its quality.</summary>
    public const int CustomColumn = 0;

    public ArtifactSkillInfo(int skillID, int level) : base(skillID) => Level = level;
    public ArtifactSkillInfo(int skillID, ArtifactRatingData rating, int level) : this(skillID, level + 1) => Rating = rating;

    /// <summary>The artifact's quality; null for talents.</summary>
    public ArtifactRatingData? Rating { get; }

    public override float CDTime => Rating is null ? Data.CDTime : Data.CDTime * (1 - Rating.SkillBoost);

    public override float? GetEffectParam(int index) =>
        index != CustomColumn && Rating is not null ? Data.GetEffectParam(index, Rating.SkillLevel) : base.GetEffectParam(index);
}
