namespace Game;

/// <summary>The shape in which a skill is aimed; Fixed is a circle round its user.</summary>
public enum SkillRuneType { None, Circle, Sector, Line, Fixed }

[TemplateRecord]
public sealed class SkillRuneInfo
{
    const float Reaction = 0.7f, SlowWalk = 1.8f, Body = 0.5f, ToTheSide = 2;

    /// <summary>Whether the ground warns of it when an enemy casts it.</summary>
    public bool ShowPreWarn = true;

    public SkillRuneType runeType;

    /// <summary>How large its mark is: a circle's width, a line's length.</summary>
    public float reachRadius = 10;

    /// <summary>For a skill that strikes a while after it came off: so many seconds longer the ground warns of it.</summary>
    public float strikeDelay;

    /// <summary>How long the ground has to warn so that whoever stands in the middle sees it and walks out.</summary>
    public float SecondsToLeave => Reaction + (runeType is SkillRuneType.Circle or SkillRuneType.Fixed
        ? reachRadius / 2 + Body : ToTheSide) / SlowWalk;
}

/// <summary>The marks with which the player aims, as the skill buttons see them.</summary>
public sealed class SkillRune : Singleton<SkillRune>
{
    const float AssistSector = 10, AssistLine = 5;

    public RuneBase circle = null!, fixCircle = null!, sector = null!, line = null!;

    /// <summary>The last that was chosen.</summary>
    public RuneBase? currentRuneBase { get; private set; }

    /// <summary>Called in every frame while a button is pressed. Nothing is seen while the pointer is on that.</summary>
    public void ShowRune(SkillRuneInfo runeInfo, bool isAssistHero, bool isLeft, Hero hero)
    {
        if (runeInfo.runeType == SkillRuneType.None) return;
        (currentRuneBase, float size) = (runeInfo.runeType, isAssistHero) switch
        {
            (SkillRuneType.Sector, true) => (circle, AssistSector),
            (SkillRuneType.Line, true) => (circle, AssistLine),
            (SkillRuneType.Sector, _) => (sector, runeInfo.reachRadius),
            (SkillRuneType.Line, _) => (line, runeInfo.reachRadius),
            (SkillRuneType.Fixed, false) => (fixCircle, runeInfo.reachRadius),
            _ => (circle, runeInfo.reachRadius),
        };
        if (currentRuneBase.Out) currentRuneBase.Show(runeInfo, size, hero);
    }

    /// <summary>Casts where the mark is; tells what <see cref="CharacterSkill.UseSkill"/> does.</summary>
    public bool ReleaseSkill(int skillIndex) => currentRuneBase?.ReleaseSkill(skillIndex) ?? false;

    /// <summary>The pointer has come back to the button, or left it.</summary>
    public void OnRuneIn() => currentRuneBase?.OnRuneIn();
    public void OnRuneOut() => currentRuneBase?.OnRuneOut();

    public void Hide() => currentRuneBase?.Hide();
}
