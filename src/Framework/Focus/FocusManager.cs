using Engine;

namespace OrvPlugin.Focus;

/// <summary>
/// Moves one focus from control to control, for players with a remote control, the arrow keys or a game pad.
/// While it is switched off it does nothing at all.
/// </summary>
public sealed partial class FocusManager : Component
{
    /// <summary>The tag of a screen's main action.</summary>
    public const string MainAction = "main";

    /// <summary>The tag of what else there is to do, after the color of such buttons.</summary>
    public const string OtherAction = "lacquer";

    /// <summary>The tag of what costs something or can't be undone, after the color of such buttons: nobody starts there.</summary>
    public const string Costly = "cinnabar";

    readonly List<FocusItem> items = [];
    readonly HashSet<string> rows = [];
    FocusMemory memory = new();
    FocusInputListener keys = null!;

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

    /// <summary>Lets a control take part; they do so by themselves while they are switched on.</summary>
    public void Register(FocusItem item)
    {
        if (!Enable || items.Contains(item)) return;
        items.Add(item);
        rows.Add(item.Row);
        UpdateList();
    }

    public void UnRegister(FocusItem item)
    {
        if (items.Remove(item)) UpdateList();
    }

    /// <summary>Clicks what leads back from the uppermost screen; false when nothing does.</summary>
    public bool ClickCancelItem()
    {
        if (CancelItems.FindLast(static item => Touch.Reaches(item.Node.Rect!)) is not { } way) return false;
        Click(way);
        return true;
    }

    /// <summary>
    /// Remembers a control, so that the player finds the focus there when he comes back to its screen; but not on what he left it for. From
    /// what stands aside, such as a purse, he comes back to where he was before.
    /// </summary>
    public void AddFirstFocus(FocusItem item)
    {
        if (!item.LeadsBack) memory.Add(item);
        else if (item.IsAside && Step?.Left.OrNull() is { } left) memory.Add(left);
    }

    /// <summary>What the last press has paid for is about to be shown: who comes back doesn't stand on what would pay again.</summary>
    public void EndPurchase()
    {
        if (confirmed.OrNull() is { IsWorking: true } paid) memory.Add(paid, isPaid: true);
    }

    /// <summary>
    /// What was free costs something from now on, such as the second draw of a day: whoever has just pressed it doesn't stand there any
    /// more.
    /// </summary>
    public void LeaveCostly(Node control)
    {
        if (control.Get<FocusItem>() is not { } item) return;
        memory.TurnPaid(item); // maybe under what its press has shown
        if (item == CurrentFocusItem && item.WayOutBeside(items) is { } way) FocusDelayed(way);
    }

    /// <summary>The screen that comes next begins as it did the first time, for whoever was led there.</summary>
    public void ForgetAll() => memory.Clear();

    /// <summary>After a logout all is new to the next player, also what had opened for the last one.</summary>
    public void ForgetPlayer() => memory = new();

    /// <summary>Lets the focus go on from a control instead of coming back to it.</summary>
    public void Forget(FocusItem item)
    {
        memory.Forget(item);
        if (item != CurrentFocusItem) return;
        focused = focused with { Why = Reason.Start };
        UpdateList();
    }

    /// <summary>Has a screen begin as it did the first time, when it is opened again.</summary>
    public void ForgetScreen(Node top) => memory.ForgetBelow(top);

    /// <summary>The same for the next fight, whose rows may be others.</summary>
    public void ForgetFight(Node top)
    {
        ForgetScreen(top);
        rows.Clear();
    }

    /// <summary>Whether there are controls of this row now and then, such as enemies, though maybe none just now.</summary>
    internal bool KnowsRow(string row) => rows.Contains(row);

    protected override void OnCreate()
    {
        keys = Node.Add<FocusInputListener>(static listener => listener.Enabled = false);
        keys.OnLeft = () => Move(FocusDirType.Left);
        keys.OnRight = () => Move(FocusDirType.Right);
        keys.OnUp = () => Move(FocusDirType.Up);
        keys.OnDown = () => Move(FocusDirType.Down);
        keys.OnPointerDown = Confirm;
        keys.OnPointerUp = () => CurrentFocusItem?.OnPointerUp();
        keys.OnPointerUpTooSoon = () => CurrentFocusItem?.OnPointerUpTooSoon();
        keys.OnKeysLost = () => CurrentFocusItem?.LetGo();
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
        foreach (var part in found.Where(static part => part.IsWorking))
        {
            if (part is FocusItem item) Register(item);
            else if (part is Widget or Slider or ScrollView) TakeIn(part);
        }
    }

    protected override void OnDisable()
    {
        World.Get<UiSystem>().WidgetStarted -= TakeIn;
        Put(null, Reason.Start);
        items.Clear();
        keys.Enabled = ClickEnable = false;
    }

    void GoBack()
    {
        if (!ClickEnable) return;
        CurrentFocusItem?.OnLostFocuse(); // a menu goes only after what it describes there
        if (!ClickCancelItem()) OnBack?.Invoke();
    }

    void Click(Component target) => World.Get<UiSystem>().Click(target.Node);

    static void TakeIn(Component widget)
    {
        if (widget.Get<FocusItem>() != null) return;
        if (widget is Slider) widget.Node.Add<FocusSlider>();
        else if (widget is ScrollView) widget.Node.Add<FocusScrollView>();
        else widget.Node.Add<FocusItem>();
    }
}
