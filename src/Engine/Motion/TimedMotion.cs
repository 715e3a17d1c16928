namespace Engine;

/// <summary>Whether a motion runs once, starts over at its end, or turns round there.</summary>
public enum MotionStyle { Once, Loop, BackAndForth }

/// <summary>Whether a motion plays each time that it is switched on, or only when it is told to.</summary>
public enum MotionStart { Auto, Manual }

/// <summary>
/// The clock of a motion that content files set up: it takes a progress from 0 to 1 and back, and says when it is over.
/// What it changes is up to the classes made from it.
/// </summary>
public abstract class TimedMotion : Component
{
    float waited;
    bool backward;

    /// <summary>How long one way takes.</summary>
    public float Seconds { get; set; } = 0.3f;

    /// <summary>How long it waits before it begins.</summary>
    public float Delay { get; set; }

    /// <summary>How it moves, unless it has a curve.</summary>
    public Easing Ease { get; set; } = Easing.OutQuad;

    /// <summary>How it moves: the way gone at each part of the time, both from 0 to 1.</summary>
    public Curve? Curve { get; set; }

    public MotionStyle Style { get; set; }

    public MotionStart Start { get; set; }

    /// <summary>Whether it goes on while the game is slowed or stopped, as the interface should.</summary>
    public bool RealTime { get; set; } = true;

    /// <summary>Motions of one number can be played together with <see cref="PlayGroup"/>.</summary>
    public int Group { get; set; }

    /// <summary>Sent whenever it arrives, at its end or back at its start.</summary>
    public Signal Finished { get; } = new();

    /// <summary>How much of its time has passed, from 0 to 1. Setting it shows that moment at once.</summary>
    [NotASetting]
    public float Progress { get; set { field = Math.Clamp(value, 0, 1); Show(); } }

    /// <summary>Whether it is under way.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Runs on from where it is towards its end.</summary>
    public void PlayForward() => Play(true);

    /// <summary>Runs from where it is back towards its start.</summary>
    public void PlayBackward() => Play(false);

    /// <summary>Runs on from where it is towards its end, or else back.</summary>
    public void Play(bool forward)
    {
        backward = !forward;
        IsPlaying = true;
        waited = 0;
    }

    /// <summary>Runs from its start, wherever it is.</summary>
    public void Restart()
    {
        Progress = 0;
        PlayForward();
    }

    /// <summary>Goes back to where its last run began: its start, or its end if it last ran backward.</summary>
    public void ResetToStart()
    {
        IsPlaying = false;
        waited = 0;
        Progress = backward ? 1 : 0;
    }

    /// <summary>Jumps to where it was going.</summary>
    public void Finish()
    {
        Progress = backward ? 0 : 1;
        Arrive();
    }

    /// <summary>Plays all motions with this group number on a node and below it from their beginning.</summary>
    public static void PlayGroup(Node node, int group)
    {
        var motions = new List<TimedMotion>();
        node.GetAllBelow(motions);
        foreach (var motion in motions)
            if (motion.Group == group)
            {
                motion.ResetToStart();
                motion.PlayForward();
            }
    }

    /// <summary>Shows the state at a point of the way; curves may lead past 0 and 1.</summary>
    protected abstract void Apply(float way);

    protected internal override void OnEnable()
    {
        if (Start != MotionStart.Auto) return;
        backward = false;
        ResetToStart();
        PlayForward();
    }

    protected internal override void OnFrame()
    {
        if (!IsPlaying) return;
        float time = RealTime ? Time.RealDelta : Time.Delta;
        waited += time;
        if (waited < Delay) return;
        float gone = Math.Min(time, waited - Delay) / Math.Max(Seconds, 1e-6f);
        if (gone <= 0) return; // or standing at its start would count as having arrived
        float next = Progress + (backward ? -gone : gone);
        if (next is > 0 and < 1)
        {
            Progress = next;
            return;
        }
        if (Style == MotionStyle.Once)
        {
            Finish();
            return;
        }
        if (Style == MotionStyle.Loop) Progress = next - MathF.Floor(next);
        else TurnRound(gone);
    }

    /// <summary>Goes on past one end or, in a long frame, several: there from 0 to 1 and back from 1 to 2.</summary>
    void TurnRound(float gone)
    {
        float round = ((backward ? 2 - Progress : Progress) + gone) % 2;
        backward = round > 1;
        Progress = backward ? 2 - round : round;
    }

    void Arrive()
    {
        IsPlaying = false;
        Finished.Send();
    }

    void Show() => Apply(Curve?.Evaluate(Progress) ?? Ease.At(Progress));
}
