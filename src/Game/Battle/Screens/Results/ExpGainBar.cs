namespace GameUI;

/// <summary>A level and its bar as they were before a battle, which count up to what they are now.</summary>
public sealed class ExpGainBar : Component
{
    const float Seconds = 1;

    ExpState old;
    LevelModel now = null!;
    int intLevel;

    public Label labLevel = null!, labAddEXP = null!;
    public ProgressBar sliEXP = null!;
    public Node goIsMaxLevel = null!;

    /// <summary>The bar has run into a higher level for the first time.</summary>
    public Signal Rose { get; } = new();

    public bool HasGained => now.Exp > old.Exp;

    public void SetData(ExpState before, LevelModel level)
    {
        old = before;
        now = level;
        intLevel = before.Level;
        goIsMaxLevel.Active = level.IsMaxExp;
        sliEXP.SetShown(!level.IsMaxExp);
        labAddEXP.SetShown(HasGained);
        ShowAt(0);
    }

    public void Play() => Tween.Number(this, 0, 1, Seconds, ShowAt).Ease(Easing.Linear);

    /// <param name="way">From 0, as it was, to 1, as it is.</param>
    void ShowAt(float way)
    {
        float first = old.NowLevelMaxExp == 0 ? 1 : (float)old.NowLevelExp / old.NowLevelMaxExp;
        float bars = float.Lerp(first, now.Level - old.Level + now.Progress, way);
        int level = way >= 1 ? now.Level : Math.Min(old.Level + (int)bars, now.Level);
        if (level > old.Level && intLevel == old.Level) Rose.Send();
        intLevel = level;
        labLevel.Text = $"Lv.{level}";
        labAddEXP.Text = $"+{(int)((double)way * (now.Exp - old.Exp))}";
        sliEXP.Value = bars - (level - old.Level);
    }
}

/// <summary>What stands below one of the team on the board of a win.</summary>
public sealed class HeroLvInfo : Component
{
    HeroInfo hero = null!;
    TeamStage stage = null!;

    public Picture sprIcon = null!, sprFrame = null!, sprGround = null!;
    public ExpGainBar bar = null!;
    public Node LvUpTitle = null!;

    public void SetData(HeroInfo member, ExpState before, TeamStage standsOn)
    {
        hero = member;
        stage = standsOn;
        var icon = member.GetIcon();
        sprIcon.Show(icon.Content);
        sprFrame.Show(icon.Frame);
        sprGround.ShowGroundOf(icon.Frame);
        bar.SetData(before, member.Level);
    }

    public void Celebrate()
    {
        LvUpTitle.Active = true;
        AudioController.Instance?.SetAudio(AudioName.Audio_Exp_Up);
        stage.ShowEffect(hero, "effects/LevelUp");
    }
}
