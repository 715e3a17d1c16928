using OrvPlugin.Cache;
using OrvPlugin.Http;
using OrvPlugin.ScriptHost;
using OrvPlugin.Security;

namespace GameClient;

public sealed partial class Client
{
    public static ModLua ModLua => Find<ModLua>();
}

/// <summary>
/// Keeps and runs the scripts that mend the game between two versions. Kept scripts run only after the service, reached
/// over a secured line, has compared their digests and sent the right text for every one that differs.
/// </summary>
public sealed class ModLua : ClientModule
{
    const string Folder = "Lua", Index = "Lua/Index", MainScript = "LuaScript/Main.lua";
    const int Version = 9;

    readonly Dictionary<int, LuaInfo> luaDict = [];
    bool hotfixed;
    int queries;

    /// <summary>The script of this number, or null.</summary>
    [NotASetting] public LuaInfo? this[int id] => luaDict.GetValueOrDefault(id);

    /// <summary>Runs the main script if it hasn't run yet, and asks for the scripts that mend the game.</summary>
    public void DoHotFix()
    {
        if (!hotfixed)
        {
            LuaApp.Ins.Init().Global!["LuaVersion"] = Version;
            LuaApp.Ins.DoFile(MainScript);
            hotfixed = true;
        }
        InitCacheLua();
        if (luaDict.Count > 0) LuaApp.PrepareHotfix(); // while the service answers
        QueryLua(null);
    }

    /// <summary>Reads the scripts kept from earlier.</summary>
    public void InitCacheLua()
    {
        if (!CacheFile.IsFileExist(Index)) return;
        try
        {
            if (!CacheFile.Read(Index, out string? text)) throw new IOException($"{Index} can't be read");
            foreach (var script in JToken.Parse(DESUtil.DefaultDecrypt(text!))!.AsObject())
                AddLua(int.Parse(script.Name!), script.AsString());
        }
        catch (Exception fault)
        {
            Log.Exception("[Lua] The kept scripts are damaged", fault);
            Log.Error("Load local lua index failed! Clear all local cache.");
            CacheFile.DeleteDir(Folder);
        }
    }

    /// <summary>
    /// Asks the service which scripts are new, changed or withdrawn, and runs those that haven't run. Says at the end whether it answered.
    /// </summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public void QueryLua(Action<bool>? onDone)
    {
        var held = new JObject();
        foreach (var script in luaDict.Values) held[script.ID.ToString()] = script.MD5;
        var config = Client.Config;
        string data = held.ToString()!;
        Log.Info(
            $"[Client] DoHotfixGate URL={config.HotfixURL} osID={config.Platform} access={config.Channel} vID={config.VersionCode} "
                + $"data={data}");
        int query = ++queries;
        HttpManager.SimplePost(config.HotfixURL, new()
        {
            { "access", config.Channel }, { "osID", config.Platform }, { "vID", config.VersionCode }, { "data", data }
        }, (error, reply) =>
        {
            // A logout meanwhile has asked again, and scripts mustn't run twice.
            bool isAnswered = string.IsNullOrEmpty(error) && query == queries;
            if (isAnswered) OnReply(reply.Text);
            onDone?.Invoke(isAnswered);
        });
    }

    /// <summary>Takes new texts in and drops scripts that have none any more.</summary>
    public void UpdateLuaList(JObject luaList)
    {
        bool isChanged = false;
        foreach (var script in luaList)
        {
            int id = int.Parse(script.Name!);
            isChanged |= script.IsString ? AddLua(id, script.AsString()) : RemoveLua(id);
        }
        if (isChanged) SaveIndex();
    }

    public bool AddLua(int id, string luaStr)
    {
        if (this[id]?.Lua == luaStr) return true; // it may have run already
        if (luaDict.ContainsKey(id)) RemoveLua(id);
        luaDict.Add(id, new(id, luaStr));
        return true;
    }

    public bool RemoveLua(int id)
    {
        if (luaDict.Remove(id, out var script))
        {
            script.Destroy();
            return true;
        }
        Log.Error($"RemoveLua id={id} not exists!");
        return false;
    }

    /// <summary>Keeps the scripts for the next start.</summary>
    public void SaveIndex()
    {
        var index = new JObject();
        foreach (var script in luaDict.Values) index[script.ID.ToString()] = script.Lua;
        CacheFile.Save(Index, DESUtil.DefaultEncrypt(index.ToString()!));
    }

    /// <summary>Ends all scripts and begins anew, so that nothing of one player's game reaches the next.</summary>
    public override void ResetData()
    {
        if (LuaApp.Ins.Inited) LuaApp.Ins.DoString("if ReleaseHotfix then ReleaseHotfix() end", "ReleaseHotfix");
        hotfixed = false;
        foreach (var script in luaDict.Values) script.Destroy();
        LuaApp.Ins.Destroy();
        DoHotFix();
    }

    protected override void OnCreate()
    {
        HostTypes.Open(typeof(ModLua).Assembly);
        LuaApp.Ins.Prepare();
    }

    protected override void OnFrame() => LuaApp.Ins.Tick();

    protected override void OnDestroy() => LuaApp.Ins.Destroy();

    void OnReply(string reply)
    {
        Log.Info($"[Client] DoHotfixGate Result={reply}");
        try
        {
            UpdateLuaList(JToken.Parse(reply)!.AsObject());
            if (luaDict.Count > 0) Client.Ins.ForgetTables(); // scripts may mend how they are read
            foreach (var script in luaDict.Values.ToArray()) script.ExecLua();
        }
        catch (Exception fault) { Log.Exception("[Lua] The service's answer can't be used", fault); }
    }
}
