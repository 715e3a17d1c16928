using Engine;

namespace OrvPlugin.UI;

/// <summary>Pictures by the names of their atlas and their own. Pictures that came with an update go first.</summary>
public static class AtlasManager
{
    /// <summary>The atlas with the interface's own pictures.</summary>
    public const string UIAtlasName = "UI_Atlas_Menu";

    public static void Init(bool fromResource = true) => throw new NotImplementedException();

    /// <summary>Forgets the pictures that came with an update.</summary>
    public static void Reset() => throw new NotImplementedException();

    /// <summary>The picture, or null when it is missing, which the log then says.</summary>
    public static Image? GetSprite(string atlasName, string spriteName, bool fromResource = true) => throw new NotImplementedException();

    public static Image? GetSprite(ISpriteName? data, bool fromResource = true) => throw new NotImplementedException();

    /// <summary>A picture of the interface's own atlas.</summary>
    public static Image? GetSprite(string spriteName, bool fromResource = true) => throw new NotImplementedException();

    /// <summary>A large picture that is in no atlas.</summary>
    public static Image? GetTextureNotAtlas(string atlasName, string spriteName) => throw new NotImplementedException();
}
