using System.Numerics;

namespace Game;

/// <summary>Shakes the view: once after a delay or else in every frame, and if wanted at the very beginning.</summary>
public sealed class SkillCameraShake : SkillBaseAssist
{
    public bool delay, atSpawned, multiplyByTimeScale = true;
    public float delayTime, distance = 0.25f, speed = 50, decay = 0.2f;
    public int numberOfShakes = 4;
    public Vector3 shakeAmount = new(0.2f), rotationAmount;

    SkillTimer timer;

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        timer = default;
        if (atSpawned) Shake();
    };

    protected override void OnFrame()
    {
        if (!delay || timer.Once(Time.Delta, delayTime)) Shake();
    }

    void Shake() => CameraShake.Shake(World, new()
    {
        Shakes = numberOfShakes, Amount = shakeAmount, Rotation = rotationAmount, Distance = distance, Speed = speed, Decay = decay,
        UiFactor = 1, GameTime = multiplyByTimeScale,
    });
}
