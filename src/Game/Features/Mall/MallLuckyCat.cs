using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>One roll of the lucky cat: its price, the most that it pays back, and who may have it.</summary>
public sealed record LuckyCatItem(int NeedGem, int CanGetGem, int NeedVip);

/// <summary>The cat that takes gems and gives more back, a few times in each of its activities.</summary>
public sealed class MallLuckyCat(NotifyMark mall)
{
    public const string CountKey = "LuckyIndex";

    public List<LuckyCatItem> Items { get; } = [];
    public NotifyMark NotifyMark { get; } = NotifyMark.Below(mall);

    public ActivityInfo? ActivityInfo => Client.Activity.GetActivityByType(ActivityType.LuckyCat);
    public bool IsShow => ActivityInfo is { IsShow: true };
    public bool IsRead => ActivityInfo is { } activity && Client.Setting.GetString(ReadKey, "") == $"{activity.StartTime}";

    /// <summary>How many rolls are used.</summary>
    public int NowIndex => ActivityInfo?.StatValue[CountKey].OptInt(0) ?? 1;

    /// <summary>Whether anybody could have another roll.</summary>
    public bool HasNext => NowIndex < Items.Count;

    public int NeedGem => Next.NeedGem;
    public int CanGetGem => Next.CanGetGem;
    public int NeedVip => Next.NeedVip;
    public int VipTotalTimes => Items.Count(static roll => roll.NeedVip <= Client.Me.VIPLevel.Level);
    public int LeftTimes => VipTotalTimes - NowIndex;
    public bool CanBuy => GetBuyState() == MallBuyState.CanBuy;

    public MallBuyState GetBuyState() => Client.Me.Gem.Amount < NeedGem ? MallBuyState.NoCurrency
        : ActivityInfo is not { IsBegin: true } ? MallBuyState.OutDate
        : LeftTimes < 1 ? MallBuyState.SoldOut
        : Client.Me.VIPLevel.Level < NeedVip ? MallBuyState.NeedVipLevel : MallBuyState.CanBuy;

    /// <summary>Rolls once; says whether that succeeded, and how many gems it brought.</summary>
    public void GetLuckyGem(Action<bool, int>? onDone)
    {
        int won = -1;
        if (!CanBuy) onDone?.Invoke(false, won);
        else Client.DataPack.Ask("Mall", "GetLuckyGem", [ActivityInfo!.ID], isDone => onDone?.Invoke(isDone, won), (LuckyCatReply reply) =>
        {
            won = reply.Won;
            Client.Me.Gem.SetAmount(reply.Gem - won); // the price and the win apart, as the realm counts them for the tasks
            Client.Me.Gem.SetAmount(reply.Gem);
            if (ActivityInfo is { } activity) activity.StatValue[CountKey] = reply.Used;
        });
    }

    public void GetLuckyCatRank(Action<bool, List<IPlayerLeader>?> onDone) =>
        ModMall.GetRank(MallType.LuckyCat, "GetLuckyGemRank", [ActivityInfo?.ID ?? 0], onDone);

    public void Read()
    {
        if (ActivityInfo is null || IsRead) return;
        Client.Setting.SetString(ReadKey, $"{ActivityInfo.StartTime}"); // it comes back under the same number, and is news again
        CheckNotify();
    }

    public void CheckNotify() => NotifyMark.ChangeNotify(IsShow && !IsRead);

    internal void InitInfo(SqlReader rows)
    {
        Items.Clear();
        while (rows.Read()) Items.Add(new(rows.GetValue<int>("NeedGem"), rows.GetValue<int>("MaxGetGem"), rows.GetValue<int>("NeedVip")));
    }

    LuckyCatItem Next => Items.ElementAtOrDefault(NowIndex) ?? new(0, 0, 0);
    string ReadKey => $"MallLuckCat_{ActivityInfo!.ID}";
}
