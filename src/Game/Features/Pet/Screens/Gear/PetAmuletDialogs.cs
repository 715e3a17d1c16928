/*
 * Lists the player's amulets, puts them on pets and shows their details. AmuletChoice is the base
 * for screens with a selectable list: its AmuletBagItem cells ask the screen above whether they
 * are selected and hand it their presses. PetAmuletBagDialog uses this to equip a pet, while
 * PetAmuletListDialog leads from each kind to its sources. The PetAmuletSheet dialogs share one
 * layout and are filled with an amulet by their Show methods.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>A screen with a list of the player's amulets, of which some are chosen.</summary>
public abstract class AmuletChoice : DialogUI
{
    public LoopListContent Content = null!;
    public Node goNothing = null!;

    /// <summary>
    /// Cells ask this on every refresh, so an implementation has to refresh the list after its
    /// selection changes.
    /// </summary>
    public abstract bool IsBeingSelected(AmuletInfo amulet);
    public abstract void Choose(AmuletInfo amulet);

    public override void Renew() => SetData();

    public void OnGetWayClick() => PetAmuletListDialog.Show();

    /// <summary>
    /// Fills the list, and shows goNothing in place of entries when there are none.
    /// </summary>
    protected void List(List<AmuletInfo> amulets)
    {
        Content.Refill(amulets);
        goNothing.Active = amulets.Count == 0;
    }
}

/// <summary>An amulet with its skills in a list.</summary>
public sealed class AmuletBagItem : BaseLoopListItem
{
    AmuletInfo Info = null!;

    public Picture ImgAmuletIcon = null!;
    public Label TxtAmuletName = null!, TxtSkillName = null!;
    public Node ImgIsSelected = null!;

    AmuletChoice Choice => Node.GetAbove<AmuletChoice>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        // Info has to be set before RefreshData, which reads it.
        Info = (AmuletInfo)data;
        Node.Name = $"Amulet_{index}";
        RefreshData();
    }

    public override void RefreshData()
    {
        ImgAmuletIcon.Show(Info.Data.Icon);
        TxtAmuletName.Text = Info.Data.Name;
        TxtSkillName.Text = Info.GetSkillName();
        ImgIsSelected.Active = Choice.IsBeingSelected(Info);
    }

    public void Pick() => Choice.Choose(Info);
}

/// <summary>The amulets that no pet wears; the chosen one is put on a pet.</summary>
public sealed class PetAmuletBagDialog : AmuletChoice
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetAmuletBag, [BackGround, "UI/Dialog/Pet/PetAmuletBagDialog"]);

    PetInfo pet = null!;
    /// <summary>
    /// May be an object that the list has since replaced, so it is matched by identity and skills
    /// instead of by reference.
    /// </summary>
    AmuletInfo? curSelected;

    public CharacterRotate figure = null!;
    public Button wear = null!;

    public static void Show(PetInfo pet) => UI.Dialog.ShowUI<PetAmuletBagDialog>(ThisInfo, dialog => dialog.pet = pet);

    public override void SetData()
    {
        var amulets = Client.Pet.GetAmuletInfos();
        // Swaps the old object for its match in the fresh list, or for null if it is gone, which
        // greys the wear button.
        curSelected = amulets.Find(IsBeingSelected); // it may have gone into the workshop meanwhile
        List(amulets);
        wear.SetGrey(curSelected is null);
        figure.ShowSingleHero(pet.Data);
    }

    /// <summary>After a purchase all of a kind have been read anew, and what the workshop makes takes the first free number.</summary>
    public override bool IsBeingSelected(AmuletInfo amulet) =>
        amulet.Identity == curSelected?.Identity && amulet.Skills.SequenceEqual(curSelected.Skills);

    public override void Choose(AmuletInfo amulet)
    {
        // Must be asked before curSelected changes, or every press would count as a repeat. The
        // first press selects and moves the focus to the wear button; a second on the same amulet
        // opens its details.
        bool isAgain = IsBeingSelected(amulet);
        curSelected = amulet;
        wear.SetGrey(false);
        Content.RefreshItemData();
        if (isAgain) PetAmuletDetailDialog.Show(amulet);
        else FocusManager.Ins.GoOnTo(wear.Node);
    }

    /// <summary>
    /// A pet without an amulet gets the new one at once. Otherwise the player has to agree, because
    /// the worn one is destroyed.
    /// </summary>
    public void OnEquipClick()
    {
        if (curSelected is null) TextTip.Show("请选择要装备的护符！");
        else if (pet.AmuletInfo is null) Wear();
        else NoticeTip.Show(NoticeTipData.Loss("穿戴后当前护符会消失，确定穿戴吗？", Wear));
    }

    void Wear() => Client.Pet.EquipAmulet(pet, curSelected!, isDone =>
    {
        // A failed request leaves the dialog open with its selection.
        if (!isDone) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_Equipment);
        CloseScreen();
    });
}

/// <summary>The kinds of amulets; each leads to its sources.</summary>
public sealed class PetAmuletListDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetAmuletList, [BackGround, "UI/Dialog/Pet/PetAmuletListDialog"]);

    public CommonItemIcon[] AmuletListItems = [];

    public static void Show() => UI.Dialog.ShowUI<PetAmuletListDialog>(ThisInfo);

    public override void SetData() =>
        AmuletListItems.ShowEach([.. Client.Pet.AmuletDatas.Keys], static (cell, id) => cell.SetItemIconData(Client.Item[id]!));

    /// <summary>
    /// The place is an index into AmuletListItems, whose data SetData must have filled before.
    /// </summary>
    public void ShowSources(int place)
    {
        var item = AmuletListItems[place].data!;
        // The callback reads the amulets of this ID anew, then renews whichever screen is current
        // when that answer arrives, if there is one. An AmuletChoice rebuilds its list that way.
        GetPlaceDialog.Show(item, () => ModDataPack.Unasked(() => // or a refusal would hide them
            Client.Pet.GetAmuletInfo(item.ID, static _ => UI.Dialog.CurrentScreen?.Renew())));
    }
}

/// <summary>An amulet with what its skills do.</summary>
public abstract class PetAmuletSheet : DialogUI
{
    public CommonItemIcon ImgIcon = null!;
    public PetSkillItem[] Items = [];

    /// <summary>
    /// An overload that takes the amulet, called from the Show methods; it does not replace the
    /// parameterless SetData of the dialogs.
    /// </summary>
    public void SetData(AmuletInfo amulet)
    {
        ImgIcon.SetItemIconData(Client.Item[amulet.ID]!);
        // One line per skill of the amulet.
        Items.ShowEach(amulet.Skills, static (line, skill) => line.SetData(skill.SkillData));
    }

    public void OnGetWayClick() => PetAmuletListDialog.Show();
}

/// <summary>An amulet in the bag.</summary>
public sealed class PetAmuletDetailDialog : PetAmuletSheet
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetAmuletDetail, [BackGround, "UI/Dialog/Pet/PetAmuletDetailDialog"]);

    public static void Show(AmuletInfo amulet) => UI.Dialog.ShowUI<PetAmuletDetailDialog>(ThisInfo, dialog => dialog.SetData(amulet));
}

/// <summary>The amulet that the current pet wears.</summary>
public sealed class PetAmuletedDetailDialog : PetAmuletSheet
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_PetAmuletDetailHasEquiped, [BackGround, "UI/Dialog/Pet/PetAmuletedDetailDialog"]);

    public static void Show(AmuletInfo amulet) => UI.Dialog.ShowUI<PetAmuletedDetailDialog>(ThisInfo, dialog => dialog.SetData(amulet));

    public override void Renew()
    {
        // Reads the worn amulet from the current pet again, so a replacement shows up here. If the
        // pet wears none, the old contents stay.
        if (PetInfoBoard.CurrentPetInfo?.AmuletInfo is { } worn) SetData(worn);
    }

    /// <summary>
    /// Relies on PetInfoBoard having a current pet; the bag dialog cannot draw without one.
    /// </summary>
    public void OnReplaceClick() => PetAmuletBagDialog.Show(PetInfoBoard.CurrentPetInfo!);
}

/// <summary>The amulet that has just been made.</summary>
public sealed class PetAmuletDetailOnlyDialog : PetAmuletSheet
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetAmuletDetailOnly, [BackGround, "UI/Dialog/Pet/PetAmuletDetailOnlyDialog"]);

    public static void Show(AmuletInfo amulet) => UI.Dialog.ShowUI<PetAmuletDetailOnlyDialog>(ThisInfo, dialog => dialog.SetData(amulet));
}
