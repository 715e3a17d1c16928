/*
 * Shows one chapter, either as a row of levels to choose from or as a notice of its days and
 * drops. Both dialogs take the chapter from TrialsMapItem.ShowTrialChapter, which their Show
 * methods set before opening them, so they should be opened through Show. TrialsLevelDialog fills
 * its scrolling row with the levels, and each TrialsLevelItem draws one and opens the battle
 * dialog for it.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>The levels of the chosen chapter, each with its chief.</summary>
public sealed class TrialsLevelDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TrialsLevel, [BackGround, "UI/Dialog/Trial/TrialsLevelDialog"]);

    public LoopListContent scrollContent = null!;
    public Label txtTitle = null!, labFightTimes = null!, labChance = null!, labAdvice = null!;
    public Picture imgPainting = null!;

    public static void Show(TrialChapter chapter)
    {
        // Must come before ShowUI, as SetData reads the chapter from there. TrialsBoard also uses
        // it to put the same card in front on the way back.
        TrialsMapItem.ShowTrialChapter = chapter;
        UI.Dialog.ShowUI<TrialsLevelDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var chapter = TrialsMapItem.ShowTrialChapter!;
        // One character to a line, so that the title runs downwards.
        txtTitle.Text = string.Join('\n', chapter.Name.ToCharArray());
        labAdvice.Text = chapter.Advice;
        labFightTimes.Text = $"{chapter.RemainPlayTimes}/{chapter.PlayLimit}";
        labChance.Text = $"{chapter.TrailDropProb}%";
        imgPainting.Image = TrialLooks.PaintingOf(chapter.TrialType);
        scrollContent.setData(chapter.Trials.Values.ToList());
        // Comes after the row has been filled. Renew runs this as well, so a refresh brings the
        // best level back into sight.
        scrollContent.KeepInSight(TrialLooks.BestLevelOf(chapter));
    }

    public override void Renew() => SetData();

    public override void ResumeUI()
    {
        base.ResumeUI();
        // Reached, for example, after the third win of a limit of 3, or when the day has changed
        // to one on which the chapter is closed.
        if (!TrialsMapItem.ShowTrialChapter!.IsPlayable) UI.Dialog.AfterChange(CloseScreen); // nothing is left to do here today
    }
}

/// <summary>A level in that row; they stand above and below in turn.</summary>
public sealed class TrialsLevelItem : ListItem<TrialInfo>
{
    public Picture bossIcon = null!;
    public Label labTitle = null!, labLevel = null!;
    public StarRow stars = null!;
    public Button medal = null!;
    public Node rtIconPos = null!, goNext = null!;

    /// <summary>How far from the middle.</summary>
    public float swing = 78;

    protected override string KnownAs => $"{Info.Data.MapID}";

    public override void RefreshData()
    {
        // Even places get +78 and odd ones -78 with the default swing.
        rtIconPos.Rect!.AnchoredPosition = new(0, itemIndex % 2 == 0 ? swing : -swing);
        labTitle.Text = Info.Data.MapName;
        labLevel.Text = $"{Info.Data.EnterLevel}级";
        stars.Value = Info.ClearRank;
        labLevel.Color = Client.Me.Level < Info.Data.EnterLevel ? new(1, 0.54f, 0.45f) : Color.White;
        // Marks the highest unlocked level within the player's reach: at player level 30, with
        // unlocked levels that ask for 20, 28 and 35, it is the one for 28. If none qualifies, the
        // chapter's first is marked.
        goNext.Active = Info == TrialLooks.BestLevelOf(Info.Data.Chapter);
        // Reads the mark just set, so it has to stay below that line. Setting it on each refresh
        // also clears it when the item is reused for another level.
        medal.Node.GetOrAdd<FocusItem>().FirstFocus = goNext.Active;
        bossIcon.Show(Info.Data.GetBossInfo()?.Icon.Content);
        bossIcon.Node.Parent!.SetGrey(!Info.Unlocked);
    }

    public void ShowGameLevelInfoDialog()
    {
        // Allows stops here with its message if the level's state forbids entry, so the battle
        // dialog doesn't open.
        if (CampaignEnterMsg.Allows(Info.GetEnterState())) GameLevelInfoDialog.Show(Info, false, -1);
    }
}

/// <summary>Tells of a chapter that can't be played today: when it can, and what it has.</summary>
public sealed class TrialsMapInfoDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TrialsMapInfo, [BackGround, "UI/Dialog/Trial/TrialsMapInfoDialog"]);

    public LoopListContent scrollContent = null!;
    public Label labTitle = null!, labDescribe = null!, labDays = null!;
    public Picture imgPainting = null!;

    public static void Show(TrialChapter chapter)
    {
        TrialsMapItem.ShowTrialChapter = chapter;
        UI.Dialog.ShowUI<TrialsMapInfoDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var chapter = TrialsMapItem.ShowTrialChapter!;
        // Tells a chapter whose wins are used up from one that is merely closed today. It stays
        // empty for a chapter without a limit, whose RemainPlayTimes is 1.
        string spent = chapter.RemainPlayTimes < 1 ? "(今日次数已用完)" : "";
        labTitle.Text = chapter.Name;
        labDays.Text = TrialLooks.DaysOf(chapter);
        labDescribe.Text = $"{chapter.Description}\n{UIData.StrColorOrange}{chapter.Advice}{UIData.StrColorEnd}{spent}";
        imgPainting.ShowPartOf(chapter);
        scrollContent.Refill(chapter.GetDisplayDropItems(), popsUp: true);
    }
}
