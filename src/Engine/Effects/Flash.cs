namespace Engine;

/// <summary>Lets the lamp on its node flare up and die down once, so that an effect lights what is near.</summary>
[Needs(typeof(Lamp))]
public sealed class Flash : Component, IPlayable
{
    public float Delay, Seconds = 0.4f;

    /// <summary>The lamp's strength over that time, from 0 to 1.</summary>
    public Curve Flare = new(new CurveKey(0, 2), new CurveKey(1, 0));

    Lamp lamp = null!;
    float age;

    public bool IsAlive => age < Seconds;

    public void Play() => age = -Delay;

    public void Stop() { }

    public void Clear() => Show(Seconds);

    protected internal override void OnEnable()
    {
        lamp = Get<Lamp>()!;
        lamp.Passing = true;
        Play();
        Show(age);
    }

    protected internal override void OnFrame() { if (IsAlive) Show(age + Time.Delta); }

    void Show(float moment)
    {
        age = moment;
        lamp.Strength = age < 0 || age >= Seconds ? 0 : Flare.Evaluate(age / Seconds);
    }
}
