/*
 * Checks how gems turn into gold, first as plain arithmetic on GoldTrade and MoneyTreeLevelData,
 * then through the screens of the tree and of alchemy. The tests with a stage fill the purse,
 * press the texts a player would press and compare purse, logs and shown texts. Days and minutes
 * pass by moving a TestClock, and the stage has to run afterwards before the new state is read.
 */
using Game.Tests.Items;

namespace Game.Tests.Features;

/// <summary>The money tree and alchemy.</summary>
public sealed class GoldFromGemsTests
{
    const int Gold = 10100, Gems = 10200;

    static readonly GoldTrade trade = new(Gems: 10, A: 100, B: 10, C: 5, D: 1);

    /// <summary>
    /// With 0, 2, 4 and 9 uses done the next costs 10, 20, 40 and 70 gems, and four uses from the
    /// start cost 10 + 3 * 20 = 70. Gold at level 20 starts at 300 and grows by 25 a use, so four
    /// give 300 + 325 + 350 + 375 = 1350.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 10, 300), InlineData(2, 1, 20, 350), InlineData(4, 1, 40, 400), InlineData(9, 1, 70, 525), InlineData(0, 4, 70, 1350)]
    public void PricesStepAtTheSquaresAndGoldGrowsEvenly(int done, int count, int gems, int gold) =>
        Assert.Equal((gems, gold), (trade.Price(done, count), trade.Gold(level: 20, done, count)));

    /// <summary>
    /// 125 seconds hold two whole minutes of 10 coins. A negative span gives 0, and the huge one,
    /// whose coins would exceed the range of an int, must still end at the limit of 500.
    /// </summary>
    [Theory]
    [InlineData(59, 0), InlineData(125, 20), InlineData(-600, 0), InlineData(1_800_000_000_000, 500)]
    public void CoinsFallByTheMinuteUpToALimit(long seconds, int coins) => Assert.Equal(coins, MoneyTreeLevelData.Fallen(seconds, 10, 500));

    [Fact]
    public void BothAreReachedFromTheMainScreenAndLeftByEscape() => PlayedGame.Play(Account.Tester, game =>
    {
        foreach (var (entry, text) in new[] { ("MoneyTreeName", "树下落钱"), ("AlchemyName", "炼出的金币记在这里") })
        {
            game.ClickOn(entry);
            game.Read(text);
            game.Run(0.5f);
            game.Press(Key.Escape);
            game.Until(static () => MainUI.IsBare);
        }
    });

    [Fact]
    public void AnAmountThatIsBeingChosenFollowsARecharge()
    {
        using var stage = new SignedInStage(Account.New);
        Purse.Set(Gold, 0);
        Client.Me.VIPLevel.Level = 0;
        MoneyTreeContinueDialog.Show();
        Client.Me.VIPLevel.Level = 5;
        Assert.Equal(Client.MoneyTree.RemainShakeCount, MostAfterwards());
        BuyItemDialog.Show(new(ModHeroComment.CardFor(PraiseEnum.Praise), 0), null);
        Purse.Set(Gold, 60_000);
        Assert.Equal(10, MostAfterwards());

        // The dialog stays open and is renewed before the greatest amount is asked for, so the
        // chooser must have taken over the new level or the new gold by then.
        int MostAfterwards()
        {
            stage.Run(1);
            UI.Dialog.Renew();
            stage.Press("最大");
            return Studio.Find<AmountChooser>(UI.Dialog.CurrentScreen!.Node).Single().Amount;
        }
    }

    [Fact]
    public void ADayAtTheTree()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 12, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        var tree = Client.MoneyTree;
        MoneyTreeBoard.Show();
        stage.Run(1);
        stage.Press("免费");
        Assert.Contains("先祈福才能摇钱", stage.Texts());
        for (int prayers = 0; prayers < 3; prayers++) stage.Press("祈福");
        Assert.Contains("今日祈福次数已用完", stage.Texts());

        int gold = Purse.Of(Gold);
        stage.Press("免费");
        Purse.Set(Gems, 29);
        stage.Press("连续摇");
        // Three presses raise the choice from 1 to 4, which together with the free shake before
        // makes the 5 logs and the 33 of 38 left below.
        for (int more = 0; more < 3; more++) stage.Press("More");
        stage.Press("确定");
        Assert.Contains("元宝不足，是否充值？", stage.Texts());
        stage.Press("取消");
        Purse.Set(Gems, 30); // two free shakes, then 10 and 20
        stage.Press("确定");
        stage.Run(2);
        int won = tree.Info.Logs.Sum(static log => log.Gold * log.CritRate);
        Assert.Equal((5, 0, gold + won), (tree.Info.Logs.Count, Purse.Of(Gems), Purse.Of(Gold)));
        Assert.Subset(stage.Texts().ToHashSet(), new HashSet<string> { $"{won:#,0}", "33/38", "摇一次" });
        Assert.False(tree.MoneyTreeNotifyMark.IsNotify);

        // A new day brings back the prayers and the shakes, and the fallen coins have reached
        // their limit of 2,160. Coins are picked up twice in a row, but the gold may grow by 2,160
        // once.
        clock.Time = clock.Time.AddDays(1);
        stage.Run(4);
        Assert.Subset(stage.Texts().ToHashSet(), new HashSet<string> { "未求", "38/38", "2,160/2,160" });
        Assert.True(tree.MoneyTreeNotifyMark.IsNotify);
        stage.Press("拾取");
        stage.Press("拾取");
        Assert.Equal(gold + won + 2160, Purse.Of(Gold));
    }

    [Fact]
    public void AnotherLotIsLitAndMoreCoinsPopButNeitherWhenTheTreeIsOpened()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 12, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        Client.MoneyTree.QueryMoneyTreeInfo(Assert.True);
        stage.Run();
        clock.Time = clock.Time.AddHours(1);
        stage.Run(4);
        Client.MoneyTree.Info.LastGetCoinTime = null; // as after a login
        MoneyTreeBoard.Show();
        var board = (MoneyTreeBoard)UI.Dialog.CurrentScreen!;
        Assert.Equal((false, false), Seen(1));
        // An hour gives 120 coins, two a minute, so one more minute on the clock is enough to make
        // the coins pop.
        Assert.Equal("120/1,440", board.labFallen.Text);
        clock.Time = clock.Time.AddMinutes(1);
        Assert.Equal((false, true), Seen(4));
        for (int prayers = 0; prayers < 3; prayers++)
        {
            string lot = board.labLuck.Text;
            board.Pray();
            var seen = Seen(1);
            Assert.Equal((lot != board.labLuck.Text, false), seen);
        }

        (bool Lot, bool Coins) Seen(float seconds)
        {
            var (lot, coins) = (false, false);
            // Looks at the scales every 0.05 seconds and keeps what it has seen, because an effect
            // may have come and gone before the span ends.
            for (float time = 0; time < seconds; time += 0.05f)
            {
                stage.Run(0.05f);
                lot |= board.luckLight.Node.Scale.X > 0.1f;
                coins |= board.coinsPop.Node.Scale.X > 1.1f;
            }
            return (lot, coins);
        }
    }

    [Fact]
    public void APrayerNeverMakesTheDaysLuckWorse()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 12, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        for (int day = 0; day < 12; day++)
        {
            clock.Time = clock.Time.AddDays(1);
            stage.Run(4);
            // The luck to compare with starts at 0 on each day, so prayers are measured against
            // earlier ones of the same day and not against yesterday's.
            for (int luck = 0, prayers = 0; prayers < Client.MoneyTree.PrayCountSum; prayers++)
            {
                Client.MoneyTree.Pray(Assert.True);
                stage.Run();
                Assert.InRange(Client.MoneyTree.Info.LuckLevel, luck, int.MaxValue);
                luck = Client.MoneyTree.Info.LuckLevel;
            }
        }
    }

    [Fact]
    public void AlchemyGoesInBatchesUntilTheDaysUsesAreSpent()
    {
        using var stage = new SignedInStage();
        GoldDialog.Show();
        stage.Run(1);
        Purse.TakeUnseen(Gems);
        stage.Press("炼一次");
        Assert.Contains("元宝不足", stage.Texts());
        Purse.Set(Gems, 1200);
        int gold = Purse.Of(Gold), least = Client.Alchemy.GetGoldReward(20);
        // The batches end at the squares 4, 9 and 16 and then at the day's limit of 20. The 1,200
        // gems must be exactly enough for them, as the purse is expected to end at 0.
        foreach (int used in new[] { 4, 9, 16, 20 })
        {
            stage.Press("连续炼");
            stage.Press("确定");
            stage.Run(2);
            Assert.Equal(used, Studio.Find<GoldDialog>(UI.Dialog.Node).Single().scrollAlchemy.GetDataLength());
        }
        Assert.Equal(0, Purse.Of(Gems));
        Assert.InRange(Purse.Of(Gold) - gold, least, 8 * least);
        stage.Press("炼一次");
        Assert.Contains("今日炼金术已无使用次数", stage.Texts());
        Assert.DoesNotContain("特权", stage.Texts()); // there is no higher level that has more
    }
}
