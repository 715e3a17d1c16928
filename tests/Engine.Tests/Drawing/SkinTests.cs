/*
 * Checks how a skin changes what parts show: a material set on a figure reaches the parts below
 * it, stops at sockets and at inner skins, and leaves no trace once it is removed. Parts are
 * compared through Shown, without a window.
 */
namespace Engine.Tests;

public sealed class SkinTests : IDisposable
{
    static readonly Color Red = new(1, 0, 0), Blue = new(0, 0, 1);
    readonly World world = new();
    readonly Material blue = new Material().Set("cover", Blue);

    public void Dispose() => world.Dispose();

    static Part AddPart(Node parent) => new Node("Part", parent).Add<Part>(static part => (part.Shape, part.Color) = (PartShape.Box, Red));

    [Fact]
    public void AMaterialCoversAllPartsButThoseOnSocketsAndComesOffAgain()
    {
        var figure = new Node();
        Part body = AddPart(figure), hung = AddPart(new Node("Hand", figure) { Tag = Skin.Socket });
        var before = body.Shown;
        Skin.Of(figure).Material = blue;
        Assert.True(body.Shown.Color is { R: 0, B: > 0.5f });
        // Both parts are built alike, so the body's look from before serves for the hung one too.
        Assert.Equal(before, hung.Shown);
        Skin.Of(figure).Material = null;
        Assert.Equal(before, body.Shown);
    }

    [Fact]
    public void AnInnerSkinKeepsItsMaterialAndFadesWithTheOuter()
    {
        var figure = new Node();
        var weapon = AddPart(figure);
        Skin.Of(weapon.Node).Material = blue;
        Skin.Of(weapon.Node).SetNumber("glow", 0.7f);
        Skin.Of(figure).Material = new Material().Set("cover", Color.White);
        Skin.Of(figure).Opacity = 0.5f;
        Assert.True(weapon.Shown is { Color: { R: 0, A: 0.5f }, Glow: 0.7f });
        // The glow was set on the skin, so the material itself must still have none.
        Assert.Equal(0, blue.GetNumber("glow"));
    }
}
