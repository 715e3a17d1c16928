namespace Engine;

/// <summary>
/// Settings that name nodes of the same template, or components on them: <c>opens=Door</c>.
/// They wait until the whole tree stands.
/// </summary>
sealed class TemplateReferences(Template template)
{
    readonly List<(Component Owner, Setting Setting, string Names, int Line)> waiting = [];

    /// <summary>Whether a setting holds nodes or components rather than values.</summary>
    public static bool IsReference(Setting setting) => typeof(Thing).IsAssignableFrom(PlainList.ItemType(setting.Type) ?? setting.Type);

    public void Add(Component owner, Setting setting, string names, int line) => waiting.Add((owner, setting, names, line));

    /// <summary>Finds what the settings name, in the tree below this node.</summary>
    public void Connect(Node root)
    {
        foreach (var (owner, setting, names, line) in waiting) Connect(root, owner, setting, names, line);
        waiting.Clear(); // of several places that are built ahead, each has its own
    }

    /// <summary>The same for one setting, at once.</summary>
    public void Connect(Node root, object owner, Setting setting, string names, int line)
    {
        if (names is "" or "none") return;
        if (PlainList.ItemType(setting.Type) is { } type)
        {
            var targets = names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => Find(root, type, setting, name, line));
            setting.Set(owner, PlainList.Make(setting.Type, targets.OfType<Thing>().ToArray()));
        }
        else if (Find(root, setting.Type, setting, names, line) is { } target) setting.Set(owner, target);
    }

    Thing? Find(Node root, Type type, Setting setting, string name, int line)
    {
        var node = name == root.Name ? root : TemplateNames.Find(template, line, root, name, type);
        Thing? target = node is null || type == typeof(Node) ? node : node.Get(type);
        if (node is not null && type == typeof(Skin)) target ??= node.Add<Skin>(); // any node can be treated as one surface
        if (target is null)
            template.Report(line, $"{setting.Name}: there is no {type.Name} named \"{name}\"{Misspelling.Hint(name, NamesBelow(root))}");
        return target;
    }

    static IEnumerable<string> NamesBelow(Node root) => root.Children.SelectMany(static child => NamesBelow(child).Prepend(child.Name));
}
