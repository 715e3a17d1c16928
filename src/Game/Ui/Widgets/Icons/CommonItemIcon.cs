using OrvPlugin.Focus;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>An item's picture with frame, name and amount; also an entry of lists of items.</summary>
public class CommonItemIcon : BaseLoopListItem
{
    static readonly SpriteData stoneFrame = new() { AtlasName = AtlasManager.UIAtlasName, SpriteName = ItemFrame };

    /// <summary>What a portrait leaves of the margin that things have in their frame.</summary>
    const float PortraitMargin = 0.5f;

    /// <summary>The frame of common stones.</summary>
    public const string ItemFrame = "Frame_FG_RuneStone_4";

    public Picture sprIcon { get; set; } = null!;
    public Picture? sprFrame { get; set; }

    /// <summary>What lies behind the item, as it belongs to an open frame.</summary>
    public Picture? sprGround { get; set; }

    public Picture? sprMark { get; set; }
    public Picture? sprGreenPoint { get; set; }

    /// <summary>The quality of an artifact.</summary>
    public Picture? sprRating { get; set; }

    public Label? labAmount { get; set; }
    public Label? labName { get; set; }
    [NotASetting] public ItemData? data { get; private set; }

    /// <summary>Shows an item. Without a value, or with 0, the amount stays hidden; the name stands before the amount.</summary>
    public void SetItemIconData(ItemData? data, int? val = null, string topName = "")
    {
        if (data is null) return;
        SetItemData(data);
        labAmount.SetAlpha(val > 0 ? 1 : 0);
        if (val is int amount && amount > 0)
        {
            if (topName.Length == 0) labAmount.Write(amount);
            else labAmount.Write(topName + LayoutParts.TextOf(amount));
        }
        HideGreenPoint();
    }

    public void SetItemData(ItemData data)
    {
        var artifact = (data as RewardArtifact)?.Artifact;
        var frame = artifact?.Rating.Frame ?? data.ItemType switch
        {
            ItemType.RewardHero => (data as RewardHero)?.Hero?.Icon.Frame,
            ItemType.CommonStone => stoneFrame,
            _ => data.Icon.Frame,
        };
        ShowItem(data, frame);
        sprRating.Show(artifact?.Rating.Icon);
        sprRating.SetShown(artifact is { IsMat: false });
    }

    public override void OnSetItemData(int index, object obj)
    {
        base.OnSetItemData(index, obj);
        if (obj == data) return;
        ShowItem((ItemData)obj, ((ItemData)obj).Icon.Frame);
        HideGreenPoint();
    }

    // A thing lies on its frame; a portrait lies below it and reaches up to its edge.
    void Frame(bool isPortrait)
    {
        if (sprFrame == null) return;
        int frame = sprFrame.Node.SiblingIndex, icon = sprIcon.Node.SiblingIndex;
        if (icon < frame == isPortrait) return;
        sprFrame.Node.SiblingIndex = icon;
        sprIcon.Node.SiblingIndex = frame;
        sprIcon.Node.Rect!.SizeDelta *= isPortrait ? PortraitMargin : 1 / PortraitMargin;
    }

    void ShowItem(ItemData data, SpriteData? frame)
    {
        this.data = data;
        sprIcon.Show(data.Icon.Content);
        sprIcon.Cut = data.Icon.IsClip ? PictureCut.Corners : PictureCut.None;
        if (frame is not null)
        {
            sprFrame.Show(frame);
            sprGround.ShowGroundOf(frame);
        }
        Frame(isPortrait: data.Icon.IsClip);
        sprMark.Show(data.Icon.Mark);
        sprMark.SetAlpha(data.Icon.Mark is null ? 0 : 1);
        labName.Write(data.Name);
    }

    void HideGreenPoint() { if (sprGreenPoint != null) sprGreenPoint.Enabled = false; }
}

/// <summary>An entry of lists of items with their amounts.</summary>
public sealed class CommonItemAmountIcon : CommonItemIcon
{
    [NotASetting] public int amount { get; private set; }

    public override void OnSetItemData(int index, object obj)
    {
        var entry = (ItemAmount)obj;
        amount = entry.Amount;
        SetItemIconData(entry.Data, amount);
    }
}

/// <summary>Where heroes are chosen, it describes them while it is held down.</summary>
public sealed class CommonItemIconClick : CommonItemIcon, IPressable
{
    /// <summary>Shows or hides a description by its number; set by the screen that made this icon.</summary>
    [NotASetting] public Action<int, bool>? ShowDescription { get; set; }

    public void OnPress(Pointer pointer) => Describe(true);

    public void OnRelease(Pointer pointer)
    {
        pointer.IsHold = true; // or what lies behind it would be clicked
        Describe(false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!FocusManager.Ins.Enable || Get<FocusItem>() is not { } focus) return;
        focus.OnGetFocus += () => Describe(true);
        focus.OnLoseFocus += () => Describe(false);
    }

    void Describe(bool isPress) => ShowDescription?.Invoke(itemIndex, isPress);
}
