namespace Game;

/// <summary>Reaches its user at once.</summary>
public class SkillAffectUserAtSpawned : SkillAffector
{
    protected override void skillBase_doSkillSpawned() => AffectUser();

    protected void AffectUser()
    {
        skillBase.Affect(affectIndex, User);
        EndIfWanted();
    }
}

/// <summary>Reaches its user once, after a while.</summary>
public sealed class SkillAffectUserDelay : SkillAffectUserAtSpawned
{
    public float delay = 1;

    protected override void skillBase_doSkillSpawned() => skillBase.After(delay, AffectUser);
}

/// <summary>Reaches its user at once or after a while, and then by chance at intervals.</summary>
public sealed class SkillAffectUserInterval : SkillAffectUserAtSpawned
{
    public float delay, interval, during;

    /// <summary>The chance, in percent.</summary>
    public float pro;

    /// <summary>Whether it needs another of its side who still stands.</summary>
    public bool inCompany;

    bool IsAlone => !CharacterManager.AlliesOf(User).ToList().Exists(ally => ally.IsAlive && !ally.Is(User));

    protected override void skillBase_doSkillSpawned()
    {
        if (delay > 0) skillBase.After(delay, AffectIfWanted);
        else AffectIfWanted();
    }

    protected override void Tick(float delta)
    {
        if (timer.Every(delta, interval, during, delay) && pro > BattleRandom.Range(1, 100)) AffectIfWanted();
    }

    void AffectIfWanted()
    {
        if (!inCompany || !IsAlone) AffectUser();
    }
}

/// <summary>Reaches its user in every frame in which its life is from one percentage up to another.</summary>
public sealed class SkillAffectUserOnHp : SkillAffectUserAtSpawned
{
    public SkillArg HpPct0 = new(), HpPct1 = new();

    protected override void skillBase_doSkillSpawned() => Tick(0);

    protected override void Tick(float delta)
    {
        float life = User.characterHealth.HP;
        float most = User.characterHealth.HPMax;
        if (most * HpPct0.Value(skillBase) * 0.01 <= life && life < most * HpPct1.Value(skillBase) * 0.01) AffectUser();
    }
}

/// <summary>Reaches whoever hurts its user.</summary>
public class SkillAffectMurdererAtSpawned : SkillAffector
{
    bool isAnswering;

    protected override void skillBase_doSkillSpawned() => WhenHurt(User, HandleOnUserHurt);

    // Two who answer each other's blows with blows would never stop.
    void HandleOnUserHurt(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args)
    {
        if (isAnswering || murderer is not { IsAlive: true }) return;
        isAnswering = true;
        skillBase.Affect(affectIndex, murderer);
        isAnswering = false;
    }
}

/// <summary>The same, from some seconds on.</summary>
public sealed class SkillAffectMurdererDelay : SkillAffectMurdererAtSpawned
{
    public float delay = 1;

    protected override void skillBase_doSkillSpawned() => skillBase.After(delay, base.skillBase_doSkillSpawned);
}

/// <summary>Cancels a blow that would kill its user, and reaches the user instead.</summary>
public class SkillAffectUserWhenPreDeath : SkillAffector
{
    /// <summary>How often in a battle.</summary>
    public int EffectCount = 1;

    protected override void skillBase_doSkillSpawned() => BeforeUserIsHurt(OnBeforeHurt);

    protected virtual void OnSaved() => skillBase.Affect(affectIndex, User);

    float OnBeforeHurt(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args)
    {
        if (damage < suffer.characterHealth.HP || skillBase.Tallied(this) >= EffectCount) return damage;
        int count = skillBase.Tally(this) + 1;
        suffer.Get<JiuWeiHuEffect>()?.OnChange(count);
        OnSaved();
        return 0;
    }
}

/// <summary>The same, and strikes all enemies as hard as the user would heal.</summary>
public sealed class SkillAffectUserWhenPreDeathAndAttack : SkillAffectUserWhenPreDeath
{
    protected override void OnSaved()
    {
        var cast = skillBase.skillInfo;
        foreach (var enemy in CharacterManager.EnemiesOf(User).ToList())
            Hurt(enemy, GameFormula.CalcCure(User, cast.magicEarning, 0, enemy, cast.isMagicDamage, out _), true);
        base.OnSaved();
    }
}
