/*
 * Entering runs as a chain of callbacks: DoEnterGame fetches the feature switches over HTTP,
 * DoLoginGameServer queues the login pack, OnLogin hands the player's document to the host, and
 * OnStarted finishes. The same onDone travels through all of them. It hears true once the host has
 * started and false when the login pack is refused; other failures end in a tip or a dialog, whose
 * button enters the chain again. Past DoEnterGame's own check, the steps take for granted that
 * NowServer is set.
 */
using System.Globalization;
using OrvPlugin.Http;
using OrvPlugin.Pack;

namespace GameClient;

// From the chosen server to the running game.
public sealed partial class ModNetwork
{
    /// <summary>
    /// Takes the player into the chosen server. Without an open one it only tells so: the door relies on hearing nothing.
    /// </summary>
    public void DoEnterGame(Action<bool>? onDone)
    {
        if (NowServer is null) TextTip.Show("当前无服务器，无法进入！");
        else if (NowServer.State == ServerState.Repairing) TextTip.Show("当前服务器正在维护中，请稍后再试...");
        else QueryFuncConfig((isDone, message) =>
        {
            if (!isDone)
            {
                // The retry goes back to DoEnterGame and not just to the query, so the server's
                // state is checked again.
                NoticeTip.Show(new(message, 1, "重试", () => DoEnterGame(onDone)));
                return;
            }
            LoadingBar.Show("准备进入游戏，请稍候...", 0, false, null);
            DoLoginGameServer(onDone);
        });
    }

    /// <summary>Asks which features are switched on for the chosen server.</summary>
    public void QueryFuncConfig(Action<bool, string>? onDone)
    {
        var form = new HttpForm { { "sID", NowServer!.UUID }, { "vID", Client.Config.VersionCode }, { "cID", Client.Config.Channel } };
        Post(Client.Config.ConfigURL, form, (error, reply) =>
        {
            // After a failed transfer the empty object has no Code, which counts as -1 and so as a
            // failure, and no Msg, which leads to the general text below.
            var json = error is null ? JObject.OptParse(reply) : new();
            bool isDone = json["Code"].OptInt(-1) == 0;
            // A failed query leaves the earlier switches as they were.
            if (isDone) Client.FuncMgr.FuncConfig = json["Data"].OptObject();
            if (error is null) Log.Info($"[Client] GetConfig: {reply}");
            onDone?.Invoke(isDone, isDone ? "" : json["Msg"].OptString() is { Length: > 0 } message ? message : "获取配置信息出错！");
        });
    }

    /// <summary>Tells the gate which server was chosen.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public void MarkServer()
    {
        var form = AccountForm();
        form.Add("sID", NowServer!.ID);
        // Nobody waits for the answer: there is no callback and, unlike with Post, no waiting
        // mark, so the login goes on whatever the gate says.
        HttpManager.SimplePost(Client.Config.MarkURL, form, null);
    }

    /// <summary>Signs in at the chosen server and starts the host with the player's document.</summary>
    public void DoLoginGameServer(Action<bool>? onDone)
    {
        MarkServer();
        Client.Ins.OpenTables();
        SignInAtServer(pack => OnLogin(pack, onDone));
        Client.DataPack.RegisterRPC("Friend.OnUpdatePosition", OnUpdatePosition);
    }

    /// <summary>
    /// Leaves the reply to the caller, so signing in doesn't have to start the host as OnLogin
    /// does. The entries of P go by position, and a UUID that is no whole number makes int.Parse
    /// throw.
    /// </summary>
    internal void SignInAtServer(Action<PackItem> onReply)
    {
        var config = Client.Config;
        var account = Client.Login.Info;
        Client.DataPack.InitPack();
        Client.DataPack.AddPack(new()
        {
            M = "System",
            A = "Login",
            P = [
                int.Parse(NowServer!.UUID, CultureInfo.InvariantCulture), account.UserID.ToString(CultureInfo.InvariantCulture),
                PackItem.Token, config.VersionCode, account.Channel, config.PType,
            ],
            CallBack = onReply,
        });
    }

    void OnLogin(PackItem pack, Action<bool>? onDone)
    {
        if (!pack.Success)
        {
            onDone?.Invoke(false);
            return;
        }
        // A login that succeeds without a document is treated as a failed start, which gets it the
        // same log entry and retry dialog.
        if (pack.Msg.Count == 0 || pack.Msg[0].GetObject() is not { } document)
        {
            OnStarted(new InvalidDataException("The server sent no document of the player"), onDone);
            return;
        }
        if (SavedPosition.Read(document["Player"].OptObject()["ID"].OptString()) is { } last)
            Client.Scene?.Foresee(last.Region); // it is built while the player's document is read
        Client.Ins.SetInfoJson(document);
        // The second entry is optional. AccountForm reads the channel from here, so later forms
        // carry the new one.
        if (pack.Msg.Count > 1) Client.Config.Channel = pack.Msg[1].OptString();
        Client.Ins.StartInit(fault => OnStarted(fault, onDone));
    }

    void OnStarted(Exception? fault, Action<bool>? onDone)
    {
        if (fault is not null)
        {
            Log.Exception("[Client] The start failed", fault);
            NoticeTip.Show(new(GameContent.TellUnwritable(fault) ?? "客户端初始化异常！", 1, "重试", () => StartAgain(onDone)));
            return;
        }
        // The names are copied before the list is emptied, and this happens only after success,
        // because StartAgain still needs the list.
        ServerNames.Clear();
        foreach (var server in ServerList) ServerNames[server.ID] = server.Name;
        ServerList.Clear();
        onDone?.Invoke(true);
        SDKManager.SubmitRoleData(RoleData.Get(2));
        Client.Login.LoginServer(0);
        Client.System.SyncAll();
    }

    // Resetting the host forgets the servers too, and they are still needed.
    void StartAgain(Action<bool>? onDone)
    {
        var last = LastServer;
        var chosen = NowServer;
        // This has to be a copy: Reset empties the list in place, and a mere reference would be
        // empty too.
        var servers = ServerList.ToArray();
        Client.Ins.Reset();
        LastServer = last;
        NowServer = chosen;
        ServerList.AddRange(servers);
        DoLoginGameServer(onDone);
    }

    static void OnUpdatePosition(JArray args)
    {
        if (args.Count > 0 && args[0].GetObject() is { } position) Client.EventMgr.Send(new PlayersMoved(position));
    }
}
