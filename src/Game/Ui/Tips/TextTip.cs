using OrvPlugin.Pack;

namespace GameUI;

/// <summary>
/// A short message that goes by itself. There is one at a time; a newer one takes its place. What is told behind a loading bar appears once
/// that is gone, and before a battle once that has begun: while game time stands still, none is seen.
/// </summary>
public sealed class TextTip : TipUI
{
    const float Duration = 2.5f;
    static readonly BaseUIInfo info = new(UIType.Tip_Text, ["UI/Tip/TextTip"]);
    Action? waiting;

    public Label labTipText { get; set; } = null!;
    public Fade Group { get; set; } = null!;

    /// <summary>Longer messages take several lines.</summary>
    public float WidestText { get; set; } = 720;

    /// <summary>With which each message comes in: ground and words as one, or a slow computer would show an empty strip first.</summary>
    public TimedMotion Entrance { get; set; } = null!;

    /// <summary>Where each message stands.</summary>
    public BetweenLines Lines { get; set; } = null!;

    /// <summary>How many seconds are left.</summary>
    [NotASetting] public float showTime { get; private set; } = Duration;

    /// <summary>Shows a text, in which tags count; what players wrote goes through <see cref="Label.Escape"/> first.</summary>
    public static void Show(string tipText) => Say(tipText, AudioName.Audio_Show_Details_Tip);

    /// <summary>
    /// Says that something has failed, unless that was a request and the services' own reason is there to be read. Callbacks of requests
    /// tell of failures with this.
    /// </summary>
    public static void ShowFailed(string tipText)
    {
        if (PackItem.NowInvokingPack is not { Success: false, NotShowWating: false, RetCode.Type: ErrorCodeType.Tip }) Show(tipText);
    }

    /// <summary>Says to the sound of coins what was bought.</summary>
    public static void ShowBought(string tipText) => Say(tipText, AudioName.Audio_Store_Buy);

    public static void Close() => UI.Tip.CloseUI(info);

    static void Say(string text, AudioName sound) => Show<TextTip>(info, tip => tip.Tell(text, sound));

    protected override void OnFrame()
    {
        if (waiting is { } appear)
        {
            if (LoadingBar.IsShowing || Time.Scale == 0) return;
            appear();
        }
        showTime -= Time.Delta;
        if (Time.Scale == 0 || showTime <= 0) CloseScreen();
        else Group.Opacity = Math.Min(showTime, 1);
    }

    void Tell(string text, AudioName sound)
    {
        if (LoadingBar.IsShowing)
        {
            waiting = () => Appear(text, sound);
            Group.Opacity = 0;
        }
        else Appear(text, sound);
    }

    void Appear(string text, AudioName sound)
    {
        waiting = null;
        AudioController.Instance?.SetAudio(sound);
        labTipText.Text = text;
        var room = labTipText.Node.Rect!;
        room.SizeDelta = new(Math.Min(labTipText.Measure(float.MaxValue).X + 1, WidestText), 0);
        room.AutoHeight = true;
        showTime = Duration;
        Group.Opacity = 1;
        Lines.Look();
        Entrance.ResetToStart();
        Entrance.PlayForward();
    }
}
