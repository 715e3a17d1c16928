namespace Realm.Modules;

// Wins without a battle, and buying an elite level's day anew.
sealed partial class CampaignActions
{
    public SweepReply Sweep(int id, int runs, int gold, JArray items) => SweepFor(ItemType.SweepTicket, id, runs, gold, items);
    public SweepReply GemSweep(int id, int runs, int gold, JArray items) => SweepFor(ItemType.Gem, id, runs, gold, items);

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

    /// <summary>Takes the tickets or gems for a sweep of any mode, or refuses it. Gives the stamina that its wins have to take.</summary>
    internal int PaySweep(ItemType money, int stars, int runs, int staminaEach)
    {
        if (money == ItemType.Gem) CheckFeature("Campaign.GemSweep");
        Check(stars == SweepableInfo.AllStars, "请先三星通关该关卡");
        Check(runs > 0, "数量有误");
        if (runs > 1) CheckFeature("Campaign.MultiSweep");
        Check(Stamina.Has((long)runs * staminaEach), "体力不足");
        Bag.Take(money, money == ItemType.Gem ? Tables.Number("Campaign.GemSweepCost") : 1, runs);
        Me.Deeds.Add("UseSweep", runs);
        return runs * staminaEach;
    }

    SweepReply SweepFor(ItemType money, int id, int runs, int gold, JArray items)
    {
        var level = FindOpen(id);
        int stamina = PaySweep(money, level.IsRepeat ? Progress.StarsOf(id) : 0, runs, level.EnterStamina);
        int played = Win(level, runs, stamina, gold, items);
        Bag.Give(level.SweepReward, runs);
        return new(Stamina.Value, Stamina.RestoreStart, Me.Profile.Level, Me.Profile.Exp, Bag.AmountOf(ItemType.Gold), Bag.Rows,
            Bag.AmountOf(money), played, AdvancedLevel);
    }
}
