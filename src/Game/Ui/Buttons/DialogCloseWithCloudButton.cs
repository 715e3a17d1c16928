namespace GameUI;

/// <summary>Closes a screen that the player may have reached from another place, and then leads back to the city behind clouds.</summary>
public sealed class DialogCloseWithCloudButton : Component, IClickable
{
    /// <summary>The screen was opened inside a house, so the way back always leads through the clouds.</summary>
    public bool IsFromHouse { get; set; }

    public void OnClick(Pointer pointer)
    {
        var screen = Node.GetAbove<DialogUI>() ?? UI.Dialog.CurrentScreen;
        if (!IsFromHouse && UI.Dialog.HasMenuType(UIType.Menu_AdventureWorld, false)) screen?.CloseScreen();
        else ReturnToCity(screen, IsFromHouse, null);
    }

    /// <summary>Closes a screen; from outside the city, or a house, the clouds close first and the city is loaded behind them.</summary>
    public static void ReturnToCity(DialogUI? screen, bool isFromHouse, Action? onDone)
    {
        if (!isFromHouse && UISceneName.IsCity(UI.Interface.CurrentScene))
        {
            Close(screen);
            onDone?.Invoke();
            return;
        }
        LoadingCloud.Show("载入中...", () =>
        {
            Close(screen);
            Close(UI.Dialog.GetBaseUI<DialogUI>(UIType.Dialog_NpcChart)); // the talk that led to it
            if (isFromHouse || !UISceneName.IsCity(UI.Interface.CurrentScene))
            {
                LoadingBar.IsLoaded = false;
                GameUIInterface.LoadSceneAsync(Client.Scene.StayScene);
            }
            LoadingCloud.IsTweenEnd = true;
            onDone?.Invoke();
        });
    }

    protected override void OnCreate() => Node.GetOrAdd<OrvPlugin.Focus.FocusCancelItem>(); // the back key clicks it

    static void Close(DialogUI? screen)
    {
        if (screen != null) screen.CloseScreen();
    }
}
