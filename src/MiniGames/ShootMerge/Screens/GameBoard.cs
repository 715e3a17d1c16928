namespace ShootMerge;

/// <summary>The page on which a game of either mode is played. It goes on with the saved one, if there is one.</summary>
public sealed partial class GameBoard : SingleUiBehaviour<GameBoard>
{
    const int ShortestPraised = 3;

    public GameManager game = null!;

    /// <summary>Shows the waiting block.</summary>
    public GameItem Item = null!;

    public NumberChangeAni Score = null!;
    public Label TxtBest = null!;
    public Node ObjBestScore = null!, beyondBest = null!, tapToPlay = null!;
    public List<PropButton> props = [];
    public PropPage Prop = null!;
    public SelectNumPage SelectPage = null!;
    public PraisePage PraisePage = null!;
    public TutorialPage Tutorial = null!;

    public MapInfo Map => game.Map;

    /// <summary>Whether a dialog, a pop-up or a video lies over the page.</summary>
    public bool IsCovered => Host.Menu.Top?.Page != this || Host.Tip.Top is not null || Host.Ads.IsVideoRunning;

    public bool IsPause => IsCovered || tapToPlay.Active || Prop.Node.Active || SelectPage.Node.Active;

    /// <summary>Whether the board waits for the player's next move.</summary>
    public bool CanMove => !IsPause && !game.IsMoving && !Map.IsOver && !IsDialogDue;

    static GameModule Progress => ModMenu.Progress;

    (ClientEvent, ClientEventListener)[] Listeners =>
    [
        (GameManager.RefreshScore, OnScore), (GameManager.OperatorOverEvent, OnOperatorOver),
        (GameModule.RefreshBestScore, LearnBestScore), (BagModule.EventOnRefreshProp, RefreshProp),
    ];

    /// <summary>The mode's saved game, if it has been begun and can go on.</summary>
    public static MapInfo? Unfinished(GameMode mode)
    {
        var saved = Progress.TutorialIsFinished ? MapInfo.Read(mode, Host.Save[MapInfo.GetPath(mode)]) : null;
        return saved is { Items: [], Score: 0, InitNum: 1 } ? null : saved;
    }

    /// <summary>Takes the place of all pages, in the mode that <see cref="GameModule.Mode"/> says.</summary>
    public static void Show()
    {
        Host.Menu.BackTo(null);
        Host.Menu.Cover("UI/BGMain", "UI/GameBoard");
    }

    public static void PlayNormal()
    {
        Progress.Mode = GameMode.Normal;
        Stats.Level_Start.Trigger();
        Show();
        Host.Ads.Manager.ShowInter();
    }

    public override void OnUIShow()
    {
        base.OnUIShow();
        foreach (var (happening, listener) in Listeners) happening.Register(listener);
        Score.Format = Tool.DoubleToString;
        if (Unfinished(Progress.Mode) is { } saved) Begin(saved);
        else CheckSelectPage();
        Every(1, SaveClocks);
    }

    public override void OnUIClose()
    {
        base.OnUIClose();
        foreach (var (happening, listener) in Listeners) happening.Remove(listener);
        game.Save();
        if (Progress.TutorialIsFinished) Progress.KeepBest(Map.Mode, Map.Score, Map.MaxNumber);
        if (!Map.IsOver) ReportTime(Stats.Level_Undone, Stats.Challenge_Undone);
    }

    public override void OnBackKey()
    {
        if (Prop.Node.Active) Prop.Close();
        else if (!Map.IsOver) ReplyDialog.Show();
    }

    /// <summary>A challenge goes on with the next touch; the other mode knows no hurry.</summary>
    public override void OnPlayerAway(bool isAway)
    {
        if (isAway && Map is { Mode: GameMode.Challenge, IsOver: false } && !SelectPage.Node.Active) tapToPlay.Active = true;
    }

    public void OnClickTapToPlay() => tapToPlay.Active = false;

    /// <summary>Begins a game with a number, which stood at this place of the choice.</summary>
    public void StartGame(int initNum, int slot)
    {
        Stats.StartFrom(initNum, slot);
        Begin(new(Progress.Mode, initNum));
        game.Save();
    }

    /// <summary>Closes all dialogs and gives the game up for a new one.</summary>
    public void Restart()
    {
        while (Host.Menu.Top!.Page != this) Host.Menu.Back();
        if (Map.Mode == GameMode.Normal) Stats.Level_Start_Again.Trigger(("time", (int)Map.TimeRecord));
        GameOver();
        CheckSelectPage();
    }

    public void Shoot(int column)
    {
        if (game.Rules.Shoot(column) is not { Count: > 0 } steps)
        {
            Item.Refuse();
            Tutorial.Refuse();
            return;
        }
        game.Play(steps);
        SpawnItem();
        Item.Pop(0.3f, 0.3f, 0.3f);
    }

    public void UseProp(ItemType type)
    {
        if (!CanMove) return;
        if (Map.Items.Count < (type == ItemType.Spanner ? 2 : 1)) CommonTip.Show("NO_BLOCKS".ToLocalized());
        else if (Map.PaidProps.Contains(type)) Prop.Show(type);
        else PropDialog.Show(type);
    }

    /// <summary>Hands over a prop for which a video was watched. It stays paid for if it is put away unused.</summary>
    public void TakeProp(ItemType type)
    {
        Map.PaidProps.Add(type);
        game.Save();
        Prop.Show(type);
    }

    /// <summary>Reports the event of the mode, with the seconds played.</summary>
    public void ReportTime(StatEvent normal, StatEvent challenge) =>
        (Map.Mode == GameMode.Normal ? normal : challenge).Trigger(("time", (int)Map.TimeRecord));

    protected override void OnFrame()
    {
        if (IsPause) return;
        game.Rules.Pass(Time.Delta);
        if (!game.IsMoving && !PraisePage.Node.Active) ShowWhatIsDue();
    }

    void SaveClocks()
    {
        if (!IsPause) game.Save();
    }

    void CheckSelectPage()
    {
        if (Progress.Mode == GameMode.Normal) Progress.BlockNum = 1;
        if (Progress.GetInitNums() is { Count: > 1 } choices && ModMenu.Bag.GemAmount >= SelectNumPage.GetPrice(choices[1]))
        {
            Begin(new(Progress.Mode, 1));
            tapToPlay.Active = false;
            SelectPage.Show(choices);
        }
        else StartGame(1, 0);
    }

    void Begin(MapInfo map)
    {
        game.InitGame(map);
        isEnding = false;
        tapToPlay.Active = Progress.TutorialIsFinished && !map.IsOver;
        Score.SetStartNumber(map.Score);
        SpawnItem();
        Tutorial.Refresh(game.Rules);
        LearnBestScore();
        RefreshProp();
    }

    void SpawnItem() => Item.Init(Map.SpawnItem.Number, Map.SpawnItem.GemCount);

    void OnScore(ClientEvent evt, object?[] args) => Score.SetEndNumber((double)args[0]!);

    void OnOperatorOver(ClientEvent evt, object?[] args)
    {
        Tutorial.Refresh(game.Rules);
        ChangeBestScore();
        if (args[0] is int merges && merges >= ShortestPraised) PraisePage.Show(merges);
        if (!beyondBest.Active || Map.ShowNewBest) return;
        Map.ShowNewBest = true;
        game.effects.ShowFireworks();
    }

    // A game that goes on may hold the best score itself, and then needn't celebrate passing it.
    void LearnBestScore(ClientEvent? evt = null, object?[]? args = null)
    {
        Map.ShowNewBest |= Map.Score > 0 && Map.Score >= Progress.BestScore;
        ChangeBestScore();
    }

    void ChangeBestScore()
    {
        double best = Progress.BestScore;
        TxtBest.Text = Tool.DoubleToString2(best);
        ObjBestScore.Active = best > 0;
        beyondBest.Active = best > 0 && Map.Score > best;
    }

    void RefreshProp(ClientEvent? evt = null, object?[]? args = null) => props.ForEach(button => button.Refresh(Map));
}
