/*
 * Checks the signed-in player's stamina, cards and level-up notices against a PlayerWorld, whose
 * optional argument adds JSON members to the player's data. Tests then work on Client.Me, so the
 * world has to be created first and stays until the test ends. The limits follow the player's
 * level and VIP level, and the purchase state follows from stamina, purchases made today and gems
 * in the bag.
 */
namespace Game.Tests.Player;

public sealed class MeInfoTests
{
    [Fact]
    public void WithoutFurtherMembersStaminaIsFullAndThereAreNoCards()
    {
        using var world = new PlayerWorld();
        var me = Client.Me;
        // 81 * 1.5, 300 * 0.5.
        Assert.Equal((121, 121, 150, false), (me.Stamina.NowValue, me.Stamina.MaxValue, me.Stamina.RestoreTime, me.Stamina.IsRestoring));
        Assert.Equal((0, 0, 0, 0),
            (me.MonthCard.RemainDays, me.ExtremeCard.RemainDays, me.StaminaCard.RemainDays, me.VIPPackageState.Count));
    }

    [Fact]
    public void NewLevelsBringTheirLimitsBeforeAnybodyHears()
    {
        using var world = new PlayerWorld(""","Stamina":{"Value":30,"RestoreStart":0}""");
        List<(EventEnum, int)> heard = [];
        // The listener reads the maximum while the event is being raised, which proves that the
        // new limit is already in place by then.
        foreach (var what in new[] { EventEnum.Player_LevelUp, EventEnum.Player_VIPLevelUp })
            Client.EventMgr.AddListener(what, (_, _) => heard.Add((what, Client.Me.Stamina.MaxValue)));
        List<(int, int)> shown = [];
        Client.Me.OnUpgrade += (old, now) => shown.Add((old.Level, now.Level));

        // The calls nest: two openings need two closings, and only the last one raises OnUpgrade,
        // once, with the levels from before and after.
        Client.Me.BeforeAddExp();
        Client.Me.BeforeAddExp();
        Client.Me.Level.SetLevel(3);
        Client.Me.AfterAddExp();
        Client.Me.VIPLevel.SetLevel(2);
        Assert.Empty(shown);
        Client.Me.AfterAddExp();
        Assert.Equal([(EventEnum.Player_LevelUp, 123), (EventEnum.Player_VIPLevelUp, 164)], heard);
        Assert.Equal([(2, 3)], shown);
        // A higher maximum doesn't fill stamina up: it stays at 30.
        Assert.Equal((30, 15), (Client.Me.Stamina.NowValue, Client.Hero.SkillPoint!.MaxValue));
    }

    /// <summary>
    /// Purchases 0 and 1 cost 50, and the price then climbs to 300 at the sixth, where it stays for
    /// any larger count tested.
    /// </summary>
    [Theory]
    [InlineData(0, 50)]
    [InlineData(1, 50)]
    [InlineData(2, 100)]
    [InlineData(5, 200)]
    [InlineData(6, 300)]
    [InlineData(900, 300)]
    public void StaminaGetsDearerEverySecondTime(int boughtTimes, int price)
    {
        using var world = new PlayerWorld();
        Client.Me.Stamina.TodayBuyTimes = boughtTimes;
        Assert.Equal(price, Client.Me.Stamina.BuyGemCost);
    }

    [Fact]
    public void StaminaCanBeBoughtUpToALimitForGemsAndSoOftenADay()
    {
        using var world = new PlayerWorld(""","Bag":{"102":{"ID":102,"Amount":50}}""");
        var stamina = Client.Me.Stamina;
        stamina.SetValue(149, 0);
        Assert.Equal(StaminaBuyState.CanBuy, stamina.GetBuyState());
        // After two purchases the price is 100, and the bag holds only 50 gems.
        stamina.TodayBuyTimes = 2;
        Assert.Equal(StaminaBuyState.NoGem, stamina.GetBuyState());
        // The gems are still too few, so this answer shows that the daily count is checked before
        // them. In the same way, ReachLimit below wins over both.
        stamina.TodayBuyTimes = 9;
        Assert.Equal(StaminaBuyState.NoRemainTimes, stamina.GetBuyState());
        stamina.SetValue(150, 0);
        Assert.Equal(StaminaBuyState.ReachLimit, stamina.GetBuyState());
        List<bool> told = [];
        // A purchase that isn't possible answers false through the callback, and no BuyStamina
        // request is sent.
        stamina.BuyStamina(told.Add);
        Assert.Equal([false], told);
        Assert.Null(Client.DataPack.FindPack(pack => pack.A == "BuyStamina"));
        stamina.Bonus = 1.5f;
        Assert.Equal(8, stamina.BuyStaAmount);
    }
}
