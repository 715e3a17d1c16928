namespace GameClient;

public sealed partial class Client
{
    public static ModAlchemy Alchemy => Find<ModAlchemy>();
}

public enum AlchemyUseState { NoRemainTimes, NoGem, CanUse }

/// <summary>One use. Its gold is all that it has brought; Critcal says how many times over that is, or is 0.</summary>
public readonly record struct AlchemyLog(int GemCost, int GoldReward, int Critcal);

/// <summary>Turns gems into gold, so many times a day.</summary>
public sealed class ModAlchemy : ClientModule
{
    const string Used = "UseAlchemy";
    const int FirstBatch = 4;

    /// <summary>By how much the gold is raised while an activity says so.</summary>
    [NotASetting] public float Bonus { get; set; } = 1;

    public int TodayUsedTimes => Client.System.DailyValue[Used].OptInt(0);
    public int UseLimit => Client.Me.VIPLevel.Data.LimitAlchemy;
    public int RemainUseTimes => UseLimit - TodayUsedTimes;

    /// <summary>The uses up to the next step of the price; the first use of a day doesn't count as a step.</summary>
    public int BatchUseCount => Math.Min(TodayUsedTimes == 0 ? FirstBatch : GoldTrade.LeftAtThisPrice(TodayUsedTimes), RemainUseTimes);

    GoldTrade Trade => GoldTrade.Read("Alchemy", "Gem_a", Client.System.GetMiscValue<int>).Times(Math.Max(1, Bonus));

    public SystemFunc GetFunc() => Client.FuncMgr.GetFunc("Alchemy")!;
    public int GetGemCost(int count) => Trade.Price(TodayUsedTimes, count);
    public int GetGoldReward(int count) => Trade.Gold(Client.Me.Level, TodayUsedTimes, count);
    public bool CanUse(int count) => GetUseState(count) == AlchemyUseState.CanUse;

    public AlchemyUseState GetUseState(int count) => count < 1 || count > RemainUseTimes ? AlchemyUseState.NoRemainTimes
        : Client.Me.Gem.Amount < GetGemCost(count) ? AlchemyUseState.NoGem : AlchemyUseState.CanUse;

    /// <summary>Hands over a log for each use, or null when nothing has happened.</summary>
    public void UseAlchemy(int count, Action<List<AlchemyLog>?>? onDone)
    {
        List<AlchemyLog>? logs = null;
        if (!CanUse(count)) onDone?.Invoke(null);
        else Client.DataPack.Ask("Alchemy", "UseAlchemy", [count], _ => onDone?.Invoke(logs), (AlchemyReply reply) =>
        {
            Client.System.DailyValue[Used] = reply.UsedToday;
            Client.Me.Gem.SetAmount(reply.Gem);
            Client.Me.Gold.SetAmount(reply.Gold);
            logs = reply.Logs.ToList(static log => new AlchemyLog(log[0].AsInt(), log[1].AsInt(), log[2].AsInt()));
            Client.EventMgr.Send(new AlchemyUsed(count));
        });
    }

    public override void ResetInfo() => Bonus = 1;
}
