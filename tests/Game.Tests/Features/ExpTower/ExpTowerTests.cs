/*
 * Tests the tower from the buttons a player presses down to what the realm accepts: keepers, runs,
 * sweeps, tickets, experience, drops and the store. A test signs in a player on a stage with a
 * clock of its own, mostly climbs by TowerShortcuts, and then either presses its way through the
 * screens or asks the realm directly. Replies arrive only while the stage runs, so a request is
 * followed by a run before its outcome is checked. Battles are shortened by killing the enemies or
 * the party outright.
 */
using Game.Tests.Battle;
using Game.Tests.Items;
using Game.Tests.Scene;

namespace Game.Tests.Features;

public sealed class ExpTowerTests : IDisposable
{
    const int Gem = 10200;

    /// <summary>
    /// Starts at noon, hours away from the turn of the day at five, so that only the test that
    /// moves the clock there meets a new day.
    /// </summary>
    readonly TestClock clock = new() { Time = new(2024, 1, 3, 12, 0, 0) };
    readonly SignedInStage stage;

    /// <summary>
    /// The stage is made here because a field's initializer can't refer to the clock, another field
    /// of the instance.
    /// </summary>
    public ExpTowerTests() => stage = new(clock: clock);

    public void Dispose() => stage.Dispose();

    static ModExpTower Tower => Client.ExpTower;
    /// <summary>
    /// Holds only while a battle of the tower is the open map; otherwise the cast or what is read
    /// from it fails.
    /// </summary>
    static ExpTowerInfo Battle => (ExpTowerInfo)Client.Game.MapInfo!;
    static int Chosen => ((ExpTowerMainBoard)UI.Dialog.CurrentScreen!).curInfo.Data.Level;

    /// <summary>
    /// Goes the whole way of a new player: the keeper of floor 1, a run with a card, then a sweep,
    /// and back to the bare city.
    /// </summary>
    [Fact]
    public void FromTheCityAKeeperIsBeatenAndItsFloorIsPlayedAndSwept()
    {
        int tickets = Held(ItemType.ExpTowerTicket), cards = Held(ItemType.DoubleExpCard);
        Town.Enter(PortalEnum.ZhuCheng);
        Press("锁妖塔");
        stage.Run(1);
        // Floor 2 is tried first, while floor 1 is still locked, to see that no floor can be
        // skipped.
        stage.Press(Studio.Find<ExpTowerPlatform>(UI.Ins.Node).Single(static floor => floor.txtLevel.Text == "2").txtLevel.Node);
        Press("挑战");
        Assert.Contains("请勿跨层挑战!", stage.Texts());
        stage.Press(Studio.Find<ExpTowerPlatform>(UI.Ins.Node).Single(static floor => floor.txtLevel.Text == "1").txtLevel.Node);
        Press("挑战");
        stage.Run(1);
        FightAndReturn("已解锁第1层锁妖塔");
        stage.Run(1);
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog); // the floor was announced by the victory

        Press("荡妖");
        // A sweep repeats a recorded run, and beating the keeper leaves no record, so it is
        // refused until the run below has been made.
        Assert.Contains("锁妖塔经验尚未记录，请先完成一次！", stage.Texts());
        Press("使用双倍经验卡");
        Press("进入");
        Press("进入");
        // Read between the entry and the fight, so that whatever is added to it afterwards has
        // come from the run.
        int advanced = FillLastLevel();
        var run = FightAndReturn("满载下塔");
        Assert.True(run.Kills > 100 && run.Drops.Count > 0);
        // The run may itself drop double experience cards, so the count expected is the old one,
        // less the one used, plus those found.
        int found = run.Drops.Where(static drop => drop.Data.ItemType == ItemType.DoubleExpCard).Sum(static drop => drop.Amount);
        Assert.Equal(cards - 1 + found, Held(ItemType.DoubleExpCard));
        Assert.Equal((run.EarnedExp, advanced + run.EarnedExp), (Tower.GainedExp, Client.Me.Level.advancedExp));

        Press("荡妖");
        stage.Run(1);
        Assert.Equal(UIType.Dialog_TaskGetReward, UI.Dialog.CurrentDialog);
        // The keeper's fight, the run and the sweep have taken two tickets between them.
        Assert.Equal(tickets - 2, Held(ItemType.ExpTowerTicket));
        // The first escape closes the reward, the second the tower's board.
        stage.Escape();
        stage.Escape();
        Assert.True(MainUI.IsBare && UISceneName.IsCity(UI.Interface.CurrentScene));
    }

    /// <summary>
    /// An open board remembers its chosen floor while something lies over it, but a board opened
    /// afresh starts at the highest floor. Floor 7 is chosen by hand because 12 is also the highest
    /// and couldn't tell the two cases apart.
    /// </summary>
    [Fact]
    public void WhatIsOpenedOverTheTowerLeadsBackToTheChosenFloorAndTheCityToTheHighest()
    {
        TowerShortcuts.ClimbTo(12);
        Open();
        Press("进入");
        Press("进入");
        stage.Run(1);
        Assert.Equal(UIType.Menu_FightPrepare, UI.Dialog.CurrentMenu);
        stage.Escape();
        Assert.Equal(12, Chosen);
        UI.Dialog.GetBaseUI<ExpTowerMainBoard>(UIType.Dialog_ExpTowerMain)!.SetRightContent(Tower.TowerLevels[7]);
        StoreBoard.Show();
        stage.Run(1);
        stage.Escape();
        Assert.Equal(7, Chosen);
        stage.Escape();
        Open();
        Assert.Equal(12, Chosen);

        void Open()
        {
            ExpTowerMainBoard.Show();
            stage.Run(1);
        }
    }

    /// <summary>
    /// The purse holds exactly the price of an entry in the first case and one ticket less in the
    /// second, so the two rows stand on either side of the limit.
    /// </summary>
    [Theory]
    [InlineData(0, UIType.Dialog_ExpTowerEnter), InlineData(-1, UIType.Dialog_ExpTowerBuyTicket)]
    public void OnlyWhoLacksATicketIsAskedToBuyOne(int more, UIType question)
    {
        TowerShortcuts.ClimbTo(1);
        Purse.Set(Client.Item.FindItemByType(ItemType.ExpTowerTicket)!.ID, Tower.Ticket + more);
        ExpTowerMainBoard.Show();
        Press("进入");
        Assert.Equal(question, UI.Dialog.CurrentDialog);
    }

    /// <summary>
    /// Floor 1 is the highest one open and floor 2 is lost, so finding 2 chosen shows that the
    /// board goes by the last fight and not by progress.
    /// </summary>
    [Fact]
    public void WhoLosesToAKeeperFindsItChosenOnTheWayBack()
    {
        TowerShortcuts.ClimbTo(1);
        Town.Enter(PortalEnum.ZhuCheng);
        Press("锁妖塔");
        stage.Run(1);
        stage.Press(Studio.Find<ExpTowerPlatform>(UI.Ins.Node).Single(static floor => floor.txtLevel.Text == "2").txtLevel.Node);
        Press("挑战");
        stage.Run(1);
        PlayedLevel.Enter(() => Press("开始战斗"));
        // The second argument is done over and over during the wait; here it fells the own party
        // until the defeat shows.
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Defeat,
            static () => Game.Hero.Party.ToList().ForEach(PlayedLevel.Kill));
        Press("返回");
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Dialog_ExpTowerMain && !LoadingBar.IsShowing, "the tower");
        Assert.Equal(2, Chosen);
    }

    /// <summary>
    /// The first answer is no and must lead back to the pause; the second is yes, and the battle is
    /// torn down, which shows in the game manager being gone.
    /// </summary>
    [Fact]
    public void AFightWithAKeeperIsOnlyLeftForAnotherTryWhenThatIsAgreedTo()
    {
        // A team for level 60 is saved because StartGame goes past the screen on which one is
        // chosen.
        Tower.SaveTeam(PlayedLevel.TeamAtPace(60));
        PlayedLevel.Enter(() => new ExpTowerInfo(Tower.TowerLevels[1], false).StartGame(Assert.True));
        PlayedLevel.Until(static () => Game.GameManager.ins!.gameStarted);
        stage.Escape();
        Press("重新挑战");
        Press("取消");
        Assert.Equal(UIType.Dialog_Pause, UI.Dialog.CurrentDialog);
        Press("重新挑战");
        Press("确定");
        PlayedLevel.Until(static () => Game.GameManager.ins is null && !LoadingBar.IsShowing);
    }

    /// <summary>
    /// Makes one run before the day turns and one just after it. The tower's experience must then
    /// be that of the second run alone; if the second were still counted for the old day, the first
    /// run's 100 kills would be in the sum too.
    /// </summary>
    [Fact]
    public void ARunThatEndsInTheFirstSecondsOfADayCountsForThatDay()
    {
        clock.Time = new(2024, 1, 4, 4, 59, 50);
        // Gives the client time to take in the clock that was moved.
        stage.Run(4);
        TowerShortcuts.ClimbTo(1);
        TowerShortcuts.Run(1, 100);
        clock.Time = new(2024, 1, 4, 5, 0, 1);
        int? earned = TowerShortcuts.Run(1, 50).EarnedExp;
        Assert.True(earned > 0);
        // Runs on beyond the turn of the day, to see that its late notice doesn't wipe out what
        // the new day's run has brought.
        stage.Run(4);
        Assert.Equal(earned, Tower.GainedExp);
    }

    /// <summary>
    /// With a text, the run is left by that button after ten kills and pays for them; with null,
    /// the party is wiped out and gets nothing.
    /// </summary>
    [Theory]
    [InlineData("收手下塔"), InlineData(null)]
    public void ARunThatIsLeftIsSettledOnceAndOneThatIsWipedOutNever(string? way)
    {
        TowerShortcuts.ClimbTo(1);
        Tower.SaveTeam(PlayedLevel.TeamAtPace(60));
        PlayedLevel.Enter(() => new ExpTowerInfo(Tower.TowerLevels[1], false).StartGame(Assert.True));
        PlayedLevel.Until(static () => Battle.Kills == 10, PlayedLevel.KillEnemies);
        Assert.Contains("第2波", stage.Texts());
        // Heroes can't be hurt directly during a run, which is why Fell has to lift that before it
        // kills them.
        Assert.All(Game.Hero.Party, static hero => Assert.True(hero.characterHealth.immunityDirect));
        if (way is null)
            PlayedLevel.Until(static () => Game.Hero.CurrentAliveLeader is null, static () => Game.Hero.Party.ToList().ForEach(Fell));
        else
        {
            stage.Escape();
            Assert.DoesNotContain(stage.Texts(), static text => text is "重新挑战" or "放弃战斗");
            Press(way);
            Press("确定");
        }
        // Waits until the run's own time would be over as well, so that a second settlement by the
        // timer would show in the experience.
        stage.Run(Tower.MaxTime + 5);
        Assert.Equal(way is null ? 0 : 10 * Tower.TowerLevels[1].Data.Exp, Tower.GainedExp);
        Assert.Equal(way is null ? UIType.Menu_Defeat : UIType.Dialog_ExpTowerGetReward, UI.Dialog.CurrentStack.Top);

        static void Fell(Game.Hero hero)
        {
            hero.characterHealth.immunityDirect = false;
            PlayedLevel.Kill(hero);
        }
    }

    /// <summary>
    /// No kills, one kill and 300 kills call for different titles. The last case earns more than
    /// the day's bar takes in, so the text is compared with what the tower counted and not with the
    /// kills times their worth.
    /// </summary>
    [Theory, InlineData(0, "空手下塔"), InlineData(1, "历练而归"), InlineData(300, "满载下塔")]
    public void ARunsEndTellsWhatItHasBroughtAndWhatTheDaysBarLeavesOut(int kills, string title)
    {
        TowerShortcuts.ClimbTo(1);
        Client.Player.WorldLevel = Client.Me.Level + 15; // which brings half as much again
        var run = TowerShortcuts.Run(1, kills);
        if (kills == 1 && run.Drops.Count > 0) title = "满载下塔"; // one kill in nine drops something
        ExpTowerGetRewardDialog.Show(run);
        stage.Run(1);
        // Half of what was counted, since the world level stands 15 above the player's. If 101
        // were counted, the integer division would make the bonus 50 and the sum 151.
        int bonus = Tower.GainedExp / 2;
        Assert.Contains(title, stage.Texts());
        // Without kills there is no bonus, and the clause about it must be missing altogether.
        Assert.Contains($"打倒{kills}只妖怪，得到{Tower.GainedExp + bonus}点经验" + (kills > 0 ? $"，其中{bonus}点是世界等级加成" : ""), stage.Texts());
    }

    /// <summary>
    /// The mark is 1000. A kill at exactly 1000 still pays in full, and the card makes 20 of 10; at
    /// 1001 even a weak player with a card gets only 4. Level 10 gets twice what level 30 does.
    /// </summary>
    [Theory]
    [InlineData(30, 0, false, 10), InlineData(10, 0, false, 20), InlineData(30, 1000, true, 20), InlineData(10, 1001, true, 4)]
    public void AKillGivesMoreToTheWeakAndLessBeyondTheMark(int playerLevel, int gained, bool useCard, float exp) =>
        Assert.Equal(exp, Floor(mark: 1000).KillExp(playerLevel, gained, useCard), 3);

    /// <summary>
    /// With 3000 gained of a mark of 4000, the 1600 of the first row fit a record cut to 4000: 1000
    /// up to the mark in full and the other 3000 at 0.2, which is 600. In the last row level 35
    /// gets half as much again as the record.
    /// </summary>
    [Theory]
    [InlineData(5000, 40, 3000, false, 1600), InlineData(5000, 40, 3000, true, 2400), InlineData(1000, 35, 0, false, 1500)]
    public void ASweepRepeatsTheRecordUpToTheMark(int record, int playerLevel, int gained, bool useCard, int exp) =>
        Assert.Equal(exp, Floor(mark: 4000).SweepExp(record, playerLevel, gained, useCard));

    /// <summary>
    /// So many kills bring each kind of drop to its total, and the sums are compared in sorted
    /// order because drops come in the order they were found. The same full list is then claimed
    /// from the realm, which has to accept it.
    /// </summary>
    [Fact]
    public void DropsEndAtTheirCapsAndTheRealmTakesThemAll()
    {
        TowerShortcuts.ClimbTo(1);
        var floor = Tower.TowerLevels[1];
        var run = new ExpTowerInfo(floor, false);
        TowerShortcuts.Kill(run, 50_000);
        Assert.Equal(floor.towerRewardDatas.Select(static row => (row.item.Data.ID, row.total)).Order(),
            run.Drops.Select(static drop => (drop.Data.ID, drop.Amount)).Order());
        // The realm pays only for a run that was entered, so this comes before the claim. The 600
        // kills claimed are within bounds; 601 are refused in the next test.
        Tower.EnterTower(floor, false, Assert.True);
        Tower.GetTowerRewards(floor, 600, false, new(floor.towerRewardDatas.Select(static row => new JArray { row.ID, row.total })),
            Assert.True, static _ => { });
        // Without this the replies wouldn't arrive, and the asserts handed over above would not be
        // called.
        stage.Run();
    }

    /// <summary>
    /// The player is in a run on floor 2, entered without a card, and has a record on floor 1 only.
    /// Rows claim another floor, a card that wasn't used, too many kills, or drops that the realm
    /// doesn't grant; others sweep or fight what isn't open to them just then. The parameters of a
    /// reward are the floor, the kills, the drops and the card.
    /// </summary>
    [Theory]
    [InlineData("BossWin", "[2]"), InlineData("FightBoss", "[4]"), InlineData("FightBoss", "[2]"), InlineData("EnterExpTower", "[3,false]")]
    [InlineData("GetExpTowerReward", "[1,5,[],false]"), InlineData("GetExpTowerReward", "[2,5,[],true]")]
    [InlineData("GetExpTowerReward", "[2,601,[],false]"), InlineData("GetExpTowerReward", "[2,50,[[11,1]],false]")]
    [InlineData("GetExpTowerReward", "[2,50,[[24,2]],false]"), InlineData("GetExpTowerReward", "[2,50,[[24,1],[24,1]],false]")]
    [InlineData("GetExpTowerReward", "[2,1,[[24,1],[26,1]],false]"), InlineData("Sweep", "[2,1,false,0,[]]")]
    [InlineData("Sweep", "[1,1,false,99999,[]]"), InlineData("Sweep", "[1,2,false,0,[]]"), InlineData("Sweep", "[1,1,false,0,[[33300,8]]]")]
    [InlineData("Sweep", "[1,1,false,0,[[10200,1]]]")]
    public void DuringARunOnTheSecondFloorTheRealmRefuses(string action, string parameters)
    {
        TowerShortcuts.ClimbTo(2);
        TowerShortcuts.Run(1, 80);
        Tower.EnterTower(Tower.TowerLevels[2], false, Assert.True);
        // Starts as null, so that a missing answer fails the assertion just as a consent would.
        bool? isDone = null;
        Client.DataPack.Ask("ExpTower", action, JArray.OptParse(parameters), answer => isDone = answer);
        stage.Run();
        Assert.False(isDone);
    }

    /// <summary>
    /// One of the first row and two of the third cost 50 gems together. With 49 the purchase is
    /// refused and the choice stays as it is; with 51 the same press goes through and leaves 1.
    /// </summary>
    [Fact]
    public void TheStoreSellsSeveralThingsAtOnce()
    {
        int sweeps = Held(ItemType.ExpTowerSweepTicket);
        Purse.Set(Gem, 49);
        ExpTowerStoreDialog.Show();
        stage.Run(1);
        // The total appears only once something has been chosen.
        Assert.DoesNotContain("合计", stage.Texts());
        foreach (int row in new[] { 0, 2, 2 }) stage.Press(Studio.Find<ExpTowerStoreItem>(UI.Ins.Node)[row].buyAmount.Node.Find("More")!);
        Assert.Contains("合计", stage.Texts());
        Assert.Contains(stage.Texts(), static text => text.Contains(">50<")); // in red
        Press("购买");
        Assert.Contains("元宝不足，是否充值？", stage.Texts());
        stage.Escape();
        Purse.Set(Gem, 51);
        Press("购买");
        stage.Run(1);
        Assert.Equal((1, sweeps + 2), (Client.Me.Gem.Amount, Held(ItemType.ExpTowerSweepTicket)));
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
    }

    /// <summary>
    /// Checks that closing the board lets go of its pictures. The lower bound of 2 matters: with an
    /// empty list the last assertion would hold without proving anything.
    /// </summary>
    [Fact]
    public void FilmedKeepersGoWithTheBoard()
    {
        // The pictures are gathered in a method of their own and only weak references come back,
        // so that no local variable here keeps a picture alive through the collection.
        var pictures = FilmedPictures();
        Assert.InRange(pictures.Count, 2, 5);
        UI.Dialog.CloseUI();
        stage.Run(1);
        GC.Collect();
        Assert.DoesNotContain(pictures, static picture => picture.IsAlive);
    }

    static int Held(ItemType kind) => Client.Item.FindItemByType(kind)!.NowAmount;

    /// <summary>
    /// The function at the end stands in for the settings table: 0.1 for the one key named and 0.2
    /// for whatever else is asked.
    /// </summary>
    static ExpTowerLevelData Floor(int mark) => new(20, "", 40, 10, mark, 0, static key => key == "ExpTower.GainExp" ? 0.1f : 0.2f);

    List<WeakReference> FilmedPictures()
    {
        ExpTowerMainBoard.Show();
        stage.Run(1);
        return Studio.Find<CharacterStateShow>(UI.Ins.Node).ConvertAll(static show => new WeakReference(show.Get<Picture>()!.Image));
    }

    /// <summary>Gives the advanced experience that there is then.</summary>
    int FillLastLevel()
    {
        // The reply is applied to the bag by hand, since this request doesn't come from one of the
        // client's own modules.
        Client.DataPack.Ask("RandomPlay", "Give", [20101, 30_000], Assert.True, static reply =>
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), null));
        stage.Run();
        return Client.Me.Level.advancedExp;
    }

    /// <summary>
    /// Starts the prepared battle, kills all that comes until a dialog opens, checks that it tells
    /// the news, and goes back to the tower.
    /// </summary>
    ExpTowerInfo FightAndReturn(string news)
    {
        PlayedLevel.Enter(() => Press("开始战斗"));
        // Kept now, because the way back leaves the map from which Battle reads.
        var battle = Battle;
        PlayedLevel.Until(static () => UI.Dialog.CurrentDialog != UIType.None, PlayedLevel.KillEnemies);
        Assert.Contains(news, stage.Texts());
        Press("返回");
        // The board may be the current menu while the loading bar still covers it, so both are
        // waited for.
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Dialog_ExpTowerMain && !LoadingBar.IsShowing, "the tower");
        return battle;
    }

    /// <summary>
    /// Runs a second first, so that a screen opened by the step before is there to be pressed.
    /// </summary>
    void Press(string what)
    {
        stage.Run(1);
        stage.Press(what);
    }
}
