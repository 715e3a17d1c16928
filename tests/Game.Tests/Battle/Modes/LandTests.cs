using OrvPlugin.UI;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

public sealed class LandTests : IDisposable
{
    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    static IEnumerable<CampaignData> Levels => Client.Campaign.GetAllChapters(CampaignType.Normal)
        .SelectMany(static chapter => chapter.Campaigns.Values).Select(static level => level.Data);

    [Fact]
    public void EachLandHasMusicOfItsOwn()
    {
        var files = Resources.Load<NameTable>("sounds/clips")!;
        string?[] music = [.. Levels.DistinctBy(static level => level.BgMusic).Select(level => files.Find(level.BgMusic))];
        Assert.Equal(8, music.Length);
        Assert.All(music, Assert.NotNull);
        Assert.Distinct(music);
    }

    [Theory]
    [InlineData(0, true, false)] // leads out of the storm
    [InlineData(1, false, true)] // leads into it
    [InlineData(2, false, false)] // ends before its gate
    public void TheSnowstormTurnsAtItsGate(int roadLine, bool atFirst, bool inTheEnd)
    {
        var level = Levels.First(level => level is { SceneName: "BattleSnow", LevelData.EnemyGroups.Length: 3 }
            && level.LevelData.RoadLine == roadLine);
        Rehearse(new HelpMapInfo(level), TeamAtPace(100));
        stage.Run(0.2f);
        var flakes = MoxCamera.Ins!.Node.Parent!.Find("Flakes")!.Get<Particles>()!;
        Assert.Equal(atFirst, flakes.IsEmitting);
        Until(static () => Driver.gameIsOver, KillEnemies);
        Assert.Equal(inTheEnd, flakes.IsEmitting);
    }
}
