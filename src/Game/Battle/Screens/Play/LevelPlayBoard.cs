using Game;

namespace GameUI;

/// <summary>A board over a level with waves and bosses. What kills bring is shown by each kind in its own way.</summary>
public abstract class LevelPlayBoard : PlayBoard, ICampaignUI
{
    bool hasShowLevelName;

    /// <summary>Its parent is the panel that makes way for a boss's bar.</summary>
    public Label WaveCountLabel = null!;

    public HUDProgressBase BossHPProgress = null!;
    public Picture sprBossIcon = null!;
    public Label labBossName = null!;

    /// <summary>What the boss is known for, or else the level; its parent is the strip that shows it for a while.</summary>
    public Label labBossTrick = null!;

    public UIEffectShowBoss effectShowBoss = null!;
    public Label labLevelName = null!;
    public Motion tweAlphaLevelName = null!;

    /// <summary>What lies over the upper part of the fight for a while: the name of the level, and words about a boss.</summary>
    public Node[] Strips => [tweAlphaLevelName.Node, effectShowBoss.Banner ?? effectShowBoss.Node, labBossTrick.Node.Parent!];

    /// <summary>Whether the level's name can be read just now.</summary>
    public bool IsNamed => tweAlphaLevelName.Node.Active;

    public int WaveCount { get; private set; }

    /// <summary>What fades in when the loading screen has gone; null for nothing.</summary>
    protected abstract string? LevelName { get; }

    protected virtual string WaveText => $"{WaveCount}/{Client.Game.MapInfo?.LevelData.EnemyGroups.Length ?? WaveCount}";

    static string Rule => Client.Game.MapData?.Rule ?? "";

    /// <summary>A sentence a line, as there is no time to read twice.</summary>
    public static string InLines(string trick) => trick.Replace("。", "。\n").TrimEnd();

    public abstract void GetCoin(int count);
    public void ShowAutoWalk(bool isShow) { }

    public void UpdateWave(int waveCount)
    {
        WaveCount = waveCount;
        WaveCountLabel.Text = WaveText;
    }

    public void ShowBossHP(EnemyDef bossInfo, CharacterHealth characterHealth)
    {
        bool isNew = !BossHPProgress.Node.Active || !characterHealth.Is(BossHPProgress.characterHealth);
        SwitchToBoss(true);
        if (!isNew) return;
        BossHPProgress.characterHealth = characterHealth;
        BossHPProgress.SkillIconManager?.Init(characterHealth);
        sprBossIcon.Show(bossInfo.HeroData.Icon.Content);
        labBossName.Text = bossInfo.HeroData.Name;
        effectShowBoss.ShowBossTip();
        AudioController.Instance?.SetAudio(AudioName.Audio_Show_Boss);
        if (Client.Game.Mode == GameMode.Tutorial) return; // nobody can beat that one, and she soon speaks for herself
        string trick = bossInfo.HeroInfo.Trick;
        TellInStrip(trick == "" ? Rule : trick);
    }

    public void HideBossHP() => SwitchToBoss(false);

    public void OnControlHeroChanged()
    {
        foreach (var slot in heroInfos) slot.skill.ChangeControled();
        if (Hero.currentControledHero is { } steered) SelectHero(steered.index);
    }

    protected override void OnStart()
    {
        base.OnStart();
        UpdateWave(Math.Max(WaveCount, 1));
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        ShowLevelName();
    }

    void TellInStrip(string words)
    {
        labBossTrick.Text = InLines(words);
        labBossTrick.Node.Parent!.Active = words != "";
    }

    void SwitchToBoss(bool isBoss)
    {
        BossHPProgress.Node.Active = isBoss;
        WaveCountLabel.Node.Parent!.Active = !isBoss;
    }

    void ShowLevelName()
    {
        if (hasShowLevelName || LoadingBar.IsShowing) return;
        hasShowLevelName = true;
        if (LevelName is not { } name) return;
        labLevelName.Text = name;
        tweAlphaLevelName.Node.Active = true;
        tweAlphaLevelName.Restart();
        if (Client.Game.MapData?.GetBossInfo() is null) AfterReal(tweAlphaLevelName.Seconds, () => TellInStrip(Rule));
    }
}
