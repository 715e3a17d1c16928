namespace GameUI;

public enum PetIconType { None, PetIcon, AddIcon }

/// <summary>A place in a list of the player's pets: a pet, a free place, or the lock that sells one more.</summary>
public sealed class PetIconItem : BaseLoopListItem
{
    PetInfo? petInfo;
    PetIconType petIconType;

    public Picture icon = null!, ImgFrame = null!, imgGround = null!;
    public Label level = null!;
    public Node goPet = null!, goLock = null!, isFollow = null!, isSelected = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        (petInfo, petIconType) = (data as PetInfo, data as PetIconType? ?? PetIconType.PetIcon);
        Node.Name = petIconType == PetIconType.AddIcon ? "AddGrid" : $"Pet_{index}";
        RefreshData();
    }

    public override void RefreshData()
    {
        (goPet.Active, goLock.Active) = (petInfo is not null, petIconType == PetIconType.AddIcon);
        if (petInfo is not { } pet) return;
        icon.Show(pet.Data.Icon.Content);
        ImgFrame.Show(PetIcons.FrameOf(pet));
        imgGround.ShowGroundOf(PetIcons.FrameOf(pet));
        level.Write(pet.Level);
        (isFollow.Active, isSelected.Active) =
            (pet.IsFollowing, pet == (Node.GetAbove<PetSelectDialog>()?.selectPet ?? PetInfoBoard.CurrentPetInfo));
    }

    public void OnPetIconClick()
    {
        if (petIconType == PetIconType.AddIcon) BuyGridDialog.Offer();
        if (petInfo is null) return;
        if (Node.GetAbove<PetSelectDialog>() is { } choice) choice.SetProgressesData(petInfo);
        else PetInfoBoard.SetCurrentPetInfo(petInfo);
        Node.GetAbove<PetLearnSkillBoard>()?.SetCurPetInfo(petInfo);
    }
}

/// <summary>A line of the board of the strongest pets.</summary>
public sealed class PetRankingItem : BaseLoopListItem
{
    const int Medals = 3;

    PetRankingInfo data = null!;

    public CommonPlayerIcon playerIcon = null!;
    public CommonPetIcon petIcon = null!;
    public Node imgRankIcon = null!;
    public Label labRanking = null!;

    public override void OnSetItemData(int index, object line)
    {
        base.OnSetItemData(index, line);
        data = (PetRankingInfo)line;
        RefreshData();
    }

    public override void RefreshData()
    {
        playerIcon.SetData(data.playerInfo);
        petIcon.SetData(data.petInfo);
        imgRankIcon.Active = data.Ranking <= Medals;
        labRanking.Write(data.Ranking);
    }

    public void ShowOwner() => ChatPlayerInfoDialog.Show(data.playerInfo, data.petInfo);
}
