using System.Numerics;
using System.Reflection;

namespace Engine;

// What an element says of its node: further components, its place, and the settings of all components.
sealed partial class TemplateBuilder
{
    static readonly string[] nodeSettings = ["if", "copies", "step", "turnstep", "mirror", "off", "ahead", "tag", "layer", "turn", "scale"];

    void Dress(Node node, Element element, List<WrittenSetting> settings, Side side)
    {
        foreach (var child in element.Children) if (child.IsComponent) AddComponent(child, node);
        var place = new RectPlace();
        Span<bool> areApplied = stackalloc bool[settings.Count];
        for (int i = 0; i < settings.Count; i++)
            areApplied[i] = !HasSetting(node, settings[i].Name) && ApplyToNode(node, settings[i], ref place, side);
        if (node.Rect is { } rect) place.Apply(rect);
        for (int i = 0; i < settings.Count; i++) if (!areApplied[i]) Set(node, settings[i]);
        foreach (var child in element.Children) if (child.IsRecord) NoteRecord(child, node);
    }

    void AddComponent(Element element, Node node)
    {
        if (AddComponent(element.Kind[1..], element.Line, node) is not { } component) return;
        foreach (var setting in element.Settings)
            if (!TrySet(component, setting.Name, setting))
                template.Report(setting.Line, $"{component.GetType().Name} has no setting {Quote(setting.Name, SettingsOf(component))}");
        foreach (var child in element.Children)
            if (child.IsRecord) records.Add((component, child));
            else template.Report(child.Line, "only records, and lines that begin with name=value, can stand below a component");
    }

    Component? AddComponent(string kind, int line, Node node)
    {
        if (ComponentKinds.Find(kind) is not { } type)
        {
            template.Report(line, $"there is no class or part named {Quote(kind, ComponentKinds.Names.Concat(Template.PartNames))}");
            return null;
        }
        if (ComponentSettings.Of(type).Needed is { } needed && node.Get(needed) is null) node.Add(needed);
        return type == typeof(UiRect) && node.Rect is { } rect ? rect : node.Add(type);
    }

    // A component's own setting goes before the node's of the same name; rectangles are placed in the words of RectPlace.
    static bool HasSetting(Node node, string name)
    {
        for (int i = 0; i < node.Components.Count; i++)
        {
            var part = node.Components[i];
            if (part is not UiRect && ComponentSettings.Of(part.GetType()).Find(name) is not null) return true;
        }
        return false;
    }

    /// <summary>Applies what concerns the node itself or its rectangle; false when the setting is something else.</summary>
    bool ApplyToNode(Node node, WrittenSetting setting, ref RectPlace place, Side side)
    {
        string text = values.Fill(setting);
        try
        {
            switch (setting.Name)
            {
                case "if" or "copies" or "step" or "turnstep" or "mirror" or "off" or "ahead": return true; // said how to make the node
                case "tag": node.Tag = text; return true;
                case "layer": SetLayer(node, Layers.Number(text)); return true;
                case "turn": node.Angles = side.Angles(ValueReader.Read<Vector3>(text)); return true;
                case "scale": node.Scale = ValueReader.Read<Vector3>(text); return true;
                case "at" when node.Rect is null: node.Position = side.Place(ValueReader.Read<Vector3>(text)); return true;
                default: return node.Rect is not null && place.Take(setting.Name, text);
            }
        }
        catch (Exception fault) when (IsMistake(fault))
        {
            Report(setting, fault);
            return true;
        }
    }

    static void SetLayer(Node node, int layer)
    {
        node.Layer = layer;
        foreach (var child in node.Children) SetLayer(child, layer);
    }

    /// <summary>Writes a setting on the first component that has it, or, with names in front, on a node below: "Title.color".</summary>
    void Set(Node node, WrittenSetting setting)
    {
        string name = setting.Name;
        int dot = name.LastIndexOf('.');
        if (dot > 0)
        {
            if (TemplateNames.Find(template, setting.Line, node, name[..dot]) is not { } inner)
            {
                template.Report(setting.Line, $"there is no \"{name[..dot]}\" in {node.Name}");
                return;
            }
            node = inner;
            name = name[(dot + 1)..];
        }
        for (int i = 0; i < node.Components.Count; i++) if (TrySet(node.Components[i], name, setting)) return;
        string[] known = [.. nodeSettings, .. RectPlace.Settings, .. node.Components.SelectMany(SettingsOf)];
        template.Report(setting.Line, $"nothing on {node.Name} has a setting {Quote(name, known)}");
    }

    static IEnumerable<string> SettingsOf(object owner) =>
        ComponentSettings.Of(owner.GetType()).All.Select(static setting => setting.Name);

    /// <summary>A name that nothing has, with the one that was probably meant.</summary>
    static string Quote(string written, IEnumerable<string> names) => $"\"{written}\"{Misspelling.Hint(written, names)}";

    /// <summary>False when the component has no setting of this name.</summary>
    bool TrySet(Component component, string name, WrittenSetting written)
    {
        if (ComponentSettings.Of(component.GetType()).Find(name) is not { } setting) return false;
        string text = values.Fill(written);
        try
        {
            if (setting.IsSignal) ((SignalBase)setting.Get(component)!).Add(new(component, text, template.File, written.Line));
            else if (TemplateReferences.IsReference(setting)) references.Add(component, setting, text, written.Line);
            else setting.Set(component, ValueReader.Read(text, setting));
        }
        catch (Exception fault) when (IsMistake(fault)) { Report(written, fault); }
        return true;
    }

    /// <summary>Reads what an element says of itself; false when it says nothing or something wrong.</summary>
    bool TryRead<T>(Element element, string name, out T value) where T : struct
    {
        value = default;
        if (element.Find(name) is not { } setting) return false;
        try { value = ValueReader.Read<T>(values.Fill(setting)); }
        catch (FormatException fault)
        {
            Report(setting, fault);
            return false;
        }
        return true;
    }

    bool Says(Element element, string name) => TryRead(element, name, out bool says) && says;

    static bool IsMistake(Exception fault) => fault is FormatException or ArgumentException or TargetInvocationException;

    // What a part was given may be wrong, so it is told who gave it.
    void Report(WrittenSetting setting, Exception fault)
    {
        string giver = user is var (file, line) && setting.Value.Contains('$') ? $", for {file}({line})" : "";
        template.Report(setting.Line, $"{setting.Name}: {fault.InnerException?.Message ?? fault.Message}{giver}");
    }
}
