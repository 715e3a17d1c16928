using GameClient;
using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;

namespace Game.Tests.Wander;

/// <summary>Has the realm refuse requests that no rule speaks against, and holds up others for a moment.</summary>
sealed class PoorLine
{
    const int LongestDelay = 40; // frames

    readonly Walk walk;
    readonly Random random;
    readonly Dictionary<PackItem, (string Module, string Action)> refused = [];
    int framesLeft;

    public PoorLine(Walk walk)
    {
        (this.walk, random) = (walk, new(walk.Seed));
        Client.EventMgr.AddSysListener(EventEnum.System_PackOnRequest, (_, args) => Spoil((PackItem)args[0]));
        Client.EventMgr.AddSysListener(EventEnum.System_PackOnResponse, (_, args) => GiveBack((PackItem)args[0]));
    }

    /// <summary>Hears which request is refused.</summary>
    public Action<string>? OnRefused { get; set; }

    /// <summary>Whether all goes well for now, as it has to while somebody signs in.</summary>
    public bool IsSound { get; set { field = value; if (value) GoOn(); } }

    public void OnFrame()
    {
        if (framesLeft > 0 && --framesLeft == 0) GoOn();
    }

    void Spoil(PackItem pack)
    {
        if (IsSound) return;
        if (random.Next(100) < walk.Late)
        {
            framesLeft = random.Next(1, LongestDelay);
            WebSocketPack.Ins.Enabled = false;
        }
        // What the game reports and asks by itself breaks no rule.
        if (pack.IsUnasked || pack.NotShowWating || pack.NotAutoSend || pack.M == "System" || random.Next(100) >= walk.Refused) return;
        OnRefused?.Invoke($"{pack}");
        refused[pack] = (pack.M, pack.A);
        (pack.M, pack.A) = ("RandomPlay", "Refuse");
    }

    // The game knows its requests by their names.
    void GiveBack(PackItem pack)
    {
        if (refused.Remove(pack, out var asked)) (pack.M, pack.A) = asked;
    }

    void GoOn()
    {
        framesLeft = 0;
        WebSocketPack.Ins.Enabled = true;
    }
}
