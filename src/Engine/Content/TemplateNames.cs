namespace Engine;

/// <summary>Finds what a name in a template means: "Title", or "Buy/Text" for the Text in the Buy, however deep either lies.</summary>
static class TemplateNames
{
    /// <summary>
    /// The nearest node of these names, or null. What stands directly below is surely meant; deeper down a second one is a mistake.
    /// </summary>
    public static Node? Find(Template template, int line, Node root, string names, Type? type = null)
    {
        string[] steps = names.Split('/');
        var found = root;
        for (int i = 0; i < steps.Length; i++)
        {
            var around = found;
            if (around.Find(steps[i]) is not { } next) return null;
            found = next;
            if (found.Parent != around && FindOther(around, found, i == steps.Length - 1 ? type : null) is { } other)
                template.Report(line, $"\"{names}\" could be {PathOf(found, root)} or {PathOf(other, root)}; write more of the path");
        }
        return found;
    }

    static Node? FindOther(Node around, Node found, Type? type)
    {
        for (int i = 0; i < around.Children.Count; i++)
        {
            var child = around.Children[i];
            if (child != found && child.Name == found.Name && Fits(child, type)) return child;
            if (FindOther(child, found, type) is { } other) return other;
        }
        return null;
    }

    static bool Fits(Node node, Type? type) => type is null || type == typeof(Node) || node.Get(type) is not null;

    static string PathOf(Node node, Node root) =>
        node.Parent is { } parent && parent != root ? $"{PathOf(parent, root)}/{node.Name}" : node.Name;
}
