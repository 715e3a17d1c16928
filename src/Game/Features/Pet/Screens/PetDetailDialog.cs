/*
 * Fills a dialog with one pet's name, rating, figure, aptitudes, gear and skills. Show opens it
 * and passes the pet to SetData, which hands the heading to RefreshName, each aptitude to its
 * PetQualityLine and the skills to RefreshSkill. It is a snapshot: nothing here listens for
 * changes, so a changed pet needs another SetData.
 */
namespace GameUI;

/// <summary>Shows all that a pet can do, whoever owns it.</summary>
public sealed class PetDetailDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_PetDetail, [BackGround, "UI/Dialog/Pet/PetDetailDialog"]) { IsOnCloseClear = true };

    public CommonHeroIcon HeroIcon { get; set; } = null!;
    public CharacterRotate figure { get; set; } = null!;
    public Picture ImgRating { get; set; } = null!;
    public Label TxtName { get; set; } = null!;
    public Label TxtLv { get; set; } = null!;
    public Label TxtGrade { get; set; } = null!;
    public Label growth { get; set; } = null!;
    public Picture ImgEquip { get; set; } = null!;
    public Picture ImgAmulet { get; set; } = null!;
    public PetQualityLine[] Qualities { get; set; } = [];

    /// <summary>The lines of its skills lie right below; more are added as they are needed.</summary>
    public Node Skills { get; set; } = null!;

    [NotASetting] public PetInfo? info { get; private set; }

    public static void Show(PetInfo pet) => UI.Dialog.ShowUI<PetDetailDialog>(ThisInfo, dialog => dialog.SetData(pet));

    /// <summary>
    /// Takes any hero, but null or one that is not a pet leaves the dialog showing what it showed
    /// before.
    /// </summary>
    public void SetData(HeroInfo? hero)
    {
        if (hero is not PetInfo pet) return;
        info = pet;
        RefreshName(pet);
        figure.ShowSingleHero(pet.Data);
        foreach (var line in Qualities) line.SetData(pet);
        growth.Write($"成长 {pet.Growth:0.##}");
        ImgEquip.Show(Client.Pet.PetEquipDatas.GetValueOrDefault(pet.EquipmentId)?.Icon);
        ImgAmulet.Show(pet.AmuletInfo?.Data.Icon);
        RefreshSkill(pet);
    }

    void RefreshName(PetInfo pet)
    {
        var rating = pet.GetPetRating();
        HeroIcon.SetData(pet);
        // An unrated pet has its picture hidden, and no sprite is looked up for it.
        ImgRating.SetShown(rating != PetRating.None);
        if (rating != PetRating.None) ImgRating.Show(ModPet.PetAtlasName, $"Rating_{rating}");
        TxtName.Write(Label.Escape(pet.Data.Name)); // its owner chose it
        TxtLv.Write($"Lv.{pet.Level}");
        TxtGrade.Write($"评分:{pet.PetBattlePoint:#,0}");
    }

    /// <summary>
    /// Lines are reused: with 4 lines and 6 skills, two copies of the first are added; a pet with 3
    /// skills then has the last three hidden. The layout must hold at least one line to copy from.
    /// </summary>
    void RefreshSkill(PetInfo pet)
    {
        while (Skills.Children.Count < pet.Skills.Count) Skills.Children[0].Copy(Skills);
        for (int i = 0; i < Skills.Children.Count; i++)
        {
            Skills.Children[i].Active = i < pet.Skills.Count;
            if (i >= pet.Skills.Count) continue;
            Skills.Children[i].Get<SkillLine>()?.SetData(pet.Skills[i],
                Client.Pet.GetPetSkillIconSpriteByData(pet.Skills[i].Data.ID), pet.GetSkillOrigin(i));
        }
    }
}

/// <summary>An attribute of a pet, with the aptitude behind it and how far that can still be raised.</summary>
public sealed class PetQualityLine : Component
{
    /// <summary>Any but the growth.</summary>
    public QualityType quality { get; set; } = QualityType.Life;

    public Label txtValue { get; set; } = null!;
    public Label txtQuality { get; set; } = null!;
    public ProgressBar process { get; set; } = null!;

    public void SetData(PetInfo pet)
    {
        var (value, most, _) = pet.GetQuality(quality);
        var attr = pet.BaseAttrBuff.Attr;
        // The attribute is found by the name of the quality, so that name must stand in
        // PrimaryAttr.Names; otherwise the index is -1 and the access throws.
        txtValue.Write($"{attr.Values[PrimaryAttr.Names.IndexOf(quality.ToString())]:0.00}");
        txtQuality.Write($"{value:0.##}/{most:0.##}");
        // The share of the maximum, such as 1200 of 1500 for 0.8; a maximum of 0 gives an empty
        // bar instead of a division by zero.
        process.Value = most > 0 ? value / most : 0;
    }
}
