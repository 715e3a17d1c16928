namespace GameUI;

/// <summary>Shows all that an artifact can do, whoever owns it.</summary>
public sealed class ArtifactDetailsDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ArtifactDetails,
        [BackGround, "UI/Dialog/Artifact/ArtifactDetailsDialog"]) { IsOnCloseClear = true };

    public CommonArtifactIcon ArtifactIcon { get; set; } = null!;
    public ArtifactShowRotate model { get; set; } = null!;
    public SkillLine skillItem { get; set; } = null!;

    /// <summary>How long the skill takes to come back.</summary>
    public Label txtCDTime { get; set; } = null!;

    public Label txtAttr { get; set; } = null!;

    /// <summary>A line for each talent.</summary>
    public SkillLine[] Talent { get; set; } = [];

    [NotASetting] public ArtifactInfo? info { get; private set; }

    public static void Show(ArtifactInfo artifactInfo) =>
        UI.Dialog.ShowUI<ArtifactDetailsDialog>(ThisInfo, dialog => dialog.SetData(artifactInfo));

    public void SetData(ArtifactInfo? info)
    {
        if (info is null) return;
        this.info = info;
        ArtifactIcon.SetData(info);
        if (!info.Data.IsMat) model.Show(info.Data); // those that only feed others have no figure
        skillItem.SetData(info.MainSkill, info.MainSkill.Rating?.SkillFrame);
        txtCDTime.Write($"冷却时间：{info.MainSkill.CDTime:0.##}秒");
        txtAttr.Write(info.GetAttrDesc(""));
        for (int slot = 0; slot < Talent.Length; slot++) ArtifactTalentItem.Show(Talent[slot], info, slot, info.Skills);
    }
}
