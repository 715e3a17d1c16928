namespace GameClient;

public enum FriendLogType { SendFavor, ReceivedFavor, Unknown }

/// <summary>A gift that the player has given or was given. Colors are six hexadecimal digits.</summary>
public sealed class FriendLog(JObject json) : IComparable<FriendLog>, IDayLog
{
    public FriendLogType Type => json["Self"].OptBool(false) ? FriendLogType.SendFavor : FriendLogType.ReceivedFavor;
    public long Time => json["Time"].OptLong(0);

    /// <summary>What was given; null when the game data don't know it.</summary>
    public ItemData? Gift => Client.Item[json["Type"].OptInt(0)];

    public string Player(string color) => AddColor(Label.Escape(json["Player"].OptString()), color);
    public string Count(string color) => AddColor(json["Count"].OptString(), color);
    public string GiftName(string color) => AddColor(Gift?.Name, color);

    public string GetDescription(string color) => Type == FriendLogType.SendFavor
        ? $"我向 {Player(color)} 赠送了 {Count(color)} 个 {GiftName(color)}"
        : $"{Player(color)} 向我赠送了 {Count(color)} 个 {GiftName(color)}";

    /// <summary>The newest first.</summary>
    public int CompareTo(FriendLog? other) => (other?.Time ?? 0).CompareTo(Time);

    static string AddColor(string? value, string color) => string.IsNullOrEmpty(value) ? "" : $"<color=#{color}>{value}</color>";
}
