namespace GameUI;

/// <summary>Gives the letters of the label on its node a line along the inside of their edges, for as long as it works.</summary>
[Needs(typeof(Label))]
public sealed class InnerOutline : Component
{
    /// <summary>Whether the line's color takes the place of the letters', brightens it or darkens it.</summary>
    public enum ColorMode { Override, Additive, Multiply }

    Label label = null!;

    public ColorMode colorMode { get; set; }
    public Color outlineColor { get; set; } = Color.Black;
    public float outlineThickness { get; set; } = 1;

    protected override void OnCreate() => label = Get<Label>()!;

    // Labels change their colors without telling; they are only painted anew when a value really differs.
    protected override void OnLateFrame()
    {
        label.InnerLineColor = Over(label.Color);
        label.InnerLineWidth = outlineThickness;
    }

    protected override void OnDisable() => label.InnerLineWidth = 0;

    Color Over(Color letters) => colorMode switch
    {
        ColorMode.Additive => new(letters.R + outlineColor.R, letters.G + outlineColor.G, letters.B + outlineColor.B, outlineColor.A),
        ColorMode.Multiply => letters.WithAlpha(1) * outlineColor,
        _ => outlineColor,
    };
}
