/*
 * Shows and hides a black tip through UI.Tip, which gets the same shared info both times.
 */
namespace GameUI;

/// <summary>Covers everything in black.</summary>
public sealed class BlackScreen : TipUI
{
    static readonly BaseUIInfo info = new(UIType.Tip_BlackScreen, ["UI/Tip/BlackScreen"]);

    public static void Show() => UI.Tip.ShowUI<BlackScreen>(info);
    public static void Close() => UI.Tip.CloseUI(info);
}
