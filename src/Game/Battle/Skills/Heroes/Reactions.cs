namespace Game;

/// <summary>Raises a number of one of its user's skills by a percentage, for the rest of the battle and only so often.</summary>
public abstract class SkillStacking(int slot, int limit) : SkillBaseAssist
{
    /// <summary>Which of that skill's effects, such as $1.</summary>
    public SkillArg Skill03DamageArg = new();

    public int skillOverlayLimit = limit;

    protected void Stack(SkillArg percent)
    {
        var (args, which) = (User.characterSkill.skillSlots[slot].args, Skill03DamageArg.argIndex);
        if (skillBase.Tally(this) < skillOverlayLimit && which >= 0 && which < args.Length) args[which] *= 1 + percent.Share(skillBase);
    }
}

/// <summary>Each time that its user dodges, its channel fires and the first skill grows.</summary>
public sealed class SkillGouDan02() : SkillStacking(0, 25)
{
    public SkillAffectIndex AffectIndex;
    public SkillArg Pct = new();

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        var health = User.characterHealth;
        health.DoDodge += OnDodge;
        skillBase.WhenCastEnds(() => health.DoDodge -= OnDodge);
    };

    void OnDodge()
    {
        skillBase.Affect(AffectIndex, User);
        User.characterHealth.hud.ShowBuff("人剑合一");
        Stack(Pct);
    }
}

/// <summary>With each pass over an area that hits, the third skill grows.</summary>
public sealed class SkillXiaoBaiLong01() : SkillStacking(2, 20)
{
    public SkillAffectIndex AfecIndex;
    public SkillArg Percent = new();

    protected override void OnCreate() => Listen(AfecIndex, _ =>
    {
        if (skillBase.IsFirstSkillAffect) Stack(Percent);
        skillBase.IsFirstSkillAffect = false;
    });
}

/// <summary>One channel marks somebody. Of those whom another brings, the marked goes to AffectIndex2 and all others to 1.</summary>
public sealed class SkillBaBoErBen03 : SkillBaseAssist
{
    public SkillAffectIndex AcceptAffectIndex1, AcceptAffectIndex2, AffectIndex1, AffectIndex2;

    CharacterCom? marked;

    protected override void OnCreate()
    {
        Listen(AcceptAffectIndex1, character => marked = character);
        Listen(AcceptAffectIndex2, character => skillBase.Affect(character.Is(marked) ? AffectIndex2 : AffectIndex1, character));
    }

    protected override void OnDisable() => marked = null;
}

/// <summary>Turns its user to whom the channel brings, and draws a line there.</summary>
public sealed class SkillYangJian03 : SkillListener
{
    public LineRendererCtrl LineRenderer = null!;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        User.Face(character.Position);
        LineRenderer.Target = character.characterSkill.mountPointsDic[MountPointType.Body];
    }

    protected override void OnDisable() => LineRenderer.Target = null;
}

/// <summary>Makes the change of a surface last as long as the cast says.</summary>
public sealed class SkillBishuiJinJingShou02 : SkillListener
{
    public SkillArg time = new();
    public MatFloatScaleByCurve Curve = null!;

    protected override void HandleOnSkillAffect(CharacterCom character) => Curve.TotalTime = time.Value(skillBase);
}
