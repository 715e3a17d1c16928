namespace Game;

/// <summary>The shape in which a skill is aimed; Fixed is a circle round its user.</summary>
public enum SkillRuneType { None, Circle, Sector, Line, Fixed }

[TemplateRecord]
public sealed class SkillRuneInfo
{
    /// <summary>Whether the ground warns of it when an enemy casts it.</summary>
    public bool ShowPreWarn = true;

    public SkillRuneType runeType;

    /// <summary>How large its mark is: a circle's width, a line's length.</summary>
    public float reachRadius = 10;
}

/// <summary>What the skill buttons ask of the marks with which the player aims.</summary>
public abstract class SkillRune : Singleton<SkillRune>
{
    /// <summary>Called in every frame while a button is pressed.</summary>
    public abstract void ShowRune(SkillRuneInfo runeInfo, bool isAssistHero, bool isLeft, Hero hero);

    /// <summary>Casts where the mark is; tells what <see cref="CharacterSkill.UseSkill"/> does.</summary>
    public abstract bool ReleaseSkill(int skillIndex);

    /// <summary>The pointer has come back to the button, or left it.</summary>
    public abstract void OnRuneIn();
    public abstract void OnRuneOut();
}
