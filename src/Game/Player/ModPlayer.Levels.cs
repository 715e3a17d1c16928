namespace GameClient;

// The level of the world and the advanced level with its ranks and rewards.
public sealed partial class ModPlayer
{
    /// <summary>Rewards for advanced levels that the player hasn't seen yet.</summary>
    public List<List<ItemAmount>> AdvancedLevelUpRewards { get; } = [];

    /// <summary>False while the player has yet to see a new rank.</summary>
    [NotASetting] public bool HasShowReward { get; set; } = true;

    /// <summary>Asks for the world's level.</summary>
    public void GetWorldLevel() => throw new NotImplementedException();
    public void GetWorldLevelOverDay(EventEnum eventType, object[] args) => GetWorldLevel();

    /// <summary>Experience with what players below the world's level get on top.</summary>
    public int CalculateExpByWorldLevel(int exp) => throw new NotImplementedException();

    /// <summary>Whether a number lies in a span of two.</summary>
    public bool between2Int(int arg, int[] section) => section is [var from, var to] && from <= arg && arg <= to;

    /// <summary>Claims the rewards for the advanced level.</summary>
    public void GetAdvancedLevelReward(Action<bool, List<ItemAmount>?> onDone) => throw new NotImplementedException();
    public void OnAdvancedLevelUp(EventEnum eventType, object[] args) => throw new NotImplementedException();

    /// <summary>Whether a new rank lies between two advanced levels.</summary>
    public bool NeedShowRankDialog(int oldLv, int newLv) => RankDic.Keys.Any(level => oldLv < level && level <= newLv);

    /// <summary>The rank of an advanced level; null below the first.</summary>
    public AdvancedLevelRankData? GetRankByLevel(int advancedLevel) => throw new NotImplementedException();

    /// <summary>Takes all rewards that the player hasn't seen, as one list.</summary>
    public List<ItemAmount> GetAdvancedLevelUpRewards() => throw new NotImplementedException();

    /// <summary>Adds the second list to the first, equal items to one.</summary>
    public List<ItemAmount> MergeItemList(List<ItemAmount> basic, List<ItemAmount> addition) => throw new NotImplementedException();

    /// <summary>The players with the highest advanced levels, and the own place among them.</summary>
    public void GetWorldLevelBoard(Action<bool, int, List<AdvancedLevelLeaderInfo>> onDone) => throw new NotImplementedException();
}
