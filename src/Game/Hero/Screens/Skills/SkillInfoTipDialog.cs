namespace GameUI;

/// <summary>Describes a skill, or what works on a fighter, beside the thing that is held down.</summary>
public sealed class SkillInfoTipDialog : HeldTipDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SkillInfoTip, ["UI/Dialog/Character/SkillInfoTipDialog"]);

    public Label labName = null!, labDescribe = null!;

    /// <summary>Returns what to close again.</summary>
    public static SkillInfoTipDialog? Show(BuffInfo skill, Node anchor) => Show(skill, skill.Data.Name, anchor);

    /// <summary>The same for an artifact's talent, with its quality.</summary>
    public static SkillInfoTipDialog? Show(ArtifactSkillData talent, Node anchor) => Show(talent.Skill, talent.FullName, anchor);

    static SkillInfoTipDialog? Show(BuffInfo skill, string name, Node anchor)
    {
        UI.Dialog.ShowUI<SkillInfoTipDialog>(ThisInfo, dialog => dialog.SetData(skill, name, anchor));
        return UI.Dialog.GetBaseUI<SkillInfoTipDialog>(ThisInfo.Type);
    }

    void SetData(BuffInfo info, string name, Node anchor)
    {
        labName.Text = name;
        labDescribe.Text = info.GetDescription();
        StandBeside(anchor);
    }
}

/// <summary>Describes a skill while it is held down.</summary>
public sealed class CharacterSkillInfoButton : Component
{
    SkillInfo? info;

    public void SetData(SkillInfo? skill) => info = skill;

    protected override void OnCreate() => Node.GetOrAdd<HeldTip>().Show = () => info is null ? null : SkillInfoTipDialog.Show(info, Node);
}
