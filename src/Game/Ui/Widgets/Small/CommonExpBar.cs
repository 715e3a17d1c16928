namespace GameUI;

/// <summary>
/// A bar of experience that fills up, empties at each new level and goes on. Levels are counted with their part: 7.25 is
/// level 7 with a quarter of its experience.
/// </summary>
public sealed class CommonExpBar : Component
{
    const float Near = 0.01f;
    float nowLv = 1, targetLv = 1, refSpeed, targetExp;
    bool isInit;

    public ProgressBar? bar { get; set; }

    /// <summary>About how many seconds it takes.</summary>
    public float animationTime { get; set; } = 0.1f;

    /// <summary>It passes into a new level, and it arrives.</summary>
    [NotASetting] public Action? onLvUp { get; set; }
    [NotASetting] public Action? onDone { get; set; }

    /// <summary>The level that the bar is in by now; null until it is told one, also each time after it was hidden.</summary>
    public int? ShownLevel => isInit ? (int)nowLv : null;

    /// <summary>Shows a state at once.</summary>
    public void Init(float lv, float exp, float time)
    {
        targetExp = exp;
        isInit = true;
        animationTime = time;
        refSpeed = 0;
        nowLv = targetLv = lv;
        if (bar != null) bar.Value = exp;
    }

    /// <summary>Moves there; the first time after it appears it is there at once.</summary>
    public void SetTarget(float lv, float exp)
    {
        if (!Node.IsActive) return;
        if (isInit)
        {
            targetLv = lv;
            targetExp = exp;
        }
        else Init(lv, exp, 0.1f);
    }

    protected override void OnDisable()
    {
        isInit = false;
        targetLv = nowLv = 1;
    }

    protected override void OnFrame()
    {
        if (nowLv == targetLv) return;
        float lastLv = nowLv;
        nowLv = Damp.Number(nowLv, targetLv, ref refSpeed, animationTime, Time.Delta);
        bool arrived = MathF.Abs(nowLv - targetLv) < Near;
        if (arrived) nowLv = targetLv;
        if (bar != null) bar.Value = arrived && targetExp == 1 ? 1 : nowLv - MathF.Floor(nowLv);
        if (arrived) onDone?.Invoke();
        if ((int)lastLv < (int)nowLv) onLvUp?.Invoke();
    }
}
