using System.Numerics;

namespace GameClient;

/// <summary>Smears the picture away from a point for a moment, as a mighty blow does. It begins switched off.</summary>
public sealed class MoxRadialBlur() : SharedScreenEffect<MoxRadialBlur>("radial-blur")
{
    static readonly Vector2 middle = new(0.5f);

    /// <summary>As parts of the screen.</summary>
    public Vector2 center = middle;
    public float strength = 1;

    Curve? curve;
    Node? target;
    float t, time, disableTime;
    bool anim;

    /// <summary>
    /// Lets the strength follow a curve for a time, keeps its last one, and ends at <paramref name="disableTime"/>.
    /// From the next frame on the center is where the target is seen, or without one the middle of the screen.
    /// </summary>
    public static void StartAnimation(Curve curve, float time, float disableTime, Node? target, Vector2 center)
    {
        if (instance == null) Log.Error("radial blur Instance is null , but you are tring to access it");
        else instance.StartAnim(curve, time, disableTime, target, center);
    }

    public void StartAnim(Curve curve, float time, float disableTime, Node? target, Vector2 center)
    {
        this.curve = curve;
        this.time = time;
        this.disableTime = disableTime;
        this.target = target;
        this.center = center;
        t = 0;
        anim = true;
        strength = curve.Evaluate(0);
        Enabled = true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Enabled = false;
    }

    protected override void OnFrame()
    {
        t += Time.Delta;
        if (anim)
        {
            strength = curve!.Evaluate(time > 0 ? t / time : 1);
            center = target == null ? middle : target!.ScreenPosRate();
        }
        if (t >= disableTime) Enabled = false;
        else if (t >= time) anim = false;
    }

    protected override void Fill(Material material, Vector2 size) =>
        material.Set("_CenterX", center.X).Set("_CenterY", center.Y).Set("_Strength", strength);
}
