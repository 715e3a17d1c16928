using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Shows a tip while its node is held down, or has the focus of a remote control.</summary>
public sealed class HeldTip : Component, IPressable
{
    DialogUI? tip;

    /// <summary>Opens the tip; null when there is nothing to tell.</summary>
    [NotASetting] public Func<DialogUI?>? Show { get; set; }

    public void OnPress(Pointer pointer) => Open();
    public void OnRelease(Pointer pointer) => Close();

    protected override void OnCreate()
    {
        if (!FocusManager.Ins.Enable || Get<FocusItem>() is not { } focus) return;
        focus.OnGetFocus += Open;
        focus.OnLoseFocus += Close;
    }

    protected override void OnDisable() => Close();

    void Open()
    {
        Close();
        tip = Show?.Invoke();
    }

    /// <summary>Closes the tip that it opened and nothing else.</summary>
    void Close()
    {
        var opened = tip;
        tip = null;
        if (opened != null) opened!.CloseScreen();
    }
}
