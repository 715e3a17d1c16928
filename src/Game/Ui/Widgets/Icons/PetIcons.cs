namespace GameUI;

/// <summary>A pet's picture; a click opens its page.</summary>
public sealed class CommonPetIcon : Component, IClickable
{
    public Picture imgIcon { get; set; } = null!;
    public Picture? imgFrame { get; set; }

    /// <summary>What lies behind the pet, as it belongs to the frame.</summary>
    public Picture? imgGround { get; set; }

    /// <summary>The letter of its rating.</summary>
    public Picture? imgRank { get; set; }

    public Label? txtName { get; set; }
    public Label? txtLevel { get; set; }
    public Label? txtBattlePoint { get; set; }
    [NotASetting] public PetInfo? PetInfo { get; private set; }

    public void SetData(PetInfo info)
    {
        PetInfo = info;
        SetItemData();
    }

    public void SetItemData()
    {
        if (PetInfo is not { } pet) return;
        var frame = pet.GetIcon().Frame;
        imgFrame.Show(frame);
        imgGround.ShowGroundOf(frame);
        imgIcon.Show(pet.Data.Icon.Content);
        imgRank.SetShown(pet.GetPetRating() != PetRating.None);
        if (pet.GetPetRating() != PetRating.None) imgRank.Show(ModPet.PetAtlasName, $"Rating_{pet.GetPetRating()}");
        txtName.Write(Label.Escape(pet.Data.Name)); // its owner chose it
        txtLevel.Write($"Lv.{pet.Level}");
        txtBattlePoint.Write($"评分:{pet.PetBattlePoint:#,0}");
    }

    public void OnClick(Pointer pointer)
    {
        if (PetInfo is not null) PetDetailDialog.Show(PetInfo);
    }
}
