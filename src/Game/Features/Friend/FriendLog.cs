namespace GameClient;

public enum FriendLogType { SendFavor, ReceivedFavor, Unknown }

/// <summary>A gift that the player has given or was given.</summary>
public sealed class FriendLog(JObject json) : DayLog(json), IComparable<FriendLog>
{
    public FriendLogType Type => Json["Self"].OptBool(false) ? FriendLogType.SendFavor : FriendLogType.ReceivedFavor;

    /// <summary>What was given; null when the game data don't know it.</summary>
    public ItemData? Gift => Client.Item[Json["Type"].OptInt(0)];

    public string Player(string color) => NameOf("Player", color);
    public string Count(string color) => AddColor(Json["Count"].OptString(), color);
    public string GiftName(string color) => AddColor(Gift?.Name, color);

    public override string GetDescription(string color) => Type == FriendLogType.SendFavor
        ? $"我向 {Player(color)} 赠送了 {Count(color)} 个 {GiftName(color)}"
        : $"{Player(color)} 向我赠送了 {Count(color)} 个 {GiftName(color)}";

    /// <summary>The newest first.</summary>
    public int CompareTo(FriendLog? other) => (other?.Time ?? 0).CompareTo(Time);
}
