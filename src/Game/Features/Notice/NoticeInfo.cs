using OrvPlugin.UI;
using OrvPlugin.Update;

namespace GameClient;

public enum NoticeType { Text, Pic }

/// <summary>A notice of the service: a title with a text, or with the address of a picture. A malformed one throws.</summary>
public sealed class NoticeInfo(JObject json) : ICatalogueEntry
{
    public int ID { get; } = json["id"].AsInt();
    public NoticeType Type { get; } = json["type"].OptEnum(NoticeType.Text);
    public int Version { get; } = json["version"].AsInt();
    public string Title { get; } = json["title"].AsString();
    public string Content { get; } = json["content"].AsString();

    /// <summary>Its place among the others.</summary>
    public int Index { get; } = json["sort"].AsInt();

    /// <summary>Where a press on its picture leads; may be empty.</summary>
    public string URL { get; } = json["url"].OptString();

    public DownloadTexture Pic => field ??= new($"{CommonInfo.CachePath}{ModNotice.Folder}/", Content);

    /// <summary>Deletes the picture that this device has kept.</summary>
    public void RemovePic() => GameResources.RemoveAsset(Pic.Dir, Pic.URL);
}
