namespace MergeBlock;

// How a game begins, is kept, and goes on.
public sealed partial class PlayBoard
{
    /// <summary>Closes all other pages and goes on with the chosen mode's game, or begins one. That of the other mode is kept.</summary>
    public void GoOn()
    {
        var game = ClientData.Game;
        if (!game.TutorialFinished || game.Kept(game.Mode) is not { } kept) Restart();
        else if (board.Game?.Mode == game.Mode)
        {
            Show();
            ShowTapToPlay();
        }
        else
        {
            if (board.Game is not null) KeepAtOnce();
            Show();
            Begin(GameManager.Recover(kept, game.Mode, game.MaxCount, MergeBlockConfig.Current.Odds, Random.Shared));
            ShowNewBest = Game.GameScore > 0 && Game.GameScore >= game.BestScore;
            if (Game.IsLost) StartGame();
        }
    }

    /// <summary>Ends the chosen mode's game, closes all other pages and lays a new board.</summary>
    public void Restart()
    {
        var game = ClientData.Game;
        if (!game.TutorialFinished) game.Mode = GameMode.Tutorial;
        if (game.IsTutorial) Restart(MapInfo.Parse(GameManager.newBlockContent), 0);
        else Restart(GameCalc.GetInitBlocks(game.StartNumber, Random.Shared), GameCalc.RowsPushed(game.StartNumber));
    }

    /// <summary>The same with given blocks.</summary>
    public void Restart(MapInfo map, int rowsPushed)
    {
        var game = ClientData.Game;
        Show();
        if (board.Game?.Mode == game.Mode) Finish();
        else if (board.Game is not null) KeepAtOnce();
        game.Forget(game.Mode);
        Begin(new(game.Mode, game.MaxCount, map, rowsPushed, MergeBlockConfig.Current.Odds, Random.Shared));
    }

    public void ShowTutorial()
    {
        KeepAtOnce();
        ClientData.Game.Mode = GameMode.Tutorial;
        Restart();
    }

    /// <summary>The first time, the tutorial's board becomes the first game.</summary>
    public void OnFinishTutorial()
    {
        var game = ClientData.Game;
        game.Mode = game.RealMode;
        if (game.TutorialFinished) GoOn();
        else
        {
            game.TutorialFinished = true;
            Game.FinishTutorial(game.Mode, game.MaxCount);
            game.Init();
            Refresh();
        }
    }

    /// <summary>Keeps the game as it will be when what is under way has come to rest: the board is about to go.</summary>
    public void KeepAtOnce()
    {
        if (!IsUnderWay) return;
        Game.Rush();
        ClientData.Game.Keep(Game);
    }

    void Begin(GameManager game)
    {
        ClientData.Game.Init();
        board.Show(game);
        effects.Follow(Game);
        pending.Clear();
        listTar.Clear();
        FollowScore();
        FollowEnd();
        Game.PropCollected += CollectProp;
        Refresh();
    }

    void Refresh()
    {
        ObjGameInfo.Active = ObjProp.Active = Bar.Node.Parent!.Active = !Game.IsTutorial;
        ObjTutorial.Node.Active = false; // so that it begins anew
        ObjTutorial.Node.Active = Game.IsTutorial;
        isWaiting = false;
        ObjTapToPlay.Node.Active = false;
        ShowTapToPlay();
        PointAt(null);
        RefreshPropUI();
        RefreshBlockSkin();
        SetStartScore();
    }

    void KeepGame()
    {
        if (!isPause && Game.OperatorIsOver && IsUnderWay) ClientData.Game.Keep(Game);
    }

    void ChangeThemeBag()
    {
        if (Game.Mode != GameMode.Normal)
        {
            ClientData.Game.Forget(GameMode.Normal);
            RefreshBlockSkin(); // some were drawn anew
            return;
        }
        Restart();
        if (ClientData.Game.InitNumber == ModGame.LowestStart) SelectNumberBoard.Show(); // else a start was paid for and not yet played
    }
}
