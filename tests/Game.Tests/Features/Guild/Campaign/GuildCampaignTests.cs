using Game.Tests.Battle;
using Game.Tests.Scene;
using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>The guild's campaign among residents, in its real scenes.</summary>
public sealed class GuildCampaignTests : IDisposable
{
    readonly TestClock clock = Lair.ClockAt(0);
    readonly SignedInStage stage;

    public GuildCampaignTests()
    {
        stage = new(clock: clock);
        BattleRandom.Seed(Luck.Of());
        CampaignShortcuts.SaveTeam(Lair.Heroes);
        stage.EnterGuild();
    }

    static ModCampaign Campaign => Client.Campaign;
    static GuildCampaignInfo Level => GuildYard.Raid()!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AMemberWoundsTheBossFellsItAndOpensItsChestByPressing()
    {
        var level = Level;
        var (before, gold) = (level.Progress, Client.Me.Gold.Amount);
        Assert.InRange(before, 0.01, 0.99); // the residents' work
        stage.Press("副本");
        stage.Run(1);

        Fight(level, static () => { if (Client.Game.GameInfo.timePassLevel > 6) GameManager.ins!.AreaTime = 0; });
        Assert.InRange(level.BossDamagePercent, 1e-6, 1 - before);
        Assert.Equal(before + level.BossDamagePercent, level.Progress, 1e-5);
        Assert.InRange(Client.Me.Gold.Amount - gold, (int)(level.BossDamage * Campaign.TeamCampaignDamageGoldRatio), 100_000);
        Assert.Contains("剩余挑战次数：1/2", stage.Texts());

        Client.DataPack.Ask("GuildRaidShortcut", "WearDown", null, Assert.True);
        Fight(level, PlayedLevel.KillEnemies);
        Assert.Equal((1, TaskState.Completed), (level.Progress, Campaign.TeamCampRewardsState[level.Data.Index]));
        int coins = Client.Me.GuildCoin.Amount;
        stage.Press($"Chest{level.Data.Index + 1}");
        Assert.Equal(coins + Campaign.GetTeamRewardList(level.Data.Index)[0].Amount, Client.Me.GuildCoin.Amount);
        stage.Escape();
        Client.DataPack.Ask("GuildCampaign", "EnterPrepare", null, isDone => Assert.Equal(Campaign.NowTeamCampIndex == -1, isDone));

        stage.Press("伤害排名");
        stage.Run(1);
        Assert.Contains(stage.Texts(), static text => text.StartsWith("造成伤害："));
        Client.Leaderboard.GetTeamDamageLeaderBoard(static (_, leaders) => Assert.Contains(leaders!, static row => row.Player.IsMe));
        stage.Escape();
        stage.Escape();
        stage.Until(static () => UISceneName.IsCity(UI.Interface.CurrentScene) && UI.Load.CurrentLoad == UIType.None, "the city");
        Assert.Equal(UIType.Dialog_GuildBoard, UI.Dialog.CurrentStack.Top);
    }

    [Fact]
    public void OneMemberAtATimeHasTheLevelUntilTheyLeaveOrTheirTimeIsUp()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.Member);
        Assert.Equal(CampaignPrepareState.OK, Prepare());
        stage.Press("副本");
        stage.Run(1);
        stage.PressLevel(Level);
        stage.Press("挑战");
        Assert.Superset(new HashSet<string> { "八戒", "正在准备", "剩余时间：60s", "其他玩家正在准备，请稍后..." }, stage.Texts().ToHashSet());
        Client.DataPack.Ask("GuildCampaign", "Start", [Level.Data.MapID], Assert.False);
        Company.Settle();

        stage.Skip(clock, 1 / 59.0);
        Assert.DoesNotContain("正在准备", stage.Texts());
        stage.Press("挑战");
        Assert.Equal(CampaignPrepareState.InPrepare, Prepare());
        stage.Escape();
        Assert.Equal(CampaignPrepareState.OK, Prepare());

        CampaignPrepareState Prepare() => (CampaignPrepareState)bajie.Do("GuildCampaign", "EnterPrepare")[0].AsInt();
    }

    [Fact]
    public void WhoLooksAtALevelWhileAnotherMemberFellsItHearsSoAndHoldsNoOther()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.Member);
        stage.Press("副本");
        stage.Run(1);
        stage.PressLevel(Level);
        bajie.Do("GuildRaidShortcut", "WearDown", 0);
        stage.Press("挑战");
        Assert.Contains("当前副本已完成", stage.Texts());
        Assert.True(GameLevelInfoDialog.instance!.BtnContinue.Node.Get<Fade>()!.Grey);
        Assert.NotEqual(CampaignPrepareState.InPrepare, (CampaignPrepareState)bajie.Do("GuildCampaign", "EnterPrepare")[0].AsInt());
    }

    [Fact]
    public void OnlyAnOfficerResetsAFinishedChapterAndWhoComesBackFindsNoChests()
    {
        stage.Press("副本");
        stage.Run(1);
        stage.Press("重置");
        Assert.Contains("当前帮会副本完成后才可以重置！", stage.Texts());
        Client.DataPack.Ask("GuildCampaign", "GetTeamReward", [3], Assert.False);
        for (int hours = 0; GuildYard.Raid() is not null; hours += 12)
        {
            Assert.InRange(hours, 0, 20 * 24); // the residents get there by themselves
            clock.Time = clock.Time.AddHours(12);
        }
        stage.Run(4);
        Client.DataPack.Ask("GuildCampaign", "ResetCampaign", null, Assert.False);
        AdventureLevelBoard.instanceShow!.FollowGuild();
        stage.Run(1);
        Assert.True(Studio.Find<GuildRaidControls>(UI.Dialog.Node).Single().goResetTeam.Get<Fade>()!.Grey);
        stage.Press("重置");
        Assert.Contains("只有帮主或长老才能重置帮会副本，快叫他来重置吧！", stage.Texts());
        stage.Escape();
        Assert.True(Studio.Find<GuildBoard>(UI.Dialog.Node).Single().raidDot.Active);
        Campaign.GetTeamCampaignReward(2, static (isDone, _) => Assert.True(isDone));
        Client.Me.Guild!.Leave(null);
        stage.Run(1);

        stage.EnterGuild(GuildDuty.Elder);
        stage.Press("副本");
        stage.Run(1);
        Assert.Equal([TaskState.Locked, TaskState.Locked, TaskState.Rewarded], Campaign.TeamCampRewardsState);
        foreach (int chest in new[] { 2, 3 }) Client.DataPack.Ask("GuildCampaign", "GetTeamReward", [chest], Assert.False);
        stage.Press("重置");
        stage.Press("确定");
        Assert.Equal([TaskState.Doing, TaskState.Doing, TaskState.Doing], Campaign.TeamCampRewardsState);
        Assert.Contains("0.00%", stage.Texts());
    }

    [Fact]
    public void APressOnAMapThatTheGuildHasLeftShowsTheNewOne()
    {
        var level = Level;
        stage.Press("副本");
        stage.Run(1);
        clock.Time = clock.Time.AddDays(7);
        Assert.NotEqual(level.Data.Chapter, Level.Data.Chapter);
        stage.PressLevel(level);
        stage.Run(1);
        Assert.Contains($"第{CommonUtil.GetChineseNum(Level.Data.Chapter!.Index + 1)}章", stage.Texts());
    }

    [Theory, InlineData("重置", "确定"), InlineData("Chest3")]
    public void WhereAnotherOfficerHasBegunTheNextRunMeanwhileAPressShowsItAndNothingIsRefused(params string[] presses)
    {
        Client.Me.Guild!.Leave(null);
        stage.Run(1);
        stage.EnterGuild(GuildDuty.Elder);
        AwaitRaid(isOver: true);
        stage.Press("副本");
        stage.Run(1);
        Assert.Equal(-1, Campaign.NowTeamCampIndex);
        clock.Time = clock.Time.AddDays(2);
        var refused = new List<string>();
        Client.EventMgr.AddSysListener((PackAnswered answered) => { if (!answered.Pack.Success) refused.Add(answered.Pack.A); });
        foreach (string one in presses) stage.Press(one);
        stage.Run(1);
        Assert.Empty(refused);
        Assert.NotEqual(-1, Campaign.NowTeamCampIndex);
        Assert.Equal(Campaign.NowTeamCapterIndex, AdventureLevelBoard.nowChapterData!.ID);
    }

    void AwaitRaid(bool isOver)
    {
        for (int days = 0; GuildYard.Raid() is null != isOver; days++)
        {
            Assert.InRange(days, 0, 20);
            clock.Time = clock.Time.AddDays(1);
        }
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void ChestsThatWereNotOpenedBeforeAResetOrADepartureComeByMail(bool isDeparture)
    {
        AwaitRaid(isOver: true);
        Assert.Equal([TaskState.Locked, TaskState.Locked, TaskState.Completed], Campaign.TeamCampRewardsState); // two fell before they came
        if (isDeparture) Client.Me.Guild!.Leave(null);
        else AwaitRaid(isOver: false); // the master, a resident, begins the next run
        stage.Run(4);

        Client.Mailbox.FetchMailList(Assert.True);
        Company.Settle();
        Assert.Single(Client.Mailbox.GetMailList(), static mail => mail.Title == "帮会副本宝箱");
    }

    [Fact]
    public void ChestsPileUpForAMonthWhileOthersPlayOn()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.Member);
        bajie.Leave();
        int[] parcels = [.. new[] { 30, 60 }.Select(days =>
        {
            for (; days > 0; days--)
            {
                clock.Time = clock.Time.AddDays(1);
                GuildYard.Raid();
            }
            int count = 0;
            Client.DataPack.Ask("GuildRaidShortcut", "CountParcels", [int.Parse(bajie.ID)], Assert.True, reply => count = reply[0].AsInt());
            Company.Settle();
            return count;
        })];
        Assert.NotEqual(0, parcels[0]);
        Assert.Equal(parcels[0], parcels[1]);
    }

    // Residents stay some levels behind the players, and the members' average opens a chapter.
    [Fact]
    public void AGuildGoesOnToTheLastChapter()
    {
        var last = Client.Campaign.GetAllChapters(CampaignType.Guild)[^1];
        for (int days = 0; GuildYard.Raid()?.Data.Chapter != last; days++)
        {
            Assert.InRange(days, 0, 200);
            clock.Time = clock.Time.AddDays(1);
        }
    }

    [Theory]
    [InlineData(1.01), InlineData(20)] // while the chest is still there, and after later runs
    public void AClockThatRanAheadBringsNoChestTwice(double daysAhead)
    {
        while (!Campaign.TeamCampRewardsState.Contains(TaskState.Completed))
        {
            clock.Time = clock.Time.AddHours(1);
            GuildYard.Raid();
        }
        int chest = Campaign.TeamCampRewardsState.IndexOf(TaskState.Completed);
        stage.Return();
        var now = clock.Time;
        clock.Time = now.AddDays(daysAhead);
        stage.Return();
        GuildYard.Raid();
        if (daysAhead < 2) Campaign.GetTeamCampaignReward(chest, static (isDone, _) => Assert.True(isDone));
        Company.Settle();
        clock.Time = now.AddHours(1);
        stage.Return();
        GuildYard.Raid();
        Assert.Equal(TaskState.Rewarded, Campaign.TeamCampRewardsState[chest]);
        Client.DataPack.Ask("GuildCampaign", "GetTeamReward", [chest + 1], Assert.False);
        Company.Settle();
    }

    [Fact]
    public void ALossWhoseReportWasRefusedIsReportedAgainAndPaysAndCountsOnce()
    {
        var level = Level;
        PlayedLevel.Enter(() => level.StartGame(Assert.True));
        var (reward, gold) = (Client.Game.GameInfo.Reward, Client.Me.Gold.Amount);
        var (losses, kills) = (Counted("HeroDead"), Counted("KillEnemy_0"));
        (level.BossDamage, reward.GoldReward) = (50_000, 1_000_000);
        level.GameFail(Assert.False);
        Company.Settle();
        reward.GoldReward -= 1_000_000;
        level.GameFail(Assert.True);
        Company.Settle();
        Assert.Equal((200, gold + 200, 1), (reward.GoldReward, Client.Me.Gold.Amount, Campaign.TodayTeamPlayedTimes));
        Assert.Equal((losses + 1, kills), (Counted("HeroDead"), Counted("KillEnemy_0")));

        static int Counted(string deed) => Client.Achieve.StatValue[deed].OptInt(0);
    }

    [Fact]
    public void AWeakTeamThatClaimsToHaveFelledTheBossIsNotBelieved()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("GuildShortcut", "Join", "1001", (int)GuildDuty.Member);
        bajie.Do("Campaign", "SetTeam", new JArray { bajie.Document["Player"]["Role"].AsInt() }, new JNull());
        int level = bajie.Do("GuildCampaign", "GetProgress")[1].AsInt();
        bajie.Do("GuildCampaign", "Start", level);
        bajie.Do("GuildCampaign", "GameOver", level, 9, 4, new JArray(), new JArray(), 1000, true, false);
        Assert.Equal(level, bajie.Do("GuildCampaign", "GetProgress")[1].AsInt());
    }

    [Theory]
    [InlineData("GuildRaidsPage", "第七章 第八章"), InlineData("GuildBarPage", "佣兵 空位")]
    public void ThePagesWithoutADoorShowTheirSamples(string part, string texts)
    {
        UI.LoadSceneObject(UI.Dialog.CurrentScreen!.Node, $"parts/ui/guild/{part}");
        stage.Run(1);
        Assert.Superset(texts.Split(' ').ToHashSet(), stage.Texts().ToHashSet());
    }

    void Fight(CampaignInfo level, Action eachFrame)
    {
        stage.PressLevel(level);
        stage.Press("挑战");
        PlayedLevel.Enter(() => stage.Press("开始战斗"));
        UIInterface.ToggleAutoAttack(true);
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_RaidVictory, eachFrame);
        stage.Run(4);
        stage.Press("返回");
        stage.Until(static () => Client.Game.MapInfo is null && !LoadingBar.IsShowing, "the way back");
        stage.Run(1);
        Assert.Equal(UIType.Menu_AdventureLevel, UI.Dialog.CurrentStack.Top);
    }
}

sealed class GuildRaidShortcutActions : ModuleActions
{
    /// <summary>Without the player's own look into the mailbox.</summary>
    public JArray CountParcels(int playerID) => [Request.LookAt(playerID)["_Mailbox"].Count];

    /// <summary>Leaves the present bosses so little life that any team is believed to have felled them; with 0 they fall.</summary>
    public void WearDown(int percentLeft = 1)
    {
        var raid = new GuildRaid(My<GuildActions>().Own.Section("Campaign"), Tables);
        raid.Wound(boss => raid.LifeOf(boss) - percentLeft / 100.0, double.MaxValue, Now);
    }
}
