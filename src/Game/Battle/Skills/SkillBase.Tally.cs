namespace Game;

// What components count over a whole battle. The user keeps it, since a skill's node serves many.
public sealed partial class SkillBase
{
    /// <summary>Counts once more for this user and skill, and tells how often that was done before.</summary>
    public int Tally(Component counter)
    {
        int before = Tallied(counter);
        skillInfo.user?.characterSkill.Tallies[KeyOf(counter)] = before + 1;
        return before;
    }

    public int Tallied(Component counter) => skillInfo.user?.characterSkill.Tallies.GetValueOrDefault(KeyOf(counter)) ?? 0;

    SkillTallyKey KeyOf(Component counter) => new(skillInfo.ClientInfo?.Data.ID ?? 0, Template, counter.GetType());
}

readonly record struct SkillTallyKey(int Row, Template Skill, Type Counter);
