using Xunit.Abstractions;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

/// <summary>Whether guilds wear down their bosses. <c>./test -v RaidPace</c> tells what a battle takes from each.</summary>
public sealed class RaidPaceTests(ITestOutputHelper output) : IDisposable
{
    const float Worn = 0.6f;

    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>Some bosses grow new life in a battle, and some pay with their own for what they do.</summary>
    [Fact]
    public void ABossLosesWhatItsFoesStrikeOffAndNothingElse()
    {
        var wrong = new List<string>();
        foreach (var level in Client.Campaign.GetAllChapters(CampaignType.Guild).SelectMany(static chapter => chapter.Campaigns.Values))
        {
            var boss = level.LevelData.Enemies.First();
            TakeArtifactAtPace(boss.Level);
            level.SetBossLife(boss.ID, Worn);
            Rehearse(level, TeamAtPace(boss.Level));
            FightsOut(level.Data.MapID);

            float struck = level.BossDamage / Boss.bossList.Single().characterHealth.originHPMax;
            string told = $"{level.Data.MapID} at level {boss.Level}: {struck:P1} struck off, {level.BossDamagePercent:P1} lost";
            output.WriteLine(told);
            if (MathF.Abs(struck - level.BossDamagePercent) > 0.01f) wrong.Add(told);
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }
}
