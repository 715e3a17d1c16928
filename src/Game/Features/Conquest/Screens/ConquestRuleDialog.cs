/*
 * Opens the rule dialog with the conquest's own layout and function name, leaving the rest to
 * RuleDialog.
 */
namespace GameUI;

public sealed class ConquestRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ConquestRule, [BackGround, "UI/Dialog/Conquest/ConquestRuleDialog"]);

    protected override string FuncName => "Conquest";

    public static void Show() => UI.Dialog.ShowUI<ConquestRuleDialog>(ThisInfo);
}
