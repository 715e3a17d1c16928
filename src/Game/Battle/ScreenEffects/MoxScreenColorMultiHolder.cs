namespace Game;

/// <summary>Tints the picture for a time, or until it is told to stop.</summary>
public sealed class MoxScreenColorMultiHolder : Singleton<MoxScreenColorMultiHolder>
{
    float timeLeft;

    public MoxScreenColorMulti multiEffectCom = null!;

    /// <summary>Tints with the middle of a gradient; a duration beyond the time keeps that until <see cref="DisableEffect"/>.</summary>
    public void StartAnim(float time, Ramp gradient, float duration)
    {
        StartBackGroundColor(gradient.At(0.5f));
        if (duration <= time) timeLeft = time;
    }

    public void StartBackGroundColor(Color color)
    {
        timeLeft = float.PositiveInfinity;
        multiEffectCom.color = color;
        multiEffectCom.Enabled = true;
        Enabled = true;
    }

    public void DisableEffect() => multiEffectCom.Enabled = Enabled = false;

    protected override void OnCreate()
    {
        base.OnCreate();
        DisableEffect();
    }

    protected override void OnFrame()
    {
        if (timeLeft < 0) DisableEffect();
        timeLeft -= Time.Delta;
    }
}
