/*
 * Tests what the player owns in shoot-merge and what is offered around a game: the piggy bank and
 * its countdown, rewards, purchases, damaged saves, starting numbers and an advertisement between
 * pages. The constructor enters the game on a signed-in stage with a clock that the tests set
 * themselves. Some tests call the bag directly, others go through the dialogs, and those that
 * change the save or the time between visits enter again so that the game takes it up.
 */
using Shell;

namespace Game.Tests.MiniGames;

using ShootMerge;

public sealed class ShootMergeBagTests : IDisposable
{
    readonly SignedInStage stage = new();
    readonly DeviceClock clock = new() { Time = new(2027, 3, 1, 12, 0, 0) };

    public ShootMergeBagTests() => Visit.Enter(GameCenterRankingType.ShootMerge);

    static BagModule Bag => ModMenu.Bag;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ThePiggyBankRunsOutTwoDaysAfterItCouldFirstBeBought()
    {
        (int, long) After(int hours, int gems)
        {
            clock.Time += TimeSpan.FromHours(hours);
            Visit.Enter(GameCenterRankingType.ShootMerge);
            if (gems > 0) Bag.AddPiggyBank(gems);
            return (Bag.PiggyBank, Bag.PiggyRefreshTime == BagModule.NoCountDown ? 0 : (Bag.PiggyRefreshTime - TimeUtil.Timestamp) / 3600);
        }
        // The calls run from left to right on one bag. 1499 gems start no countdown, the 1500th
        // starts 48 hours, 46 hours later 2 are left, 9000 more gems stop at 3000 without
        // prolonging it, and the last hour empties the bank.
        Assert.Equal([(1499, 0), (1500, 48), (1500, 2), (3000, 1), (0, 0)],
            [After(1, 1499), After(72, 1), After(46, 0), After(1, 9000), After(1, 0)]);
    }

    [Fact]
    public void AClockThatLeapsInPlayTellsOfANewDayOnceAndEndsNoOffer()
    {
        int days = 0;
        BagModule.EventOnTomorrow.Register((_, _) => days++);
        Bag.AddPiggyBank(2000);
        // The leap of 100 hours is longer than the offer lasts, yet the full 48 hours must remain
        // after each change.
        foreach (int hours in new[] { 100, -100, 8 })
        {
            clock.Time += TimeSpan.FromHours(hours);
            stage.Run(5);
            Assert.Equal((2000, 48 * 3600), (Bag.PiggyBank, Bag.PiggyRefreshTime - TimeUtil.Timestamp));
        }
        Assert.Equal(2, days);
    }

    /// <summary>
    /// One year lies before the right date and one after it, so the countdown is corrected in both
    /// directions.
    /// </summary>
    [Theory]
    [InlineData(2000)]
    [InlineData(2030)]
    public void APiggyBankThatWasFilledByAWrongClockKeepsItsTwoDaysOnceThatIsPutRight(int wrongYear)
    {
        var now = clock.Time;
        clock.Time = new(wrongYear, 1, 1);
        Bag.AddPiggyBank(2000);
        clock.Time = now;
        stage.Run(5);
        Assert.Equal((2000, 48 * 3600), (Bag.PiggyBank, Bag.PiggyRefreshTime - TimeUtil.Timestamp));
    }

    [Fact]
    public void RewardsOfOneKindAreSummed()
    {
        Assert.Equal(new() { [ItemType.Gem] = 300, [ItemType.Hammer] = 2 }, Bag.GetRewards([103, 201, 102], 2));
        // The two hammers join the one a new bag holds, which makes 3.
        Assert.Equal((300, 3), (Bag.GemAmount, Bag.PropCount(ItemType.Hammer)));
    }

    [Fact]
    public void NothingIsPaidTwiceAndNoThemeIsUsedUnpaid()
    {
        Bag.AddGem(900, true);
        // The theme costs 500 and the challenge 60, so 900 gems end at 340. Refused purchases take
        // nothing, and the 400 left after the first theme don't pay for the next.
        Assert.Equal([ErrorType.Success, ErrorType.IsHave, ErrorType.GemNotEnough, ErrorType.Unknown, ErrorType.Success, ErrorType.IsHave],
            [Bag.BuyThemeById(302), Bag.BuyThemeById(302), Bag.BuyThemeById(303), Bag.BuyThemeById(2), Bag.BuyChallengeMod(),
                Bag.BuyChallengeMod()]);
        Assert.Equal((340, false, 100), (Bag.GemAmount, Bag.UseTheme(303), Bag.PropPrice(ItemType.Hammer, 6)));
    }

    [Fact]
    public void ADamagedSaveCostsOnlyWhatIsDamaged()
    {
        Host.Save["GameMod"] = OrvPlugin.Data.Json.JObject.Parse("""{"Gem":1999,"UsedTheme":2,"Hammer":"x"}""")!;
        Host.Save["Game"] = 5;
        Visit.Enter(GameCenterRankingType.ShootMerge);
        MainBoard.Show();
        stage.Run();
        // The unknown theme falls back to 301 and the unreadable count to one hammer, while the
        // intact gems are kept.
        Assert.Equal((301, 1), (Bag.UsedTheme, Bag.PropCount(ItemType.Hammer)));
        Assert.Contains("1.99K", Visit.Texts);
    }

    [Fact]
    public void APackThatIsPressedTwiceIsOrderedOnce()
    {
        ShopDialog.Show();
        stage.Await(static () => Visit.Texts.Contains("￥15"), "the packs");
        stage.Run(0.6f);
        // The place is taken before the first press, because the second has to hit the same spot
        // whatever has opened there by then.
        var pack = Studio.Find<Label>(World.Current.Scene).Single(static label => label.Text == "￥15").Node.Rect!.OnScreen.Center;
        stage.Drag(pack);
        stage.Drag(pack);
        stage.Pay();
        stage.UntilPage<GemTip>();
        stage.UntilPage<ShopDialog>();
        Assert.Equal((1600, false), (Bag.GemAmount, stage.Texts().Contains("测试支付")));
    }

    [Theory]
    [InlineData(8, new[] { 1 })]
    [InlineData(10, new[] { 1, 9, 10 })]
    [InlineData(13, new[] { 1, 11, 12, 13 })]
    public void TheHighestNumbersReachedAreOfferedToStartWith(int best, int[] offered)
    {
        ModMenu.Progress.KeepBest(GameMode.Normal, 0, best);
        // Only numbers above 8 are added to 1, and at most the three highest: 10 gives 9 and 10,
        // 13 gives 11 to 13.
        Assert.Equal(offered, ModMenu.Progress.GetInitNums());
    }

    [Fact]
    public void ADueInterstitialComesBehindAVeilAndTheGameGoesOnAfterIt()
    {
        AdvertNetwork.Install();
        Boards.Open(Boards.Read("3", 1));
        Host.Ads.Manager.Pass(121);
        stage.Run(0.6f);
        stage.Escape();
        ((ReplyDialog)Visit.Page!).OnClickHome();
        // While the veil is up the game isn't over yet; the result follows once the advertisement
        // is done.
        Assert.Equal((true, false), (Visit.Page is LoadingDialog, GameBoard.Ins!.Map.IsOver));
        stage.UntilPage<ResultDialog>();
        Assert.False(Host.Ads.Manager.CanShowInter());
    }
}
