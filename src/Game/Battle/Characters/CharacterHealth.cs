using System.Numerics;

namespace Game;

public delegate float OnHurtBefore(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args);
public delegate void OnHurt(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args);
public delegate void OnImmunity(float power, bool isMagicDamage, CharacterCom? murderer, HitArgs? customArgs);

/// <summary>What else there is to say of a hit. The ready-made ones are shared: don't change them.</summary>
public sealed class HitArgs : Dictionary<string, object>
{
    public const string ExtraKey = "extra", DieKey = "die", ReBoundKey = "ReBound";

    /// <summary>Damage on top of a blow; an execution; damage thrown back, which nobody throws back again.</summary>
    public static readonly HitArgs Extra = new() { [ExtraKey] = true }, Die = new() { [DieKey] = true },
        ReBound = new() { [ReBoundKey] = true };
}

/// <summary>A character's life and what protects it. Each rating has its value without buffs beside it, its origin.</summary>
public sealed partial class CharacterHealth : CharacterCom
{
    const float SinkSpeed = 1, SinkDepth = 5;

    /// <summary>When the puff in which its body goes is thickest.</summary>
    const float PuffSeconds = 0.12f;

    /// <summary>What the pointer has to hit to choose it as a target.</summary>
    public Collider enemySelectedTrigger = null!;

    /// <summary>The radius of its body, which all reaches are longer by.</summary>
    public float skinRadius = 0.5f;

    public Template? deathEffect;

    /// <summary>Whether its body sinks into the ground.</summary>
    public bool dropAfterDeath;

    /// <summary>Whether damage that passes the armor does nothing to it.</summary>
    public bool immunityDirect;

    [NotASetting] public float originHPMax, PhysicsArmor, originPhysicsArmor, MagicArmor, originMagicArmor, dodge, originDodge,
        PDeCritical, OriginPDeCritical, MDeCritical, OriginMDeCritical, Tough, OriginTough, See, OriginSee, DeDamage, OriginDeDamage,
        magicVampire, originMagicVampire, physicsVampire, originPhysicsVampire;

    /// <summary>How well it parries; null when it never does.</summary>
    [NotASetting] public float? Counter, OriginCounter;

    float hp = 5000;

    /// <summary>May save it when its life is gone, by giving it new life and saying true; the first that does is the last asked.</summary>
    public event Func<bool>? doPreDeath;

    /// <summary>Sent with who has killed it, if anybody.</summary>
    public event Action<CharacterCom?>? doDeath;

    public DisplayHUD hud => field ??= Get<DisplayHUD>()!;
    public bool isAlive { get => field && !IsDestroyed; private set; } = true;

    /// <summary>Its life. It doesn't rise while healing is blocked, and who sets it to 0 kills.</summary>
    [NotASetting]
    public float HP
    {
        get => hp;
        set
        {
            if (!isAlive || float.IsNaN(value) || disableCure && value > hp) return;
            hp = Math.Clamp(value, 0, HPMax);
            if (hp <= 0) Die(null);
        }
    }

    /// <summary>The most life that it can have; what is above a new limit is lost.</summary>
    [NotASetting]
    public float HPMax
    {
        get;
        set
        {
            field = MathF.Max(value, 1);
            hp = MathF.Min(hp, field);
        }
    } = 5000;

    /// <summary>The share of its life that it has, from 0 to 1.</summary>
    public float LifeFraction => hp / HPMax;

    public float Armor(bool isMagic) => isMagic ? MagicArmor : PhysicsArmor;

    /// <summary>Sets the life whatever blocks or limits it.</summary>
    public void SetHPSafe(float value) => hp = value;

    /// <summary>Gives it another life, full and without buffs.</summary>
    public void ResetLife(float life) => hp = originHPMax = HPMax = MathF.Max(life, 1);

    /// <summary>Heroes have more life against other players, or their fights would be over at once.</summary>
    public static float GetLifeRatio(int level)
    {
        if (!Client.Game.Pvp) return 1;
        float levels = Client.Game.LifeRatioDenominator;
        return levels > 0 ? level / levels + 1 : 1;
    }

    public override void OnApplyHeroInfo(HeroInfo heroInfo, bool applyIntensity, AttrBuff fightAttrBuff)
    {
        var attr = fightAttrBuff.Attr * LevelFactor(applyIntensity);
        var ratings = fightAttrBuff.Buff;
        ResetLife(attr.Life * GetLifeRatio(heroInfo.Level));
        HPRecover = 0;
        PhysicsArmor = originPhysicsArmor = attr.PArmor;
        MagicArmor = originMagicArmor = attr.MArmor;
        dodge = originDodge = ratings.Dodge;
        magicVampire = originMagicVampire = ratings.MVampirism;
        physicsVampire = originPhysicsVampire = ratings.PVampirism;
        PDeCritical = OriginPDeCritical = ratings.PDeCritical;
        MDeCritical = OriginMDeCritical = ratings.MDeCritical;
        Counter = OriginCounter = heroInfo.Counter;
        Tough = OriginTough = ratings.Tough;
        See = OriginSee = ratings.See;
        DeDamage = OriginDeDamage = ratings.DeDamage;
    }

    /// <summary>Takes it out of the battle as if it had died; nothing can save it.</summary>
    public void Withdraw()
    {
        if (isAlive) Fall(null);
    }

    public void OnDeathEndManual()
    {
        characterControl.DisableAgent();
        if (dropAfterDeath) Run(Sink());
    }

    /// <summary>Called by the clip: the last pose stays.</summary>
    public void OnDeathAnimationEnd()
    {
        if (!isAlive) characterState.animator.Speed = 0; // in a showcase it gets up again
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        hud.SetCharacterHealth(this);
        characterState.doDeathEnd += OnDeathEndManual;
    }

    protected override void OnEnable()
    {
        if (hp > 0) hud.ShowHud();
    }

    protected override void OnDisable() => hud.HideHud();

    // A mode may take somebody off the field alive: the battle has to forget them, and their halos mustn't stay.
    protected override void OnDestroy()
    {
        if (!isAlive || characterUiShow.isUIShow) return;
        characterSkill.DespawnAllSkill(true);
        GameEvent.Ins?.OnCharacterDead?.Invoke(typeof(CharacterState), characterState, null);
    }

    // It sinks unseen, or a slice of its face would lie on the ground for a while.
    IEnumerator<Wait> Sink()
    {
        if (deathEffect is null && SceneObjectManager.Ins?.RemainsEffect is { } puff)
            Pool.SpawnEffect(puff, characterRenderer.Seen(Position));
        yield return Wait.Seconds(PuffSeconds);
        characterRenderer.BodyScale.Active = false;
        for (; Position.Y >= LandLine.Height - SinkDepth; Node.WorldPosition -= Vector3.UnitY * (SinkSpeed * Time.Delta))
            yield return Wait.Frame;
        Node.Active = false;
    }

    void Die(CharacterCom? murderer)
    {
        if (isAlive && !IsSaved()) Fall(murderer);
    }

    void Fall(CharacterCom? murderer)
    {
        isAlive = false;
        characterState.ProcessEvent(CharacterFSM.Event.Death);
        if (deathEffect is not null) Pool.SpawnEffect(deathEffect, characterRenderer.Seen(Position));
        doDeath?.Invoke(murderer);
    }

    bool IsSaved()
    {
        foreach (var saves in Delegate.EnumerateInvocationList(doPreDeath))
        {
            if (!saves()) continue;
            hp = MathF.Max(hp, 1);
            return true;
        }
        return false;
    }
}
