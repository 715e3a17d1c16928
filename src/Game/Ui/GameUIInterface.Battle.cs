namespace GameUI;

/// <summary>Where the player wants to go after a battle.</summary>
public enum UIBackType { Retry, Next, Back, Main }

// Into a battle, to its result, and out again.
public sealed partial class GameUIInterface
{
    /// <summary>Puts the screens away and the loading screen up; the way that the player came stays known.</summary>
    public void EnterGameScene()
    {
        UI.Dialog.ClearUI();
        LoadingBar.Show(Client.Guide.GetTip(), null);
        ShowPlayBoard();
    }

    public void ShowPlayBoard()
    {
        UI.HUD.ShowUI();
        Screens.Open("AdventurePlayBoard");
    }

    /// <summary>The battle's scene stands, so the loading screen may end.</summary>
    public void StartGame(Action? afterEnter)
    {
        LoadingBar.IsLoaded = true;
        afterEnter?.Invoke();
    }

    public void ShowVictory() => ShowResult(Client.Game.Mode == GameMode.TaskCampaign ? "TaskVictoryBoard" : "VictoryBoard");
    public void ShowDefeat() => ShowResult("DefeatBoard");
    public void ShowTimeUp() => ShowResult("TimeUpDialog");

    /// <summary>Leaves the battle for the city.</summary>
    public void ExitGame(UIBackType type)
    {
        LoadingBar.Show(Client.Guide.GetTip(), null);
        Client.Game.CloseGame(null);
        UI.Dialog.BackToMainMenu();
    }

    void ShowResult(string screen)
    {
        Time.Scale = 1;
        UI.HUD.CloseUI();
        Screens.Open(screen);
    }
}
