using System.Diagnostics;
using Engine;
using OrvPlugin.Http;
using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;

namespace OrvPlugin.Tests.Pack;

/// <summary>A game that calls a <see cref="ScriptedServer"/>: steps its world and notes what its listener hears.</summary>
sealed class Caller : IWebSocketPackListener, IDisposable
{
    readonly World world = new();

    public Caller(ScriptedServer server, bool isEncrypt = false, bool isLogEnable = false)
    {
        Pack = WebSocketPack.Ins;
        Pack.ReconnectInterval = 0.02f;
        Connect(server, isEncrypt, isLogEnable);
    }

    public WebSocketPack Pack { get; }
    public List<string> Heard { get; } = [];

    /// <summary>Whether it holds the callbacks of failed requests back, as when the player may try again.</summary>
    public bool HoldsBack { get; set; }

    public void Connect(ScriptedServer server, bool isEncrypt = false, bool isLogEnable = false)
    {
        KnownServices.Add(server.SocketUrl);
        Pack.Init(new() { PackURL = server.SocketUrl, Token = "sesame", IsEncrypt = isEncrypt, IsLogEnable = isLogEnable }, this);
    }

    /// <summary>Queues a request whose outcome is noted by its action word and code.</summary>
    public PackItem Ask(string action, bool waits = false, bool canWait = false)
    {
        var pack = new PackItem
        {
            M = "Bag", A = action, P = [action], NotAutoSend = waits, IsUnasked = canWait, CanWait = canWait,
            CallBack = p => Heard.Add($"{action} {p.RetCode.Code}"),
        };
        Pack.AddPack(pack);
        return pack;
    }

    public void Until(Func<bool> isSo) => world.StepUntil(isSo, () => $"heard: {string.Join(", ", Heard)}");

    public void UntilHeard(string what) => Until(() => Heard.Contains(what));

    /// <summary>Lets frames pass while nothing should happen.</summary>
    public void Idle(int milliseconds = 60)
    {
        var watch = Stopwatch.StartNew();
        Until(() => watch.ElapsedMilliseconds >= milliseconds);
    }

    public void OnConnected() => Heard.Add("connected");
    public void OnClose() => Heard.Add("closed");
    public void OnDisconnected(string info) => Heard.Add($"logout {info}");
    public void OnRequest(PackItem pack) { }

    public bool OnResponse(int index, PackItem pack)
    {
        if (!HoldsBack || pack.Success) return false;
        Heard.Add($"{pack.A} held back {pack.RetCode.Code}");
        return true;
    }

    public void Dispose() => world.Dispose();
}
