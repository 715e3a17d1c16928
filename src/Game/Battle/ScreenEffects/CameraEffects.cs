/*
 * When the component is enabled, each effect that is switched on gets a routine of its own, which
 * waits for that effect's delayTime and then calls its Play. The two run side by side, so neither
 * delay holds up the other. Play only hands the settings over: the shake goes to CameraShake, the
 * blur to MoxRadialBlur.
 */
using System.Numerics;

namespace SorvoEffect;

/// <summary>Shakes and smears the picture once each time that its effect appears, each after a delay of its own.</summary>
public sealed class CameraEffects : Component
{
    public bool UseCameraShake, UseExploreBlur;
    public CameraShakeParas shakeParas = new();
    public ExploreBlurParas blurParas = new();

    protected override void OnEnable()
    {
        // With delays of 0.5 for the shake and 0.2 for the blur, the blur comes first, whatever
        // the order here.
        if (UseCameraShake) Run(shakeParas.PlayLater(World));
        if (UseExploreBlur) Run(blurParas.PlayLater(World));
    }
}

public abstract class EffectsNeedDelay
{
    public float delayTime;

    public abstract void Play(World world);

    public IEnumerator<Wait> PlayLater(World world)
    {
        yield return Wait.Seconds(delayTime);
        Play(world);
    }
}

[TemplateRecord]
public sealed class CameraShakeParas : EffectsNeedDelay
{
    public int numberOfShakes = 4;
    public Vector3 shakeAmount = new(0.2f), rotationAmount;
    public float distance = 0.25f, speed = 50, decay = 0.2f;
    public bool multiplyByTimeScale = true;

    public override void Play(World world) => CameraShake.Shake(world, new()
    {
        Shakes = numberOfShakes, Amount = shakeAmount, Rotation = rotationAmount, Distance = distance, Speed = speed, Decay = decay,
        UiFactor = 1, GameTime = multiplyByTimeScale,
    });
}

[TemplateRecord]
public sealed class ExploreBlurParas : EffectsNeedDelay
{
    public Curve curve = Curve.Falling;
    public float time = 0.3f, disableTime = 0.3f;

    /// <summary>
    /// Does nothing while there is no MoxRadialBlur instance.
    /// </summary>
    public override void Play(World world) => MoxRadialBlur.instance?.StartAnim(curve, time, disableTime, null, new(0.5f));
}
