namespace ShootMerge;

/// <summary>A block to look at, in the theme that is in use.</summary>
public sealed class BlockItem : Component
{
    public Picture ImgNum = null!, side = null!, grain = null!;
    public Label TxtNum = null!;

    /// <summary>It shows 2 to this power.</summary>
    [NotASetting] public int Number { get; private set; }

    public void Init(int pow) => Init(pow, ModMenu.Bag.UsedTheme);

    public void Init(int pow, int themeId)
    {
        var look = Themes.Of(themeId);
        var face = Color.Mix(Themes.Hue(pow).Face, look.Wash, look.WashShare);
        Number = pow;
        ImgNum.Color = face;
        side.Color = face.Shade(0.55f);
        grain.Path = look.Grain;
        TxtNum.Text = Tool.PowToString(pow);
        TxtNum.Color = look.Color;
        TxtNum.OutlineColor = look.HasOutline ? face.Shade(0.35f) : Color.Clear;
    }
}
