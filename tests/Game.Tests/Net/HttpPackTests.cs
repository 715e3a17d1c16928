/*
 * Sends PackItems through HttpPack as web requests and follows them by what is heard. The class is
 * itself the listener: OnStartSend notes the size of a batch, each request's callback notes done
 * or failed, and triesAgain decides what OnErrorResponse answers. Add queues a request and Settle
 * steps the world until the queue has gone out. SignIn has to come before requests that need a
 * session.
 */
using OrvPlugin.Pack;
using OrvPlugin.Pack.Http;
using OrvPlugin.Tests;

namespace Game.Tests.Net;

/// <summary>Requests by form, against a real realm.</summary>
public sealed class HttpPackTests : IHttpPackListener, IDisposable
{
    readonly SignedInStage stage = new();
    readonly List<string> heard = [];
    readonly PackConfig config;
    bool triesAgain;

    public HttpPackTests()
    {
        var account = Client.Login.Info;
        config = new() { PackURL = $"{ModConfig.LocalServices}/pack", UserID = account.UserID, Token = account.Token, IsLogEnable = true };
        // HttpPack goes on using this very object, so a test changes the address or token simply
        // by setting it on config.
        HttpPack.Ins.Init(config, this);
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ABatchIsDoneInOrderAndARefusedRequestFailsAlone()
    {
        Add("TimeStamp");
        Settle();
        Assert.Equal(["batch of 1", "TimeStamp failed"], heard); // the socket has the session

        SignIn();
        // A parked request doesn't set off a batch by itself, but leaves with the next one and
        // keeps its place in front.
        Add("SetScriptValue", ["Test.Parked", 1], isParked: true);
        stage.Run(1);
        Assert.Empty(heard);
        Add("Nonsense");
        var clock = Add("TimeStamp");
        HttpPack.Ins.AddBatchCallback(isDone => heard.Add($"all {isDone}"));
        Settle();
        // Nonsense was asked before TimeStamp, yet its failure is heard after the successes. One
        // failure is enough to make the batch callback say False.
        Assert.Equal(["batch of 3", "SetScriptValue done", "TimeStamp done", "Nonsense failed", "all False"], heard);
        Assert.InRange(clock.Msg[0].AsLong() - Client.System.NowTimeStamp, -5, 5);

        config.Token = "guessed";
        Add("TimeStamp");
        Settle();
        Assert.Equal("TimeStamp failed", heard[^1]);
    }

    [Fact, Logs("network error")]
    public void ARequestThatIsTriedAgainLeavesWithTheNextBatch()
    {
        SignIn();
        (string address, config.PackURL, triesAgain) = (config.PackURL, $"{ModConfig.LocalServices}/nowhere", true);
        var lost = Add("TimeStamp");
        Settle();
        stage.Run(1);
        // Neither done nor failed is heard, since OnErrorResponse asked for another attempt. The
        // request now waits for a batch that something else sets off.
        Assert.Equal(["batch of 1"], heard);

        config.PackURL = address;
        Add("SetScriptValue", ["Test.Next", 1]);
        Settle();
        Assert.Equal(["batch of 1", "batch of 2", "TimeStamp done", "SetScriptValue done"], heard);
        Assert.Equal(2, lost.SendTimes);
    }

    void IHttpPackListener.OnStartSend(IReadOnlyList<PackItem> sendList) => heard.Add($"batch of {sendList.Count}");
    void IHttpPackListener.OnEndSend(IReadOnlyList<PackItem> sendList) { }
    bool IHttpPackListener.OnErrorResponse(int index, PackItem pack) => triesAgain;
    void IHttpPackListener.OnFinish(PackItem pack) { }

    /// <summary>
    /// Gives the session to HttpPack: the socket's packs are cleared first, then Login goes out by
    /// form. What was heard is wiped, so tests count from here.
    /// </summary>
    void SignIn()
    {
        Client.DataPack.ClearPack();
        var login = Add("Login", [1, $"{config.UserID}", config.Token]);
        Settle();
        Assert.Equal($"{config.UserID}", login.Msg[0]["Player"]["ID"].AsString());
        heard.Clear();
    }

    PackItem Add(string action, JArray? parameters = null, bool isParked = false)
    {
        var pack = new PackItem
        {
            M = "System", A = action, P = parameters, NotAutoSend = isParked,
            CallBack = it => heard.Add($"{action} {(it.Success ? "done" : "failed")}"),
        };
        HttpPack.Ins.AddPack(pack);
        return pack;
    }

    /// <summary>
    /// A request that is to be tried again doesn't hold this up; otherwise the wait after a network
    /// error would not end.
    /// </summary>
    static void Settle() => World.Current.StepUntil(static () => HttpPack.Ins is { IsSending: false, AutoSendPacks: 0 });
}
