/*
 * Shows the next feature to unlock and can open a dialog about it. While enabled, SetData asks
 * FuncMgr again at each event in changes and keeps the answer in func, which NextFuncShowButton
 * hands to NextSystemFuncTipDialog.
 */
namespace GameUI;

/// <summary>Shows on the main screen which feature opens next.</summary>
public sealed class NextFuncShow : Component
{
    static readonly EventEnum[] changes = [EventEnum.Task_CompleteMainTask, EventEnum.Player_LevelUp, EventEnum.System_NewFuncUnlocked];

    /// <summary>All that is seen of it.</summary>
    public Node effect = null!;

    public Picture imgIcon = null!;
    public Label labName = null!, labDescribe = null!;
    SystemFunc? func;

    /// <summary>
    /// Reads neither argument; they only fit the listener's signature, so OnEnable can pass None
    /// and an empty array.
    /// </summary>
    public void SetData(EventEnum eventEnum, object[] args)
    {
        func = Client.FuncMgr.GetNextUnlockFunc();
        // With nothing left to unlock, the old picture and texts stay set but hidden.
        effect.Active = func is not null;
        if (func is null) return;
        imgIcon.Show(func.Icon);
        labName.Text = func.DisplayName;
        labDescribe.Text = func.Description;
    }

    public void NextFuncShowButton()
    {
        if (func is not null) NextSystemFuncTipDialog.Show(func);
    }

    protected override void OnEnable()
    {
        foreach (var change in changes) Client.EventMgr.AddListener(change, SetData);
        // Events raised while it was disabled went unheard, so it catches up here.
        SetData(EventEnum.None, []);
    }

    protected override void OnDisable()
    {
        foreach (var change in changes) Client.EventMgr.RemoveListener(change, SetData);
    }
}

/// <summary>Says what a feature that is still locked needs.</summary>
public sealed class NextSystemFuncTipDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_NextSystemFuncTip, [BackGround, "UI/Dialog/Misc/NextSystemFuncTipDialog"]);

    public Picture sprIcon = null!;
    public Label labFuncName = null!, labDescribe = null!;

    /// <summary>
    /// The dialog keeps the feature it was opened with, even if another becomes next meanwhile.
    /// </summary>
    public static void Show(SystemFunc func) => UI.Dialog.ShowUI<NextSystemFuncTipDialog>(ThisInfo, dialog => dialog.SetData(func));

    public void SetData(SystemFunc func)
    {
        sprIcon.Show(func.Icon);
        labFuncName.Text = func.DisplayName;
        labDescribe.Text = func.Description;
    }
}
