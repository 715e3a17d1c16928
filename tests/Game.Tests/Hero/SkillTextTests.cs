using System.Text.RegularExpressions;
using Game.Tests.Ui;
using GameClient;

namespace Game.Tests.Hero;

/// <summary>What the shipped skills say of themselves.</summary>
public sealed partial class SkillTextTests : IDisposable
{
    readonly SignedInStage stage = new(Account.New);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void NobodyIsHurtOrHealedByHalfAPointAtAnyLevel()
    {
        List<SkillData> skills = [.. Client.Exclusive.ExclusiveSkillDatas.Values];
        foreach (var skill in Client.Skill) skills.Add(skill);
        var texts = skills.SelectMany(static skill => Enumerable.Range(1, skill.MaxLevel).Select(skill.GetDescription)).ToList();
        Assert.Contains(texts, static text => text.Contains("点伤害"));
        Assert.DoesNotContain(texts, static text => BrokenPoints().IsMatch(text));
    }

    [GeneratedRegex(@"\.\d+点")]
    private static partial Regex BrokenPoints();
}
