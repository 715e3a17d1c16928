/*
 * Presents one piece as icon and sheet with a reward sound; Show passes it in through the ShowUI
 * callback, and the private UpdateInfo fills both views from that same piece.
 */
namespace GameUI;

/// <summary>Presents a piece that the player has just got.</summary>
public sealed class GetEquipDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetEquip, [BackGround, "UI/Dialog/Common/GetEquipDialog"]);

    public EquipmentIcon Icon = null!;
    public EquipSheet sheet = null!;

    public static void Show(EquipInfo equipInfo) => UI.Dialog.ShowUI<GetEquipDialog>(ThisInfo, dialog => dialog.UpdateInfo(equipInfo));

    void UpdateInfo(EquipInfo piece)
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        Icon.SetInfo(piece);
        sheet.Show(piece);
    }
}
