/*
 * Tests the journeys on which heroes are sent away, from the dialog down to the rules that set
 * prices and hours. The stage tests sign in, press through the screens as a player would and
 * compare the heroes' state, the player's goods and the texts shown. The last two tests need no
 * stage: they call ImmortalRules built on fixed settings, so their numbers do not depend on the
 * game's tables.
 */
using Game.Tests.Scene;

namespace Game.Tests.Features;

public sealed class ImmortalTests
{
    /// <summary>
    /// Cuts the prefix off the key, so keys shorter than it would throw. Any setting not named here
    /// is 1.5, which is then the price per minute of finishing at once.
    /// </summary>
    static readonly ImmortalRules Rules = new(key => key["Immortal.".Length..] switch
    {
        "AutoRefresh" => "5|12|20", "StaminaCostPerMin" => "0.5", "HonourPerMin" => "2", "HeroLevelHonour" => "0.5",
        "HeroCountHonour" => "10", _ => "1.5",
    });

    [Fact]
    public void HeroesAreSentCalledBackSentAgainAndHurriedByPressing()
    {
        using var stage = new SignedInStage();
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
        stage.Press("ImmortalTaskName");
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_ImmortalTask, "the wanderer");
        stage.Run(1);
        var task = Client.ImmortalTask.TaskInfoList[^1];
        int stamina = Client.Me.Stamina.NowValue;

        var hero = Send();
        Assert.Equal((true, stamina - task.StaminaCost), (hero.IsWorking, Client.Me.Stamina.NowValue));
        // A hero who is away is offered for no journey in the list, not just for the one he is on.
        Assert.DoesNotContain(hero, Client.ImmortalTask.TaskInfoList.SelectMany(other => other.GetAvailableHeros()));
        stage.Press("放弃");
        stage.Press("确定");
        Assert.False(hero.IsWorking);

        Send();
        // Both are read before the press, since the payment changes the gems and the finished task
        // may show another price.
        var (gems, price) = (Client.Me.Gem.Amount, task.FinishNowCost);
        stage.Press("立即完成");
        stage.Press("确定");
        Assert.Equal((UIType.Dialog_GetItem, gems - price), (UI.Dialog.CurrentDialog, Client.Me.Gem.Amount));
        stage.Escape();
        Assert.Contains($"{task.Honour}", stage.Texts());
        stage.Escape();
        Assert.True(MainUI.IsBare);

        // Sends a team through the dialog and returns its leader. It works for the first sending
        // and again after calling back, because it looks up the task's entry and as many heroes as
        // the task needs each time.
        HeroInfo Send()
        {
            stage.Press(Studio.Find<ImmortalTaskItem>(UI.Ins.Node).Single(item => item.info == task).goFightButton.Children[^1]);
            foreach (var entry in Studio.Find<FightHeroItem>(UI.Ins.Node).Take(task.HeroCount)) stage.Press(entry.Node);
            stage.Press("开始任务");
            Assert.Equal(UIType.Dialog_ImmortalTask, UI.Dialog.CurrentDialog);
            return task.Team.Leader!;
        }
    }

    [Fact]
    public void WhoIsAwayFightsNowhereMeanwhile()
    {
        using var stage = new SignedInStage();
        ImmortalTaskDialog.Show();
        stage.Run(1);
        var task = Client.ImmortalTask.TaskInfoList[^1];
        var team = new TeamInfo();
        // The same heroes go into both defence teams before the journey starts, while they are
        // still free. Starting it afterwards makes those saved teams contain heroes who are away.
        team.SetHeros([.. task.GetAvailableHeros().Take(task.HeroCount)]);
        var teams = ModPinnacleArena.CopyTeams([team], Client.PinnacleArena.NowTeamNumber);
        Client.PinnacleArena.SetDefenceTeam(teams, null);
        Client.Glory.SaveDefenceTeam(Duels.GloryTeam([.. team.Heros.OfType<HeroInfo>()]), Assert.True);
        task.Start(team, Assert.True);
        stage.Run();
        Assert.True(team.HasWorkingHero);

        GloryBoard.Show();
        stage.Run(1);
        stage.Press("登台挑战");
        Assert.Contains("队伍中含有仙魔榜任务中英雄，请重新选择", stage.Texts());
        PinnacleArenaPrepareBoard.Show(null);
        stage.Run(1);
        Assert.All(PinnacleArenaPrepareBoard.instance!.myTeams, static team => Assert.False(team.HasWorkingHero));
        WorldBossTeamBoard.Show(new KeptGloryTeam());
        stage.Run(1);
        var chosen = WorldBossTeamBoard.instance!.rightList;
        // The team is filled up to the full count with others, so the absent heroes are replaced
        // and not merely left out.
        Assert.Equal((false, Client.Glory.PlayHeroCount), (chosen.Exists(static hero => hero.IsWorking), chosen.Count));
    }

    [Fact]
    public void WhoeverHasLookedAtARewardStillGetsTheNewJourneys()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 11, 59, 50) };
        using var stage = new SignedInStage(clock: clock);
        ImmortalTaskDialog.Show();
        stage.Run(1);
        stage.Press(Studio.Find<ImmortalTaskItem>(UI.Dialog.Node)[0].Rewards[0].Node, hold: 0.5f);
        Assert.Equal(UIType.Dialog_ImmortalTask, UI.Dialog.CurrentDialog);
        // Twenty seconds lead from 11:59:50 to 12:00:10, past the noon change. The text then has
        // to name 20 as the next hour, even though a reward was held open before.
        clock.Time += TimeSpan.FromSeconds(20);
        stage.Run(5);
        Assert.Contains(stage.Texts(), static text => text.Contains("仙魔榜20点换一批"));
    }

    /// <summary>
    /// 90 minutes at 0.5 cost 45. 1200 seconds are 20 minutes at 1.5, so 30, and one second more
    /// gives 30.025, which becomes 31. Nothing left to wait for costs 0.
    /// </summary>
    [Fact]
    public void PricesAndHonourAreRoundedUp() => Assert.Equal(
        [45, 260, 30, 31, 0, 1, 2],
        [Rules.StaminaCost(90), Rules.Honour(90, 40, 30, 3), Rules.FinishNowCost(1200), Rules.FinishNowCost(1201), Rules.FinishNowCost(0),
            ImmortalRules.HoursOf(60), ImmortalRules.HoursOf(61)]);

    [Theory]
    [InlineData(4.9, -4, 5), InlineData(12, 12, 20), InlineData(15.5, 12, 20), InlineData(21, 20, 29)]
    public void TasksAreReplacedAtTheirHours(double now, int last, int next)
    {
        long midnight = new DateTime(2024, 1, 3).ToTimeStamp(), time = midnight + (long)(3600 * now);
        Assert.Equal((midnight + 3600 * last, midnight + 3600 * next), (Rules.LastRefresh(time), Rules.NextRefresh(time)));
    }
}
