namespace GameUI;

/// <summary>Fades the ground behind a dialog in.</summary>
public sealed class UIEffectDialogBackground : Component
{
    public float duration { get; set; } = 0.2f;

    /// <summary>The motion that fades it; made by itself when the layout brings none.</summary>
    public TimedMotion? tweAlpha { get; set; }

    protected override void OnCreate()
    {
        if (tweAlpha == null && Get<Visual>() is { } ground)
            tweAlpha = Node.Add<Motion>(m =>
            {
                m.What = MotionOf.Opacity;
                m.Start = MotionStart.Manual;
                m.To = new(ground.Color.A);
            });
        if (tweAlpha != null) tweAlpha.Seconds = duration;
    }

    protected override void OnEnable()
    {
        tweAlpha?.ResetToStart();
        tweAlpha?.PlayForward();
    }
}
