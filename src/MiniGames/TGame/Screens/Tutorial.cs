/*
 * Runs a scripted game over a real GameBoard. Show opens the board first, since OnUIShow takes it
 * from GameBoard.Ins, queues the refills and starts Script. Script only sets the texts, the wanted
 * hole and the tile pointed at; OnLateFrame moves mask and finger there each frame. A press on the
 * finger sets fingerClicked, which the script waits for. The end is OnSkipClick or OnBackClick,
 * which both mark the tutorial as done.
 */
using OrvPlugin;

namespace TGame;

/// <summary>Teaches the rules in four taps on a prepared board: it points at a tile, and taps it when its finger is pressed.</summary>
public sealed class Tutorial : SingleUiBehaviour<Tutorial>
{
    const float waitTime = 1.5f, HoleSeconds = 0.2f;

    // Rows from the bottom.
    const string Prepared = """{"cells":[[5,1,4,3,4],[6,6,5,3,4],[3,1,1,2,1],[4,5,4,6,5],[5,1,3,2,2]],"score":0,"life":5}""";
    /// <summary>
    /// Script taps fixed slots whatever lies in them, so these values, the prepared cells and the
    /// script's slots have to be changed together.
    /// </summary>
    static readonly int[] refills = [4, 3, 3, 3];

    public QuadMask Mask = null!;
    public UiRect Finger = null!;
    public Label BaseTip = null!, TopTip = null!;
    public Node SkipButton = null!, BackButton = null!, StartGameFirst = null!, Logo = null!;

    GameBoard board = null!;
    /// <summary>
    /// A function rather than fixed bounds, as it is asked anew each frame; shownHole is what is
    /// drawn and trails behind it.
    /// </summary>
    Func<Bounds> hole = static () => default;
    Bounds shownHole;
    UiRect? pointedAt;
    /// <summary>
    /// Cleared before each wait, or an earlier press would answer the next step at once.
    /// </summary>
    bool fingerClicked;

    public static void Show()
    {
        if (!Defines.IsTutorial) Stats.TutorialBegun.Trigger();
        GameBoard.Show(JObject.Parse(Prepared));
        Host.Tip.Overlay("UI/Tutorial");
    }

    public override void OnUIShow()
    {
        base.OnUIShow();
        board = GameBoard.Ins!;
        board.IsKept = false;
        foreach (int value in refills) board.grid.Rules.dropQueue.Enqueue(value);
        Say(null, "");
        Run(Script());
    }

    public override void OnBackKey() => TutorialTipDialog.Show();

    public void OnFingerClick() => fingerClicked = true;

    public void OnSkipClick()
    {
        if (!Defines.IsTutorial) Stats.TutorialSkipped.Trigger();
        Defines.IsTutorial = true;
        Close();
        GameBoard.BackToHall();
    }

    /// <summary>The first time, the player goes on with this board.</summary>
    public void OnBackClick()
    {
        Close();
        if (Defines.IsTutorial) GameBoard.BackToHall();
        else
        {
            Stats.TutorialPassed.Trigger();
            // IsTutorial may change only after the branch above has read it, and IsKept has to be
            // true before SaveData, which otherwise returns without storing anything.
            Defines.IsTutorial = board.IsKept = true;
            Achievement.CalcMaxMergeNum(board.grid.Rules); // as its score
            board.SaveData();
        }
    }

    // Hole and finger follow what they mark, also when the window changes.
    protected override void OnLateFrame()
    {
        var wanted = hole();
        // Each frame covers a share of the way that is left: at 60 frames a second 1/60 / 0.2 * 3
        // = 0.25, so after 0.2 seconds about 3% remain. The cap keeps a slow frame from
        // overshooting.
        float part = Math.Min(Time.Delta / HoleSeconds * 3, 1);
        Mask.Set(shownHole = new(Vector2.Lerp(shownHole.Min, wanted.Min, part), Vector2.Lerp(shownHole.Max, wanted.Max, part)));
        Finger.Node.Active = pointedAt != null;
        if (pointedAt != null) Finger.Node.Position = new(Node.Rect!.FromScreen(pointedAt.OnScreen.Center), 0);
    }

    IEnumerator<Wait> Script()
    {
        Slot left = new(2, 1), middle = new(2, 2), right = new(2, 4);
        hole = () => Node.Rect!.OnScreen;
        // Set at once to the whole page, or the hole would grow out of the empty default bounds.
        shownHole = hole();
        yield return Wait.Until(() => board.grid.IsSettled);
        Logo.Active = true;
        hole = () => new(OnScreen(middle).Min, OnScreen(right).Max);
        yield return Wait.For(Run(Tap(right, BaseTip, "UI_TUTORIAL_START")));
        yield return Wait.For(Run(Tap(middle, BaseTip, "UI_TUTORIAL_START_1")));
        Logo.Active = false;
        hole = () => new(board.gridObj.Node.Rect!.OnScreen.Min, TopOfLives());
        yield return Wait.For(Run(Tap(left, TopTip, "UI_TUTORIAL_START_2")));

        Say(TopTip, "UI_TUTORIAL_START_3");
        pointedAt = board.Life.Node.Rect;
        fingerClicked = false;
        double until = Time.Now + waitTime;
        // The only step that goes on without a press, after waitTime, since there is no tile to
        // tap here.
        yield return Wait.Until(() => fingerClicked || Time.Now > until);

        yield return Wait.For(Run(Tap(left, TopTip, "UI_TUTORIAL_START_4", "UI_TUTORIAL_START_5")));
        yield return Wait.Seconds(waitTime);
        Logo.Active = true;
        SkipButton.Active = false;
        // Both corners are the same point, so the hole shrinks to nothing at the middle tile.
        hole = () => new(OnScreen(middle).Center, OnScreen(middle).Center);
        Say(BaseTip, "UI_TUTORIAL_START_6");
        (Defines.IsTutorial ? BackButton : StartGameFirst).Active = true;
    }

    /// <summary>Asks for a tap and plays its turn, with another text meanwhile if there is one.</summary>
    IEnumerator<Wait> Tap(Slot slot, Label line, string key, string keyMeanwhile = "")
    {
        Say(line, key);
        pointedAt = board.grid[slot].Node.Rect;
        fingerClicked = false;
        yield return Wait.Until(() => fingerClicked);
        // Hides the finger while the turn plays.
        pointedAt = null;
        Say(keyMeanwhile == "" ? null : line, keyMeanwhile);
        board.grid.ClickMerge(board.grid[slot]);
        yield return Wait.Until(() => board.grid.IsSettled);
    }

    void Say(Label? line, string key)
    {
        // Switches the parents, so that whatever frames a text goes with it; with null both are
        // hidden.
        foreach (var tip in (Label[])[BaseTip, TopTip]) tip.Node.Parent!.Active = tip == line;
        line?.Text = key.ToLocalized();
    }

    Bounds OnScreen(Slot slot)
    {
        var all = board.grid.Node.Rect!.OnScreen;
        var size = all.Size / MergeRules.Side;
        // Columns count from the left and rows from the bottom: on a board 500 wide with 5
        // columns, column 2 begins 200 from its left edge.
        var corner = all.Min + size * new Vector2(slot.Col, slot.Row);
        return new(corner, corner + size);
    }

    Vector2 TopOfLives() => new(board.gridObj.Node.Rect!.OnScreen.Max.X, board.lifeObj.Node.Rect!.OnScreen.Max.Y);
}

/// <summary>Asks whether to leave the tutorial.</summary>
public sealed class TutorialTipDialog : UIBehaviour
{
    public static void Show() => Host.Tip.Overlay("UI/AlphaBGBlock", "UI/TutorialTipDialog");

    /// <summary>
    /// Leaving counts as skipping, so the tutorial doesn't open by itself at the next start.
    /// </summary>
    public void OnBackClick()
    {
        Close();
        Tutorial.Ins?.OnSkipClick();
    }
}
