/*
 * Checks that leaving a level cleans up after it, both when it has been played and when it is
 * still loading. The tests open campaign levels on a signed-in stage and end them with CloseMap.
 * Then one compares node counts between levels, and the other looks at the battle driver.
 */
using OrvPlugin.Update;

namespace Game.Tests.Battle;

public sealed class LeftLevelsTests
{
    static readonly int[] team = [8001, 8003, 8004, 8010, 8014];

    /// <summary>Each level brings other enemies and skills. What stays of them, an hour of play heaps up.</summary>
    [Fact]
    public void NothingStaysOfALevelThatIsLeft()
    {
        using var stage = new SignedInStage();
        var nodes = new Dictionary<string, int>();
        foreach (var level in Client.Campaign.GetAllChapters(CampaignType.Normal).Select(static chapter => chapter.Campaigns.Values.Last()))
        {
            var heroes = new TeamInfo();
            foreach (int hero in team) heroes.SetHero(hero, -1);
            PlayedLevel.Rehearse(new HelpMapInfo(level.Data), heroes);
            stage.Run(1);
            Client.Game.CloseMap();
            GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY);
            stage.Run(1);
            nodes[$"{level.Data.MapID}"] = Count(World.Current.Scene) + Count(World.Current.Kept);
        }
        // The counts are compared with each other, so what is loaded once and kept is allowed, but
        // growth from level to level isn't. Having no levels would fail too.
        Assert.True(nodes.Values.Distinct().Count() == 1, string.Join('\n', nodes));

        static int Count(Node node) => 1 + node.Children.Sum(Count);
    }

    [Fact]
    public void ALevelThatIsLeftBehindItsLoadingScreenDoesNotBegin()
    {
        using var stage = new SignedInStage();
        var level = new HelpMapInfo(Client.Campaign.GetAllChapters(CampaignType.Normal)[0].Campaigns.Values.First().Data);
        level.InitEnemy();
        Client.Game.SetUp(level, GameMode.Campaign, new());
        World.Current.ChangeScene(GameResources.Load($"scenes/{level.Data.SceneName}")!);
        World.Current.BeginInPortions();
        // The stage hasn't run since loading began, so this closes the level halfway; the second
        // that follows gives it the chance to begin after all.
        Client.Game.CloseMap();
        stage.Run(1);
        Assert.False(PlayedLevel.Driver.Enabled);
    }
}
