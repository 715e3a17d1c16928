namespace Realm.Storage;

/// <summary>
/// A JSON document that is kept in sections, its top members. Whoever asks for a section may change it;
/// what really changed is found out and stored at the end of the request.
/// </summary>
/// <param name="owner">The player's number, or 0 for what belongs to all.</param>
class Document(int owner, Database database)
{
    readonly Dictionary<string, Section> sections = database
        .Query("SELECT section, content FROM document WHERE owner = $0", row =>
            new Section(row.GetString(0)) { Stored = row.GetString(1) }, owner)
        .ToDictionary(section => section.Name);
    readonly List<Section> used = [];

    protected int Owner => owner;

    /// <summary>Whether nothing has ever been stored.</summary>
    public bool IsNew => sections.Values.All(section => section.Stored is null);

    /// <summary>A section that is an object; an empty one when there is none yet.</summary>
    public JObject this[string name] => Use<JObject>(name);

    /// <summary>A section that is an array; an empty one when there is none yet.</summary>
    public JArray List(string name) => Use<JArray>(name);

    /// <summary>
    /// What the game gets: everything but the sections whose names begin with "_", which are the realm's own.
    /// Empty ones are left out, since the game takes a section that is there for one that was filled.
    /// </summary>
    public JObject ToJson()
    {
        var json = new JObject();
        foreach (var section in sections.Values)
            if (!section.Name.StartsWith('_') && (section.Content ?? Parse(section)) is { Count: > 0 } content)
                json[section.Name] = content;
        return json;
    }

    /// <summary>All of them, whatever their kind.</summary>
    public IEnumerable<(string Name, JCollection Content)> Sections => sections.Values.Select(section =>
        (section.Name, (section.Content ?? Parse(section)) is JArray ? (JCollection)List(section.Name) : this[section.Name]));

    /// <summary>Lets a section be as a copy of it; empty if that is none.</summary>
    public void Replace(string name, JToken copy) => Open(name).Content = copy.Copy() as JCollection ?? new JObject();

    /// <summary>Empties all sections.</summary>
    public void Clear()
    {
        foreach (var (_, content) in Sections)
            if (content is JArray list) list.Clear();
            else ((JObject)content).Clear();
    }

    /// <summary>Compares the sections with what is stored and tells whether any has changed.</summary>
    public bool FindChanges()
    {
        bool hasChanged = false;
        foreach (var section in used)
        {
            string text = section.Content!.ToString();
            section.Changed = text == section.Stored || section.Stored is null && section.Content.Count == 0 ? null : text;
            hasChanged |= section.Changed is not null;
        }
        return hasChanged;
    }

    /// <summary>Writes the changes that <see cref="FindChanges"/> found; belongs into a transaction of the database.</summary>
    public void Write()
    {
        foreach (var section in used)
            if (section.Changed is { } content) database.Store(owner, section.Name, content);
    }

    /// <summary>The changes are stored for good.</summary>
    public void Accept()
    {
        foreach (var section in used) section.Stored = section.Changed ?? section.Stored;
        used.Clear();
    }

    /// <summary>Everything is again as it is stored.</summary>
    public virtual void Revert()
    {
        foreach (var section in used) section.Content = null;
        used.Clear();
    }

    T Use<T>(string name) where T : JCollection, new()
    {
        var section = Open(name);
        section.Content ??= Parse(section);
        if (section.Content is not T && section.Content is not { Count: > 0 }) section.Content = new T(); // nothing is of either kind
        return (T)section.Content!;
    }

    Section Open(string name)
    {
        if (!sections.TryGetValue(name, out var section)) sections.Add(name, section = new(name));
        if (!used.Contains(section)) used.Add(section);
        return section;
    }

    static JCollection? Parse(Section section) => section.Stored is null ? null : (JCollection?)JToken.Parse(section.Stored);

    sealed class Section(string name)
    {
        public string Name => name;
        public string? Stored, Changed;
        public JCollection? Content;
    }
}
