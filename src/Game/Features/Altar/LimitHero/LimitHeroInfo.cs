/*
 * Holds one limited-time hero event as the server describes it: its time windows, prices, odds,
 * chests and ranking. ModLimitHero makes a new instance when a query brings a description and
 * fills it through InitInfo. GetLimitHeroRank and GetPackageRewardState fetch the standing
 * separately, so the rank, the ranking and the chest states keep their defaults until those
 * replies arrive. Call_1 and Call_10 share Call, which takes the gems, the drawn goods and the new
 * score from a single reply.
 */
using OrvPlugin.Cache;
using OrvPlugin.UI;

namespace GameClient;

/// <summary>One such event: summons for gems bring a score, the score opens chests and a place in the ranking.</summary>
public sealed class LimitHeroInfo
{
    public int ID { get; private set; }
    public int Version { get; private set; }

    /// <summary>When it is shown, and when it can be bought; an end of 0 never comes.</summary>
    public long ShowTimeBegin, ShowTimeEnd, StartTime, EndTime;

    /// <summary>0 until the ranking names the player.</summary>
    public int MyRank { get; private set; }
    /// <summary>
    /// Set from the query's reply before InitInfo runs, which therefore leaves it alone; the
    /// replies to summons and ranking requests update it later.
    /// </summary>
    public int MyScore { get; set; }

    public int OnceCost { get; private set; }
    public int TenCost { get; private set; }
    public string TenCostTip { get; private set; } = "";
    public int OneCostCount { get; private set; }

    /// <summary>The hero that it is about, or else a picture of it; each may be null.</summary>
    public HeroData? Hero { get; private set; }
    public DownloadTexture? Pic { get; private set; }

    /// <summary>The odds of one draw: heroes, equipment, the rest.</summary>
    public List<AltarProbabilityData>[] Odds { get; private set; } = [];

    /// <summary>The chests.</summary>
    public List<PackageRewardItem> Items { get; private set; } = [];

    /// <summary>
    /// The list rows unbox these tuples by their exact types, so a change of the element types must
    /// be matched in LimitHeroRankRewardItem, and for ScoreRank in LimitHeroScoreRankItem.
    /// </summary>
    public List<(string Places, string Reward)> RankItems { get; private set; } = [];
    public List<(int Rank, string Nickname, int Score)> ScoreRank { get; private set; } = [];

    public bool IsShow => Client.System.IsNowWithin(ShowTimeBegin, ShowTimeEnd);
    public bool IsBegin => Client.System.IsNowWithin(StartTime, EndTime);
    public bool IsForever => EndTime == 0;
    public bool CanBuy => GetBuyState() == MallBuyState.CanBuy;
    public bool CanCall_1 => Client.Me.Gem.Amount >= OnceCost;
    public bool CanCall_10 => Client.Me.Gem.Amount >= TenCost;

    /// <summary>
    /// OutDate covers the time before StartTime as well as the time after EndTime.
    /// </summary>
    public MallBuyState GetBuyState() => IsBegin ? MallBuyState.CanBuy : MallBuyState.OutDate;

    /// <summary>Without data it is neither shown nor begun.</summary>
    public void InitInfo(JObject? json)
    {
        ShowTimeBegin = 0;
        StartTime = 0;
        if (json is null) return;
        ID = json["ID"].AsInt();
        Version = json["Version"].OptInt(0);
        StartTime = json["StartTime"].AsLong();
        EndTime = json["EndTime"].AsLong();
        ShowTimeBegin = json["ShowTimeBegin"].AsLong();
        ShowTimeEnd = json["ShowTimeEnd"].AsLong();
        OnceCost = json["OnceCost"].AsInt();
        TenCost = json["TenCost"].AsInt();
        TenCostTip = json["TenCostTip"].GetString() ?? "";
        OneCostCount = json["OneCostCount"].OptInt(0);
        Items = json["Rewards"].AsArray().ToList(ReadChest);
        RankItems = json["RankRewards"].AsArray().ToList(static row => (row[0].AsString(), row[1].AsString()));
        Hero = Client.Hero[json["HeroID"].OptInt(0)];
        Pic = json["URL"].GetString() is { Length: > 0 } url ? new(CacheFile.RootDir + "LimitHero/", url) : null;
        var pool = json["Pool"].OptArray().ToList(static row => (Client.Item[row[0].AsInt()]!, (float)row[1].AsInt()));
        Odds = AltarProbabilityData.Sort(pool);
    }

    public void GetLimitHeroRank(Action<bool>? onDone) => Client.DataPack.Ask("Mall", "GetLimitHeroRank", [ID], onDone, reply =>
    {
        var rows = reply[0].AsArray();
        ScoreRank = rows.ToList(static row =>
            (row["Ranking"].AsInt(), PlayerInfo.NameOf(row["Nickname"].AsString(), row["ID"].AsString()), row["Score"].AsInt()));
        var mine = rows.FirstOrDefault(static row => row["ID"].AsString() == Client.Me.PlayerID);
        MyRank = mine?["Ranking"].AsInt() ?? 0; // others may have pushed the player out
        // The separate figure goes first, then the player's row, then the score already held:
        // without a figure, a row of 300 gives 300, and with no row either the score stays as it
        // was.
        MyScore = reply[1].OptInt(mine?["Score"].AsInt() ?? MyScore);
    });

    public void GetPackageRewardState(Action<bool>? onDone) => Client.DataPack.Ask("Mall", "GetPackageRewardState", [ID], onDone, reply =>
    {
        // Pairs of chest ID and state. An ID that matches no chest is skipped, and a chest that is
        // not named keeps its state.
        foreach (var pair in reply[0].AsArray()) Items.Find(chest => chest.ID == pair[0].AsInt())?.State = pair[1].AsEnum<RewardState>();
    });

    public void Call_1(Action<bool, RewardItemInfo?> onDone) => Call(CanCall_1, "Call_1", (isDone, drawn) => onDone(isDone, drawn?[0]));
    public void Call_10(Action<bool, List<RewardItemInfo>?> onDone) => Call(CanCall_10, "Call_10", onDone);

    /// <summary>
    /// A chest arrives as [ID, score, sprite number, [[item, amount], ...]], without a state, so it
    /// starts as Doing until GetPackageRewardState tells more.
    /// </summary>
    static PackageRewardItem ReadChest(JToken chest)
    {
        var contents = chest[3].AsArray().ToList(static item => new ItemAmount(item[0].AsInt(), item[1].AsInt()));
        return new(chest[0].AsInt(), chest[1].AsInt(), chest[2].AsInt(), contents, RewardState.Doing);
    }

    void Call(bool canPay, string action, Action<bool, List<RewardItemInfo>?> onDone)
    {
        // Filled by the reply handler and read by the completion callback, so the handler has to
        // run first for the caller to get the goods.
        List<RewardItemInfo>? drawn = null;
        if (!canPay) onDone(false, null);
        else Client.DataPack.Ask("Mall", action, [ID], isDone => onDone(isDone, drawn), (LimitHeroCallReply reply) =>
        {
            // The reply tells the gems that are left, not the price, so the amount is set and
            // nothing is subtracted here.
            Client.Me.Gem.SetAmount(reply.Gem);
            drawn = Client.Bag.Receive(reply.Drawn, reply.Rows);
            MyScore = reply.Score ?? MyScore;
            OneCostCount = reply.Singles ?? OneCostCount;
        });
    }
}
