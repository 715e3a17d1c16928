using Game;

namespace GameUI;

/// <summary>Reddens the edges of the screen while the first hero who lives has little life left; the less, the faster it throbs.</summary>
public sealed class UIHPWarning : Component
{
    public Motion tweAlpha = null!;
    public HUDProgressBase[] huds = [];

    /// <summary>The share of life below which it warns, and the seconds of a throb there and at none.</summary>
    public float showWarningHP = 0.25f, minSpeed = 1, maxSpeed = 0.2f;

    protected override void OnFrame()
    {
        float life = Array.Find(huds, static bar => bar.characterHealth is { IsAlive: true })?.ForeSlider.Filled ?? 1;
        tweAlpha.Node.Active = life < showWarningHP;
        if (life < showWarningHP) tweAlpha.Seconds = float.Lerp(maxSpeed, minSpeed, life / showWarningHP);
    }
}
