namespace GameClient;

/// <summary>What screens compare after the player has risen a level.</summary>
public sealed class PlayerLevelState
{
    public int Level { get; init; }
    public int NowStamina { get; init; }
    public int MaxStamina { get; init; }
    public int MaxHeroLevel { get; init; }

    /// <summary>How many heroes grow on as soon as they may.</summary>
    public int FullHeroes { get; init; }
}

/// <summary>The player's own state, where everything they have begins.</summary>
public sealed partial class MeInfo : PlayerInfo
{
    PlayerLevelState? oldState;
    int stateCount;

    /// <summary>Hears the player before and after a group of changes that raised the level.</summary>
    public event Action<PlayerLevelState, PlayerLevelState>? OnUpgrade;

    public SpecialCard MonthCard { get; private set; } = new(new());
    public SpecialCard ExtremeCard { get; private set; } = new(new());
    public SpecialCard StaminaCard { get; private set; } = new(new());
    public Stamina Stamina { get; private set; } = new(0, 0, 0);

    /// <summary>Which VIP packages the player has had, by their levels.</summary>
    public Dictionary<int, bool> VIPPackageState { get; } = [];

    /// <summary>The place of the player's treasure.</summary>
    public int posID { get; set; }
    public RewardBoxPos? TreasurePos => Client.Treasure.RewardPos.GetValueOrDefault(posID) is { Use: PlaceUse.Map } site ? site : null;

    /// <summary>How many messages to other servers are left: those of the day, and one for each horn.</summary>
    public int CrossServerAvailableTime =>
        Math.Max(0, VIPLevel.Data.CrossChatTime - Client.System.DailyValue["AcrossChatTimes"].OptInt(0))
            + (Client.Item[CrossServerChat.HornID]?.NowAmount ?? 0);

    public PlayerLevelState DumpState() => new()
    {
        Level = Level, NowStamina = Stamina.NowValue, MaxStamina = Stamina.MaxValue, MaxHeroLevel = MaxHeroLevel,
        FullHeroes = GetHeroEnumerator().Count(static hero => hero.Level.IsMaxExp),
    };

    /// <summary>Begins and ends a group of changes, so that a level-up is shown once. Groups may lie in groups.</summary>
    public void BeforeAddExp()
    {
        if (stateCount == 0) oldState = DumpState();
        stateCount++;
    }

    public void AfterAddExp()
    {
        if (stateCount == 0 || --stateCount > 0) return;
        var old = oldState!;
        var now = DumpState();
        oldState = null;
        if (old.Level != now.Level) OnUpgrade?.Invoke(old, now);
    }

    /// <summary>Hears that the player has reached level 100; nothing comes of it.</summary>
    public void FullLevel(Action<bool>? onDone) { }
}
