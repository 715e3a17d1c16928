using Engine;

namespace OrvPlugin.Focus;

/// <summary>Moves one focus from control to control, for players with a remote control or the arrow keys.</summary>
public sealed class FocusManager : Component
{
    static FocusManager? ins;

    /// <summary>The one of this run, made when it is first asked for.</summary>
    public static FocusManager Ins => ins != null ? ins : ins = new Node("FocusManager(AUTO)", World.Current.Kept).Add<FocusManager>();

    /// <summary>Whether there is a focus at all.</summary>
    [NotASetting] public bool Enable { get; set; }

    /// <summary>Whether the focused control can be clicked.</summary>
    [NotASetting] public bool ClickEnable { get; set; }

    [NotASetting] public Action? OnLoseFocus { get; set; }
    [NotASetting] public Action<FocusItem>? OnGetFocus { get; set; }
    public FocusItem? CurrentFocusItem => throw new NotImplementedException();

    public void Focus(FocusItem? item) => throw new NotImplementedException();

    /// <summary>The same a few frames later, unless another screen has the focus by then.</summary>
    public void FocusDelayed(FocusItem? item) => throw new NotImplementedException();
}
