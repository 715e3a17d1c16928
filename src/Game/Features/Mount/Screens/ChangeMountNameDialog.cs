/*
 * Lets the player retype the name of the mount that MountsDialog has selected. Show opens the
 * dialog only while there is such a mount, SetData fills in the figure and the price, and
 * OnClickOk checks the text before Rename sends it. The mount is looked up in MountsDialog at each
 * use.
 */
namespace GameUI;

/// <summary>A new name for the selected mount.</summary>
public sealed class ChangeMountNameDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ChangeMountName, [BackGroundNoClick, "UI/Dialog/Mounts/ChangeMountNameDialog"]);

    /// <summary>
    /// Set from sending a rename until its answer, so a second press can't send another.
    /// </summary>
    bool isAsking;

    public TextField Input = null!;
    public Picture imgOk = null!;
    public CharacterRotate figure = null!;
    public CostRow cost = null!;
    public Node goFree = null!;

    static MountInfo Mount => MountsDialog.CurrentSelectItemInfo!;
    static bool IsFree => Mount.RenameTime == 0;

    public static void Show()
    {
        if (MountsDialog.CurrentSelectItemInfo is not null) UI.Dialog.ShowUI<ChangeMountNameDialog>(ThisInfo);
    }

    public override void SetData()
    {
        figure.ShowMount(Mount.Data);
        goFree.Active = IsFree;
        cost.Node.Active = !IsFree;
        cost.SetData(Client.Item.Gold, Client.Mount.RenameCost);
        imgOk.Wear(ButtonColors.ForOffer(IsFree, isSoldOut: false));
    }

    public void OnClickOk()
    {
        string name = Writing.NameIn(Input);
        if (FindObjection(name) is { } objection) TextTip.Show(objection);
        else if (!isAsking && Writing.IsDecent(name, "名字")) Rename(name);
    }

    /// <summary>
    /// The first objection wins. A name of exactly LongestName characters passes, and so does gold
    /// equal to the cost.
    /// </summary>
    static string? FindObjection(string name) =>
        name == "" ? "名字不能为空"
        : name.Length > MountRules.LongestName ? $"名字不能超过{MountRules.LongestName}个字"
        : !IsFree && Client.Item.Gold.NowAmount < Client.Mount.RenameCost ? "金币不足！"
        : null;

    void Rename(string name)
    {
        isAsking = true;
        Client.Mount.ChangeName(Mount.Data.ID, name, isDone =>
        {
            isAsking = false;
            // The player may have left before the answer came.
            if (isDone && IsWorking) CloseScreen();
        });
    }
}
