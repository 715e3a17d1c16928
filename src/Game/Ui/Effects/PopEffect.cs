using System.Numerics;

namespace GameUI;

/// <summary>
/// Lets a dialog or an entry of a list pop up when it appears, and shrink away when it is told to close. Both turn round
/// in the middle of a motion.
/// </summary>
[Needs(typeof(UiRect))]
public abstract class PopEffect : Component
{
    /// <summary>When it moves.</summary>
    public enum UIAnimationMode { None, Open, Close, Both }

    /// <summary>What moves.</summary>
    public enum UIAnimationClass { None, Scale, Alpha, Both }

    private protected enum Step { None, Open, Close }

    static readonly Curve swing = Curve.Parse("0,0,0,1 0.7,1.1 1,1,0,0"), fading = Curve.Parse("0,0,0,1 1,1,1,0");
    Step last;
    bool isReady;

    public UIAnimationClass openClass { get; set; } = UIAnimationClass.Both;
    public UIAnimationClass closeClass { get; set; } = UIAnimationClass.Both;

    /// <summary>Motions that begin together with the opening.</summary>
    public List<TimedMotion> moreOpen { get; set; } = [];

    /// <summary>Motions that begin together with the closing.</summary>
    public List<TimedMotion> moreClose { get; set; } = [];

    /// <summary>How it grows; made by itself when the layout brings none.</summary>
    public Motion? tweScale { get; set; }

    /// <summary>How it fades in; made by itself when the layout brings none.</summary>
    public Motion? tweAlpha { get; set; }

    public bool IsPlaying => Now != Step.None;

    private protected Step Now { get; private set; }
    private protected abstract UIAnimationMode Mode { get; }

    /// <summary>The size that it grows from, and the seconds that it takes.</summary>
    private protected abstract (float Scale, float Seconds) Beginning { get; }

    /// <summary>Begins to open or to close; false when it just appears or goes.</summary>
    private protected bool Play(Step step)
    {
        bool isOpening = step == Step.Open,
            isMoving = Mode == UIAnimationMode.Both || Mode == (isOpening ? UIAnimationMode.Open : UIAnimationMode.Close);
        bool restarts = Mode != UIAnimationMode.Both || last == step;
        last = step;
        if (!isMoving)
        {
            Now = Step.None;
            if (!isOpening) Node.Active = false;
            else foreach (var motion in new[] { tweScale, tweAlpha })
                if (motion != null) motion.Progress = 1; // it may have shrunk away before
            return false;
        }
        Prepare(); // lists switch entries over to popping up
        Now = step;
        OnBegin();
        var parts = isOpening ? openClass : closeClass;
        if (parts is UIAnimationClass.Scale or UIAnimationClass.Both) Move(tweScale, isOpening, restarts);
        if (parts is UIAnimationClass.Alpha or UIAnimationClass.Both) Move(tweAlpha, isOpening, restarts);
        foreach (var motion in isOpening ? moreOpen : moreClose)
        {
            motion.ResetToStart();
            motion.PlayForward();
        }
        if (parts == UIAnimationClass.None) End(); // there is nothing to wait for
        return true;
    }

    private protected virtual void OnBegin() { }

    /// <summary>Runs when it has opened, or has closed and is gone.</summary>
    private protected virtual void OnEnd(Step step) { }

    protected override void OnCreate() => Prepare();
    protected override void OnEnable() => Play(Step.Open);

    void Prepare()
    {
        if (isReady || Mode == UIAnimationMode.None) return;
        isReady = true;
        if (Uses(UIAnimationClass.Scale)) tweScale = Prepare(tweScale, MotionOf.Scale, swing, Beginning.Scale);
        if (!Uses(UIAnimationClass.Alpha)) return;
        if (Get<IHasOpacity>() is null) Node.Add<Fade>();
        tweAlpha = Prepare(tweAlpha, MotionOf.Opacity, fading, 0);
    }

    bool Uses(UIAnimationClass part) =>
        openClass == part || closeClass == part || openClass == UIAnimationClass.Both || closeClass == UIAnimationClass.Both;

    Motion Prepare(Motion? motion, MotionOf what, Curve curve, float from)
    {
        motion ??= Node.Add<Motion>(m =>
        {
            m.Start = MotionStart.Manual;
            m.What = what;
            m.Curve = curve;
            m.Seconds = Beginning.Seconds;
            m.From = new(from);
            m.To = Vector3.One;
        });
        motion.Finished.Add(End);
        if (Mode != UIAnimationMode.Close) motion.Progress = 0; // before it is first seen
        return motion;
    }

    static void Move(Motion? motion, bool isOpening, bool restarts)
    {
        if (motion == null) return;
        if (restarts) motion.Progress = isOpening ? 0 : 1;
        if (isOpening) motion.PlayForward();
        else motion.PlayBackward();
    }

    // Both motions report here; the first one counts.
    void End()
    {
        var ended = Now;
        if (ended == Step.None) return;
        Now = Step.None;
        if (ended == Step.Close) Node.Active = false;
        OnEnd(ended);
    }
}
