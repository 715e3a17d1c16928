/*
 * Plays the summoning altar through its screens, from a new player's first free call to the chest
 * and place that come with the limited-time hero. Most tests hold a SignedInStage, press buttons
 * by their text, let time run and compare the shown texts with the player's state in Client; two
 * go through PlayedGame instead and move as a player does. WatchReveal is the usual step after a
 * draw: it lets the cards turn, dismisses each hero who steps forward and gives back their names.
 * Anything that reads cards or presses the button for another draw must come after it.
 */
using OrvPlugin.Focus;

namespace Game.Tests.Features;

/// <summary>Summoning by pressing, in the whole game.</summary>
public sealed class SummoningPlayTests
{
    [Fact]
    public void ANewPlayersFirstFreeCallBringsACompanion()
    {
        using var stage = new SignedInStage(Account.New);
        AltarSamples.ComeToTheAltar(stage);
        // All three free calls of the day are still there, and the second altar is not on the
        // board for a new account.
        Assert.Contains("（今日免费次数：3/3）", stage.Texts());
        Assert.DoesNotContain("山海坛", stage.Texts());
        stage.Press("幻石坛");
        stage.Press("开光一次");
        // Subset takes the larger set first, so both texts about the lock have to be among those
        // on the screen.
        Assert.Subset(stage.Texts().ToHashSet(), new HashSet<string> { "（VIP1或6级开启）", "达到6级或VIP1后开启" });
        stage.Press("YingShi");
        stage.Press("开光十次");
        // Below level 9 the lack of gold is only stated, together with the level that opens the
        // money tree. From level 9 on the player is asked whether to get more, as the next test
        // shows.
        Assert.Contains("当前金币不足，9级开启摇钱树", stage.Texts());

        stage.Press("开光一次");
        string name = Assert.Single(WatchReveal(stage));
        // Hero 8001 is in the roster besides the one just drawn, so exactly one other must be
        // found; a second newcomer would make Single throw.
        var companion = Client.Me.GetMyHeros().Single(static hero => hero.Data.ID != 8001).Data;
        // The gold is compared before anything has been paid for, so the first call is shown to be
        // free.
        Assert.Equal((name, 11, 10_000), (companion.Name, Client.Me.CommonSoulStone.Amount, Client.Me.Gold.Amount));
        stage.Press("再开一次"); // paid, as the next free call is ten minutes away
        WatchReveal(stage);
        // The paid call before has left too little gold for another. No cards come this time, so
        // WatchReveal must not be called here: it would wait for nothing new.
        stage.Press("再开一次");
        Assert.Contains($"您的{Client.Item.Gold.Name}数目不足，无法召唤", stage.Texts());
        stage.Escape();
        Assert.Contains("单次开光8次后必得英雄", stage.Texts());
        // The time left changes as the test runs, so only the end of the text is compared.
        Assert.Contains(stage.Texts(), static text => text.EndsWith("后免费）"));

        AltarBoard.ShowFor(Client.Item[23101]!); // who has a bell may ask for more before there are mounts
        stage.Run(0.5f);
        Assert.Contains("36级与坐骑一同开启", stage.Texts());
    }

    [Fact]
    public void WhoCanGetMoreGoldIsAskedWhetherTo()
    {
        using var stage = new SignedInStage(Account.New);
        // Level 9 has to be reached before the board is used, since the answer to missing gold
        // depends on it.
        StoryShortcuts.RiseTo(9);
        stage.Run();
        AltarBoard.Show();
        stage.Run(1);
        stage.Press("开光十次");
        Assert.Contains("您的金币数目不足无法开光\n是否前去购买？", stage.Texts());
        stage.Press("确定");
        Assert.Equal(UIType.Dialog_MoneyTreeBoard, UI.Dialog.CurrentStack.Top);
    }

    [Fact]
    public void TheButtonOnTheMainScreenLeadsThroughTheCityToTheAltar() => PlayedGame.Play(Account.Tester, game =>
    {
        game.ClickOn("AltarName");
        game.Click("山海坛");
        game.Click("查看概率");
        game.Read("山海坛可获得物品");
        // Two Escapes must be enough to come back from the list of odds to the main menu.
        game.Press(Key.Escape);
        game.Press(Key.Escape);
        Assert.Equal(UIType.Dialog_MainMenu_Main, UI.Dialog.CurrentStack.Top);
    });

    [Fact]
    public void TenCardsTurnAndEachHeroAmongThemIsPresentedOnce()
    {
        using var stage = new SignedInStage();
        UI.EventMgr.RegisterListener();
        // Hero 20215 is in it twice, side by side, so the same name has to be presented twice in a
        // row; things that are no heroes turn without a greeting.
        int[] drawn = [20204, 30401, 20215, 20215, 48012, 1000042, 30100, 31200, 23104, 20227];
        AltarBoard.Show();
        stage.Run(1);
        // The result screen is given its rewards directly instead of drawing them, which makes the
        // names and their order known beforehand.
        AltarItemDialog.Show(Client.Altar[2]!, AltarCallType.Call10, [.. drawn.Select(static item => new RewardItemInfo(item, 1))]);
        Assert.Equal(["胡九娘", "空拳", "空拳", "鹿鸣"], WatchReveal(stage));
        Assert.Equal(drawn.Select(static item => Client.Item[item]!.Name), Cards().Select(static card => card.labName.Text));

        var input = World.Current.Get<Input>();
        input.FeedPointer(Cards()[0].Node.Rect!.OnScreen.Center);
        // Running for no time lets the pointer's new place be taken in before the button goes down
        // on it.
        stage.Run(0);
        // The button stays down while the description is looked for, and is let go only after
        // that.
        input.Feed(PointerButton.Left, true);
        stage.Run(0.1f);
        Assert.Contains(((RewardHero)Client.Item[20204]!).Hero!.Description, stage.Texts());
        input.Feed(PointerButton.Left, false);
        stage.Run(0.1f);

        int gems = Client.Me.Gem.Amount, calls = 0;
        Client.EventMgr.AddListener(EventEnum.Task_AltarCall, (_, _) => calls++);
        stage.Press("再开十次");
        Assert.NotEmpty(WatchReveal(stage));
        // This time the draw is a real one. There are ten cards and not twenty, so the new ones
        // have replaced the old; 2160 gems are gone and the event has come once, so one press has
        // made one call.
        Assert.Equal((10, gems - 2160, 1), (Cards().Count, Client.Me.Gem.Amount, calls));
        stage.Escape();
        Assert.Equal(UIType.Dialog_AltarBoard, UI.Dialog.CurrentStack.Top);
    }

    [Fact]
    public void WhoHurriesOnWithEnterDoesNotPayForTenMore()
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        AltarItemDialog.Show(Client.Altar[2]!, AltarCallType.Call10, [.. Enumerable.Repeat(new RewardItemInfo(30401, 1), 10)]);
        // The second round shows that the focus returns to the confirming button, although the
        // player left it for the other one in the first. Enter alone therefore never buys, and
        // Left has to come before it.
        for (int calls = 0; calls < 2; calls++)
        {
            WatchReveal(stage);
            stage.Run(1);
            Assert.Equal("确定", FocusManager.Ins.CurrentFocusItem!.Node.GetBelow<Label>()!.Text);
            foreach (var key in new[] { Key.Left, Key.Enter }) Remote.Press(key);
            stage.Run(0.5f); // the next cards are drawn
        }
    }

    [Theory, InlineData(typeof(GetHeroBoard)), InlineData(typeof(GetMountBoard))]
    public void ATapOnTheLightHasANewcomerStepOutAtOnce(Type arrival)
    {
        using var stage = new SignedInStage();
        ScreenSamples.Of(arrival)!();
        stage.Run(0.1f);
        var altar = UI.Dialog.Node.GetBelow<BK_AltarShow>()!;
        // The newcomer is still hidden after 0.1 seconds. The press alone has to bring it out, as
        // no further time is run before the second check.
        Assert.False(altar.could.Active);
        stage.Press(altar.Node);
        Assert.True(altar.could.Active);
    }

    [Theory, InlineData(typeof(GetHeroBoard)), InlineData(typeof(AltarItemDialog)), InlineData(typeof(LimitHeroCallItemDialog))]
    public void NewsComesInWhenASummoningIsOver(Type summoning)
    {
        using var stage = new SignedInStage();
        AchieveTip.Show("事事有回音"); // by what the summoning has brought, before it is seen
        ScreenSamples.Of(summoning)!();
        MaintaskTip.Show("磨一磨");
        // One second is enough for both banners once the main menu is back, so six would have let
        // them in long ago if the summoning did not hold them up. Progress 0 means not yet begun,
        // 1 fully in.
        stage.Run(6);
        var banners = Studio.Find<BannerTip>(UI.Tip.Node);
        Assert.Equal([0, 0], banners.Select(static banner => banner.twnPos.Progress));
        UI.Dialog.BackToMainMenu();
        stage.Run(1);
        Assert.Equal([1, 1], banners.Select(static banner => banner.twnPos.Progress));
    }

    [Fact]
    public void SummonsForTheLimitedTimeHeroOpenAChestAndBringAPlace() => PlayedGame.Play(Account.Tester, game =>
    {
        game.ClickOn("LimitHeroName");
        game.Read("未上榜");
        game.Click("祈愿十次");
        // While the score is 0 the reply to the draw is not there yet, and only time is run. Once
        // it has come, Escape is pressed until the menu is on top again. Both conditions are
        // needed, because the menu may be on top before the draw has been answered.
        while (UI.Dialog.CurrentStack.Top != UIType.Menu_LimitHero || Client.LimitHero.LimitHeroInfo!.MyScore == 0)
            if (Client.LimitHero.LimitHeroInfo!.MyScore == 0) game.Run(0.1f);
            else game.Press(Key.Escape); // it hurries the cards, greets the heroes and closes
        game.ClickOn("Chest2");
        game.Read("你将获得以下物品");
        game.Press(Key.Escape);
        var hero = Client.LimitHero.LimitHeroInfo.Hero!;
        // Counted before the first chest and compared after both clicks on it: exactly 5 more
        // shows that the second click gave nothing.
        int stones = hero.NowSoulStone;
        game.ClickOn("Chest1");
        game.Click("确定");
        game.ClickOn("Chest1");
        game.Read("已领取该奖励");
        Assert.Equal(stones + 5, hero.NowSoulStone);
        Assert.InRange(Client.LimitHero.LimitHeroInfo.MyRank, 1, 11);
        game.Press(Key.Escape);
        Assert.Equal(UIType.Dialog_MainMenu_Main, UI.Dialog.CurrentStack.Top);
    });

    /// <summary>
    /// Finds the cards anew at each call, so a list taken before another draw must not be used
    /// after it.
    /// </summary>
    static List<AltarGoodsItem> Cards() => Studio.Find<AltarGoodsItem>(UI.Dialog.Node);

    /// <summary>Gives the names of the heroes who stepped forward.</summary>
    static List<string> WatchReveal(SignedInStage stage)
    {
        // A draw is over when a button starting with 再开 is shown, for one more or for ten. If it
        // is there already, the list comes back empty. A hero's name is read before Escape sends
        // the hero away, and the order is that of their appearance.
        var presented = new List<string>();
        for (int looks = 0; !stage.Texts().Any(static text => text.StartsWith("再开")); looks++)
        {
            // 200 looks of 0.3 seconds make a minute of the game's time, after which the test
            // fails instead of looping for good.
            Assert.True(looks < 200, "The cards never come to rest");
            stage.Run(0.3f);
            // Without a board, or while its text is still hidden, there is no name to read yet, so
            // the loop just looks again.
            if (GetHeroBoard.instance is not { goInfo.Active: true } board) continue;
            presented.Add(board.labHeroName.Text);
            stage.Escape();
        }
        return presented;
    }
}
