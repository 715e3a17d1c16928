/*
 * Checks how a Label breaks, measures, colors and reveals its text, mostly with square characters
 * of size 20, so that the expected widths are multiples of 20. Line breaks and sizes are read from
 * the label itself through PlaceOf, IndexAt and PreferredSize. What is really drawn is counted in
 * the corners of a UiBatch, four to each letter or outline, after a step has brought the layout up
 * to date.
 */
using System.Numerics;

namespace Engine.Tests.Ui;

public sealed class LabelTests : UiScene
{
    Label MakeLabel(float width, float height, Action<Label> setup) => Make("Label", 0, 0, width, height).Node.Add(setup);

    /// <summary>The text as it stands on its lines, parted by "|".</summary>
    static string Lines(Label label)
    {
        // A new line is known by its place being lower than that of the character before. A line
        // feed still stands on the line it ends, hence "一二\n|三".
        var lines = new System.Text.StringBuilder();
        for (int i = 0; i < label.Text.Length; i++)
        {
            if (i > 0 && label.PlaceOf(i).Y < label.PlaceOf(i - 1).Y) lines.Append('|');
            lines.Append(label.Text[i]);
        }
        return lines.ToString();
    }

    [Theory]
    [InlineData("一二三四五六七", "一二三四五|六七")]
    [InlineData("一二三四五，六七", "一二三四|五，六七")] // no comma at a line's start
    [InlineData("一二三四（五六）", "一二三四|（五六）")] // no opening bracket at a line's end
    [InlineData("一二三hero四", "一二三|hero四")] // no break inside a word
    [InlineData("11111111112222222222", "111111111|122222222|22")] // unless it is longer than a line
    [InlineData("一二\n三", "一二\n|三")]
    public void BreaksLinesAsBooksDo(string text, string lines)
    {
        // Five squares of 20 make 100 and just fit into 101; a sixth has to go to the next line.
        var label = MakeLabel(101, 200, l => (l.Text, l.Size) = (text, 20));
        Assert.Equal(lines, Lines(label));
    }

    /// <summary>
    /// Six squares would break as five and one, but come out as three and three; eleven need three
    /// lines and become four, four and three. In the last case a break after the comma would make a
    /// line of six, 120 wide, so the comma goes down together with the letter before it.
    /// </summary>
    [Theory]
    [InlineData("一二三四五六", "一二三|四五六")] // no letter is left alone
    [InlineData("一二三四五", "一二三四五")]
    [InlineData("一二三四五六七八九十百", "一二三四|五六七八|九十百")]
    [InlineData("一二，三四五六七", "一二，|三四五六七")] // they end where the sentence pauses
    [InlineData("一二（三四五六", "一二|（三四五六")] // and before what is said aside
    [InlineData("一二三四五，六七", "一二三四|五，六七")] // unless another line would be too long
    public void EvenLinesAreAboutEquallyLong(string text, string lines)
    {
        var label = MakeLabel(101, 200, l => (l.Text, l.Size, l.Even) = (text, 20, true));
        Assert.Equal(lines, Lines(label));
    }

    /// <summary>
    /// Where two signs meet, half a square is saved. "点“一次”。" has six characters and one such pair,
    /// so 5.5 squares; "（“一”）" has five and two pairs, so 4. A sign between plain letters keeps its
    /// full square.
    /// </summary>
    [Theory]
    [InlineData("点“一次”。", 5.5f)] // closing signs stand close together
    [InlineData("（“一”）", 4)] // and so do opening ones
    [InlineData("一，“二”", 4.5f)]
    [InlineData("一”二", 3)]
    public void SignsThatFollowEachOtherLeaveNoGap(string text, float squares)
    {
        var label = MakeLabel(600, 100, l => (l.Text, l.Size) = (text, 20));
        Assert.Equal(squares * 20, label.PreferredSize.X, 1);
    }

    [Fact]
    public void TheSkinOfAHandIsNoSignOfItsOwn() =>
        Assert.Equal(2, MakeLabel(600, 100, static l => l.Text = "好👍🏻").CharacterCount);

    [Fact]
    public void TagsNestAndHideAndCanBeEscaped()
    {
        // The escaped name has to appear letter for letter, although it looks like tags.
        string player = Label.Escape("<size=99><<b>");
        // Tag names may be in any case, and the end of the inner color brings back the outer one.
        // The stray closing size tag is hidden without effect, whereas "1<2" and the unknown
        // "<foo>" stay as text.
        var label = MakeLabel(600, 100, l =>
            l.Text = $"一<color=#ffcc00>二<Color=\"cyan\">三</Color></size>四</color>五<b>六</b>1<2<foo>{player}");
        Assert.Equal("一二三四五六1<2<foo><size=99><<b>".Length, label.CharacterCount);
        Assert.Equal(["#ffffff", "#ffcc00", "#00ffff", "#ffcc00", "#ffffff"], Colors().Take(5));
    }

    [Fact]
    public void KnowsItsSizeWithoutAWindow()
    {
        var label = MakeLabel(100, 20, l => (l.Text, l.Size, l.LineSpacing) = ("一二三四五六七", 20, 1.5f));
        // The width is that of the unbroken text, 7 × 20, but the height is that of the text
        // broken at 100: two lines of 20 × 1.5.
        Assert.Equal(new Vector2(140, 60), label.PreferredSize);
        label.Text = "一二<size=40>三</size>";
        // 20 + 20 + 40 fit on one line, whose height follows its largest letter: 40 × 1.5.
        Assert.Equal(new Vector2(80, 60), label.PreferredSize);
    }

    /// <summary>
    /// Eight letters need 160 but have 97. Shrink keeps all eight, and Clip still shows the fifth,
    /// which begins at 80 and is cut.
    /// </summary>
    [Theory]
    [InlineData(TextOverflow.Shrink, 8)]
    [InlineData(TextOverflow.Ellipsis, 4)]
    [InlineData(TextOverflow.Clip, 5)]
    public void LongTextStaysInsideItsRectangle(TextOverflow overflow, int seen)
    {
        MakeLabel(97, 30, l => (l.Text, l.Size, l.Wrap, l.Overflow) = ("一二三四五六七八", 20, false, overflow));
        var corners = Draw();
        Assert.Equal(seen, corners.Length / 4);
        // Half the width is 48.5 around the middle at 640; the rest of the 52 leaves room for the
        // edges of the glyph quads.
        Assert.All(corners, c => Assert.InRange(c.Place.X, 640 - 52, 640 + 52));
    }

    [Fact]
    public void FindsTheGapBetweenCharactersAndItsPlace()
    {
        // The first of line 2 takes two places.
        var label = MakeLabel(100, 120, l => (l.Text, l.Size, l.LineSpacing, l.RichText) = ("一二\n𠀀三四五六七\n", 20, 1.5f, false));
        for (int index = 0; index <= label.Text.Length; index++)
            if (index is not (4 or 9)) // inside a character; at a soft break, where two places are one gap
                Assert.Equal(index, label.IndexAt(label.PlaceOf(index)));
        Assert.Equal(new Vector2(-50, label.PlaceOf(9).Y - 30), label.PlaceOf(label.Text.Length)); // the empty last line
        // Just inside the right end of the first line, the gap found is the one before the line
        // feed, not the start of the next line.
        Assert.Equal(2, label.IndexAt(new(49, 59)));
        label.Text = "一二";
        Assert.Equal([-50, -30, -10], Enumerable.Range(0, 3).Select(index => label.PlaceOf(index).X)); // the last is behind all letters
    }

    [Fact]
    public void AppearsLetterByLetter()
    {
        // The line feed counts among the three visible characters but draws nothing, so two
        // letters remain, each with its outline.
        var label = MakeLabel(200, 30, l => (l.Text, l.VisibleCharacters, l.OutlineWidth) = ("<b>一</b>\n三四", 3, 1));
        Assert.Equal(2 * 2, Draw().Length / 4); // outlines and letters
        label.VisibleCharacters = -1;
        Assert.Equal(2 * 3, Draw().Length / 4);
    }

    [Fact]
    public void GrowingTextFillsTheAtlasOnlyOnceAtRest()
    {
        var batch = new UiBatch();
        var label = MakeLabel(200, 30, l => l.Text = "一二三");
        for (int frame = 1; frame <= 30; frame++)
        {
            label.Node.Scale = new(0.5f + frame * 0.05f, 0.5f + frame * 0.05f, 1);
            Step();
            Ui.Draw(batch);
        }
        // Thirty different scales have added nothing to the three glyphs. Once the scale rests,
        // repeated drawing alone, without a step, adds three for the final size, and the first
        // three stay.
        Assert.Equal(3, batch.Atlas.Count);
        for (int frame = 0; frame < 10; frame++) Ui.Draw(batch);
        Assert.Equal(6, batch.Atlas.Count);
    }

    UiVertex[] Draw()
    {
        var batch = new UiBatch();
        Step();
        Ui.Draw(batch);
        return batch.Corners.ToArray();
    }

    IEnumerable<string> Colors() =>
        Draw().Chunk(4).Select(c =>
            new Color((c[0].Color & 255) / 255f, (c[0].Color >> 8 & 255) / 255f, (c[0].Color >> 16 & 255) / 255f).ToString());
}
