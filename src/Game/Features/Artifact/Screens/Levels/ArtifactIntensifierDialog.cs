/*
 * Feeds spare artifacts to the one on the board for exp and gold. The intensifier made in SetData
 * holds the chosen food in MatList and supplies the gold, the overflow and the level to come;
 * Toggle and AddAllArtifact change it, and UpdateData redraws from it. BtnIntensifier turns away
 * what can't be done, then may ask twice, about precious food and about wasted exp, before
 * DoIntensifier sends the request.
 */
namespace GameUI;

/// <summary>Feeds other artifacts to the one on the board.</summary>
public sealed class ArtifactIntensifierDialog : DialogUI
{
    /// <summary>
    /// A lower rating number is more precious, so this one is an upper bound, while the level is a
    /// lower one.
    /// </summary>
    const int PreciousRating = 2, PreciousLevel = 10;

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ArtifactIntensifier, [BackGround, "UI/Dialog/Artifact/ArtifactIntensifierDialog"]);

    List<ArtifactInfo> candidates = [];

    public LoopListContent scrollContent = null!;
    public CommonArtifactIcon targetIcon = null!;
    public Node goEmpty = null!;
    public Button butEat = null!;
    public Label txtProgress = null!;
    public CostRow txtCost = null!;
    public ProgressBar sliCurrent = null!, sliAfter = null!;

    [NotASetting] public ArtifactIntensifier intensifier { get; private set; } = null!;

    static ArtifactInfo Target => ArtifactBoard.Shown;

    public static void Show() => UI.Dialog.ShowUI<ArtifactIntensifierDialog>(ThisInfo);

    public override void SetData()
    {
        // Made here and not in Renew, so that buying more in between doesn't lose the food already
        // chosen.
        intensifier = Target.GetIntensifier();
        targetIcon.SetData(Target);
        ShowCandidates();
    }

    // The player may have bought some meanwhile.
    public override void Renew() => ShowCandidates();

    void ShowCandidates()
    {
        // Neither the target nor the main artifact may be eaten. Passing false puts materials
        // first, then the higher rating numbers, which are the less precious.
        candidates = Client.Artifact.GetInfoSortByMat(false).FindAll(static info => info != Target && !info.IsMain);
        scrollContent.Refill(candidates);
        goEmpty.Active = candidates.Count == 0;
        UpdateData();
    }

    /// <summary>Takes one as food, or gives it back.</summary>
    public void Toggle(ArtifactInfo mat)
    {
        World.Get<UiSystem>().ForgetPress(); // the second press of two would undo the first
        if (intensifier.MatList.Contains(mat)) intensifier.RemoveMat(mat);
        else if (intensifier.AddMat(mat) == ArtifactIntensifyState.ExpFull) TextTip.Show("可容纳经验值已满");
        UpdateData();
    }

    public void AddAllArtifact()
    {
        if (candidates.Count == 0) TextTip.Show("当前没有可吞噬的材料");
        intensifier.Fill(candidates);
        UpdateData();
    }

    public void BtnIntensifier()
    {
        // The order matters: the states that forbid feeding come first, so the player is asked
        // about precious food only when the request could go ahead.
        switch (intensifier.GetIntensifyState())
        {
            case ArtifactIntensifyState.AlreadyMaxLevel: TextTip.Show("当前神器需要突破后才能继续铸造"); break;
            case ArtifactIntensifyState.NoMat: TextTip.Show("尚未添加任何洗炼材料"); break;
            case ArtifactIntensifyState.NoGold: GameUIInterface.ShowNoGoldTip(); break;
            case var _ when intensifier.MatList.Exists(IsPrecious):
                NoticeTip.Show(NoticeTipData.Loss("铸造材料中包含高品质神器或10级以上神器，是否确定？", Intensify));
                break;
            default: Intensify(); break;
        }
    }

    public void ShowSources() => GetPlaceDialog.Show(Client.Artifact.MatBox);

    /// <summary>
    /// Rating 2 at level 1 is precious by its rating, and rating 3 at level 10 by its level. A
    /// material isn't, whatever its rating.
    /// </summary>
    static bool IsPrecious(ArtifactInfo mat) => !mat.Data.IsMat && (mat.Data.Rating.Rating <= PreciousRating || mat.Level >= PreciousLevel);

    // A level holds only so much, and the next one has to be opened first.
    void Intensify()
    {
        // Reached directly or after the question about precious food, so a player may have to
        // confirm both losses.
        if (!intensifier.IsWasteful) DoIntensifier();
        else NoticeTip.Show(NoticeTipData.Loss($"这一级装不下这么多，{intensifier.OverFlow}点经验会白白浪费，是否继续？", DoIntensifier));
    }

    void DoIntensifier() => intensifier.Intensify(state =>
    {
        // Any other state leaves the dialog open with its choices, so that the player can change
        // them or try again.
        if (state != ArtifactIntensifyState.OK || IsDestroyed) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        CloseScreen();
    });

    void UpdateData()
    {
        int whole = Target.Level.NowLevelMaxExp;
        // OverFlow is counted from a full level: with 100 as the whole, -30 reads 70/100 and 20
        // reads 120/100.
        txtProgress.Text = $"{whole + intensifier.OverFlow}/{whole}";
        txtCost.SetData(Client.Item.Gold, intensifier.TotalGold);
        butEat.SetGrey(intensifier.MatList.Count == 0);
        // One bar shows the progress as it is, the other what the chosen food would make of it.
        sliCurrent.Value = Target.Level.Progress;
        sliAfter.Value = intensifier.NowLevel.Progress;
        // Rows look up their mark in MatList, so they need a refresh after each change to it.
        scrollContent.RefreshItemData();
    }
}

public sealed class ArtifactBoardEatItem : ArtifactListItem
{
    public Label txtExp = null!;

    protected override bool IsChosen => Dialog.intensifier.MatList.Contains(Info);
    ArtifactIntensifierDialog Dialog => Node.GetAbove<ArtifactIntensifierDialog>()!;

    public override void Choose() => Dialog.Toggle(Info);

    public override void RefreshData()
    {
        base.RefreshData();
        txtExp.Text = $"+{Info.ExpConvert}";
    }
}
