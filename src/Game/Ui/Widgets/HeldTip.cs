using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Shows a tip while its node is held down, or has the focus of a remote control.</summary>
public sealed class HeldTip : Component, IPressable
{
    DialogUI? tip;
    DelayedCall? opening;

    /// <summary>Opens the tip; null when there is nothing to tell.</summary>
    [NotASetting] public Func<DialogUI?>? Show { get; set; }

    /// <summary>How long it has to be held, for what does something else when it is clicked.</summary>
    public float delay;

    /// <summary>Whether the last press was long enough for the tip; the click that ends such a press isn't meant.</summary>
    [NotASetting] public bool HasOpened { get; private set; }

    public void OnPress(Pointer pointer)
    {
        HasOpened = false;
        if (delay > 0) opening = After(delay, Open);
        else Open();
    }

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
        HasOpened = tip is not null;
    }

    /// <summary>Closes the tip that it opened and nothing else.</summary>
    void Close()
    {
        opening?.Cancel();
        var opened = tip;
        tip = null;
        if (opened != null) opened!.CloseScreen();
    }
}
