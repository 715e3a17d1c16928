/*
 * Draws the worn piece with its attributes and passes its buttons on to the character board or the
 * upgrade dialog. UpdateInfo must run first, since the buttons act on the piece it stores.
 */
namespace GameUI;

/// <summary>The panel of the character board that shows what the hero wears in one place.</summary>
public sealed class ShowEquipDetail : Component
{
    public const string ITEM_NAME = "UI/Dialog/Character/Character/ItemInfo";

    public EquipmentIcon Equip = null!;
    public EquipSheet sheet = null!;
    public Button strengthen = null!;

    /// <summary>The dots on its buttons.</summary>
    public Node CanUpgrade = null!, CanReplace = null!;

    [NotASetting] public EquipInfo info { get; private set; } = null!;

    public void UpdateInfo(EquipInfo piece, EquipState state)
    {
        info = piece;
        Equip.SetInfo(piece);
        sheet.Show(piece);
        // Grey follows the same WhyNot check as the smithy's store; a click still goes to Offer.
        strengthen.SetGrey(EquipUpgradeDialog.WhyNot(piece) is not null);
        // At most one dot shows, as state holds a single value; the upgrade dot also needs a piece
        // that can grow.
        CanReplace.Active = state == EquipState.CanReplaced;
        CanUpgrade.Active = state == EquipState.CanUpgrade && piece.CanGrow;
    }

    public void ChangeEquip() => CharacterBoard.instance!.ShowEquipList(info.Data.EqIndex);
    public void TakeOff() => CharacterBoard.instance!.TakeOff(info);
    public void OnStrengthenClick() => EquipUpgradeDialog.Offer(info);
    public void BackToAtrr() => CharacterBoard.instance!.BackToHeroAttr();
}
