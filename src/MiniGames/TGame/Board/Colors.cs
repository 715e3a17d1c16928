namespace TGame;

/// <summary>What the tiles of a number are made of.</summary>
[TemplateRecord]
public sealed class BlockColor
{
    public Color Main, Shadow, Ink = Color.White, Edge = Color.Black;
    public ImagePath Grain;
}

/// <summary>The looks of tiles, which repeat: ui/TGame/Colors.</summary>
public sealed class Colors : Component
{
    public List<BlockColor> BlockColors = [];

    public static BlockColor GetColor(int value)
    {
        var all = Resources.Load<Template>("ui/TGame/Colors")!.Peek<Colors>()!.BlockColors;
        return all[Math.Max(value, 0) % all.Count];
    }
}
