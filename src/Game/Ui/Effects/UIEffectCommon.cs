/*
 * Runs a damped motion of scale, opacity or both on the target, as uiEffectType says. OnEnable and
 * PlayCloseAnimation both go through Play, which sets the starting values; OnFrame then moves them
 * towards their end until Arrive settles them and, after closing, switches the target's node off.
 */
using System.Numerics;

namespace GameUI;

/// <summary>Lets something grow and fade in smoothly when it appears, and shrink and fade out before it goes.</summary>
public sealed class UIEffectCommon : Component
{
    public enum UIEffectType { None, Alpha, Scale, AlphaAndScale }

    const float Near = 0.01f;
    float scaleSpeed, alphaSpeed, currentScale = 1;
    Vector3 iniScale = Vector3.One;
    bool isClosing;

    public UIEffectType uiEffectType { get; set; }

    /// <summary>What it moves; by default its own node.</summary>
    public Fade? target { get; set; }

    public float scaleMin { get; set; } = 0.5f;
    public float scaleMax { get; set; } = 1;
    public float alphaMin { get; set; }
    public float alphaMax { get; set; } = 1;

    /// <summary>About how many seconds it takes.</summary>
    public float durationTime { get; set; } = 0.05f;

    public bool isPlaying { get; private set; }

    /// <summary>Lets it shrink away and switches it off then.</summary>
    public void PlayCloseAnimation() => Play(true);

    protected override void OnCreate()
    {
        target ??= Node.GetOrAdd<Fade>();
        // Read once, before Play changes it, as the size that currentScale multiplies: a target
        // laid out at 2 starts at 1 when scaleMin is 0.5.
        iniScale = target.Node.Scale;
    }

    protected override void OnEnable() => Play(false);

    protected override void OnFrame()
    {
        if (!isPlaying) return;
        float wantedScale = isClosing ? scaleMin : scaleMax, wantedAlpha = isClosing ? alphaMin : alphaMax;
        // Stays true when neither part is used, so type None ends on its first frame, and closing
        // still switches the target off.
        bool arrived = true;
        if (HasScale)
        {
            currentScale = Damp.Number(currentScale, wantedScale, ref scaleSpeed, durationTime, Time.RealDelta);
            arrived = MathF.Abs(currentScale - wantedScale) < Near;
        }
        if (HasAlpha)
        {
            target!.Opacity = Damp.Number(target.Opacity, wantedAlpha, ref alphaSpeed, durationTime, Time.RealDelta);
            arrived &= MathF.Abs(target.Opacity - wantedAlpha) < Near;
        }
        if (arrived) Arrive(wantedAlpha);
        else if (HasScale) target!.Node.Scale = iniScale * currentScale;
    }

    bool HasScale => uiEffectType is UIEffectType.Scale or UIEffectType.AlphaAndScale;
    bool HasAlpha => uiEffectType is UIEffectType.Alpha or UIEffectType.AlphaAndScale;

    /// <summary>
    /// Starts from the full end value even in the middle of another motion; the speeds are cleared
    /// so that nothing of the earlier motion carries over.
    /// </summary>
    void Play(bool isClosing)
    {
        this.isClosing = isClosing;
        isPlaying = true;
        scaleSpeed = 0;
        alphaSpeed = 0;
        if (HasScale)
        {
            currentScale = isClosing ? scaleMax : scaleMin;
            target!.Node.Scale = iniScale * currentScale;
        }
        if (HasAlpha) target!.Opacity = isClosing ? alphaMax : alphaMin;
    }

    void Arrive(float alpha)
    {
        isPlaying = false;
        if (HasScale) target!.Node.Scale = iniScale;
        // Damping may stop up to 0.01 short, so the exact end is written here.
        if (HasAlpha) target!.Opacity = alpha;
        if (isClosing) target!.Node.Active = false;
    }
}
