using System.Globalization;
using NLua;
using OrvPlugin.ScriptHost;

namespace GameClient;

public enum ActivityState { Before, Started, Ended }

public enum ActivityTimeType { Normal, Short }

/// <summary>What activities and carnivals share: when they are listed, when they run, their words and their script.</summary>
/// <param name="json">The server's description; a malformed one throws.</param>
public abstract class ActivityInfoBase(JObject json) : ICatalogueEntry
{
    const string NameForScripts = "CurrentActivityInfo";

    public int ID { get; } = json["ID"].AsInt();
    public int Version { get; } = json["Version"].AsInt();
    public string Title { get; } = json["Title"].AsString();

    /// <summary>Its script may rewrite it.</summary>
    public string Detail { get; set; } = json["Detail"].OptString();

    /// <summary>When it is listed, and when it runs. An end of 0 never comes.</summary>
    public long ShowTimeBegin { get; } = json["ShowTimeBegin"].AsLong();
    public long ShowTimeEnd { get; } = json["ShowTimeEnd"].AsLong();
    public long StartTime { get; } = json["StartTime"].AsLong();
    public long EndTime { get; } = json["EndTime"].AsLong();

    public string Lua { get; } = json["Lua"].OptString();

    /// <summary>What the script has returned, if that is a table.</summary>
    public LuaTable? LuaScript { get; private set; }

    public bool IsRead { get; protected set; } = json["IsRead"].OptBool(false);
    public NotifyMark NotifyMark { get; } = new();

    public virtual bool IsShow => ShowTimeBegin <= Now && (IsForever || Now < ShowTimeEnd);
    public bool IsForever => ShowTimeEnd == 0;
    public bool IsBegin => GetState() == ActivityState.Started;

    public ActivityState GetState() =>
        Now < StartTime ? ActivityState.Before : EndTime != 0 && Now >= EndTime ? ActivityState.Ended : ActivityState.Started;

    public string GetTimeDesc(ActivityTimeType type) => DescribeTimes(StartTime, EndTime, type);

    public static string DescribeTimes(long start, long end, ActivityTimeType type)
    {
        var (format, gap) = type == ActivityTimeType.Short ? ("M月d日HH时", "") : ("yyyy-M-d HH:mm", " ");
        return end == 0 ? $"{Write(start)}{gap}开始" : $"{Write(start)}{gap}至{gap}{Write(end)}";

        string Write(long time) => time.ToDateTime().ToString(format, CultureInfo.InvariantCulture);
    }

    /// <summary>How long until it begins or ends, such as "3天后结束".</summary>
    public string GetStateDesc() => GetState() switch
    {
        ActivityState.Before => Within(StartTime - Now) + "开始",
        ActivityState.Ended => "已结束",
        _ => EndTime == 0 ? "长期有效" : Within(EndTime - Now) + "结束",
    };

    public LuaComponent? GetLuaComponent() => LuaApp.Ins.Inited ? LuaScript?["Com"] as LuaComponent : null;

    public virtual void Drop()
    {
        GetLuaComponent()?.Destroy();
        LuaScript = null;
        NotifyMark.Reset();
    }

    protected static long Now => Client.System.NowTimeStamp;

    /// <summary>Runs its script, which finds this record under a global name meanwhile.</summary>
    protected void ExecLua()
    {
        if (Lua == "" || LuaApp.Ins.Global is not { } globals) return;
        globals[NameForScripts] = this;
        LuaScript = LuaApp.Ins.DoString(Lua, $"Activity:{ID}") as LuaTable;
        globals[NameForScripts] = null;
    }

    static string Within(long seconds)
    {
        var left = TimeSpan.FromSeconds(seconds);
        if (left.Days > 0) return $"{left.Days}天后";
        if (left.Hours > 0) return $"{left.Hours}小时后";
        return left.Minutes > 0 ? $"{left.Minutes}分钟后" : "即将";
    }
}
