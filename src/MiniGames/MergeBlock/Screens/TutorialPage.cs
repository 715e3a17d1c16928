namespace MergeBlock;

/// <summary>
/// Lies over the tutorial's board: a line for each step, light on the column where the block belongs, a ring on its cell there, a hand that
/// drags a likeness of the block into it, and at the end the goal.
/// </summary>
public sealed class TutorialPage : Component
{
    const float FadeTime = 0.3f, SecondsPerCell = 0.2f, HandRests = 0.7f, GoalShown = 1.7f;

    Tween? hint;
    int stage;
    bool wasHeld;

    public BoardView board = null!;
    public Label TxtDes = null!;
    public Fade line = null!, finger = null!;
    public Node ObjSkip = null!, ObjEff = null!, Lane = null!, Cell = null!;
    public BlockItem ObjBlock = null!, dragged = null!;

    GameManager Game => board.Game;

    public void Skip() => PlayBoard.Ins!.OnFinishTutorial();

    protected override void OnStart() => board.Refused += () =>
    {
        if (stage == Game.TutorialStage && Game.TutorialStep.Cell >= 0) Correct("TUTORIAL_OTHER");
    };

    protected override void OnEnable()
    {
        stage = -1;
        ObjEff.Active = false;
        ObjSkip.Active = ClientData.Game.TutorialFinished;
    }

    protected override void OnDisable() => hint?.Kill();

    protected override void OnFrame()
    {
        if (stage != Game.TutorialStage) TutorialStage(stage = Game.TutorialStage);
        if (Game.TutorialStep.Cell < 0) hint!.Paused = PlayBoard.Ins!.isPause;
        else if (!Game.OperatorIsOver)
        {
            HideFinger();
            wasHeld |= Game.MidItem is not null;
        }
        else if (wasHeld) SendBack();
        else if (hint is null or { IsDone: true } && Game.GameItems.FirstOrDefault(Game.CanMove) is { } block) hint = SlideFinger(block);
    }

    void TutorialStage(int step)
    {
        HideFinger();
        wasHeld = false;
        Say($"TUTORIAL_{step}");
        var (cell, column) = Game.TutorialStep;
        Lane.Active = Cell.Active = cell >= 0;
        Lane.Position = PlaceOf(new(column, (GameManager.Row - 1) / 2f));
        Cell.Position = PlaceOf(new(column, 0));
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
        wasHeld = false;
        Correct("TUTORIAL_BACK");
    }

    void Correct(string key)
    {
        Say(key);
        Sound.Play(MusicEnum.Change);
    }

    void Say(string key)
    {
        TxtDes.Text = key.ToLocalized();
        line.Opacity = 0;
        line.FadeTo(1, 0.4f);
    }

    void HideFinger()
    {
        hint?.Kill();
        finger.Opacity = 0;
    }

    /// <summary>From the block to where it belongs, over whatever stands between.</summary>
    Sequence SlideFinger(GameItem block)
    {
        var (x, y, column) = (block.X, block.Y, Game.TutorialStep.Column);
        bool isBarred = Game.GameItems.Any(item => item.Y == y && item.X > Math.Min(x, column) && item.X < Math.Max(x, column));
        Vector2 at = new(x, y);
        Vector2[] way = isBarred || y > 0 ? [new(x, 1), new(column, 1), new(column, 0)] : [new(column, 0)];
        dragged.Init(block.Number);
        finger.Node.Position = PlaceOf(at);
        var slide = Tween.Sequence(this).Next(finger.FadeTo(1, FadeTime));
        foreach (var corner in way)
        {
            slide.Next(finger.Node.MoveTo(PlaceOf(corner), Vector2.Distance(at, corner) * SecondsPerCell).Ease(Easing.Linear));
            at = corner;
        }
        return slide.Wait(HandRests).Next(finger.FadeTo(0, FadeTime)).Wait(0.2f);
    }

    Vector3 PlaceOf(Vector2 cell) => Node.ToLocal(board.ToWorld(cell * GameManager.GridSize));
}
