/*
 * Plays the mines through their screens and compares what the player sees with the client's state.
 * Yield, protection and raids are brought about by moving the clock and then returning to the
 * stage, reading the field or collecting. Tests press shown texts through Press, Open and Win, or
 * act as another player through OtherPlayer. The purse, the mine log and the mails counted by
 * MailsOfLoss give the evidence of what was earned or lost.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;

namespace Game.Tests.Features;

public sealed class MineTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test case, and field initialisers run before the
    /// constructor, so the stage gets a clock that no other case has moved.
    /// </summary>
    readonly TestClock clock = new() { Time = new(2024, 1, 3, 6, 0, 0) };
    readonly SignedInStage stage;

    public MineTests() => stage = new(clock: clock);

    public void Dispose() => stage.Dispose();

    static int Coins => Client.Me.MineCoin.Amount;
    static MinePit[] Sites => MineBoard.instance!.pages.MineInfos;

    [Fact]
    public void FromTheCityAMineIsOccupiedProtectedAndEmptiedAnotherRobbedAndTheWayLeadsBack()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        Press("矿洞");
        Press("收取");
        Assert.Contains("当前无资源可收取", stage.Texts());
        Open(static mine => !mine.IsOccupied);
        Press("占领");
        stage.Run(1);
        Press("进驻矿洞");
        Assert.Contains("丢弃", stage.Texts());
        stage.Escape();
        Press("使用护矿符");
        Press("使用");
        Assert.Contains("03:00:00", stage.Texts());

        int before = Coins;
        // Yield counts by whole minutes: 100 minutes and 59 seconds pay for 100. The += in the
        // assertion moves the expected balance along, so the robbery's profit can be added to it
        // later.
        clock.Time += TimeSpan.FromSeconds(100 * 60 + 59);
        Press("收取");
        Assert.Equal(before += 100 * Client.Mine.MyMine!.Data.OutPut, Coins);
        // The area is pressed inside the predicate, so First stops with the matching area still on
        // screen, where Open can search it. If no area has a mine to rob, First throws and the
        // test fails.
        string area = new[] { "二", "三", "四", "五" }.First(area =>
        {
            Press(area);
            stage.Run(1);
            return Array.Exists(Sites, static site => IsRobbable(site.info));
        });
        Open(IsRobbable);
        int profit = Client.Mine.CurrentMine!.ExpectRobProfit;
        Press("抢夺");
        Win(() => Assert.Contains($"{profit}", stage.Texts()));
        Assert.Equal((before + profit, false), (Coins, Client.Mine.CurrentMine.IsMyMine));
        Assert.Contains($"第{area}矿区", stage.Texts());
        Press("日志");
        Assert.Contains(stage.Texts(), static text => text.StartsWith("成功抢夺"));
        stage.Escape();
        stage.Escape();
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
        Assert.True(MainUI.IsBare);

        static bool IsRobbable(MineInfo mine) => mine is { IsOccupied: true, InSafeTime: false };
    }

    [Fact]
    public void AMinesPictureTellsTheSamePowerAsItsDialog()
    {
        MineBoard.Show();
        stage.Run(1);
        var site = Sites.First(static site => site.info.IsOccupied);
        string power = site.txtPower.Text;
        stage.Press(site.Node);
        stage.Run(1);
        Assert.Equal(power, ((MineInfoDialog)UI.Dialog.CurrentScreen!).txtPower.Text);
    }

    [Fact]
    public void TheForemanInTheCityLeadsToTheMines()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Mine);
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Mine, "the mines");
        stage.Run(1);
        stage.Escape();
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    [Fact]
    public void AHeldMineIsTakenByBattleOnceTheOwnIsGivenUp()
    {
        int first = Digs.OccupyFree().ID;
        MineBoard.Show();
        stage.Run(1);
        MineInfoDialog.Show(Digs.FindRobbable());
        // Noted before the battle, because winning puts the player in the place of the former
        // holder.
        var (id, holder) = (Client.Mine.CurrentMine!.ID, Client.Mine.CurrentMine.CurrentOwner!.Caption);
        Press("占领");
        Press("确定");
        Win(() => Assert.Contains(holder, stage.Texts()));
        Assert.Equal([id], Digs.Field().Where(static mine => mine.IsMyMine).Select(static mine => mine.ID));
        Assert.Equal((true, 0L, true), (id != first, Client.Mine.MyMine!.NowResourceCount, Client.Mine.MyMine.InSafeTime));
    }

    [Fact]
    public void NobodyGivesTheirMineUpForOneThatHasBeenTakenMeanwhile()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        int own = Digs.OccupyFree().ID;
        // The mine is still free when it is read and when the dialog opens on it, so the other
        // player's three calls make the shown state outdated. The press must then bring the new
        // owner into this same object, without asking the player to give up the mine already held.
        var free = Digs.Field(ModMine.MinePageMax).First(static mine => !mine.IsOccupied);
        MineInfoDialog.Show(free);
        bajie.Do("Mine", "SetTeam", new JArray { 8001 }, new JArray(), 0, new JNull());
        bajie.Do("Mine", "Start", free.ID, true);
        bajie.Do("Mine", "Occupy", free.ID);
        Press("占领");
        stage.Run(0.2f);
        Assert.Superset(new HashSet<string> { "矿洞处于保护时间", free.CurrentOwner!.ServerName }, stage.Texts().ToHashSet());
        Assert.Equal((own, false), (Client.Mine.MyMine!.ID, NoticeTip.IsAsking));
    }

    [Fact]
    public void AMineOfAnotherFieldOrUnderProtectionSaysWhyItCannotBeFoughtFor()
    {
        MineInfoDialog.Show(Digs.Field(1)[0]);
        Press("占领");
        Assert.Contains("当前等级无法进入该矿洞， 请选择四级矿场或者黑市矿场", stage.Texts());
        stage.Escape();
        MineInfoDialog.Show(Digs.Field().First(static mine => mine.InSafeTime));
        Press("抢夺");
        Assert.Contains("矿洞处于保护时间", stage.Texts());
    }

    [Fact]
    public void WeeksAwayAreSettledOnceAlsoWhenTheClockIsSetBack()
    {
        var mine = Digs.OccupyFree();
        int signs = Client.Mine.MaxUseProtectCount, before = Coins;
        March.Done(onDone => mine.UseProtect(signs, onDone));
        var start = clock.Time;
        clock.Time += TimeSpan.FromDays(20);
        Assert.DoesNotContain(Digs.Field(), static other => other.IsMyMine);
        March.Done(Client.Mine.MyMine!.GetTeam);
        Assert.True(Client.Mine.MyMine!.IsOutDate);
        // Going back to one hour after the start must undo the expiry seen at twenty days, so that
        // 60 minutes are paid as usual.
        clock.Time = start + TimeSpan.FromHours(1);
        stage.Return();
        Digs.Field();
        Assert.Equal(new(mine.Data.OutPut * 60, 0, 0), Digs.Collect());
        clock.Time += TimeSpan.FromDays(1);
        // The yield ends after OwnTime seconds, and the two collections share it: the first took
        // 60 minutes, so this one gets the remaining OwnTime / 60 - 60, although a whole day has
        // passed.
        Assert.Equal(new(mine.Data.OutPut * (mine.Data.OwnTime / 60 - 60), 0, 0), Digs.Collect());
        foreach (int days in new[] { 0, 30 })
        {
            clock.Time += TimeSpan.FromDays(days);
            Client.Mine.GetOccupyReward(static (isDone, _) => Assert.False(isDone));
            Digs.Field();
            Assert.Equal((null, before + mine.Data.OutPut * mine.Data.OwnTime / 60), (Client.Mine.MyMine, Coins));
        }
    }

    /// <summary>
    /// The loss happens while the clock runs ahead. Unpaid, it is undone when the clock is put
    /// right: the mine is back, the mail is gone and ten minutes give ten minutes' yield. Once the
    /// mail's attachment has been taken, the loss stands, with its mail and its log line.
    /// </summary>
    [Theory]
    [InlineData(8, false), InlineData(48, false), InlineData(48, true)]
    public void AMineThatIsLostByAClockThatRunsAheadGoesOnUnlessTheLossIsPaid(int hoursAhead, bool isPaid)
    {
        var (mine, now, _) = OccupyAndRunAhead(hoursAhead, static () => Client.Mine.MyMine is null);
        Assert.Equal(1, MailsOfLoss());
        int before = Coins;
        if (isPaid) March.Done(onDone => Client.Mailbox.GetAllAttachment((isDone, _) => onDone(isDone)));
        clock.Time = now.AddMinutes(10);
        stage.Return();
        Digs.Field();
        Assert.Equal((isPaid ? null : mine.ID, isPaid ? 1 : 0), (Client.Mine.MyMine?.ID, MailsOfLoss()));
        Assert.Equal(isPaid, Digs.Log().Exists(static line => line.IsTaken));
        if (!isPaid) Assert.Equal(mine.Data.OutPut * 10, Digs.Collect().Collected);
    }

    /// <summary>
    /// The raids lie ahead of now, so once the clock is put right the log must have its former
    /// length, and ten minutes must pay in full with no robbery counted.
    /// </summary>
    [Theory, InlineData(3), InlineData(8), InlineData(48)]
    public void RaidsByAClockThatRanAheadCostNothingAndNoLineTellsOfThem(int hoursAhead)
    {
        var (mine, now, told) = OccupyAndRunAhead(hoursAhead, static () => Client.Mine.MyMine is { RobCount: > 0 });
        clock.Time = now.AddMinutes(10);
        stage.Return();
        Assert.DoesNotContain(Digs.Field(), other => other.StartTime > clock.Time.ToTimeStamp());
        Assert.Equal(told, Digs.Log().Count);
        Assert.Equal(new(mine.Data.OutPut * 10, 0, 0), Digs.Collect());
    }

    /// <summary>
    /// At first the mine begins hours after now. Once the clock is back and the field has been
    /// read, it has to begin at now, otherwise the ten minutes that follow would lie before its
    /// start.
    /// </summary>
    [Theory, InlineData(8), InlineData(30)]
    public void AMineThatIsTakenByAClockThatRunsAheadBeginsWhenThatIsPutRight(int hoursAhead)
    {
        var now = clock.Time;
        clock.Time += TimeSpan.FromHours(hoursAhead);
        stage.Return();
        var mine = Digs.OccupyFree();
        clock.Time = now;
        stage.Return();
        Digs.Field();
        clock.Time = now.AddMinutes(10);
        Assert.Equal(new(mine.Data.OutPut * 10, 0, 0), Digs.Collect());
    }

    [Fact]
    public void ResidentsRobAWeakTeamAndSometimesTakeItsMineAndKeepToOneEach()
    {
        var (robbed, taken) = (0, 0);
        // At least 20 days are played, and more until a robbery and a loss have both been seen,
        // since what a day brings isn't fixed. The limit of 300 days keeps the loop from running
        // without end.
        for (int day = 0; day < 20 || robbed == 0 || taken == 0; day++)
        {
            Assert.True(day < 300, $"{robbed} robberies, {taken} taken");
            int before = Coins;
            var kind = Digs.OccupyFree().Data;
            clock.Time += TimeSpan.FromDays(1);
            var holders = Digs.Field().Concat(Digs.Field(ModMine.MinePageMax)).Select(static mine => mine.CurrentOwner?.PlayerID).ToList();
            // The two pages are taken five mines at a time, and each five must keep a free one.
            // OfType then drops the nulls of the free mines, so that Distinct compares holders
            // alone.
            Assert.All(holders.Chunk(5), static area => Assert.Contains(area, static holder => holder is null));
            Assert.Distinct(holders.OfType<string>());
            if (Client.Mine.MyMine is not { } own) taken++;
            else
            {
                // Worked out before Collect, because collecting settles the yield and the loss
                // from which it is computed.
                int expected = (int)own.NowResourceCount - own.ExpectNowLoss;
                robbed += Digs.Collect().RobCount;
                Assert.Equal(before + expected, Coins);
            }
        }
        Assert.Equal(taken, MailsOfLoss());
    }

    /// <summary>A board that was left open doesn't know yet who has been there.</summary>
    [Theory, InlineData("", "收取"), InlineData("使用护矿符", "使用", "确定"), InlineData("mine", "丢弃", "确定")]
    public void WhoeverReadsThatTheirMineIsGoneHasLostIt(string opener, params string[] presses)
    {
        var guard = new TeamInfo();
        guard.SetHero(Client.Me.GetMyHeros()[0], -1);
        for (int day = 0, lost = 0; lost == 0; day++)
        {
            Assert.True(day < 60, "nobody takes it");
            if (Client.Mine.MyMine is { } old) March.Done(old.Abandon);
            clock.Time += TimeSpan.FromDays(1);
            var mine = Digs.OccupyFree();
            March.Done(onDone => Client.Mine.SaveTeam(guard, onDone));
            MineBoard.Show();
            if (opener == "mine") Open(static mine => mine.IsMyMine);
            else if (opener.Length > 0) Press(opener);
            stage.Run(1);
            // 80 percent of the holding time leaves the mine short of its end, so if it is gone,
            // it was taken and hasn't run out.
            clock.Time += TimeSpan.FromSeconds(mine.Data.OwnTime * 0.8);
            var hand = new QuickHand(stage.Step); // yesterday's would think that the board opens only now
            foreach (string press in presses)
            {
                hand.Click(stage.Find(press).Rect!.OnScreen.Center);
                hand.Play(frames: 30);
            }
            // Raiders may also come in after the presses, so a loss can show up without this tip.
            // The checks therefore run one way: the tip implies the loss, but not the reverse.
            bool isGone = UI.Tip.GetBaseUI<TextTip>(UIType.Tip_Text)?.labTipText.Text == "这座矿洞已经不归你了";
            if (isGone) Assert.Null(Client.Mine.MyMine); // before the mailbox, which lets raiders in as well
            lost = MailsOfLoss();
            Assert.True(lost > 0 || !isGone, "the mine is still there");
            if (lost > 0 && opener != "") Assert.DoesNotContain(presses[0], stage.Texts()); // on no dialog that stays
            while (UI.Dialog.CurrentMenu == UIType.Menu_Mine) UI.Dialog.CloseUI();
        }
    }

    [Fact]
    public void AnotherPlayerLocksRobsAndTakesTheMineAndBothLogsTellOfIt()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        using var wujing = new OtherPlayer("Wujing", "悟净");
        bajie.Do("Mine", "SetTeam", new JArray { 8001 }, new JArray(), 0, new JNull());
        var mine = Digs.OccupyFree(ModMine.MinePageMax);
        Assert.Equal("矿洞处于保护时间", bajie.Ask("Mine", "Start", mine.ID, false).Info);
        // The protection lasts SafeTime seconds. With 600 more it is over, and the Start that was
        // refused above goes through.
        clock.Time += TimeSpan.FromSeconds(mine.Data.SafeTime + 600);
        stage.Run();
        bajie.Do("Mine", "Start", mine.ID, false);
        Assert.Equal("矿洞正在被攻打", wujing.Ask("Mine", "Start", mine.ID, false).Info);
        Assert.Equal((true, false), (IsSeenLocked(wujing, mine), IsSeenLocked(bajie, mine)));
        bajie.Do("Mine", "Start", mine.ID, false); // who has lost may try again at once
        Assert.Single(Digs.Log()); // of the occupation; the battle isn't over
        // A battle that is started but not won within 100 seconds counts as a defence, and the log
        // gets its line without any word from the other player.
        clock.Time += TimeSpan.FromSeconds(100);
        stage.Run();
        Assert.Equal("成功防御<color=#f00>八戒</color>的进攻", Digs.Log()[0].GetDescription("f00"));
        bajie.Do("Mine", "Start", mine.ID, false);
        int profit = mine.ExpectRobProfit;
        // Win is sent twice and must answer with the same profit. The compensation at the end,
        // reduced by one profit, shows that the mine was robbed once.
        Assert.All([1, 2], _ => Assert.Equal(profit, bajie.Do("Mine", "Win", mine.ID, 3)[0].AsInt()));
        Assert.EndsWith($"失去<color=#f00>{profit}</color>个田黄石", Digs.Log()[0].GetDescription("f00"));
        MineBoard.Show();
        stage.Run(1);
        Assert.DoesNotContain("未占领任何矿洞", stage.Texts());
        bajie.Do("Mine", "Start", mine.ID, true);
        bajie.Do("Mine", "Win", mine.ID, 2);
        stage.Until(() => stage.Texts().Contains("未占领任何矿洞"), "the loss");
        Assert.EndsWith($"失去<color=#f00>{CommonUtil.GetChineseNum(mine.Level)}</color>级矿洞", Digs.Log()[0].GetDescription("f00"));
        Assert.Equal(bajie.ID, Digs.Field(ModMine.MinePageMax).Single(other => other.ID == mine.ID).CurrentOwner!.PlayerID);
        Assert.Equal((null, 1), (Client.Mine.MyMine, MailsOfLoss()));
        int before = Coins;
        March.Done(onDone => Client.Mailbox.GetAllAttachment((isDone, _) => onDone(isDone)));
        Assert.Equal(before + mine.NowResourceCount - profit, Coins);
    }

    /// <summary>
    /// Robberies take their share of the remainder: 1000 at 0.1 loses 100 and then 90, so 190 are
    /// gone and the next robber gets 81 of 810. At 0.3 three robberies leave 343, and the next
    /// share of 102.9 is cut to 102.
    /// </summary>
    [Theory]
    [InlineData(1000, 0.1f, 2, 190, 81), InlineData(1000, 0.1f, 0, 0, 100), InlineData(1000, 0.3f, 3, 657, 102)]
    public void EachRobberyTakesItsShareOfWhatIsLeft(int count, float share, int robberies, int loss, int profit)
    {
        var yield = new MineYield(count, share, robberies);
        Assert.Equal((loss, profit), (yield.Loss, yield.RobProfit));
    }

    static bool IsSeenLocked(OtherPlayer player, MineInfo mine) =>
        player.Do("Mine", "GetDetailInfo", mine.ID)[0]["LockTime"].IsValid;

    /// <summary>Tries day by day until the hours ahead bring what is wanted. Gives when they began, and the log's length then.</summary>
    (MineInfo Mine, DateTime Now, int Told) OccupyAndRunAhead(int hours, Func<bool> isDone)
    {
        // A try that doesn't satisfy isDone gives the mine up, if it is still held, and begins
        // anew a day later. The number of tries has no limit.
        while (true)
        {
            clock.Time += TimeSpan.FromDays(1);
            var mine = Digs.OccupyFree();
            stage.Return();
            var (now, told) = (clock.Time, Digs.Log().Count);
            clock.Time += TimeSpan.FromHours(hours);
            stage.Return();
            Digs.Field();
            if (isDone()) return (mine, now, told);
            if (Client.Mine.MyMine is { } own) March.Done(own.Abandon);
        }
    }

    /// <summary>
    /// The list is fetched first, as the count would otherwise miss a mail that has come since.
    /// </summary>
    static int MailsOfLoss()
    {
        March.Done(Client.Mailbox.FetchMailList);
        return Client.Mailbox.GetMailList().Count(static mail => mail.Title == "矿洞易主");
    }

    void Open(Func<MineInfo, bool> isWanted)
    {
        stage.Run(1);
        stage.Press(Sites.First(site => isWanted(site.info)).Node);
    }

    /// <summary>
    /// Expects a dialog with the start button on screen. onVictory runs while the victory screen is
    /// still up, because Escape leaves it. The wait then ends when the mines are shown and the
    /// loading bar has gone, so a caller can press again at once.
    /// </summary>
    void Win(Action? onVictory = null)
    {
        PlayedLevel.Enter(() => Press("开始战斗"));
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_ArenaVictory, PlayedLevel.KillEnemies);
        stage.Run(3);
        onVictory?.Invoke();
        stage.Escape();
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Mine && !LoadingBar.IsShowing, "the mines");
        stage.Run(1);
    }

    void Press(string what)
    {
        stage.Run(1);
        stage.Press(what);
    }
}
