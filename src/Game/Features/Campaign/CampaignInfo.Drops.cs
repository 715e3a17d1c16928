namespace GameClient;

public enum ResetEliteState { NotElite, HasRemainPlayTimes, Limited, NoGem, CanReset }

// What drops, and the elite levels' day: a soul stone gets likelier with each win until it has dropped, and gems buy the day anew.
public partial class CampaignInfo
{
    /// <summary>Where the day's soul stones are counted, by level and item.</summary>
    public const string DropsKey = "CampaignDrop";

    public int TodayResetElite
    {
        get => Client.System.DailyValue[ResetsKey(Data.MapID)].OptInt(0);
        set => Client.System.DailyValue[ResetsKey(Data.MapID)] = value;
    }

    public int LimitResetElite => Client.Me.VIPLevel.Data.LimitResetElite;
    public int ResetEliteGemCost => PriceOfReset(TodayResetElite, EliteSetting("ResetGemCost_a"), EliteSetting("ResetGemCost_b"));

    /// <summary>The name of a level's counter of resets, and the gems after so many of them. Realm reckons with them as well.</summary>
    public static string ResetsKey(int mapID) => $"Campaign_ResetElite_{mapID}";
    public static int PriceOfReset(int resets, int first, int timesPerStep) => Stamina.PriceOf(resets, first, timesPerStep, int.MaxValue);

    public SystemFunc? GetResetEliteFunc() => Client.FuncMgr.GetFunc("Campaign.ResetElite");

    public ResetEliteState GetResetEliteState() =>
        !IsElite ? ResetEliteState.NotElite
        : RemainPlayTimes > 0 ? ResetEliteState.HasRemainPlayTimes
        : TodayResetElite >= LimitResetElite ? ResetEliteState.Limited
        : Client.Me.Gem.Amount < ResetEliteGemCost ? ResetEliteState.NoGem
        : ResetEliteState.CanReset;

    public void ResetElite(Action<bool>? onDone)
    {
        if (GetResetEliteState() != ResetEliteState.CanReset)
        {
            onDone?.Invoke(false);
            return;
        }
        Client.DataPack.Ask("Campaign", "BuyEliteTicket", [Data.MapID], onDone, reply =>
        {
            Client.Me.Gem.SetAmount(reply[0].AsInt());
            TodayPlayedTimes = 0;
            TodayResetElite = reply[1].AsInt();
            ClearTodayDropCount();
            Client.EventMgr.Send(new EliteReset(Data.MapID));
        });
    }

    /// <summary>At festivals, where nothing is left to prove, whoever has no share of the loot runs about with somebody else's.</summary>
    public override void InitDrop()
    {
        base.InitDrop();
        if (ClearRank < AllStars || !Client.Activity.IsFestival) return;
        var runaway = LevelData.Enemies.FirstOrDefault(static enemy => enemy.Drop == 0);
        var robbed = LevelData.Enemies.FirstOrDefault(static enemy => enemy.Rewards is { DroppedCount: > 0 });
        if (runaway is not null && robbed is not null) (runaway.Rewards, robbed.Rewards) = (robbed.Rewards, new());
    }

    public override int CalcDrop(DropItemData drop)
    {
        if (!IsElite) return Roll(drop, Data.VipDropRate);
        if (drop.Item.ItemType == ItemType.SoulStone) drop = drop with { Probability = drop.Probability + SoulStoneLuck(drop.Item) };
        return ByLot(Roll(drop) * Client.Me.VIPLevel.Data.EliteDrop);
    }

    public int GetTodayDropCount(int itemID) => Client.System.DailyValue.Get($"{DropsKey}.{Data.MapID}.{itemID}").OptInt(0);
    public void SetTodayDropCount(int itemID, int count) =>
        Client.System.DailyValue.OpenObject(DropsKey).OpenObject(Data.MapID)[itemID] = count;
    public void ClearTodayDropCount() => Client.System.DailyValue[DropsKey].GetObject()?.Remove($"{Data.MapID}");

    /// <summary>Counts the soul stones among what has dropped, or takes them back.</summary>
    public void SaveTodayDropCount(List<ItemData> dropped) => CountSoulStones(dropped, 1);
    public void UnSaveTodayDropCount(List<ItemData> dropped) => CountSoulStones(dropped, -1);

    static int EliteSetting(string name) => Client.System.GetMiscValue<int>($"Campaign.Elite.{name}");

    int SoulStoneLuck(ItemData stone)
    {
        int found = GetTodayDropCount(stone.ID);
        return IsOfYesterday ? 0 : found > 0 ? -found * EliteSetting("SoulStone_Sub") : TodayPlayedTimes * EliteSetting("SoulStone_Add");
    }

    void CountSoulStones(List<ItemData> dropped, int each)
    {
        foreach (var item in dropped)
            if (item.ItemType == ItemType.SoulStone) SetTodayDropCount(item.ID, Math.Max(0, GetTodayDropCount(item.ID) + each));
    }
}
