using System.Globalization;

namespace GameClient;

/// <summary>The days of the week, numbered like them.</summary>
public enum GuildAcrossFightStage { InitFight1 = 1, InitFight2, AgainFight1, AgainFight2, AgainFight3, FinalFight, RestDay }

/// <summary>The stretches of days that are ranked together.</summary>
public enum GuildAcrossPromotionStage { InitFight = 1, AgainFight, FinalFight }

public enum GuildAcrossFightTimeState { WaitForSignUp, DuringSignUp, WaitForFight, DuringFight, RestTime }
public enum GuildAcrossFightState { UnSignUp, Limited, CanEnter, Obsolete }

public partial class GuildInfo
{
    /// <summary>Only that of the player's own guild is ever filled.</summary>
    public GuildAcrossFight GuildAcrossFight => field ??= new(this);
}

/// <summary>The weekly fight between guilds as the player sees it, and what they may do in it at this moment.</summary>
public sealed partial class GuildAcrossFight(GuildInfo guild)
{
    public const string PlayedKey = "GuildAcrossPlayed";

    public GuildAcrossFightInfo GuildAcrossFightInfo => field ??= new(this);
    public TeamInfo BattleTeam => GuildAcrossFightInfo.BattleTeam;

    /// <summary>Today as the realm has last named it.</summary>
    public GuildAcrossFightStage NowStage { get; private set; } = GuildAcrossFightStage.RestDay;

    /// <summary>Whether the guild is out for the rest of the week.</summary>
    public bool IsObsolete { get; private set; }

    /// <summary>The player's wins of the day and score of the stage.</summary>
    public int WinCount { get; private set; }
    public int MyScore { get; private set; }
    public long SignUpTime { get; private set; }

    public List<GuildPlayer> JoinedPlayers { get; private set; } = [];

    /// <summary>The guilds that take part, or their ranking: whichever was fetched last.</summary>
    public List<GuildAcrossLeaderInfo> GuildLeaders { get; private set; } = [];
    public List<IPlayerLeader> PlayerLeaders { get; private set; } = [];

    /// <summary>The stage whose ranking these are; none while the guilds are those that take part.</summary>
    public GuildAcrossPromotionStage RankedStage { get; private set; }

    /// <summary>The newest first.</summary>
    public List<GuildAcrossFightLog> FightLogs { get; } = [];
    public List<GuildAcrossFightLog> MyFightLogs { get; } = [];

    public int PlayLimit => Setting<int>("PlayLimit");
    public int AgainShortlist => Setting<int>("AgainShortlist");
    public int FinalShortlist => Setting<int>("FinalShortlist");

    /// <summary>Times of the day such as "20:05".</summary>
    public string SignUpStartTime => Setting<string>("SignUpStartTime");
    public string SignUpDeadline => Setting<string>("SignUpDeadline");
    public string FightStartTime => Setting<string>("FightStartTime");
    public string FightEndTime => Setting<string>("FightEndTime");

    public long SignUpStartTimestamp => DateTimeExt.GetTimestampFromString(SignUpStartTime);
    public long SignUpDeadlineTimestamp => DateTimeExt.GetTimestampFromString(SignUpDeadline);
    public long FightStartTimeTimestamp => DateTimeExt.GetTimestampFromString(FightStartTime);
    public long FightEndTimeTimestamp => DateTimeExt.GetTimestampFromString(FightEndTime);

    public int TodayPlayedTimes
    {
        get => Client.System.DailyValue[PlayedKey].OptInt(0);
        set => Client.System.DailyValue[PlayedKey] = value;
    }

    public int RemainPlayTimes => Math.Max(0, PlayLimit - TodayPlayedTimes);
    public string WinRateText => RateOf(WinCount, TodayPlayedTimes);

    public GuildAcrossPromotionStage NowPromotionStage => PromotionStageOn(Client.System.NowTime.GetDayOfWeek());
    public GuildAcrossFightData? TodayFightData => Client.Guild.GetTodayFightData(NowStage);
    public bool CanEnter => GetEnterState() == GuildAcrossFightState.CanEnter;

    /// <summary>Whether this is the time for rankings rather than for those who take part.</summary>
    public bool IsRanked => GetTimeState() is GuildAcrossFightTimeState.DuringFight or GuildAcrossFightTimeState.RestTime;

    /// <summary>Which guild leads once the day's battles are over; null until that was fetched.</summary>
    public GuildAcrossLeaderInfo? Leader { get; private set; }

    /// <summary>Whether the day's battles are over and reckoned, so that it is known which guilds go on.</summary>
    public bool IsOver => NowStage != GuildAcrossFightStage.RestDay
        && Client.System.NowTimeStamp > FightEndTimeTimestamp + Setting<int>("GraceTime");

    /// <summary>Whether only the best guilds of these days fight on tomorrow.</summary>
    public bool EndsStage => NowPromotionStage != PromotionStageOn(Client.System.NowTime.GetDayOfWeek() + 1);

    /// <summary>Whether it is too late to sign up today, and the player hasn't.</summary>
    public bool HasMissedToday => GetEnterState() == GuildAcrossFightState.UnSignUp
        && GetTimeState() is GuildAcrossFightTimeState.WaitForFight or GuildAcrossFightTimeState.DuringFight;

    /// <summary>Whether the player could sign up or fight right now.</summary>
    public bool IsCalling => (GetTimeState(), GetEnterState())
        is (GuildAcrossFightTimeState.DuringSignUp, GuildAcrossFightState.UnSignUp)
        or (GuildAcrossFightTimeState.DuringFight, GuildAcrossFightState.CanEnter);

    /// <param name="weekday">1 for Monday.</param>
    public static GuildAcrossPromotionStage PromotionStageOn(int weekday) => weekday switch
    {
        4 or 5 => GuildAcrossPromotionStage.AgainFight,
        6 => GuildAcrossPromotionStage.FinalFight,
        _ => GuildAcrossPromotionStage.InitFight,
    };

    public GuildAcrossFightTimeState GetTimeState() => Client.System.NowTimeStamp switch
    {
        var now when StageAt(now) == GuildAcrossFightStage.RestDay => GuildAcrossFightTimeState.RestTime,
        var now when now < SignUpStartTimestamp => GuildAcrossFightTimeState.WaitForSignUp,
        var now when now < SignUpDeadlineTimestamp => GuildAcrossFightTimeState.DuringSignUp,
        var now when now < FightStartTimeTimestamp => GuildAcrossFightTimeState.WaitForFight,
        var now when now < FightEndTimeTimestamp => GuildAcrossFightTimeState.DuringFight,
        _ => GuildAcrossFightTimeState.WaitForSignUp,
    };

    /// <summary>Whatever the time is.</summary>
    public GuildAcrossFightState GetEnterState() =>
        IsObsolete ? GuildAcrossFightState.Obsolete
        : BattleTeam.ActualCount == 0 ? GuildAcrossFightState.UnSignUp
        : RemainPlayTimes > 0 ? GuildAcrossFightState.CanEnter : GuildAcrossFightState.Limited;

    /// <summary>The player's heroes who may go today.</summary>
    public List<HeroInfo> GetAvailableHeros() =>
        Client.Me.GetMyHeros().FindAll(hero => GuildAcrossFightData.Admits(TodayFightData?.HeroType ?? 0, hero.Data.HeroType));

    public void SetBattleTeam(TeamInfo? team) => team?.ApplyTo(BattleTeam);

    public static GuildAcrossFightStage StageAt(long time) => (GuildAcrossFightStage)time.ToDateTime().GetDayOfWeek();

    internal static string RateOf(int wins, int battles) =>
        battles == 0 ? "无" : ((double)wins / battles).ToString("0.00%", CultureInfo.InvariantCulture);

    static T Setting<T>(string key) where T : IParsable<T> => Client.System.GetMiscValue<T>($"GuildAcross.{key}")!;
}
