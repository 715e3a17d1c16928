namespace Game;

// The end. Of three stars one goes with the first hero who falls, and one when too little of the last area's time is left.
public abstract partial class GameModeLevel
{
    public int levelStar { get; protected set; } = CampaignInfo.AllStars;

    /// <summary>Whether no hero has fallen.</summary>
    public bool notHurt { get; private set; } = true;

    // The player may leave in the moment between the end and its report.
    bool IsLeft => Client.Game.MapInfo != Level;

    public override void GameWin(CharacterCom? c)
    {
        if (c != null) Events.OnCameraTarget?.Invoke(c, true);
        Events.OnOutcome?.Invoke(true);
        if (levelStar > 1 && gameManager.AreaTime < Client.Game.StarLimitTime) levelStar--;
        OnGameOver();
    }

    public override void GameFail()
    {
        Events.OnOutcome?.Invoke(false);
        OnGameOver();
    }

    public override void GameTimeUp() => OnGameOver();

    public override void GameWinDelay()
    {
        if (!IsLeft) Client.Game.GameWin(levelStar, notHurt, null);
    }

    public override void GameFailDelay()
    {
        if (!IsLeft) Client.Game.GameFail();
    }

    public override void GameTimeUpDelay()
    {
        if (!IsLeft) Client.Game.GameTimeUp();
    }

    protected virtual void OnGameOver()
    {
        inGame = false;
        Client.Game.GameInfo.timePassLevel = gameManager.TotalTime;
    }

    /// <summary>Wins at once, or when the story that holds the battle is over.</summary>
    protected void WinAfterStory(CharacterCom? last) => StartRoutine(AfterStoryGameWin(last));

    IEnumerator<Wait> AfterStoryGameWin(CharacterCom? last)
    {
        while (gameManager.holdGame) yield return Wait.Frame;
        gameManager.GameWin(last);
    }
}
