namespace GameClient;

// The level of the world and the advanced level with its ranks and rewards.
public sealed partial class ModPlayer
{
    /// <summary>Rewards for advanced levels that the player hasn't seen yet.</summary>
    public List<List<ItemAmount>> AdvancedLevelUpRewards { get; } = [];

    /// <summary>False while the player has yet to see a new rank.</summary>
    [NotASetting] public bool HasShowReward { get; set; } = true;

    /// <summary>Asks for the world's level.</summary>
    public void GetWorldLevel() => Client.DataPack.Ask("WorldLevel", "GetWorldLevel", null, null, reply => WorldLevel = reply[0].OptInt(0));

    /// <summary>Up to this level nobody gets experience on top.</summary>
    public int LastLevelWithoutBonus => Client.System.GetMiscValue<int>("WorldLevel.MinExpUpLevel");

    /// <summary>The percent of experience that the player gets on top for being below the world's level.</summary>
    public int ExpBonus
    {
        get
        {
            int behind = WorldLevel - Me.Level;
            return Me.Level <= LastLevelWithoutBonus ? 0 : WorldLevelExpUp.Find(row => row.From <= behind && behind <= row.To).Percent;
        }
    }

    /// <summary>Experience with that bonus.</summary>
    public int CalculateExpByWorldLevel(int exp) => ExpBonus == 0 ? exp : (int)(exp + ExpBonus / 100f * exp);

    /// <summary>Whether a number lies in a span of two.</summary>
    public bool between2Int(int arg, int[] section) => section is [var from, var to] && from <= arg && arg <= to;

    /// <summary>Claims the rewards for the advanced level.</summary>
    public void GetAdvancedLevelReward(Action<bool, List<ItemAmount>?> onDone)
    {
        List<ItemAmount>? rewards = null;
        Client.DataPack.Ask("WorldLevel", "GetAdvancedLevelReward", [Me.Level.advancedLevel], isDone => onDone(isDone, rewards), reply =>
        {
            Client.Bag.ApplyItemAmount(reply[0].GetArray(), null);
            rewards = reply[1].AsArray().ToList(static reward => new ItemAmount(reward[0].AsInt(), reward[1].AsInt()));
        });
    }

    void OnAdvancedLevelUp(AdvancedLevelUp rise) => ModDataPack.Unasked(() => GetAdvancedLevelReward((_, rewards) =>
    {
        if (!Keep(rewards) || !NeedShowRankDialog(rise.Old, rise.Now)) return;
        HasShowReward = false;
        Client.EventMgr.SendEvent(EventEnum.TimeToShowRankDialog, []);
    }));

    /// <summary>Whether a new rank lies between two advanced levels.</summary>
    public bool NeedShowRankDialog(int oldLv, int newLv) => RankDic.Keys.Any(level => oldLv < level && level <= newLv);

    /// <summary>The rank of an advanced level; null below the first.</summary>
    public AdvancedLevelRankData? GetRankByLevel(int advancedLevel)
    {
        AdvancedLevelRankData? reached = null;
        foreach (var rank in RankDic.Values)
        {
            if (rank.Level > advancedLevel) break;
            reached = rank;
        }
        return reached;
    }

    /// <summary>Takes all rewards that the player hasn't seen, as one list.</summary>
    public List<ItemAmount> GetAdvancedLevelUpRewards()
    {
        var all = AdvancedLevelUpRewards.Aggregate(new List<ItemAmount>(), MergeItemList);
        AdvancedLevelUpRewards.Clear();
        return all;
    }

    /// <summary>Adds the second list to the first, equal items to one.</summary>
    public List<ItemAmount> MergeItemList(List<ItemAmount> basic, List<ItemAmount> addition)
    {
        foreach (var item in addition)
            if (basic.Find(other => other.Data.ID == item.Data.ID) is { } same) same.Amount += item.Amount;
            else basic.Add(item);
        return basic;
    }

    /// <summary>The players with the highest advanced levels, and the own place among them. A failure isn't heard.</summary>
    public void GetWorldLevelBoard(Action<bool, int, List<AdvancedLevelLeaderInfo>> onDone) =>
        Client.DataPack.Ask("WorldLevel", "GetWorldLevelBoard", null, null, reply =>
            onDone(true, reply[0].AsInt(), reply[1].AsArray().ToList(static json =>
            {
                var leader = new AdvancedLevelLeaderInfo();
                leader.InitInfo(json.AsObject());
                return leader;
            })));

    // Those of levels that were reached right before the game ended.
    void ClaimLeftRewards() => GetAdvancedLevelReward((_, rewards) => Keep(rewards));

    bool Keep(List<ItemAmount>? rewards)
    {
        if (rewards is not { Count: > 0 }) return false;
        AdvancedLevelUpRewards.Add(rewards);
        Log.Info($"飞升等级奖励: {rewards.Count}");
        return true;
    }
}
