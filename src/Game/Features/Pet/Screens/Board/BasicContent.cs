/*
 * Draws the current pet and turns the player's clicks into requests to Client.Pet or into other
 * dialogs. RefreshData fills what stands beside every tab and ends in ShowPage, which opens one
 * tab and fills the details. The pet isn't kept here: handlers read Pet anew, so they act on
 * whichever pet PetInfoBoard holds at that moment. Requests to follow or release get Refresh as
 * their answer, which on success makes the open boards fill themselves again.
 */
namespace GameUI;

/// <summary>A pet on its dais with what it wears, and its attributes, aptitudes and skills beside it.</summary>
public sealed class BasicContent : PetPage
{
    /// <summary>
    /// At level 49 OnDeleteClick goes straight on to releasing; from level 50 it opens or closes
    /// ObjRecycle instead.
    /// </summary>
    const int RecycleLevel = 50;

    public PetHeading heading = null!;
    public CharacterRotate figure = null!;
    public Picture ImgAmulet = null!, ImgEquip = null!;
    public Node ObjRecycle = null!;
    public TabBar tabs = null!;
    public Node[] pages = [], wild = [], unWild = [];

    public PetVitals vitals = null!;
    public Label TxtLife = null!, TxtAttackSpeed = null!, TxtPAttack = null!, TxtPArmor = null!, TxtMAttack = null!, TxtMArmor = null!;
    public Label TxtFollow = null!, txtStory = null!;
    public PetQuality petQuality = null!;
    public PetSkillItem[] skills = [];

    /// <summary>
    /// Needs a current pet. PetInfoBoard.RefreshData skips this page while the player has none.
    /// </summary>
    public override void RefreshData()
    {
        var pet = Pet;
        // Closes the choice that OnDeleteClick may have opened, so that it doesn't stay open for
        // another pet.
        ObjRecycle.Active = false;
        heading.SetData(pet);
        figure.ShowSingleHero(pet.Data);
        ImgAmulet.Show(pet.AmuletInfo?.Data.Icon);
        // An EquipmentId that isn't in the table gives null here instead of an exception.
        ImgEquip.Show(Client.Pet.PetEquipDatas.GetValueOrDefault(pet.EquipmentId)?.Icon);
        foreach (var part in wild) part.Active = pet.IsWild;
        foreach (var part in unWild) part.Active = !pet.IsWild;
        ShowPage(tabs.Current);
    }

    public void ShowPage(int tab)
    {
        var pet = Pet;
        tabs.Current = tab;
        for (int i = 0; i < pages.Length; i++) pages[i].Active = i == tab;
        ShowAttributes(pet);
        petQuality.SetData(pet);
        // Goes by place and not by skill, because GetSkillOrigin asks for the place: three skills
        // give 0, 1 and 2.
        skills.ShowEach([.. Enumerable.Range(0, pet.Skills.Count)], (line, place) =>
            line.SetData(pet.Skills[place].Data, pet.GetSkillOrigin(place)));
    }

    public void OnFollowClick()
    {
        if (Pet.IsFollowing) Client.Pet.CancelFollow(Pet, Refresh);
        else Client.Pet.Follow(Pet, Refresh);
    }

    public void OnAmuletClick()
    {
        if (Pet.AmuletInfo is { } amulet) PetAmuletedDetailDialog.Show(amulet);
        else PetAmuletBagDialog.Show(Pet);
    }

    public void OnEquipClick()
    {
        if (Client.Pet.PetEquipInfos.ContainsKey(Pet.EquipmentId)) PetEquipedDetailDialog.Show(Pet);
        else PetEquipmentDialog.Show(Pet);
    }

    /// <summary>A pet that has come far is offered for refining first.</summary>
    public void OnDeleteClick()
    {
        if (Pet.Level < RecycleLevel) OnFreeClick();
        else ObjRecycle.Active = !ObjRecycle.Active;
    }

    public void OnFreeClick()
    {
        // Kept in a local, so that the question and the release concern the same pet even if the
        // current one changes before the player answers.
        var pet = Pet;
        if (pet.IsSenior) FreePetDialog.Show(pet);
        else NoticeTip.Show(NoticeTipData.Loss("是否确认放生宠物", () => Client.Pet.Release(pet, Refresh)));
    }

    public void OnRenameClick() => PetRenameDialog.Show(Pet);
    public void OnFeedClick() => CulturePetBoard.Show(isFeed: true);
    public void OnTrainClick() => CulturePetBoard.Show(isFeed: false);
    public void OnLearnSkillClick() => PetLearnSkillBoard.Show(Pet);
    public void OnWorkshopClick() => PetAmuletComposingBoard.Show();

    void ShowAttributes(PetInfo pet)
    {
        var attr = pet.BaseAttrBuff.Attr;
        vitals.SetData(pet);
        TxtLife.Text = $"{attr.Life:0.00}";
        TxtAttackSpeed.Text = $"{attr.AttackRate:0.00}";
        TxtPAttack.Text = $"{attr.PAttack:0.00}";
        TxtPArmor.Text = $"{attr.PArmor:0.00}";
        TxtMAttack.Text = $"{attr.MAttack:0.00}";
        TxtMArmor.Text = $"{attr.MArmor:0.00}";
        TxtFollow.Text = pet.IsFollowing ? "已跟随" : "跟随";
        txtStory.Text = pet.Data.Description;
    }
}
