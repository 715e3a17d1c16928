using OrvPlugin.OrvGameCenter;
using OrvPlugin.Update;

namespace Shell;

/// <summary>Something that a game counts. Each game lists its own: <c>public static readonly StatEvent Start = new("开局");</c></summary>
public sealed class StatEvent(string id)
{
    /// <summary>Reports it: <c>Trigger(("times", 3), ("mode", mode))</c>.</summary>
    public void Trigger(params (string Name, object? Value)[] pairs) => Host.Analytcs.Event(id, pairs);
}

/// <summary>Introduces game and player to the game service, and reports what is counted.</summary>
public sealed class AnalytcsModule : BaseModule
{
    readonly ClientConfig config = Host.Config;

    public override void Init(Action cb)
    {
        var native = Host.Native;
        OrvGameCenter.BASE_URL = Client.Config.GameCenterURL;
        OrvGameCenter.OnConfigInited += config.UpdateServerConfig;
        string version = $"{config.VersionCode}.{UpdateManager.Ins.PatchVersionCode}";
        OrvGameCenter.Init(new(config.OrvGameAppID, native.GetDeviceID(), native.GetPkgType(), version, native.GetDeviceInfo()));
        OrvGameCenter.SetAccount($"{Client.Login.Info.UserID}", "none", Client.Login.Info.Token); // purchases belong to the account
        cb();
    }

    /// <summary>Numbers stay numbers, and all else becomes a text.</summary>
    public void Event(string id, params (string Name, object? Value)[] pairs)
    {
        var parameters = new JObject();
        foreach (var (name, value) in pairs)
            parameters[name] = value switch
            {
                sbyte or byte or short or ushort or int or uint or long => (JToken)Convert.ToInt64(value),
                ulong or float or double or decimal => (JToken)Convert.ToDouble(value),
                _ => (JToken)$"{value}",
            };
        Host.Native.ReportEvent(id, parameters);
    }

    protected override void Destroy() => OrvGameCenter.OnConfigInited -= config.UpdateServerConfig;
}
