using OrvPlugin.Data.SQLite;

namespace GameClient;

public enum StaminaBuyState { ReachLimit, NoRemainTimes, NoGem, CanBuy }

/// <summary>What the player spends on adventures; it comes back by itself and can be bought.</summary>
public sealed class Stamina : AutoRestoreValue
{
    readonly int limitValue;

    public Stamina(int maxValue, int restoreTime, int limitValue) : base(true, maxValue, restoreTime)
    {
        this.limitValue = limitValue;
        OnChange += _OnChange;
    }

    /// <summary>Multiplies what a purchase brings.</summary>
    public float Bonus { get; set; } = 1;

    /// <summary>From here on no more can be bought or drunk, 0 for no limit; never below the maximum.</summary>
    public int LimitValue => limitValue == 0 ? 0 : Math.Max(limitValue, MaxValue);

    public bool IsReachLimit => LimitValue >= 1 && NowValue >= LimitValue;
    public int TodayBuyTimes
    {
        get => Client.System.DailyValue["BuyStamina"].OptInt(0);
        set => Client.System.DailyValue["BuyStamina"] = value;
    }
    public int BuyLimit => Client.Me.VIPLevel.Data.LimitBuyStamina;
    public int RemainBuyTimes => BuyLimit - TodayBuyTimes;

    /// <summary>The next VIP level with more purchases a day, or null.</summary>
    public int? VipWithMorePurchases => Client.VIP.LevelWithMore(static row => row.LimitBuyStamina);

    /// <summary>
    /// What the next purchase costs and brings. The price doubles after every few purchases of the day, up to a highest one.
    /// </summary>
    public int BuyGemCost =>
        PriceOf(TodayBuyTimes, Setting("RechargeGemCost_a"), Setting("RechargeGemCost_b"), Setting("RechargeGemCost_Max"));
    public int BuyStaAmount => Bonus > 1 ? (int)MathF.Round(Bonus * Setting("RechargeAmount")) : Setting("RechargeAmount");

    public bool CanBuy => GetBuyState() == StaminaBuyState.CanBuy;

    public StaminaBuyState GetBuyState() =>
        IsReachLimit ? StaminaBuyState.ReachLimit
        : RemainBuyTimes < 1 ? StaminaBuyState.NoRemainTimes
        : Client.Me.Gem.Amount < BuyGemCost ? StaminaBuyState.NoGem
        : StaminaBuyState.CanBuy;

    /// <summary>Buys some; asks nothing of the server when it would refuse.</summary>
    public void BuyStamina(Action<bool>? onDone)
    {
        if (!CanBuy)
        {
            onDone?.Invoke(false);
            return;
        }
        Client.DataPack.Ask("Stamina", "BuyStamina", null, onDone, (RefillReply reply) =>
        {
            TodayBuyTimes = reply.TodayBuyTimes;
            Client.Me.Gem.SetAmount(reply.Gem);
            SetValue(reply.Value, reply.RestoreStart);
            Client.EventMgr.SendEvent(EventEnum.Player_BuyStamina, []);
        });
    }

    /// <summary>The gems for a purchase after so many others on the same day. Realm reckons with it as well.</summary>
    public static int PriceOf(int boughtTimes, int first, int timesPerStep, int highest) =>
        (int)MathF.Ceiling(MathF.Min(MathF.Abs(first * MathF.Pow(2, timesPerStep < 1 ? 0 : boughtTimes / timesPerStep)), highest));

    /// <summary>Tells the game of each change.</summary>
    public void _OnChange(int oldValue, int newValue) => Client.EventMgr.Send(new StaminaChanged(oldValue, newValue));

    static int Setting(string name) => Client.System.GetMiscValue<int>($"Stamina.{name}");
}

/// <summary>Gives stamina; one is drunk at a time.</summary>
public sealed class StaminaPotion(SqlReader row) : ItemData(row)
{
    public override void OnUse(int amount, object[] args, Action<bool>? onDone) =>
        Client.DataPack.Ask("Bag", "UseStaPotion", [ID], onDone, (PotionReply reply) =>
        {
            Client.Me.Stamina.SetValue(reply.Value, reply.RestoreStart);
            SetAmount(reply.PotionsLeft);
            Client.EventMgr.Send(new ItemUsed(ID, 1) { What = EventEnum.Item_StaPotion_Use });
        });
}
