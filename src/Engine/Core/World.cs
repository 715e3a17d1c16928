namespace Engine;

/// <summary>
/// Everything that lives and moves together: the scene tree, its clocks and its services.
/// It runs the same with a window and without one; whoever owns it calls <see cref="Step"/> once a frame.
/// </summary>
public sealed class World : IDisposable
{
    [ThreadStatic] static World? current;
    WorldService[] services = []; // replaced, never changed, since a service may call for another while they run
    readonly System.Collections.Concurrent.ConcurrentQueue<Action> posted = new();
    float fixedRest;
    double sceneBegan;

    /// <summary>Makes an empty world and makes it the current one of this thread.</summary>
    public World()
    {
        current = this;
        Scene = new Node(this, "Scene", null, true);
        Kept = new Node(this, "Kept", null, true);
        Routines = new(Time);
        Calls = new(Time);
    }

    /// <summary>The world that new nodes without a parent join.</summary>
    public static World Current => current ?? throw new InvalidOperationException("No world has been made on this thread");

    /// <summary>Its clocks.</summary>
    public Time Time { get; } = new();

    /// <summary>The top of the current scene; what is below it goes when the scene changes.</summary>
    public Node Scene { get; }

    /// <summary>The name of the template that the scene was built from; empty before the first one.</summary>
    public string SceneName { get; private set; } = "";

    /// <summary>The top of what outlives a change of scene.</summary>
    public Node Kept { get; }

    /// <summary>Seconds of game time since the scene was changed.</summary>
    public float SceneTime => (float)(Time.Now - sceneBegan);

    /// <summary>Whether it is only filmed once: shapes that nothing else shows go with it.</summary>
    public bool IsBrief { get; init; }

    /// <summary>Sent before the scene is changed, while everything in it still stands.</summary>
    public Signal SceneEnding { get; } = new();

    /// <summary>Sent when a new scene stands.</summary>
    public Signal SceneChanged { get; } = new();

    /// <summary>Whether nodes are only made here: their components are created, but begin their work where the nodes go.</summary>
    internal bool IsWorkshop { get; private init; }

    internal static bool IsCurrentBrief => current is { IsBrief: true };

    internal StepLists Steps { get; } = new();
    internal Routines Routines { get; }
    internal DelayedCalls Calls { get; }

    /// <summary>Has nodes made on this thread, below the one given, that join another world later.</summary>
    internal static T InWorkshop<T>(Func<Node, T> make)
    {
        var before = current;
        try { return make(new World { IsWorkshop = true }.Scene); }
        finally { current = before; }
    }

    /// <summary>The world's service of this class, made when it is first asked for.</summary>
    public T Get<T>() where T : WorldService, new()
    {
        foreach (var service in services) if (service is T found) return found;
        return Make<T>();
    }

    T Make<T>() where T : WorldService, new() // apart, since its closures would cost every call of Get
    {
        if (IsWorkshop) throw new InvalidOperationException($"What is built ahead has no {typeof(T).Name} yet: ask for it in OnEnable");
        var made = new T { World = this };
        services = [.. services.Where(s => s.Order <= made.Order), made, .. services.Where(s => s.Order > made.Order)];
        made.Begin();
        return made;
    }

    /// <summary>Whether what begins in portions hasn't begun wholly yet. The scene isn't filmed until then.</summary>
    public bool IsBeginning => Steps.AreStartsSpread;

    /// <summary>Has all that is new begin over several frames, for when something hides it meanwhile.</summary>
    public void BeginInPortions() => Steps.SpreadStarts();

    /// <summary>Destroys the scene and builds another in its place.</summary>
    public void ChangeScene(Template scene)
    {
        try { SceneEnding.Send(); }
        catch (Exception fault) { Log.Exception("[World] The scene hasn't ended in order", fault); }
        Scene.DestroyChildren();
        SceneName = scene.Name;
        sceneBegan = Time.Now;
        Time.BeginAnew();
        scene.Build(Scene);
        SceneChanged.Send();
    }

    /// <summary>Has something done at the start of the next frame; may be called from any thread.</summary>
    public void Post(Action action) => posted.Enqueue(action);

    /// <summary>Runs before each frame, and hears how long that is.</summary>
    public Action<float>? BeforeStep { get; set; }

    /// <summary>Lets some seconds of real time pass: one frame.</summary>
    public void Step(float seconds)
    {
        current = this;
        BeforeStep?.Invoke(seconds);
        Time.Advance(seconds);
        RunPosted();
        foreach (var service in services) Try(service, static s => s.BeforeFrame());
        Steps.RunStarts();
        for (fixedRest += Time.Delta; fixedRest >= Time.FixedDelta; fixedRest -= Time.FixedDelta)
        {
            foreach (var service in services) Try(service, static s => s.FixedStep());
            Steps.Run(Lifecycle.FixedStep);
        }
        Steps.Run(Lifecycle.Frame);
        Calls.Step();
        Routines.Step();
        foreach (var service in services) Try(service, static s => s.Frame());
        Steps.Run(Lifecycle.LateFrame);
        foreach (var service in services) Try(service, static s => s.LateFrame());
        Routines.Step(atEndOfFrame: true);
    }

    /// <summary>Begins a new fixed step now, so that what starts here goes the same way each time, whatever was played before.</summary>
    public void AlignFixedSteps() => fixedRest = 0;

    /// <summary>Lets a stretch of time pass in equal frames, for tests and for skipping ahead.</summary>
    public void Run(float seconds, float frame = 1 / 60f)
    {
        for (int left = (int)MathF.Round(seconds / frame); left > 0; left--) Step(frame);
    }

    static void Try(WorldService service, Action<WorldService> step)
    {
        try { step(service); }
        catch (Exception fault) { Log.Exception($"[World] A step of {service.GetType().Name} failed", fault); }
    }

    void RunPosted()
    {
        for (int left = posted.Count; left > 0 && posted.TryDequeue(out var action); left--)
            try { action(); }
            catch (Exception fault) { Log.Exception("[World] A posted call failed", fault); }
    }

    /// <summary>Ends everything in it.</summary>
    public void Dispose()
    {
        foreach (var service in services) Try(service, static s => s.BeforeEnd());
        Scene.DestroyChildren();
        Kept.DestroyChildren();
        foreach (var service in services.Reverse()) Try(service, static s => s.End());
        services = [];
        if (current == this) current = null;
    }
}

/// <summary>Something that serves a whole world, such as physics or tweens; reached with <see cref="World.Get"/>.</summary>
public abstract class WorldService
{
    /// <summary>The world it serves.</summary>
    public World World { get; internal set; } = null!;

    /// <summary>Services with lower numbers have their turn first.</summary>
    public virtual int Order => 0;

    /// <summary>Runs once when it is made.</summary>
    protected internal virtual void Begin() { }

    /// <summary>Runs first in every frame, before any component.</summary>
    protected internal virtual void BeforeFrame() { }

    /// <summary>Runs before the components' fixed step.</summary>
    protected internal virtual void FixedStep() { }

    /// <summary>Runs between the components' frame and late frame.</summary>
    protected internal virtual void Frame() { }

    /// <summary>Runs after the components' late frame.</summary>
    protected internal virtual void LateFrame() { }

    /// <summary>Runs once when the world is about to end, while everything still stands.</summary>
    protected internal virtual void BeforeEnd() { }

    /// <summary>Runs once when the world ends.</summary>
    protected internal virtual void End() { }
}
