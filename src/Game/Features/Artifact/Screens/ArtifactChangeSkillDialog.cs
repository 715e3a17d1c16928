/*
 * Offers the artifact on the board the main skills of the other kinds, and sends the chosen one
 * on. SetData builds the list; a press on a row sets Picked through
 * ArtifactChangeSkillItem.Choose, and its setter refreshes the rows and the button. OnConfirm asks
 * WhyNot again and closes the screen only once the change is reported done.
 */
namespace GameUI;

/// <summary>Teaches the artifact on the board the skill of another kind.</summary>
public sealed class ArtifactChangeSkillDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ArtifactChangeSkill, [BackGround, "UI/Dialog/Artifact/ArtifactChangeSkillDialog"]);

    public ArtifactSkillItem nowSkill = null!;
    public LoopListContent skills = null!;
    public CostRow cost = null!;
    public ArtifactShowRotate model = null!;
    public Button change = null!;

    [NotASetting]
    public ArtifactSkillInfo? Picked
    {
        get;
        set
        {
            field = value;
            skills.RefreshItemData();
            change.SetGrey(WhyNot is not null);
        }
    }

    /// <summary>
    /// Null means that the change may go ahead. A missing choice is named before missing tickets,
    /// so OnConfirm can rely on Picked when there is no refusal.
    /// </summary>
    string? WhyNot =>
        Picked is null ? "请先选择要更换的技能"
        : Ticket.NowAmount < Artifact.Data.Rating.ChangeSkillCost ? $"{Ticket.Name}不足，可通过活动获取" : null;

    static ArtifactInfo Artifact => ArtifactBoard.Shown;
    static ItemData Ticket => Client.Artifact.ChangeSkillTicket;

    public static void Show() => UI.Dialog.ShowUI<ArtifactChangeSkillDialog>(ThisInfo);

    public override void SetData()
    {
        // Except works on sets: kinds that share a main skill give one row, and the artifact's
        // present skill gives none.
        var others = Client.Artifact.Datas.Values.Where(static kind => !kind.IsMat).Select(static kind => kind.MainSkillID)
            .Except([Artifact.MainSkill.Data.ID]);
        nowSkill.SetInfo(Artifact);
        model.Show(Artifact.Data);
        var offered = others.Select(static id => new ArtifactSkillInfo(id, Artifact.Data.Rating, Artifact.Level)).ToList();
        // Each call makes new skill objects, so the earlier pick is found again by its ID; if it
        // is no longer offered, the pick becomes null.
        var picked = offered.Find(skill => skill.Data.ID == Picked?.Data.ID);
        skills.Refill(offered, picked, popsUp: true);
        Picked = picked;
        cost.SetData(Ticket, Artifact.Data.Rating.ChangeSkillCost);
    }

    public override void Renew() => SetData();

    public void OnConfirm()
    {
        if (WhyNot is { } refusal) TextTip.Show(refusal);
        else Artifact.ChangeSkill(Picked!.Data.ID, isDone => { if (isDone && !IsDestroyed) CloseScreen(); });
    }
}

public sealed class ArtifactChangeSkillItem : BaseLoopListItem
{
    ArtifactSkillInfo skill = null!;

    public ArtifactSkillItem skillItem = null!;
    public Node goSelected = null!;

    ArtifactChangeSkillDialog Dialog => Node.GetAbove<ArtifactChangeSkillDialog>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        skillItem.SetInfo(skill = (ArtifactSkillInfo)data);
        RefreshData();
    }

    public override void RefreshData() => goSelected.Active = Dialog.Picked == skill;

    public void Choose() => Dialog.Picked = skill;
}
