using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// Dialogs that open without the player's asking. One waits until the player's hands rest. What is pressed in its first moment was meant
/// for what lies behind it and still gets there; from then on, it takes presses and clicks beside it like any other dialog.
/// </summary>
public sealed class UnaskedDialogs : Component
{
    const float SecondsToSee = 0.8f, SlowDoubleClickSeconds = 0.6f, CalmSeconds = 1;

    float sincePress = float.PositiveInfinity, sinceShown;
    YieldingDialog? yielding;

    /// <summary>
    /// Whether a dialog may open by itself: the player is on the bare main screen with nothing else going on, is on no way to somebody,
    /// and has pressed nothing just now, nor moved the pointer.
    /// </summary>
    public bool IsCalm => HasRoom && !HasToWait;

    /// <summary>Whether the player is on the bare main screen, and nobody explains anything.</summary>
    public static bool HasRoom => MainUI.IsBare && UI.Help.CurrentHelp == UIType.None && !Client.Script.IsScriptRunning;

    /// <summary>Whether the player is in the midst of something that will soon be over.</summary>
    public bool HasToWait => sincePress < CalmSeconds || World.Get<UiSystem>().Pointer.Rest < CalmSeconds
        || NoticeTip.IsAsking || WaitingTip.IsShown || Client.Scene.IsOnErrand;

    /// <summary>Whether what opens just now does so without the player's asking.</summary>
    public static bool AreOpening { get; private set; }

    /// <summary>Whether the last change of what is open was a dialog that has opened without the player's asking.</summary>
    [NotASetting] public bool HasOpenedLast { get; private set; }

    /// <summary>Whether the dialog on top has opened by itself just now, and takes no press yet.</summary>
    public bool IsYielding => yielding is { IsDestroyed: false };

    /// <summary>Opens a dialog for which the player hasn't asked. A press at this moment still reaches what it was meant for.</summary>
    public void Open(Action show)
    {
        if (OpenAtOnce(show) is { } opened) yielding = opened.Node.Parent!.Add<YieldingDialog>();
    }

    /// <summary>
    /// The same for one that follows another: whoever has closed that presses nothing in the city yet. Gives the dialog, if one opens.
    /// </summary>
    public DialogUI? OpenAtOnce(Action show)
    {
        var before = UI.Dialog.CurrentStack;
        ModDataPack.Unasked(() => Announce(show));
        bool hasOpened = UI.Dialog.CurrentDialog != UIType.None && UI.Dialog.CurrentStack != before;
        return hasOpened ? UI.Dialog.CurrentScreen : null;
    }

    /// <summary>
    /// Shows what comes in the midst of anything, such as a battle's result or a new level. Whoever still presses skills would close it
    /// or leave by it, so it takes no press until it can have been seen.
    /// </summary>
    public static void Interrupt(Action show)
    {
        var before = UI.Dialog.CurrentStack;
        Announce(show);
        if (UI.Dialog.CurrentStack != before) MainUICamera.instance.IgnoreLatePresses(SecondsToSee);
    }

    /// <summary>Closes a dialog for a click beside it, unless that is the second of two and the first one has opened it.</summary>
    public void CloseBeside(DialogUI dialog)
    {
        bool isClick = World.Get<Input>().WasReleased(PointerButton.Left); // or else it was the back key
        bool isSecond = isClick && World.Get<UiSystem>().Pointer.IsAgain && sinceShown < SlowDoubleClickSeconds;
        if (!isSecond) dialog.CloseScreen();
    }

    /// <summary>Follows what opens and closes, for as long as the player is in the game.</summary>
    internal void Watch()
    {
        UI.Dialog.OnShow += OnShow;
        UI.Dialog.OnBack += OnChange;
    }

    internal void Rest()
    {
        UI.Dialog.OnShow -= OnShow;
        UI.Dialog.OnBack -= OnChange;
    }

    // A press counts only on the bare main screen: what has waited for the end of a dialog waits for no press in it.
    protected override void OnFrame()
    {
        sinceShown += MathF.Min(Time.RealDelta, Time.LongestFrame);
        if (!MainUI.IsBare) sincePress = float.PositiveInfinity;
        else if (IsPressing(World.Get<Input>())) sincePress = 0;
        else sincePress += Time.RealDelta;
    }

    static void Announce(Action show)
    {
        AreOpening = true;
        try { show(); }
        finally { AreOpening = false; }
    }

    static bool IsPressing(Input input) => input.IsPressing(PointerButton.Left)
        || FocusManager.Ins.Enable && (RemoteKey.IsAnyPressing(input) || FocusInputListener.IsStickPushed(input));

    void OnShow(UIStack last, UIStack now)
    {
        sinceShown = 0;
        OnChange(last, now);
    }

    void OnChange(UIStack last, UIStack now) => HasOpenedLast = AreOpening;
}
