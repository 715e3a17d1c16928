namespace Engine;

/// <summary>
/// Chooses how large the world is filmed, so that a slow machine still shows thirty pictures a second. It is told how long each frame took,
/// and judges by whole seconds, since single frames are late for other reasons. Where a smaller film brings no more pictures, it stays
/// sharp.
/// </summary>
/// <param name="scale">Where it begins.</param>
/// <param name="byProcessor">
/// Whether a processor draws. Enlarging costs it as much as it saves at three quarters, so that size would only be less sharp.
/// </param>
public sealed class FilmPace(float scale = 1, bool byProcessor = false)
{
    const double LeastRate = 31, RoomyRate = 38; // frames a second that are too few, and that leave room for a larger film
    const double LeastGain = 1.12; // how many times as many frames have to come for a smaller film to be worth its blur
    const int SlowSeconds = 2; // in a row, before another size is tried
    const int FirstPatience = 8, MostPatience = 240, Probation = 60; // seconds

    static readonly float[] cardScales = [1, 0.75f, 0.6f, 0.5f], processorScales = [1, 0.6f, 0.5f];

    readonly float[] scales = byProcessor ? processorScales : cardScales;
    int step = Math.Max(0, Array.FindLastIndex(byProcessor ? processorScales : cardScales, one => one >= scale));
    int frames, slow, roomy, patience = FirstPatience, sinceGrown = Probation;
    int untilNextTry, pauseOfTries = 20; // seconds
    int next = 1; // the size to try: 1 for the next smaller, -1 for the next larger
    double passed;
    FilmTrial? trial;

    /// <summary>The share of the screen's width and height that is filmed.</summary>
    public float Scale => scales[IsOthersTurn ? step + next : step];

    bool TriesSmaller => next > 0;
    bool IsOthersTurn => trial is not null && trial.IsSmaller == TriesSmaller;

    /// <summary>Takes note of a frame in which the world was filmed.</summary>
    public void Add(double seconds)
    {
        if (trial is not null)
        {
            trial.Add(seconds);
            if (trial.IsOver) EndTrial(trial.Gain);
            return;
        }
        frames++;
        passed += seconds;
        if (passed < 1) return;
        EndSecond(frames / passed);
        frames = 0;
        passed = 0;
    }

    void EndSecond(double rate)
    {
        slow = rate < LeastRate ? slow + 1 : 0;
        roomy = rate > RoomyRate ? roomy + 1 : 0;
        untilNextTry--;
        if (++sinceGrown == Probation) patience = FirstPatience;
        if (slow >= SlowSeconds && untilNextTry <= 0) BeginTrial();
        else if (roomy >= patience && step > 0) Grow();
    }

    void BeginTrial()
    {
        if (step + next < 0 || step + next == scales.Length) next = -next;
        trial = new();
    }

    /// <summary>
    /// Goes on the same way at once where the other size suits better, and looks the other way later: a smaller film may only have seemed
    /// quicker because other programs were busy, and would stay for good.
    /// </summary>
    void EndTrial(double gain)
    {
        trial = null;
        bool isSmallerWorthIt = gain >= LeastGain;
        bool suitsBetter = isSmallerWorthIt == TriesSmaller;
        if (suitsBetter && TriesSmaller) Shrink();
        else if (suitsBetter) step--;
        if (suitsBetter && step > 0 && step < scales.Length - 1) return;
        next = -next;
        untilNextTry = pauseOfTries;
        pauseOfTries *= 4; // since each look is seen
    }

    /// <summary>A size that has to be taken back soon is tried again later each time, or the picture would flicker between two.</summary>
    void Shrink()
    {
        if (sinceGrown < Probation) patience = Math.Min(patience * 3, MostPatience);
        step++;
        roomy = 0;
        sinceGrown = Probation;
    }

    void Grow()
    {
        step--;
        roomy = 0;
        sinceGrown = 0;
        next = 1;
        untilNextTry = 0;
    }
}
