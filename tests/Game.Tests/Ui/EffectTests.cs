/*
 * Runs the visual effects of dialogs, rows, pages and texts on a stage and compares scale, opacity
 * and position at chosen moments. Make builds an inactive node and fills it with components; most
 * effects start when the test activates it, while pages and the paired mover are started by their
 * own members. stage.Run then lets the given seconds pass before values are read. The times are
 * tied to the lengths of the effects, so changing a duration may require changing them.
 */
using System.Numerics;
using Mode = GameUI.PopEffect.UIAnimationMode;

namespace Game.Tests.Ui;

public sealed class EffectTests : IDisposable
{
    readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The node stays inactive until the test activates it, so that components can be configured
    /// before they start. The rectangle comes first because some callers position it while filling.
    /// </summary>
    static Node Make(Action<Node> fill)
    {
        var node = new Node("Thing", UI.Tip.Node, false);
        node.Add<UiRect>();
        fill(node);
        return node;
    }

    [Fact]
    public void ADialogPopsUpAndTurnsRoundWhereItStands()
    {
        var plays = new List<string>();
        UIEffectDialog effect = null!;
        var node = Make(n => effect = n.Add<UIEffectDialog>());
        effect.onPlay += playing => plays.Add(playing ? "begins" : "ends");
        effect.onDone += () => plays.Add("open");
        node.Active = true;
        Assert.Equal(0, node.Scale.X); // nobody sees it in full before it grows
        stage.Run(0.2f);
        // Shortly before the end the dialog is slightly larger than its final size, and then
        // settles at 1.
        Assert.InRange(node.Scale.X, 1.01f, 1.1f);
        stage.Run(0.2f);
        Assert.Equal((Vector3.One, 1f), (node.Scale, node.Get<Fade>()!.Opacity));
        // The dialog reports that it is open before it reports that playing has ended.
        Assert.Equal(["begins", "open", "ends"], plays);

        effect.PlayUIAnimation(UIEffectDialog.UIAnimationType.CloseDialog);
        stage.Run(0.1f);
        float halfway = node.Get<Fade>()!.Opacity;
        effect.PlayUIAnimation(UIEffectDialog.UIAnimationType.OpenDialog);
        // Turning round must go on from the opacity reached; starting over would make the dialog
        // flicker.
        Assert.Equal(halfway, node.Get<Fade>()!.Opacity);
        effect.PlayUIAnimation(UIEffectDialog.UIAnimationType.CloseDialog);
        stage.Run(0.4f);
        // Closing ends by deactivating the node, which is why activating it below opens it again.
        Assert.False(node.Active || effect.IsPlaying);
        node.Active = true;
        stage.Run(0.4f);
        Assert.Equal(Vector3.One, node.Scale);
    }

    [Theory]
    [InlineData(Mode.None, false, false)]
    [InlineData(Mode.Open, true, false)]
    [InlineData(Mode.Close, false, true)]
    [InlineData(Mode.Both, true, true)]
    public void TheModeSaysWhatMoves(Mode mode, bool opens, bool closes)
    {
        bool done = false;
        UIEffectDialog effect = null!;
        var node = Make(n => effect = n.Add<UIEffectDialog>(e => e.mode = mode));
        effect.onDone = () => done = true;
        node.Active = true;
        // Without an opening motion the effect is done as soon as the node is active. Mode.Close,
        // for example, gives IsPlaying false and done true.
        Assert.Equal((opens, !opens), (effect.IsPlaying, done));
        stage.Run(0.4f);
        Assert.Equal((true, Vector3.One), (done, node.Scale));
        for (int i = 0; i < 2; i++) // the second time like the first
        {
            effect.PlayUIAnimation(UIEffectDialog.UIAnimationType.CloseDialog);
            // With a closing motion the node must stay active to be seen moving; without one it
            // goes at once.
            Assert.Equal(closes, node.Active);
            stage.Run(0.4f);
            Assert.False(node.Active);
            node.Active = true;
            stage.Run(0.4f);
            Assert.Equal(Vector3.One, node.Scale);
        }
    }

    [Fact]
    public void ARowCanBePressedOnceItStands()
    {
        UIButtonScale press = null!;
        var row = Make(n => { press = n.Add<UIButtonScale>(); n.Add<UIEffectListItem>(); });
        row.Active = true;
        // A row can't be pressed while it grows from 0.8, so that the two effects don't both set
        // its scale.
        Assert.False(press.Enabled);
        Assert.Equal(0.8f, row.Scale.X);
        stage.Run(0.2f);
        Assert.True(press.Enabled);
        press.OnEnter(null!);
        stage.Run(0.3f);
        Assert.Equal(1.1f, row.Scale.X, 3);
        row.Active = false;
        // Deactivating resets the scale, so a row that was enlarged by the pointer doesn't
        // reappear at 1.1.
        Assert.Equal(Vector3.One, row.Scale);
    }

    [Fact]
    public void AThingGrowsAndFadesTogether()
    {
        UIEffectCommon effect = null!;
        var node = Make(n =>
        {
            // The node's own scale is where the growth ends, so this one goes from 1 to 2 and not
            // just to 1.
            n.Scale = new(2);
            effect = n.Add<UIEffectCommon>(e => e.uiEffectType = UIEffectCommon.UIEffectType.AlphaAndScale);
        });
        node.Active = true;
        Assert.Equal((new Vector3(1), 0f), (node.Scale, node.Get<Fade>()!.Opacity));
        stage.Run(0.5f);
        Assert.Equal((new Vector3(2), 1f, false), (node.Scale, node.Get<Fade>()!.Opacity, effect.isPlaying));
        effect.PlayCloseAnimation();
        stage.Run(0.5f);
        Assert.False(node.Active);
    }

    [Fact]
    public void PagesSlideInTurn()
    {
        // Sides -1, 0 and 1 stand 2000 apart, with the middle page in view.
        MoveLRControl[] pages = [.. Enumerable.Range(-1, 3).Select(side =>
        {
            var node = Make(n => n.Add<MoveLRControl>(p => p.curDirect = side));
            node.Active = true;
            return node.Get<MoveLRControl>()!;
        })];
        foreach (var page in pages) page.SetInit();
        Assert.Equal([-2000, 0, 2000], pages.Select(static p => p.Node.Position.X));
        // ToArray asks every page before any of them moves. The page at -1 is already at the far
        // left and declines; the other two each move one place left.
        var moved = pages.Where(static page => page.IsSelect(true)).ToArray();
        Assert.Equal(pages[1..], moved);
        foreach (var page in moved) page.SetMove(true);
        stage.Run(6);
        Assert.True(Array.TrueForAll(pages, static page => page.IsStop));
        // The middle page has joined the first at -2000 and the right one has come into view.
        Assert.Equal([-2000, -2000, 0], pages.Select(static p => MathF.Round(p.Node.Position.X, 2)));
    }

    [Fact]
    public void TwoThingsPartAndComeBack()
    {
        var steps = new List<int>();
        // The two start at x = 10 and x = 30.
        UiRect[] things = [.. new[] { 10, 30 }.Select(x => Make(n => n.Rect!.AnchoredPosition = new(x, 0)).Rect!)];
        TweenMoveSmooth mover = null!;
        Make(n =>
            mover = n.Add<TweenMoveSmooth>(m =>
                (m.go1, m.go2, m.moveOffset, m.speedFactor) = (things[0], things[1], new(100, 0), 0.1f))).Active = true;
        mover.OnDone = step =>
        {
            steps.Add(step);
            // Step 1 comes when they are furthest apart. Both ends are 100 away from the first
            // thing's start: 10 - 100 = -90 and 10 + 100 = 110.
            if (step == 1) Assert.Equal([-90, 110], things.Select(static t => MathF.Round(t.AnchoredPosition.X)));
        };
        mover.IsPlay = true;
        stage.Run(3);
        Assert.Equal([1, 2], steps);
        // Step 2 ends the play with both exactly where they began.
        Assert.Equal((false, 10f, 30f), (mover.IsPlay, things[0].AnchoredPosition.X, things[1].AnchoredPosition.X));
    }

    [Fact]
    public void PartsAppearOneAfterTheOther()
    {
        // The motions start manually, so that the owner decides when each part's turn comes.
        var parts = Enumerable.Range(0, 3).Select(_ =>
            Make(n => n.Add<Motion>(m => (m.What, m.To, m.Start) = (MotionOf.Scale, Vector3.One, MotionStart.Manual)))).ToArray();
        var owner = Make(n => n.Add<AutoShowText>(a => a.texts = [.. parts.Select(static p => p.Get<TimedMotion>()!)]));
        owner.Active = true;
        Assert.Equal([true, false, false], parts.Select(static p => p.Active));
        // One long step of a whole second must bring out all the remaining parts, not just the
        // next.
        World.Current.Step(1);
        Assert.Equal([true, true, true], parts.Select(static p => p.Active));
        owner.Active = false;
        // Hiding the owner hides its parts as well, so that none is left showing.
        Assert.DoesNotContain(true, parts.Select(static p => p.Active));
    }
}
