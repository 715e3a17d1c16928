/*
 * Copies a node tree in two passes. The first builds the nodes and bare components, switched off
 * at the top, and notes each original with its twin; the second fills in settings, when every twin
 * a reference may point to exists. Only then is the copy's own switch set, so OnCreate finds its
 * settings in place.
 */
using System.Collections;

namespace Engine;

public sealed partial class Node
{
    /// <summary>
    /// Copies it with everything below it and all settings. What referred to a place inside the tree refers to the
    /// same place inside the copy; what referred to something outside still does.
    /// </summary>
    public Node Copy(Node? parent = null, bool? active = null)
    {
        // Keyed by identity, as a Thing's own equality changes once it is destroyed.
        var twins = new Dictionary<Thing, Thing>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(parent ?? Parent ?? World.Scene, twins, false);
        foreach (var (original, twin) in twins) if (original is Component component) CopySettings(component, (Component)twin, twins);
        copy.Active = active ?? ownSwitch;
        return copy;
    }

    Node CopyTree(Node parent, Dictionary<Thing, Thing> twins, bool active)
    {
        // Writing the fields directly is enough, since a new node already counts as moved. The
        // constructor took the parent's layer, which is replaced here.
        var copy = new Node(Name, parent, active) { Tag = Tag, Layer = Layer, position = position, rotation = rotation, scale = scale };
        twins.Add(this, copy);
        foreach (var component in components)
        {
            var twin = (Component)Activator.CreateInstance(component.GetType())!;
            twins.Add(component, twin);
            copy.Attach(twin);
        }
        // Children keep their own switch, yet stay inactive while the top is off.
        foreach (var child in children) child.CopyTree(copy, twins, child.ownSwitch);
        return copy;
    }

    static void CopySettings(Component from, Component to, Dictionary<Thing, Thing> twins)
    {
        // A signal is copied into the one the twin already has; other settings are replaced.
        foreach (var setting in ComponentSettings.Of(from.GetType()).All)
            if (setting.IsSignal) ((SignalBase)setting.Get(from)!).CopyTo((SignalBase)setting.Get(to)!, to);
            else setting.Set(to, Twin(setting.Get(from), twins));
    }

    static object TwinRecord(object record, Dictionary<Thing, Thing> twins)
    {
        object copy = Activator.CreateInstance(record.GetType())!;
        foreach (var setting in ComponentSettings.Of(record.GetType()).All)
            if (!setting.IsSignal) setting.Set(copy, Twin(setting.Get(record), twins));
        return copy;
    }

    /// <summary>
    /// A Thing outside the tree has no twin and stays itself. Marked records and plain lists are
    /// rebuilt, item by item and at any depth, so both sides don't share them; other values pass
    /// unchanged.
    /// </summary>
    static object? Twin(object? value, Dictionary<Thing, Thing> twins)
    {
        if (value is Thing thing) return twins.GetValueOrDefault(thing, thing);
        if (value is not null && TemplateRecordAttribute.Marks(value.GetType())) return TwinRecord(value, twins);
        if (value is not IList list || PlainList.ItemType(value.GetType()) is null) return value;
        object?[] items = new object?[list.Count];
        for (int i = 0; i < items.Length; i++) items[i] = Twin(list[i], twins);
        return PlainList.Make(value.GetType(), items);
    }
}
