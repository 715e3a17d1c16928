using System.Text.RegularExpressions;
using Game.Tests.Ui;
using GameClient;

namespace Game.Tests.Hero;

/// <summary>What the shipped skills say of themselves.</summary>
public sealed partial class SkillTextTests : IDisposable
{
    readonly SignedInStage stage = new(Account.New);

    static List<SkillData> Skills
    {
        get
        {
            List<SkillData> all = [.. Client.Exclusive.ExclusiveSkillDatas.Values];
            foreach (var skill in Client.Skill) all.Add(skill);
            return all;
        }
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void SkillsTellHowMuchOfTheAttackGoesIntoThem()
    {
        var taking = Skills.FindAll(static skill =>
            skill.Initiative && skill.PEarnings + skill.MEarnings > 0 && Points().IsMatch(skill.Description));
        Assert.True(taking.Count > 100);
        Assert.Empty(taking.Where(static skill => !skill.Description.Contains(Share(skill))).Select(static skill => skill.Description));
        Assert.Contains("造成135%物攻+40点伤害", Client.Skill.Find(800101).GetDescription());
        Assert.Contains("恢复240%法攻+85点生命", Client.Skill.Find(801001).GetDescription());

        static string Share(SkillData skill) => string.Create(System.Globalization.CultureInfo.InvariantCulture,
            $"{100 * (skill.PEarnings + skill.MEarnings):0.##}%{(skill.PEarnings > 0 ? "物攻" : "法攻")}+");
    }

    [Fact]
    public void NobodyIsHurtOrHealedByHalfAPointAtAnyLevel()
    {
        var texts = Skills.SelectMany(static skill => Enumerable.Range(1, skill.MaxLevel).Select(skill.GetDescription)).ToList();
        Assert.Contains(texts, static text => text.Contains("点伤害"));
        Assert.DoesNotContain(texts, static text => BrokenPoints().IsMatch(text));
    }

    [GeneratedRegex(@"\.\d+点")]
    private static partial Regex BrokenPoints();

    [GeneratedRegex(@"\$\d点(伤害|生命)")]
    private static partial Regex Points();
}
