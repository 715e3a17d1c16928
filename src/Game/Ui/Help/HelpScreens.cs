namespace GameUI;

/// <summary>A finger alone, at a fixed place.</summary>
public sealed class HelpFingerTip : HelpUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Help_FingerTip, ["UI/Help/HelpFingerTip"]);

    HelpParams param = null!;

    public UiRect traContent = null!;

    public static void Show(HelpParams param) => UI.Help.ShowUI<HelpFingerTip>(ThisInfo, tip => tip.UpdateParam(param));

    public void UpdateParam(HelpParams step) => param = step;

    public override void SetData()
    {
        traContent.Pivot = param.ShowAnchor;
        traContent.Node.Position = param.ShowPosition;
    }
}

/// <summary>Keeps all presses from the screens below, while something is shown that has to run to its end.</summary>
public sealed class HelpShield : HelpUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Help_Sheild, ["UI/Help/HelpShield"]);

    public static void Show() => UI.Help.ShowUI<HelpShield>(ThisInfo);

    /// <summary>Closes whatever help is shown by now.</summary>
    public static void Close() => UI.Help.CloseUI();
}
