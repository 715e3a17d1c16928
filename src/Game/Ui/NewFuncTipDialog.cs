namespace GameUI;

/// <summary>Announces features that have just opened, one after the other.</summary>
public sealed class NewFuncTipDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_NewFuncTip, [BackGroundNoClick, "UI/Dialog/NewFuncTipDialog"]) { IsOnCloseClear = true };

    /// <summary>The one that is shown and those that wait for their turn.</summary>
    public static List<SystemFunc> ShowNewFuncList { get; } = [];

    public Label labName { get; set; } = null!;
    public Picture sprIcon { get; set; } = null!;
    public UIEffectDialog uiEffect { get; set; } = null!;

    public static void Show() => UI.Dialog.ShowUI<NewFuncTipDialog>(ThisInfo);

    public override void SetData()
    {
        if (ShowNewFuncList is not [var func, ..]) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_Show_Func_Tip);
        labName.Write($"{func.DisplayName}已解锁！");
        sprIcon.Show(func.Icon);
    }

    /// <summary>Goes on to the next feature or closes; for its button.</summary>
    public void CloseButton()
    {
        if (ShowNewFuncList.Count < 2)
        {
            CloseScreen();
            return;
        }
        ShowNewFuncList.RemoveAt(0);
        SetData();
        uiEffect.PlayUIAnimation(UIEffectDialog.UIAnimationType.OpenDialog);
        MainUICamera.instance.IgnoreSecondPress();
    }

    public override void CloseScreen()
    {
        if (ShowNewFuncList.Count > 0) ShowNewFuncList.RemoveAt(0);
        base.CloseScreen();
    }
}
