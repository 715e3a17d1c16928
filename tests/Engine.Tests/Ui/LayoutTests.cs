/*
 * Checks where Row, Column and Grid put their children and how sizes are passed up and down
 * between them. The rectangles are laid out by Step or directly by Ui.Layout, and their edges are
 * then compared with sums that can be done by hand. Two small visuals stand in for content: Text,
 * whose height depends on its width, and Rival, which can never be satisfied.
 */
using System.Numerics;

namespace Engine.Tests.Ui;

public sealed class LayoutTests : UiScene
{
    /// <summary>Needs more height the narrower it is, like a text.</summary>
    sealed class Text : Visual
    {
        public float Letters = 30;
        /// <summary>
        /// The layout learns of a new length only through PreferredSizeChanged; writing to Letters
        /// alone would leave the old sizes standing.
        /// </summary>
        public void Set(float letters) { Letters = letters; PreferredSizeChanged(); }
        /// <summary>
        /// 30 letters are 300 wide, so at a width of 180 they take two lines and are 40 high. The
        /// node must already have a width when this is asked.
        /// </summary>
        public override Vector2 PreferredSize => new(Letters * 10, MathF.Ceiling(Letters * 10 / Node.Rect!.Size.X) * 20);
        protected override void Draw(UiBatch batch, in UiBrush brush) { }
    }

    /// <summary>
    /// Bounds are relative to the node, so adding its position gives the edge as its parent sees
    /// it.
    /// </summary>
    static float Left(UiRect rect) => rect.Node.Position.X + rect.Bounds.Min.X;
    static float Top(UiRect rect) => rect.Node.Position.Y + rect.Bounds.Max.Y;

    /// <summary>
    /// Within the padding there is room from -190 to 190. Boxes and gaps take 50 + 40 + 40 + 20 =
    /// 150, which leaves 230: half of it moves the centered row to -75, and with Grow all of it
    /// goes to the first box, 50 + 230 = 280. In reverse the first box stands at the right end, at
    /// 190 - 50 = 140.
    /// </summary>
    [Theory]
    [InlineData(Align.Start, 0, false, -190, -130, -80, 50)]
    [InlineData(Align.Center, 0, false, -75, -15, 35, 50)]
    [InlineData(Align.End, 0, true, 140, 90, 40, 50)]
    [InlineData(Align.Start, 1, false, -190, 100, 150, 280)]
    public void ARowSharesItsRoom(Align along, float grow, bool reverse, float a, float b, float c, float firstWidth)
    {
        var row = Make("Row", 0, 0, 400, 100);
        row.Node.Add<Row>(r => (r.Gap, r.Padding, r.Along, r.Reverse) = (10, new(10), along, reverse));
        UiRect[] boxes = [Make("A", 0, 0, 50, 20, row.Node), Make("B", 0, 0, 40, 20, row.Node), Make("C", 0, 0, 40, 20, row.Node)];
        boxes[0].Grow = grow;
        var loose = Make("Loose", 77, 0, 40, 20, row.Node);
        // A loose node is passed over by the row and keeps its own place: 77 less half of 40 is
        // 57.
        loose.Loose = true;
        Step();
        Assert.Equal([a, b, c, 57], [.. boxes.Select(Left), Left(loose)]);
        Assert.Equal(firstWidth, boxes[0].Size.X);
    }

    [Fact]
    public void NodesThatComeGoOrChangePlacesMoveTheOthers()
    {
        var row = Make("Row", 0, 0, 400, 100).Node;
        row.Add<Row>();
        UiRect a = Make("A", 0, 0, 50, 20, row), b = Make("B", 0, 0, 50, 20, row), c = Make("C", 0, 0, 50, 20, row);
        float[] Lefts() { Step(); return [Left(a), Left(b), Left(c)]; }
        Assert.Equal([-200, -150, -100], Lefts());
        a.Node.Active = false;
        // The inactive node takes no room, so the others move up, but it is not moved itself and
        // still reports its old place.
        Assert.Equal([-200, -200, -150], Lefts());
        a.Node.Active = true;
        a.Node.SiblingIndex = 2;
        Assert.Equal([-100, -200, -150], Lefts());
        b.Size = new(80, 20);
        // With the second box 80 wide and in front, the third begins at -200 + 80 and the first,
        // now last, at -120 + 50.
        Assert.Equal([-70, -200, -120], Lefts());
        b.Node.Destroy();
        Assert.Equal(-200, Lefts()[2]);
    }

    [Fact]
    public void HeightsFollowFromWidthsThroughNestedColumns()
    {
        // The height starts at 0 and has to come from the children, while the width of 200 goes
        // down through both columns, less 10 of padding on either side, before the text can tell
        // its height.
        var page = Make("Page", 0, 0, 200, 0);
        page.AutoHeight = true;
        page.Node.Add<Column>(c => (c.Gap, c.Across) = (5, Align.Stretch));
        var inner = new Node("Inner", page.Node).Add<UiRect>();
        inner.Node.Add<Column>(c => (c.Padding, c.Across) = (new(10), Align.Stretch));
        var text = new Node("Text", inner.Node).Add<UiRect>().Node.Add<Text>();
        var foot = Make("Foot", 0, 0, 10, 30, page.Node);

        Ui.Layout();
        Assert.Equal(new Vector2(180, 40), text.Node.Rect!.Size); // 300 wide, so two lines
        Assert.Equal(40 + 20 + 5 + 30, page.Size.Y);
        Assert.Equal(new Vector2(200, 30), foot.Size);

        text.Set(50);
        Step();
        // 500 units at a width of 180 take three lines, so the change climbs through both columns
        // to the page.
        Assert.Equal(60 + 20 + 5 + 30, page.Size.Y);
        Assert.Equal(Top(page) - 80 - 5, page.Node.Position.Y + Top(foot));

        page.Size = new(540, page.Size.Y);
        page.AutoHeight = true;
        Step();
        // At 540 the text has 520 for its 500 and needs a single line.
        Assert.Equal(20 + 20 + 5 + 30, page.Size.Y);
    }

    /// <summary>
    /// With 0 columns as many cells as fit stand on a line: three take 320 of 340, a fourth would
    /// need 430. Two stretched columns share what the gap leaves, (340 - 10) / 2 = 165.
    /// </summary>
    [Theory]
    [InlineData(0, Align.Start, 3, 100)]
    [InlineData(2, Align.Start, 2, 100)]
    [InlineData(2, Align.Stretch, 2, 165)]
    public void AGridBreaksItsLines(int columns, Align along, int perLine, float width)
    {
        var grid = Make("Grid", 0, 0, 340, 300);
        grid.Node.Add<Grid>(g => (g.Columns, g.Cell, g.Gap, g.Along) = (columns, new(100, 50), new(10), along));
        var cells = Enumerable.Range(0, 7).Select(i => Make($"Cell{i}", 0, 0, 1, 1, grid.Node)).ToArray();
        Ui.Layout();
        Assert.Equal(perLine, cells.Count(c => Top(c) == 150));
        Assert.All(cells, c => Assert.Equal(new Vector2(width, 50), c.Size));
        // The first cell that no longer fits begins the second line at the left edge, lower by a
        // cell and a gap.
        Assert.Equal(new(-170, 150 - 60), new Vector2(Left(cells[perLine]), Top(cells[perLine])));
    }

    /// <summary>Always wants to be larger than another.</summary>
    sealed class Rival : Visual
    {
        public UiRect Other = null!;
        public override Vector2 PreferredSize => Other.Size + Vector2.One;
        protected override void Draw(UiBatch batch, in UiBrush brush) { }
    }

    [Fact]
    [Logs("never comes to rest")]
    public void ALayoutThatNeverRestsDoesNotHoldTheGame()
    {
        UiRect a = new Node("A", Root).Add<UiRect>(), b = new Node("B", Root).Add<UiRect>();
        // Each resize asks for a new layout of the other, and each wants to be one unit larger
        // than the other, so the sizes can only go on growing. The test passes only if Step gives
        // up, says so and returns.
        a.Resized += b.AskForLayout;
        b.Resized += a.AskForLayout;
        a.Node.Add<Rival>(r => r.Other = b);
        b.Node.Add<Rival>(r => r.Other = a);
        string? said = null;
        void Note(LogLevel level, string line) => said = line;
        Log.Written += Note;
        Step();
        // Log is shared beyond this test, so the listener is taken off again.
        Log.Written -= Note;
        Assert.Contains("never comes to rest", said);
    }
}
