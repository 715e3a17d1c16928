/*
 * Turns the events of the running game into score displays, stored records and rewards. Begin
 * calls FollowScore once for each game it puts on the board, and the handlers then run as the game
 * raises its events. They store gains at once, but put the pages that show them into pending,
 * which is emptied one by one when the board rests or after the game has ended. SetStartScore and
 * RefreshBlockSkin draw the same values without an event.
 */
namespace MergeBlock;

// What a game yields: score and records, chains, stages and goals.
public sealed partial class PlayBoard
{
    const float NewBestAfterCombo = 1.6f;
    const int CelebratedEvery = 5;

    /// <summary>
    /// Whether this game holds a new best; it also keeps the banner to one showing and decides the
    /// record mark on the result page.
    /// </summary>
    bool ShowNewBest;

    public RunningNumber TxtScore = null!;
    public Label TxtBestScore = null!, TxtCount25 = null!;
    public ComboPage combo = null!, NewBest = null!;
    public Node ObjNormal = null!, ObjEndless = null!;

    /// <summary>The goal of a normal game, the highest block of an endless one, and the goal's block on its way to the first.</summary>
    public BlockItem normalBlock25 = null!, ImgBest = null!, blockFly = null!;

    public Effect Particle = null!;

    /// <summary>Where in the window the goals were reached that still have to be celebrated.</summary>
    public Queue<Vector3> listTar { get; } = [];

    /// <summary>A goal's block has arrived at its place above the board.</summary>
    public void Merge25()
    {
        Sound.Play(MusicEnum.Merge_25);
        Particle.Node.Active = true;
        Particle.Replay();
    }

    void FollowScore()
    {
        // GoOn sets the flag again for a recovered game, which has to happen after this reset.
        ShowNewBest = false;
        // Following the same game twice would run the handlers twice and pay its rewards double.
        Game.Scored += ChangeEndScore;
        Game.NumberRose += ChangeMaxNumber;
        Game.StageReached += StageReward;
        Game.GoalReached += ReachGoal;
        Game.Merged += (_, survivor, _) =>
        {
            if (!Game.IsTutorial) EventManager.BlockMerged.Trigger(survivor.Number);
        };
    }

    void SetStartScore()
    {
        TxtScore.Show(Game.GameScore);
        TxtBestScore.Write(ClientData.Game.BestScore);
        TxtCount25.Text = $"x{Game.Count26}";
    }

    void RefreshBlockSkin()
    {
        board.RefreshBlockSkin();
        ObjNormal.Active = Game.Mode == GameMode.Normal;
        ObjEndless.Active = Game.Mode != GameMode.Normal;
        normalBlock25.Init(Game.MaxCount);
        ImgBest.Init(Game.MaxNumber);
    }

    void ChangeEndScore(int merges, int points)
    {
        bool isCombo = merges >= GameCalc.ShortestCombo;
        // Read before SetScore, so that the comparison is with the best as it stood before these
        // points.
        int best = ClientData.Game.BestScore;
        if (isCombo) combo.Show(merges, points);
        if (Game.GameScore > best && !ShowNewBest)
        {
            ShowNewBest = true;
            // With no earlier best the flag is set but no banner appears. After a combo the banner
            // waits, to follow the combo's own display.
            if (best > 0) After(isCombo ? NewBestAfterCombo : 0, NewBest.ShowNewBest);
        }
        ClientData.GameData.SetScore(Game.GameScore, Game.Mode);
        TxtScore.Show(Game.GameScore, true);
        TxtBestScore.Write(ClientData.Game.BestScore);
    }

    void ChangeMaxNumber(int number)
    {
        // The tutorial matches neither mode, so its numbers are drawn but not stored.
        if (Game.Mode == GameMode.Normal) ClientData.Game.BestNumber = number;
        else if (Game.Mode == GameMode.Endless) ClientData.Game.EndlessBestNumber = number;
        ImgBest.Init(number);
    }

    // What is reached is the player's at once; only the pages that show it wait.
    void StageReward(int number)
    {
        // Only a normal game deposits here; the page gets this amount, or 0, even if it opens much
        // later.
        int banked = Game.Mode == GameMode.Normal ? ClientData.GameData.Deposit() : 0;
        ClientData.GameData.AddCoin(GameReward.Amount);
        pending.Enqueue(() => StageRewardBoard.Show(number, banked));
    }

    void ReachGoal(GameItem item)
    {
        bool isFirst = Game.Count26 == 1;
        ClientData.Game.MaxCount26 = Game.Count26;
        ClientData.Game.BestFirst26Time = Game.First26Time;
        TxtCount25.Text = $"x{Game.Count26}";
        var place = board.ToWorld(item.Pos);
        // Goals 1, 5 and 10 are celebrated, while 2, 3 and 4 only send a block flying to the
        // counter.
        if (isFirst || Game.Count26 % CelebratedEvery == 0) Celebrate(place, isFirst);
        else BlockFly(place);
        if (!ClientData.GameData.EndlessOpen && ClientData.Package.SelectThemeBag == EThemeBagType.numeral)
        {
            ClientData.GameData.OpenEndless();
            pending.Enqueue(ModeTipDialog.Show);
        }
        // Comes last, so the key's page queues behind the celebration and the endless tip.
        if (isFirst && !ClientData.Package.CheckHaveAllBlock()) CollectProp(PropEnum.Key, item);
    }

    void Celebrate(Vector3 place, bool isFirst)
    {
        int banked = ClientData.GameData.Deposit();
        listTar.Enqueue(place);
        pending.Enqueue(() => AchievementDialog.Show(isFirst));
        // Queued behind the dialog, so the coins are announced only after it has closed, though
        // they were deposited above.
        pending.Enqueue(() => EventManager.PiggyBankCoin.Trigger(banked));
    }

    void BlockFly(Vector3 from)
    {
        blockFly.Init(Game.MaxCount);
        blockFly.Node.Fly(from, normalBlock25.Node, 1.4f, 0.6f, 0.25f).Then(Merge25);
    }
}
