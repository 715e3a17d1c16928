/*
 * Changes what damage and healing do to a character, in three ways. Immunities, BuffAddDamage and
 * BuffReducePower only keep a percentage and a flat amount up to date. BuffReboundDamage and
 * BuffVampireBySufferDamage listen to the holder's doHurt while they have entries, and act on each
 * hit. BuffReduceCure and BuffImmunityDirect write to characterHealth, and have to take back what
 * they put there.
 */
namespace Game;

/// <summary>A percentage and a flat amount that change damage. Entries don't add up: of each number the greatest counts.</summary>
public abstract class BuffStrongest : BuffBaseOverlayWithEffect
{
    protected float Flat { get; private set; }

    /// <summary>
    /// The two numbers are sought apart and may come from different entries: 30 percent with 5 flat
    /// and 20 percent with 50 flat give 30 percent and 50. As both begin at 0, a negative entry
    /// doesn't count.
    /// </summary>
    protected override void UpdateValues()
    {
        value = 0;
        Flat = 0;
        foreach (var entry in overlayInfos)
        {
            value = MathF.Max(value, entry.value);
            Flat = MathF.Max(Flat, entry.UserData);
        }
        // The base method isn't called, so the hook has to be called here; BuffReboundDamage
        // starts and stops listening in it.
        OnUpdateValues();
    }
}

/// <summary>The character takes less damage of one sort; at 100 percent none.</summary>
public abstract class BuffImmunity : BuffStrongest
{
    public float reduceDamage => Flat;

    protected void Grant(float time, float immunityLevel, float reduceDamage, string effectObject, int iconId)
    {
        if (!character.characterBuff.disableImmunity) Start(time, immunityLevel, effectObject, iconId, reduceDamage);
    }
}

public sealed class BuffImmunityMagic : BuffImmunity
{
    public static void ImmunityMagic(CharacterCom holder, float time, float level, float reduceDamage, string effectObject, int iconId) =>
        holder.characterBuff.buffImmunityMagic.Grant(time, level, reduceDamage, effectObject, iconId);
}

public sealed class BuffImmunityPhysics : BuffImmunity
{
    public static void ImmunityPhysics(CharacterCom holder, float time, float level, float reduceDamage, string effectObject, int iconId) =>
        holder.characterBuff.buffImmunityPhysics.Grant(time, level, reduceDamage, effectObject, iconId);
}

/// <summary>The character takes more damage.</summary>
public sealed class BuffAddDamage : BuffStrongest
{
    public float addDamage => Flat;

    public static void AddDamage(CharacterCom holder, float time, float pct, float addDamage, string effectObject, int iconId) =>
        holder.characterBuff.buffAddDamage.Start(time, pct, effectObject, iconId, addDamage);

    /// <summary>
    /// The parameter is the percentage alone. 0 counts as harmful too, since such an entry may
    /// still bring a flat amount.
    /// </summary>
    protected override bool IsHarmful(float value) => value >= 0;
}

/// <summary>The character deals less damage.</summary>
public sealed class BuffReducePower : BuffStrongest
{
    public float Power => Flat;

    public static void ReducePower(CharacterCom holder, float time, float pct, float addDamage, string effectObject, int iconId) =>
        holder.characterBuff.BuffReducePower.Start(time, pct, effectObject, iconId, addDamage);

    protected override bool IsHarmful(float value) => value >= 0;
}

/// <summary>The character throws some of the damage that it takes back.</summary>
public sealed class BuffReboundDamage : BuffStrongest
{
    public float percent => value;
    public float reboundDamage => Flat;

    public static void ReboundDamage(CharacterCom holder, float time, float pct, float reboundDamage, string effectObject, int iconId) =>
        holder.characterBuff.buffReboundDamage.Start(time, pct, effectObject, iconId, reboundDamage);

    /// <summary>Answers a hit with damage that passes the armor, unless that hit was such an answer itself.</summary>
    public static void StrikeBack(CharacterCom victim, CharacterCom? murderer, HitArgs? hit, float damage, bool critical = false)
    {
        // A hit without arguments gives null, which isn't true, and so is answered. Without the
        // mark of ReBound on the answer, two characters with this buff would strike each other
        // back again and again.
        if (murderer is { IsAlive: true } && hit?.ContainsKey(HitArgs.ReBoundKey) != true)
            murderer.characterHealth.Damage(critical, damage, false, false, victim, true, HitArgs.ReBound);
    }

    protected override void OnUpdateValues()
    {
        // Removing a handler that isn't there does nothing, while adding without removing would
        // answer a hit once for each update so far.
        character.characterHealth.doHurt -= OnCharacterHurt;
        if (overlayInfos.Count > 0) character.characterHealth.doHurt += OnCharacterHurt;
    }

    /// <summary>
    /// With 20 percent and 10 flat, a hit of 200 is answered with 10 + 0.2 * 200 = 50. Critical
    /// isn't passed on, so this answer is not a critical one.
    /// </summary>
    void OnCharacterHurt(CharacterCom suffer, float damage, CharacterCom? murderer, bool magic, bool critical, HitArgs? args) =>
        StrikeBack(suffer, murderer, args, reboundDamage + percent / 100 * damage);
}

/// <summary>So many percent of the damage that the character takes heal it.</summary>
public sealed class BuffVampireBySufferDamage : BuffBaseOverlayWithEffect
{
    public static void VampireBySufferDamage(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.BuffVampireBySufferDamage.Start(time, value, effect, iconId);

    protected override void OnUpdateValues()
    {
        character.characterHealth.doHurt -= HandleOnHurt;
        if (overlayInfos.Count > 0) character.characterHealth.doHurt += HandleOnHurt;
    }

    /// <summary>
    /// Entries add up here: two of 25 make value 50, and a hit of 200 heals 100.
    /// </summary>
    void HandleOnHurt(CharacterCom suffer, float damage, CharacterCom? murderer, bool magic, bool critical, HitArgs? args) =>
        suffer.characterHealth.Cure(value * damage * 0.01f, suffer);
}

/// <summary>So many whole percent less of each healing arrive.</summary>
public sealed class BuffReduceCure : BuffBaseOverlayWithEffect
{
    public static void ReduceCure(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.BuffReduceCure.Start(time, value, effect, iconId);

    protected override bool IsHarmful(float value) => value >= 0;

    protected override void UpdateValues()
    {
        // Each entry is cut to a whole number before the sum: 30 and 20.7 take 50.
        int taken = overlayInfos.Sum(static entry => (int)entry.value);
        // Hands on only the change, as value still holds the last total: when the 30 ends this is
        // 20 - 50 = -30. So value must be set afterwards.
        character.characterHealth.ReduceCureLevel(taken - (int)value);
        value = taken;
    }
}

/// <summary>Not even damage that passes the armor reaches the character.</summary>
public sealed class BuffImmunityDirect : BuffBase
{
    bool isImmuneByItself;

    public override bool Start(float time, int iconId)
    {
        // Only for a first start, and before base.Start: a second one would take this buff's own
        // true for the character's, and the immunity would outlast the buff.
        if (!isAffect) isImmuneByItself = character.characterHealth.immunityDirect;
        if (!base.Start(time, iconId)) return false;
        character.characterHealth.immunityDirect = true;
        return true;
    }

    protected override void OnBuffStop()
    {
        // When not in force there is nothing to give back, and a false in isImmuneByItself could
        // wipe an immunity of the character's own.
        if (isAffect) character.characterHealth.immunityDirect = isImmuneByItself;
        base.OnBuffStop();
    }
}
