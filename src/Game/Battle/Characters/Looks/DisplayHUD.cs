using System.Numerics;

namespace Game;

public enum HealthBar { None, Ally, Enemy }

/// <summary>
/// What can float up from a character. The first six come with a number, the last six with words; the names of skills also with 1 for what
/// the player casts, or else 0.
/// </summary>
public enum FloatingText
{
    Hurt, AllyHurt, CriticalHurt, ExtraHurt, Cure, CriticalCure, OneHitKill, Miss, MImmunity, PImmunity,
    Buff, DeBuff, AllySkill, EnemySkill, BossSkill, BrokenTrick,
}

/// <summary>What is to be shown over a character. It draws nothing: whoever does hears of it through <see cref="GameEvent"/>.</summary>
public sealed class DisplayHUD : Component
{
    public static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0.27f, 0.729412f, 1);

    bool isWanted;

    public CharacterHealth characterHealth { get; private set; } = null!;

    /// <summary>Where its bar and its texts appear.</summary>
    public Node target => characterHealth.characterSkill.mountPointsDic[MountPointType.Head];

    /// <summary>Where that is seen, as the figure may be drawn aside.</summary>
    public Vector3 Seen => characterHealth.characterRenderer.Seen(target.WorldPosition);

    public HealthBar Bar { get; private set; }

    /// <summary>Bosses have theirs on the board instead.</summary>
    public bool IsBarShown => Bar != HealthBar.None && isWanted && Get<Boss>() == null;

    /// <summary>Null leaves the bar its own color.</summary>
    [NotASetting] public Color? BarColor { get; set => Change(ref field, value); }

    public string NickName { get; private set => Change(ref field, value); } = "";

    public bool IsMyHero() => characterHealth.characterState.union == CharacterUnion.Union_2;

    public void SetCharacterHealth(CharacterHealth health)
    {
        characterHealth = health;
        health.doDeath += _ => HideHud();
    }

    public void InitProgress(HealthBar bar, Color? color = null)
    {
        Bar = bar;
        BarColor = color;
    }
    public void InitNickName(string name) => NickName = name;
    public void ShowHud() => Change(ref isWanted, true);
    public void HideHud() => Change(ref isWanted, false);

    public void LessHP(float value, bool critical, bool extra, bool isDie) => Show(extra ? FloatingText.ExtraHurt
        : critical ? FloatingText.CriticalHurt
        : isDie ? FloatingText.OneHitKill
        : IsMyHero() ? FloatingText.AllyHurt : FloatingText.Hurt, value);

    public void AddHP(float value, bool critical) => Show(critical ? FloatingText.CriticalCure : FloatingText.Cure, value);
    public void ShowMiss() => Show(FloatingText.Miss);
    public void ShowOneHitKill() => Show(FloatingText.OneHitKill);
    public void ShowMImmunity() => Show(FloatingText.MImmunity);
    public void ShowPImmunity() => Show(FloatingText.PImmunity);
    public void ShowBuff(string words) => Show(FloatingText.Buff, 0, words);
    public void ShowDeBuff(string words) => Show(FloatingText.DeBuff, 0, words);

    /// <summary>Says that the player has struck into its trick in time.</summary>
    public void ShowBrokenTrick(string words) => Show(FloatingText.BrokenTrick, 0, words);

    public void ShowSkillName(FloatingText style, string name, bool isOwn = false) => Show(style, isOwn ? 1 : 0, name);

    void Show(FloatingText kind, float number = 0, string words = "") => GameEvent.Ins?.OnFloatingText?.Invoke(this, kind, number, words);

    void Change<T>(ref T held, T value)
    {
        held = value;
        if (Bar != HealthBar.None) GameEvent.Ins?.OnBarChange?.Invoke(this);
    }
}
