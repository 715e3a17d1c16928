namespace GameUI;

/// <summary>One cooldown that shades several buttons at once.</summary>
public sealed class SkillActionCDShow : Singleton<SkillActionCDShow>
{
    float mCDTime, totalCDTime;

    public Picture[] actionCDTags = [];

    public static SkillActionCDShow? instance => Ins;
    public bool isCDing { get; private set; }

    /// <summary>Begins one, unless one is shown.</summary>
    public void ShowCD(float cdTime)
    {
        if (isCDing) return;
        mCDTime = totalCDTime = cdTime;
        ShowCD();
    }

    /// <summary>Without any time left, the shade stays until <see cref="OffCD()"/>.</summary>
    public void ShowCD() => Show(1);

    /// <summary>Lets the one that is shown end in so many seconds.</summary>
    public void OffCD(float cdTime)
    {
        if (isCDing) mCDTime = totalCDTime = cdTime;
    }

    public void OffCD() => Show(0);

    protected override void OnEnable() => OffCD();

    protected override void OnFrame()
    {
        if (!isCDing || mCDTime <= 0) return;
        mCDTime -= Time.Delta;
        Show(Math.Max(mCDTime / totalCDTime, 0));
    }

    void Show(float fill)
    {
        isCDing = fill > 0;
        foreach (var shade in actionCDTags) shade.Filled = fill;
    }
}
