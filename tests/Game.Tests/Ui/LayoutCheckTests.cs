/*
 * Builds small pages from template text, lets a stage lay them out and runs LayoutCheck over them.
 * An empty expectation means that no problem may be found; otherwise the joined reports must
 * contain the given words.
 */
namespace Game.Tests.Ui;

public sealed class LayoutCheckTests : IDisposable
{
    readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Numbers follow from LayoutCheck: left=-9 is 9 outside, more than its slack of 2. Five rows
    /// may run out of a ScrollArea downwards, where its room is endless, but a text at 290 of 300
    /// may not leave it sideways.
    /// </summary>
    [Theory]
    [InlineData("SmallButton \"好\"", "")]
    [InlineData("TextBody \"一二三四五六\" width=60 height=24", "needs")]
    [InlineData("TextButton \"一二三四五六七八九十\" width=60 height=24", "can't be read")]
    [InlineData("TextHint \"好\" left=-9", "the text reaches 9 out of the window")]
    [InlineData("SmallButton right=-9", "the button reaches 9 out of the window")]
    [InlineData("Node fill\n    SmallButton\n    SmallButton at=90,0", "the button shares 14 x 40 with")]
    [InlineData("Node fill\n    SmallButton\n    TextHint \"好\" width=200", "the button is covered by")]
    [InlineData("Node fill\n    ListRow width=300\n      + Button\n      SmallButton", "")] // a button on a row that can be clicked itself
    [InlineData("Node fill\n    TextBody \"一二三四\" left=9 width=200\n    Parchment left=30 size=200,90", "is cut off by")]
    [InlineData("Node fill\n    TextBody \"一二三四\" left=30 width=100\n    Parchment left=9 size=200,90", "")] // it stands for the text
    [InlineData("Picture left=9 size=20\n    + Motion what=angles to=0,0,-360", "turns about its edge")]
    [InlineData("ScrollArea size=300,100\n    @Content\n      ListRow copies=5", "")]
    [InlineData("ScrollArea size=300,100\n    @Content\n      TextBody \"好\" left=290 loose", "the text reaches")]
    public void FindsWhatPlayersWouldStumbleOver(string content, string problem)
    {
        // The content's first line is indented here; further lines bring their own four spaces or
        // more to become its children.
        var top = new Template("ui/test/Page", "Page.tree", $"Node Page fill\n  {content}").Build(UI.Tip.Node);
        stage.Run();
        string found = string.Join('\n', LayoutCheck.Run([top]));
        if (problem == "") Assert.Equal("", found);
        else Assert.Contains(problem, found);
    }
}
