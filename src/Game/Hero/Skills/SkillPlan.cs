namespace GameClient;

/// <summary>
/// How far a hero's skills can rise with the skill points and the gold that there are. The level that adds most battle power comes first;
/// among equals it is the main skill's, and then the cheapest.
/// </summary>
public sealed class SkillPlan
{
    public SkillPlan(HeroInfo hero)
    {
        var levels = hero.Skills.ConvertAll(static skill => skill.Level);
        int power = hero.CalcBattlePoint(), points = Client.Hero.SkillPoint!.NowValue;
        while (Steps.Count < points && FindBest(hero) is { } best)
        {
            Gold += best.UpgradeGoldCost;
            best.Level++;
            Steps.Add(best);
        }
        Power = hero.CalcBattlePoint() - power;
        for (int i = 0; i < levels.Count; i++) hero.Skills[i].Level = levels[i];
        hero.CalcBattlePoint();
    }

    /// <summary>The skills in the order in which they rise, each as often as it gains a level.</summary>
    public List<SkillInfo> Steps { get; } = [];

    /// <summary>What it costs beside a skill point for each level, and the battle power that it brings.</summary>
    public int Gold { get; }
    public int Power { get; }

    SkillInfo? FindBest(HeroInfo hero) =>
        hero.Skills.Where(skill => skill is { Unlocked: true, IsMaxLevel: false } && Gold + skill.UpgradeGoldCost <= Client.Me.Gold.Amount)
            .OrderByDescending(PowerWithNext)
            .ThenByDescending(static skill => skill.IsMainSkill)
            .ThenBy(static skill => skill.UpgradeGoldCost)
            .FirstOrDefault();

    static int PowerWithNext(SkillInfo skill)
    {
        skill.Level++;
        int power = skill.Hero!.CalcBattlePoint();
        skill.Level--;
        return power;
    }
}
