namespace Realm.Modules;

/// <summary>The player's stamina. Rewards and purchases may lift it above its limit.</summary>
sealed class StaminaActions : ModuleActions
{
    public RefillReply BuyStamina()
    {
        CheckLimit();
        int times = Me.Today["BuyStamina"].OptInt(0);
        int price = GameClient.Stamina.PriceOf(times, Setting("RechargeGemCost_a"), Setting("RechargeGemCost_b"),
            Setting("RechargeGemCost_Max"));
        CountToday("BuyStamina", VIP.LimitBuyStamina);
        Me.Deeds.Add("BuyStamina");
        var gems = Bag.Take(ItemType.Gem, price);
        var stamina = Value;
        stamina.Change(Setting("RechargeAmount"));
        return new(times + 1, gems[1].AsInt(), stamina.Value, stamina.RestoreStart);
    }

    /// <summary>The row says the stamina.</summary>
    [Receives(ItemType.RewardStamina)]
    internal JArray Receive(Item item, int amount)
    {
        var stamina = Value;
        stamina.Change(amount);
        return [item.ID, stamina.Value, stamina.RestoreStart];
    }

    internal RestoringValue Value
    {
        get
        {
            var level = Tables.Reached<PlayerRows.Player>(Me.Profile.Level);
            return new(Me["Stamina"], (int)(VIP.MaxStamina * level.MaxStamina), (int)(VIP.StaRestoreRate * Setting("RestoreTime")), Now,
                canOverflow: true);
        }
    }

    /// <summary>Takes some, or refuses when the player has less.</summary>
    internal void Take(int amount)
    {
        Check(Value.Has(amount), "体力不足");
        Value.Change(-amount);
    }

    /// <summary>Refuses when the player has so much that no more can be bought or drunk.</summary>
    internal void CheckLimit()
    {
        int limit = Setting("LimitValue");
        var stamina = Value;
        Check(limit < 1 || stamina.NowValue < Math.Max(limit, stamina.Max), "体力已达上限");
    }

    PlayerRows.VIP VIP => Tables.Reached<PlayerRows.VIP>(Me.Profile.VipLevel);

    int Setting(string name) => Tables.Number($"Stamina.{name}");
}
