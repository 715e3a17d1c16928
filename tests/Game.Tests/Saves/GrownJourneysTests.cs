/*
 * Opens saved games of 10, 30 and 60 days on the morning after, sends heroes away on immortal
 * tasks with one button, and looks at what that does to the teams. The first test checks who goes,
 * the second who stands in for them on the boards of the trials and of the pinnacle arena. Both
 * press the button and then confirm, and the boards are shown only after that, when the heroes are
 * away.
 */
namespace Game.Tests.Saves;

/// <summary>Saved players whose heroes all stand in the team of one arena or another.</summary>
public sealed class GrownJourneysTests
{
    [Theory, InlineData(10), InlineData(30), InlineData(60)]
    public void OneButtonSendsAllWhoCanGoAndNobodyOfTheCampaignsTeam(int day)
    {
        using var stage = new SignedInStage(
            Account.New, clock: new TestClock { Time = SavedGame.NextMorning(day) }, saved: SavedGame.Unpack(day));
        ImmortalTaskDialog.Show();
        stage.Run(1);
        stage.Press("一键派遣");
        stage.Press("派出");
        // At least one task has to be under way, or else the checks below could pass with nobody
        // sent.
        Assert.Contains(Client.ImmortalTask.TaskInfoList, static task => task.IsUnderWay);
        // A task may stay behind only for want of heroes outside the campaign's team: if it needs
        // 3 and 4 are available, 2 of them in that team, the other 2 are too few.
        Assert.DoesNotContain(Client.ImmortalTask.TaskInfoList, static task => task.StartTime == 0
            && task.GetAvailableHeros().Except(Client.Campaign.Team.Heros).Count() >= task.HeroCount);
        Assert.DoesNotContain(Client.Campaign.Team.Heros, static hero => hero is { IsWorking: true });
    }

    [Theory, InlineData(10), InlineData(30), InlineData(60)]
    public void WhoeverIsAtHomeStandsInForThoseWhoHaveGone(int day)
    {
        using var stage = new SignedInStage(
            Account.New, clock: new TestClock { Time = SavedGame.NextMorning(day) }, saved: SavedGame.Unpack(day));
        ImmortalTaskDialog.Show();
        stage.Run(1);
        stage.Press("一键派遣");
        // Read between the two presses, while the question with its warning is still open.
        bool isSaid = stage.Texts().Any(static text => text.StartsWith("这些地方的队伍会暂时缺人：试炼"));
        stage.Press("派出");
        var trials = Enum.GetValues<TrialType>().SelectMany(Client.Trial.GetAllChapters).Where(static chapter => chapter.IsPlayable)
            .ToList();
        // The warning has to be right both ways: given if a playable trial's team lacks somebody
        // now, and not given otherwise.
        Assert.Equal(isSaid, trials.Exists(static chapter => Client.Trial.GetTeam(chapter.ID)!.HasWorkingHero));
        // The first level stands for its chapter. It is set as battleLevel before the board is
        // shown.
        foreach (var level in trials.Select(static chapter => chapter.Trials.Values.First()))
        {
            GameLevelInfoDialog.battleLevel = level;
            FightPrepareBoard.Show(FightPrepareClass.Trials);
            stage.Run(1);
            AssertComplete([level.Team], [FightPrepareBoard.instance!.TeamInfo], level.GetAvailableHeros());
        }
        // Without the arena there is no defence to compare, so the test ends here for such a
        // player.
        if (!Client.PinnacleArena.GetFunc().Unlocked) return;
        PinnacleArenaPrepareBoard.Show(null);
        stage.Run(1);
        AssertComplete(Client.PinnacleArena.DefenceTeam!, PinnacleArenaPrepareBoard.instance!.myTeams, Client.Me.GetMyHeros());
    }

    /// <summary>
    /// Compares the teams as kept with those that a board offers. Nobody offered may be away, and
    /// the offered teams may be smaller only if no idle hero is left out. With 5 kept and 2 of them
    /// away, 3 offered will do when nobody else is at home, but not while another hero stands idle.
    /// </summary>
    static void AssertComplete(IReadOnlyList<TeamInfo> kept, IReadOnlyList<TeamInfo> offered, List<HeroInfo> heroes)
    {
        Assert.DoesNotContain(offered, static team => team.HasWorkingHero);
        bool isSomebodyIdle = heroes.Exists(hero => !hero.IsWorking && !offered.Any(team => team.Heros.Contains(hero)));
        if (isSomebodyIdle) Assert.True(offered.Sum(static team => team.ActualCount) >= kept.Sum(static team => team.ActualCount));
    }
}
