namespace Engine;

/// <summary>
/// A piece of behaviour on a node. Override the steps you need; the others cost nothing.
/// Its public fields and properties are its settings: content files write them and copies carry them along.
/// </summary>
public abstract class Component : Thing
{
    internal bool Created, Started, Running, IsEnding;
    internal readonly int[] StepSlots = [-1, -1, -1];

    /// <summary>The node it sits on.</summary>
    [NotASetting] public Node Node { get; internal set { field = value; World = value.World; } } = null!;

    /// <summary>The world it lives in.</summary>
    [NotASetting] public World World { get; private set; } = null!;

    /// <summary>The clocks of its world.</summary>
    public Time Time => World.Time;

    /// <summary>Its own switch; it works while this and its node are on.</summary>
    public bool Enabled
    {
        get;
        set { if (field != value) { field = value; if (Node is not null) Lifecycle.Refresh(this); } }
    } = true;

    /// <summary>Whether it works now: switched on, on an active node.</summary>
    public bool IsWorking => Running;

    /// <summary>Runs once, before anything else, when its node is active for the first time.</summary>
    protected internal virtual void OnCreate() { }

    /// <summary>Runs each time that it begins to work.</summary>
    protected internal virtual void OnEnable() { }

    /// <summary>Runs once, before its first frame.</summary>
    protected internal virtual void OnStart() { }

    /// <summary>Runs every <see cref="Time.FixedDelta"/> seconds of game time.</summary>
    protected internal virtual void OnFixedStep() { }

    /// <summary>Runs every frame.</summary>
    protected internal virtual void OnFrame() { }

    /// <summary>Runs every frame after all others have had their frame, tweens and animation included.</summary>
    protected internal virtual void OnLateFrame() { }

    /// <summary>Runs each time that it stops working.</summary>
    protected internal virtual void OnDisable() { }

    /// <summary>Runs once at the end, if it was ever created.</summary>
    protected internal virtual void OnDestroy() { }

    /// <summary>The first component of this class on its own node.</summary>
    public T? Get<T>() where T : class => Node.Get<T>();

    /// <summary>Starts a routine, which ends when this component's node is switched off.</summary>
    public Routine Run(IEnumerator<Wait> steps) => World.Routines.Start(this, steps);

    /// <summary>Calls back once after some seconds of game time, unless its node was switched off meanwhile.</summary>
    public DelayedCall After(float seconds, Action action) => World.Calls.Add(this, seconds, 0, action, false);

    /// <summary>The same in real time.</summary>
    public DelayedCall AfterReal(float seconds, Action action) => World.Calls.Add(this, seconds, 0, action, true);

    /// <summary>Calls back after a delay and then again and again while its node is on, until this component is gone.</summary>
    public DelayedCall Every(float seconds, Action action, float firstAfter = -1) =>
        World.Calls.Add(this, firstAfter < 0 ? seconds : firstAfter, seconds, action, false);

    /// <summary>Takes this component off its node for good, at once.</summary>
    public void Destroy() => Node.Remove(this);

    internal void MarkDestroyed() => IsDestroyed = true;

    public override string ToString() => $"{GetType().Name} on {Node?.Path}";
}
