/*
 * Draws the cells of pet lists and the lines of the pet ranking. OnSetItemData sorts the mixed
 * data of a list into a pet, a free place or the lock, and RefreshData shows the matching parts.
 * What a click does depends on the screen above the cell: PetSelectDialog takes the pet as its
 * choice, elsewhere it becomes the current pet of PetInfoBoard.
 */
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
        // Anything but a PetInfo gives null, so a cell that is filled again doesn't hold on to its
        // former pet.
        petInfo = data as PetInfo;
        // A PetInfo is no PetIconType, so the cast gives null and the cell counts as PetIcon.
        petIconType = data as PetIconType? ?? PetIconType.PetIcon;
        Node.Name = petIconType == PetIconType.AddIcon ? "AddGrid" : $"Pet_{index}";
        RefreshData();
    }

    public override void RefreshData()
    {
        goPet.Active = petInfo is not null;
        goLock.Active = petIconType == PetIconType.AddIcon;
        if (petInfo is not { } pet) return;
        var frame = pet.GetIcon().Frame;
        icon.Show(pet.Data.Icon.Content);
        ImgFrame.Show(frame);
        imgGround.ShowGroundOf(frame);
        level.Write(pet.Level);
        isFollow.Active = pet.IsFollowing;
        // In a PetSelectDialog its own choice is marked; without that dialog, or before it has a
        // choice, the current pet is.
        isSelected.Active = pet == (Node.GetAbove<PetSelectDialog>()?.selectPet ?? PetInfoBoard.CurrentPetInfo);
    }

    public void OnPetIconClick()
    {
        if (petIconType == PetIconType.AddIcon) BuyGridDialog.Offer();
        if (petInfo is null) return;
        if (Node.GetAbove<PetSelectDialog>() is { } choice) choice.Choose(petInfo);
        else PetInfoBoard.SetCurrentPetInfo(petInfo);
        // Comes on top of the choice above, so that the board for learning skills changes its pet
        // too.
        Node.GetAbove<PetLearnSkillBoard>()?.SetCurPetInfo(petInfo);
    }
}

/// <summary>A line of the board of the strongest pets.</summary>
public sealed class PetRankingItem : BaseRankingItem
{
    public CommonPetIcon petIcon = null!;

    PetInfo Pet => ((PetRankingInfo)data).petInfo;

    public override void RefreshData()
    {
        base.RefreshData();
        petIcon.SetData(Pet);
    }

    public override void ShowPlayer() => ChatPlayerInfoDialog.Show(data.Player, Pet);
}
