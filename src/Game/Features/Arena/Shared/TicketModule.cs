namespace GameClient;

public enum ArenaEnterState { BuyTicketLimited, Limited, InCD, CanEnter }
public enum BuyArenaTicketState { HasRemainPlayTimes, Limited, NoGem, CanReset }

/// <summary>Under which names game and realm keep the fights of one arena.</summary>
/// <param name="Feature">Its row in "SystemFunc", and the module word of its requests.</param>
/// <param name="Prefix">What its keys in "Misc" and most of the day's counters begin with.</param>
public sealed record ArenaKeys(string Feature, string Prefix)
{
    public string Played => $"{Prefix}_Played";
    public string Bought => $"{Feature}_BuyTicket";
    public string Resets => $"{Prefix}_ResetCD";

    /// <summary>The key of one of its values, or of a feature within it.</summary>
    public string this[string name] => $"{Prefix}.{name}";
}

/// <summary>The module of an arena with so many fights a day; a ticket brings as many again.</summary>
public abstract class TicketModule(ArenaKeys keys, EventEnum bought) : ClientModule, ITeamKeeper
{
    public int PlayLimit => Misc("PlayLimit");
    public int PlayInterval => Misc("PlayInterval");
    public int BuyTicketGemCost => Misc("BuyTicketGemCost");

    /// <summary>How many tickets the player's VIP level allows in a day.</summary>
    public abstract int LimitBuyTicket { get; }

    /// <summary>The fights begun since the day began or a ticket was bought.</summary>
    [NotASetting] public int TodayPlayedTimes { get => Today[Keys.Played].OptInt(0); set => Today[Keys.Played] = value; }
    public int TodayBuyTicket => Today[Keys.Bought].OptInt(0);

    public int RemainPlayTimes => Math.Max(0, PlayLimit - TodayPlayedTimes);

    /// <summary>Whether nobody can fight for now, as between two seasons.</summary>
    public virtual bool IsClosed => false;
    public bool CanEnter => GetEnterState() == ArenaEnterState.CanEnter;

    public IEnumerable<TeamInfo?> TeamsOfToday => HasFights ? Challengers : [];

    public void FetchTeams()
    {
        if (HasFights) FetchChallengers();
    }

    /// <summary>The teams with which the player challenges others.</summary>
    protected abstract IEnumerable<TeamInfo?> Challengers { get; }
    protected abstract void FetchChallengers();

    protected static JObject Today => Client.System.DailyValue;
    protected ArenaKeys Keys => keys;

    /// <summary>What a request for a ticket carries.</summary>
    protected virtual JArray? TicketParameters => null;

    public SystemFunc GetFunc() => Client.FuncMgr.GetFunc(Keys.Feature)!;
    public SystemFunc GetBuyTicketFunc() => Client.FuncMgr.GetFunc(Keys["BuyTicket"])!;

    public virtual ArenaEnterState GetEnterState() => RemainPlayTimes > 0 ? ArenaEnterState.CanEnter
        : TodayBuyTicket < LimitBuyTicket ? ArenaEnterState.Limited : ArenaEnterState.BuyTicketLimited;

    public BuyArenaTicketState GetBuyTicketState() =>
        RemainPlayTimes > 0 ? BuyArenaTicketState.HasRemainPlayTimes
        : TodayBuyTicket >= LimitBuyTicket ? BuyArenaTicketState.Limited
        : Client.Me.Gem.Amount < BuyTicketGemCost ? BuyArenaTicketState.NoGem : BuyArenaTicketState.CanReset;

    public void BuyTicket(Action<bool>? onDone)
    {
        if (GetBuyTicketState() != BuyArenaTicketState.CanReset) onDone?.Invoke(false);
        else Ask("BuyTicket", TicketParameters, onDone, reply =>
        {
            Client.Me.Gem.SetAmount(reply[0].AsInt());
            TodayPlayedTimes = 0;
            Today[Keys.Bought] = reply[1].AsInt();
            OnTicketBought();
            Client.EventMgr.SendEvent(bought, []);
        });
    }

    // Rivals have come meanwhile, and a season may have ended or begun.
    public override void OnNewDay() => Sync();

    protected virtual void OnTicketBought() { }

    bool HasFights => GetFunc().Unlocked && RemainPlayTimes > 0 && !IsClosed;

    protected int Misc(string name) => Client.System.GetMiscValue<int>(Keys[name]);

    protected void Ask(string action, JArray? parameters, Action<bool>? onDone, Action<JArray>? onSuccess = null) =>
        Client.DataPack.Ask(Keys.Feature, action, parameters, onDone, onSuccess);

    protected void Ask<T>(string action, JArray? parameters, Action<bool>? onDone, Action<T> onSuccess) where T : ServerReply =>
        Client.DataPack.Ask(Keys.Feature, action, parameters, onDone, onSuccess);

    /// <summary>Asks for something that is handed on rather than kept; it is null after a failure.</summary>
    protected void Fetch<T>(string action, JArray? parameters, Action<bool, T?>? onDone, Func<JArray, T> read) where T : class
    {
        T? found = null;
        Ask(action, parameters, isDone => onDone?.Invoke(isDone, found), reply => found = read(reply));
    }
}
