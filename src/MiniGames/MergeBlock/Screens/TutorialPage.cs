/*
 * Compares the game's tutorial stage with the one it last showed, frame by frame, and sets up
 * words, lane and hand when they differ. Within a stage it hides the hand while a block is in
 * play, corrects a drag that brought no new stage, and otherwise repeats the hand's slide. The
 * tween hint serves both the hand and the closing wait, so HideFinger stops either. A step with a
 * negative cell has no block to drag: it shows the goal, then Skip reports the end to the play
 * board.
 */
namespace MergeBlock;

/// <summary>
/// Lies over the tutorial's board: a line for each step, a ring on the block to drag, light on the column where it belongs, a hand that
/// drags a likeness of it there, and at the end the goal.
/// </summary>
public sealed class TutorialPage : Component
{
    const float FadeTime = 0.3f, SecondsPerCell = 0.2f, HandGrips = 0.7f, HandRests = 0.2f, GoalShown = 1.7f;

    Tween? hint;
    int stage;
    /// <summary>
    /// Kept over frames, because the held block is gone from MidItem by the time the drag is
    /// judged.
    /// </summary>
    bool wasHeld, wasLifted;

    public BoardView board = null!;
    public Label TxtDes = null!, remark = null!;
    public Fade line = null!, finger = null!;
    public Node ObjSkip = null!, ObjEff = null!, Lane = null!, Cell = null!;
    public BlockItem ObjBlock = null!, dragged = null!;

    GameManager Game => board.Game;

    /// <summary>The first block that stands between the one to drag and its column.</summary>
    GameItem? Barrier
    {
        get
        {
            var (cell, column) = Game.TutorialStep;
            if (cell < 0) return null;
            // Cells count along the rows: with 5 columns, cell 7 would be x 2, y 1. If the block
            // is already in its column, way is 0 and the loop doesn't run.
            int x = cell % GameManager.Column, y = cell / GameManager.Column, way = Math.Sign(column - x);
            for (int next = x + way; next != column; next += way)
                if (Game[next, y] is { } between) return between;
            return null;
        }
    }

    public void Skip() => PlayBoard.Ins!.OnFinishTutorial();

    protected override void OnStart() => board.Refused += () =>
    {
        // A refusal may come after the game has moved on but before this page has, and then the
        // words would belong to the wrong step.
        if (stage == Game.TutorialStage && Game.TutorialStep.Cell >= 0) Correct("TUTORIAL_OTHER".ToLocalized());
    };

    protected override void OnEnable()
    {
        // Forgets the stage shown, so that enabling the page again sets the step up anew.
        stage = -1;
        ObjEff.Active = false;
        ObjSkip.Active = ClientData.Game.TutorialFinished;
    }

    protected override void OnDisable() => hint?.Kill();

    protected override void OnFrame()
    {
        // Has to come first: it clears wasHeld, so a right move isn't corrected, and it creates
        // the hint that the closing step pauses below.
        if (stage != Game.TutorialStage) TutorialStage(stage = Game.TutorialStage);
        if (Game.TutorialStep.Cell < 0) hint!.Paused = PlayBoard.Ins!.isPause;
        else if (!Game.OperatorIsOver)
        {
            HideFinger();
            Cell.Active = false;
            wasHeld |= Game.MidItem is not null;
            // Row 0 is centered on height 0, so above half a cell the block has left the bottom
            // row.
            wasLifted |= Game.MidItem is { } held && held.Pos.Y > GameManager.GridSize / 2;
        }
        else if (wasHeld) SendBack();
        else if (hint is null or { IsDone: true } && Game.GameItems.FirstOrDefault(Game.CanMove) is { } block)
        {
            // Reached only when no slide is running, which makes the hand repeat for as long as
            // the player does nothing.
            Cell.Active = true;
            Cell.Position = PlaceOf(new(block.X, block.Y));
            hint = SlideFinger(block);
        }
    }

    void TutorialStage(int step)
    {
        HideFinger();
        wasHeld = wasLifted = false;
        var (cell, column) = Game.TutorialStep;
        Say($"TUTORIAL_{step}".ToLocalized(), Barrier is null ? "" : "TUTORIAL_ROUND".ToLocalized());
        Lane.Active = cell >= 0;
        Cell.Active = false;
        // The middle of the rows, which may fall between two: 8 rows give 3.5.
        Lane.Position = PlaceOf(new(column, (GameManager.Row - 1) / 2f));
        // Subtracting two places cancels the board's offset and leaves the width of a cell on this
        // page. Cells 90 wide and a lane 120 wide give 0.75.
        float scale = (PlaceOf(Vector2.UnitX) - PlaceOf(default)).X / Lane.Rect!.Size.X; // the board fits itself to the window
        Lane.Scale = Cell.Scale = finger.Node.Scale = new(scale);
        if (cell >= 0) return;
        ObjBlock.Init(25);
        ObjEff.Active = true;
        Sound.Play(MusicEnum.Reward);
        hint = Tween.Sequence(this).Wait(GoalShown).Then(Skip);
    }

    /// <summary>The block was let go anywhere else, and has returned to its place.</summary>
    void SendBack()
    {
        // The hint to go round is for a block that was pushed along the bottom against another;
        // one that was lifted only landed wrong.
        if (Barrier is { } other && !wasLifted) Correct("TUTORIAL_BARRED".ToLocalized(other.Number), "TUTORIAL_ROUND".ToLocalized());
        else Correct("TUTORIAL_BACK".ToLocalized());
        // Cleared so that one drag is corrected once, not in each frame after it.
        wasHeld = wasLifted = false;
    }

    void Correct(string words, string more = "")
    {
        Say(words, more);
        Sound.Play(MusicEnum.Change);
    }

    void Say(string words, string more)
    {
        TxtDes.Text = words;
        remark.Text = more;
        remark.Node.Active = more != "";
        // Starting from invisible makes even the same words appear anew.
        line.Opacity = 0;
        line.FadeTo(1, 0.4f);
    }

    void HideFinger()
    {
        // A killed tween leaves the fade where it was, so the opacity is set by hand.
        hint?.Kill();
        finger.Opacity = 0;
    }

    /// <summary>From the block to where it belongs, over whatever stands between.</summary>
    Sequence SlideFinger(GameItem block)
    {
        int column = Game.TutorialStep.Column;
        Vector2 at = new(block.X, block.Y);
        // Over a barrier, or from a higher row, the hand passes through row 1; otherwise it goes
        // straight along the bottom. From (1, 0) to column 4 over a barrier it covers 1, 3 and 1
        // cells, which takes 0.2, 0.6 and 0.2 seconds.
        Vector2[] way = Barrier is not null || block.Y > 0 ? [new(block.X, 1), new(column, 1), new(column, 0)] : [new(column, 0)];
        dragged.Init(block.Number);
        finger.Node.Position = PlaceOf(at);
        var slide = Tween.Sequence(this).Next(finger.FadeTo(1, FadeTime)).Wait(HandGrips);
        foreach (var corner in way)
        {
            slide.Next(finger.Node.MoveTo(PlaceOf(corner), Vector2.Distance(at, corner) * SecondsPerCell).Ease(Easing.Linear));
            at = corner;
        }
        return slide.Wait(HandRests).Next(finger.FadeTo(0, FadeTime)).Wait(0.2f);
    }

    /// <summary>
    /// Goes by way of world space, since the board has a place and scale of its own. Fractions of a
    /// cell are fine.
    /// </summary>
    Vector3 PlaceOf(Vector2 cell) => Node.ToLocal(board.ToWorld(cell * GameManager.GridSize));
}
