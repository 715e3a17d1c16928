using Engine;

namespace OrvPlugin.UI;

/// <summary>
/// Pictures by the names of their atlas and their own: the drawing "art/atlas/sprite", or the one for which
/// art/sprites.names has this name. Pictures that came with an update go first.
/// </summary>
public static class AtlasManager
{
    /// <summary>The atlas with the interface's own pictures.</summary>
    public const string UIAtlasName = "UI_Atlas_Menu";

    /// <summary>The atlas whose pictures take the place of those of the same name in every other one.</summary>
    public const string UIAtlasUpdate = "UI_Atlas_Update";

    static bool hasUpdate;

    /// <summary>Takes the pictures that came with an update into use.</summary>
    public static void Init(bool fromResource = true) => hasUpdate = true;

    /// <summary>Leaves them out until the next <see cref="Init"/>.</summary>
    public static void Reset() => hasUpdate = false;

    /// <summary>The picture, or null when it is missing, which the log then says.</summary>
    public static Image? GetSprite(string atlasName, string spriteName, bool fromResource = true)
    {
        if (FindPath(atlasName, spriteName) is { } path) return Image.Load(path);
        Log.Error($"Sprite is not found：{atlasName}, {spriteName}");
        return null;
    }

    public static Image? GetSprite(ISpriteName? data, bool fromResource = true)
    {
        if (data is not null) return GetSprite(data.AtlasName, data.SpriteName, fromResource);
        Log.Error("图片不存在");
        return null;
    }

    /// <summary>A picture of the interface's own atlas.</summary>
    public static Image? GetSprite(string spriteName, bool fromResource = true) => GetSprite(UIAtlasName, spriteName, fromResource);

    /// <summary>The picture that an update brought under this name, or null.</summary>
    public static Image? GetUpdateSprite(string spriteName) => FindUpdate(spriteName) is { } path ? Image.Load(path) : null;

    /// <summary>A large picture that is in no atlas.</summary>
    public static Image? GetTextureNotAtlas(string atlasName, string spriteName) => GetSprite(atlasName, spriteName);

    /// <summary>Whether there is such a picture.</summary>
    public static bool HasSprite(string atlasName, string spriteName) => FindPath(atlasName, spriteName) is not null;

    static string? FindPath(string atlasName, string spriteName)
    {
        if (FindUpdate(spriteName) is { } newer) return newer;
        string path = $"{atlasName}/{spriteName}";
        return Exists(path) ? path : Resources.Load<NameTable>("art/sprites")?.Find(path);
    }

    static string? FindUpdate(string spriteName) => hasUpdate && Exists($"{UIAtlasUpdate}/{spriteName}") ? $"{UIAtlasUpdate}/{spriteName}" : null;

    static bool Exists(string path) => Resources.Exists<VectorImage>($"art/{path}");
}
