using System.Numerics;
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModTreasure Treasure => Find<ModTreasure>();
}

/// <summary>
/// What is hidden in the city's regions: the treasure to which a map leads, and the chests that stand there at their hours.
/// </summary>
public sealed partial class ModTreasure : ClientModule
{
    /// <summary>Where the chests that were opened today are noted. Realm keeps them under the same name.</summary>
    public const string OpenedKey = "GetBox";

    /// <summary>All places by their numbers, those of tasks too.</summary>
    public OrderedDictionary<int, RewardBoxPos> RewardPos { get; } = [];

    /// <summary>The chests that hold something today; empty until the server has been asked.</summary>
    public Dictionary<int, RewardBoxPos> EventBoxes { get; } = [];

    public List<RewardBoxItem> rewardBoxItems { get; } = [];

    /// <summary>Whether the player is following a map.</summary>
    [NotASetting] public bool StartDiscovering { get; set; }

    /// <summary>The chest to which the player was sent; null once they go anywhere else.</summary>
    [NotASetting] public RewardBoxPos? Sought { get; set; }

    /// <summary>Whether that chest was opened, and another may follow.</summary>
    [NotASetting] public bool IsSeeking { get; set; }

    public List<int> GetBoxes => Client.System.DailyValue[OpenedKey].OptArray().ToList(static id => id.AsInt());
    public int CurrentMaxBox => EventBoxes.Count;
    public int CurrentGetBox => GetBoxes.Count(EventBoxes.ContainsKey);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Treasure");

    /// <summary>The chests that the player can find in a region just now, the empty ones too.</summary>
    public List<RewardBoxPos> ChestsIn(PortalEnum region) => !IsOpening || GetFunc() is { Unlocked: false } ? []
        : [.. RewardPos.Values.Where(place => place.Use == PlaceUse.Chest && place.Scene == region).ExceptBy(GetBoxes, place =>
            place.PosID)];

    /// <summary>The chest to try next: the nearest of this region, or one elsewhere; null once all that hold something are found.</summary>
    public RewardBoxPos? NextChest(Vector3 from) => CurrentMaxBox > 0 && CurrentGetBox == CurrentMaxBox ? null
        : ChestsIn(Client.Scene.CurrentScene).MinBy(chest => Vector3.Distance(chest.Position, from))
            ?? Client.Scene.Regions.Keys.SelectMany(ChestsIn).FirstOrDefault();

    /// <summary>Sends the player to a chest, and then to the next.</summary>
    public void Seek(RewardBoxPos chest, bool useShoes)
    {
        Client.Scene.MoveToPos(chest.Scene, chest.Position, useShoes, false, null);
        Sought = chest;
    }

    /// <summary>Goes on to a chest from the one before.</summary>
    public void SeekNext(RewardBoxPos chest)
    {
        Client.Scene.GoOnTo(chest.Scene, chest.Position);
        Sought = chest;
    }

    public void GetBoxPos(Action<bool>? onDone) => Client.DataPack.AskQuietly("BigMap", "GetBoxPos", null, onDone, reply =>
    {
        EventBoxes.Clear();
        foreach (var id in reply[0].AsArray())
            if (RewardPos.TryGetValue(id.AsInt(), out var place)) EventBoxes[place.PosID] = place;
    });

    /// <summary>Has a place marked on a map, unless one is. The map is used up only when the treasure is dug out.</summary>
    public void UseTreasureMap(Action<bool> onDone)
    {
        if (Client.Me.TreasurePos is not null) onDone(true);
        else Client.DataPack.Ask("BigMap", "UseTreasureMap", null, onDone, reply => Client.Me.posID = reply[0].AsInt());
    }

    public void GetTreasureReward(BagItemInfo info, Action<bool, List<RewardItemInfo>> onDone)
    {
        List<RewardItemInfo> rewards = [];
        Client.DataPack.Ask("BigMap", "GetTreasureReward", null, isDone => onDone(isDone, rewards), (TreasureReply reply) =>
        {
            rewards = Client.Bag.Receive(reply.Found, reply.Rows);
            info.Data.SetAmount(reply.MapsLeft);
            Client.Me.posID = -1;
            Client.EventMgr.SendEvent(EventEnum.DigTreasure, []);
        });
    }

    /// <summary>Opens a chest. The callback hears what it held and the number of that among <see cref="rewardBoxItems"/>, or -1.</summary>
    public void GetBoxReward(int id, Action<bool, List<RewardItemInfo>, int> onDone)
    {
        List<RewardItemInfo> rewards = [];
        int rewardId = -1;
        Client.DataPack.Ask("BigMap", "GetBoxReward", [id], isDone => onDone(isDone, rewards, rewardId), (ChestReply reply) =>
        {
            rewards = Client.Bag.Receive(reply.Found, reply.Rows);
            if (rewards.Count > 0) rewardId = reply.Reward;
            Client.System.DailyValue[OpenedKey] = new JArray(GetBoxes.Union([id]).Select(static opened => (JToken)opened));
            Client.EventMgr.SendEvent(EventEnum.OpenBox, []);
        });
    }

    public override void InitData(DbAccess db)
    {
        db.ReadTable("RewardBoxPos", "PosID", RewardPos, static row => new(row));
        for (var row = db.ReadFullTable("RewardBoxItem"); row.Read();) rewardBoxItems.Add(new(row));
    }

    public override void InitInfo(JObject json) => Client.Timer.AddUpdateTimer(CheckSeconds, CheckHours);

    public override void ResetInfo()
    {
        EventBoxes.Clear();
        StartDiscovering = IsSeeking = false;
        Sought = null;
        ForgetHours();
    }

    public override void ResetData()
    {
        RewardPos.Clear();
        rewardBoxItems.Clear();
    }
}
