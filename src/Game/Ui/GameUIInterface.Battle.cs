using Game;

namespace GameUI;

/// <summary>Where the player wants to go after a battle.</summary>
public enum UIBackType { Retry, Next, Back, Main }

// Into a battle, to its result, and out again. Which screens each mode has stands in BattleScreens.
public sealed partial class GameUIInterface
{
    const float CoverSeconds = 0.1f; // the loading screen is drawn before the work begins

    readonly Queue<Action> heldNews = [];
    bool isLeaving;

    /// <summary>Whether <see cref="UIBackType.Main"/> leads to the city from the battle that is on.</summary>
    public bool CanExitToCity => ModeScreens.WayBack(UIBackType.Main) == WayBack.ToCity;

    static BattleScreens ModeScreens => BattleScreens.Of(Client.Game.Mode, Client.Game.MapInfo);

    /// <summary>Puts the screens away and the loading screen up; the way that the player came stays known.</summary>
    public void EnterGameScene()
    {
        UI.Dialog.ClearUI();
        SystemBroadcastTip.Close();
        LoadingBar.Show(Client.Guide.GetTip(), null);
        AudioController.Instance?.PlayBattleMusic();
        ShowPlayBoard();
    }

    public void ShowPlayBoard()
    {
        UI.HUD.ShowUI();
        ModeScreens.Play();
    }

    /// <summary>The battle's scene stands, so the loading screen may end.</summary>
    public void StartGame(Action? afterEnter)
    {
        LoadingBar.IsLoaded = true;
        afterEnter?.Invoke();
    }

    public void ShowVictory() => ShowResult(ModeScreens.Victory);

    public void ShowDefeat() => ShowResult(ModeScreens.Defeat);

    public void ShowTimeUp()
    {
        NoticeTip.EndBattle(); // no event tells of this end
        ShowResult(ModeScreens.TimeUp);
    }

    /// <summary>Leaves the battle, and brings back the screens from which it was entered.</summary>
    public void ExitGame(UIBackType type) => Leave(() => ModeScreens.WayBack(type), null);

    /// <summary>Leaves the battle for the main screen, and goes on when the city is there.</summary>
    public void BackToMainToGuide(Action OnDone) => Leave(static () => WayBack.ToCity, OnDone);

    /// <summary>Leaves the opening battle for the choice of the first hero.</summary>
    public void LeaveOpening()
    {
        SetUsualSpeed();
        LoadingBar.Show(Client.Guide.GetTip(), null);
        Client.Game.CloseMap();
        UI.Dialog.ClearUI();
        UI.Dialog.ForgetWay();
        UI.HUD.CloseUI();
        AudioController.Instance?.PlayBgm(nameof(AudioName.Music_Tutorial));
        FirstHeroBoard.Begin();
    }

    /// <summary>Does something that needs the avatar: now, or when the city that is being loaded has arrived.</summary>
    public void WhenInCity(Action action) => Run(AwaitCity(action));

    /// <summary>Whether one reward after another is being claimed.</summary>
    public bool IsTakingRewards { private get; set; }

    /// <summary>
    /// Shows news such as a new level. In a battle they wait, or its result would sweep them away unseen, and so they do until the last of
    /// several rewards is there.
    /// </summary>
    public void ShowAfterResult(Action news)
    {
        if (Client.Game.MapInfo is null && !IsTakingRewards) UnaskedDialogs.Interrupt(news);
        else heldNews.Enqueue(news);
    }

    public void ShowHeldNews()
    {
        while (heldNews.TryDequeue(out var news)) UnaskedDialogs.Interrupt(news);
    }

    /// <summary>Forgets what was meant for a player who has logged out.</summary>
    internal void ForgetBattle()
    {
        heldNews.Clear();
        isLeaving = IsTakingRewards = false;
    }

    static void ShowResult(Action show)
    {
        SetUsualSpeed();
        UI.HUD.CloseUI();
        SystemBroadcastTip.Show();
        UnaskedDialogs.Interrupt(show);
    }

    static void SetUsualSpeed()
    {
        if (GameManager.ins is { } battle)
        {
            battle.IsBoostingGame = false;
            battle.SlowMotion = null;
            battle.IsPaused = false;
        }
    }

    void Leave(Func<WayBack> findWay, Action? onArrived)
    {
        if (isLeaving) return;
        isLeaving = true;
        SetUsualSpeed();
        LoadingBar.Show(Client.Guide.GetTip(), () =>
        {
            ShowHeldNews();
            onArrived?.Invoke();
        });
        Run(ExitGameToUI(findWay));
    }

    IEnumerator<Wait> AwaitCity(Action action)
    {
        // What begins in it after the avatar still forgets the last journey, and would forget the new one, too.
        while (!UISceneName.IsCity(CurrentScene) || MainMenuGameCamera.Ins?.Target == null || World.IsBeginning)
        {
            yield return Wait.Frame;
            if (!Client.IsInited) yield break;
        }
        action();
    }

    IEnumerator<Wait> ExitGameToUI(Func<WayBack> findWay)
    {
        yield return Wait.RealSeconds(CoverSeconds);
        if (!isLeaving) yield break;
        isLeaving = false;
        var way = findWay(); // only now: behind the loading screen the player may have lost the guild to which it would have led
        Client.Game.CloseGame(way.IsCovered ? UISceneName.SCENE_EMPTY : null);
        UI.Dialog.BackToMainMenu(way.Screens);
        AudioController.Instance?.SetBKMusic(UIType.None);
    }
}
