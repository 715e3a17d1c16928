namespace GameClient;

/// <summary>Something that happens over some seconds of game time, anew each time that it is switched on.</summary>
public abstract class OverTime : Component, IPlayable
{
    protected float usedTime;

    /// <summary>Whether it is still under way; the effect that it belongs to isn't over until then.</summary>
    public bool IsAlive => usedTime < Seconds;

    protected abstract float Seconds { get; }

    public void Play() => usedTime = 0;

    void IPlayable.Stop() { }

    void IPlayable.Clear() => usedTime = Seconds;

    /// <summary>Shows how things are when this part of the time, from 0 to 1, has passed.</summary>
    protected abstract void Show(float progress);

    protected override void OnEnable() => Play();

    protected override void OnFrame()
    {
        if (usedTime >= Seconds) return;
        usedTime += Time.Delta;
        Show(MathF.Min(1, usedTime / Seconds));
    }
}
