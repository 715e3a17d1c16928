namespace Shell;

public delegate void ClientEventListener(ClientEvent evt, object?[] args);

/// <summary>
/// Something that happens in a casual game: <c>public static readonly ClientEvent CoinChanged = new();</c>
/// Its listeners belong to the visit and end with it; between visits nothing happens.
/// </summary>
public sealed class ClientEvent
{
    static int EvtID;

    public int ID { get; } = ++EvtID;

    public void Register(ClientEventListener listener) => Bus?.Register(this, listener);
    public void Remove(ClientEventListener listener) => Bus?.Remove(this, listener);
    public void RemoveAll() => Bus?.RemoveAll(this);
    public void Trigger(params object?[] args) => Bus?.Trigger(this, args);

    static EventModule? Bus => Host.Ins == null ? null : Host.Event;
}

/// <summary>Carries <see cref="ClientEvent"/>s to their listeners, in the order in which those came.</summary>
public sealed class EventModule : BaseModule
{
    readonly Dictionary<int, ClientEventListener?> evtMap = [];

    public void Register(ClientEvent evt, ClientEventListener listener) => evtMap[evt.ID] = evtMap.GetValueOrDefault(evt.ID) + listener;
    public void Remove(ClientEvent evt, ClientEventListener listener) => evtMap[evt.ID] = evtMap.GetValueOrDefault(evt.ID) - listener;
    public void RemoveAll(ClientEvent evt) => evtMap.Remove(evt.ID);
    public void RemoveAll() => evtMap.Clear();

    /// <summary>A listener that fails doesn't keep the others from hearing.</summary>
    public void Trigger(ClientEvent evt, object?[] args)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(evtMap.GetValueOrDefault(evt.ID)))
            try { listener(evt, args); }
            catch (Exception fault) { Log.Exception("[Shell] A listener failed", fault); }
    }
}

public static class Hearing
{
    /// <summary>Listens for as long as a page, or a part of one, exists.</summary>
    public static void Hear(this Component listener, ClientEvent evt, Action action)
    {
        evt.Register(Tell);

        void Tell(ClientEvent happened, object?[] args)
        {
            if (listener.IsDestroyed) evt.Remove(Tell);
            else action();
        }
    }
}
