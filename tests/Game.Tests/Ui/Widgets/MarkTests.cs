/*
 * Tests small widgets in isolation: tabs, rising numbers, red dots, feature buttons, experience
 * bars and bracketed text. xUnit makes a new instance for each case, so each gets a stage of its
 * own, which Dispose ends again. The helpers Add, Dot and Words hang nodes directly beneath
 * UI.Tip.Node, and the tests assign a widget's references by hand in the setup they pass. Then
 * they feed it data, let time pass with stage.Run where the widget needs it, and read the visible
 * result.
 */
namespace Game.Tests.Ui;

public sealed class MarkTests : IDisposable
{
    readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Hands the setup on to Node.Add, so a widget gets its references in the same call that
    /// creates it.
    /// </summary>
    static T Add<T>(Action<T>? setup = null) where T : Component, new() => new Node("Widget", UI.Tip.Node).Add(setup);

    static Picture Dot()
    {
        var node = new Node("Dot", UI.Tip.Node);
        node.Add<UiRect>();
        return node.Add<Picture>();
    }

    static Label Words(Color color)
    {
        var node = new Node("Words", UI.Tip.Node);
        node.Add<UiRect>();
        return node.Add<Label>(label => label.Color = color);
    }

    [Fact]
    public void ATabLightsUpOnlyWhenItsScreenAgrees()
    {
        // The row starts switched off and is switched on only once both toggles and the TabBar are
        // in it.
        var row = new Node("Tabs", UI.Tip.Node, false);
        for (int i = 0; i < 2; i++) new Node($"{i}", row).Add<UiRect>().Node.Add<Toggle>();
        var tabs = row.Add<TabBar>();
        row.Active = true;
        // Nobody listens to Chosen yet, so Current stays put and the clicked toggle must not keep
        // its light: the first tab remains on.
        tabs[1].Click();
        Assert.Equal((true, false), (tabs[0].On, tabs[1].On));
        // Once a listener accepts the choice by setting Current, the same click does move the
        // light.
        tabs.Chosen.Add(place => tabs.Current = place);
        tabs[1].Click();
        Assert.Equal((false, true), (tabs[0].On, tabs[1].On));
    }

    [Fact]
    public void ANumberThatRisesShinesAlsoAfterOneThatStayed()
    {
        var rise = Add<ValueRise>(r => (r.labBefore, r.labAfter) = (Words(Color.White), Words(Color.Black)));
        // From 5 to 5 the second label takes the colour of the first, white. The rise to 6 must
        // then bring back its own black, so that colour has to outlive the call before.
        rise.SetData(5, 5);
        Assert.Equal(Color.White, rise.labAfter.Color);
        rise.SetData(5, 6);
        Assert.Equal(Color.Black, rise.labAfter.Color);
    }

    [Fact]
    public void ARedDotFollowsOneMarkAndLetsGoOfTheLast()
    {
        NotifyMark first = new(), second = new();
        var dot = Add<CommonRedPoint>(d => d.sprRedPoint = Dot());
        Assert.False(dot.sprRedPoint!.Node.Active);
        dot.SetData(first);
        first.ChangeNotify(true);
        Assert.True(dot.sprRedPoint.Node.Active);
        dot.SetData(second);
        // The first mark goes off and on again so that a real change happens. A dot that still
        // listened to it would light up here.
        first.ChangeNotify(false);
        first.ChangeNotify(true);
        Assert.False(dot.sprRedPoint.Node.Active);
        // Null leaves the dot without a mark, so a change of the second one no longer reaches it.
        dot.SetData(null);
        second.ChangeNotify(true);
        Assert.False(dot.sprRedPoint.Node.Active);
        // The second mark is already on at this point, yet hiding and showing the node leaves the
        // dot dark.
        dot.SetData(second);
        dot.Node.Active = false;
        dot.Node.Active = true;
        Assert.False(dot.sprRedPoint.Node.Active); // until it is told again
    }

    [Fact]
    public void AFeatureButtonTakesItsPlaceAndFollowsItsMarkAMomentLater()
    {
        stage.Host.Inited = true;
        var mark = new NotifyMark();
        mark.ChangeNotify(true);
        var button = Add<SampleButton>(b =>
        {
            b.imgRedPoint = Dot();
            b.tweCommon = Add<Motion>(m => m.Start = MotionStart.Manual);
        });
        button.Check(null, mark);
        // The mark is followed only after a short delay. Switching the button off within it
        // cancels that, so the dot's alpha is still 0 after 0.2 seconds; a new Check is needed
        // once the button is back.
        button.Node.Active = false; // before it listens
        stage.Run(0.2f);
        Assert.Equal(0, button.imgRedPoint!.Color.A);
        button.Node.Active = true;
        button.Check(null, mark);
        stage.Run(0.2f);
        Assert.Equal(1, button.imgRedPoint.Color.A);

        button.InitOpen(2, true);
        // The motion starts from the same -430 at which the button was placed, so it does not jump
        // when the motion begins.
        Assert.Equal((-430, -430, 0.4f), (button.Node.Position.X, button.tweCommon!.From.X, button.tweCommon.Seconds));
        button.InitOpen(1, false);
        Assert.Equal(300, button.Node.Position.Y);
    }

    [Fact]
    public void ExperienceRunsThroughTheLevels()
    {
        int levels = 0, done = 0;
        var bar = Add<CommonExpBar>(b => (b.bar, b.onLvUp, b.onDone) = (Add<ProgressBar>(), () => levels++, () => done++));
        // The first target is taken over at once, without a run and without counting levels.
        bar.SetTarget(7.25f, 0.25f);
        Assert.Equal(0.25f, bar.bar!.Value);
        // From 7.25 to 9.5 the bar passes 8 and 9, hence two level-ups, but it reports only one
        // end, at 0.5.
        bar.SetTarget(9.5f, 0.5f);
        stage.Run(2);
        Assert.Equal((2, 1, 0.5f), (levels, done, bar.bar.Value));
        // A target of exactly 10 has no fraction, so the second argument decides that the bar ends
        // full and not empty.
        bar.SetTarget(10, 1);
        stage.Run(2);
        Assert.Equal(1, bar.bar.Value);
    }

    [Fact]
    public void ALevelIsStillReadAfterItsBarWasHidden()
    {
        var level = Add<LevelBar>(b => (b.bar, b.labLv, b.labExp) = (Add<CommonExpBar>(), Add<Label>(), Add<Label>()));
        // The run has only begun when the bar is hidden, and the label must show the level reached
        // all the same.
        level.Show(10, 0.5f, "5/10", run: true);
        foreach (bool isOn in new[] { false, true })
        {
            level.bar.Node.Active = isOn;
            stage.Run();
            Assert.Equal("10", level.labLv.Text);
        }
    }

    /// <summary>
    /// Six digits inherit the alpha of the colour around them: 00ff00 inside FF000080 becomes
    /// 00FF0080. Surplus closing marks vanish. Where marks overlap, the inner tag is closed and
    /// opened again, so that the tags always nest. A colour that is not hexadecimal is dropped.
    /// </summary>
    [Theory]
    [InlineData("[ff0000]红[-]白", "<color=#FF0000FF>红</color>白")]
    [InlineData("[FF000080]甲[00ff00]乙[-][-][-]丙", "<color=#FF000080>甲</color><color=#00FF0080>乙</color>丙")]
    [InlineData("[u]下[ff0000]划[/u]线", "<u>下</u><color=#FF0000FF><u>划</u></color><color=#FF0000FF>线</color>")]
    [InlineData("[gg0000]无", "无")]
    public void MarksInBracketsBecomeTags(string text, string tags)
    {
        var label = Add<Label>();
        label.Node.Add<TextEx>(t => t.Text = text);
        Assert.Equal(tags, label.Text);
    }

    /// <summary>
    /// The number is the index just behind the mark, and 0 if there is none. An address without its
    /// closing bracket is stepped over up to the end of the text, so "[url=abc" gives 8.
    /// </summary>
    [Theory]
    [InlineData("[-]", true, 3)]
    [InlineData("[ff]x", true, 4)]
    [InlineData("[g0]x", false, 0)]
    [InlineData("[url=abc", true, 8)]
    [InlineData("[url=a]b[/url]", true, 7)]
    [InlineData("[ff00zz]", false, 0)]
    [InlineData("[b", false, 0)]
    [InlineData("a[b]", false, 0)]
    public void MarksAreSteppedOver(string text, bool isMark, int end)
    {
        int index = 0;
        // The tuple is evaluated from left to right, so index is read after ParseSymbol has moved
        // it.
        Assert.Equal((isMark, end), (UIData.ParseSymbol(text, ref index), index));
    }

    sealed class SampleButton : FunctionName
    {
        public override SystemFunc? GetSystemFunc() => null;
    }
}
