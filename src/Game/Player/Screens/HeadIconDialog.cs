/*
 * Keeps the choice of face, frame and title apart from what the player wears until Client.Me is
 * asked to change it. A click in a list calls ChooseAvatar, ChooseFrame or ChooseTitle, which
 * store the number and refresh the list so that its entries mark themselves anew. A face is
 * requested right there; BtnOk requests a frame or title, depending on the open page in headType.
 */
namespace GameUI;

public enum DecorateType { HeadIcon, HeadFrame, HeadTitle }

/// <summary>Lets the player choose a face, a frame and a title. A face is put on at once, the others with the button.</summary>
public sealed class HeadIconDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_HeadIcon, [BackGround, "UI/Dialog/Player/HeadIconDialog"]);

    /// <summary>One for each <see cref="DecorateType"/>.</summary>
    public Node[] pages = [];

    public LoopListContent loopListIcon = null!, loopListFrame = null!, loopListTitle = null!;
    public CommonRedPoint headIconRedPoint = null!, frameRedPoint = null!, titleRedPoint = null!;
    public Node objInfo = null!, objConfirm = null!, cancelSelected = null!;
    public Label titleText = null!, txtAttr = null!, txtCollectAttr = null!, txtGetWay = null!, txtRobTip = null!;

    /// <summary>How the choice would look.</summary>
    public Picture ImgFace = null!, ImgHeadIcon = null!;
    public TitleBadge ImgHeadTitle = null!;

    /// <summary>
    /// The open page. SetData doesn't reset it, so filling the dialog again returns to the same
    /// page.
    /// </summary>
    DecorateType headType;
    /// <summary>
    /// The chosen title, or null for none. BtnOk reads it only on the title page, and opening that
    /// page sets it through ChooseTitle or CancelTitle.
    /// </summary>
    PlayerHeadTitleInfo? titleInfo;

    /// <summary>
    /// The list entries compare themselves with these numbers, so a change shows only after
    /// RefreshItemData.
    /// </summary>
    [NotASetting] public int selectedIconID { get; private set; }
    [NotASetting] public int selectedFrameID { get; private set; }
    [NotASetting] public int selectedTitleID { get; private set; }

    static MeInfo Me => Client.Me;

    public static void Show(string title) => UI.Dialog.ShowUI<HeadIconDialog>(ThisInfo, dialog => dialog.titleText.Text = title);

    public override void SetData()
    {
        // Starts from what is worn, so a choice that was not confirmed is dropped.
        selectedIconID = Me.AvatarID;
        selectedFrameID = Me.FrameID;
        selectedTitleID = Me.TitleID;
        headIconRedPoint.SetData(Client.Player.NewIconNotify);
        frameRedPoint.SetData(Client.Player.NewFrameNotify);
        titleRedPoint.SetData(Client.Player.NewTitleNotify);
        ImgFace.Show(Me.Avatar.Content);
        ShowPage();
    }

    public void SetHeadIconData()
    {
        ChangeToggle(DecorateType.HeadIcon);
        loopListIcon.setData(Client.Player.GetAvailableAvatars());
        loopListIcon.KeepInSight(Client.Icon[selectedIconID]);
    }

    public void SetHeadFrameData()
    {
        ChangeToggle(DecorateType.HeadFrame);
        loopListFrame.setData(Client.Player.GetHeadFrameList());
        // Without a frame of that number the list still shows, but the description and preview
        // stay as they were.
        if (Client.Player.GetPlayerHeadFrameInfo(selectedFrameID) is not { } frame) return;
        loopListFrame.KeepInSight(frame);
        ChooseFrame(frame);
    }

    public void SetHeadTitleData()
    {
        ChangeToggle(DecorateType.HeadTitle);
        loopListTitle.setData(Client.Player.GetHeadTitleList());
        // A number missing from TitleDic gives null here and leads to CancelTitle below, which
        // sets the number to 0.
        loopListTitle.KeepInSight(Client.Player.TitleDic.GetValueOrDefault(selectedTitleID));
        if (Client.Player.TitleDic.TryGetValue(selectedTitleID, out var title)) ChooseTitle(title);
        else CancelTitle();
    }

    /// <summary>Faces have the numbers of their heroes.</summary>
    public void ChooseAvatar(int iconID)
    {
        if (iconID == Me.AvatarID) return;
        if (Me.GetMyHero(iconID) is null)
        {
            TextTip.Show("未获得此英雄");
            return;
        }
        // The mark moves before the answer comes; if the change fails, it goes back to the face
        // still worn.
        MarkAvatar(iconID);
        Me.ChangeAvatar(iconID, isDone =>
        {
            if (isDone) CloseScreen();
            else if (!IsDestroyed) MarkAvatar(Me.AvatarID);
        });
    }

    public void ChooseFrame(PlayerHeadFrameInfo frame)
    {
        selectedFrameID = frame.Icon.ID;
        loopListFrame.RefreshItemData();
        // A frame has no bonus for collecting, and the null title hides the title badge in the
        // preview.
        Describe(frame.GetAttrText, HeadDecoration.NoBonus, frame.UnlockTip, frame, null);
    }

    public void ChooseTitle(PlayerHeadTitleInfo title)
    {
        MarkTitle(title);
        // The preview pairs the title with the frame being worn, not with one chosen on the frame
        // page but never confirmed.
        Describe(title.GetAttrText, title.GetCollectAttrText, title.UnlockTip, Client.Player.GetWornFrame(Me), title);
    }

    public void CancelTitle()
    {
        MarkTitle(null);
        Describe(HeadDecoration.NoBonus, HeadDecoration.NoBonus, "无获得途径", Client.Player.GetWornFrame(Me), null);
    }

    public void BtnOk()
    {
        // Only the choice of the open page is sent, and an unchanged one just closes the dialog.
        // Without a title titleInfo is null and passes the check for CanUse: with title 5 worn and
        // none chosen, 0 differs from 5 and ChangeTitle gets 0.
        if (headType == DecorateType.HeadFrame && selectedFrameID != Me.FrameID) WearFrame();
        else if (headType == DecorateType.HeadTitle && titleInfo is { CanUse: false }) TextTip.Show("称号未获得");
        else if (headType == DecorateType.HeadTitle && selectedTitleID != Me.TitleID) Me.ChangeTitle(selectedTitleID, CloseIfDone);
        else CloseScreen();
    }

    void ShowPage()
    {
        if (headType == DecorateType.HeadFrame) SetHeadFrameData();
        else if (headType == DecorateType.HeadTitle) SetHeadTitleData();
        else SetHeadIconData();
    }

    void WearFrame()
    {
        if (Client.Player.GetPlayerHeadFrameInfo(selectedFrameID) is not { } frame) return;
        if (frame.CanUse) Me.ChangeFrame(selectedFrameID, CloseIfDone);
        else TextTip.Show(frame.UnlockTip);
    }

    void CloseIfDone(bool isDone)
    {
        // After a failure the dialog stays open with the choice kept, so the player can try again.
        if (isDone) CloseScreen();
    }

    void ChangeToggle(DecorateType type)
    {
        headType = type;
        // The nodes in pages must stand in the order of the enum: face 0, frame 1, title 2.
        for (int page = 0; page < pages.Length; page++) pages[page].Active = page == (int)type;
        // A face is requested by the click itself, so its page needs neither description nor
        // button.
        objInfo.Active = objConfirm.Active = type != DecorateType.HeadIcon;
    }

    void MarkAvatar(int iconID)
    {
        selectedIconID = iconID;
        loopListIcon.RefreshItemData();
    }

    void MarkTitle(PlayerHeadTitleInfo? title)
    {
        titleInfo = title;
        selectedTitleID = title?.ID ?? 0;
        cancelSelected.Active = title is null;
        loopListTitle.RefreshItemData();
    }

    void Describe(string bonus, string collected, string source, PlayerHeadFrameInfo? frame, PlayerHeadTitleInfo? title)
    {
        txtAttr.Text = bonus;
        txtCollectAttr.Text = collected;
        txtGetWay.Text = source;
        // Without a title the type is null, which equals no item type, so the tip hides.
        txtRobTip.SetShown(title?.Item.ItemType == ItemType.PlayerHeadTitleRob);
        ImgHeadTitle.SetData(title?.Item);
        // A null frame leaves the former one in the preview. The size passed on is that of the
        // face's parent, not of the face.
        if (frame is not null) CommonPlayerIcon.ShowFrame(ImgHeadIcon, frame, ImgFace.Node.Parent!.Rect!.Size);
    }
}
