namespace Engine;

/// <summary>
/// Something that happens to a component, such as a click. Code listens with <c>Add</c>; content files name an
/// operation to call: <c>clicked=Close</c>. Components hold theirs as <c>public Signal Clicked { get; } = new();</c>
/// </summary>
public abstract class SignalBase
{
    List<NamedCall>? named;

    /// <summary>Has an operation called by its name, looked for from the owner's node upwards.</summary>
    public void Call(Component owner, string operation) => Add(new(owner, operation));

    internal void Add(NamedCall call) => (named ??= []).Add(call);

    /// <summary>Looks whether every named operation exists, and logs those that don't.</summary>
    internal void Check()
    {
        if (named is not null) foreach (var call in named) call.Find(mustExist: true);
    }

    internal void CopyTo(SignalBase copy, Component owner)
    {
        if (named is not null) foreach (var call in named) copy.Add(call.For(owner));
    }

    private protected void SendNamed(object? value)
    {
        if (named is not null) foreach (var call in named) call.Find(mustExist: true)?.Call(value);
    }

    private protected bool HasNamed => named is not null;
}

/// <summary>A signal that carries nothing.</summary>
public sealed class Signal : SignalBase
{
    Action? listeners;

    /// <summary>Whether anything listens.</summary>
    public bool IsHeard => listeners is not null || HasNamed;

    /// <summary>Has something called whenever the signal is sent.</summary>
    public void Add(Action listener) => listeners += listener;

    /// <summary>Ends what <see cref="Add"/> began.</summary>
    public void Remove(Action listener) => listeners -= listener;

    /// <summary>Ends all that code has added; what content names stays.</summary>
    public void Clear() => listeners = null;

    /// <summary>Calls all that listen.</summary>
    public void Send()
    {
        listeners?.Invoke();
        SendNamed(null);
    }
}

/// <summary>A signal that carries a value, such as a slider's new position.</summary>
public sealed class Signal<T> : SignalBase
{
    Action<T>? listeners;

    /// <summary>Whether anything listens.</summary>
    public bool IsHeard => listeners is not null || HasNamed;

    /// <summary>Has something called whenever the signal is sent.</summary>
    public void Add(Action<T> listener) => listeners += listener;

    /// <summary>Ends what <see cref="Add"/> began.</summary>
    public void Remove(Action<T> listener) => listeners -= listener;

    /// <summary>Ends all that code has added; what content names stays.</summary>
    public void Clear() => listeners = null;

    /// <summary>Calls all that listen.</summary>
    public void Send(T value)
    {
        listeners?.Invoke(value);
        if (HasNamed) SendNamed(value);
    }
}
