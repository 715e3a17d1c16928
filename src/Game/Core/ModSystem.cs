namespace GameClient;

public sealed partial class Client
{
    public static ModSystem System => Find<ModSystem>();
}

/// <summary>What became of a gift code.</summary>
public enum RewardCodeState { Success, NotExist, UsedOut, AlreadyUsed, Limited }

/// <summary>The server's clock, the change of day and week, and the table of small settings in the game data.</summary>
public sealed class ModSystem : ClientModule
{
    public const int OneDayTimeSeconds = 86400;

    /// <summary>The server's time in seconds; <see cref="DateTimeExt"/> makes dates of it.</summary>
    public long NowTimeStamp => throw new NotImplementedException();

    public DateTime NowTime => throw new NotImplementedException();
    public int CurrentYear => throw new NotImplementedException();
    public int CurrentMonth => throw new NotImplementedException();
    public int CurrentDay => throw new NotImplementedException();

    /// <summary>The time of the last Monday at 00:00.</summary>
    public long WeekStart => throw new NotImplementedException();

    /// <summary>How many seconds of this week are over.</summary>
    public int TicksSiceWeek => throw new NotImplementedException();

    /// <summary>When the player first came in on this game day.</summary>
    [NotASetting] public long LoginTime { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>What features count by the day; each keeps its own members here.</summary>
    public JObject DailyValue => throw new NotImplementedException();

    /// <summary>What features count by the week.</summary>
    public JObject WeeklyValue => throw new NotImplementedException();

    public int DaytimeLineHour => throw new NotImplementedException();
    public int QueryActivityDelay => throw new NotImplementedException();
    public int PauseTimeToLogout => throw new NotImplementedException();
    public string FeedBackUrl => throw new NotImplementedException();

    /// <summary>The red dots of the main screen, under which features hang their own.</summary>
    public NotifyMark NotifyMarkRoot => throw new NotImplementedException();
    public NotifyMark NotifyMarkRightToolBar => throw new NotImplementedException();
    public NotifyMark NotifyMarkTopToolBar => throw new NotImplementedException();

    /// <summary>A small setting of the game data, such as "Stamina.LimitValue"; empty when there is none.</summary>
    public string GetMiscValue(string key) => throw new NotImplementedException();

    /// <summary>The same as a number or text; 0 when it can't be read.</summary>
    public T GetMiscValue<T>(string key) => throw new NotImplementedException();

    /// <summary>Asks the server for its time.</summary>
    public void SyncTime(Action<bool>? onDone = null) => throw new NotImplementedException();

    /// <summary>Brings everything up to date that the player's document doesn't hold.</summary>
    public void SyncAll(Action<bool>? onDone = null) => throw new NotImplementedException();

    /// <summary>Redeems a gift code.</summary>
    public void UseRewardCode(string code, Action<bool, RewardCodeState, List<RewardItemInfo>?> onDone) => throw new NotImplementedException();

    /// <summary>Reports that the game was started on this device.</summary>
    public void DeviceActive() => throw new NotImplementedException();

    public SystemFunc? GetFeedBackFunc() => throw new NotImplementedException();
    public SystemFunc? GetRewardCodeFunc() => throw new NotImplementedException();
    public SystemFunc? GetUserCenterFunc() => throw new NotImplementedException();
}
