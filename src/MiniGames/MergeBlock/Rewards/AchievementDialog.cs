/*
 * Runs the celebration as a chain of flights. OnUIShow fills in the texts and brings the block
 * from the board to the middle; its arrival shows root and starts the fireworks. OnClickNext hides
 * root and lifts the block, then FlyHome carries it to the board, calls Merge25 and closes. isTime
 * has to be set before OnUIShow, because the texts depend on it.
 */
namespace MergeBlock;

/// <summary>
/// Celebrates a goal: the first of a game by the time that it took, later ones by their count. The goal's block comes from the board,
/// is shown among fireworks, and flies on to its place above the board.
/// </summary>
public sealed class AchievementDialog : UIBehaviour
{
    /// <summary>
    /// Traced through AfreshRecord: a best time of 600 gives 541, 300 gives 265, and 200 stays 200.
    /// A best count of 10 gives 49, 60 gives 71, and 150 stays 150.
    /// </summary>
    const int defTimeRecord = 562, limitTimeRecord = 265, SecondsAhead = 59, defAmountRecord = 49, limitAmountRecord = 108, GoalsAhead = 11;
    const float ComeSeconds = 0.7f, RiseSeconds = 0.5f, HomeSeconds = 0.6f, Rise = 60, Bend = 120, SmallScale = 0.4f, FireworkRadius = 190;
    const int Turns = 3;

    public Node root = null!, end = null!, timeRecord = null!, numRecord = null!;
    public Motion mask = null!;
    public BlockItem block = null!;
    public Label title = null!, current = null!, best = null!, world = null!;
    public Effect particle = null!;

    bool isTime, isLeaving;

    static PlayBoard Board => PlayBoard.Ins!;

    public static void Show(bool isTime) => Host.Menu.Overlay<AchievementDialog>(["UI/AchievementDialog"], page => page.isTime = isTime);

    /// <summary>The record to beat stays a little ahead of the player's best, until that is beyond all that anybody has done.</summary>
    public static int AfreshRecord(bool isTime, int best) => isTime
        ? Math.Min(best, Math.Clamp(best - SecondsAhead, limitTimeRecord, defTimeRecord))
        : Math.Max(best, Math.Clamp(best + GoalsAhead, defAmountRecord, limitAmountRecord));

    public void OnClickNext()
    {
        // A second click would start another flight home, and Merge25 would run twice.
        if (isLeaving) return;
        isLeaving = true;
        root.Active = false;
        block.Node.MoveTo(end.Position + new Vector3(0, Rise, 0), RiseSeconds).Then(FlyHome);
    }

    public override void OnBackKey()
    {
        // Root is shown on the block's arrival and hidden on leaving, so the back key cannot cut a
        // flight short.
        if (root.Active) OnClickNext();
    }

    public override void OnUIShow()
    {
        Sound.Play(MusicEnum.Reward);
        RefreshUi();
        block.Init(Board.Game.MaxCount);
        // Takes the position off the board's queue, so each showing uses up one entry.
        block.Node.WorldPosition = Board.listTar.Dequeue();
        block.Node.Scale = new(SmallScale);
        block.Node.ScaleTo(1, ComeSeconds);
        block.Node.MoveTo(end.Position, ComeSeconds).Then(() =>
        {
            root.Active = true;
            Every(1, Firework, 0);
        });
    }

    void RefreshUi()
    {
        var game = Board.Game;
        var records = ClientData.Game;
        var (now, own) = isTime ? (game.First26Time, records.BestFirst26Time) : (game.Count26, records.MaxCount26);
        timeRecord.Active = isTime;
        numRecord.Active = !isTime;
        title.Text = "GoalReached".ToLocalized(records.TextOf(game.MaxCount));
        current.Text = Write(now);
        best.Text = Write(own);
        world.Text = Write(AfreshRecord(isTime, own));

        string Write(int figure) => isTime ? Utils.FormatTime(figure) : $"{figure}x";
    }

    void Firework()
    {
        if (isLeaving) return;
        // Angles from 0 to half a turn keep the sine from going negative, so the bursts stay on
        // the upper half of the circle.
        var (sin, cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.PI);
        particle.Node.Position = new Vector3(cos, sin, 0) * FireworkRadius;
        particle.Replay();
        Sound.Play(MusicEnum.Firework);
    }

    void FlyHome()
    {
        mask.PlayBackward();
        block.Node.ScaleTo(SmallScale, HomeSeconds);
        // Three whole turns, -1080 degrees, bring the block home upright.
        Tween.Number(this, 0, -360 * Turns, HomeSeconds, angle => block.Node.Angles = new(0, 0, angle));
        block.Node.FlyTo(Board.normalBlock25.Node.WorldPosition, HomeSeconds, Bend).Then(() =>
        {
            // The board merges only on landing, when the flying block has reached its place.
            Board.Merge25();
            Close();
        });
    }
}
