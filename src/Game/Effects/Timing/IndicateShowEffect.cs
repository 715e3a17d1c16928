namespace GameClient;

/// <summary>A pointer that is shown once in a scene, for a while.</summary>
public sealed class IndicateShowEffect : Singleton<IndicateShowEffect>
{
    public float autoDisactiveTime = 3;

    float timer;

    public static void Show()
    {
        if (Ins == null) Template.Build("parts/effects/IndicatorShowUp");
    }

    public static void Hide() => Ins?.Node.Active = false;

    protected override void OnEnable() => timer = 0;

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer >= autoDisactiveTime) Node.Active = false;
    }
}
