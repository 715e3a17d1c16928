namespace GameClient;

public enum GloryChestState { Locked, UnLocked, Rewarded }

/// <summary>A chest of the player's grade; each slot can be emptied once a day.</summary>
/// <param name="index">Its slot, from 1.</param>
public sealed class GloryChestInfo(GloryChestData data, int index, GloryChestState state) : IReward
{
    public GloryChestData Data => data;
    public int Index => index;
    public GloryChestState State { get; private set; } = state;
    public bool CanGetReward => State == GloryChestState.UnLocked;

    /// <summary>The day's counter of a slot.</summary>
    public static string KeyOf(int index) => $"GloryChest_{index}";

    /// <summary>Answers with what was in it, null after a failure.</summary>
    public void GetReward(Action<bool, List<RewardItemInfo>?>? onDone)
    {
        List<RewardItemInfo>? rewards = null;
        Client.DataPack.Ask("Glory", "GetReward", [Client.Glory.season, Index - 1], isDone => onDone?.Invoke(isDone, rewards), reply =>
        {
            State = GloryChestState.Rewarded;
            Client.System.DailyValue[KeyOf(Index)] = 1;
            rewards = reply[0].AsArray().ToList(static pair =>
                new RewardItemInfo { Data = Client.Item[pair[0].AsInt()]!, Amount = pair[1].AsInt() });
            Client.Bag.ApplyItemAmount(reply[1].AsArray(), rewards);
        });
    }
}
