using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>One opening of the world boss's seal, which comes again each week. Its times are seconds since Monday 00:00.</summary>
public class WorldBossInfo(WorldBossData data) : BossInfo(data)
{
    const int Minute = 60, Hour = 3600, Day = ModSystem.OneDayTimeSeconds, Week = 7 * Day;

    static readonly BossEvents events = new(EventEnum.Game_WorldBoss_OnDamageChange, EventEnum.Game_WorldBoss_OnRankingChange,
        EventEnum.Game_WorldBoss_OnLeaderChange, EventEnum.Game_WorldBoss_Update, EventEnum.Game_WorldBoss_GemRevive);

    public WorldBossInfo(WorldBossData data, SqlReader row) : this(data)
    {
        ID = row.GetValue<int>("ID");
        OpenTime = Read("OpenTime");
        CloseTime = Read("CloseTime");

        long Read(string column) => TimeInWeek(row.GetValue<int>("OpenDate"), row.GetValue<string>(column));
    }

    public new WorldBossData Data => (WorldBossData)base.Data;

    public override ModBoss Mod => Client.WorldBoss;
    public override BossEvents Events => events;
    public override JArray Address => [ID];

    /// <summary>Its neighbours in the week; null at either end.</summary>
    public WorldBossInfo? PrevField { get; set; }
    public WorldBossInfo? NextField { get; set; }

    /// <summary>1 for Monday.</summary>
    public int OpenDate => (int)(OpenTime / Day) + 1;
    public int OpenHour => (int)(OpenTime % Day / Hour);
    public int OpenMin => (int)(OpenTime % Hour / Minute);
    public int CloseHour => (int)(CloseTime % Day / Hour);
    public int CloseMin => (int)(CloseTime % Hour / Minute);

    /// <summary>Below 0 once it has closed in this week.</summary>
    public override int TimeBeforeOpen => IsOpening ? 0 : (int)(OpenTime - Clock);

    /// <summary>Its present or next opening by the server's clock, which may be that of the next week.</summary>
    public (long Start, long End) NextTimes
    {
        get
        {
            long monday = Client.System.WeekStart;
            if (Client.System.NowTimeStamp >= monday + CloseTime) monday += Week;
            return (monday + OpenTime, monday + CloseTime);
        }
    }

    /// <summary>The seconds until it closes if it is open, and else until it opens.</summary>
    public long Countdown => (IsOpening ? NextTimes.End : NextTimes.Start) - Client.System.NowTimeStamp;

    protected override GameMode Mode => GameMode.WorldBoss;
    protected override long Clock => Client.System.TicksSiceWeek;

    /// <summary>Reads "20:30" on a day of the week.</summary>
    public static long TimeInWeek(int date, string time) => time.Numbers<int>(':') is [var h, var m]
        ? TimeInWeek(date, h, m) : throw new FormatException($"\"{time}\" has to be hours and minutes, such as 20:30");

    public void SetOpenTime(int date, int h, int m) => OpenTime = TimeInWeek(date, h, m);
    public void SetCloseTime(int date, int h, int m) => CloseTime = TimeInWeek(date, h, m);

    protected override void ReadField(JToken field) => TotalDamage = field.AsLong();

    protected override void OnStarted() => Client.EventMgr.SendEvent(EventEnum.Task_ChallengeWorldBoss, []);

    protected override void LoadRoom()
    {
        Data.MapID = ID;
        base.LoadRoom();
        Client.EventMgr.Send(new WorldBossEntered(ID));
    }

    static long TimeInWeek(int date, int h, int m) => (date - 1) * Day + h * Hour + m * Minute;
}
