/*
 * Runs a ticker in which queued texts move from right to left. Show puts a text in the queue of
 * the enabled ticker, and ShowNext moves a free label from HoldList to PlayingList to carry it.
 * Each label moves itself every late frame and, once out of sight, calls ShowNext again, which
 * takes it back and starts the next text.
 */
namespace GameUI;

/// <summary>A ticker that a screen can hold: texts drift through it as a train, each on a label of its own.</summary>
public sealed class BroadcastTip : Component
{
    readonly Queue<string> msgList = [];
    readonly List<BroadcastItem> PlayingList = [];

    /// <summary>The labels that are free.</summary>
    public List<BroadcastItem> HoldList = [];

    public TimedMotion tweAlpha = null!;

    public static BroadcastTip? ins { get => field.OrNull(); private set; }

    float RowWidth => Node.Rect!.Size.X;

    /// <summary>Without a ticker nothing happens.</summary>
    public static void Show(string text)
    {
        if (ins is not { } ticker) return;
        ticker.msgList.Enqueue(text);
        ticker.tweAlpha.PlayForward();
        ticker.ShowNext();
    }

    protected override void OnEnable() => ins = this;

    protected override void OnDisable()
    {
        // Clears the reference only if it is still this ticker, so that one enabled later isn't
        // lost.
        if (ReferenceEquals(ins, this)) ins = null;
    }

    void ShowNext()
    {
        HoldList.AddRange(PlayingList.Where(static item => !item.IsPlaying));
        PlayingList.RemoveAll(static item => !item.IsPlaying);
        // Fades out only when nothing waits and nothing moves.
        if (msgList.Count == 0 && PlayingList.Count == 0) tweAlpha.PlayBackward();
        // Without a free label the text stays queued until a moving one finishes. Each call starts
        // at most one text.
        if (msgList.Count == 0 || HoldList is not [var free, ..]) return;
        // Starts at the right edge or further out, behind the last text. In a row 400 wide, a last
        // label at 100 with width 250 gives 500; one at -50 with width 600 gives 550.
        float x = PlayingList is [.., var last] ? Math.Max(RowWidth, last.X + Math.Max(last.width, RowWidth)) : RowWidth;
        HoldList.RemoveAt(0);
        PlayingList.Add(free);
        free.Show(msgList.Dequeue(), x, ShowNext);
    }
}

/// <summary>A label of the <see cref="BroadcastTip"/>, anchored at its left edge.</summary>
public sealed class BroadcastItem : Component
{
    Action? OnDone;

    public Label labText = null!;
    public float speedX = 100, rowGap = 10;

    public bool IsPlaying => OnDone is not null;
    public float width => labText.Measure(float.MaxValue).X + rowGap;
    [NotASetting] public float X { get => Node.Rect!.AnchoredPosition.X; private set => Node.Rect!.AnchoredPosition = new(value, 0); }

    public void Show(string text, float x, Action onDone)
    {
        labText.Text = text;
        X = x;
        OnDone = onDone;
    }

    protected override void OnLateFrame()
    {
        if (OnDone is not { } done) return;
        X -= speedX * Time.RealDelta;
        // The label is anchored at its left edge, so it is out of sight only once X reaches minus
        // its width.
        if (X > -width) return;
        labText.Text = "";
        // Must be cleared before the call: ShowNext reclaims only labels whose IsPlaying is false,
        // and may give this one a new text at once.
        OnDone = null;
        done();
    }
}
