using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModTimeLimitedGift TimeLimitedGift => Find<ModTimeLimitedGift>();
}

/// <summary>Gifts for real money that a new level puts on sale for a while.</summary>
public sealed class ModTimeLimitedGift : ClientModule
{
    public OrderedDictionary<int, TimeLimitedGiftData> TimeLimitedGiftDatas { get; } = [];
    public OrderedDictionary<int, TimeLimitedGiftInfo> TimeLimitedGiftInfos { get; } = [];

    [NotASetting] public PayRoad Road { get; private set; } = null!;

    /// <summary>What the latest claim has brought.</summary>
    [NotASetting] public List<RewardItemInfo> LastRewards { get; private set; } = [];

    /// <summary>The gift that was ordered last; a claim names it.</summary>
    internal TimeLimitedGiftData? Ordered { get; set; }

    public bool HasGift => MinEndStamp != 0;

    /// <summary>When the first of the gifts on sale ends; 0 without any.</summary>
    public long MinEndStamp
    {
        get
        {
            long first = 0;
            foreach (var (_, gift) in TimeLimitedGiftInfos)
                if (gift.CanBuy && (first == 0 || gift.EndStamp < first)) first = gift.EndStamp;
            return first;
        }
    }

    /// <summary>The gifts on sale: a page for each level from the lowest, on each the cheapest first.</summary>
    public List<List<TimeLimitedGiftInfo>> GetAllGifts() =>
    [
        .. TimeLimitedGiftInfos.Values.Where(static gift => gift.CanBuy).OrderBy(static gift => (gift.Data.UnlockLevel, gift.Data.Price))
            .GroupBy(static gift => gift.Data.UnlockLevel).Select(static page => page.ToList()),
    ];

    /// <summary>Asks for the gifts up to a level; the server decides.</summary>
    public void UnlockGift(int level) => Client.DataPack.AskQuietly("TimeLimitedGift", "UnlockGift", [level], null, reply =>
    {
        foreach (var gifts in reply[0].AsArray()) Hold(gifts.AsObject());
        Client.EventMgr.SendEvent(EventEnum.UnlockTimeLimitedGift, []);
    });

    // Also makes up for a level whose request was lost.
    public override void Sync() => UnlockGift(Client.Me.Level.Level);

    public override void InitData(DbAccess db)
    {
        db.ReadTable("TimeLimitedGift", "ID", TimeLimitedGiftDatas, static row => new(row));
        Road = Client.IAP.OpenRoad(PayRoadID.TimeLimitedGift,
            () => new() { M = "TimeLimitedGift", A = "GetReward", P = [Ordered?.ID ?? 0, Ordered?.IAPID ?? 0] }, Credit);
    }

    public override void InitInfo(JObject json)
    {
        Hold(json["TimeLimitedGift"].OptObject());
        Hear((LevelUp rise) => UnlockGift(rise.Now));
    }

    public override void ResetInfo()
    {
        TimeLimitedGiftInfos.Clear();
        LastRewards = [];
        Ordered = null;
    }

    public override void ResetData() => TimeLimitedGiftDatas.Clear();

    // A gift that the table lacks is passed over.
    void Hold(JObject gifts)
    {
        foreach (var state in gifts)
            if (TimeLimitedGiftDatas.GetValueOrDefault(int.Parse(state.Name!)) is { } data)
                TimeLimitedGiftInfos.TryAdd(data.ID, new(data, state.AsObject()));
    }

    bool Credit(JArray values)
    {
        var reply = ServerReply.Read<PaidGoodsReply>(values);
        if (reply.Goods.Count == 0) return false;
        LastRewards = Client.Bag.Receive(reply.Goods, reply.Rows);
        foreach (var id in reply.Sold ?? [Ordered?.ID ?? 0])
            if (TimeLimitedGiftInfos.TryGetValue(id.AsInt(), out var gift)) gift.Bought = true;
        return true;
    }
}
