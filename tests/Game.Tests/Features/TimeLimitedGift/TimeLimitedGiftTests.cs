/*
 * Follows time-limited gifts from the level that starts them to their purchase or their end. Each
 * test signs in with its own clock, which starts at eight in the morning, and moves it with
 * stage.Pass. What the client shows is checked together with what the realm allows, by trying to
 * order a product directly.
 */
using Game.Tests.Items;
using static Game.Tests.Features.Shopper;

namespace Game.Tests.Features;

public sealed class TimeLimitedGiftTests
{
    const int FirstProduct = 201;

    readonly TestClock clock = new() { Time = new(2024, 1, 3, 8, 0, 0) };

    static ModTimeLimitedGift Gifts => Client.TimeLimitedGift;

    [Fact]
    public void ALevelStartsItsGiftsAndTheirTimeIsNeverStartedAgain()
    {
        using var stage = SignIn(clock, Account.New);
        // The client claims level 80 for a new account, and the realm must neither start a gift
        // nor take an order.
        Gifts.UnlockGift(80);
        stage.Run();
        Assert.False(Gifts.HasGift || stage.Allows("Pay", "RequestOrder", FirstProduct, 1));
        StoryShortcuts.RiseTo(16);
        stage.Run();
        stage.Pass(clock, TimeSpan.FromHours(2));
        StoryShortcuts.RiseTo(30);
        stage.Run();
        // Two hours after level 16 its gifts are still there, and one second later they are gone.
        // Rising to 30 in between gave them no new time.
        Assert.Equal([[6, 30], [6, 30, 68]], Gifts.GetAllGifts().Select(static page => page.Select(static gift => gift.Data.Price)));
        stage.Pass(clock, TimeSpan.FromSeconds(1));
        Assert.Equal(30, Gifts.GetAllGifts().Single()[0].Data.UnlockLevel);
        Assert.False(stage.Allows("Pay", "RequestOrder", FirstProduct, 1));
    }

    [Fact]
    public void AGiftIsBoughtOnceFromTheMainScreenAndTheOthersRunOut()
    {
        using var stage = SignIn(clock);
        MainUI.Show();
        stage.Run(1.5f);
        Assert.Contains("剩02:00:00", stage.Texts());
        stage.Press("限时礼包");
        stage.Press("After");
        stage.Press("直充68元");
        int gems = Purse.Of(Gems);
        stage.Press("68元");
        stage.PayByPurse();
        stage.Run(1.5f);
        stage.Escape();
        stage.Press("已购买");
        Assert.Equal((UIType.Dialog_TimeLimitedGiftDialog, gems + 680), (Top, Purse.Of(Gems)));
        Assert.False(stage.Allows("Pay", "RequestOrder", 205, 1));

        for (int page = 0; page < 3; page++) stage.Press("After");
        Assert.Contains("24小时0分0秒", stage.Texts());
        // One hour more than the 24 that were left, so the gifts not bought have run out.
        stage.Pass(clock, TimeSpan.FromHours(25));
        Assert.Equal(2, stage.Texts().Count(static text => text == "已过期"));
        stage.Escape();
        stage.Run(1);
        Assert.DoesNotContain("限时礼包", stage.Texts());
    }

    [Fact]
    public void AGiftThatWasPaidArrivesAlsoAfterItsTime()
    {
        using var stage = SignIn(clock);
        int gems = Purse.Of(Gems);
        stage.PayOnly("Pay", "RequestOrder", FirstProduct, 1);
        Assert.False(stage.Allows("Pay", "RequestOrder", FirstProduct, 1));
        stage.Pass(clock, TimeSpan.FromHours(3));
        // The second login must not deliver again: the gems grow by 60, not by 120.
        for (int logins = 0; logins < 2; logins++) Client.IAP.Sync();
        stage.Run();
        Assert.Equal((true, gems + 60), (Gifts.TimeLimitedGiftInfos[1].Bought, Purse.Of(Gems)));
    }
}
