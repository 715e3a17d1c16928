namespace Game;

/// <summary>Plays a curve on something of the whole picture, in game time; it works only while it does.</summary>
public abstract class CurveDriver<T> : Singleton<T> where T : CurveDriver<T>
{
    Curve curve = Curve.Full;
    float time, timer;

    /// <summary>Does nothing in a scene without one.</summary>
    public static void StartAnimation(Curve? curve, float time)
    {
        if (curve is not null) Ins?.StartAnim(curve, time);
    }

    public void StartAnim(Curve curve, float time)
    {
        this.curve = curve;
        this.time = time;
        timer = 0;
        Enabled = true;
    }

    protected abstract void Show(float value);
    protected abstract void End();

    protected override void OnCreate()
    {
        base.OnCreate();
        Enabled = false;
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        Show(curve.Evaluate(timer < time ? timer / time : 1));
        if (timer < time) return;
        Enabled = false;
        End();
    }
}

/// <summary>The slow motion of a battle's end; a boost doesn't come back after it.</summary>
public sealed class TimeScaleTween : CurveDriver<TimeScaleTween>
{
    /// <summary>At 0 its own clock would stand still for good.</summary>
    public const float Slowest = 0.05f;

    protected override void Show(float value) => GameManager.ins?.SlowMotion = Math.Max(value, Slowest);
    protected override void End() => Show(1);
}

/// <summary>Narrows or widens the view of the camera on its node; the curve gives degrees.</summary>
public sealed class FOVTween : CurveDriver<FOVTween>
{
    float originFOV;

    protected override void OnCreate()
    {
        base.OnCreate();
        originFOV = Get<Camera>()!.FieldOfView;
    }

    protected override void Show(float value) => Get<Camera>()!.FieldOfView = value;
    protected override void End() => Show(originFOV);
}

/// <summary>Takes the color out of the picture; the curve gives what is left of it.</summary>
public sealed class MoxLuminanceHolder : CurveDriver<MoxLuminanceHolder>
{
    bool disableAfterAnim;

    public void StartAnim(Curve curve, float time, bool disableAfterAnim)
    {
        this.disableAfterAnim = disableAfterAnim;
        StartAnim(curve, time);
        MoxLuminance.ins?.Enabled = true;
    }

    protected override void Show(float value) => MoxLuminance.ins?.saturation = value;

    protected override void End()
    {
        if (disableAfterAnim) MoxLuminance.ins?.Enabled = false;
    }
}
