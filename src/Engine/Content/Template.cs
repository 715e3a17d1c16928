namespace Engine;

/// <summary>
/// A screen, scene, model or effect as a content file describes it (see content/README.md).
/// Files in content/parts/ can be used in other files by their bare names.
/// </summary>
public sealed class Template
{
    static readonly Dictionary<string, Dictionary<string, string>> namesIn = []; // of each folder that was asked for

    readonly Dictionary<(Element, string), Template> inner = [];
    Dictionary<Element, (Node Node, bool IsOn)>? ahead;

    internal string File { get; }

    /// <summary>Whether it was built before, alone or as a part.</summary>
    internal bool IsKnown { get; set; }

    internal Element Root { get; }

    /// <summary>What can be set where the template is used, with the values that hold otherwise.</summary>
    internal Dictionary<string, string> Parameters { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Its path, such as "ui/Dialog/Bag".</summary>
    public string Path { get; }

    static Template()
    {
        Resources.DefineKind(".tree", static file => new Template(file.Path, file.File, file.ReadText()));
        Resources.Refreshed += () => { lock (namesIn) namesIn.Clear(); };
    }

    /// <summary>Reads a template from text; mistakes in its writing throw a <see cref="ContentException"/>.</summary>
    public Template(string path, string file, string text)
    {
        Path = path;
        File = file;
        var elements = TreeFile.Read(file, text);
        if (elements is [{ Kind: "params" } head, ..])
        {
            foreach (var setting in head.Settings) Parameters[setting.Name] = setting.Value;
            elements.RemoveAt(0);
        }
        Root = elements is [var only]
            ? only
            : throw new ContentException(file, elements.Count > 1 ? elements[1].Line : 1,
                "a file holds one element with all others below it");
    }

    Template(Template outer, Element root, IReadOnlyDictionary<string, string> parameters, int number)
    {
        Path = $"{outer.Path}#{number}";
        File = outer.File;
        Root = root;
        foreach (var (name, value) in parameters) Parameters[name] = value;
    }

    /// <summary>The name by which other files use it.</summary>
    public string Name => NameOf(Path);

    /// <summary>
    /// Makes the nodes it describes. Mistakes are logged with file and line, and the rest is built.
    /// Components begin their work only when the whole tree stands, after the setup given here.
    /// </summary>
    public Node Build(Node? parent = null, Action<Node>? setup = null)
    {
        var node = new TemplateBuilder(this).Build(parent ?? World.Current.Scene, default, out bool isOn);
        setup?.Invoke(node);
        if (!Path.StartsWith("parts/", StringComparison.OrdinalIgnoreCase)) UnwiredParts.Report(this, node); // a part's user may wire it
        node.Active = isOn;
        return node;
    }

    /// <summary>
    /// Makes what says "ahead" in the file now, for the next build. To be called on another thread, so that the world can go on meanwhile.
    /// </summary>
    public void BuildAhead()
    {
        try { ahead = new TemplateBuilder(this).MakeAhead(); }
        catch (Exception fault) { Log.Exception($"[Content] {File} can't be built ahead", fault); } // the world then does all of it
    }

    /// <summary>
    /// Reads all that it needs and makes its shapes, so that it is quickly built the first time. To be called on another thread, so that
    /// the world can go on meanwhile.
    /// </summary>
    public void Prepare()
    {
        if (IsKnown) return;
        try
        {
            List<Part> parts = [];
            World.InWorkshop(shelf => new TemplateBuilder(this).Build(shelf, default, out _)).GetAllBelow(parts);
            foreach (var part in parts) part.Reshape();
        }
        catch (Exception fault) { Log.Exception($"[Content] {File} can't be prepared", fault); } // the world then does all of it
    }

    /// <summary>Builds the template at a path; null when there is none, which the log then says.</summary>
    public static Node? Build(string path, Node? parent = null, Action<Node>? setup = null) =>
        Resources.Load<Template>(path)?.Build(parent, setup);

    /// <summary>A component of its top node as the file sets it, from a sample that is never switched on; only for reading.</summary>
    public T? Peek<T>() where T : class => Sample.Get<T>();

    /// <summary>That sample's top node; it goes with the scene.</summary>
    public Node Sample => World.Current.Get<TemplateSamples>().Of(this);

    /// <summary>
    /// Looks whether every operation exists that content has named on a node and below it, and logs those that don't; for tests.
    /// </summary>
    public static void CheckOperations(Node node)
    {
        foreach (var component in node.Components)
            foreach (var setting in ComponentSettings.Of(component.GetType()).All)
                if (setting.IsSignal) ((SignalBase)setting.Get(component)!).Check();
        foreach (var child in node.Children) CheckOperations(child);
    }

    /// <summary>The template that a bare name or a path means, or null.</summary>
    internal static Template? Find(string name) => name.Contains('/') ? Resources.Load<Template>(name) : FindPart(name);

    /// <summary>The part of this bare name, or null.</summary>
    internal static Template? FindPart(string name) => FindBelow("parts/", name);

    /// <summary>The bare names of all parts.</summary>
    internal static IEnumerable<string> PartNames => Resources.All<Template>("parts/").Select(NameOf);

    /// <summary>The template of this bare name anywhere below a folder such as "ui/Item/", or null.</summary>
    public static Template? FindBelow(string folder, string name)
    {
        string? path;
        lock (namesIn)
        {
            if (!namesIn.TryGetValue(folder, out var names)) namesIn[folder] = names = NamesBelow(folder);
            names.TryGetValue(name, out path);
        }
        return path is null ? null : Resources.Load<Template>(path);
    }

    /// <summary>
    /// One of its elements as a template of its own; the same one for the same parameters, so that pools can share its copies.
    /// </summary>
    internal Template Inner(Element root, IReadOnlyDictionary<string, string> parameters)
    {
        var key = (root, string.Join('\n', parameters.Values));
        lock (inner) return inner.TryGetValue(key, out var known) ? known : inner[key] = new(this, root, parameters, inner.Count + 1);
    }

    /// <summary>What was made of an element ahead, once.</summary>
    internal (Node Node, bool IsOn)? TakeAhead(Element element) =>
        ahead is not null && ahead.Remove(element, out var made) ? made : null;

    /// <summary>Logs a mistake in the file.</summary>
    internal void Report(int line, string problem) => Log.Error($"[Content] {File}({line}): {problem}");

    static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    static Dictionary<string, string> NamesBelow(string folder)
    {
        var found = new Dictionary<string, string>();
        foreach (string path in Resources.All<Template>(folder))
            if (!found.TryAdd(NameOf(path), path))
                Log.Error($"[Content] Two files below {folder} share the name of {path}");
        return found;
    }
}
