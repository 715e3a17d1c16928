namespace GameUI;

/// <summary>Plays motions from their beginning whenever it appears, and hides itself when it is told that they are over.</summary>
public sealed class UIEffectAutoPlay : Component
{
    public List<TimedMotion> tweeners { get; set; } = [];

    public void Finish()
    {
        foreach (var motion in tweeners) motion.ResetToStart();
        Node.Active = false;
    }

    public void OnFinish() => Node.Active = false;

    protected override void OnEnable()
    {
        foreach (var motion in tweeners)
        {
            motion.ResetToStart();
            motion.PlayForward();
        }
    }

    protected override void OnDisable() => Finish();
}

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

/// <summary>Announces a boss; its motions run on however much the battle is slowed.</summary>
public sealed class UIEffectShowBoss : Component
{
    /// <summary>The announcement with its motions.</summary>
    public Node? Banner { get; set; }

    public void ShowBossTip()
    {
        var banner = Banner ?? Node;
        banner.Active = true;
        var motions = new List<TimedMotion>();
        banner.GetAllBelow(motions);
        foreach (var motion in motions)
        {
            motion.RealTime = true;
            motion.ResetToStart();
            motion.PlayForward();
        }
    }
}
