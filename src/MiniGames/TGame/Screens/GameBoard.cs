namespace TGame;

/// <summary>The page on which a game is played, from its first tile to the last count.</summary>
public sealed partial class GameBoard : SingleUiBehaviour<GameBoard>
{
    public const int MostRelives = 3;

    public Gird grid = null!;
    public Life Life = null!;
    public ScoreController ScoreController = null!;
    public Effect Effect = null!;

    /// <summary>Keeps clicks away once the game has ended.</summary>
    public Node clickMask = null!;

    /// <summary>The pause between the numbers of the last count.</summary>
    public float END_SPEED = 0.4f;

    bool isReported;

    /// <summary>The game that was left unfinished, if any; one without lives goes on with its offer or its last count.</summary>
    public static JObject? Unfinished => Host.Save[Defines.Recover] as JObject;

    /// <summary>
    /// Whether the game counts, and is kept to go on with it. The tutorial's isn't, or it would take the place of the player's own.
    /// </summary>
    [NotASetting] public bool IsKept { get; set; } = true;

    public bool IsEnding => clickMask.Active;

    public static void Show() => Show(null);

    /// <summary>Opens a new game, or that of a record.</summary>
    public static void Show(JObject? record)
    {
        Host.Menu.Cover<GameBoard>(["UI/BGMain", "UI/GameBoard"], board => board.OnUIShowArgs(record));
        Host.Ads.ShowBanner();
        Stats.Start.Trigger();
        GloablData.StartGameNum++;
    }

    /// <summary>Closes the game with all that lies over it.</summary>
    public static void BackToHall()
    {
        while (Ins != null) Host.Menu.Back();
    }

    public static void Restart()
    {
        BackToHall();
        Show();
    }

    public void OnPauseClick() => PauseBoard.Show();

    public override void OnBackKey()
    {
        if (shadowMask.Active) OnCloseToolButtonClick();
        else if (!IsEnding) OnPauseClick();
    }

    public override void OnUIPause(bool cover) => grid.ForgetTap();

    public override void OnVisitEnd()
    {
        grid.Rush();
        if (IsEnding) ReportAtEnd();
    }

    public override void OnUIClose()
    {
        grid.Rush();
        base.OnUIClose();
    }

    public void Relive()
    {
        Host.Save[Defines.RELIVE_NUM] = Host.Save[Defines.RELIVE_NUM].OptInt(0) + 1;
        grid.Rules.Life = MergeRules.MostLives;
        SaveData();
    }

    public void EndGame()
    {
        if (IsEnding) return;
        clickMask.Active = true;
        grid.ForgetTap();
        if (IsKept) Host.Save[Defines.Recover] = "";
        AudioManager.Play("tgame/gameover");
        Run(CountWhatIsLeft());
    }

    public void SaveData()
    {
        if (!IsKept || IsEnding || !grid.IsSettled) return;
        ScoreController.UpdateBestScore(grid.Rules.Score);
        Keep();
    }

    void Keep()
    {
        Host.Save[Defines.Recover] = grid.Rules.ToRecord();
        Host.Save[Defines.MAX_CURRENT_MERGE_NUM] = grid.Rules.currentMaxMergeNum;
    }

    void OnUIShowArgs(JObject? record)
    {
        if (record is null) BeginAnew();
        else
        {
            grid.Rules.currentMaxMergeNum = Host.Save[Defines.MAX_CURRENT_MERGE_NUM].OptInt(0);
            grid.Begin(record);
        }
        grid.Rules.LifeChange += LifeChange;
        if (grid.Rules.Life == 0) grid.afterBeginGame += () => LifeChange(0, 0);
        grid.cycleEnd += _ => SaveData();
        Life.Show(grid.Rules.Life);
        ScoreController.Refresh();
        ShowTools();
    }

    void BeginAnew()
    {
        foreach (string count in (string[])[Defines.RELIVE_NUM, Defines.TOOL1_COUNT, Defines.TOOL2_COUNT]) Host.Save[count] = 0;
        grid.Begin(null);
        Keep(); // before it is laid out, or leaving now would give the old game its relives back
        grid.afterBeginGame += Effect.PlayBeginEffect;
    }

    void LifeChange(int old, int now)
    {
        if (IsInTool1 && now == MergeRules.MostLives) Arm(null); // a chain has filled them up meanwhile
        else ShowTools();
        if (now > 0 || IsEnding) return;
        if (Host.Save[Defines.RELIVE_NUM].OptInt(0) >= MostRelives) EndGame();
        else ReliveBoard.Show();
    }

    void ReportAtEnd()
    {
        if (isReported) return;
        isReported = true;
        ScoreController.ReportAtEnd(grid.Rules.Score + MergeRules.Slots.Sum(slot => ScoreCalc.GameOver(grid.Rules[slot])));
    }

    IEnumerator<Wait> CountWhatIsLeft()
    {
        yield return Wait.Until(() => grid.IsSettled);
        ReportAtEnd(); // it counts before it is shown
        foreach (var equals in MergeRules.Slots.GroupBy(slot => grid.Rules[slot]).OrderBy(static equals => equals.Key))
        {
            int points = ScoreCalc.GameOver(equals.Key);
            foreach (var slot in equals)
            {
                grid[slot].Flip(Gird.SPEED);
                Effect.ShowPoints(points, grid[slot]);
                grid.Rules.Score += points;
            }
            ScoreController.Refresh();
            AudioManager.Play("ui/coin");
            yield return Wait.Seconds(END_SPEED);
        }
        ScoreController.ShowBestScore();
        yield return Wait.Seconds(END_SPEED);
        EndBoard.Show(grid.Rules.Score, ScoreController.newRecord);
    }
}
