using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>The picture of an item.</summary>
public sealed class ItemIcon : CommonIcon
{
    public ItemIcon() { }

    public ItemIcon(ItemIcon other) : base(other)
    {
        Mark = other.Mark;
        IsClip = other.IsClip;
        Amount = other.Amount;
    }

    public SpriteData? Mark { get; set; }

    /// <summary>Whether it is a portrait, which fills its frame and has its corners cut off.</summary>
    public bool IsClip { get; set; }

    /// <summary>How many are written on it; null for nothing.</summary>
    public int? Amount { get; set; }
}

/// <summary>A quality of items with its frames.</summary>
public sealed class ItemRatingData(SqlReader row)
{
    public int Rating { get; } = row.GetValue<int>("Rating");
    public string Name { get; } = row.GetValue<string>("Name");
    public SpriteData NormalFrame { get; } = row.Sprite("NormalFrame");

    /// <summary>The frame with two corners cut off.</summary>
    public SpriteData ClipFrame { get; } = row.Sprite("ClipFrame");
}
