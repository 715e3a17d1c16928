namespace GameUI;

/// <summary>Closes a screen that the player may have reached from another place, and then leads back to the city behind clouds.</summary>
public sealed class DialogCloseWithCloudButton : Component, IClickable
{
    /// <summary>The screen was opened inside a house, so the way back always leads through the clouds.</summary>
    public bool IsFromHouse { get; set; }

    public void OnClick(Pointer pointer)
    {
        if (!IsFromHouse && UI.Dialog.HasMenuType(UIType.Menu_AdventureWorld, false)) UI.Dialog.CloseUI();
        else ReturnToCity(IsFromHouse, null);
    }

    /// <summary>Closes the uppermost screen; from outside the city, or a house, the clouds close first and the city is loaded behind them.</summary>
    public static void ReturnToCity(bool isFromHouse, Action? onDone)
    {
        if (!isFromHouse && UISceneName.IsCity(UI.Interface.CurrentScene))
        {
            UI.Dialog.CloseUI();
            onDone?.Invoke();
            return;
        }
        LoadingCloud.Show("载入中...", () =>
        {
            UI.Dialog.CloseUI();
            if (UI.Dialog.HasDialogType(UIType.Dialog_NpcChart)) UI.Dialog.CloseUI();
            if (isFromHouse || !UISceneName.IsCity(UI.Interface.CurrentScene))
            {
                LoadingBar.IsLoaded = false;
                GameUIInterface.LoadSceneAsync(UISceneName.SCENE_MENU3D);
            }
            LoadingCloud.IsTweenEnd = true;
            onDone?.Invoke();
        });
    }
}
