namespace Engine;

/// <summary>
/// One object of the scene tree, which holds the 3D world, the interface and plain logic alike.
/// It has a place, a switch and components; all else is theirs.
/// </summary>
public sealed partial class Node : Thing
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    bool ownSwitch, isEnding;

    /// <summary>Makes a node below another, or at the top of the current scene.</summary>
    public Node(string name = "", Node? parent = null, bool active = true)
        : this(parent?.World ?? World.Current, name, parent ?? World.Current.Scene, active) { }

    internal Node(World world, string name, Node? parent, bool active)
    {
        World = world;
        Name = name;
        ownSwitch = active;
        Parent = parent;
        IsActive = active && (parent is null || parent.IsActive);
        if (parent is null) return;
        Layer = parent.Layer;
        parent.children.Add(this);
        parent.Rect?.AskForLayout();
    }

    /// <summary>The world it lives in.</summary>
    public World World { get; private set; }

    /// <summary>Its name, by which content files and <see cref="Find"/> reach it.</summary>
    public string Name { get; set; }

    /// <summary>A free mark to tell kinds of nodes apart.</summary>
    public string Tag { get; set; } = "";

    /// <summary>The layer, 0 to 31, by which cameras and physics choose; new nodes take their parent's.</summary>
    public int Layer { get; set; }

    /// <summary>The node above it; only the two roots of a world have none.</summary>
    public Node? Parent { get; private set; }

    /// <summary>The nodes right below it, in drawing order.</summary>
    public IReadOnlyList<Node> Children => children;

    /// <summary>Its components, in the order in which they were added.</summary>
    public IReadOnlyList<Component> Components => components;

    /// <summary>Its own switch.</summary>
    public bool Active
    {
        get => ownSwitch;
        set
        {
            if (ownSwitch == value || IsDestroyed) return;
            ownSwitch = value;
            RefreshActive();
            Parent?.Rect?.AskForLayout();
        }
    }

    /// <summary>Whether it and everything above it is switched on.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Its place among its siblings; later ones are drawn over earlier ones.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null) return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.Rect?.AskForLayout();
        }
    }

    /// <summary>Its rectangle, if it belongs to the interface.</summary>
    public UiRect? Rect { get; private set; }

    /// <summary>The names from the top down to it, for messages.</summary>
    public string Path => Parent?.Parent is null ? Name : $"{Parent.Path}/{Name}";

    /// <summary>Moves it below another node, keeping its place in the world or else its place relative to the parent.</summary>
    public void SetParent(Node parent, bool keepWorldPlace = false)
    {
        if (parent == Parent || IsDestroyed) return;
        for (Node? above = parent; above is not null; above = above.Parent)
            if (ReferenceEquals(above, this)) throw new InvalidOperationException($"{Path} can't be put below itself");
        var position = WorldPosition;
        var rotation = WorldRotation;
        var scale = WorldScale;
        Parent!.children.Remove(this);
        Parent.Rect?.AskForLayout();
        Parent = parent;
        parent.children.Add(this);
        parent.Rect?.AskForLayout();
        MarkMoved();
        Rect?.FollowParent();
        if (keepWorldPlace) PlaceInWorld(position, rotation, scale);
        RefreshActive();
    }

    /// <summary>Brings it, switched off, with everything below it from a workshop into the world of another node.</summary>
    internal void Join(Node parent)
    {
        Parent!.children.Remove(this);
        Parent = parent;
        parent.children.Add(this);
        Enter(parent.World);
        MarkMoved();
    }

    /// <summary>Keeps it when the scene changes.</summary>
    public void KeepAcrossScenes() => SetParent(World.Kept, true);

    /// <summary>Adds a component; on an active node it is created at once, after the setup given here.</summary>
    public T Add<T>(Action<T>? setup = null) where T : Component, new()
    {
        var component = new T();
        setup?.Invoke(component);
        Attach(component);
        return component;
    }

    /// <summary>Adds a component whose class is only known at run time.</summary>
    public Component Add(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        Attach(component);
        return component;
    }

    /// <summary>The first component of this class on the node, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components) if (component is T found) return found;
        return null;
    }

    /// <summary>The same for a class that is only known at run time.</summary>
    public Component? Get(Type type)
    {
        foreach (var component in components) if (type.IsInstanceOfType(component)) return component;
        return null;
    }

    /// <summary>The component of this class on the node, added if it was missing.</summary>
    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The nearest component of this class on the node or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (Node? node = this; node is not null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first component of this class on the node or below it, depth first.</summary>
    public T? GetBelow<T>(bool withInactive = true) where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if ((withInactive || child.ownSwitch) && child.GetBelow<T>(withInactive) is { } found) return found;
        return null;
    }

    /// <summary>Adds all components of this class on the node and below it to a list.</summary>
    public void GetAllBelow<T>(List<T> into, bool withInactive = true) where T : class
    {
        foreach (var component in components) if (component is T found) into.Add(found);
        foreach (var child in children) if (withInactive || child.ownSwitch) child.GetAllBelow(into, withInactive);
    }

    /// <summary>A node below this one by its name, at any depth, or by a path "Body/Arm/Hand" from its children on.</summary>
    public Node? Find(string path)
    {
        int slash = path.IndexOf('/');
        if (slash < 0) return FindNamed(path);
        var first = path.AsSpan(0, slash);
        foreach (var child in children) if (first.SequenceEqual(child.Name)) return child.FindPath(path, slash + 1);
        return null;
    }

    /// <summary>Destroys it with everything below it, at once; wherever it is still referenced it equals null from now on.</summary>
    public void Destroy()
    {
        if (isEnding || Parent is null) return;
        End();
        Parent.children.Remove(this);
        Parent.Rect?.AskForLayout();
    }

    /// <summary>Destroys it after some seconds of game time.</summary>
    public void DestroyAfter(float seconds) => After(seconds, Destroy);

    /// <summary>
    /// Calls back once after some seconds of game time, also if it was switched off meanwhile: for what has to be undone in any case.
    /// </summary>
    public void After(float seconds, Action action) => World.Calls.Add(this, seconds, 0, action, false);

    /// <summary>The same in real time.</summary>
    public void AfterReal(float seconds, Action action) => World.Calls.Add(this, seconds, 0, action, true);

    /// <summary>Destroys everything below it.</summary>
    public void DestroyChildren()
    {
        if (IsDestroyed) return; // they have gone with it
        while (children.FindLast(static child => !child.isEnding) is { } child) child.Destroy(); // who is ending may be asking for this
    }

    public override string ToString() => Path;

    internal void Attach(Component component)
    {
        if (IsDestroyed) throw new InvalidOperationException($"{component.GetType().Name} can't be added to the destroyed node {Name}");
        component.Node = this;
        components.Add(component);
        if (component is UiRect rect)
        {
            Rect = rect;
            rect.Join();
        }
        else Rect?.Notice(component);
        Lifecycle.Refresh(component);
    }

    internal void Remove(Component component)
    {
        Lifecycle.End(component);
        components.Remove(component);
        if (ReferenceEquals(Rect, component)) Rect = null;
        else Rect?.NoticeAll();
    }

    internal List<Node> ChildList => children;

    /// <summary>How often it has stopped being active.</summary>
    internal int TimesOff { get; private set; }

    void Enter(World world)
    {
        World = world;
        foreach (var component in components) component.Node = this; // which tells it the world
        foreach (var child in children) child.Enter(world);
    }

    void RefreshActive()
    {
        bool active = ownSwitch && (Parent is null || Parent.IsActive);
        if (active == IsActive || isEnding) return;
        IsActive = active;
        if (!active) TimesOff++;
        // Steps may add or remove components and children, so both lists are walked by index.
        for (int i = 0; i < components.Count; i++) Lifecycle.Refresh(components[i]);
        for (int i = 0; i < children.Count; i++) children[i].RefreshActive();
    }

    // Off from the beginning: what the last steps of its components still hang below it never begins to work, or nobody would end that.
    void End()
    {
        if (isEnding) return;
        isEnding = true;
        IsActive = false;
        for (int i = children.Count - 1; i >= 0 && i < children.Count; i--) children[i].End();
        for (int i = components.Count - 1; i >= 0 && i < components.Count; i--) Lifecycle.End(components[i]);
        IsDestroyed = true;
    }

    Node? FindNamed(string name)
    {
        foreach (var child in children) if (child.Name == name) return child;
        foreach (var child in children) if (child.FindNamed(name) is { } found) return found;
        return null;
    }

    Node? FindPath(string path, int from)
    {
        int slash = path.IndexOf('/', from);
        var name = path.AsSpan(from, (slash < 0 ? path.Length : slash) - from);
        foreach (var child in children)
            if (name.SequenceEqual(child.Name)) return slash < 0 ? child : child.FindPath(path, slash + 1);
        return null;
    }
}
