using OrvPlugin.Data.SQLite;

namespace GameClient;

public enum SkillPointBuyState { WillOverflow, NoGem, CanBuy }

/// <summary>The points that raise skills; they come back by themselves and can be bought.</summary>
public sealed class SkillPoint : AutoRestoreValue
{
    public SkillPoint(int maxValue, int restoreTime) : base(false, maxValue, restoreTime) =>
        OnChange += static (old, now) => Client.EventMgr.Send(new SkillPointsChanged(old, now));

    public int TodayBuyTimes
    {
        get => Client.System.DailyValue["Hero_BuySkillPoint"].OptInt(0);
        set => Client.System.DailyValue["Hero_BuySkillPoint"] = value;
    }

    /// <summary>What the next purchase costs and brings. The price doubles after every few purchases of the day.</summary>
    public int BuyGemCost =>
        PriceOf(TodayBuyTimes, Client.System.GetMiscValue<int>("Hero.SpRechargeGemCost_a"),
            Client.System.GetMiscValue<int>("Hero.SpRechargeGemCost_b"));
    public int BuySpAmount => Client.System.GetMiscValue<int>("Hero.SpRechargeAmount");

    public bool IsShowBuyBtn => GetBuyState() != SkillPointBuyState.WillOverflow;
    public bool CanBuy => GetBuyState() == SkillPointBuyState.CanBuy;
    public bool IsReachLimit => MaxValue >= 1 && NowValue >= MaxValue;

    /// <summary>The feature that lets players buy them.</summary>
    public SystemFunc? GetBuyFunc() => Client.FuncMgr.GetFunc("Hero.BuySkillPoint");

    public SkillPointBuyState GetBuyState() =>
        NowValue + BuySpAmount > MaxValue ? SkillPointBuyState.WillOverflow
        : Client.Me.Gem.Amount < BuyGemCost ? SkillPointBuyState.NoGem
        : SkillPointBuyState.CanBuy;

    /// <summary>Buys some; asks nothing of the server when it would refuse.</summary>
    public void BuySkillPoint(Action<bool>? onDone)
    {
        if (!CanBuy)
        {
            onDone?.Invoke(false);
            return;
        }
        Client.DataPack.Ask("Hero", "BuySkillPoint", null, onDone, (RefillReply reply) =>
        {
            TodayBuyTimes = reply.TodayBuyTimes;
            Client.Me.Gem.SetAmount(reply.Gem);
            SetValue(reply.Value, reply.RestoreStart);
            Client.EventMgr.SendEvent(EventEnum.Hero_BuySkillPoint, []);
        });
    }

    /// <summary>The gems for a purchase after so many others on the same day. Realm reckons with it as well.</summary>
    public static int PriceOf(int boughtTimes, int first, int timesPerStep)
    {
        int steps = timesPerStep < 1 ? 0 : boughtTimes / timesPerStep;
        return (int)Math.Min((long)first << Math.Min(steps, 31), int.MaxValue);
    }
}

/// <summary>Refills the skill points; one is used at a time.</summary>
public sealed class SkillPotion(SqlReader row) : ItemData(row)
{
    public override void OnUse(int amount, object[] args, Action<bool>? onDone) =>
        Client.DataPack.Ask("Bag", "UseSkillPotion", [ID], onDone, (PotionReply reply) =>
        {
            Client.Hero.SkillPoint!.SetValue(reply.Value, reply.RestoreStart);
            SetAmount(reply.PotionsLeft);
            Client.EventMgr.Send(new ItemUsed(ID, 1) { What = EventEnum.Item_StaPotion_Use });
        });
}
