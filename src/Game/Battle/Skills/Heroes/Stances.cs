namespace Game;

/// <summary>From when its channel fires, its user fights in one way or another, as its life says.</summary>
public abstract class SkillStances : SkillSpecialAttacks
{
    readonly List<(BuffBaseOverlayWithEffect Buff, BuffOverlayInfo Entry)> held = [];
    bool hasAffected;
    int? stance;

    /// <summary>Null to stay as it is.</summary>
    protected abstract int? StanceFor(float lifePercent);

    protected abstract void Enter(int stance);

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        base.HandleOnSkillAffect(character);
        hasAffected = true;
        OnFrame();
    }

    protected override void OnFrame()
    {
        if (!hasAffected || StanceFor(User.characterHealth.HP * 100 / User.characterHealth.HPMax) is not { } due || due == stance) return;
        stance = due;
        Release();
        Enter(due);
    }

    protected override void OnDisable()
    {
        (hasAffected, stance) = (false, null);
        Release();
    }

    /// <summary>Adds to a buff for as long as this stance lasts.</summary>
    protected void Hold(BuffBaseOverlayWithEffect buff, float value)
    {
        var entry = buff.StartManual(value, "", 0);
        entry.IsInborn = true;
        held.Add((buff, entry));
    }

    void Release()
    {
        foreach (var (buff, entry) in held) buff.StopManual(entry);
        held.Clear();
    }
}

/// <summary>Wounded, its user strikes faster and weaker, with blows that heal by as many percent as it has lost: their $4.</summary>
public sealed class SkillWenShuPuSa02 : SkillStances
{
    const int Healthy = 1, Wounded = 2;

    public SkillArg HpPct = new(), AttackSpeedPct = new(), AttackPowerPct = new(), Damage = new();
    public Template[] SpecificAttack1 = [], SpecificAttack2 = [];

    protected override float?[] Numbers => [Read(Damage), 100 * Cast.magicEarning, Read(AttackPowerPct)];

    protected override int? StanceFor(float lifePercent) => lifePercent < Read(HpPct) ? Wounded : Healthy;

    protected override void Enter(int stance)
    {
        Arm(User, stance == Healthy ? SpecificAttack1 : SpecificAttack2);
        if (stance == Healthy) return;
        Hold(User.characterBuff.buffAttackSpeed, User.characterAttack.originAttackSpeed * AttackSpeedPct.Share(skillBase));
        Hold(User.characterBuff.buffMaigcPower, -User.characterAttack.originMagicPower * AttackPowerPct.Share(skillBase));
    }
}

/// <summary>Below three marks of its life, its user has other blows, then takes less damage, then hits critically more often.</summary>
public sealed class SkillYaLongDaXian02 : SkillStances
{
    public SkillArg HpPct1 = new(), HpPct2 = new(), HpPct3 = new(), Damage = new(), DamagePct = new(), Critical = new();
    public Template[] SpecificAttack = [], NormalAttack = [];
    public int IconId1, IconId2, IconId3;

    /// <summary>Three marks, of which each further stage puts one out.</summary>
    public Node[] FoxFire = [];

    protected override float?[] Numbers => [Read(Damage)];

    protected override int? StanceFor(float lifePercent) =>
        lifePercent < Read(HpPct3) ? 3 : lifePercent < Read(HpPct2) ? 2 : lifePercent < Read(HpPct1) ? 1 : null;

    protected override void Enter(int stance)
    {
        Arm(User, stance == 1 ? SpecificAttack : NormalAttack);
        if (stance == 2)
        {
            Hold(User.characterBuff.buffImmunityMagic, Read(DamagePct));
            Hold(User.characterBuff.buffImmunityPhysics, Read(DamagePct));
        }
        if (stance == 3) Hold(User.characterBuff.buffMagicCritical, User.characterAttack.originMagicCritical + Read(Critical));
        User.characterSkill.OnSkillIconChanged?.Invoke(skillBase, stance switch { 1 => IconId1, 2 => IconId2, _ => IconId3 }, 0);
        ShowFires(stance == 1 ? FoxFire.Length : 4 - stance);
    }

    protected override void OnEnable() => ShowFires(0);

    void ShowFires(int count)
    {
        for (int i = 0; i < FoxFire.Length; i++) FoxFire[i].Active = i < count;
    }
}

/// <summary>Keeps another skill at work, and the mark of one of its user's slots lit, while the user's life is low.</summary>
public sealed class SkillZDjijiaAlert : SkillBaseAssist
{
    /// <summary>In percent.</summary>
    public SkillArg hpLessThan = new();

    public Template effectSubSkill = null!;
    public int skillSlot;

    SkillBase? spawnedSubSkill;

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        Calm();
        skillBase.WhenCastEnds(Calm);
    };

    protected override void OnFrame()
    {
        var (life, mark) = (User.characterHealth.LifeFraction, hpLessThan.Value(skillBase) / 100);
        if (spawnedSubSkill != null && life > mark) Calm();
        else if (spawnedSubSkill == null && life < mark)
        {
            User.characterSkill.skillSlots[skillSlot].isActive = true;
            spawnedSubSkill = SpawnSub(effectSubSkill, skillBase.skillInfo);
            spawnedSubSkill.WhenCastEnds(() => spawnedSubSkill = null);
        }
    }

    void Calm()
    {
        User.characterSkill.skillSlots[skillSlot].isActive = false;
        if (spawnedSubSkill != null) spawnedSubSkill.Despawn();
        spawnedSubSkill = null;
    }
}
