namespace ShootMerge;

/// <summary>What the blocks of a theme are made of. Its wash is mixed into the colour of each number.</summary>
[TemplateRecord]
public sealed class IconInfo
{
    public int ID;
    public Color Color, Wash;
    public float WashShare;
    public bool HasOutline;
    public ImagePath Grain;

    /// <summary>What a block sounds like when it lands.</summary>
    public string Bump = "";
}

/// <summary>The colour of a number, and that of its splinters.</summary>
[TemplateRecord]
public sealed class BlockHue
{
    public Color Face, Effect;
}

/// <summary>The looks of blocks: ui/ShootMerge/Themes.</summary>
public sealed class Themes : Component
{
    public List<IconInfo> IconInfos = [];

    /// <summary>From the block 2 on; then they repeat.</summary>
    public List<BlockHue> Hues = [];

    static Themes All => Resources.Load<Template>("ui/ShootMerge/Themes")!.Peek<Themes>()!;

    public static IconInfo Of(int themeId) => All.IconInfos.Single(look => look.ID == themeId);

    public static BlockHue Hue(int pow) => All.Hues[(pow + All.Hues.Count - 1) % All.Hues.Count];
}
