using System.Numerics;

namespace GameClient;

/// <summary>Steers a trail: the one that is given, or else the first on its node or below it.</summary>
public abstract class TrailScript : Component
{
    public Trail Trail = null!;

    protected override void OnCreate() => Trail ??= Node.GetBelow<Trail>() ?? throw new InvalidOperationException("There is no trail");
}

/// <summary>Lets a trail draw for a time, after a wait.</summary>
public sealed class TrailCtrl : TrailScript, IPlayable
{
    public float Delay, Duration;

    float timer;

    public bool IsAlive => timer < Delay + Duration;

    public void Play() => Show(0);

    public void Stop() => Show(Delay + Duration);

    void IPlayable.Clear() => Trail.Clear();

    protected override void OnEnable() => Play();

    protected override void OnFrame() => Show(timer + Time.Delta);

    void Show(float seconds)
    {
        timer = seconds;
        Trail.Emitting = seconds >= Delay && seconds < Delay + Duration;
    }
}

/// <summary>Lets a trail begin afresh each time that it is switched on, even if it had been stopped.</summary>
public class TrailReset : TrailScript
{
    protected override void OnEnable()
    {
        Trail.Clear();
        Trail.Emitting = true;
    }
}

/// <summary>The same for a trail of smoke, which is also wiped when this is switched off.</summary>
public sealed class ResetSmokeTrail : TrailReset
{
    protected override void OnDisable() => Trail.Clear();
}

/// <summary>Keeps a trail empty for a moment, for nodes that are switched on first and put in their place afterwards.</summary>
public sealed class ResetTrail : TrailReset
{
    public float hold = 0.05f;

    protected override void OnEnable() => Run(ResetTrailDist());

    IEnumerator<Wait> ResetTrailDist()
    {
        Trail.Clear();
        Trail.Emitting = false;
        yield return Wait.Seconds(hold);
        base.OnEnable();
    }
}

/// <summary>Makes a trail wider or narrower over a time.</summary>
public sealed class TrailTrans : TrailScript
{
    public Curve SizeScaleCurve = Curve.Full;
    public float Duration;

    float timer;

    protected override void OnEnable() => timer = 0;

    protected override void OnFrame()
    {
        if (timer >= Duration) return;
        timer += Time.Delta;
        Trail.WidthScale = SizeScaleCurve.Evaluate(timer / Duration);
    }

    protected override void OnDisable() => Trail.WidthScale = 1;
}

/// <summary>After a wait, lets a trail's length, width or opacity dwindle to nothing.</summary>
public sealed class TrailRendFadeOut : TrailScript
{
    public float Delay, Duration;
    public bool FadeTime = true, FadeWidth = true, FadeAlpha;

    float timer, oriTrailTime;

    protected override void OnEnable()
    {
        timer = 0;
        oriTrailTime = Trail.Life;
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer > Delay && Duration > 0) Leave(1 - MathF.Min(1, (timer - Delay) / Duration));
    }

    protected override void OnDisable()
    {
        Leave(1);
        Trail.Clear();
    }

    void Leave(float share)
    {
        if (FadeTime) Trail.Life = oriTrailTime * share;
        if (FadeWidth) Trail.WidthScale = share;
        if (FadeAlpha) Trail.Fade = share;
    }
}

/// <summary>Shows the frames of a trail's picture in turn, row by row from the lowest.</summary>
public class TrailSpriteSheetAnim : TrailScript
{
    /// <summary>Columns and rows.</summary>
    public Vector2 SheetSize = Vector2.One;
    public int FPS;

    int firstFrame;
    float timer;

    protected int Frames => (int)SheetSize.X * (int)SheetSize.Y;

    protected virtual int ChooseFirstFrame() => 0;

    protected override void OnEnable()
    {
        timer = 0;
        firstFrame = ChooseFirstFrame();
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        var (row, column) = Math.DivRem((firstFrame + (int)(timer * FPS)) % Frames, (int)SheetSize.X);
        Trail.Frame = new Vector4(1, 1, column, row) / new Vector4(SheetSize, SheetSize.X, SheetSize.Y);
    }
}

/// <summary>The same, beginning at any frame.</summary>
public sealed class TrailSpriteSheetAnim_origin : TrailSpriteSheetAnim
{
    public bool randomStarting = true;

    protected override int ChooseFirstFrame() => randomStarting ? Random.Shared.Next(Frames) : 0;
}
