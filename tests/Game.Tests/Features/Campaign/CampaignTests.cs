/*
 * Plays through entering, winning, failing and sweeping levels, and checks after each step that
 * the client shows what the realm has granted or refused. The constructor replaces the scene
 * loading and the result screens, so a battle can start and end without being drawn and leaves
 * just the names of those calls in a list. A test then signs in, brings the campaign to the state
 * it needs with CampaignShortcuts, and sends its requests through Await or Ask, which run the
 * stage until the answer can be looked at.
 */
using Game.Tests.Core;
using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>The campaign's rules in the game and in the realm, without the battles themselves.</summary>
public sealed class CampaignTests : IDisposable
{
    readonly Replaced replaced = new();
    readonly List<string> shown = [];
    /// <summary>
    /// The test sets this, through SignIn or by hand, before it touches the client; Dispose counts
    /// on it too.
    /// </summary>
    SignedInStage stage = null!;

    public CampaignTests()
    {
        replaced.Method(typeof(GameUIInterface), nameof(GameUIInterface.LoadSceneAsync), _ => { });
        foreach (string name in new[] { "EnterGameScene", "ShowVictory", "ShowDefeat", "ExitGame" })
            replaced.Method(typeof(GameUIInterface), name, _ => shown.Add(name));
    }

    public void Dispose()
    {
        // The stage goes first, so that the replaced methods still hold while it shuts down.
        stage.Dispose();
        replaced.Dispose();
    }

    static CampaignInfo Level(int id) => Client.Campaign[id]!;

    [Fact]
    public void LevelsOpenOneAfterAnotherAndEliteOnesAfterTheirTwins()
    {
        SignIn(Account.New);
        Assert.Equal((1001, 0), (Client.Campaign.GetNowCampaign()!.MapID, Client.Campaign.GetRandomCampaign()));
        Assert.Equal([CampaignEnterState.CanEnter, CampaignEnterState.Locked, CampaignEnterState.Locked], States(1001, 1002, 101003));
        Assert.True(Level(205003).Unlocked);

        // The shortcut stays within one kind: 1008 / 100000 is 0 and 101003 / 100000 is 1, so no
        // elite level is won here.
        Await(() => CampaignShortcuts.WinUpTo(1008, 2));
        Assert.Equal([CampaignEnterState.Limited, CampaignEnterState.CanEnter, CampaignEnterState.Locked], States(1001, 1003, 101003));
        // Two stars went to 1001, 1002, 1003 and 1006 alike, yet the chapter has four and not
        // eight, so some levels add nothing to its stars. The next level to enter after 1001 is
        // 1003, past 1002, which is won as well.
        Assert.Equal((1003, 4), (Level(1001).NextCanEnterCampaign!.Data.MapID, Client.Campaign.GetStarGetByChapterID(1)));
        Assert.Contains(Client.Campaign.GetRandomCampaign(), new[] { 1003, 1006 });

        Await(() => CampaignShortcuts.WinUpTo(1009));
        Assert.Equal(ChapterClearState.Perfect, Client.Campaign.GetChapter(1)!.ChapterClearState);
        // With the chapter complete, the next chapter's first level and the elite twin are no
        // longer Locked and wait for the player's level alone; the shortcut gives stars but
        // doesn't raise that level. 102003 still has levels before it to be won.
        Assert.Equal([CampaignEnterState.RequireLevel, CampaignEnterState.RequireLevel, CampaignEnterState.Locked],
            States(2001, 101003, 102003));
        Assert.Equal((2, 1009, 2001), (Client.Campaign.GetNowChapter(CampaignType.Normal)!.ID, Level(2001).PrevCampaign!.Data.MapID,
            Level(1009).NextCampaign!.Data.MapID));

        static IEnumerable<CampaignEnterState> States(params int[] ids) => ids.Select(id => Level(id).GetEnterState());
    }

    [Fact]
    public void AWinPaysAndBringsOnceHoweverOftenItIsReported()
    {
        SignIn(Account.New);
        var me = Client.Me;
        var (stamina, gold) = (me.Stamina.NowValue, me.Gold.Amount);
        Assert.False(Ask("GameWin", 1001, 3, 0, new JArray(), 1, 9000, false)); // it hasn't begun
        Start(1001);
        // Starting takes one stamina and the win takes the other five, which makes the six that
        // are missing below.
        Assert.Equal(stamina - 1, me.Stamina.NowValue);
        CampaignShortcuts.BeatEverybody();
        int loot = Client.Game.GameInfo.Reward.GoldReward;
        var piece = Level(1001).Data.GetDisplayDropItems()[0];
        // The realm knows what the level's enemies can pay at most: one gold more than beating all
        // of them brings is refused, and so is the same piece listed twice.
        Assert.False(Ask("GameWin", 1001, 3, loot + 1, new JArray(), 1, 9000, false));
        Assert.False(Ask("GameWin", 1001, 3, loot, JArray.Parse($"[[{piece.ID},1],[{piece.ID},1]]")!, 1, 9000, false));

        // Shown as minutes, seconds and thousandths: 83.456 seconds are 1 * 60 + 23.456, hence
        // "01:23:456" in the record below.
        Client.Game.GameInfo.timePassLevel = 83.456f;
        // The second report has to succeed and still change nothing: stamina, gold, experience and
        // the number of wins are compared with the same values both times.
        for (int report = 0; report < 2; report++)
        {
            Await(() => Level(1001).GameWin(Assert.True)); // with no stars in the record, which counts as one
            Assert.Equal((stamina - 6, gold + loot, 1, 1),
                (me.Stamina.NowValue, me.Gold.Amount, Level(1001).ClearRank, Level(1001).ClearTime));
            Assert.Equal((Level(1001).Data.RewardPlayerExp, Level(1001).Data.RewardHeroExp), (me.Level.Exp, me.GetMyHero(8001)!.Level.Exp));
        }
        Assert.NotEqual(0, Client.Task[900011]!.Progress); // it counts for an achievement whose page is yet to open
        Assert.False(Ask("GameFail", 1001));
        Assert.True(Level(1002).CanEnter);
        Await(() => Client.Campaign.GetChapterRecord([1001, 1002], Assert.True));
        Assert.Equal(("01:23:456", null), (Level(1001).CampaignRecordInfo!.GetTimeDesc(), Level(1002).CampaignRecordInfo));
    }

    [Fact]
    public void AWinNeedsNotSayTheAdvancedLevel()
    {
        SignIn(Account.Tester);
        Start(1001);
        var (me, before) = (Client.Me, Client.Me.Level.advancedLevel);
        // The request is held back here and answered by hand, so the test decides what the reply
        // contains. Its sixth value becomes the gold and its ninth the number of wins; the
        // advanced level has to stay what it was before.
        using var sent = new SentRequests();
        Level(1001).GameWin(Assert.True);
        sent.Grant(70, 0, 100, me.Level.Exp, new JArray(), 5, new JArray(), 1, 8, 60, 0); // the pet's energy comes last
        Assert.Equal((5, 8, before), (me.Gold.Amount, Level(1001).ClearTime, me.Level.advancedLevel));
    }

    [Theory]
    [InlineData("重试", true, "ShowVictory")]
    [InlineData("离开", false, "ExitGame")]
    public void AResultThatFailsIsKeptUntilThePlayerDecides(string button, bool counts, string follows)
    {
        SignIn(Account.New);
        Start(1001);
        var heard = new List<bool>();
        // No battle in this level can bring so much gold, so the realm refuses the report. The
        // first press of the retry button sends the same sum and fails again, which is why nobody
        // has heard a result yet.
        Client.Game.GameInfo.Reward.GoldReward = int.MaxValue;
        Await(() => Client.Game.GameWin(3, true, heard.Add));
        stage.Run(1);
        stage.Press("重试");
        Assert.Empty(heard);

        // Now the sum is one that the realm accepts, so the button alone makes the difference: a
        // retry counts the win with three stars, and leaving reports false and keeps no stars.
        Client.Game.GameInfo.Reward.GoldReward = 1;
        stage.Press(button);
        Assert.Equal([counts], heard);
        Assert.Equal(["EnterGameScene", follows], shown);
        Assert.Equal(counts ? 3 : 0, Level(1001).ClearRank);
    }

    [Fact]
    public void AnEliteLevelsDayIsSweptAndBoughtAnewAtRisingPrices()
    {
        SignIn(Account.Tester);
        Await(() => CampaignShortcuts.WinUpTo(1009));
        // The elite level opens only after its normal chapter, so 1009 is won first. Two stars are
        // enough for having won but not for sweeping.
        Await(() => CampaignShortcuts.WinUpTo(101003, 2));
        var (level, me) = (Level(101003), Client.Me);
        Assert.Equal(CampaignEnterState.RequireThreeStar, level.GetSweepState(1, false));
        Await(() => CampaignShortcuts.WinUpTo(101003));
        // A day has three plays: four sweeps at once are too many, and a reset is turned down as
        // long as plays remain.
        Assert.Equal((CampaignEnterState.Limited, ResetEliteState.HasRemainPlayTimes),
            (level.GetSweepState(4, true), level.GetResetEliteState()));
        // The price doubles from the first reset of the day to the second. Each round uses up the
        // three plays, sees the realm refuse one more, and buys them back, which also sets the
        // day's drop count to zero.
        foreach (int price in new[] { 20, 40 })
        {
            var stone = level.Data.GetDisplayDropItems()[0];
            var (tickets, stones, gems) = (me.SweepTicket!.Amount, stone.NowAmount, me.Gem.Amount);
            SweepResult? result = null;
            Await(() => level.Sweep(3, false, (_, swept) => result = swept));
            int found = result!.GetTotalReward().DroppedItems.Count(item => item == stone);
            Assert.Equal((3, tickets - 3, stones + found), (result.Rewards.Count, me.SweepTicket.Amount, stone.NowAmount));
            Assert.Equal((CampaignEnterState.Limited, found), (level.GetEnterState(), level.GetTodayDropCount(stone.ID)));
            Assert.False(Ask("Sweep", 101003, 1, 0, new JArray()));

            Await(() => level.ResetElite(Assert.True));
            Assert.Equal((gems - price, 3, 0), (me.Gem.Amount, level.RemainPlayTimes, level.GetTodayDropCount(stone.ID)));
        }
    }

    [Fact]
    public void ASweepTellsTheExperienceThatItBringsWithTheWorldLevelsBonus()
    {
        var clock = new TestClock();
        // Built by hand, since SignIn has no way to pass a clock. The world level has to be
        // fetched before the next step reads it, and the player must stay below it to get the
        // bonus.
        stage = new(Account.New, clock: clock);
        clock.Time = clock.Time.AddDays(30);
        Await(Client.Player.GetWorldLevel);
        Await(() => StoryShortcuts.RiseTo(Client.Player.WorldLevel - 4));
        Await(() => CampaignShortcuts.WinUpTo(3009));
        // Five levels swept five times each need 25 tickets.
        Await(() => StoryShortcuts.Give(Client.Item.FindItemByType(ItemType.SweepTicket)!.ID, 25));
        foreach (int id in new[] { 1009, 2003, 2006, 2009, 3003 })
        {
            int before = Client.Me.Level.Exp;
            SweepResult? result = null;
            Await(() => Level(id).Sweep(5, useGem: false, (_, swept) => result = swept));
            Assert.True(result!.Rewards[0].PlayerExp > Level(id).Data.RewardPlayerExp);
            Assert.Equal(result.GetTotalReward().PlayerExp, Client.Me.Level.Exp - before);
        }
    }

    [Theory]
    [InlineData(1006)]
    [InlineData(101003)]
    public void AVipLevelRaisesAllThatDropsByItsPercentageAndTheRealmGivesIt(int id)
    {
        SignIn(Account.Tester);
        var level = Level(id);
        try
        {
            // Both runs start from the same seed, so they draw the same numbers, and their ratio
            // shows the VIP level's 15 percent and not luck.
            foreach (var drop in level.Data.DropItems) Assert.Equal(1.15, Rolled(drop, vip: 15) / Rolled(drop, vip: 0), 0.03);

            foreach (int won in new[] { 1009, id }) Await(() => CampaignShortcuts.WinUpTo(won));
            MapInfo.Chance = new Luckiest();
            Await(() => level.Sweep(1, false, (isDone, _) => Assert.True(isDone)));
        }
        finally { MapInfo.Chance = Random.Shared; }

        double Rolled(DropItemData drop, int vip)
        {
            Client.Me.VIPLevel.SetLevel(vip);
            MapInfo.Chance = new(1);
            return Enumerable.Range(0, 100_000).Sum(_ => level.CalcDrop(drop));
        }
    }

    [Fact]
    public void ARefusedSweepLeavesAllAsItWas()
    {
        SignIn(Account.Tester);
        var level = Level(101003);
        // The stars are set in the client alone, which makes it send the sweep, so the refusal
        // comes from the realm. Nothing may have been taken or counted beforehand in expectation
        // of a yes.
        foreach (var won in Client.Campaign.GetChapter(1)!.Campaigns.Values.Append(level)) won.SetClearRank(3); // the realm knows better
        int stamina = Client.Me.Stamina.NowValue;
        Await(() => level.Sweep(3, false, (isDone, result) => Assert.True(!isDone && result is null)));
        Assert.Equal((stamina, 3), (Client.Me.Stamina.NowValue, level.RemainPlayTimes));
        Assert.All(level.Data.DropItems, drop => Assert.Equal(0, level.GetTodayDropCount(drop.Item.ID)));
    }

    [Theory]
    [InlineData(25, 100)]
    [InlineData(26, 150)]
    [InlineData(39, 110)]
    [InlineData(40, 100)]
    public void ThoseBehindTheWorldEarnMore(int level, int exp)
    {
        SignIn(Account.New);
        // A hundred points are earned at each level: up to 25 they stay 100, at 26 they become
        // 150, by 39 the extra has shrunk to 10, and at 40 it is gone.
        Await(() => Client.DataPack.Ask("ExpShortcut", "Earn", [level, 100], Assert.True, reply => Assert.Equal(exp, reply[0].AsInt())));
    }

    [Fact]
    public void WhatTheLastLevelCannotHoldRaisesTheAdvancedLevel()
    {
        SignIn(Account.Tester);
        var level = Client.Me.Level;
        // The sum fills the rest of the last level and then goes 7 past the first advanced level,
        // less what is already there. Since advancedExp is expected to equal the whole of beyond,
        // it runs on and isn't set back when the advanced level rises.
        int beyond = level.getExpByAdvancedLevel(1) + 7, exp = level.NextLevelExp - level.Exp + beyond - level.advancedExp;
        Await(() => Client.DataPack.Ask("RandomPlay", "Give", [20101, exp], Assert.True, reply =>
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), null)));
        Assert.Equal((100, 2, beyond), (level.Level, level.advancedLevel, level.advancedExp));
    }

    [Fact]
    public void TheBoardOfStarsHasThePlayerAfterTheirFirstStars()
    {
        SignIn(Account.New);
        Await(() => CampaignShortcuts.WinUpTo(1002));
        Start(1003);
        Await(() => Client.Game.GameWin(2, false, Assert.True));
        List<CampaignLeaderInfo>? leaders = null;
        Await(() => Client.Campaign.GetLeaderBoard((_, list) => leaders = list));
        Assert.Equal(Enumerable.Range(1, 50), leaders!.Select(static leader => leader.RankingIndex));
        // The list holds the first fifty, so the player's own place has to come from Ranking.
        Assert.InRange(Client.Campaign.Ranking, 190, 200); // behind all residents who have begun
    }

    [Fact]
    public void TheBattleOfAMainTaskBringsExperienceOnce()
    {
        SignIn(Account.New);
        var team = new TeamInfo();
        team.SetHero(8001, -1);
        Client.TaskCampaign.SaveTeam(team);
        // Saving a team begins the battle of the current task, and here there is no battle to
        // begin. In the loop below the same call starts one each time.
        Assert.Null(Client.Game.MapInfo); // the first task has none

        Await(() => StoryShortcuts.ComeTo("6-1"));
        Client.MainTask.CurTaskInfo.ResetInfo(); // or the first win would end the task
        int talks = 0;
        Client.EventMgr.AddListener(EventEnum.Task_CampaignTalk, (_, _) => talks++);
        for (int battle = 1; battle <= 2; battle++)
        {
            Client.TaskCampaign.SaveTeam(team);
            Await(() => Client.Game.GameWin(3, true, Assert.True));
            // The talk follows both battles, while the experience stays at a single reward after
            // the second.
            Assert.Equal((battle, Client.Game.MapData!.RewardPlayerExp), (talks, Client.Me.Level.Exp));
            Client.Game.CloseMap();
        }
        Client.TaskCampaign.InitInfo(new());
        Assert.True(team.IsSame(Client.TaskCampaign.Team));
    }

    [Fact]
    public void ATeamThatAnotherAccountHasLeftBehindFitsThePlayer()
    {
        SignIn(Account.Tester);
        var team = new TeamInfo();
        foreach (var hero in Client.Me.GetMyHeros().Take(5)) team.SetHero(hero, -1);
        Client.TaskCampaign.SaveTeam(team);
        foreach (var (level, heroes) in new[] { (13, 4), (14, 5) }) // the fifth place opens then, and the realm sees to it
        {
            // Five heroes were saved before the level is lowered, so loading at 13 has to cut the
            // team to four, and loading at 14 finds the saved five intact.
            Client.Me.Level.SetLevel(level);
            Client.TaskCampaign.InitInfo(new());
            Assert.Equal(heroes, Client.TaskCampaign.Team.ActualCount);
        }
    }

    void SignIn(Account account)
    {
        stage = new(account);
        // The team has hero 8001 alone, whose experience the test of a win looks at.
        Await(() => CampaignShortcuts.SaveTeam(8001));
    }

    void Start(int id) => Await(() => Level(id).StartGame(Assert.True));

    void Await(Action request)
    {
        request();
        stage.Run();
    }

    bool Ask(string action, params JToken[] parameters)
    {
        // Without an answer this stays null and Value throws, so silence can't pass for a refusal.
        bool? isDone = null;
        Await(() => Client.DataPack.Ask("Campaign", action, new(parameters), heard => isDone = heard));
        return isDone!.Value;
    }
}

/// <summary>Lets everything drop, and as much of it as there can be.</summary>
sealed class Luckiest : Random
{
    public override float NextSingle() => 0;
    /// <summary>
    /// A roll in percent is told by its upper bound of 101 and gives the least, so that everything
    /// drops; other ranges give their most. Next(1, 101) is 1, and Next(2, 5) is 4.
    /// </summary>
    public override int Next(int from, int to) => to == 101 ? from : to - 1;
}

sealed class ExpShortcutActions : ModuleActions
{
    /// <summary>Gives what a battle's experience brings at the beginning of a level.</summary>
    public JArray Earn(int level, int exp)
    {
        // Experience is counted from the very first level, so a level begins at the figure in the
        // row of the level below, and that row must exist.
        int begin = Tables.Find<PlayerRows.Player>(level - 1)!.Exp;
        (Me.Profile.Level, Me.Profile.Exp) = (level, begin);
        My<PlayerActions>().EarnExp(exp);
        return [Me.Profile.Exp - begin];
    }
}
