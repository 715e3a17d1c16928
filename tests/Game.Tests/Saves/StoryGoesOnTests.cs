/*
 * Unpacks a saved game, puts a hero on a journey if none is away, and only then sets the account
 * to task 25-2. After Return the current task must be among those that follow 25-2, so the story
 * doesn't wait for a deed already done.
 */
using Game.Tests.Features;

namespace Game.Tests.Saves;

/// <summary>Saved players who stand at a task of the story whose deed they have done already.</summary>
public sealed class StoryGoesOnTests
{
    [Theory, InlineData(30), InlineData(60)]
    public void AtTheNextLoginForWhoeverHasHeroesOnAJourney(int day)
    {
        const string journeys = "25-2";
        using var stage = new SignedInStage(
            Account.New, clock: new TestClock { Time = SavedGame.NextMorning(day) }, saved: SavedGame.Unpack(day));
        Client.ImmortalTask.UpdateInfo(Assert.True);
        stage.Run();
        // A save may have a hero away already; only otherwise is the first unstarted journey
        // filled with HeroCount of its available heroes.
        if (!Client.Me.GetMyHeros().Exists(static hero => hero.IsWorking))
        {
            var journey = Client.ImmortalTask.TaskInfoList.First(static task => task.StartTime == 0);
            var team = new TeamInfo();
            foreach (var hero in journey.GetAvailableHeros().Take(journey.HeroCount)) team.SetHero(hero, -1);
            journey.Start(team, Assert.True);
        }
        Client.DataPack.Ask("StoryShortcut", "ComeTo", [journeys], Assert.True);
        stage.Return();
        stage.Run(1);
        Assert.Contains(Client.MainTask.CurTaskInfo.mTaskData, Client.MainTask[journeys]!.Following());
    }
}
