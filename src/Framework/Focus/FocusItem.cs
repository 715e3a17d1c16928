using System.Numerics;
using Engine;

namespace OrvPlugin.Focus;

/// <summary>
/// A control that can have the focus: whatever the pointer could click now, or after some scrolling.
/// Buttons, toggles, fields, sliders and scroll views get theirs by themselves; layouts add one only to change its settings.
/// </summary>
[Needs(typeof(UiRect))]
public partial class FocusItem : Component
{
    const float GroundPart = 0.95f;
    Button? pressed;
    bool clicksLater;

    /// <summary>Has the focus whenever its screen comes up, wherever the player was before.</summary>
    public bool ForceFirstFocus { get; set; }

    /// <summary>Has the focus when its screen comes up for the first time.</summary>
    public bool FirstFocus { get; set; }

    /// <summary>Whether its list has chosen it already, so that the focus rather starts here than on the first entry.</summary>
    public bool IsChosen { get; set; }

    /// <summary>
    /// What has opened here, such as the next level. The first time that the player could see it, it has the focus, wherever he was before.
    /// </summary>
    public string News { get; set; } = "";

    /// <summary>Never has it first: the player has to go there, as to what cuts a show short.</summary>
    public bool IsAside { get; set; }

    /// <summary>Left and right lead only to those of the same row, as from one skill to the next over the portraits between them.</summary>
    public string Row { get; set; } = "";

    /// <summary>
    /// Up or down leads to the nearest of this row, or with this tag, however far aside: from a skill to the enemies, and nowhere else
    /// while none are there.
    /// </summary>
    public string RowAbove { get; set; } = "";
    public string RowBelow { get; set; } = "";

    /// <summary>
    /// The arrow back leads to where the player came from, however far aside: from a switch to the skill, and always from a window's cross.
    /// </summary>
    public bool LeadsBack { get => field || Get<FocusCancelItem>() != null; set; }

    /// <summary>What is marked and where moves are measured from; by default its own rectangle.</summary>
    public UiRect? Target { get => field == null ? Node?.Rect : field; set; }

    /// <summary>If set, the mark goes here instead.</summary>
    public UiRect? ForceFocusPos { get; set; }

    /// <summary>Moves the mark aside, in units of the target.</summary>
    public Vector2 OffsetPos { get; set; }

    /// <summary>Whether the mark is shown on it and it can be clicked.</summary>
    public bool IsShowEffect { get; set; } = true;

    /// <summary>Whether the mark glides to it; it jumps where the focus wasn't moved by the player.</summary>
    public bool UseLerpEffect { get; set; } = true;

    /// <summary>Whether it can take the focus although its picture is grey.</summary>
    public bool IgnoreGrey { get; set; }

    [NotASetting] public Action? OnLoseFocus { get; set; }
    [NotASetting] public Action? OnGetFocus { get; set; }

    /// <summary>Whether it can take the focus now; scripts can take it out.</summary>
    [NotASetting]
    public virtual bool IsActive
    {
        get => field && Get<Widget>() is not ({ Usable: false } or { Enabled: false })
            && (IgnoreGrey || Get<Visual>() is not { Grey: true }) && IsReachable;
        set;
    } = true;

    /// <summary>Whether a press would only say why nothing can be done there now.</summary>
    internal bool IsGrey => Get<Fade>() is { Grey: true };

    /// <summary>Whether it is a button that does something and costs nothing.</summary>
    internal bool IsAction => !IsAside && Node.Tag is FocusManager.MainAction or FocusManager.OtherAction;

    /// <summary>
    /// Whether it is what a whole screen lies on. It needs no mark, and gives way to any control that comes up.
    /// </summary>
    public bool IsGround
    {
        get
        {
            var size = Target!.OnScreen.Size;
            var window = World.Get<UiSystem>().WindowSize;
            return size.X >= GroundPart * window.X && size.Y >= GroundPart * window.Y;
        }
    }

    /// <summary>What the mark surrounds.</summary>
    public UiRect Marked => ForceFocusPos != null ? ForceFocusPos! : Target!;

    /// <summary>Where it is, in pixels from the window's lower left corner.</summary>
    public virtual Vector2 GetScreenPos() => Marked.ToScreen(Marked.Bounds.Center + OffsetPos);

    /// <summary>Tells it from others when its screen is made anew: in a list by the entry's place, elsewhere by name.</summary>
    public string EncodeString => PlaceInList is { } place ? $"{place}" : $"{Node.Path}/{Node.Parent?.SiblingIndex}/{Node.SiblingIndex}";

    public virtual void OnFocused()
    {
        if (FocusManager.Ins.ClickEnable) OnGetFocus?.Invoke();
        if (World.Get<UiSystem>() is { Editing.OnlyText: false } ui) ui.Editing = null;
        ScrollToIt();
    }

    public virtual void OnLostFocuse()
    {
        if (FocusManager.Ins.ClickEnable) OnLoseFocus?.Invoke();
        LetGo();
    }

    /// <summary>
    /// The confirm key went down: clicks it. A button that does something while it is held is clicked when the key goes up.
    /// </summary>
    public virtual void OnPointerDown()
    {
        if (!TakesConfirm()) return;
        if (Get<TextField>() is { } field && FocusManager.Ins.OnWrite is { } write)
        {
            write(field);
            return;
        }
        var ui = World.Get<UiSystem>();
        pressed = Get<Button>();
        clicksLater = pressed is { } button && (button.Repeat > 0 || button.Held.IsHeard);
        pressed?.OnEnter(ui.Pointer); // it shows a press only to who is on it
        pressed?.OnPress(ui.Pointer);
        if (!clicksLater) ui.Click(Node);
    }

    /// <summary>The confirm key went up.</summary>
    public virtual void OnPointerUp()
    {
        bool clicks = pressed != null && clicksLater;
        LetGo();
        if (clicks) World.Get<UiSystem>().Click(Node);
    }

    /// <summary>It went up so soon after the last time that this may be a bounce. Who taps quickly on a plus means each press.</summary>
    public virtual void OnPointerUpTooSoon() => OnPointerUp();

    /// <summary>Ends a press without a click.</summary>
    public virtual void LetGo()
    {
        var last = pressed;
        pressed = null;
        last?.OnRelease(World.Get<UiSystem>().Pointer);
        last?.OnLeave(World.Get<UiSystem>().Pointer);
    }

    /// <summary>When its screen was opened.</summary>
    internal double UpSince { get; private set; }

    protected override void OnEnable()
    {
        UpSince = Time.RealNow;
        FocusManager.Ins.Register(this);
    }

    protected override void OnDisable()
    {
        pressed = null;
        FocusManager.Ins.UnRegister(this);
    }

    internal int Level => Node.GetAbove<FocusRoot>() is { } root ? root.PriorityLevel : int.MinValue;

    /// <summary>Whether it can be clicked now; if so, the focus will come back to it.</summary>
    protected bool TakesConfirm()
    {
        if (!IsShowEffect || !FocusManager.Ins.ClickEnable || !IsActive) return false;
        FocusManager.Ins.AddFirstFocus(this);
        return true;
    }
}
