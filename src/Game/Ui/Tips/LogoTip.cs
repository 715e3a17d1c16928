namespace GameUI;

/// <summary>The game's name over the town by night. It goes by itself or at a click.</summary>
public sealed class LogoTip : TipUI
{
    static readonly BaseUIInfo info = new(UIType.Tip_Logo, ["UI/Tip/NoClickBGTip", "UI/Tip/ShowLogo"]);

    /// <summary>What follows when it is gone: the search for updates.</summary>
    [NotASetting] public Action Next { get; set; } = static () => Client.Update?.DoUpdate(null);

    public static void Show() => UI.Tip.ShowUI<LogoTip>(info);

    public override void HideItem(Action? onDone = null)
    {
        bool wasShown = State == StateEnum.Show;
        base.HideItem(onDone);
        if (wasShown) Next();
    }
}
