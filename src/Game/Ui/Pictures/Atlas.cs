namespace TGame;

/// <summary>Pictures by names of their own, for the game of tapping and merging.</summary>
public sealed class Atlas : Component
{
    public ImagePath[] Sprites = [];
    public string[] SpriteNames = [];

    /// <summary>The first of this name, or null.</summary>
    public Image? GetSprite(string name)
    {
        int at = Array.IndexOf(SpriteNames, name);
        if (at < 0) return null;
        if (at < Sprites.Length) return Image.Load(Sprites[at]);
        Log.Error("null sprite for " + name);
        return null;
    }
}
