/*
 * Raises the pet held in CulturePetBoard.petInfo, either by a pill on one aptitude or by using up
 * a second pet. QualificationPet derives its mode from the toggles, the pet's level and the
 * selected material, and SetData redraws everything from that. WhyNotEat and WhyNotRefine decide
 * both whether a button is grey and which tip a click gives. PetSelectDialog supplies the material
 * through a callback, and the answers to both requests go to the board above.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Raises aptitudes: a chosen one with a pill, or all of them by refining another pet.</summary>
public sealed class QualificationPet : Component
{
    /// <summary>
    /// The raw choice; read it through Material, which hides it while the raised pet is below
    /// SwallowLevel.
    /// </summary>
    PetInfo? selectPet;

    /// <summary>One beside each aptitude, in their order.</summary>
    public Toggle[] toggles = [];

    public Toggle pillToggle = null!, refineToggle = null!;
    public CostRow pillCost = null!;
    public Picture selectIcon = null!;
    public Node bottom = null!;
    public Label notRefine = null!;
    public Button eat = null!, refine = null!, materialSlot = null!;

    static PetInfo Pet => CulturePetBoard.petInfo;
    static ItemData Pill => Client.Item.FindItemByType(ItemType.PetQuality)!;

    CulturePetBoard Board => Node.GetAbove<CulturePetBoard>()!;
    PetInfo? Material => Pet.Level >= Client.Pet.SwallowLevel ? selectPet : null;
    bool IsRefining => Material is not null && refineToggle.On;

    /// <summary>
    /// Turns the first toggle that is on into an aptitude, counting from QualityType.Life: the
    /// third toggle has place 2 and gives Life + 2. The toggles must therefore follow the enum's
    /// order. FindIndex gives -1 when none is on, which becomes None, as does refining.
    /// </summary>
    QualityType Chosen
    {
        get
        {
            int place = Array.FindIndex(toggles, static toggle => toggle.On);
            return IsRefining || place < 0 ? QualityType.None : QualityType.Life + place;
        }
    }

    /// <summary>
    /// Gives the first reason that applies, or null when the pill may be used. While refining,
    /// Chosen is None, so the pill is refused for want of an aptitude.
    /// </summary>
    string? WhyNotEat =>
        Pet.IsWild ? PetInfo.NotTamed
        : Chosen == QualityType.None ? "请选择资质!"
        : !pillToggle.On ? "请勾选资质丸!"
        : Pet.QualityIsMax(Chosen) ? "资质值已达上限，无需使用!" : null;

    string? WhyNotRefine =>
        Pet.IsWild ? PetInfo.NotTamed
        : Material is null ? "请选择宠物!"
        : !refineToggle.On ? "请勾选炼化!" : null;

    public void SetData()
    {
        eat.SetGrey(WhyNotEat is not null);
        refine.SetGrey(WhyNotRefine is not null);
        pillCost.SetData(Pill, 1);
        // Refining picks no single aptitude, so the toggles disappear meanwhile.
        foreach (var toggle in toggles) toggle.Node.Active = !IsRefining;
        selectIcon.Show(Material?.Data.Icon.Content);
        materialSlot.SetGrey(!PetSelectDialog.HasChoice);
        bottom.Active = Pet.Level >= Client.Pet.SwallowLevel;
        notRefine.Text = bottom.Active ? "" : $"宠物达到{Client.Pet.SwallowLevel}级后可以炼化";
    }

    /// <summary>What the next step would add to an aptitude.</summary>
    public string GetGain(QualityType quality)
    {
        // Refining promises a gain to every aptitude except Growth, a pill just to the chosen one.
        if (IsRefining ? quality == QualityType.Growth : quality != Chosen) return "";
        // The setting holds a range split by a bar: "3|5" is shown as "(增加3-5)".
        return $"(增加{Client.System.GetMiscValue<string>(IsRefining ? "Pet.Refine" : "Pet.QualityPotion").Replace('|', '-')})";
    }

    /// <summary>Who is raised next begins without a pet to use up.</summary>
    public void ForgetMaterial() => selectPet = null;

    public void Refresh() => Board.SetData();

    public void OnUseClick()
    {
        if (WhyNotEat is { } refusal) TextTip.Show(refusal);
        else Client.Pet.UseQualityPotion(Pet, Pill, 1, Chosen, Board.Answer);
    }

    public void OnSelectPet() => PetSelectDialog.Show(isMain: false, pet => selectPet = pet);

    /// <summary>
    /// A material without amulet and equipment is refined at once; otherwise the player must agree
    /// first, since what it wears is lost with it.
    /// </summary>
    public void OnArtificePet()
    {
        if (WhyNotRefine is { } refusal) TextTip.Show(refusal);
        else if (Material is { AmuletInfo: null, EquipmentId: 0 }) Refine();
        else NoticeTip.Show(NoticeTipData.Loss("它身上的护符和装备会一同消失，\n仍要炼化吗？", Refine));
    }

    void Refine()
    {
        // Looked up before the request, so the answer need not search the node tree.
        var board = Board;
        Client.Pet.Refine(Pet, Material!, isDone =>
        {
            // The used pet is dropped before the board hears of the success. After a failure the
            // choice stays for another try.
            if (isDone) selectPet = null;
            board.Answer(isDone);
        });
    }
}

/// <summary>Chooses another pet to raise, or one to use up for refining.</summary>
public sealed class PetSelectDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetSelect, [BackGround, "UI/Dialog/Pet/PetSelectDialog"]);

    /// <summary>
    /// True when choosing the pet to raise; the demands on level and following then do not apply.
    /// </summary>
    bool isMain;
    Action<PetInfo> onDone = null!;

    public LoopListContent content = null!;
    public PetHeading heading = null!;
    public CharacterRotate figure = null!;
    public PetQuality quality = null!;
    public PetSkill petSkills = null!;
    public Button confirm = null!;

    [NotASetting] public PetInfo? selectPet { get; private set; }

    /// <summary>Whether there is another pet to choose.</summary>
    public static bool HasChoice => Tame.Exists(static pet => pet != CulturePetBoard.petInfo);

    static List<PetInfo> Tame => Client.Pet.GetPetList(static pet => !pet.IsWild);

    public static void Show(bool isMain, Action<PetInfo> onDone)
    {
        if (!HasChoice) TextTip.Show("还没有别的驯服过的宠物");
        else UI.Dialog.ShowUI<PetSelectDialog>(ThisInfo, dialog =>
        {
            dialog.isMain = isMain;
            dialog.onDone = onDone;
        });
    }

    public override void SetData()
    {
        var pets = Tame;
        content.setData(pets, false);
        // Finds the earlier selection in the fresh list, or falls back to the first pet. The count
        // guards pets[0] against an empty list.
        if (pets.Count > 0) SetProgressesData(pets.Find(pet => pet == selectPet) ?? pets[0]);
    }

    public void Choose(PetInfo pet)
    {
        SetProgressesData(pet);
        FocusManager.Ins.GoOnTo(confirm.Node);
    }

    public void SetProgressesData(PetInfo pet)
    {
        selectPet = pet;
        heading.SetData(pet);
        figure.ShowSingleHero(pet.Data);
        quality.SetData(pet);
        petSkills.SetData(pet);
        // The cells are refreshed last, once selectPet has its new value.
        content.RefreshItemData();
    }

    /// <summary>
    /// Refusals leave the dialog open for another choice. On success the receiver gets the pet
    /// before the screen closes.
    /// </summary>
    public void OnSelectPet()
    {
        if (selectPet is not { } pet) return;
        if (pet == CulturePetBoard.petInfo) TextTip.Show("不能选择自己!");
        else if (!isMain && pet.Level < Client.Pet.SwallowLevel) TextTip.Show($"宠物需要大于{Client.Pet.SwallowLevel}级");
        else if (!isMain && pet.IsFollowing) TextTip.Show("无法炼化已跟随宠物,请重新选择");
        else
        {
            onDone(pet);
            CloseScreen();
        }
    }
}
