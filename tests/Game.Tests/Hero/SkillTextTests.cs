/*
 * Reads the descriptions of the real skills and scrolls and checks that they tell the player the
 * numbers the game uses. Most tests gather the texts that break a rule and expect none, so a
 * failure shows the texts themselves. The patterns at the end look for placeholders such as $1 in
 * the raw Description, or for finished numbers in what GetDescription returns.
 */
using System.Text.RegularExpressions;
using Game.Tests.Battle;

namespace Game.Tests.Hero;

/// <summary>What the shipped skills say of themselves.</summary>
public sealed partial class SkillTextTests : IDisposable
{
    readonly SignedInStage stage = new(Account.New);

    static List<SkillData> Skills => FightWorld.Skills;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void SkillsTellHowMuchOfTheAttackGoesIntoThem()
    {
        var taking = Skills.FindAll(static skill =>
            skill.Initiative && skill.PEarnings + skill.MEarnings > 0 && Points().IsMatch(skill.Description));
        // Without this, a filter that finds nothing would let the next check pass.
        Assert.True(taking.Count > 100);
        Assert.Empty(taking.Where(static skill => !skill.Description.Contains(Share(skill))).Select(static skill => skill.Description));
        Assert.Contains("造成135%物攻+40点伤害", Client.Skill.Find(800101).GetDescription());
        Assert.Contains("恢复240%法攻+85点生命", Client.Skill.Find(801001).GetDescription());

        // Earnings of 1.35 on the physical side give "135%物攻+", the words that have to stand in
        // the description. The invariant culture keeps the decimal point the same on every
        // machine.
        static string Share(SkillData skill) => string.Create(System.Globalization.CultureInfo.InvariantCulture,
            $"{100 * (skill.PEarnings + skill.MEarnings):0.##}%{(skill.PEarnings > 0 ? "物攻" : "法攻")}+");
    }

    [Fact]
    public void AHerosSkillKeepsNoneOfItsNumbersToItself()
    {
        const int firstMonsters = 900000; // a chief's trick is read in the midst of a fight, and so has to be short
        var kept =
            from skill in Skills
            where skill.IsGameSkill && skill.ID < firstMonsters
            from index in Enumerable.Range(0, skill.GetEffectParamCount())
            let asWord = "零一二三四五六七八九".ElementAtOrDefault((int)(skill.GetEffectParam(index, 1) ?? 0))
            where !skill.Description.Contains($"${index + 1}") && !skill.Description.Contains(asWord)
            select $"{skill.Name}: ${index + 1}";
        Assert.Empty(kept);
    }

    [Fact]
    public void NobodyIsHurtOrHealedByHalfAPointAtAnyLevel()
    {
        // Takes each level from 1 to the highest, since growth by a fraction shows only at some of
        // them.
        var texts = Skills.SelectMany(static skill => Enumerable.Range(1, skill.MaxLevel).Select(skill.GetDescription)).ToList();
        Assert.Contains(texts, static text => text.Contains("点伤害"));
        Assert.DoesNotContain(texts, static text => BrokenPoints().IsMatch(text));
    }

    [Fact]
    public void AScrollTellsWhatItAddsInItsSkillsOwnMeasure()
    {
        var scrolls = Client.Hero.GetAllHeros(0, true).SelectMany(static hero => hero.Historys)
            .Where(static scroll => scroll.EffectParams[0] > 0).ToList();
        Assert.True(scrolls.Count > 80);
        Assert.All(scrolls, static scroll => Assert.Contains(Gain(scroll), scroll.Description));

        // Puts the scroll's number before the character that follows $1 in the skill's text: a
        // gain of 5 on "$1%" has to read "5%".
        static string Gain(HistoryData scroll) => $"{scroll.EffectParams[0]}{Measure().Match(scroll.Skill.Description).Groups[1]}";
    }

    [GeneratedRegex(@"\$1(.)")]
    private static partial Regex Measure();

    /// <summary>
    /// Finds a decimal fraction right before 点, such as the .5 in "12.5点".
    /// </summary>
    [GeneratedRegex(@"\.\d+点")]
    private static partial Regex BrokenPoints();

    [GeneratedRegex(@"\$\d点(伤害|生命)")]
    private static partial Regex Points();
}
