/*
 * Draws the entries of the three lists in HeadIconDialog. The chosen number lives in the dialog,
 * not in the entry: Choose hands the click to the dialog, which stores the number and refreshes
 * the list, and RefreshData then compares its own data with that number. An entry therefore never
 * marks itself directly.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>An entry of the lists of faces, frames and titles.</summary>
public abstract class HeadItem<T> : ListItem<T>
{
    public Node goSelectedTag = null!;

    /// <summary>Greys what the player can't wear.</summary>
    public Fade look = null!;

    protected T Data => Info;
    /// <summary>
    /// Found by climbing the nodes, so an entry works only beneath a HeadIconDialog.
    /// </summary>
    protected HeadIconDialog Dialog => Node.GetAbove<HeadIconDialog>()!;

    protected void ShowState(bool isChosen, bool canUse)
    {
        goSelectedTag.Active = isChosen;
        look.Grey = !canUse;
    }
}

public sealed class HeadIconItem : HeadItem<SpriteData>
{
    public Picture sprIcon = null!;

    public override void RefreshData()
    {
        sprIcon.Show(Data);
        ShowState(Data.ID == Dialog.selectedIconID, Data.IsValid);
    }

    public void Choose() => Dialog.ChooseAvatar(Data.ID);
}

public sealed class HeadFrameItem : HeadItem<PlayerHeadFrameInfo>
{
    public Picture sprIcon = null!;
    public CommonRedPoint redPoint = null!;

    public override void RefreshData()
    {
        CommonPlayerIcon.ShowFrame(sprIcon, Data, look.Node.Rect!.Size);
        redPoint.SetData(Data.Notify);
        // Frames are matched by the number of their icon, which is what ChooseFrame stores; titles
        // go by their own ID.
        ShowState(Data.Icon.ID == Dialog.selectedFrameID, Data.CanUse);
    }

    public void Choose()
    {
        Dialog.ChooseFrame(Data);
        Data.Readed = true;
        // A frame the player lacks can be looked at and counts as read, but only a wearable one
        // moves the focus on to the confirm button.
        if (Data.CanUse) FocusManager.Ins.GoOnTo(Dialog.objConfirm);
    }
}

public sealed class HeadTitleItem : HeadItem<PlayerHeadTitleInfo>
{
    public TitleBadge badge = null!;
    public CommonRedPoint redPoint = null!;

    public override void RefreshData()
    {
        badge.SetData(Data.Item);
        redPoint.SetData(Data.Notify);
        ShowState(Data.ID == Dialog.selectedTitleID, Data.CanUse);
    }

    public void Choose()
    {
        Dialog.ChooseTitle(Data);
        Data.Readed = true;
        if (Data.CanUse) FocusManager.Ins.GoOnTo(Dialog.objConfirm);
    }
}

/// <summary>A title's picture and name on a plaque; gone without one.</summary>
public sealed class TitleBadge : Component
{
    public Picture sprIcon = null!;
    public Label labName = null!;

    public void SetData(ItemData? title)
    {
        // HeadIconDialog passes null while a frame is described; the next title brings the badge
        // back.
        Node.Active = title is not null;
        if (title is null) return;
        sprIcon.Show(title.Icon.Content);
        labName.Text = title.Name;
    }
}
