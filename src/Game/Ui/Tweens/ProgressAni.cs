namespace GameUI;

/// <summary>Fills or empties a picture in real time, and calls back.</summary>
public sealed class ProgressAni : Component
{
    /// <summary>The one on its own node if none is given.</summary>
    public Picture image { get => field ??= Node?.Get<Picture>()!; set; } = null!;

    float timer = 1, starPos, endPos;
    Action? cb;

    /// <summary>Shows the start at once; nothing moves before <see cref="PlayingAni"/>.</summary>
    public void SetData(float starPos, float endPos, float timer)
    {
        this.starPos = starPos;
        this.endPos = endPos;
        this.timer = timer;
        image.Filled = starPos;
    }

    public void SetCallBack(Action? cb) => this.cb = cb;

    /// <summary>Also counts for a run that is under way.</summary>
    public void ChangeEndPos(float endPos) => this.endPos = endPos;

    public void PlayingAni() => Run(Fill());

    IEnumerator<Wait> Fill()
    {
        for (float elapsed = 0; elapsed < timer;)
        {
            elapsed += Time.RealDelta;
            image.Filled = elapsed >= timer ? endPos : float.Lerp(starPos, endPos, elapsed / timer);
            yield return Wait.Frame;
        }
        cb?.Invoke();
    }
}
