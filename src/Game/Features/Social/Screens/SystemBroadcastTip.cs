using System.Numerics;

namespace GameUI;

/// <summary>The strip across which broadcasts run, one after the other. It is open, and unseen while none runs, outside battles.</summary>
public sealed class SystemBroadcastTip : TipUI
{
    const float PerPixelXTime = 0.0042f, WayBesidesText = 667;
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_SystemBroadcast, ["UI/Tip/SystemBroadcastTip"]);

    readonly Queue<BroadCastMsg> broadcasts = [];

    public Label content = null!;
    public Motion tweenTextPos = null!;
    public TimedMotion canvasAlpha = null!;

    /// <summary>While it is off, the strip doesn't open and lets broadcasts pass.</summary>
    public static bool CanShow { get => !Kept.IsOff; set => Kept.IsOff = !value; }

    [NotASetting] public bool isShowing { get; private set; }

    static bool IsLoading => UI.Load.CurrentLoad != UIType.None;
    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show()
    {
        if (CanShow) Show<SystemBroadcastTip>(ThisInfo, static _ => { });
    }

    public static void Close() => UI.Tip.CloseUI(ThisInfo);

    protected override void OnCreate() => this.Hear<BroadcastHeard>(OnBroadcast);

    protected override void OnEnable()
    {
        isShowing = false;
        content.Text = "";
        tweenTextPos.ResetToStart();
        canvasAlpha.Progress = 0;
        if (broadcasts.Count > 0) Run(ShowAll()); // a battle has cut them off
    }

    void OnBroadcast(BroadcastHeard heard)
    {
        if (heard.Message is not { } message || !CanShow) return;
        broadcasts.Enqueue(message);
        if (!isShowing) Run(ShowAll());
    }

    // While a loading screen is up nothing runs across it; a text that it interrupts begins anew.
    IEnumerator<Wait> ShowAll()
    {
        isShowing = true;
        while (broadcasts.TryPeek(out var message))
        {
            while (IsLoading) yield return Wait.Frame;
            if (canvasAlpha.Progress < 1) canvasAlpha.PlayForward();
            while (canvasAlpha.IsPlaying) yield return Wait.Frame;
            content.Text = message.Msg;
            float distance = content.Measure(float.MaxValue).X + WayBesidesText;
            tweenTextPos.To = tweenTextPos.From - Vector3.UnitX * distance;
            tweenTextPos.Seconds = distance * PerPixelXTime;
            tweenTextPos.Restart();
            while (tweenTextPos.IsPlaying && !IsLoading) yield return Wait.Frame;
            content.Text = "";
            if (IsLoading) canvasAlpha.Progress = 0;
            else broadcasts.Dequeue();
        }
        isShowing = false;
        canvasAlpha.PlayBackward();
    }

    sealed class Memory
    {
        public bool IsOff;
    }
}
