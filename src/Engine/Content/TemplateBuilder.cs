using System.Collections;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>Makes the nodes of one template, once.</summary>
sealed class TemplateBuilder(Template template)
{
    readonly Dictionary<string, string> values = new(template.Parameters, StringComparer.OrdinalIgnoreCase);
    readonly List<(Component Owner, Setting Setting, string Name, int Line)> references = [];
    Node root = null!;

    /// <summary>Builds everything switched off, so that all is in place before the first component begins.</summary>
    public Node Build(Node parent, out bool active) => Build(parent, Mirror.No, out active);

    Node Build(Node parent, Mirror mirror, out bool active)
    {
        active = true;
        MakeNode(template.Root, parent, mirror, true);
        foreach (var (owner, setting, name, line) in references) Refer(owner, setting, name, line);
        active = !IsOff(template.Root);
        return root;
    }

    /// <summary>Gives a parameter another value than the template's own.</summary>
    public bool SetParameter(string name, string value)
    {
        if (!values.ContainsKey(name)) return false;
        values[name] = value;
        return true;
    }

    enum Mirror { No, Yes }

    void MakeChildren(Element element, Node parent, Mirror mirror)
    {
        foreach (var child in element.Children)
        {
            if (child.Kind[0] == '+') continue;
            if (Written(child, "if") is { } condition && Fill(condition) is "" or "no" or "none" or "0") continue;
            if (child.Kind[0] == '@')
            {
                Extend(child, parent, mirror);
                if (Written(child, "mirror") is not null) Extend(child, parent, Other(mirror));
                continue;
            }
            int copies = Written(child, "copies") is { } count ? int.Parse(Fill(count)) : 1;
            for (int i = 0; i < copies; i++)
            {
                Shift(MakeNode(child, parent, mirror, false), child, i, mirror);
                if (Written(child, "mirror") is not null) Shift(MakeNode(child, parent, Other(mirror), false), child, i, Other(mirror));
            }
        }
    }

    void Shift(Node node, Element element, int index, Mirror mirror)
    {
        if (index == 0) return;
        if (Written(element, "step") is { } step) node.Position += index * Place(step, mirror);
        if (Written(element, "turnstep") is { } turn) node.Angles += index * Angles(turn, mirror);
    }

    static Mirror Other(Mirror mirror) => mirror == Mirror.No ? Mirror.Yes : Mirror.No;

    Vector3 Place(string text, Mirror mirror) => Vector(Fill(text)) * (mirror == Mirror.Yes ? new Vector3(-1, 1, 1) : Vector3.One);
    Vector3 Angles(string text, Mirror mirror) => Vector(Fill(text)) * (mirror == Mirror.Yes ? new Vector3(1, -1, -1) : Vector3.One);

    Node MakeNode(Element element, Node parent, Mirror mirror, bool isRoot)
    {
        var inner = element.Kind.Equals(template.Name, StringComparison.OrdinalIgnoreCase) ? null : Template.Find(element.Kind);
        var taken = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        Node node;
        if (inner is not null)
        {
            var builder = new TemplateBuilder(inner);
            foreach (var setting in element.Settings) if (builder.SetParameter(setting.Name, Fill(setting.Value, setting.Line))) taken.Add(setting.Name);
            node = builder.Build(parent, mirror, out bool active);
            if (!isRoot) node.Active = active;
            if (element.Name != "") node.Name = element.Name;
        }
        else
        {
            node = new Node(NameOf(element, mirror), parent, false);
            if (parent.Rect is not null) node.Add<UiRect>();
            if (element.Kind != "Node") AddComponent(element.Kind, element.Line, node);
        }
        if (isRoot) root = node;
        Dress(node, element, taken, mirror);
        MakeChildren(element, node, mirror);
        if (!isRoot && inner is null) node.Active = !IsOff(element);
        else if (!isRoot && IsOff(element)) node.Active = false;
        return node;
    }

    static string NameOf(Element element, Mirror mirror) => OnSide(element.Name == "" ? element.Kind : element.Name, mirror);

    static string OnSide(string name, Mirror mirror) => mirror == Mirror.Yes && name.EndsWith('L') ? $"{name[..^1]}R" : name;

    void Extend(Element element, Node parent, Mirror mirror)
    {
        string name = OnSide(element.Kind[1..], mirror);
        var node = parent.Find(name);
        if (node == null) { Report(element.Line, $"there is no \"{name}\" in {parent.Name}"); return; }
        Dress(node, element, [], mirror);
        if (Written(element, "off") is { } off) node.Active = Fill(off) != "yes";
        MakeChildren(element, node, mirror);
    }

    /// <summary>Adds the element's further components and applies its settings.</summary>
    void Dress(Node node, Element element, HashSet<string> taken, Mirror mirror)
    {
        foreach (var child in element.Children) if (child.Kind[0] == '+') AddComponent(child, node);
        Place(node, element, taken, mirror);
        foreach (var setting in element.Settings) if (!taken.Contains(setting.Name)) Set(node, setting);
    }

    void AddComponent(Element element, Node node)
    {
        if (AddComponent(element.Kind[1..], element.Line, node) is not { } component) return;
        foreach (var setting in element.Settings)
            if (ComponentSettings.Of(component.GetType()).Find(setting.Name) is { } found) Set(component, found, setting);
            else Report(setting.Line, $"{component.GetType().Name} has no setting \"{setting.Name}\"");
    }

    Component? AddComponent(string kind, int line, Node node)
    {
        if (ComponentKinds.Find(kind) is not { } type) { Report(line, $"there is no class or part named \"{kind}\""); return null; }
        if (type.GetCustomAttribute<NeedsAttribute>(true)?.Component is { } needed && !node.Components.Any(needed.IsInstanceOfType)) node.Add(needed);
        return type == typeof(UiRect) && node.Rect is { } rect ? rect : node.Add(type);
    }

    /// <summary>Applies what concerns the node itself: its place, tag, layer.</summary>
    void Place(Node node, Element element, HashSet<string> taken, Mirror mirror)
    {
        var place = new RectPlace();
        foreach (var setting in element.Settings)
        {
            if (taken.Contains(setting.Name) || HasSetting(node, setting.Name)) continue;
            string text = Fill(setting.Value, setting.Line);
            try
            {
                switch (setting.Name)
                {
                    case "if" or "copies" or "step" or "turnstep" or "mirror" or "off": break;
                    case "tag": node.Tag = text; break;
                    case "layer": SetLayer(node, Layers.Number(text)); break;
                    case "turn": node.Angles = Angles(text, mirror); break;
                    case "scale": node.Scale = Vector(text); break;
                    case "at" when node.Rect is null: node.Position = Place(text, mirror); break;
                    default: if (node.Rect is null || !place.Take(setting.Name, text)) continue; break;
                }
                taken.Add(setting.Name);
            }
            catch (Exception fault) when (fault is FormatException or ArgumentException) { taken.Add(setting.Name); Report(setting.Line, $"{setting.Name}: {fault.Message}"); }
        }
        if (node.Rect is { } rect) place.Apply(rect);
    }

    static void SetLayer(Node node, int layer)
    {
        node.Layer = layer;
        foreach (var child in node.Children) SetLayer(child, layer);
    }

    static bool HasSetting(Node node, string name)
    {
        foreach (var component in node.Components)
            if (component is not UiRect && ComponentSettings.Of(component.GetType()).Find(name) is not null) return true;
        return false;
    }

    /// <summary>Writes a setting on the first component that has it, or, with names in front, on a node below: "Title.color".</summary>
    void Set(Node node, WrittenSetting setting)
    {
        string name = setting.Name;
        if (name.LastIndexOf('.') is > 0 and var dot)
        {
            if (node.Find(name[..dot]) is not { } inner) { Report(setting.Line, $"there is no \"{name[..dot]}\" in {node.Name}"); return; }
            (node, name) = (inner, name[(dot + 1)..]);
        }
        foreach (var component in node.Components)
            if (ComponentSettings.Of(component.GetType()).Find(name) is { } found) { Set(component, found, setting); return; }
        Report(setting.Line, $"nothing on {node.Name} has a setting \"{name}\"");
    }

    void Set(Component component, Setting setting, WrittenSetting written)
    {
        string text = Fill(written.Value, written.Line);
        try
        {
            if (setting.IsSignal) ((SignalBase)setting.Get(component)!).Call(component, text);
            else if (typeof(Thing).IsAssignableFrom(OneOf(setting.Type))) references.Add((component, setting, text, written.Line));
            else setting.Set(component, ValueReader.Read(text, setting.Type));
        }
        catch (Exception fault) when (fault is FormatException or TargetInvocationException or ArgumentException) { Report(written.Line, $"{written.Name}: {fault.InnerException?.Message ?? fault.Message}"); }
    }

    void Refer(Component owner, Setting setting, string name, int line)
    {
        if (name is "" or "none") return;
        var type = OneOf(setting.Type);
        if (type == setting.Type)
        {
            if (Referred(type, setting, name, line) is { } target) setting.Set(owner, target);
            return;
        }
        Thing[] targets = [.. name.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(one => Referred(type, setting, one, line)).OfType<Thing>()];
        IList list = setting.Type.IsArray ? Array.CreateInstance(type, targets.Length) : (IList)Activator.CreateInstance(setting.Type)!;
        for (int i = 0; i < targets.Length; i++)
            if (list.IsFixedSize) list[i] = targets[i]; else list.Add(targets[i]);
        setting.Set(owner, list);
    }

    Thing? Referred(Type type, Setting setting, string name, int line)
    {
        var node = name == root.Name ? root : root.Find(name);
        Thing? target = node is null || type == typeof(Node) ? node : node.Components.FirstOrDefault(type.IsInstanceOfType);
        if (target is null) Report(line, $"{setting.Name}: there is no {type.Name} named \"{name}\"");
        return target;
    }

    /// <summary>What a list holds, or the type itself.</summary>
    static Type OneOf(Type type) =>
        type.IsArray ? type.GetElementType()! : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : type;

    bool IsOff(Element element) => Written(element, "off") is { } off && Fill(off) == "yes";

    static string? Written(Element element, string name)
    {
        foreach (var setting in element.Settings) if (setting.Name == name) return setting.Value;
        return null;
    }

    static Vector3 Vector(string text) => ValueReader.Read<Vector3>(text);

    /// <summary>Puts parameters and theme values in the place of "$name".</summary>
    string Fill(string text, int line = 0)
    {
        for (int at = text.IndexOf('$'); at >= 0 && at + 1 < text.Length; at = text.IndexOf('$', at))
        {
            int end = at + 1;
            while (end < text.Length && char.IsAsciiLetterOrDigit(text[end])) end++;
            if (end == at + 1 || char.IsAsciiDigit(text[at + 1])) { at++; continue; }
            string name = text[(at + 1)..end];
            if (!values.TryGetValue(name, out string? value) && !Theme.TryGet(name, out value)) { Report(line, $"there is no value \"${name}\""); value = ""; }
            text = $"{text[..at]}{value}{text[end..]}";
            at += value.Length;
            if (at >= text.Length) break;
        }
        return text;
    }

    void Report(int line, string problem) => Log.Error($"[Content] {template.File}({line}): {problem}");
}
