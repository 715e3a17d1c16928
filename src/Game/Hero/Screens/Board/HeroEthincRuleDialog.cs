namespace GameUI;

/// <summary>Tells which race has the upper hand over which.</summary>
public sealed class HeroEthincRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_HeroEthincRule, [BackGround, "UI/Dialog/HeroList/HeroEthincRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<HeroEthincRuleDialog>(ThisInfo);
}
