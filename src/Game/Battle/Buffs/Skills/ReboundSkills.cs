namespace Game;

/// <summary>Answers those who hurt its user, for as long as the skill is there.</summary>
public abstract class SkillBuffAnswer : SkillBaseAssist
{
    /// <summary>The seconds since it was cast.</summary>
    protected float timer { get; private set; }

    protected abstract void Answer(CharacterCom murderer, float damage, HitArgs? args);

    protected override void OnCreate() => skillBase.doSkillSpawned += OnSkillSpawned;
    protected override void OnEnable() => timer = 0;
    protected override void OnFrame() => timer += Time.Delta;

    protected virtual void OnSkillSpawned()
    {
        var health = User.characterHealth;
        health.doHurt += OnCharacterHurt;
        skillBase.WhenCastEnds(() => health.doHurt -= OnCharacterHurt);
    }

    void OnCharacterHurt(CharacterCom suffer, float damage, CharacterCom? murderer, bool magic, bool critical, HitArgs? args)
    {
        if (murderer is { IsAlive: true } && skillBase.effective) Answer(murderer, damage, args);
    }
}

/// <summary>Throws a share of the damage back, and something on top.</summary>
public class SkillBuffReboundDamage : SkillBuffAnswer
{
    public SkillArg percent = new(), reboundDamage = new();

    protected override void Answer(CharacterCom murderer, float damage, HitArgs? args) =>
        BuffReboundDamage.StrikeBack(User, murderer, args, percent.Value(skillBase) / 100 * damage + reboundDamage.Value(skillBase));
}

/// <summary>The same with what the user's immunity has kept off.</summary>
public sealed class SkillBuffReboundDamageByImmunity : SkillBuffReboundDamage
{
    protected override void OnSkillSpawned()
    {
        var health = User.characterHealth;
        health.DoImmunity += OnCharacterImmunity;
        skillBase.WhenCastEnds(() => health.DoImmunity -= OnCharacterImmunity);
    }

    void OnCharacterImmunity(float power, bool magic, CharacterCom? murderer, HitArgs? args)
    {
        if (murderer != null && skillBase.effective) Answer(murderer, power, args);
    }
}

/// <summary>For some seconds, strikes back with a share of the user's armor.</summary>
public sealed class SkillBuffReboundDamageByArmor : SkillBuffAnswer
{
    public bool isMagic;
    public SkillArg time = new(), percent = new();

    protected override void Answer(CharacterCom murderer, float damage, HitArgs? args)
    {
        if (timer <= time.Value(skillBase))
            BuffReboundDamage.StrikeBack(User, murderer, args, User.characterHealth.Armor(isMagic) * percent.Value(skillBase) * 0.01f);
    }
}

/// <summary>For some seconds, each hit makes whoever dealt it heal worse for as long.</summary>
public sealed class SkillBuffReboundDisableCureLevel : SkillBuffAnswer
{
    public SkillArg time = new(), cureLevel = new();

    protected override void Answer(CharacterCom murderer, float damage, HitArgs? args)
    {
        float seconds = time.Value(skillBase);
        if (timer <= seconds)
            murderer.Node.Add<SimpleDisableCureLevelBuff>(buff =>
            {
                buff.time = seconds;
                buff.cureLevel = (int)cureLevel.Value(skillBase);
            });
    }
}
