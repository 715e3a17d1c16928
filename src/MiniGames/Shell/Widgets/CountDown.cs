namespace Shell;

/// <summary>Counts down in its label: some seconds of play, which can be held, or to a time of the device's clock, which can't.</summary>
[Needs(typeof(Label))]
public sealed class CountDown : Component
{
    /// <summary>Writes "12.5s" in place of "00:00:13".</summary>
    public bool isSec;

    double time;
    long? endTime;
    bool isRunning;

    public Signal Ended { get; } = new();

    /// <summary>Whether it is held with time left.</summary>
    public bool IsPaused => !isRunning && time > 0;

    public void SetCountDown(float down)
    {
        time = down;
        endTime = null;
        isRunning = true;
    }

    public void SetEndTime(long timestamp)
    {
        time = 0;
        endTime = timestamp;
        isRunning = true;
    }

    public void Pause() => isRunning &= endTime is not null;

    public void Continue() => isRunning |= IsPaused;

    protected override void OnFrame()
    {
        if (!isRunning) return;
        double left = endTime - TimeUtil.Timestamp ?? (time -= Time.Delta), shown = Math.Max(left, 0);
        Get<Label>()!.Text = isSec ? FormattableString.Invariant($"{shown:0.0}s") : TimeUtil.FormatCountDown((long)Math.Ceiling(shown));
        if (left >= 0) return;
        time = 0;
        isRunning = false;
        Ended.Send();
    }
}
