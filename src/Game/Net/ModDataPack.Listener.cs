using System.Globalization;
using OrvPlugin.Login;
using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;

namespace GameClient;

// What the game does when the connection changes and when a request begins or ends.
public sealed partial class ModDataPack : IWebSocketPackListener
{
    /// <summary>What the server tells whom it sends away at the end of the hours for minors.</summary>
    public const string MinorsMayNotPlay = "根据国家防沉迷通知的相关要求，由于您是未成年人，当前时间无法进入游戏。";

    const float Pause = 4;
    const int MostRepeats = 5;

    readonly List<PackItem> undecided = []; // failed requests that the player may try again, in their order
    readonly HashSet<PackItem> awaited = []; // those for which the waiting mark is there
    PackItem? reConnect; // until it is answered
    bool isSignedIn, hasLeft;

    public void OnConnected()
    {
        Client.EventMgr.SendEvent(EventEnum.System_WsClientConnected, []);
        Inited = true;
        if (isSignedIn) ReConnect();
    }

    public void OnClose()
    {
        Client.EventMgr.SendEvent(EventEnum.System_WsClientClosed, []);
        Inited = false;
    }

    public void OnDisconnected(string info)
    {
        ClearPack();
        Client.Login.Logout();
        Action? changeUser = info.Contains(MinorsMayNotPlay) ? LoginManager.Ins.ChangeUser : null;
        NoticeTip.Show(new(info, 1, "确定", changeUser));
    }

    public void OnRequest(PackItem pack)
    {
        undecided.Remove(pack);
        if (!pack.NotShowWating && !pack.IsUnasked && awaited.Add(pack)) Client.Network.ShowWaiting();
        Client.EventMgr.Send(new PackSent(pack));
    }

    public bool OnResponse(int index, PackItem pack)
    {
        if (Client.IsInited && pack is { Success: true, DoneAt: { } time }) Unasked(() => CatchUp(pack, time));
        if (awaited.Remove(pack)) Client.Network.CloseWaiting();
        Client.EventMgr.Send(new PackAnswered(pack));
        if (Client.Config.IsLogEnable) WriteLog(pack);
        if (pack.Success)
        {
            isSignedIn |= pack is { M: "System", A: "Login" };
            return false;
        }
        if (index != 0) return false;
        if (TriesAgain(pack)) return true;
        if (pack.NotShowWating) return false;
        ShowError(pack);
        return undecided.Contains(pack);
    }

    /// <summary>Shows a failed request's error as its type says.</summary>
    public void ShowError(PackItem pack)
    {
        string info = pack.RetCode.Info;
        switch (pack.RetCode.Type)
        {
            case ErrorCodeType.Tip:
                TextTip.Show(info);
                break;
            case ErrorCodeType.Notify:
                NoticeTip.Show(new(info, 1, "确定", null));
                break;
            case ErrorCodeType.Retry:
                undecided.Add(pack);
                NoticeTip.Show(new(info, 2, "重试", "退出", TryAgain, Client.Login.Logout)
                {
                    MustBeAnswered = true,
                    IsSettled = () => !undecided.Contains(pack),
                });
                break;
            case ErrorCodeType.Logout:
                Client.Login.Logout();
                NoticeTip.Show(new(info, 1, "确定", null) { MustBeAnswered = true });
                break;
        }
    }

    // What was done before the line was lost may still count by yesterday, so a new day waits until that answer has been used.
    void CatchUp(PackItem pack, long time)
    {
        PackItem? lost = null;
        if (pack == reConnect)
        {
            Client.System.DropOldReports(time);
            lost = undecided.Find(IsSent) ?? FindPack(IsSent);
        }
        if (lost is null) Client.System.CatchUp(time);
        else lost.OnDone += _ => Unasked(() => Client.System.CatchUp(time));
    }

    // Nobody could press again for what the game asks by itself, so it goes out anew after 4 seconds, then 8, 12, 16 and 20. Who has
    // asked hears of a failure only after the last attempt. That the line is lost is told at once, unless it went on quietly.
    bool TriesAgain(PackItem pack)
    {
        bool isQuiet = pack.NotShowWating || pack.IsUnasked && pack.RetCode.Type != ErrorCodeType.Retry;
        bool isOver = pack.FailsAtOnce || pack.SendTimes > MostRepeats || pack.RetCode.Type == ErrorCodeType.Logout;
        bool isOutdated = FindPack(newer => newer != pack && newer.IsOnSameAs(pack)) is not null;
        if (!isQuiet || isOver || isOutdated || !isSignedIn) return false;
        WebSocketPack.Ins.Postpone(pack);
        AfterReal(Pause * pack.SendTimes, () => WebSocketPack.Ins.Release(pack));
        return true;
    }

    // Each goes to the head of the queue, so the latest is put there first: a later step may need what an earlier one brings, and all need
    // the server to know who speaks. By the time the player decides there may be none left, as after a new connection or a logout.
    void TryAgain()
    {
        PackItem[] latestFirst = [.. Enumerable.Reverse(undecided).OrderBy(pack => pack == reConnect)];
        undecided.Clear();
        foreach (var pack in latestFirst)
        {
            pack.IsUnasked = false;
            WebSocketPack.Ins.AddPack(pack, true, true);
        }
    }

    // The server has to know who speaks on the new connection before anything else arrives there.
    void ReConnect()
    {
        reConnect ??= new PackItem
        {
            M = "System",
            A = "ReConnect",
            IsUnasked = true,
            FailsAtOnce = true, // nothing else may arrive before it
            P = [
                int.Parse(Client.Network.NowServer!.UUID, CultureInfo.InvariantCulture),
                Client.Login.Info.UserID.ToString(CultureInfo.InvariantCulture),
                PackItem.Token,
            ],
            CallBack = OnReConnected,
        };
        WebSocketPack.Ins.AddPack(reConnect, true);
    }

    void OnReConnected(PackItem pack)
    {
        reConnect = null;
        if (!pack.Success)
        {
            if (pack.RetCode.Type != ErrorCodeType.Logout) Client.Login.Logout(); // or else it has happened already
            return;
        }
        TryAgain(); // before so many others go out that the server forgets their numbers
        if (Client.IsInited) Client.System.SyncAll(); // for what the server said meanwhile
    }

    static void WriteLog(PackItem pack)
    {
        if (pack.Success) Log.Info($"[WsClient] {pack}\nResponse={pack.ResponseToString()}");
        else Log.Error($"[Client] {pack} Error! {pack.RetCode.Code}:{pack.RetCode.Desc}\nResponse={pack.ResponseToString()}");
    }
}
