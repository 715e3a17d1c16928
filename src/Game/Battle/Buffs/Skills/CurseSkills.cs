namespace Game;

/// <summary>A change of so many percent, which the tough shake off sooner.</summary>
public abstract class SkillBuffCurse : SkillBuffTimed
{
    public SkillArg percent = new();
    public bool OnlyAffectMonstor;

    protected abstract void Curse(CharacterCom c, float seconds, float percent);

    protected override void Apply(CharacterCom c, float seconds)
    {
        if (!OnlyAffectMonstor || IsMonster(c)) Curse(c, seconds * GameFormula.CalcTough(c), Read(percent));
    }
}

/// <summary>The victim takes more damage.</summary>
public sealed class SkillBuffAddDamage : SkillBuffCurse
{
    /// <summary>What comes on top of the percentage.</summary>
    public SkillArg addDamage = new();

    protected override void Curse(CharacterCom c, float seconds, float percent) =>
        BuffAddDamage.AddDamage(c, seconds, percent, Read(addDamage), buffEffect, IconId);
}

/// <summary>The victim deals less damage.</summary>
public sealed class SkillBuffReducePower : SkillBuffCurse
{
    /// <summary>What goes off after the percentage.</summary>
    public SkillArg Power = new();

    protected override void Curse(CharacterCom c, float seconds, float percent)
    {
        BuffReducePower.ReducePower(c, seconds, percent, Read(Power), buffEffect, IconId);
        if (percent >= 0) Tell(c, "输出降低", false);
    }
}

/// <summary>Less of each healing arrives, or with <c>Add</c> more.</summary>
public sealed class SkillBuffReduceCureLevel : SkillBuffCurse
{
    public bool Add;

    protected override void Curse(CharacterCom c, float seconds, float percent)
    {
        float level = Add ? -percent : percent;
        BuffReduceCure.ReduceCure(c, seconds, level, buffEffect, IconId);
        Tell(c, level >= 0 ? "治疗降低" : "治疗提高", false);
    }
}
