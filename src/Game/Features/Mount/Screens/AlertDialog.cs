/*
 * Asks for a yes before a given action runs or a mount is let go. Show puts the question into
 * Kept, the dialog's remembered state, and SetData and OnClickOK read it from there. A kept mount
 * decides the case: with one, OK dismounts it if needed and frees it; without one, OK runs
 * doneAction.
 */
namespace GameUI;

/// <summary>Asks before a mount is let go, or before its free journeys are switched on.</summary>
public sealed class AlertDialog : DialogUI
{
    public enum DialogType { Decompose, Normal }

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Alert, [BackGroundNoClick, "UI/Dialog/Mounts/AlertDialog"]);

    public Label Txtnotice = null!, txtWorth = null!;
    public Picture imgOk = null!;
    public CharacterRotate figure = null!;

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show(string notice, DialogType type, Action? okAction, MountInfo? info)
    {
        Kept.NoticeString = notice;
        Kept.doneAction = okAction;
        Kept.decomposeMountInfo = type == DialogType.Decompose ? info : null;
        UI.Dialog.ShowUI<AlertDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var leaving = Kept.decomposeMountInfo;
        Txtnotice.Text = Kept.NoticeString;
        txtWorth.Node.Active = leaving is not null;
        if (leaving is { DecomposeItem: var worth }) txtWorth.Text = $"{Label.Escape(leaving.Name)}将离开，留下{worth.Data.Name}x{worth.Amount}";
        imgOk.Wear(leaving is null ? ButtonColor.Jade : ButtonColor.Cinnabar);
        // Without a leaving mount the ridden one is shown; if the player is on foot, the figure is
        // left as it is.
        if ((leaving ?? Client.Me.FollowMount) is { } mount) figure.ShowMount(mount.Data);
    }

    public void OnClickOK()
    {
        CloseScreen();
        if (Kept.decomposeMountInfo is not { } mount) Kept.doneAction?.Invoke();
        else if (!mount.IsRidden) Decompose(mount);
        else Client.Mount.CancelFollow(mount.Data.ID, isDone =>
        {
            // If getting off fails, the mount is kept.
            if (isDone) Decompose(mount);
        });
    }

    static void Decompose(MountInfo mount) => Client.Mount.Free(mount.Data.ID, isDone =>
    {
        if (MountsDialog.Ins is { IsWorking: true } stable) stable.SetData(); // even a refusal may have left the player on foot
        // The mount is out of MountInfos by now, but this object still works out DecomposeItem
        // from its own Data and Star.
        if (isDone) MountsDecomposeDialog.Show(mount.DecomposeItem.Data.ID, mount.DecomposeItem.Amount);
    });

    sealed class Memory
    {
        public string NoticeString = "";
        public Action? doneAction;
        public MountInfo? decomposeMountInfo;
    }
}
