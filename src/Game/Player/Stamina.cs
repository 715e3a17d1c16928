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
    public int TodayBuyTimes { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public int BuyLimit => Client.Me.VIPLevel.Data.LimitBuyStamina;
    public int RemainBuyTimes => BuyLimit - TodayBuyTimes;

    /// <summary>What the next purchase costs and brings.</summary>
    public int BuyGemCost => throw new NotImplementedException();
    public int BuyStaAmount => throw new NotImplementedException();

    public bool CanBuy => GetBuyState() == StaminaBuyState.CanBuy;

    public StaminaBuyState GetBuyState() => throw new NotImplementedException();
    public void BuyStamina(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Tells the game of each change.</summary>
    public void _OnChange(int oldValue, int newValue) => Client.EventMgr.SendEvent(EventEnum.Player_StaminaChange, [oldValue, newValue]);
}

/// <summary>Gives stamina.</summary>
public sealed class StaminaPotion(SqlReader row) : ItemData(row)
{
    public override void OnUse(int amount, object[] args, Action<bool>? onDone) => throw new NotImplementedException();
}
