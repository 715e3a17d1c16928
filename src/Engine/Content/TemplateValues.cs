namespace Engine;

/// <summary>What "$name" stands for while a template is built: its parameters, then the values of the theme.</summary>
sealed class TemplateValues(Template template)
{
    readonly Dictionary<string, string> parameters = new(template.Parameters, StringComparer.OrdinalIgnoreCase);

    public IReadOnlyDictionary<string, string> Parameters => parameters;

    /// <summary>Whether the template has a parameter of this name.</summary>
    public bool Has(string name) => parameters.ContainsKey(name);

    /// <summary>Gives a parameter another value than the template's own.</summary>
    public void Set(string name, string value) => parameters[name] = value;

    /// <summary>A written value with every "$name" replaced.</summary>
    public string Fill(WrittenSetting setting)
    {
        string text = setting.Value;
        for (int at = text.IndexOf('$'); at >= 0; at = text.IndexOf('$', at))
        {
            int end = at + 1;
            while (end < text.Length && char.IsAsciiLetterOrDigit(text[end])) end++;
            string name = text[(at + 1)..end];
            if (name == "" || char.IsAsciiDigit(name[0])) // a sum of money, no name
            {
                at++;
                continue;
            }
            string value = Find(name, setting.Line);
            text = $"{text[..at]}{value}{text[end..]}";
            at += value.Length;
        }
        return text;
    }

    /// <summary>What one name stands for.</summary>
    public string Find(string name, int line)
    {
        if (parameters.TryGetValue(name, out string? value) || Theme.TryGet(name, out value)) return value;
        template.Report(line, $"there is no value \"${name}\"{Misspelling.Hint(name, parameters.Keys.Concat(Theme.Names))}");
        return "";
    }
}
