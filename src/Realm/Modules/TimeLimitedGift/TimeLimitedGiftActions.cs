namespace Realm.Modules;

/// <summary>Gifts that a level puts on sale for a while, once.</summary>
sealed class TimeLimitedGiftActions : ModuleActions
{
    /// <summary>Starts the time of the gifts up to a level that the player has reached; gives all that have been started.</summary>
    public JArray UnlockGift(int level)
    {
        int reached = Math.Min(level, Me.Profile.Level);
        foreach (var gift in Tables.All<TimeLimitedGift>())
            if (gift.UnlockType == nameof(UnlockType.PlayerLevel) && int.Parse(gift.UnlockParam) <= reached && !Gifts[gift.ID].IsValid)
                Gifts[gift.ID] = new JObject { ["Bought"] = false, ["StartStamp"] = Now };
        return [JArray.From(Gifts.Keys, id => new JObject { [id] = Gifts[id].Copy() })];
    }

    /// <summary>Hands out all that is paid, whichever gift is named, with the gifts' numbers.</summary>
    public PaidGoodsReply GetReward(int giftID = 0, int productID = 0)
    {
        var orders = My<PayActions>().Deliver(PayRoadID.TimeLimitedGift);
        foreach (var order in orders) Gifts[order.Subject]["Bought"] = true;
        return new(Goods.Write(orders.SelectMany(static order => order.Goods)), Bag.Rows,
            JArray.From(orders, static o => int.Parse(o.Subject)));
    }

    /// <summary>The gift that is sold as this product, if the player may buy it now.</summary>
    internal PaidOffer Offer(int productID, int count)
    {
        var gift = Array.Find(Tables.All<TimeLimitedGift>(), gift => gift.IAPID == productID);
        Check(gift is not null && Gifts[gift.ID].IsValid, "礼包未开启");
        Check(Now <= Gifts[gift.ID]["StartStamp"].AsLong() + gift.Time, "礼包已过期");
        bool isBought = Gifts[gift.ID]["Bought"].AsBool() || My<PayActions>().Undelivered(PayRoadID.TimeLimitedGift, $"{gift.ID}") > 0;
        Check(!isBought && count == 1, "已达到购买上限");
        return new(PayRoadID.TimeLimitedGift, OrderType.TimeLimitedGift, $"{gift.ID}", gift.Price, gift.Item);
    }

    JObject Gifts => Me["TimeLimitedGift"];

    sealed record TimeLimitedGift(int ID, int IAPID, string UnlockType, string UnlockParam, int Price, int Time, Goods[] Item);
}
