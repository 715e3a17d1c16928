using Game.Tests.Ui;
using GameClient;

namespace Game.Tests.Items;

/// <summary>Changes what a signed-in player owns.</summary>
static class Purse
{
    /// <summary>In the realm and in the game.</summary>
    public static void Set(int item, int amount)
    {
        TakeUnseen(item);
        Client.DataPack.Ask("RandomPlay", "Give", [item, amount], Assert.True, _ => Client.Item[item]!.SetAmount(amount));
        Settle();
    }

    /// <summary>Only in the realm, which then refuses what the game believes it can pay for.</summary>
    public static void TakeUnseen(int item)
    {
        Client.DataPack.Ask("RandomPlay", "Rob", [item], Assert.True, static _ => { });
        Settle();
    }

    public static int Of(int item) => Client.Item[item]!.NowAmount;

    static void Settle()
    {
        Engine.World.Current.Step(0);
        SignedInStage.AwaitReplies();
    }
}
