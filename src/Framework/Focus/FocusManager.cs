using Engine;

namespace OrvPlugin.Focus;

/// <summary>
/// Moves one focus from control to control, for players with a remote control, the arrow keys or a game pad.
/// While it is switched off it does nothing at all.
/// </summary>
public sealed partial class FocusManager : Component
{
    const float SecondsToSee = 0.35f;
    FocusInputListener keys = null!;
    FocusItem? current, confirmed;
    FocusStep lastStep;
    double pressedAt = double.MinValue, confirmedAt = double.MinValue, markedAt;
    double takenAt = double.MinValue; // elsewhere, without the player

    /// <summary>The one of this run, made when it is first asked for.</summary>
    public static FocusManager Ins => field.OrNull()
        ?? (field = new Node("FocusManager(AUTO)", World.Current.Kept).Add<FocusManager>(static made => made.Enabled = false));

    /// <summary>Whether there is a focus at all.</summary>
    [NotASetting] public bool Enable { get => Enabled; set => Enabled = value; }

    /// <summary>Whether controls can be clicked and hear that they get or lose the focus.</summary>
    [NotASetting] public bool ClickEnable { get; set; }

    /// <summary>Called when no control has the focus any more.</summary>
    [NotASetting] public Action? OnLoseFocus { get; set; }

    /// <summary>Called with the control that got the focus.</summary>
    [NotASetting] public Action<FocusItem>? OnGetFocus { get; set; }

    /// <summary>Called when the back key has found nothing to click.</summary>
    [NotASetting] public Action? OnBack { get; set; }

    /// <summary>Lets the player write in a field; without it the field takes what a keyboard writes.</summary>
    [NotASetting] public Action<TextField>? OnWrite { get; set; }

    /// <summary>What the back, home and menu keys click, in the order in which they came up.</summary>
    public List<FocusCancelItem> CancelItems { get; } = [];
    public List<FocusHomeItem> HomeItems { get; } = [];
    public List<FocusMenuItem> MenuItems { get; } = [];

    /// <summary>The control that has the focus, or null.</summary>
    public FocusItem? CurrentFocusItem => current.OrNull();

    /// <summary>How the player got to it, which says where the arrow back leads; null without a focus.</summary>
    public FocusStep? Step => CurrentFocusItem is not { } now ? null : lastStep.At == now ? lastStep : new(now);

    /// <summary>Gives the focus to a control, where it stays as if the player had moved it there, or takes it from all.</summary>
    public void Focus(FocusItem? item)
    {
        cause = item == null ? Cause.Start : Cause.Player;
        takenAt = double.MinValue;
        lastStep = item == null ? default : new(item, CurrentFocusItem);
        Mark(item);
    }

    void Mark(FocusItem? item)
    {
        if (ReferenceEquals(item, current)) return;
        var last = CurrentFocusItem;
        current = item;
        markedAt = Time.RealNow;
        last?.OnLostFocuse();
        item?.OnFocused();
        if (item == null) OnLoseFocus?.Invoke();
        else OnGetFocus?.Invoke(item);
    }

    /// <summary>
    /// The same a few frames later, unless it can't be reached by then. A press that was on its way to where the focus was doesn't count.
    /// </summary>
    public void FocusDelayed(FocusItem? item)
    {
        if (Enable) Run(FocusLater(item));
    }

    /// <summary>Clicks what leads back from the uppermost screen; false when nothing does.</summary>
    public bool ClickCancelItem()
    {
        for (int i = CancelItems.Count - 1; i >= 0; i--)
            if (Touch.Reaches(CancelItems[i].Node.Rect!))
            {
                Click(CancelItems[i]);
                return true;
            }
        return false;
    }

    protected override void OnCreate()
    {
        keys = Node.Add<FocusInputListener>(static listener => listener.Enabled = false);
        keys.OnLeft = () => Move(FocusDirType.Left);
        keys.OnRight = () => Move(FocusDirType.Right);
        keys.OnUp = () => Move(FocusDirType.Up);
        keys.OnDown = () => Move(FocusDirType.Down);
        keys.OnPointerDown = Confirm;
        keys.OnPointerUp = () => CurrentFocusItem?.OnPointerUp();
        keys.OnPointerUpTooSoon = () => CurrentFocusItem?.LetGo();
        keys.OnMenu = () => { if (MenuItems.Count > 0) Click(MenuItems[^1]); };
        keys.OnBackUp = GoBack;
        keys.OnHome = () => { if (HomeItems.Count > 0) Click(HomeItems[^1]); };
    }

    protected override void OnEnable()
    {
        keys.Enabled = ClickEnable = true;
        World.Get<UiSystem>().WidgetStarted += TakeIn;
        var found = new List<Component>();
        World.Scene.GetAllBelow(found);
        World.Kept.GetAllBelow(found);
        foreach (var part in found)
            if (!part.IsWorking) continue;
            else if (part is FocusItem item) Register(item);
            else if (part is Widget or Slider or ScrollView) TakeIn(part);
    }

    protected override void OnDisable()
    {
        World.Get<UiSystem>().WidgetStarted -= TakeIn;
        Focus(null);
        items.Clear();
        keys.Enabled = ClickEnable = false;
    }

    void Move(FocusDirType way)
    {
        pressedAt = Time.RealNow;
        if (Time.RealNow - takenAt <= SecondsToSee) return; // it was meant for what was there before
        cause = Cause.Player;
        IsUsed = true;
        memory.Settle();
        if (Step is not { At: var from } step)
        {
            Choose();
            if (CurrentFocusItem != null || way is FocusDirType.Left or FocusDirType.Right) return; // which go on to the next skill
            Focus(reachable.FirstOrDefault()); // only what stands aside, and now it is asked for
            cause = Cause.Start; // until what the screen is for comes up
        }
        else if (from.IsScrolledOut) from.ScrollToIt(); // its neighbors in a long list may not be there yet
        else
        {
            var next = step.Go(way, CurrentFocusItems);
            if ((next.At == from || next.At.View != from.View) && from.ShowsRest(way)) return;
            lastStep = next;
            if (lastStep.At != from) isFollowing = false;
            Mark(lastStep.At);
        }
    }

    void GoBack()
    {
        if (ClickEnable && !ClickCancelItem()) OnBack?.Invoke();
    }

    /// <summary>
    /// Who presses again to read on doesn't mean what has come up under the mark in the meantime, and nobody means what they can't have
    /// seen yet.
    /// </summary>
    void Confirm()
    {
        bool isMeant = Time.RealNow - Math.Max(confirmedAt, takenAt) > SecondsToSee || CurrentFocusItem == confirmed;
        pressedAt = Time.RealNow;
        confirmedAt = Time.RealNow;
        confirmed = CurrentFocusItem;
        if (!isMeant) return;
        IsUsed = true;
        mayBeDone = true;
        bool isShown = CurrentFocusItem is { LeadsBack: false } pressed && pressed == NextOfGuide; // everybody closes what they have read
        if (isShown) isFollowing = true;
        CurrentFocusItem?.OnPointerDown();
    }

    void Click(Component target) => World.Get<UiSystem>().Click(target.Node);

    static void TakeIn(Component widget)
    {
        if (widget.Get<FocusItem>() != null) return;
        if (widget is Slider) widget.Node.Add<FocusSlider>();
        else if (widget is ScrollView) widget.Node.Add<FocusScrollView>();
        else widget.Node.Add<FocusItem>();
    }

    IEnumerator<Wait> FocusLater(FocusItem? item)
    {
        yield return Wait.Frames(4);
        if (item is not { IsActive: true } || item == CurrentFocusItem) yield break;
        Focus(item);
        takenAt = Time.RealNow;
    }
}
