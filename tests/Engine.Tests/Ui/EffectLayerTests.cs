namespace Engine.Tests.Ui;

/// <summary>A red band across a blue screen, four units of the canvas to a pixel.</summary>
public sealed class EffectLayerTests
{
    const string Screen = """
        Canvas
          Picture fill color=#000080
          Mask size=800,400
            Fade opacity=$opacity
              EffectLayer
                LineStrip path="-600,0 600,0" width=100 color=#ff0000
          Picture at=200,0 size=100,200 color=#00ff00
        """;

    [Theory]
    [InlineData(1, "#ff0000")]
    [InlineData(0.5f, "#800040")]
    [InlineData(0, "#000080")]
    public void EffectsAreDrawnInTheirPlaceMaskedAndFaded(float opacity, string band)
    {
        var shot = DrawnFrames.Draw(320, 180, _ =>
        {
            string text = Screen.Replace("$opacity", $"{opacity}");
            new Template("screen", "screen.tree", text).Build().GetBelow<LineStrip>()!.Material = Material.Plain;
        });
        (int X, int Y)[] places = [(160, 90), (160, 60), (210, 90), (280, 90)]; // on it, above, under a later picture, outside the mask
        Assert.Equal([band, "#000080", "#00ff00", "#000080"], places.Select(place => shot[place.X, place.Y].ToString()));
    }
}
