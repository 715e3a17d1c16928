namespace GameUI;

/// <summary>Describes a skill, or what works on a fighter, beside the thing that is held down.</summary>
public sealed class SkillInfoTipDialog : HeldTipDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SkillInfoTip, ["UI/Dialog/Character/SkillInfoTipDialog"]);

    public Label labName = null!, labDescribe = null!;

    /// <summary>Returns what to close again.</summary>
    public static SkillInfoTipDialog? Show(BuffInfo ShowSkillInfo, Node anchor)
    {
        UI.Dialog.ShowUI<SkillInfoTipDialog>(ThisInfo, dialog => dialog.SetData(ShowSkillInfo, anchor));
        return UI.Dialog.GetBaseUI<SkillInfoTipDialog>(ThisInfo.Type);
    }

    public void SetData(BuffInfo info, Node anchor)
    {
        labName.Text = info.Data.Name;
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
