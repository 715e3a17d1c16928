namespace Realm.Modules;

// Wins without a battle, and buying an elite level's day anew.
sealed partial class CampaignActions
{
    /// <summary>
    /// Give the stamina, the player's level, the gold, item rows, what is left of tickets or gems, the level's wins of the day, and the
    /// advanced level.
    /// </summary>
    public JArray Sweep(int id, int runs, int gold, JArray items) => SweepFor(ItemType.SweepTicket, 1, id, runs, gold, items);

    [Feature("Campaign.GemSweep")]
    public JArray GemSweep(int id, int runs, int gold, JArray items) =>
        SweepFor(ItemType.Gem, Tables.Number("Campaign.GemSweepCost"), id, runs, gold, items);

    /// <summary>Gives the gems and the level's resets of the day.</summary>
    [Feature("Campaign.ResetElite")]
    public JArray BuyEliteTicket(int id)
    {
        var level = FindOpen(id);
        Check(PlayedToday(level) >= PlayLimit(level), "还有挑战次数，无需重置");
        int resets = CountToday(CampaignInfo.ResetsKey(id), VIP.LimitResetElite);
        int first = Tables.Number("Campaign.Elite.ResetGemCost_a"), timesPerStep = Tables.Number("Campaign.Elite.ResetGemCost_b");
        Bag.Take(ItemType.Gem, CampaignInfo.PriceOfReset(resets - 1, first, timesPerStep));
        Me.Today.Remove(CampaignInfo.PlayedKey(id));
        Me.Today[CampaignInfo.DropsKey].GetObject()?.Remove($"{id}");
        return [Bag.AmountOf(ItemType.Gem), resets];
    }

    JArray SweepFor(ItemType money, int price, int id, int runs, int gold, JArray items)
    {
        var level = FindOpen(id);
        Check(level.IsRepeat && Progress.StarsOf(id) == CampaignInfo.AllStars, "三星通关后才能扫荡");
        Check(runs > 0, "数量有误");
        if (runs > 1) CheckFeature("Campaign.MultiSweep");
        Check((long)runs * level.EnterStamina <= Stamina.NowValue, "体力不足");
        Bag.Take(money, price, runs);
        int played = Win(level, runs, runs * level.EnterStamina, gold, items);
        Bag.Give(level.SweepReward, runs);
        Me.Deeds.Add("UseSweep", runs);
        return ReplyOfWin(Bag.AmountOf(ItemType.Gold), Bag.Rows, Bag.AmountOf(money), played);
    }
}
