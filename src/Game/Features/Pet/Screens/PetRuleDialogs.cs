/*
 * Opens the pages that explain the rules of pets, one dialog class for each topic. Every class
 * pairs a UIType with its layout in ThisInfo, and its static Show passes that to ShowUI. They hold
 * no state and don't depend on one another.
 */
namespace GameUI;

// The rules of pets; their texts are in the layouts.

public sealed class PetInfoRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetInfoRule, [BackGround, "UI/Dialog/Pet/PetInfoRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<PetInfoRuleDialog>(ThisInfo);
}

/// <summary>
/// The class adds no behaviour, but ShowUI needs it as its type argument. A new rule dialog
/// therefore takes a class, a UIType and a layout path of its own, all three changed together.
/// </summary>
public sealed class PetWashingRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetWashingRule, [BackGround, "UI/Dialog/Pet/PetWashingRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<PetWashingRuleDialog>(ThisInfo);
}

public sealed class PetMapRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetMapRule, [BackGround, "UI/Dialog/Pet/PetMapRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<PetMapRuleDialog>(ThisInfo);
}

public sealed class PetHatchRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetHatchRule, [BackGround, "UI/Dialog/Pet/PetHatchRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<PetHatchRuleDialog>(ThisInfo);
}

public sealed class PetCultureRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetCultureRule, [BackGround, "UI/Dialog/Pet/PetCultureRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<PetCultureRuleDialog>(ThisInfo);
}

public sealed class PetEquipRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetEquipRule, [BackGround, "UI/Dialog/Pet/PetEquipRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<PetEquipRuleDialog>(ThisInfo);
}

public sealed class PetAmuletComposingRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_PetAmuletComposingRule, [BackGround, "UI/Dialog/Pet/PetAmuletComposingRuleDialog"]);

    /// <summary>
    /// No set-up action is passed, so a caller needs no amulet or pet at hand.
    /// </summary>
    public static void Show() => UI.Dialog.ShowUI<PetAmuletComposingRuleDialog>(ThisInfo);
}
