using System.Numerics;

namespace GameUI;

/// <summary>Wipes ink over what the camera on its node films, or off it. The curve says how much is left free, from 0 to 1.</summary>
public sealed class EMTransition : ScreenPass
{
    public bool playOnAwake = true;

    /// <summary>Whether it goes back and forth without end; it then sends no signals.</summary>
    public bool pingPong;

    public Curve curve = Curve.Rising;
    public float duration = 1;

    readonly Material wipe = new("screen/wipe");
    Routine? running;

    public Signal OnTransitionStart { get; } = new();
    public Signal OnTransitionComplete { get; } = new();

    [NotASetting] public float Cutoff { get; private set; } = 1;

    public void Play()
    {
        running?.Stop();
        running = Run(Tweening());
        if (!pingPong) OnTransitionStart.Send();
    }

    /// <summary>Its curve from the end to the start.</summary>
    public Curve FlipCurve() =>
        new(curve.Style, [.. curve.Keys.Select(static key => new CurveKey(1 - key.Time, key.Value, -key.SlopeOut, -key.SlopeIn))]);

    public void SetFlipCurve() => curve = FlipCurve();

    protected override void OnStart()
    {
        if (playOnAwake) Play();
    }

    protected override Material? Prepare(Vector2 size) =>
        Cutoff >= 1 ? null : (Material ?? wipe).Set("_Cutoff", Cutoff).Set("aspect", size.X / size.Y);

    IEnumerator<Wait> Tweening()
    {
        do
        {
            for (float gone = 0; gone < MathF.Max(duration, 1e-6f); gone += Time.Delta)
            {
                Cutoff = curve.Evaluate(gone / MathF.Max(duration, 1e-6f));
                yield return Wait.Frame;
            }
            Cutoff = curve.Evaluate(1);
            if (pingPong) SetFlipCurve();
        }
        while (pingPong);
        OnTransitionComplete.Send();
    }
}
