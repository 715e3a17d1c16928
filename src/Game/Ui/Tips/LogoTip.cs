namespace GameUI;

/// <summary>The game's name over the town by night. When it goes, by itself or at a click, the game looks for updates.</summary>
public sealed class LogoTip : TipUI
{
    static readonly BaseUIInfo info = new(UIType.Tip_Logo, ["UI/Tip/NoClickBGTip", "UI/Tip/ShowLogo"]);

    public static void Show() => UI.Tip.ShowUI<LogoTip>(info);

    public override void HideItem(Action? onDone = null)
    {
        bool wasShown = State == StateEnum.Show;
        base.HideItem(onDone);
        if (wasShown) Client.Update?.DoUpdate(null);
    }
}
