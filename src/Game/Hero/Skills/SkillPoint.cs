using OrvPlugin.Data.SQLite;

namespace GameClient;

public enum SkillPointBuyState { WillOverflow, NoGem, CanBuy }

/// <summary>The points that raise skills; they come back by themselves and can be bought.</summary>
public sealed class SkillPoint : AutoRestoreValue
{
    public SkillPoint(int maxValue, int restoreTime) : base(false, maxValue, restoreTime) =>
        OnChange += static (old, now) => Client.EventMgr.SendEvent(EventEnum.Hero_SkillPointChange, [old, now]);

    public int TodayBuyTimes { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>What the next purchase costs and brings.</summary>
    public int BuyGemCost => throw new NotImplementedException();
    public int BuySpAmount => Client.System.GetMiscValue<int>("Hero.SpRechargeAmount");

    public bool IsShowBuyBtn => GetBuyState() != SkillPointBuyState.WillOverflow;
    public bool CanBuy => GetBuyState() == SkillPointBuyState.CanBuy;
    public bool IsReachLimit => MaxValue >= 1 && NowValue >= MaxValue;

    /// <summary>The feature that lets players buy them.</summary>
    public SystemFunc? GetBuyFunc() => Client.FuncMgr.GetFunc("Hero.BuySkillPoint");

    public SkillPointBuyState GetBuyState() => throw new NotImplementedException();
    public void BuySkillPoint(Action<bool>? onDone) => throw new NotImplementedException();
}

/// <summary>Refills the skill points.</summary>
public sealed class SkillPotion(SqlReader row) : ItemData(row)
{
    public override void OnUse(int amount, object[] args, Action<bool>? onDone) => throw new NotImplementedException();
}
