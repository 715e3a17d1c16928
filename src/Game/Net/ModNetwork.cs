using OrvPlugin.Http;

namespace GameClient;

public sealed partial class Client
{
    public static ModNetwork Network => Find<ModNetwork>();
}

/// <summary>The list of game servers, the choice among them and the way in. Also keeps the waiting mark that all requests share.</summary>
public sealed partial class ModNetwork : ClientModule
{
    bool limitQueryCount = true;
    int cycle;

    public List<ServerInfo> ServerList { get; } = [];

    /// <summary>The server where the player was last.</summary>
    [NotASetting] public ServerInfo? LastServer { get; set; }

    /// <summary>The chosen server.</summary>
    [NotASetting] public ServerInfo? NowServer { get; set; }

    /// <summary>The names of all servers by their ID.</summary>
    public Dictionary<string, string> ServerNames { get; } = [];

    /// <summary>Asks for the list of servers; without a callback the player goes on to the chosen one's door.</summary>
    public void QueryServer(Action<bool>? onDone = null)
    {
        var config = Client.Config;
        var form = AccountForm();
        if (limitQueryCount) form.Add("limit", 1);
        Log.Info($"[Client] DoQueryServer URL={config.GateURL} osID={config.Platform} access={Client.Login.Info.Channel} " +
            $"vID={config.VersionCode} limit={limitQueryCount}");
        limitQueryCount = false;
        Post(config.GateURL, form, (error, reply) =>
        {
            var outcome = error is null ? TakeServers(reply) : ErrorCode.NET_CONNECT_ERROR;
            ShowErrorDialog(outcome, Next, () => QueryServer(onDone));

            void Next()
            {
                if (onDone is null) GameNotice.Show(false);
                else onDone(outcome);
            }
        });
    }

    /// <summary>Chooses a server by its place in the list.</summary>
    public void SelectServer(int index)
    {
        NowServer = ServerList.Find(s => s.Index == index);
        if (NowServer is null) Log.Error("[Client] Game server is NULL!");
        else Log.Info($"[Client] Game server url = {NowServer.URL}");
    }

    /// <summary>Forgets the servers, and what was asked of the gate.</summary>
    public void Reset()
    {
        ServerList.Clear();
        LastServer = NowServer = null;
        waitingCount = 0;
        limitQueryCount = true;
        cycle++;
    }

    /// <summary>What every form for the gate begins with.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    internal static HttpForm AccountForm()
    {
        var config = Client.Config;
        var account = Client.Login.Info;
        return new()
        {
            { "userID", account.UserID }, { "token", account.Token }, { "osID", config.Platform }, { "access", config.Channel },
            { "vID", config.VersionCode },
        };
    }

    /// <summary>Posts a form while the player waits. An answer from before a logout belongs to nobody any more.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    internal void Post(string url, HttpForm form, Action<string?, string> onReply)
    {
        int asked = cycle;
        ShowWaiting();
        HttpManager.SimplePost(url, form, (error, transfer) =>
        {
            if (asked != cycle) return;
            CloseWaiting();
            onReply(error, transfer.Text);
        });
    }

    [OrvPlugin.ScriptHost.NotForScripts]
    ErrorCode TakeServers(string reply)
    {
        Log.Info($"[Client] DoQueryServer Result={reply}");
        if (JObject.OptParse(reply, null) is not { } json) return ErrorCode.NET_MSG_ERROR;
        int code = json["code"].OptInt(-1);
        if (code != 0) return new(code, json["error"].OptObject());
        try
        {
            var result = json["result"].AsObject();
            MeetServices(result);
            ServerList.Clear();
            foreach (var server in result["servers"].AsArray()) ServerList.Add(ServerInfo.Read(server.AsObject(), ServerList.Count));
            LastServer = ServerList.FindLast(s => s.ID == result["last"].OptString()) ?? ServerList.LastOrDefault();
            if (LastServer is not null) SelectServer(LastServer.Index);
            Client.Notice.Init(result["notice"].AsObject());
            return ErrorCode.SUCCESS;
        }
        catch (JsonException fault)
        {
            Log.Exception("[Client] The list of servers is malformed", fault);
            return ErrorCode.NET_MSG_ERROR;
        }
    }

    // Read from the reply itself: whatever is made of it, a script may have mended.
    [OrvPlugin.ScriptHost.NotForScripts]
    static void MeetServices(JObject result)
    {
        foreach (var server in result["servers"].AsArray())
            KnownServices.Add($"wss://{server["ip"].OptString()}:{server["port"].OptString()}");
        KnownServices.Add(result["notice"].OptObject()["url"].OptString());
    }
}
