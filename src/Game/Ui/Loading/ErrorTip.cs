namespace GameUI;

/// <summary>A message in place of a login or loading screen. Its button leads on; where to is up to the caller.</summary>
public sealed class ErrorTip : LoadUI
{
    static readonly BaseUIInfo info = new(UIType.Load_ExitTip, ["UI/Load/ErrorTip"]);
    Action? action;

    public Label txtTip { get; set; } = null!;
    public Label txtButton { get; set; } = null!;

    public static void Show(string tipText, string buttonText, Action? action) =>
        UI.Load.ShowUI<ErrorTip>(info, tip => tip.SetData(tipText, buttonText, action));

    public void SetData(string tipText, string buttonText, Action? action)
    {
        txtTip.Text = tipText;
        txtButton.Text = buttonText;
        this.action = action;
    }

    public void LoadAction() => action?.Invoke();
}
