namespace Engine;

/// <summary>
/// Finds out how many times as many frames come when the world is filmed smaller. It does so by turns: what is seen changes all the time,
/// and a scene that has just begun grows quicker by itself.
/// </summary>
sealed class FilmTrial
{
    const int FramesOfTurn = 16, Unsettled = 2; // the first frames of a turn still make room for the other size

    int frames;
    double small, large;

    /// <summary>In the first and the last of four turns, so that neither size has the better time.</summary>
    public bool IsSmaller => frames / FramesOfTurn is 0 or 3;

    public bool IsOver => frames == 4 * FramesOfTurn;
    public double Gain => large / small;

    /// <summary>Takes note of a frame's time.</summary>
    public void Add(double seconds)
    {
        if (frames % FramesOfTurn >= Unsettled)
        {
            if (IsSmaller) small += seconds;
            else large += seconds;
        }
        frames++;
    }
}
