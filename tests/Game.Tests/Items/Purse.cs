using Realm.Actions;
using Realm.Players;

namespace Game.Tests.Items;

/// <summary>Changes what a signed-in player owns.</summary>
static class Purse
{
    public static int Of(int item) => Client.Item[item]!.NowAmount;

    /// <summary>In the realm and in the game.</summary>
    public static void Set(int item, int amount)
    {
        SetInRealm(item, amount);
        Client.Item[item]!.SetAmount(amount);
    }

    /// <summary>Only in the realm, which then refuses what the game believes it can pay for.</summary>
    public static void TakeUnseen(int item) => SetInRealm(item, 0);

    static void SetInRealm(int item, int amount)
    {
        Client.DataPack.Ask("Purse", "Set", [item, amount], Assert.True, static _ => { });
        World.Current.Step(0);
        SignedInStage.AwaitReplies();
    }
}

sealed class PurseActions : ModuleActions
{
    public void Set(int item, int amount)
    {
        Bag.Take(item, Bag.AmountOf(item));
        Bag.Give(item, amount);
    }

    /// <summary>Gives as much of everything as the player can carry.</summary>
    public void Fill()
    {
        foreach (var item in Tables.All<Item>().Where(static item => Receivers.Find(item.ItemType) is null))
            Bag.Give(item.ID, item.MaxAmount);
    }
}
