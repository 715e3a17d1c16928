using OrvPlugin.Data.SQLite;

namespace GameClient;

public enum AchieveType { AchieveName, AchieveFrame }

/// <summary>An honor that players earn by their achievements: a name, or a frame when it has none.</summary>
public sealed class AchieveData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public string? Name { get; } = row.GetNullableString("Name");
    public SpriteData Frame { get; } = row.Sprite("Frame");

    /// <summary>The score that it takes.</summary>
    public int NeedScore { get; } = row.GetValue<int>("NeedScore");

    public AchieveType Type => Name is null ? AchieveType.AchieveFrame : AchieveType.AchieveName;

    /// <summary>Whether the player wears it.</summary>
    public bool IsWorn => ID == (Type == AchieveType.AchieveName ? Client.Me.AchieveNameID : Client.Me.AchieveFrameID);

    /// <summary>Whether it is a name other than the one that a player wears.</summary>
    public bool IsDiff(PlayerInfo player) => Type == AchieveType.AchieveName && ID != player.AchieveNameID;
}
