/*
 * Lists the honors of one kind, names on tab 0 and frames on any other, with a preview of the
 * player beside them. SetData rebuilds the page from the current tab, so a change of tab goes
 * through SelectData. Each item draws its own lock and worn mark from the player's score and worn
 * IDs. Pressing a name runs Wear, which asks the server through ChangeHonor and on success has the
 * open dialog refresh its labels.
 */
namespace GameUI;

/// <summary>The names and frames that a score earns. Names are put on here, frames in the profile.</summary>
public sealed class AchieveHonorDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_AchieveHonor, [BackGround, "UI/Dialog/Achieve/AchieveHonorDialog"]);

    public LoopListContent Content = null!;
    public TabBar tabs = null!;

    /// <summary>Who wears them: the figure with its name on the one page, the face in its frame on the other.</summary>
    public Node tipName = null!, tipFrame = null!;
    public Label labHead = null!;
    public CharacterRotate figure = null!;
    public CommonPlayerIcon PlayerIcon = null!;

    bool selectName => tabs.Current == 0;

    public static AchieveHonorDialog? instance => UI.Dialog.GetBaseUI<AchieveHonorDialog>(ThisInfo.Type);

    public static void Show() => UI.Dialog.ShowUI<AchieveHonorDialog>(ThisInfo);

    public override void SetData()
    {
        tipName.Active = selectName;
        tipFrame.Active = !selectName;
        var honors = Client.Achieve.GetContent(selectName);
        Content.setData(honors);
        // Find gives null when no honor of this kind is worn.
        Content.KeepInSight(honors.Find(static honor => honor.IsWorn));
        labHead.Text = Client.Me.GetHeadName();
        PlayerIcon.SetData(Client.Me);
        // SetData runs again at each change of tab, so the hero is shown only while there is no
        // figure yet.
        if (figure.Figure == null) figure.ShowSingleHero(Client.Me.Figure);
    }

    public void SelectData(int tab)
    {
        tabs.Current = tab;
        SetData();
    }

    /// <summary>Shows that another name is worn now.</summary>
    public void RefreshInfo()
    {
        labHead.Text = Client.Me.GetHeadName();
        Content.RefreshItemData();
        figure.Perform("greet");
    }
}

public sealed class AchieveHonorItem : ListItem<AchieveData>
{
    const int FirstLargeFrame = 30;
    const float LargeFrameScale = 1.7f;

    public Label labelPre = null!, labName = null!, labScore = null!;
    public Picture imgFrame = null!, imgFace = null!;
    public Node goSelected = null!, goLock = null!, goName = null!;

    protected override string KnownAs => LayoutParts.TextOf(Info.ID);

    public override void RefreshData()
    {
        bool isName = Info.Type == AchieveType.AchieveName;
        labelPre.Text = isName ? "称号：" : "边框：";
        labName.Text = Info.Name ?? "";
        goName.Active = isName;
        imgFrame.SetShown(!isName);
        imgFace.SetShown(!isName);
        if (!isName)
        {
            imgFrame.Show(Info.Frame);
            imgFace.Show(Client.Me.Avatar.Content);
        }
        // Frames up to ID 29 keep scale 1, those from 30 on get 1.7. Names pass here too, but
        // their frame is hidden.
        imgFrame.Node.Scale = new(Info.ID < FirstLargeFrame ? 1 : LargeFrameScale);
        labScore.Write(Info.NeedScore);
        goLock.Active = !Client.Achieve.AchieveInfo.IsAchieveUnlock(Info);
        goName.SetGrey(goLock.Active);
        goSelected.Active = Info.IsWorn;
    }

    /// <summary>
    /// IsDiff is false for every frame and for the name already worn, so pressing an unlocked one
    /// of those does nothing. The dialog may be gone when the answer comes, hence the null check on
    /// instance.
    /// </summary>
    public void Wear()
    {
        if (!Client.Achieve.AchieveInfo.IsAchieveUnlock(Info)) TextTip.Show("尚未解锁该头衔");
        else if (Info.IsDiff(Client.Me))
            Client.Achieve.AchieveInfo.ChangeHonor(Info, static isDone => { if (isDone) AchieveHonorDialog.instance?.RefreshInfo(); });
    }
}
