/*
 * Describes one chest of the event and claims it: only a Completed chest asks the server, and a
 * successful reply marks it Rewarded and enters the goods in the bag.
 */
namespace GameClient;

public enum RewardState { Doing, Completed, Rewarded }

/// <summary>A chest that a score of the limited-time hero's event opens.</summary>
public class PackageRewardItem(int id, int score, int spriteID, List<ItemAmount> items, RewardState state)
{
    public int ID { get; } = id;
    public int Score { get; } = score;
    public string SpriteNormal { get; } = $"Icon_UI_Chest_Normal_{spriteID}";
    public string SpriteOpen { get; } = $"Icon_UI_Chest_Open_{spriteID}";
    public List<ItemAmount> RewardItems { get; } = items;
    public RewardState State { get; set; } = state;

    public bool CanGetReward => State == RewardState.Completed;

    public virtual void GetReward(Action<bool, List<RewardItemInfo>?> onDone)
    {
        List<RewardItemInfo>? rewards = null;
        if (!CanGetReward) onDone(false, null);
        else Client.DataPack.Ask("Mall", "GetLimitHeroReward", [Client.LimitHero.LimitHeroInfo!.ID, ID], isDone => onDone(isDone, rewards),
            reply =>
            {
                // The rewards handed to the caller are built from the chest's own contents, loaded
                // with the event; the reply supplies the rows for the bag.
                rewards = RewardItems.ConvertAll(static item => new RewardItemInfo(item));
                State = RewardState.Rewarded;
                Client.Bag.ApplyItemAmount(reply[0].AsArray(), rewards);
            });
    }
}
