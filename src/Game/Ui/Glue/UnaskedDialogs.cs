using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// Dialogs that open without the player's asking: when one may, and where the presses go that were meant for what lies behind it.
/// </summary>
public sealed class UnaskedDialogs : Component
{
    const float SecondsToSee = 0.8f, SlowDoubleClickSeconds = 0.6f, CalmSeconds = 1;
    const float SurpriseSeconds = 2; // who clicks later has seen what has opened

    float sincePress = float.PositiveInfinity, sinceShown;
    YieldingDialog? yielding;
    UIType surprise; // the dialog that has opened by itself over the city, if nothing has opened since
    bool isClearingUp; // the player has sent a dialog away and pressed nothing in the city since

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
        bool isNext = isClearingUp;
        if (OpenAtOnce(show) is not { } opened) return;
        surprise = isNext ? UIType.None : opened.Info.Type; // whoever has sent one away means the next one, too
        yielding = opened.Node.Parent!.Add<YieldingDialog>();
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

    /// <summary>
    /// Closes a dialog for a click beside it. If it has just opened by itself, a button that lies there hears the click: whoever meant
    /// that may never have seen the dialog.
    /// </summary>
    public void CloseBeside(DialogUI dialog)
    {
        bool isClick = World.Get<Input>().WasReleased(PointerButton.Left); // or else it was the back key
        bool isSecond = isClick && World.Get<UiSystem>().Pointer.IsAgain && sinceShown < SlowDoubleClickSeconds;
        if (isSecond) return; // it mustn't close what the first click has opened
        bool isSurprise = dialog.Info.Type == surprise && sinceShown < SurpriseSeconds;
        var meant = isClick && isSurprise ? FindButtonBehind(dialog) : null;
        if (meant != null) sincePress = 0; // nothing else opens by itself before what this opens
        dialog.CloseScreen();
        if (meant == null) return;
        isClearingUp = false;
        World.Get<UiSystem>().Click(meant);
    }

    /// <summary>What the pointer has just clicked through a screen that lies over all others.</summary>
    public Node? FindButtonBehind(BaseUI screen)
    {
        var ui = World.Get<UiSystem>();
        return ui.VisualAt(ui.Pointer.Position, below: screen.Node.GetAbove<Canvas>())?.Node.GetAbove<Button>()?.Node;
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
        else if (IsPressing(World.Get<Input>()))
        {
            sincePress = 0;
            // A click that was over within a frame may be the one that has sent the dialog away.
            isClearingUp &= !World.Get<Input>().IsDown(PointerButton.Left);
        }
        else sincePress += Time.RealDelta;
    }

    static void Announce(Action show)
    {
        AreOpening = true;
        try { show(); }
        finally { AreOpening = false; }
    }

    // A press may begin and end in one frame.
    static bool IsPressing(Input input) => input.IsDown(PointerButton.Left) || input.WasPressed(PointerButton.Left)
        || FocusManager.Ins.Enable
            && (RemoteKey.IsAnyDown(input) || RemoteKey.WasAnyPressed(input) || FocusInputListener.IsStickPushed(input));

    void OnShow(UIStack last, UIStack now)
    {
        sinceShown = 0;
        surprise = UIType.None;
        OnChange(last, now);
    }

    void OnChange(UIStack last, UIStack now)
    {
        HasOpenedLast = AreOpening;
        isClearingUp = last.Dialog != UIType.None;
    }
}
