using OrvPlugin.Data.SQLite;
using OrvPlugin.UI;

namespace GameClient;

/// <summary>A picture as the game data name it.</summary>
public sealed class SpriteData : ISpriteName
{
    /// <summary>The picture of nothing.</summary>
    public SpriteData() { }

    /// <summary>Reads a row of the table "Icon".</summary>
    public SpriteData(SqlReader reader)
    {
        ID = reader.GetValue<int>("ID");
        AtlasName = reader.GetValue<string>("AtlasName");
        SpriteName = reader.GetValue<string>("SpriteName");
        IsValid = AtlasManager.HasSprite(AtlasName, SpriteName);
    }

    public int ID { get; init; }
    public string AtlasName { get; init; } = "";
    public string SpriteName { get; init; } = "";

    /// <summary>Whether there is such a picture; lists of avatars mark with it which of them the player may use.</summary>
    public bool IsValid { get; set; }
}

/// <summary>A picture in its frame.</summary>
public class CommonIcon
{
    public CommonIcon() { }

    public CommonIcon(CommonIcon other)
    {
        Content = other.Content;
        Frame = other.Frame;
    }

    public SpriteData Content { get; set; } = new();
    public SpriteData Frame { get; set; } = new();
}
