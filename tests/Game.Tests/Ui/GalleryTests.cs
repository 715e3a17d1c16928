using Engine;
using GameUI;

namespace Game.Tests.Ui;

/// <summary>Draws the theme and all icons to artifacts/sheets, for people to look at.</summary>
public sealed class GalleryTests
{
    [Fact]
    public void ShowsEveryPartOfTheTheme() => Stage.Draw(1280, 720, "gallery.png", static () => Template.Build("ui/gallery/Gallery", UI.Dialog.Node));

    [Theory, InlineData(1280, 720), InlineData(2400, 1080), InlineData(1024, 768)]
    public void ItsPartsHaveRoomInAnyWindow(int width, int height)
    {
        using var stage = new Stage();
        stage.Resize(width, height);
        var gallery = Template.Build("ui/gallery/Gallery", UI.Dialog.Node)!;
        stage.Run();
        Assert.Empty(LayoutCheck.Run([gallery]));
    }

    [Fact]
    public void ShowsEveryIcon() => Stage.Draw(1280, 720, "icons.png", static () =>
    {
        var page = Template.Build("ui/gallery/Icons", UI.Dialog.Node)!.Find("Icons")!;
        foreach (string path in Resources.All<VectorImage>())
            if (path.StartsWith("art/icons/"))
            {
                var icon = new Node(path, page);
                icon.Add<UiRect>();
                icon.Add<Picture>(p => p.Path = path["art/".Length..]);
            }
    });
}
