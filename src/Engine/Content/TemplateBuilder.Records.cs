/*
 * Turns record lines into setting values in two phases. While nodes are dressed, each line is
 * queued with the component that owns it; Build and MakeAhead call MakeRecords only after the
 * references are connected. AddRecord and MakeRecord then call each other to descend through
 * records within records.
 */
using System.Collections;

namespace Engine;

// The lines "- setting": records and templates written in place. They are made last, since they may name any node.
sealed partial class TemplateBuilder
{
    /// <summary>
    /// AddComponent also adds to this directly, for records written below a component line.
    /// </summary>
    readonly List<(Component Owner, Element Line)> records = [];

    /// <summary>
    /// The first component with a setting of that name becomes the owner, so Dress calls this after
    /// adding the components.
    /// </summary>
    void NoteRecord(Element element, Node node)
    {
        string name = element.Kind[1..];
        if (node.Components.FirstOrDefault(c => ComponentSettings.Of(c.GetType()).Find(name) is not null) is { } owner)
            records.Add((owner, element));
        else template.Report(element.Line, $"nothing on {node.Name} has a setting {Quote(name, node.Components.SelectMany(SettingsOf))}");
    }

    /// <summary>
    /// The queue is emptied because MakeAhead runs one builder over several elements; records left
    /// over would be added to their lists twice.
    /// </summary>
    void MakeRecords(Node root)
    {
        foreach (var (owner, element) in records) AddRecord(owner, element, root);
        records.Clear();
    }

    /// <summary>Adds the record to the list that the setting holds, or else makes it the setting's value.</summary>
    void AddRecord(object owner, Element element, Node root)
    {
        if (!IsWanted(element) || SettingOf(owner, element.Kind[1..], element.Line) is not { } setting) return;
        // For a list, the setting gets a new one with the record at the end: two items become
        // three, in written order.
        var itemType = PlainList.ItemType(setting.Type);
        var type = itemType ?? setting.Type;
        if ((type == typeof(Template) ? MakeInner(element) : MakeRecord(type, element, root)) is not { } made) return;
        if (itemType is null) setting.Set(owner, made);
        else setting.Set(owner, PlainList.Make(setting.Type, [.. (setting.Get(owner) as IList)?.OfType<object>() ?? [], made]));
    }

    Template? MakeInner(Element element)
    {
        // An "if" may stand here because AddRecord has already judged it.
        if (element is { Children: [var only], Settings: [] or [{ Name: "if" }] }) return template.Inner(only, values.Parameters);
        template.Report(element.Line, "a template is written as one element below this line");
        return null;
    }

    object? MakeRecord(Type type, Element element, Node root)
    {
        if (!TemplateRecordAttribute.Marks(type))
        {
            template.Report(element.Line, $"{type.Name} isn't marked [TemplateRecord]");
            return null;
        }
        object record = Activator.CreateInstance(type)!;
        foreach (var written in element.Settings) if (written.Name != "if") SetOnRecord(record, written, root);
        foreach (var child in element.Children)
            if (child.IsRecord) AddRecord(record, child, root);
            else template.Report(child.Line, "only records can stand below a record");
        return record;
    }

    void SetOnRecord(object record, WrittenSetting written, Node root)
    {
        if (SettingOf(record, written.Name, written.Line) is not { } setting) return;
        string text = values.Fill(written);
        try
        {
            // References are connected at once, since the builder's queued ones were connected
            // before any record was made.
            if (TemplateReferences.IsReference(setting)) references.Connect(root, record, setting, text, written.Line);
            else setting.Set(record, ValueReader.Read(text, setting));
        }
        catch (Exception fault) when (IsMistake(fault)) { Report(written, fault); }
    }

    Setting? SettingOf(object owner, string name, int line)
    {
        // Signals count as missing here, as only TrySet can fill them, with a component.
        if (ComponentSettings.Of(owner.GetType()).Find(name) is { IsSignal: false } setting) return setting;
        template.Report(line, $"{owner.GetType().Name} has no setting {Quote(name, SettingsOf(owner))}");
        return null;
    }
}
