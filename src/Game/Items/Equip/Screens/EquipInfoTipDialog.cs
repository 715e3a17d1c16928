namespace GameUI;

/// <summary>Describes a piece of equipment while it is held down.</summary>
public sealed class EquipInfoTipDialog : HeldTipDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_EquipInfo, ["UI/Dialog/Equip/EquipInfoTipDialog"]);

    public EquipSheet sheet = null!;

    /// <summary>Opens it beside something; returns what to close again.</summary>
    public static EquipInfoTipDialog? Show(EquipInfo info, Node anchor)
    {
        UI.Dialog.ShowUI<EquipInfoTipDialog>(ThisInfo, dialog =>
        {
            dialog.sheet.Show(info);
            dialog.StandBeside(anchor);
        });
        return UI.Dialog.GetBaseUI<EquipInfoTipDialog>(ThisInfo.Type);
    }

    /// <summary>The same for a piece that the player hasn't yet.</summary>
    public static EquipInfoTipDialog? Show(EquipData data, int rating, Node anchor) => Show(data.Preview(rating), anchor);
}
