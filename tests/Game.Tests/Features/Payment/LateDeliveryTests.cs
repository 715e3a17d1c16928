/*
 * Checks which period's limit a purchase uses up when it is paid in one period and fetched in the
 * next. PayOnly leaves the goods unfetched, Allows tells whether the realm accepts a request, and
 * the shared clock is moved between them.
 */
namespace Game.Tests.Features;

public sealed class LateDeliveryTests
{
    const int DailyPackages = 14, WeekendMarket = 25, WeeklyPackage = 105;

    readonly TestClock clock = new() { Time = new(2024, 1, 7, 20, 0, 0) }; // a Sunday

    [Theory]
    [InlineData(0.5, "Activity", "RequestGiftPackageOrder", "GetGiftPackageReward", DailyPackages, 1)]
    [InlineData(6, "Activity", "RequestGiftPackageOrder", "GetGiftPackageReward", WeekendMarket, 3)]
    [InlineData(0.5, "Mall", "RequestPackageOrder", "GetPackageReward", WeeklyPackage)]
    public void WhatWasPaidBeforeTheTurnLeavesTheNewLimitAlone(
        double days, string module, string order, string claim, params int[] package)
    {
        using var stage = Shopper.SignIn(clock);
        JToken[] named = Array.ConvertAll(package, static id => (JToken)id);
        stage.PayOnly(module, order, named);
        Assert.False(stage.Allows(module, order, named));
        clock.Time += TimeSpan.FromDays(days);
        // The claim goes before the new order, so a purchase that counted when it is delivered
        // would show as a refusal in the next check.
        Assert.True(stage.Allows(module, claim));
        Assert.True(stage.Allows(module, order, named));

        stage.PayOnly(module, order, named);
        // Here payment and delivery fall into the same period, so the limit is used up again.
        Assert.True(stage.Allows(module, claim));
        Assert.False(stage.Allows(module, order, named));
    }

    [Fact]
    public void WhatWasPaidInAPlayersFirstNightCountsForTheWeekThatBeganWithIt()
    {
        clock.Time = new(2024, 1, 8, 1, 0, 0); // a Monday
        using var stage = Shopper.SignIn(clock);
        stage.PayOnly("Mall", "RequestPackageOrder", WeeklyPackage);
        clock.Time += TimeSpan.FromHours(12);
        Assert.True(stage.Allows("Mall", "GetPackageReward"));
        // Twelve hours pass here too, but from Monday 01:00 to 13:00, so the order is still
        // refused.
        Assert.False(stage.Allows("Mall", "RequestPackageOrder", WeeklyPackage));
    }
}
