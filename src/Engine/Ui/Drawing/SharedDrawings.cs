/*
 * Completes SVG drawings with what they use from one shared file. The static constructor registers
 * how that file is read, so it is in place before Complete loads it. Reading it fills two lookups,
 * by class name and by id; Complete then replaces the drawing's classes with attributes and
 * collects the definitions it refers to, directly or through others.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// The gradients, shapes and styles of content/art/defs.svg. Each drawing gets only those that it names, with its
/// style classes written out as attributes: reading all of them for every drawing would take most of the loading time.
/// </summary>
sealed partial class SharedDrawings
{
    const string Place = "art/defs";

    readonly Dictionary<string, XElement> definitions = [];
    readonly Dictionary<string, List<(string Name, string Value)>> classes = [];

    static SharedDrawings() => Resources.DefineKind(".svg", static resource => new SharedDrawings(resource.File));

    SharedDrawings(string file)
    {
        var root = XDocument.Load(file).Root!;
        // A rule like .a{fill:red} is stored as a with the pair fill, red. A later rule for the
        // same class replaces the earlier one entirely.
        foreach (var style in root.Descendants().Where(e => e.Name.LocalName == "style"))
            foreach (Match rule in Rule().Matches(style.Value))
                classes[rule.Groups[1].Value] =
                    [.. rule.Groups[2].Value.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                        .Select(p => p.Split(':', 2, StringSplitOptions.TrimEntries)).Where(p => p.Length == 2).Select(p => (p[0], p[1]))];
        foreach (var element in root.Descendants()) if (element.Attribute("id") is { } id) definitions[id.Value] = element;
        // Needs the classes read above. It changes the elements in place, so the definitions hold
        // plain attributes too.
        WriteOutClasses(root);
    }

    /// <summary>Reads a drawing and completes it with what it shares.</summary>
    public static XElement Complete(string text)
    {
        var drawing = XElement.Parse(text);
        if (!Resources.Exists<SharedDrawings>(Place) || Resources.Load<SharedDrawings>(Place) is not { } shared) return drawing;
        // Must come before collecting, as a class may bring in a reference such as url(#a).
        shared.WriteOutClasses(drawing);
        var own = drawing.Descendants().Select(e => e.Attribute("id")?.Value).Where(id => id is not null).ToHashSet();
        var needed = new List<XElement>();
        shared.Collect(drawing, own, needed);
        // The drawing's namespace makes this a real SVG element. Definitions still have a parent,
        // so LINQ to XML adds copies and the shared ones stay.
        drawing.AddFirst(new XElement(drawing.Name.Namespace + "defs", needed));
        return drawing;
    }

    void Collect(XElement from, HashSet<string?> known, List<XElement> needed)
    {
        // Known starts with the drawing's own ids, which thus win over shared ones. Adding each id
        // before descending also ends circular references. Colors such as #ff0000 match as well,
        // but are dropped when no definition has that id.
        foreach (var attribute in from.DescendantsAndSelf().Attributes())
            foreach (Match reference in Reference().Matches(attribute.Value))
                if (known.Add(reference.Groups[1].Value) && definitions.TryGetValue(reference.Groups[1].Value, out var definition))
                {
                    needed.Add(definition);
                    Collect(definition, known, needed);
                }
    }

    void WriteOutClasses(XElement root)
    {
        // Class values replace attributes already present, and later names win over earlier ones.
        // Unknown names are skipped, yet the class attribute goes regardless.
        foreach (var element in root.DescendantsAndSelf())
        {
            if (element.Attribute("class") is not { } names) continue;
            foreach (string name in names.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                if (classes.TryGetValue(name, out var properties))
                    foreach (var (property, value) in properties) element.SetAttributeValue(property, value);
            names.Remove();
        }
    }

    [GeneratedRegex(@"\.([\w-]+)\s*\{([^}]*)\}")]
    private static partial Regex Rule();

    [GeneratedRegex(@"#([\w-]+)")]
    private static partial Regex Reference();
}
