using System.Globalization;
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModMall Mall => Find<ModMall>();
}

public enum MallType { Privilege = 1, LuckyCat, One, Package }

/// <summary>The mall's three sections, and the tickers of two of them.</summary>
public sealed class ModMall : ClientModule
{
    /// <summary>The most lines of a ticker.</summary>
    public const int BROADCASTNUM = 30;

    const float CheckInterval = 2;

    public ModMall()
    {
        MallLuckyCat = new(NotifyMark);
        MallLuckyOne = new(NotifyMark);
        MallPackage = new(NotifyMark);
    }

    public NotifyMark NotifyMark { get; } = new();
    public MallLuckyCat MallLuckyCat { get; }
    public MallLuckyOne MallLuckyOne { get; }
    public MallPackage MallPackage { get; }

    /// <summary>The oldest first.</summary>
    public List<MallBroadcast> LuckCatBroadcastList { get; } = [];
    public List<MallBroadcast> LuckOneBroadcastList { get; } = [];

    public SystemFunc GetFunc() => Client.FuncMgr.GetFunc("Mall")!;

    public List<MallType> GetOpenMall()
    {
        List<MallType> open = [MallType.Package];
        if (MallLuckyCat.IsShow) open.Add(MallType.LuckyCat);
        if (MallLuckyOne.IsBegin) open.Add(MallType.One);
        return open;
    }

    /// <summary>What a section's ticker tells, the oldest first; nothing of an earlier round.</summary>
    public IEnumerable<MallBroadcast> TickerOf(MallType type)
    {
        long start = type == MallType.LuckyCat ? MallLuckyCat.ActivityInfo?.StartTime ?? 0 : MallLuckyOne.StartTime;
        return LinesOf(type).Where(line => line.timeStamp >= start);
    }

    /// <summary>Fetches a ticker's new lines; says whether the request succeeded and whether there were any.</summary>
    public void GetMallBroadcast(MallType type, int actID, Action<bool, bool>? onDone)
    {
        var ticker = LinesOf(type);
        bool hasNews = false;
        JArray asked = [(int)type, actID, Newest()];
        Client.DataPack.AskQuietly("Mall", "GetMallBroadcast", asked, isDone => onDone?.Invoke(isDone, hasNews), reply =>
        {
            long known = Newest(); // another request may have been answered meanwhile
            var news = reply[0].AsArray().ToList(line => new MallBroadcast(line.AsObject(), type)).FindAll(line => line.timeStamp > known);
            hasNews = news.Count > 0;
            ticker.AddRange(news);
            ticker.RemoveRange(0, Math.Max(0, ticker.Count - BROADCASTNUM));
        });

        long Newest() => ticker.Select(static line => line.timeStamp).DefaultIfEmpty().Max();
    }

    public override void Sync()
    {
        MallPackage.GetPackageInfo(null, isQuiet: true);
        MallLuckyOne.Sync();
    }

    public override void InitData(DbAccess db)
    {
        MallLuckyCat.InitInfo(db.ReadFullTable("MallCat"));
        MallLuckyOne.OpenRoad();
        MallPackage.OpenRoad();
        NotifyMark.SetParentNotify(Client.System.NotifyMarkTopToolBar);
    }

    public override void InitInfo(JObject json)
    {
        MallPackage.InitInfo();
        Client.Timer.AddUpdateTimer(CheckInterval, CheckNotify);
    }

    public override void OnNewDay() => Sync();

    // Only at the logout: a player's document that comes anew holds nothing of the mall, which may be open.
    public override void ResetData()
    {
        MallPackage.Forget();
        MallLuckyOne.Forget();
        MallLuckyCat.NotifyMark.ChangeNotify(false);
        LuckCatBroadcastList.Clear();
        LuckOneBroadcastList.Clear();
    }

    /// <summary>Fetches the ranking of a section; null when that fails.</summary>
    internal static void GetRank(MallType type, string action, JArray? parameters, Action<bool, List<IPlayerLeader>?> onDone)
    {
        List<IPlayerLeader>? rows = null;
        Client.DataPack.Ask("Mall", action, parameters, isDone => onDone(isDone, rows), reply =>
            rows = reply[0].AsArray().ToList<IPlayerLeader>(json => MallRankInfo.From(json.AsObject(), type)));
    }

    List<MallBroadcast> LinesOf(MallType type) => type == MallType.LuckyCat ? LuckCatBroadcastList : LuckOneBroadcastList;

    // Offers begin and end with the clock, and what is free may wait for a VIP level or a new day.
    void CheckNotify()
    {
        MallLuckyCat.CheckNotify();
        MallLuckyOne.CheckNotify();
        MallPackage.CheckNotify();
    }
}

/// <summary>A line of a ticker: somebody has won gems or bought shares.</summary>
public sealed class MallBroadcast(JObject json, MallType section)
{
    public MallType type => section;

    public string nickname { get; } = UIData.StrColorLightGreen
        + (json["Nickname"].GetString() is { Length: > 0 } name ? Label.Escape(name) : "游客") + UIData.StrColorEnd
        + (section == MallType.One ? "购买了" : "获得了");

    public int amount { get; } = json["Amount"].AsInt();
    public long timeStamp { get; } = json["Time"].AsLong();
}

/// <summary>A player in the ranking of the lucky cat or the snatch.</summary>
public sealed class MallRankInfo : LeaderInfo
{
    public MallType Type { get; private init; }
    public int Count { get; private init; }

    public override string RankingText =>
        (Type == MallType.One ? "购买份数：" : "总共获得元宝：") + Count.ToString("#,0", CultureInfo.InvariantCulture);

    public static MallRankInfo From(JObject json, MallType type)
    {
        var row = new MallRankInfo { Type = type, Count = json[type == MallType.One ? "BuyCount" : "TotalCount"].OptInt(0) };
        row.InitInfo(json);
        return row;
    }
}
