namespace GameClient;

public enum NoticeType { Text, Pic }

/// <summary>A notice: a title with a text, or with the link to a picture.</summary>
public sealed record NoticeInfo(int ID, NoticeType Type, string Title, string Content)
{
    /// <summary>Its place among the others.</summary>
    public int Index { get; init; }

    /// <summary>Reads a notice of the service; throws when it is malformed.</summary>
    public static NoticeInfo Read(JObject json) =>
        new(json["id"].AsInt(), json["type"].OptEnum(NoticeType.Text), json["title"].AsString(), json["content"].AsString())
        {
            Index = json["sort"].AsInt()
        };
}
