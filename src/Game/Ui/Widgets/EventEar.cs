namespace GameUI;

/// <summary>Hears the game's events for a screen, or a part of one, while it is on.</summary>
public sealed class EventEar : Component
{
    readonly List<(EventEnum What, Action<EventEnum, object[]> Listener)> heard = [];

    public void Add(EventEnum what, Action<EventEnum, object[]> listener)
    {
        heard.Add((what, listener));
        if (IsWorking) Client.EventMgr.AddListener(what, listener);
    }

    protected override void OnEnable() => heard.ForEach(static entry => Client.EventMgr.AddListener(entry.What, entry.Listener));

    protected override void OnDisable()
    {
        if (Client.Ins == null) return;
        heard.ForEach(static entry => Client.EventMgr.RemoveListener(entry.What, entry.Listener));
    }
}

public static class Hearing
{
    /// <summary>Reacts to events while the node is on; in OnCreate: <c>this.Hear(SetData, EventEnum.Item_AmountChange)</c></summary>
    public static void Hear(this Component part, Action react, params ReadOnlySpan<EventEnum> happenings)
    {
        var ear = part.Node.GetOrAdd<EventEar>();
        foreach (var what in happenings) ear.Add(what, (_, _) => react());
    }

    /// <summary>The same with what comes with the event: <c>this.Hear((ItemSold sold) => ...)</c></summary>
    public static void Hear<T>(this Component part, Action<T> react) where T : Happening
    {
        var ear = part.Node.GetOrAdd<EventEar>();
        foreach (var what in Happening.Of(typeof(T))) ear.Add(what, Happening.Listener(react));
    }
}
