/*
 * Leads from using a map to the reward. Follow has a place marked, closes the screens and calls
 * SetOut, which shows the tip and sends the player off; Dig then claims the treasure. Whether a
 * hunt is under way is kept in ModTreasure.StartDiscovering, not in the tip.
 */
namespace GameUI;

/// <summary>Follows a treasure map to its place, and digs the treasure out.</summary>
public sealed class TreasureMapAnimTip : DiggingTip
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_TreatureMapAnim, ["UI/Tip/TreatureMapAnimTip"]);

    BagItemInfo mapInfo = null!;

    protected override bool IsUnderWay { get => Client.Treasure.StartDiscovering; set => Client.Treasure.StartDiscovering = value; }
    protected override float Reach => 0.5f;

    /// <summary>What using a map from the bag does.</summary>
    public static void Follow(BagItemInfo maps)
    {
        if (!FeatureDoor.IsOpen(Client.Treasure.GetFunc())) return;
        Client.Treasure.UseTreasureMap(isMarked =>
        {
            if (isMarked) Game.UIInterface.LeaveScreens(() => SetOut(Client.Me.TreasurePos!, maps));
        });
    }

    public static void Show(RewardBoxPos site, BagItemInfo maps) => Show<TreasureMapAnimTip>(ThisInfo, tip =>
    {
        tip.IsUnderWay = true;
        tip.mapInfo = maps;
        tip.SetData(site);
    });

    protected override void Dig(Action onDone)
    {
        // With no place marked or no map left there is nothing to claim, so the hunt ends without
        // asking the server.
        if (Client.Me.TreasurePos is null || mapInfo.Data.NowAmount == 0)
        {
            IsUnderWay = false;
            onDone();
            return;
        }
        Client.Treasure.GetTreasureReward(mapInfo, (isDone, rewards) =>
        {
            onDone();
            // A failed claim leaves the hunt under way; only a successful one ends it and shows
            // the rewards.
            if (!isDone) return;
            IsUnderWay = false;
            GetItemDialog.Show("恭喜", rewards);
        });
    }

    static void SetOut(RewardBoxPos site, BagItemInfo maps)
    {
        Show(site, maps);
        Client.Scene.MoveToPos(site.Scene, site.Position, Client.Scene.UseShoes, false, null);
    }
}
