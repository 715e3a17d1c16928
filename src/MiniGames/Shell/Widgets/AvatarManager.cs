using OrvPlugin.Http;
using OrvPlugin.UI;

namespace Shell;

/// <summary>
/// Players' pictures, given as the number of an icon or as a link. Those from links are kept, for good or until they are cleaned.
/// </summary>
[OrvPlugin.ScriptHost.NotForScripts]
public static class AvatarManager
{
    static readonly Dictionary<string, Image> keepAvatars = [], cleanableAvatars = [];

    /// <summary>For whoever has no picture, or one that can't be had.</summary>
    static Image? Nobody => Image.Load("ui/silhouette");

    public static Image? TryGetAvatar(string url) => keepAvatars.GetValueOrDefault(url) ?? cleanableAvatars.GetValueOrDefault(url);

    public static void GetAvatar(JToken urlOrNum, Action<Image?> onDone, bool keep = false)
    {
        if (urlOrNum is JInt) onDone(urlOrNum.AsInt() > 0 ? AtlasManager.GetSprite(Client.Icon[urlOrNum.AsInt()]) : Nobody);
        else if (urlOrNum.Type != JType.String) Log.Error($"参数只能是整数或url:{urlOrNum}");
        else if (TryGetAvatar(urlOrNum.AsString()) is { } known) onDone(known);
        else HttpManager.SimpleGet(urlOrNum.AsString(), (error, transfer) =>
        {
            var picture = error is null ? PixelImage.FromFile(transfer.Bytes) : null;
            if (picture is not null) (keep ? keepAvatars : cleanableAvatars).TryAdd(urlOrNum.AsString(), picture);
            onDone(picture ?? Nobody);
        });
    }

    public static void SetAvatarForImage(Picture image, JToken urlOrNum, bool keep = false)
    {
        image.Image = Nobody;
        GetAvatar(urlOrNum, picture =>
        {
            if (!image.IsDestroyed) image.Image = picture;
        }, keep);
    }

    public static void cleanAvatars() => cleanableAvatars.Clear();
}
