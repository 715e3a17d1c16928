using OrvPlugin.Focus;

namespace GameUI;

/// <summary>A stall: it shows an owned mount, and stays empty for any other data.</summary>
public sealed class MountItem : BaseLoopListItem
{
    public Picture ImgIcon = null!, imgGround = null!, imgFrame = null!;
    public Node goMount = null!, SelectImage = null!, RidingImage = null!, goStarDot = null!;
    public MountStars stars = null!;

    [NotASetting] public MountInfo? ItemMountInfo { get; private set; }

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        ItemMountInfo = data as MountInfo;
        RefreshData();
    }

    public override void RefreshData()
    {
        goMount.Active = ItemMountInfo is not null;
        if (ItemMountInfo is not { } mount) return;
        ImgIcon.Show(mount.Data.Icon);
        MountCard.Paint(imgGround, imgFrame, mount.Data);
        stars.StarLayout(mount.Star);
        SelectImage.Active = mount.Data == MountsDialog.CurrentSelectItemInfo?.Data;
        RidingImage.Active = mount.IsRidden;
        goStarDot.Active = mount.CanGainStar;
    }

    /// <summary>An empty stall leads to what could stand in it.</summary>
    public void Select()
    {
        var stable = Node.GetAbove<MountsDialog>()!;
        if (ItemMountInfo is not { } mount)
        {
            MountsHandbookDialog.Show();
            return;
        }
        stable.SelectItem(mount);
        FocusManager.Ins.GoOnTo(stable.BtnRide.Node);
    }
}

/// <summary>The colors of a mount's card are those of the item that brings it.</summary>
static class MountCard
{
    static readonly string[] ColorsByRarity = ["white", "blue", "purple", "orange", "red"];

    public static void Paint(Picture ground, Picture frame, MountData kind)
    {
        string color = ColorsByRarity[kind.Rarity];
        ground.Path = $"ui/frames/card-ground-{color}";
        frame.Path = $"ui/frames/card-frame-{color}";
    }
}

/// <summary>A mount's stars, which are the children of its node. Each may have a motion with which it arrives.</summary>
public sealed class MountStars : Component
{
    int shown;

    public void StarLayout(int count)
    {
        if (count > Node.Children.Count) return;
        shown = count;
        for (int place = 0; place < Node.Children.Count; place++) Node.Children[place].Active = place < count;
    }

    public void PopLast() => Node.Children[shown - 1].Get<Motion>()!.Restart();
}
