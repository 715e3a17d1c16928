namespace GameClient;

/// <summary>Something that a level may drop.</summary>
public sealed record DropItemData
{
    public DropItemData(ItemData item, int probability, int min, int max)
    {
        Item = item;
        Probability = probability;
        Min = min;
        Max = max;
    }

    public DropItemData(JObject json)
        : this(Find(json["ID"].AsInt()), json["Probability"].AsInt(), json["Min"].AsInt(), json["Max"].AsInt()) =>
        IsShow = json["IsShow"].OptBool(false);

    public ItemData Item { get; }

    /// <summary>In percent.</summary>
    public int Probability { get; init; }

    /// <summary>How many there are when it drops; both count.</summary>
    public int Min { get; }
    public int Max { get; }

    /// <summary>Whether the level's description shows it.</summary>
    public bool IsShow { get; init; }

    static ItemData Find(int id) => Client.Item[id] ?? throw new InvalidDataException($"Drop {id} isn't in the table of items");
}
