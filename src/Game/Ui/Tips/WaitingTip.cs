namespace GameUI;

/// <summary>Says that something is under way, until it is closed; meanwhile nothing can be clicked.</summary>
public sealed class WaitingTip : TipUI
{
    static readonly BaseUIInfo info = new(UIType.Tip_Waiting, ["UI/Tip/WaitingTip"]);

    public Label labText { get; set; } = null!;

    /// <summary>What the text stands on; it goes without one.</summary>
    public Node Strip { get; set; } = null!;

    /// <summary>Brings the mark to light when the wait is long.</summary>
    public TimedMotion Dawn { get; set; } = null!;

    /// <summary>Whether the player waits for something.</summary>
    public static bool IsShown => UI.Tip.GetBaseUI(info.Type) is { State: StateEnum.Show };

    public static void Show(string tipText) => Show<WaitingTip>(info, tip => tip.SetTip(tipText));
    public static void Close() => UI.Tip.CloseUI(info);

    public void SetTip(string tip)
    {
        labText.Text = tip;
        Strip.Active = tip != "";
    }

    // A loading screen says enough.
    protected override void OnFrame()
    {
        if (UI.Load.CurrentLoad == UIType.Load_LoadingBar) Dawn.Restart();
    }
}
