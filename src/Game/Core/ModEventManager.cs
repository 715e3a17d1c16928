namespace GameClient;

public sealed partial class Client
{
    public static ModEventManager EventMgr => Find<ModEventManager>();
}

/// <summary>
/// Carries events from whoever causes them to whoever wants to know, at once and in the order of listening.
/// What comes with one is a <see cref="Happening"/>; scripts see its values as a plain list.
/// </summary>
public sealed class ModEventManager : ClientModule
{
    readonly Dictionary<EventEnum, Action<EventEnum, object[]>?> systemListener = [], normalListener = [];
    readonly List<(EventEnum What, Action<EventEnum, object[]> Listener)> untilReset = [];
    readonly Stack<HashSet<object>?> handled = []; // for each event that is being told; one may cause another

    /// <summary>Presents a hero that the player just got, or what it turned into; set by the interface.</summary>
    [NotASetting] public Action<HeroData, ItemAmount?>? OnGetNewHero;

    /// <summary>Presents a mount that the player just got; set by the interface.</summary>
    [NotASetting] public Action<MountData, ItemAmount?>? OnGetNewMount;

    /// <summary>How many listen, for tests that look for those who forgot to stop.</summary>
    public int ListenerCount =>
        systemListener.Values.Concat(normalListener.Values).Sum(static listeners => listeners?.GetInvocationList().Length ?? 0);

    /// <summary>Tells an event with what comes with it.</summary>
    public void Send(Happening happening)
    {
        if (!Happening.Of(happening.GetType()).Contains(happening.What))
            throw new ArgumentException($"{happening} doesn't say which event it is");
        SendEvent(happening.What, happening.ToValues()!);
    }

    /// <summary>
    /// Tells those who listen to the event, then those who listen to all events: the services first, then the features.
    /// A fault ends its own group only and never reaches the sender, who has to hand over all that the event needs.
    /// </summary>
    public void SendEvent(EventEnum eventType, object[] args)
    {
        if (eventType is EventEnum.None or EventEnum.AllEvent) return;
        Happening.Check(eventType, args);
        handled.Push(null);
        Tell(systemListener, eventType, eventType, args);
        Tell(systemListener, EventEnum.AllEvent, eventType, args);
        Tell(normalListener, eventType, eventType, args);
        Tell(normalListener, EventEnum.AllEvent, eventType, args);
        handled.Pop();
    }

    /// <summary>For listeners that share a matter, such as a counter: true for the first that asks during the present event.</summary>
    public bool IsFirstToHandle(object matter)
    {
        if (!handled.TryPop(out var matters)) return true;
        handled.Push(matters ??= []);
        return matters.Add(matter);
    }

    /// <summary>Listens until removed or until the player logs out.</summary>
    public void AddListener(EventEnum eventType, Action<EventEnum, object[]> listener) => Add(normalListener, eventType, listener);

    /// <summary>Listens to a type of event until the player logs out.</summary>
    public void AddListener<T>(Action<T> hear) where T : Happening
    {
        foreach (var what in Happening.Of(typeof(T))) AddListener(what, Happening.Listener(hear));
    }

    /// <summary>Ends what <see cref="AddListener(EventEnum, Action{EventEnum, object[]})"/> began.</summary>
    public void RemoveListener(EventEnum eventType, Action<EventEnum, object[]> listener) => Remove(normalListener, eventType, listener);

    /// <summary>Listens until the player's state is dropped, also when it is read anew in the middle of the game.</summary>
    public void ListenUntilReset(EventEnum eventType, Action<EventEnum, object[]> listener)
    {
        untilReset.Add((eventType, listener));
        AddListener(eventType, listener);
    }

    /// <summary>Listens to a type of event across logouts.</summary>
    public void AddSysListener<T>(Action<T> hear) where T : Happening
    {
        foreach (var what in Happening.Of(typeof(T))) AddSysListener(what, Happening.Listener(hear));
    }

    /// <summary>Listens across logouts, for services that live as long as the program.</summary>
    public void AddSysListener(EventEnum eventType, Action<EventEnum, object[]> listener) => Add(systemListener, eventType, listener);

    /// <summary>Ends what <see cref="AddSysListener(EventEnum, Action{EventEnum, object[]})"/> began.</summary>
    public void RemoveSysListener(EventEnum eventType, Action<EventEnum, object[]> listener) => Remove(systemListener, eventType, listener);

    public override void ResetInfo()
    {
        foreach (var (what, listener) in untilReset) RemoveListener(what, listener);
        untilReset.Clear();
    }

    public override void ResetData()
    {
        normalListener.Clear();
        OnGetNewHero = null;
        OnGetNewMount = null;
    }

    static void Add(Dictionary<EventEnum, Action<EventEnum, object[]>?> table, EventEnum eventType, Action<EventEnum, object[]> listener) =>
        table[eventType] = table.GetValueOrDefault(eventType) + listener;

    static void Remove(Dictionary<EventEnum, Action<EventEnum, object[]>?> table, EventEnum eventType, Action<EventEnum, object[]> listener)
    {
        if (table.TryGetValue(eventType, out var listeners)) table[eventType] = listeners - listener;
    }

    static void Tell(Dictionary<EventEnum, Action<EventEnum, object[]>?> table, EventEnum listenedTo, EventEnum eventType, object[] args)
    {
        if (!table.TryGetValue(listenedTo, out var listeners) || listeners is null) return;
        try { listeners(eventType, args); }
        catch (Exception fault) { Log.Exception($"[Event] A listener of {eventType} failed", fault); }
    }
}
