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
        string[] layouts =
        [
            .. Screens.All.Select(static screen => screen.Info.ItemNames)
                .Where(static parts => parts[0].EndsWith("/MenuBackgroundNoClick", StringComparison.Ordinal))
                .Select(static parts => parts[^1]),
        ];
        Assert.NotEmpty(layouts); // or the search is blind
        var paintings = layouts.Select(static layout => Painting().Match(Read(layout))).ToArray();
        Assert.All(paintings.Zip(layouts), static menu => Assert.True(menu.First.Success, $"{menu.Second} has no MenuPainting"));
        Assert.All(paintings.GroupBy(static found => found.Value), static alike => Assert.InRange(alike.Count(), 1, MostAlike));
    }

    /// <summary>A layout, and the part with which it begins; twins may share their painting in one.</summary>
    static string Read(string layout)
    {
        string content = Path.Combine(DrawnFrames.RepositoryRoot(), "content");
        string own = File.ReadAllText(Path.Combine(content, $"ui{layout["UI".Length..]}.tree"));
        string part = $"{FirstPart().Match(own).Groups[1]}.tree";
        var shared = Directory.GetFiles(Path.Combine(content, "parts", "ui"), part, SearchOption.AllDirectories).Select(File.ReadAllText);
        return own + string.Concat(shared);
    }

    [GeneratedRegex(@"(?m)^  (\w+)(?=\s|$)")]
    private static partial Regex FirstPart();

    [GeneratedRegex(@"(MenuPainting|ScenePicture)( \w+)? path=\S+|NightScene")]
    private static partial Regex Painting();
}
