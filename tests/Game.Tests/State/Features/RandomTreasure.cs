/*
 * Plays treasure maps and chests at random and checks the realm's answers against what the client
 * knew beforehand. Maps are given, read and dug for, while chests are looked for and opened by
 * their place. Before the state is compared, Finish opens the chests within reach, which would
 * otherwise open after the new login and look like a difference.
 */
namespace Game.Tests.State;

sealed class RandomTreasure : RandomFeature
{
    public override Action[] Requests => [FindMap, ReadMap, Dig, LookForChests, OpenChest, OpenChest, AskWrongly];

    /// <summary>A chest that was refused opens by itself when its player comes back beside it, so it is opened now.</summary>
    public override void Finish()
    {
        foreach (var chest in Studio.Find<Game.TreasureBoxObj>(World.Current.Scene).Where(static chest => chest is { IsOpened: false }))
            if (MainMenuGameCamera.Ins?.DistanceTo(chest.Node) <= chest.reach)
                Client.Treasure.GetBoxReward(chest.Pos.PosID, static (_, _, _) => { });
    }

    public override IEnumerable<string> Describe() =>
    [
        $"treasure at {Client.Me.TreasurePos?.PosID}, maps {Maps?.Amount}, chests {string.Join(",", Client.Treasure.GetBoxes)}",
        .. Client.Treasure.rewardBoxItems.Select(static reward => $"of chests' reward {reward.ID}: {reward.Item.Data.NowAmount}"),
    ];

    static BagItemInfo? Maps => Client.Bag.FindItemByType(ItemType.TreasureMap);
    static bool IsOpen => Client.Treasure.GetFunc()!.Unlocked;

    void FindMap() => Give(ItemType.TreasureMap, 1);
    void ReadMap() => Client.Treasure.UseTreasureMap(static _ => { });
    void LookForChests() => Client.Treasure.GetBoxPos(static isDone => Assert.Equal(IsOpen, isDone));

    void Dig()
    {
        // Without a place to dig or a stack of maps the client has nothing to pass on, so the
        // realm is asked directly and has to refuse.
        if (Client.Me.TreasurePos is null || Maps is null) Refused("BigMap", "GetTreasureReward");
        else Client.Treasure.GetTreasureReward(Maps, static (isDone, rewards) => Assert.True(isDone && rewards.Count > 0));
    }

    void OpenChest()
    {
        var place = Any(Client.Treasure.RewardPos.Values)!;
        // Noted before the request, because opening the chest may take it off the list by the time
        // the answer comes. A second try at the same place then expects a refusal.
        bool isThere = Client.Treasure.ChestsIn(place.Scene).Contains(place);
        Client.Treasure.GetBoxReward(place.PosID, (isDone, _, _) => Assert.Equal(isThere, isDone));
    }

    void AskWrongly() => Refused("BigMap", "GetBoxReward", Any([0, -1, int.MaxValue]));
}
