using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModGodOrder GodOrder => Find<ModGodOrder>();
}

/// <summary>The season pass: its season, levels, rewards and purchase.</summary>
public sealed partial class ModGodOrder : ClientModule
{
    const int ShowcaseLevel = 20;

    static readonly GodOrderSeason noSeason = new();

    readonly CachedCopy<GodOrderSeason> cache = new("GodOrder/Info", static json => new(json));
    bool isBuying;

    public NotifyMark NotifyMark { get; } = new();
    public NotifyMark RewardNotifyMark { get; } = new();

    /// <summary>For each level the experience at which it ends.</summary>
    public SortedDictionary<int, int> Levels { get; } = [];
    public List<GodOrderRewardItem> LevelRewards { get; } = [];

    public GodOrderSeason Season => cache.Value ?? noSeason;
    [NotASetting] public GodOrderInfo Info { get; private set; } = new();

    /// <summary>Whether the server has told today's state.</summary>
    [NotASetting] public bool IsKnown { get; private set; }

    public bool CanShow => Client.System.IsNowWithin(Season.StartTime, Season.EndTime);

    public GodOrderPayState PayState => Info.PayState;
    public bool IsBought => PayState is GodOrderPayState.COMMONPAY or GodOrderPayState.ADVANCEPAY;

    public int Level => Info.Level;
    public int MaxLevel => LevelRewards.Count;
    public int Exp => Info.Exp;
    public int MaxExp => Levels.GetValueOrDefault(Level);

    /// <summary>The reward by which the paid track is advertised, or null.</summary>
    public ItemAmount? Showcase => GetLevelRewardInfoByLevel(ShowcaseLevel)?.AdvanceReward.FirstOrDefault();

    /// <summary>The hero of that reward if the player has them already, so that soul stones come instead; null once it is taken.</summary>
    public HeroData? KnownShowcase => Showcase?.Data is RewardHero { Hero: { MyInfo: not null } hero }
        && !Info.HasAdvanceRewardList.Contains(ShowcaseLevel) ? hero : null;

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("GodOrder");
    public GodOrderRewardItem? GetLevelRewardInfoByLevel(int level) => LevelRewards.ElementAtOrDefault(level - 1);

    /// <summary>Asks for the player's state and tasks, and for the season if another is held.</summary>
    public void QueryGodOrder(Action<bool>? onDone) =>
        Client.DataPack.Ask("GodOrder", "GetState", [Season.ID, Season.Version], onDone, (GodOrderReply reply) => Read(reply));

    /// <param name="type">NOPAY for the free track, either package for the paid one.</param>
    public void GetRewardByLevel(int level, GodOrderPayState type, Action<bool, List<RewardItemInfo>>? onDone)
    {
        int track = type switch
        {
            GodOrderPayState.NOPAY => GodOrderLevelRewardData.FreeTrack,
            GodOrderPayState.COMMONPAY or GodOrderPayState.ADVANCEPAY => GodOrderLevelRewardData.PaidTrack,
            _ => throw new ArgumentException($"Error Type !{type}"),
        };
        List<RewardItemInfo> rewards = [];
        string key = GodOrderLevelRewardData.KeyOf(level, track);
        Client.DataPack.Ask("GodOrder", "GetReward", [key], isDone => onDone?.Invoke(isDone, rewards), reply =>
        {
            Info.NoteTaken(level, track); // the state may have come anew meanwhile
            rewards = Client.Bag.Receive(reply[0].AsArray(), reply[1]);
            RefreshLevelRewardInfo();
        });
    }

    /// <param name="coin">The price in jade that the player was shown.</param>
    public void BuyGodOrder(GodOrderPayState type, int coin, Action<bool, List<RewardItemInfo>>? onDone)
    {
        List<RewardItemInfo> rewards = [];
        if (isBuying || IsBought)
        {
            onDone?.Invoke(false, rewards);
            return;
        }
        isBuying = true;
        Client.DataPack.Ask("GodOrder", "BuyGodOrder", [(int)type, coin], Finish, (GodOrderBoughtReply reply) =>
        {
            Info.PayState = type;
            rewards = Client.Bag.Receive(reply.Goods ?? [], reply.Rows);
            var jade = Client.Item.FindItemByType(ItemType.Jade)!;
            bool isTold = reply.Rows?.Any(row => row[0].AsInt() == jade.ID) == true;
            if (!isTold) jade.SetAmount(Math.Max(0, jade.NowAmount - coin));
            RefreshLevelRewardInfo();
        });

        void Finish(bool isDone)
        {
            isBuying = false;
            onDone?.Invoke(isDone, rewards);
        }
    }

    public void SetExp(int exp)
    {
        Info.Exp = exp;
        RefreshLevelRewardInfo();
    }

    public override void InitData(DbAccess db)
    {
        db.ReadTable("GodOrderLevel", "Level", Levels, static row => row.GetValue<int>("Exp"));
        LevelRewards.AddRange(Enumerable.Range(1, Levels.Keys.LastOrDefault()).Select(static level => new GodOrderRewardItem(level)));
        RewardNotifyMark.SetParentNotify(NotifyMark);
        InitTasks(db);
    }

    public override void InitInfo(JObject json)
    {
        cache.Load("Load local GodOrder Info failed! Clear all local cache.");
        EnableTask();
        Hear(CheckTasks, EventEnum.Player_LevelUp);
    }

    public override void Sync() => QueryGodOrder(null);

    // Until the answer is there nothing counts, or yesterday's counters would be written over today's.
    public override void OnNewDay()
    {
        IsKnown = false;
        TaskIDList.Clear();
        DisableTask();
        QueryGodOrder(null);
    }

    public override void ResetInfo() => DisableTask();

    public override void ResetData()
    {
        Info = new();
        IsKnown = false;
        isBuying = false;
        cache.Clear();
        Levels.Clear();
        LevelRewards.Clear();
        ResetTasks();
        RewardNotifyMark.Reset();
        NotifyMark.Reset();
    }

    void Read(GodOrderReply reply)
    {
        if (reply.Pass is { } state)
        {
            if (state["Info"] is JObject season) cache.Replace(season);
            Info = new(state);
        }
        ReadTasks(reply.Counters, reply.Dealt);
        IsKnown = true;
        RefreshLevelRewardInfo();
        Client.EventMgr.SendEvent(EventEnum.GodOrderRefresh, []);
    }

    void RefreshLevelRewardInfo() =>
        RewardNotifyMark.ChangeNotify(LevelRewards.Exists(static level => level.CanTakeCommon || level.CanTakeAdvance));
}
