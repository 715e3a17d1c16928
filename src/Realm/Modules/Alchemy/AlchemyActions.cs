/*
 * Trades gems for gold, several trades to a request, each priced by its turn in the day.
 */
namespace Realm.Modules;

/// <summary>Gems into gold.</summary>
[Feature("Alchemy")]
sealed class AlchemyActions : ModuleActions
{
    public AlchemyReply UseAlchemy(int count)
    {
        Check(count > 0, "数量有误");
        int used = CountToday("UseAlchemy", Tables.Reached<VIP>(Me.Profile.VipLevel).LimitAlchemy, count, "今日炼金术已无使用次数");
        var trade = GoldTrade.Read("Alchemy", "Gem_a", Tables.Number);
        JArray logs = [];
        // The used count already includes this request: 3 trades before it and a count of 2 give
        // 5, so turns 3 and 4 are priced.
        for (int done = used - count; done < used; done++)
        {
            int crit = Draw(Tables.All<AlchemyCrit>(), static row => row.Weight).Crit;
            // Max keeps a drawn crit of 0 from wiping out the gold; the log gets the crit as
            // drawn.
            int gems = trade.Price(done), gold = trade.Gold(Me.Profile.Level, done) * Math.Max(1, crit);
            Bag.Take(ItemType.Gem, gems);
            Bag.Give(ItemType.Gold, gold);
            logs.Add(new JArray { gems, gold, crit });
        }
        return new(used, Bag.AmountOf(ItemType.Gem), Bag.AmountOf(ItemType.Gold), logs);
    }

    sealed record VIP(int VipLevel, int LimitAlchemy);
    sealed record AlchemyCrit(int Crit, int Weight);
}
