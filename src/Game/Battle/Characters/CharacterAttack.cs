namespace Game;

/// <summary>What a character strikes with, and whom. Each rating has its value without buffs beside it, its origin.</summary>
public sealed partial class CharacterAttack : CharacterCom
{
    /// <summary>How much nearer than it must a runner comes, so that the next step of its target doesn't undo it.</summary>
    public const float ReachMargin = 0.1f;

    /// <summary>The attack rate at which its clips play at their own speed.</summary>
    public float baseAttackRate = 1;

    /// <summary>Its blows, in the order of their chain.</summary>
    public List<CharacterAttackSlot> AttackSlots = [];

    /// <summary>Whether it follows a target that has left its reach, and whether it ends a blow at it first.</summary>
    public bool lockTarget, alwaysFinishAttack;

    public float attackRadius = 2;

    /// <summary>How far it looks for enemies, how far after an ally was hurt, and for how many seconds.</summary>
    public float alertRadius = 10, extraHurtAlertRadius = 35, extraAlertTime = 0.2f;

    public bool AutoFindTarget = true;

    /// <summary>Whether its skills take a fixed share of the target's life instead of what the formula says; scripts decide.</summary>
    public bool DirectDamage;
    public float DirectDamagePercentage = 0.5f;

    [NotASetting] public CharacterUnion enemyUnion, allyUnion;
    [NotASetting] public int attackLayer, allyLayer;

    [NotASetting] public float physicsPower, originPhysicsPower, magicPower, originMagicPower, physicsCritical, originPhysicsCritical,
        magicCritical, originMagicCritical, CriticalLv, OriginCriticalLv, Hit, OriginHit, PDeArmor, OriginPDeArmor, MDeArmor,
        OriginMDeArmor,
        God, OriginGod, ExtraDamage, OriginExtraDamage, ExtraDeDamage, OriginExtraDeDamage;

    /// <summary>What all reaches are longer by once a fight is on.</summary>
    public static float extraAttackDistance { get; set; }

    /// <summary>How much of each power goes into its blows.</summary>
    public float physicsEarning { get; private set; }
    public float magicEarning { get; private set; }

    public bool isMagicDamage => physicsEarning == 0;
    public Hatred Hatred => field ??= new(this);

    public float Power(bool isMagic) => isMagic ? magicPower : physicsPower;

    public override void OnApplyHeroInfo(HeroInfo heroInfo, bool applyIntensity, AttrBuff fightAttrBuff)
    {
        var attr = fightAttrBuff.Attr * LevelFactor(applyIntensity);
        var ratings = fightAttrBuff.Buff;
        var data = heroInfo.Data;
        magicPower = originMagicPower = attr.MAttack;
        physicsPower = originPhysicsPower = attr.PAttack;
        InitAttackRate(fightAttrBuff.Attr.AttackRate * (1 + ratings.AttackRate / 100), heroInfo.IsPet ? null : data.AttackRate);
        attackRadius = data.AttackRange;
        if (alertRadius < attackRadius) alertRadius = attackRadius + 2;
        magicEarning = data.MEarnings;
        physicsEarning = data.PEarnings;
        magicCritical = originMagicCritical = ratings.MCritical;
        physicsCritical = originPhysicsCritical = ratings.PCritical;
        Hit = OriginHit = ratings.Hit;
        CriticalLv = OriginCriticalLv = ratings.CriticalLv;
        God = OriginGod = ratings.God;
        MDeArmor = OriginMDeArmor = ratings.MDeArmor;
        PDeArmor = OriginPDeArmor = ratings.PDeArmor;
        ExtraDamage = OriginExtraDamage = ratings.ExtraDamage;
        ExtraDeDamage = OriginExtraDeDamage = ratings.ExtraDeDamage;
        if (magicEarning != 0 && physicsEarning != 0) Log.Error("攻击 物理和法术收益均不为0,！！！！！！请检查数值");
    }

    public override void OnFinishApplyHeroInfo()
    {
        for (int i = 0; i < AttackSlots.Count; i++) AttackSlots[i].InitAttackSlot(this, i);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        characterState.doAttackEnd += OnAttackEndManual;
    }

    protected override void OnStart() => Hatred.Watch();
    protected override void OnDestroy() => Hatred.StopWatching();

    protected override void OnFrame()
    {
        alertLeft -= Time.Delta;
        if (target is { IsAlive: false })
        {
            characterState.ProcessEvent(CharacterFSM.Event.Enemy_miss);
            StopAttack();
        }
        AttackCdTimer += Time.Delta * attackSpeedMul;
        if (characterState.IsCurrentState(CharacterFSM.State.Idle) && AutoFindTarget) LookForTarget();
        else if (characterState.IsCurrentState(CharacterFSM.State.Attack)) KeepAttacking();
        EndHitPause();
        Lunge();
    }
}
