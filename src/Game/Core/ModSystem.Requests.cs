using Game;
using OrvPlugin.Http;
using OrvPlugin.Pack;

namespace GameClient;

/// <summary>What became of a gift code.</summary>
public enum RewardCodeState { Success, NotExist, UsedOut, AlreadyUsed, Limited }

// What the system asks of the services, and what happens when the player comes back after a while.
public sealed partial class ModSystem
{
    // The modules that ask first, in this order, for what isn't in the player's document. Nobody waits for the others.
    static readonly Type[] syncOrder =
    [
        typeof(ModSignIn), typeof(ModAltar), typeof(ModShop), typeof(ModMailbox), typeof(ModGuild), typeof(ModActivity),
        typeof(ModCarnival), typeof(ModLimitHero), typeof(ModFriend), typeof(ModChat), typeof(ModActivityShop), typeof(ModMall),
        typeof(ModHeroComment),
    ];

    long? pausedSince;

    /// <summary>The gift codes that have turned out to be used by the player since the login.</summary>
    public HashSet<string> UsedRewardCodes { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Asks the server for its time.</summary>
    public void SyncTime(Action<bool>? onDone = null)
    {
        isAskingTime = true;
        Client.DataPack.AddPack(new()
        {
            M = "System",
            A = "TimeStamp",
            NotShowWating = true,
            CallBack = TakeTime,
            OnDone = onDone,
        });
    }

    /// <summary>
    /// Brings everything up to date that the player's document doesn't hold: <see cref="ClientModule.Sync"/> of each feature.
    /// </summary>
    public void SyncAll(Action<bool>? onDone = null) => ModDataPack.Unasked(() =>
    {
        SyncTime();
        foreach (var module in syncOrder) Sync(module);
        Client.DataPack.AddCallBack(onDone);
        foreach (var module in Client.Ins.Modules)
            if (!syncOrder.Contains(module.GetType())) module.Sync();
        Client.DataPack.AddCallBack(static _ => Client.EventMgr.SendEvent(EventEnum.System_Synced, []));
    }, canWait: true);

    /// <summary>Redeems a gift code.</summary>
    public void UseRewardCode(string code, Action<bool, RewardCodeState, List<RewardItemInfo>?> onDone) => Client.DataPack.AddPack(new()
    {
        M = "System",
        A = "UseRewardCode",
        P = new() { code },
        CallBack = pack => OnRewardCode(pack, onDone),
    });

    /// <summary>Reports that the game was started on this device.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public void DeviceActive()
    {
        var config = Client.Config;
        var form = new HttpForm
        {
            { "access", config.Channel }, { "ptype", config.PType }, { "spID", config.SubPackID },
            { "dvID", config.DeviceID }, { "osID", config.Platform }, { "vID", config.VersionCode },
        };
        HttpManager.SimplePost(config.DeviceURL, form, static (error, _) =>
        {
            if (error is not null) Log.Error($"Device active error : {error}");
        });
    }

    protected override void OnCreate()
    {
        World.Get<AppEvents>().Paused += OnPaused;
        World.Get<AppEvents>().Resumed += OnResumed;
    }

    protected override void OnDestroy()
    {
        World.Get<AppEvents>().Paused -= OnPaused;
        World.Get<AppEvents>().Resumed -= OnResumed;
    }

    void TakeTime(PackItem pack)
    {
        isAskingTime = false;
        if (pack.Success) timeOffset = pack.Msg[0].AsLong() - DeviceTimeStamp;
        bool isSentAway = pack.RetCode.Type == ErrorCodeType.Logout; // whatever the player does next leads to the login
        if (pack.Success || isSentAway) hasLeapt = false;
    }

    void OnPaused() => pausedSince = Client.IsInited ? NowTimeStamp : null;

    void OnResumed()
    {
        if (!Client.IsInited) return;
        Log.Info("SyncTime");
        SyncTime();
        ModDataPack.Unasked(static () =>
        {
            Sync(typeof(ModMailbox));
            Sync(typeof(ModIAP));
        });
        int longest = PauseTimeToLogout;
        if (longest > 0 && NowTimeStamp - pausedSince >= longest)
            ModDataPack.Await(static () => GameManager.ins?.Settle(), static _ => Client.Login.Logout());
        pausedSince = null;
    }

    static void Sync(Type moduleClass)
    {
        foreach (var module in Client.Ins.Modules)
            if (module.GetType() == moduleClass) module.Sync();
    }

    void OnRewardCode(PackItem pack, Action<bool, RewardCodeState, List<RewardItemInfo>?> onDone)
    {
        if (!pack.Success)
        {
            onDone(false, RewardCodeState.NotExist, null);
            return;
        }
        var reply = ServerReply.Read<RewardCodeReply>(pack.Msg);
        if (reply.State is RewardCodeState.Success or RewardCodeState.AlreadyUsed) UsedRewardCodes.Add(pack.P![0].AsString());
        List<RewardItemInfo> rewards = reply.State == RewardCodeState.Success ? Client.Bag.Receive(reply.Rewards!, reply.Rows) : [];
        Client.EventMgr.SendEvent(EventEnum.System_UseRewardCode, []);
        onDone(true, reply.State, rewards);
    }
}
