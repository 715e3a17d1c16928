namespace GameUI;

/// <summary>A level with the bar of its experience, which runs through every level on its way.</summary>
public sealed class LevelBar : Component
{
    const string Full = "经验值已满";
    const float AlmostFull = 0.9999f; // a full bar mustn't count as the next level
    const float Seconds = 0.12f;

    public CommonExpBar bar = null!;
    public Label labLv = null!, labExp = null!;

    /// <summary>What it says when no more experience can be gained.</summary>
    public string fullText = Full;

    /// <summary>The bar has run into a higher level.</summary>
    public Signal Rose { get; } = new();

    /// <summary>"120/300", or the word for a level that holds no more.</summary>
    public static string ExpOf(LevelModel level, string whenFull = Full) =>
        level.IsMaxExp ? whenFull : $"{level.NowLevelExp}/{level.NowLevelMaxExp}";

    public void Show(LevelModel level, bool run) => Show(level.Level, level.Progress, ExpOf(level, fullText), run);

    public void Show(int level, float progress, string text, bool run)
    {
        float target = level + Math.Min(progress, AlmostFull);
        if (run) bar.SetTarget(target, progress);
        else bar.Init(target, progress, Seconds);
        labExp.Text = text;
        ShowLevel();
    }

    protected override void OnCreate() => bar.onLvUp = Rose.Send;
    protected override void OnLateFrame() => ShowLevel();

    void ShowLevel()
    {
        if (bar.ShownLevel is { } level) labLv.Write(level);
    }
}
