using System.Globalization;

namespace Shell;

/// <summary>Rolls the whole number in its label to a new one, however large.</summary>
[Needs(typeof(Label))]
public sealed class NumberChangeAni : Component
{
    public float changeTime = 0.5f;

    /// <summary>How large the label is while it rolls.</summary>
    public float swell = 1.2f;

    Tween? roll;

    [NotASetting] public Func<double, string> Format { get; set; } = static number => number.ToString(CultureInfo.InvariantCulture);

    [NotASetting] public double Shown { get; private set; }

    public void SetStartNumber(double num)
    {
        roll?.Kill();
        Node.Scale = Vector3.One;
        ShowText(num);
    }

    /// <summary>Rolls on from what is shown. A roll that is under way ends without its callback.</summary>
    public void SetEndNumber(double num, Action? cb = null)
    {
        roll?.Kill();
        double way = num - Shown;
        if (way == 0)
        {
            Arrive();
            return;
        }
        Node.Scale = new(swell, swell, 1);
        roll = Tween.Number(this, 1, 0, changeTime, left => ShowText(num - Math.Truncate(way * left))).Ease(Easing.Linear).Then(Arrive);

        void Arrive()
        {
            SetStartNumber(num);
            cb?.Invoke();
        }
    }

    void ShowText(double num) => Get<Label>()!.Text = Format(Shown = num);
}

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
        (time, isRunning) = (0, false);
        Ended.Send();
    }
}
