using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Finds the parts that a class of the interface needs and its layout doesn't name: settings that hold nodes or components and aren't
/// declared as nullable. What code sets instead is marked as <see cref="NotASettingAttribute"/>.
/// </summary>
static class UnwiredParts
{
    static readonly ConcurrentDictionary<Type, Setting[]> needed = new();

    /// <summary>Logs those on a node and below it as mistakes of the template.</summary>
    public static void Report(Template template, Node node)
    {
        if (node.Rect is not null)
            foreach (var component in node.Components)
                foreach (var part in needed.GetOrAdd(component.GetType(), FindNeeded))
                    if (part.Get(component) is null)
                        template.Report(template.Root.Line, $"{component.GetType().Name}.{part.Name} on {node.Name} isn't wired");
        for (int i = 0; i < node.Children.Count; i++) Report(template, node.Children[i]);
    }

    static Setting[] FindNeeded(Type type) =>
        [.. ComponentSettings.Of(type).All.Where(static setting => TemplateReferences.IsReference(setting) && !setting.MayBeNull)];
}
