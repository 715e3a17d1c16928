/*
 * Plays the dialog of the immortal tasks by pressing its buttons in a signed-in stage, and checks
 * the outcome in Client.ImmortalTask.TaskInfoList. A journey is planned, sent, under way until the
 * clock has passed its end, and then holds a reward until that is claimed. So the dialog is opened
 * first and the stage run before anything is pressed, and the clock is moved between sending and
 * claiming. That clock is the very object the stage was made with, which is how a test makes hours
 * pass for the client.
 */
namespace Game.Tests.Features;

public sealed class JourneyPlayTests
{
    [Fact]
    public void OneButtonSendsThoseWhoAreNotMissedAndAnotherTakesAllThatTheyBring()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 20, 10, 0) };
        using var stage = new SignedInStage(clock: clock);
        Client.Campaign.SaveTeam(Lair.TeamOf([.. Lair.Heroes]), Assert.True);
        // The ten heroes of least BattlePoint, weakest first: the first five go to the defence
        // team and the other five to the mine. Being weak they would be cheap to send, so only
        // their places in those teams can hold them back.
        int[] weakest = [.. Client.Me.GetMyHeros().OrderBy(static hero => hero.BattlePoint).Take(10).Select(static hero => hero.Data.ID)];
        Client.Glory.SaveDefenceTeam(TeamOf(weakest[..5]), Assert.True);
        Client.Mine.SaveTeam(TeamOf(weakest[5..]), Assert.True);
        stage.Run();
        stage.Return(); // the game has yet to hear of those teams
        ImmortalTaskDialog.Show();
        stage.Run(1);
        stage.Press("一键派遣");
        stage.Run(0.5f);
        // Counted before the teams leave, while the plan is still on the screen; it must equal the
        // heroes who are then under way.
        int faces = Studio.Find<HeroFace>(UI.Dialog.CurrentScreen!.Node).Count;
        stage.Press("派出");
        var sent = Client.ImmortalTask.TaskInfoList.FindAll(static task => task.IsUnderWay);
        Assert.True(sent.Count > 1);
        Assert.Equal(faces, sent.Sum(static task => task.Team.ActualCount));
        Assert.DoesNotContain(sent, static task => Lair.Heroes.Any(task.Team.IsInTeam));
        // Heroes of the defence and mine teams may go only where nobody else can. A journey with
        // one of the ten fails this check if its available heroes still include somebody who is in
        // none of the three teams.
        Assert.DoesNotContain(sent, task => weakest.Any(task.Team.IsInTeam) && task.GetAvailableHeros().Exists(IsNotMissed));
        stage.Skip(clock, 8.2); // the longest is over, and no others are offered yet
        stage.Press("一键领取");
        Assert.Contains("任务完成", stage.Texts());
        Assert.DoesNotContain(Client.ImmortalTask.TaskInfoList, static task => task.CanGetReward);
        stage.Press("确定");
        Assert.DoesNotContain("一键领取", stage.Texts());

        bool IsNotMissed(HeroInfo hero) => !Lair.Heroes.Concat(weakest).Contains(hero.Data.ID);
        static TeamInfo TeamOf(int[] heroes) => Lair.TeamOf([.. heroes.Select(static id => (int?)id)]);
    }

    [Fact]
    public void WhoeverSendsAllEachEveningIsOfferedOthersTheNext()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 21, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        int honour = Client.Me.ImmortalHonour, counted = 0;
        // Listens before the first reward is claimed and adds up the honour of each payment over
        // all three evenings. Neither this sum nor the starting honour is reset, so the two are
        // compared as running totals.
        Client.EventMgr.AddListener(EventEnum.ImmortalTask_GetTaskReward,
            Happening.Listener<ImmortalTaskRewarded>(paid => counted += paid.Honour));
        ImmortalTaskDialog.Show();
        stage.Run(1);
        for (int evening = 0; evening < 3; evening++)
        {
            // Taken as text before the journeys are sent, since the list is read again after the
            // rewards. Title, requirement and reward names together make one offer, so a known
            // title with another requirement counts as new.
            string[] offered = Describe();
            stage.Press("一键派遣");
            stage.Press("派出");
            stage.Skip(clock, 24);
            // The title has to be read before the press, because a task that has paid no longer
            // counts as claimable. The press is expected to claim the last finished task of the
            // list.
            string title = Client.ImmortalTask.TaskInfoList.Last(static task => task.CanGetReward).Data.Title;
            stage.Press("领取");
            Assert.Equal(title, GetItemDialog.instance!.labTitle.Text);
            stage.Press("确定");
            stage.Press("一键领取");
            stage.Press("确定");
            Assert.DoesNotContain(Describe(), offered.Contains);
            Assert.Equal(Client.Me.ImmortalHonour - honour, counted);
        }

        static string[] Describe() => [.. Client.ImmortalTask.TaskInfoList.Select(static task =>
            $"{task.Data.Title}: {task.RequirementStr} {string.Join(' ', task.RewardList.Select(static reward => reward.Data.Name))}")];
    }

    [Fact]
    public void OneButtonSendsNoMoreThanTheStaminaLastsFor()
    {
        using var stage = new SignedInStage(clock: new TestClock { Time = new(2024, 1, 3, 20, 10, 0) });
        ImmortalTaskDialog.Show();
        stage.Run(1);
        // Half of what all the offered journeys cost together, so the plan can't hold them all.
        // The rows of the plan are then compared with the journeys that really left.
        StoryShortcuts.Tire(left: Client.ImmortalTask.TaskInfoList.Sum(static task => task.StaminaCost) / 2);
        stage.Press("一键派遣");
        int planned = Studio.Find<PlannedTeamRow>(UI.Dialog.CurrentScreen!.Node).Count;
        stage.Press("派出");
        Assert.Equal(planned, Client.ImmortalTask.TaskInfoList.Count(static task => task.IsUnderWay));
    }

    [Theory]
    [InlineData("立即完成"), InlineData("放弃")]
    public void AQuestionThatStaysOpenUntilNewJourneysAreOfferedStillConcernsItsOwn(string button)
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 11, 59, 0) };
        using var stage = new SignedInStage(clock: clock);
        ImmortalTaskDialog.Show();
        stage.Run(1);
        var sent = Client.ImmortalTask.TaskInfoList[0];
        // The first HeroCount of those available; the slice needs at least that many. The heroes
        // are kept because their IsWorking shows later whether this journey still holds them.
        var team = sent.GetAvailableHeros()[..sent.HeroCount];
        sent.Start(Lair.TeamOf([.. team.Select(static hero => (int?)hero.Data.ID)]), Assert.True);
        stage.Run(1);
        stage.Press(button);
        // From 11:59 to 12:01, past the hour at which new journeys are offered, while the question
        // is still open.
        clock.Time += TimeSpan.FromMinutes(2);
        stage.Run(3);
        // With the question open the old journey keeps its heroes; only the answer frees them.
        // Afterwards no task in the list has a start time, so the answer has neither left the old
        // one running nor begun one of the new.
        Assert.False(Client.ImmortalTask.IsAutoRefresh);
        Assert.True(team[0].IsWorking);
        stage.Press("确定");
        Assert.False(team[0].IsWorking);
        Assert.All(Client.ImmortalTask.TaskInfoList, static task => Assert.Equal(0, task.StartTime));
    }

    [Fact]
    public void WhoAgreesToGiveUpAJourneyThatHasEndedMeanwhileReadsSoAndKeepsItsReward()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 20, 10, 0) };
        using var stage = new SignedInStage(clock: clock);
        ImmortalTaskDialog.Show();
        stage.Run(1);
        stage.Press("一键派遣");
        stage.Press("派出");
        // The tasks are held from before the clock moves, so the last check concerns the very
        // journeys that were sent.
        var sent = Client.ImmortalTask.TaskInfoList.FindAll(static task => task.IsUnderWay);
        stage.Press("放弃");
        stage.Skip(clock, 8.2);
        stage.Press("确定");
        Assert.Contains("任务已经完成，请领取奖励", stage.Texts());
        Assert.All(sent, static task => Assert.True(task.CanGetReward));
    }
}
