/*
 * Runs a game and a realm of its own for one player and lets either be stopped and started again.
 * The realm's data lies in a temporary folder and the clock is shared, so both outlast a restart.
 * Begin starts a game and listens to its requests, Enter goes through the door and opens the
 * stall's road, and Settle waits for the traffic to end. StallActions is the realm's side of that
 * road.
 */
using Game.Tests.Net;
using OrvPlugin.Http;
using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;
using Realm;
using Realm.Actions;
using Realm.Modules;
using Realm.Tests;

namespace Game.Tests.Features;

/// <summary>A new player on a computer, whose game and realm can be stopped at any moment.</summary>
sealed class Payer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("payer").FullName;
    readonly bool limitsMinors;
    RealmHost realm;

    public Payer(bool limitsMinors = false)
    {
        this.limitsMinors = limitsMinors;
        realm = OpenRealm();
        Begin();
        Client.Login.Register("Wukong", "sesame1");
        // A player under the minors' limit is left before the door, where the card has to be bound
        // first.
        if (!limitsMinors) Enter();
    }

    public GameStart Game { get; private set; } = null!;
    public TestClock Clock { get; } = new() { Time = new(2024, 1, 3, 12, 0, 0) }; // a Wednesday

    /// <summary>The road of a feature that sells 120 gems for 6, opened as any feature opens its own.</summary>
    public PayRoad Stall { get; private set; } = null!;

    /// <summary>The requests that were queued and answered in this run of the game, as "Pay.GetReward".</summary>
    public List<string> Asked { get; } = [];
    public List<string> Answered { get; } = [];
    public string OrderID { get; private set; } = "";

    /// <summary>What the realm knows of the latest order.</summary>
    public bool HasPaid => Task.Run(async () =>
    {
        using var game = new TestGame();
        return (await game.Post("/order", ("orders", $"[\"{OrderID}\"]")))[OrderID].OptInt(0) == 1;
    }).GetAwaiter().GetResult();

    public void CutTheLine()
    {
        realm.Dispose();
        // The new realm opens the same folder, so it knows the accounts and orders of the one that
        // was stopped.
        realm = OpenRealm();
    }

    /// <summary>Ends the game without a word, and comes back.</summary>
    public void StartAgain()
    {
        Game.Dispose();
        Begin();
        Client.Login.Login("Wukong", "sesame1");
        Enter();
    }

    public void Enter()
    {
        Game.UntilSeen("door");
        Client.Network.DoEnterGame(null);
        Game.Until(static () => Client.IsInited);
        // The road belongs to this run's Client, so it is opened at every entry. The last function
        // tells whether goods came: Claim answers with the goods and then the bag's rows, and an
        // empty goods list means no.
        Stall = Client.IAP.OpenRoad(PayRoadID.CasualGame, static () => new() { M = "Stall", A = "Claim" },
            static reply => Client.Bag.Receive(reply[0].AsArray(), reply[1]).Count > 0);
        Settle();
    }

    /// <summary>
    /// Both must be idle: no request on its way and none waiting in the queue.
    /// </summary>
    public void Settle() => Game.Until(static () => !WebSocketPack.Ins.IsSending && Client.DataPack.FindPack(static _ => true) is null);

    public void Give(int item, int amount)
    {
        Client.DataPack.Ask("RandomPlay", "Give", [item, amount], Assert.True, reply => Client.Bag.ApplyItemAmount(reply[0].AsArray(), []));
        Settle();
    }

    public void Dispose()
    {
        Game.Dispose();
        realm.Dispose();
        Directory.Delete(folder, true);
    }

    void Begin()
    {
        Game = new();
        (ModConfig.LocalServices, SDKManager.Device) = (OwnServices.Address, new DesktopDevice());
        Game.Begin();
        Client.System.DeviceClock = Clock;
        // Only the lists are emptied; OrderID is kept, so HasPaid can still ask about an order
        // from before the restart.
        Asked.Clear();
        Answered.Clear();
        Client.EventMgr.AddSysListener((PackSent sent) => Asked.Add(NameOf(sent.Pack)));
        Client.EventMgr.AddSysListener((PackAnswered answered) => Hear(answered.Pack));
        Game.UntilSeen("login as");
    }

    void Hear(PackItem pack)
    {
        Answered.Add(NameOf(pack));
        // The pay module's answer has the order's ID first, while the stall's has it second.
        if (pack is { A: "RequestOrder", Success: true }) OrderID = pack.Msg[pack.M == "Pay" ? 0 : 1].AsString();
    }

    static string NameOf(PackItem pack) => $"{pack.M}.{pack.A}";

    RealmHost OpenRealm() => new(TestServices.In(folder) with { Clock = Clock, LimitsMinors = limitsMinors });
}

sealed class StallActions : ModuleActions
{
    public JArray RequestOrder() => My<PayActions>().Open(new(PayRoadID.CasualGame, OrderType.GiftPackage, "gems", 6, [new(10200, 120)]));

    /// <summary>
    /// Without a paid order the first list is empty, which the road takes as nothing having come.
    /// </summary>
    public JArray Claim() =>
        [new JArray(My<PayActions>().Deliver(PayRoadID.CasualGame).SelectMany(static order => order.GoodsList)), Bag.Rows];
}
