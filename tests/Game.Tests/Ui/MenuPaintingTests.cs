using System.Text.RegularExpressions;
using Engine.Tests;

namespace Game.Tests.Ui;

/// <summary>Menus that fill the screen are told apart by what is painted behind them.</summary>
public sealed partial class MenuPaintingTests
{
    const int MostAlike = 4;

    [Fact]
    public void EachMenuHasItsPainting()
    {
        string root = DrawnFrames.RepositoryRoot();
        string[] layouts =
        [
            .. Directory.EnumerateFiles(Path.Combine(root, "src"), "*.cs", SearchOption.AllDirectories)
                .SelectMany(static file => Menu().Matches(File.ReadAllText(file))).Select(static found => found.Groups[1].Value).Distinct(),
        ];
        Assert.NotEmpty(layouts); // or the search is blind
        var paintings = layouts.Select(layout =>
            Painting().Match(File.ReadAllText(Path.Combine(root, "content", "ui", $"{layout}.tree")))).ToArray();
        Assert.All(paintings.Zip(layouts), static menu => Assert.True(menu.First.Success, $"{menu.Second} has no MenuPainting"));
        Assert.All(paintings.GroupBy(static found => found.Value), static alike => Assert.InRange(alike.Count(), 1, MostAlike));
    }

    [GeneratedRegex("""/MenuBackgroundNoClick",\s*"UI/([^"]+)"\]""")]
    private static partial Regex Menu();

    [GeneratedRegex(@"(MenuPainting|ScenePicture)( \w+)? path=\S+|NightScene")]
    private static partial Regex Painting();
}
