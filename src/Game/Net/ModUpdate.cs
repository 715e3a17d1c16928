using OrvPlugin.Update;

namespace GameClient;

public sealed partial class Client
{
    public static ModUpdate Update => Find<ModUpdate>();
}

/// <summary>Brings the game up to date before every login and tells the player how far it is.</summary>
public sealed partial class ModUpdate : ClientModule
{
    bool isRunning, isTryToMainUpdate;
    int downloads;

    /// <summary>Follows the step instead of the login.</summary>
    [NotASetting] public Action<bool>? OnEndUpdate { get; private set; }

    /// <summary>The version as players see it; empty in builds without updates.</summary>
    public string CurrentVersion => Client.Ins.IgnoreUpdate ? "" : $"{Client.Config.Version}.{KnownPatch}";

    /// <summary>
    /// Looks for updates; at the end it calls back, or else opens the login. While it looks, another call changes nothing.
    /// </summary>
    public void DoUpdate(Action<bool>? onDone)
    {
        if (!isRunning) Begin(onDone);
    }

    // Where nobody has looked for updates, none is known.
    static int KnownPatch => Math.Max(0, UpdateManager.Ins.PatchVersionCode);

    protected override void OnEnable() => World.Get<AppEvents>().FocusChanged += OnFocusChanged;

    protected override void OnDisable() => World.Get<AppEvents>().FocusChanged -= OnFocusChanged;

    void Begin(Action<bool>? onDone)
    {
        var config = Client.Config;
        isRunning = true;
        isTryToMainUpdate = false;
        downloads = 0;
        OnEndUpdate = onDone;
        if (config.IgnoreUpdate)
        {
            config.IsInReview = false;
            Run(Pass());
            return;
        }
        UpdateUI.Show("正在检查服务器配置...", 0);
        Log.Info($"[Client] Check Update URL={config.UpdateURL}");
        UpdateManager.Ins.CheckUpdate(config.VersionCode, config.UpdateURL, new OrderedDictionary<string, object>
        {
            ["User"] = config.DeviceID, ["Platform"] = config.Platform, ["Access"] = config.Channel, ["MD5"] = config.PackMD5,
        }, this);
    }

    void TryAgain() => Begin(null);

    /// <summary>Makes ready, while the player still has to wait, what they will see and the game will need next.</summary>
    static void PrepareEntry()
    {
        Client.Ins.ReadAhead();
        var region = SavedPosition.LatestRegion;
        if (region != PortalEnum.None) Client.Scene?.Foresee(region);
    }

    // The player comes back from the page with the new version, perhaps without it.
    void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus && isTryToMainUpdate) Begin(OnEndUpdate);
    }

    IEnumerator<Wait> Pass()
    {
        UpdateUI.Show("正在进入游戏...", 1);
        PrepareEntry();
        yield return Wait.RealSeconds(1);
        Log.Info("[Client] Pass Update!");
        try { Client.ModLua.DoHotFix(); }
        // A script that fails mustn't keep players out.
        catch (Exception fault) { Log.Exception("[Client] The scripts that mend the game failed", fault); }
        isRunning = false;
        if (OnEndUpdate is { } next)
        {
            OnEndUpdate = null;
            next(true);
        }
        else Client.Login.InitLogin();
    }
}
