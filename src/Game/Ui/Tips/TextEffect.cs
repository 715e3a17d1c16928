namespace GameUI;

/// <summary>Lets letters hop one after the other, for as long as one has to wait.</summary>
public sealed class TextEffect : Component
{
    Tween? sequence;

    /// <summary>The letters in the order in which they hop.</summary>
    public List<UiRect> texts { get; set; } = [];

    /// <summary>How high they hop, as a part of their width.</summary>
    public float MoveDistance { get; set; } = 0.5f;

    /// <summary>How long the way up takes, and the way down.</summary>
    public float Interval { get; set; } = 0.1f;

    /// <summary>A rest after the last one.</summary>
    public float Pause { get; set; }

    protected override void OnEnable()
    {
        if (sequence is not null) sequence.Paused = false;
    }

    protected override void OnStart() // the letters have their places by now
    {
        World.Get<UiSystem>().Layout();
        var wave = Tween.Sequence(this);
        foreach (var letter in texts)
        {
            var top = letter.AnchoredPosition;
            top.Y += letter.Size.X * MoveDistance;
            wave.Next(letter.MoveTo(top, Interval).BackAndForth().RealTime());
        }
        if (Pause > 0) wave.Wait(Pause);
        sequence = wave.Loop().RealTime();
    }

    protected override void OnDisable()
    {
        if (sequence is not null) sequence.Paused = true;
    }
}
