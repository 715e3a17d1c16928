namespace GameClient;

/// <summary>Either package opens the paid track.</summary>
public enum GodOrderPayState { NONE = -1, NOPAY, COMMONPAY, ADVANCEPAY }

/// <summary>Taken, to be taken now, still ahead.</summary>
public enum GodOrderRewardState { NONE = -1, HASREWARD, REWARDING, WILLREWARD }

/// <summary>How far the player has come in a season.</summary>
public sealed class GodOrderInfo
{
    public GodOrderInfo() { }

    public GodOrderInfo(JObject state)
    {
        Exp = state["Stat"]["Progress"].AsInt();
        PayState = state["Stat"]["Type"].AsEnum<GodOrderPayState>();
        var taken = state["Reward"].OptObject();
        foreach (var (level, track) in taken.Keys.Where(key => taken[key].OptBool(false)).Select(GodOrderLevelRewardData.ReadKey))
            NoteTaken(level, track);
    }

    public GodOrderLevel Level { get; } = new();

    /// <summary>All that was earned, also beyond the highest level.</summary>
    public int Exp { get; set => Level.SetExp(field = value); }

    public GodOrderPayState PayState { get; set; }

    /// <summary>The levels whose free and paid rewards were taken.</summary>
    public HashSet<int> HasCommonRewardList { get; } = [];
    public HashSet<int> HasAdvanceRewardList { get; } = [];

    public void NoteTaken(int level, int track)
    {
        if (track == GodOrderLevelRewardData.FreeTrack) HasCommonRewardList.Add(level);
        else if (track == GodOrderLevelRewardData.PaidTrack) HasAdvanceRewardList.Add(level);
    }
}

public sealed class GodOrderLevel() : LevelModel(1, 0)
{
    public override int MaxLevel => Client.GodOrder.MaxLevel;

    public override int GetExpByLevel(int level)
    {
        if (!Client.GodOrder.Levels.TryGetValue(level, out int exp)) Log.Error($"GodOrder Level {level} not exist!");
        return exp;
    }
}

/// <summary>A level with its two rewards.</summary>
public sealed class GodOrderRewardItem(int level)
{
    public int Level => level;

    public List<ItemAmount> CommonReward => Order.Season.RewardData.commonRewardDic.GetValueOrDefault(level, []);
    public List<ItemAmount> AdvanceReward => Order.Season.RewardData.advanceRewardDic.GetValueOrDefault(level, []);

    /// <summary>The paid one says nothing of whether the pass is bought.</summary>
    public GodOrderRewardState CommonRewardState => StateOf(Order.Info.HasCommonRewardList);
    public GodOrderRewardState AdvanceRewardState => StateOf(Order.Info.HasAdvanceRewardList);

    public bool CanTakeCommon => CommonReward.Count > 0 && CommonRewardState == GodOrderRewardState.REWARDING;
    public bool CanTakeAdvance => AdvanceReward.Count > 0 && AdvanceRewardState == GodOrderRewardState.REWARDING && Order.IsBought;

    static ModGodOrder Order => Client.GodOrder;

    GodOrderRewardState StateOf(HashSet<int> taken) => taken.Contains(level) ? GodOrderRewardState.HASREWARD
        : Order.Level < level ? GodOrderRewardState.WILLREWARD : GodOrderRewardState.REWARDING;
}
