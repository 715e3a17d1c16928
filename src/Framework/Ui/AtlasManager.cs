using Engine;

namespace OrvPlugin.UI;

/// <summary>
/// Pictures by the names of their atlas and their own: the drawing "art/atlas/sprite", or the one for which
/// art/sprites.names has this name. Pictures that came with an update go first. A model's path gives its portrait.
/// </summary>
public static class AtlasManager
{
    /// <summary>The atlas with the interface's own pictures.</summary>
    public const string UIAtlasName = "UI_Atlas_Menu";

    /// <summary>The atlas whose pictures take the place of those of the same name in every other one.</summary>
    public const string UIAtlasUpdate = "UI_Atlas_Update";

    static readonly Dictionary<(string Atlas, string Sprite), Image> found = []; // lists ask for the same ones again and again
    static readonly Dictionary<(string Atlas, string Frame), Image?> grounds = [];
    static bool hasUpdate;

    static AtlasManager() => Resources.Refreshed += Forget;

    /// <summary>Takes the pictures that came with an update into use.</summary>
    public static void Init(bool fromResource = true) => UseUpdate(true);

    /// <summary>Leaves them out until the next <see cref="Init"/>.</summary>
    public static void Reset() => UseUpdate(false);

    /// <summary>The picture, or null when it is missing, which the log then says.</summary>
    public static Image? GetSprite(string atlasName, string spriteName, bool fromResource = true)
    {
        if (found.TryGetValue((atlasName, spriteName), out var known)) return known;
        var image = FindPath(atlasName, spriteName) is { } path ? Image.Load(path)
            : HasModel(atlasName, spriteName) ? Portrait.Of($"{atlasName}/{spriteName}") : null;
        if (image is not null) found[(atlasName, spriteName)] = image;
        else Log.Error($"Sprite is not found：{atlasName}, {spriteName}");
        return image;
    }

    public static Image? GetSprite(ISpriteName? data, bool fromResource = true)
    {
        if (data is not null) return GetSprite(data.AtlasName, data.SpriteName, fromResource);
        Log.Error("图片不存在");
        return null;
    }

    /// <summary>A picture of the interface's own atlas.</summary>
    public static Image? GetSprite(string spriteName, bool fromResource = true) => GetSprite(UIAtlasName, spriteName, fromResource);

    /// <summary>Whether the pictures of an atlas fill their squares.</summary>
    public static bool IsOpaqueAtlas(string atlasName) =>
        atlasName is "UI_Atlas_Icon_Buff" or "UI_Atlas_Icon_Hero" or "UI_Atlas_Icon_Skill" or "UI_Atlas_Icon_Talent";

    /// <summary>The picture that an update brought under this name, or null.</summary>
    public static Image? GetUpdateSprite(string spriteName) => FindUpdate(spriteName) is { } path ? Image.Load(path) : null;

    /// <summary>A large picture that is in no atlas.</summary>
    public static Image? GetTextureNotAtlas(string atlasName, string spriteName) => GetSprite(atlasName, spriteName);

    /// <summary>
    /// What lies behind the picture in an open frame: "ui/frames/card-ground-blue" for "ui/frames/card-frame-blue".
    /// Null for frames that have a ground of their own.
    /// </summary>
    public static Image? GetGround(ISpriteName frame)
    {
        if (grounds.TryGetValue((frame.AtlasName, frame.SpriteName), out var known)) return known;
        string? path = FindPath(frame.AtlasName, frame.SpriteName)?.Replace("-frame-", "-ground-");
        return grounds[(frame.AtlasName, frame.SpriteName)] = path is not null && path.Contains("-ground-") && Exists(path)
            ? Image.Load(path)
            : null;
    }

    /// <summary>Whether there is such a picture.</summary>
    public static bool HasSprite(string atlasName, string spriteName) =>
        FindPath(atlasName, spriteName) is not null || HasModel(atlasName, spriteName);

    static bool HasModel(string folder, string name) =>
        folder.StartsWith("models/", StringComparison.Ordinal) && Resources.Exists<Template>($"{folder}/{name}");

    static void UseUpdate(bool use)
    {
        hasUpdate = use;
        Forget();
    }

    static void Forget()
    {
        found.Clear();
        grounds.Clear();
    }

    static string? FindPath(string atlasName, string spriteName)
    {
        if (FindUpdate(spriteName) is { } newer) return newer;
        string path = $"{atlasName}/{spriteName}";
        return Exists(path) ? path : Resources.Load<NameTable>("art/sprites")?.Find(path);
    }

    static string? FindUpdate(string spriteName) =>
        hasUpdate && Exists($"{UIAtlasUpdate}/{spriteName}") ? $"{UIAtlasUpdate}/{spriteName}" : null;

    static bool Exists(string path) => Resources.Exists<VectorImage>($"art/{path}");
}
