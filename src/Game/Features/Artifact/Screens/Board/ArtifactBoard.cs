/*
 * Shows one of the player's artifacts in full beside a list of the usable ones, and opens the
 * dialogs that change it. The choice is held by UI.Dialog in a Memory, not by the board, so those
 * dialogs read it through the static Shown. UpdateInfo stores a choice and fills the widgets from
 * it; SetData and Renew go through it too, then refill the list. ArtifactName is the way in from
 * the main screen.
 */
namespace GameUI;

/// <summary>The player's artifacts, one of them on its dais, and the way to all that makes it grow.</summary>
public sealed class ArtifactBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Artifact, [MenuBackground, "UI/Dialog/Artifact/ArtifactBoard"]) { SortIndex = 0 };

    public Label txtArtifactName = null!, txtStory = null!, txtAttribute = null!, txtTaltentLockNum = null!, txtBtnIntensifier = null!;
    public RunningNumber txtBattlePoint = null!;
    public LevelBar level = null!;
    public Picture imgArtifactRating = null!;
    public Node goActiveTag = null!, goShown = null!, goEmpty = null!, goCanBreach = null!, goNoneActive = null!;
    public LoopListContent contentMyArtifacts = null!;
    public ArtifactSkillItem skillItem = null!;
    public ArtifactTalentList talentItems = null!;
    public ArtifactShowRotate rotate = null!;
    public Button btnSetMain = null!, btnGrow = null!;

    /// <summary>The one that was chosen last, as long as the player has it; else the main one or the highest; or null.</summary>
    public static ArtifactInfo? currentArtifact
    {
        // The kept artifact has to match what GetInfo finds now under its kind and index. One that
        // was taken away gives way to the first of GetUsable, which is kept in its turn.
        get => Kept.shown is { } shown && Client.Artifact.GetInfo(shown.Data.ID, shown.Index) == shown
            ? shown : Kept.shown = Client.Artifact.GetUsable().FirstOrDefault();
        private set => Kept.shown = value;
    }

    /// <summary>What the board's buttons and dialogs work on; without an artifact there is no way to them.</summary>
    public static ArtifactInfo Shown => currentArtifact!;

    /// <summary>What to do with the shown one: to let it grow, or else to take it along.</summary>
    public Node NextStep => Shown.GetBreachStatus() == ArtifactBreachStatus.TopLevel ? btnSetMain.Node : btnGrow.Node;

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show()
    {
        if (!FeatureDoor.IsOpen(Client.Artifact.GetFunc())) return;
        // Forgetting the last choice makes the getter start again from the first usable artifact
        // each time the board is opened this way.
        currentArtifact = null;
        UI.Dialog.ShowUI<ArtifactBoard>(ThisInfo);
    }

    public override void SetData()
    {
        UpdateInfo(currentArtifact);
        contentMyArtifacts.Refill(Client.Artifact.GetUsable(), currentArtifact);
    }

    public override void Renew() => SetData();

    public void UpdateInfo(ArtifactInfo? info)
    {
        // Stored before the rows are refreshed below, because each row compares itself with
        // currentArtifact to show its mark.
        currentArtifact = info;
        goShown.Active = info is not null;
        goEmpty.Active = info is null;
        // Without an artifact the other widgets keep their old content, hidden behind the empty
        // view.
        if (info is null) return;
        UpdateBaseInfo(info);
        skillItem.SetInfo(info);
        talentItems.SetInfo(info);
        contentMyArtifacts.RefreshItemData();
        UpdateLockInfo();
    }

    /// <summary>
    /// Shows the locks that are still free: with 5 owned and 2 talents locked it reads x3.
    /// UpdateInfo calls it last, since it counts what talentItems holds locked.
    /// </summary>
    public void UpdateLockInfo() => txtTaltentLockNum.Text = $"x{Client.Me.TalentLock.Amount - talentItems.Locked.Length}";

    public void BtnSetMain()
    {
        if (Shown.IsMain) TextTip.Show("当前神器已激活");
        else Shown.SetMain(isDone =>
        {
            if (IsDestroyed) return;
            // Runs after a failure too. It takes currentArtifact anew, as the player may have
            // chosen another while the request was under way; the effect and sound are for a
            // success only.
            UpdateInfo(currentArtifact);
            if (!isDone) return;
            rotate.figure.ShowEffect("effects/Rising");
            AudioController.Instance?.SetAudio(AudioName.Audio_Equipment);
        });
    }

    /// <summary>
    /// Room for exp leads to feeding. With the exp full, the top level gets only a tip, and a lower
    /// level leads to breaking through.
    /// </summary>
    public void BtnIntensify()
    {
        if (!Shown.Level.IsMaxExp) ArtifactIntensifierDialog.Show();
        else if (Shown.GetBreachStatus() == ArtifactBreachStatus.TopLevel) TextTip.Show("神器已强化至满级，无法继续铸造");
        else ArtifactBreachDialog.Show();
    }

    public void BtnDiscardedTalents()
    {
        // Kept in a local, so that the talents shown belong to the artifact that was asked about,
        // even if another is chosen before the answer.
        var artifact = Shown;
        artifact.GetReuseSkill(isDone =>
        {
            if (isDone && !IsDestroyed) DiscardedTalentDialog.Show(new ArtifactTalents(artifact));
        });
    }

    public void BtnResetSkill() => ResetTalentNoticeDialog.Show(talentItems.Locked);
    public void ArtifactChangeSkill() => ArtifactChangeSkillDialog.Show();
    /// <summary>
    /// The main artifact is the origin. If it is also the shown one, the target stays empty, so the
    /// same artifact doesn't fill both sides.
    /// </summary>
    public void ArtifactInherit() => ArtifactInheritDialog.Show(Client.Me.Artifact, Shown.IsMain ? null : Shown);
    public void BtnShowRule() => ArtifactRuleDialog.Show();
    public void BtnShowBuyTalentLock() => BuyTalentLockDialog.Show();
    public void ShowSources() => LeadToBox();

    /// <summary>To a box with an artifact in the bag, or else to where there are some.</summary>
    public static void LeadToBox()
    {
        var box = Client.Artifact.ArtifactBox;
        if (box.NowAmount > 0) PackageBoard.Show(ItemClass.All, box.MyInfo);
        else GetPlaceDialog.Show(box);
    }

    public override void HideUI()
    {
        base.HideUI();
        // Growth on this board can change the main artifact's power, so it is synced on leaving,
        // but not if the client isn't initialised or there is no main artifact.
        if (Client.IsInited) Client.Me.Artifact?.SyncBattlePower(null);
    }

    void UpdateBaseInfo(ArtifactInfo info)
    {
        txtArtifactName.Text = info.Data.Name;
        txtStory.Text = info.Data.Description;
        txtAttribute.Text = info.GetAttrDesc("");
        txtBattlePoint.Show(info.GetBattlePoint(), run: true);
        level.Show(info.Level, run: false);
        imgArtifactRating.Show(info.Data.Rating.Icon);
        goActiveTag.Active = info.IsMain;
        goCanBreach.Active = info.CanBreach;
        goNoneActive.Active = Client.Me.Artifact is null;
        btnSetMain.SetGrey(info.IsMain);
        bool isGrown = info.GetBreachStatus() == ArtifactBreachStatus.TopLevel;
        btnGrow.SetGrey(isGrown);
        // The top level is asked first; otherwise an artifact at the top with full exp would be
        // labelled for a breakthrough.
        txtBtnIntensifier.Text = isGrown ? "已满级" : info.Level.IsMaxExp ? "突破" : "吞噬";
        rotate.Show(info.Data);
    }

    sealed class Memory
    {
        public ArtifactInfo? shown;
    }
}

/// <summary>The artifacts' button on the main screen.</summary>
public sealed class ArtifactName : WatchedEntry
{
    protected override bool IsWaiting => Client.Artifact.IsWaiting;

    public override SystemFunc? GetSystemFunc() => Client.Artifact.GetFunc();

    public override void Show()
    {
        // Counts materials as well, so a player who owns nothing else still gets the board, with
        // its empty view.
        if (Client.Artifact.GetInfoSortByLevel(0).Count > 0)
        {
            ArtifactBoard.Show();
            return;
        }
        TextTip.Show("当前未获得神器");
        ArtifactBoard.LeadToBox();
    }
}

public sealed class ArtifactRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ArtifactRule, [BackGround, "UI/Dialog/Artifact/ArtifactRuleDialog"]);

    protected override string FuncName => "Artifact";

    public static void Show() => UI.Dialog.ShowUI<ArtifactRuleDialog>(ThisInfo);
}
