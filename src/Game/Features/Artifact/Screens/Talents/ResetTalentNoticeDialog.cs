/*
 * Lets the player redraw an artifact's talents, save a draw or buy an earlier one back. The
 * artifact is read from ArtifactBoard.Shown each time, so the dialog itself keeps only the state
 * of drawing. Clicks and the automatic cycle in OnFrame both pass JudgeArtifactState before Draw;
 * a successful reply starts the flash, after which ShowDraw brings the result on screen. isDrawing
 * covers the request and the flash, and holds back other draws and saves meanwhile. Refresh
 * rebuilds talents, buttons and price, and may take locks off.
 */
namespace GameUI;

/// <summary>Draws new talents for the artifact on the board, by hand or again and again until they are good enough.</summary>
public sealed class ResetTalentNoticeDialog : DialogUI
{
    const float CycleSeconds = 3, FlashSeconds = 0.3f;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ResetTalentNotice,
        [MenuBackground, "UI/Dialog/Character/ResetTalentNoticeDialog"]);

    int rating, ratingCount;
    bool autoFlag, skipThis, isDrawing;
    float untilCycle;

    public ArtifactTalentList artifactTalentItem = null!, nsArtifactTalentItem = null!;
    public ArtifactTalentIcons[] cacheItems = [];
    public Button[] recycleBtns = [];
    public Label txtCost = null!, lockNums = null!;
    public Node goByHand = null!, stopBtn = null!, goNoDraw = null!;
    public Motion sweep = null!, flash = null!;
    public Button save = null!, draw = null!, drawOn = null!;

    static ArtifactInfo Artifact => ArtifactBoard.Shown;

    // A draw stays pending after it is saved.
    static bool HasSaved =>
        Artifact.NSkills.Count == 0 || Artifact.OpenSlots.All(static slot => Artifact.NSkills[slot] == Artifact.Skills[slot]);

    int[] Locked => artifactTalentItem.Locked;

    public static void Show(int[] locked) => UI.Dialog.ShowUI<ResetTalentNoticeDialog>(ThisInfo, dialog =>
    {
        dialog.artifactTalentItem.SetInfo(Artifact);
        // Has to follow SetInfo, which clears the locks when it gets an artifact it didn't hold
        // before. Refresh then drops them again if the player owns too few.
        dialog.artifactTalentItem.Locked = locked;
        dialog.Refresh();
    });

    public override void SetData()
    {
        SetAutoFlag(autoFlag);
        Refresh();
        Artifact.GetResetSkill(_ => { if (!IsDestroyed) Refresh(); });
    }

    public override void Renew()
    {
        // Makes a running automatic cycle due on the next frame instead of after the rest of its
        // wait.
        untilCycle = 0;
        Refresh();
    }

    public void Refresh()
    {
        // Goes first because it may take locks off, and the marks, buttons and price below are all
        // reckoned from Locked.
        artifactTalentItem.SetInfo(Artifact);
        goNoDraw.Active = Artifact.NSkills.Count == 0;
        save.SetGrey(goNoDraw.Active);
        nsArtifactTalentItem.SetShown(!goNoDraw.Active);
        nsArtifactTalentItem.Show(Artifact, Artifact.NSkills);
        // A drawn place is marked only where its talent equals the current one, so a lock set
        // after the draw doesn't appear on a talent it never kept.
        nsArtifactTalentItem.Locked = [.. Locked.Where(slot => Artifact.NSkills.ElementAtOrDefault(slot) == Artifact.Skills[slot])];
        for (int i = 0; i < cacheItems.Length; i++)
        {
            var earlier = Artifact.GetSkillByIndex(i);
            cacheItems[i].Show(Artifact, earlier);
            recycleBtns[i].SetGrey(earlier is null || Locked.Length > 0);
        }
        int free = Artifact.GetResetCount(Locked);
        draw.SetGrey(free == 0);
        drawOn.SetGrey(free == 0);
        // The price grows with the places still to be drawn: 2 of them at a ResetSkillCost of 100
        // read x200.
        txtCost.Text = $"x{free * Artifact.ResetSkillCost}/次";
        lockNums.Text = $"x{Client.Me.TalentLock.Amount}";
    }

    public void OnRefreshClick()
    {
        if (isDrawing) TextTip.Show("您点的速度太快了");
        else if (JudgeArtifactState()) Draw();
    }

    public void OnAutoRefreshClick()
    {
        int free = Artifact.GetResetCount(Locked);
        if (free > 0) SelectTalentQualityDialog.Show(free, SetRating);
        else TextTip.Show("天赋都已加锁无法洗炼");
    }

    public void Stop() => SetAutoFlag(false);

    public void OnClickBuyTalentLock()
    {
        Stop();
        BuyTalentLockDialog.Show();
    }

    public void OnSaveClick()
    {
        Stop();
        // While a draw is under way, the server would save one that the player hasn't seen.
        if (isDrawing) TextTip.Show("您点的速度太快了");
        else if (Artifact.NSkills.Count == 0) TextTip.Show("没有可保存的天赋");
        else Artifact.SaveSkill(isDone =>
        {
            if (!isDone || IsDestroyed) return;
            TextTip.Show("天赋已保存");
            Refresh();
        });
    }

    public void OnCloseClick()
    {
        Stop();
        if (HasSaved && !isDrawing) ClearAndClose();
        else NoticeTip.Show(NoticeTipData.Loss("关闭后，将维持当前属性。\n确定要关闭吗？", ClearAndClose, "关闭"));
    }

    public void RecycleTalent(int cacheIndex)
    {
        if (Artifact.GetSkillByIndex(cacheIndex) is null) TextTip.Show("还没有洗炼出的天赋可以赎回");
        else if (Locked.Length > 0) TextTip.Show("天赋已加锁无法赎回");
        else
        {
            Stop();
            // Stop prevents further cycles but can't call back a draw already sent, so the dialog
            // opens only if none is under way.
            if (!isDrawing) TalentRecycleDialog.Show(cacheIndex);
        }
    }

    // A cycle waits for the draw before it, or a wanted result could be drawn away unseen.
    protected override void OnFrame()
    {
        if (autoFlag && NoticeTip.IsAsking) Stop(); // nothing is paid for behind a question, such as the offer of locks
        // The wait runs on below zero during a draw, so an overdue cycle comes on the first frame
        // after isDrawing is cleared.
        if (!autoFlag || (untilCycle -= Time.Delta) > 0 || isDrawing) return;
        bool isMet = !skipThis && Artifact.CountDrawn(Locked, rating) >= ratingCount;
        untilCycle = CycleSeconds;
        skipThis = false;
        // A goal that is met ends the run silently; where a draw is refused, JudgeArtifactState
        // has already told the player why.
        if (!isMet && JudgeArtifactState()) Draw();
        else Stop();
    }

    void SetRating(int count, int least)
    {
        ratingCount = count;
        rating = least;
        untilCycle = 0;
        // The draw on show may already meet the new goal; without this the first cycle would stop
        // instead of drawing.
        skipThis = true;
        if (count == 0) TextTip.Show("筛选条件为空");
        else SetAutoFlag(true);
    }

    void SetAutoFlag(bool state)
    {
        autoFlag = state;
        stopBtn.Active = state;
        goByHand.Active = !state;
    }

    /// <summary>Whether a draw can be made; tells the player why not.</summary>
    bool JudgeArtifactState()
    {
        switch (Artifact.GetResetSkillStatus(Locked))
        {
            case ArtifactResetSkillStatus.OK: return true;
            case ArtifactResetSkillStatus.IsMat: TextTip.Show("材料神器无法洗炼"); break;
            case ArtifactResetSkillStatus.AllLocked: TextTip.Show("天赋已加锁无法洗炼"); break;
            case ArtifactResetSkillStatus.NoGold: GameUIInterface.ShowNoGoldTip(); break;
            case ArtifactResetSkillStatus.NoLock: ArtifactTalentList.OfferLocks(); break;
        }
        return false;
    }

    void Draw()
    {
        isDrawing = true;
        sweep.Restart();
        Artifact.ResetSkill(Locked, isDone =>
        {
            if (IsDestroyed) return;
            // Success keeps this set until ShowDraw, so nothing is drawn or saved during the
            // flash; failure frees it at once, as no ShowDraw will follow.
            isDrawing = isDone;
            if (!isDone) return;
            flash.Restart();
            After(FlashSeconds, ShowDraw);
        });
    }

    void ShowDraw()
    {
        isDrawing = false;
        if (Client.Me.TalentLock.Amount < Locked.Length) Stop(); // the locks come off now, and what they kept must not be drawn away
        Refresh();
    }

    void ClearAndClose()
    {
        Artifact.ClearSkill(null);
        CloseScreen();
    }
}
