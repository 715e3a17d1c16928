namespace Game;

/// <summary>Starts something on the whole picture when its node appears, or when the skill that it belongs to comes off.</summary>
public abstract class ScreenEffectCue : Component
{
    public bool atEnable, atSpawned;

    protected abstract void Play();

    protected override void OnCreate() => Node.GetAbove<SkillBase>()?.doSkillSpawned += () =>
    {
        if (atSpawned) Play();
    };

    protected override void OnEnable()
    {
        if (atEnable) Play();
    }
}

/// <summary>Tints the picture with the middle of a gradient for some seconds.</summary>
public sealed class ScreenColorMultiEffect : ScreenEffectCue
{
    public Ramp gradient = Ramp.White;
    public float time = 0.5f;

    protected override void Play()
    {
        if (HighLightCamera.Ins is not { highLighting: true }) MoxScreenColorMultiHolder.Ins?.StartAnim(time, gradient, -1);
    }
}

/// <summary>Smears the picture outwards: by the curve for a time, and with its last strength until <see cref="disableTime"/>.</summary>
public sealed class ExploreRadiaBlurHolder : ScreenEffectCue
{
    public Curve curve = Curve.Falling;
    public float time = 0.3f, disableTime = 0.3f;

    protected override void Play() => MoxRadialBlur.instance?.StartAnim(curve, time, disableTime, null, new(0.5f));
}

/// <summary>Plays a curve of degrees on the view of the battle's camera.</summary>
public sealed class FOVHolder : ScreenEffectCue
{
    public Curve? curve;
    public float time = 0.5f;

    protected override void Play() => FOVTween.StartAnimation(curve, time);
}

/// <summary>Sends ripples through the picture from where it is.</summary>
public sealed class ShockWave : ScreenEffectCue
{
    public ShockWaveEffect.S_WaveParams param = new();

    public ShockWave() => atSpawned = true;

    protected override void Play() => Run(Emit());

    // What comes from a pool is put in its place only after it appears.
    IEnumerator<Wait> Emit()
    {
        yield return Wait.Frame;
        if (World.Get<Drawing>().MainCamera != null) ShockWaveEffect.ins?.EmitExplosionWave(Node.ScreenPosRate(), param);
    }
}
