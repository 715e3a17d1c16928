using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModIcon Icon => Find<ModIcon>();
}

/// <summary>The pictures that the game data name by number.</summary>
public sealed class ModIcon : ClientModule
{
    readonly Dictionary<int, SpriteData> icons = [];

    /// <summary>Stands for a missing picture.</summary>
    public SpriteData NullIcon { get; } = new();

    /// <summary>The picture of this number; the empty one when there is none.</summary>
    public SpriteData this[int? id] => icons.GetValueOrDefault(id ?? 0, NullIcon);

    public override void InitData(DbAccess db) => db.ReadTable("Icon", "ID", icons, static row => new(row));
    public override void ResetData() => icons.Clear();
}
