/*
 * Plays through the guild's weekly activity, where finished tasks bring points and points open
 * boxes, once for the whole guild and once for the player alone. The constructor signs in with a
 * movable clock and enters a guild, so each test starts as a member on the same Wednesday. Some
 * tests press the board's buttons, while others send requests straight through Client.DataPack,
 * which shows what is refused whatever the board would offer. The results are read back from
 * Client.GuildActivity, after Company.Settle where a request was sent just before.
 */
using Game.Tests.Scene;

namespace Game.Tests.Features;

/// <summary>Both ladders of activity, in a residents' guild and from a Wednesday on.</summary>
public sealed class GuildActivityTests : IDisposable
{
    /// <summary>
    /// Ids of tasks and boxes: those below 100 go to GetGuildInfo or GetGuildReward, those above to
    /// GetPersonalInfo or GetPersonalReward.
    /// </summary>
    const int FirstBox = 21, LastBox = 25, Shopping = 8, Incense = 12, BestIncense = 14, OwnFirstBox = 121, OwnLastBox = 123;

    /// <summary>
    /// The first stop is Wednesday noon: the skips below add 4 days and 14 hours to reach Monday at
    /// two o'clock.
    /// </summary>
    readonly TestClock clock = Lair.ClockAt(0);
    readonly SignedInStage stage;

    public GuildActivityTests()
    {
        stage = new(clock: clock);
        stage.EnterGuild();
    }

    static ModGuildActivity Activity => Client.GuildActivity;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheResidentsWorkOpensTheGuildsBoxAndThePlayersOwnOpensTheirs()
    {
        GuildYard.HurryFixedTasks();
        stage.Press("Active");
        stage.Run(1);
        // The residents' work alone has filled the first box, so the mark is lit before the player
        // has done anything on the board.
        Assert.True(Activity.GuildNotifyMark.IsNotify);
        GuildManageDialog.Show();
        stage.Run(1);
        // Leaving with an unopened box brings a warning first; it is cancelled here because the
        // rest of the test needs the guild.
        stage.Press("退出帮会");
        Assert.Contains(stage.Texts(), static text => text.Contains("没开的箱子"));
        stage.Press("取消");
        stage.Escape();
        Assert.DoesNotContain(TaskState.Completed, Activity.GetGuildActivityTask().Select(static task => task.State)); // none is claimed
        int coins = Client.Me.GuildCoin.Amount;
        PressBox(0);
        Assert.Equal(coins + 52, Client.Me.GuildCoin.Amount); // 40, in the fourth level of activity
        stage.Escape();
        // The fifth box is still short of its points, so pressing it explains instead of paying.
        // Its 100 points have become 130 just as the 40 coins above became 52, both times the
        // factor 1.3.
        PressBox(4);
        Assert.Contains("提示", stage.Texts());
        Assert.Contains(stage.Texts(), static text => text.Contains("130")); // of 100
        stage.Escape();

        stage.Press("个人活跃");
        // Each claim opens a window that Escape has to close before the next button can be
        // pressed. Two claims bring 30 points, enough for the first box of the player's own.
        for (int claimed = 0; claimed < 2; claimed++)
        {
            stage.Press("领取");
            stage.Escape();
        }
        Assert.Equal((30, TaskState.Completed), (Activity.personalProgress, Activity.GetPersonalInfo(OwnFirstBox)!.State));
        PressBox(0);
        stage.Escape();
        Assert.Equal(TaskState.Rewarded, Activity.GetPersonalInfo(OwnFirstBox)!.State);
        stage.Escape();
        Assert.Equal(UIType.Dialog_GuildBoard, UI.Dialog.CurrentStack.Top);
    }

    [Fact]
    public void ATaskThatIsMetWhileTheBoardIsOpenIsNotClaimedButPaid()
    {
        stage.Press("Active");
        stage.Run(1);
        GuildPrayDialog.Show();
        // The number of prayers comes from the task's own goal, so the last one meets it while the
        // board still lies open beneath the prayer window.
        for (int prayers = 0; prayers < Activity.GetGuildInfo(BestIncense)!.Goal; prayers++)
        {
            Client.Me.Guild!.BestPrayInfo.Pray(Assert.NotNull);
            Company.Settle();
        }
        stage.Escape();
        stage.Run(1);
        // Rewarded and not Completed: the task was paid without a press, so no button to claim it
        // may remain.
        Assert.Equal(TaskState.Rewarded, Activity.GetGuildInfo(BestIncense)!.State);
        Assert.DoesNotContain("领取", stage.Texts());
    }

    [Fact]
    public void ABoxOpensOnceAWeekInWhicheverGuildAndNotBeforeItsPoints()
    {
        // These requests skip the board, so the refusal has to come from whoever answers them.
        Client.DataPack.Ask("GuildActivity", "GetGuildReward", [LastBox], Assert.False);
        Client.DataPack.Ask("GuildActivity", "SetStat", ["GuildPersonalActivity_1", 9], Assert.True);
        foreach (int id in new[] { 101, OwnLastBox }) Client.DataPack.Ask("GuildActivity", "GetPersonalReward", [id], Assert.False);
        Activity.GetGuildInfo(FirstBox)!.GetReward(static (isDone, _) => Assert.True(isDone));
        // The box was opened in the first guild. After the move to another one it must still count
        // as taken, or changing guilds would pay twice in a week.
        Client.Me.Guild!.Leave(null);
        Company.Settle();
        Assert.False(Activity.NotifyMark.IsNotify);
        GuildShortcuts.Join(guildID: "1002");
        stage.Run();
        Assert.Equal(TaskState.Rewarded, Activity.GetGuildInfo(FirstBox)!.State);
        Client.DataPack.Ask("GuildActivity", "GetGuildReward", [FirstBox], Assert.False);
        Company.Settle();

        // From Wednesday noon, 96 hours lead to Sunday noon and 17.1 more to six minutes past five
        // on Monday.
        stage.Skip(clock, 4 * 24 + 17.1); // Monday's game day has just begun
        Assert.Equal((0, TaskState.Doing), (Activity.guildProgress, Activity.GetGuildInfo(FirstBox)!.State));
        // By Thursday the residents have earned the first box again without any help from the
        // player.
        stage.Skip(clock, 3 * 24);
        Assert.Equal(TaskState.Completed, Activity.GetGuildInfo(FirstBox)!.State);
    }

    [Fact]
    public void WhoComesBackInTheWeeksLastNightFindsTheBoxTakenAndTheNextOneInTheNewWeek()
    {
        Client.DataPack.Ask("GuildActivity", "GetGuildReward", [FirstBox], Assert.True);
        Company.Settle();
        stage.Skip(clock, 4 * 24 + 14); // Monday at two o'clock, which still is Sunday's game day
        Client.DataPack.Ask("GuildActivity", "GetGuildReward", [FirstBox], Assert.False);
        Company.Settle();
        Assert.Equal(TaskState.Rewarded, Activity.GetGuildInfo(FirstBox)!.State);
        // Now it is Friday of the new week, and the same box pays once more.
        stage.Skip(clock, 4 * 24);
        Client.DataPack.Ask("GuildActivity", "GetGuildReward", [FirstBox], Assert.True);
        Company.Settle();
    }

    [Fact]
    public void WhatAnotherMemberDoesIsSeenAtOnce()
    {
        // The residents have already been at work, so the starting values are noted and only the
        // growth is checked. The experience is read before the prayer, so the 40 below cover both
        // the prayer and the errand.
        var (prayers, errands) = (Activity.GetGuildInfo(Incense)!.Progress, Activity.GetGuildInfo(Shopping)!.Progress);
        int exp = Client.Me.Guild!.ActivityLevel.Exp;
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.Member);
        bajie.Do("Guild", "Pray", 1);
        // The other player acts through a connection of their own, so this client has to run until
        // the news arrives.
        stage.Until(() => Activity.GetGuildInfo(Incense)!.Progress == prayers + 1, "the prayer");

        GuildYard.HurryFixedTasks();
        Assert.Equal((errands + 1, exp + 40), (Activity.GetGuildInfo(Shopping)!.Progress, Client.Me.Guild.ActivityLevel.Exp));
    }

    /// <summary>
    /// Places count from zero among the boxes on show, so the same number means the guild's box or
    /// the player's own, depending on the page that is open.
    /// </summary>
    void PressBox(int place) => stage.Press(Studio.Find<DailyScoreRewardItem>(UI.Ins.Node)[place].goNormal.Node.Parent!);
}
