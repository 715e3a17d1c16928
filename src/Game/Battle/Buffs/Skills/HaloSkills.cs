/*
 * Spreads buffs over whole sides while a cast lasts. When the skill spawns, the halo offers itself
 * to those present and then listens for newcomers; Offer sifts them and hands each accepted
 * character to Affect, which the concrete classes fill in. What Affect starts has no end of its
 * own, so it must go through Hold or UndoAtEnd, which take it back when the cast ends.
 */
namespace Game;

/// <summary>Keeps buffs on characters for as long as its skill is there.</summary>
public abstract class SkillBuffLasting : SkillBuff
{
    /// <summary>
    /// Keeps the entry that StartManual returns, so that the end of the cast stops this very entry
    /// of the buff.
    /// </summary>
    protected void Hold(BuffBaseOverlayWithEffect buff, float value, float flat = 0)
    {
        var entry = buff.StartManual(value, buffEffect, IconId, flat);
        UndoAtEnd(buff.character, () => buff.StopManual(entry));
    }

    protected void UndoAtEnd(CharacterCom holder, Action undo) => skillBase.WhenCastEnds(() =>
    {
        // The holder may be gone before the cast ends, and then nothing is left to undo.
        if (!holder.IsDestroyed) undo();
    });
}

/// <summary>Works on everybody of the skill's sides, however far away and however late they come. Nobody dodges it.</summary>
public abstract class SkillBuffHaloBase : SkillBuffLasting
{
    public bool OnlySelf, ExceptSelf;

    /// <summary>
    /// Those reached in this cast, so that nobody gets the buff twice; emptied at its end, or a
    /// further cast would pass them over.
    /// </summary>
    readonly HashSet<CharacterBuff> alreadyAffectBuff = [];

    protected abstract void Affect(CharacterCom c);

    protected override void OnCreate() => skillBase.doSkillSpawned += OnHaloSpawned;

    void OnHaloSpawned()
    {
        // Walks a copy, so characters that come or go through Affect can't upset the loop.
        foreach (var present in CharacterManager.Everybody(skillBase.skillInfo.affectUnion).ToList())
            if (!present.IsDestructibleThing) Offer(present);
        GameEvent.Ins!.OnCharacterSpawn += OnCharacterSpawn;
        skillBase.WhenCastEnds(OnHaloDespawn);
    }

    void OnHaloDespawn()
    {
        // Must match the subscription made at the spawn, or newcomers would still be offered a
        // halo that is over. The event hub may already be gone here.
        GameEvent.Ins?.OnCharacterSpawn -= OnCharacterSpawn;
        alreadyAffectBuff.Clear();
    }

    void OnCharacterSpawn(Type _, CharacterCom c)
    {
        // With OnlySelf the side isn't asked, since Offer lets nobody but the user through.
        if (OnlySelf || c.IsInUnion(skillBase.skillInfo.affectUnion)) Offer(c);
    }

    void Offer(CharacterCom c)
    {
        bool isUser = c.Is(skillBase.skillInfo.user);
        // OnlySelf wins where both switches are set: the user is then taken and ExceptSelf is not
        // looked at.
        if (OnlySelf ? !isUser : ExceptSelf && isUser) return;
        if (alreadyAffectBuff.Add(c.characterBuff)) Affect(c);
        else Node.Log($"已经影响过{c.Node.Name}");
    }
}

/// <summary>Raises or lowers an attribute by so many percent of its value without buffs, and by something on top.</summary>
public abstract class SkillBuffAttributeHalo : SkillBuffHaloBase
{
    public bool add;
    public SkillArg pct = new(), value = new();

    /// <summary>Gives the amount.</summary>
    protected float Change(BuffAttribute attribute)
    {
        float amount = Scale(attribute.Origin, pct, value, add);
        Hold(attribute, amount);
        return amount;
    }
}

public sealed class SkillBuffMagicArmor_Halo : SkillBuffAttributeHalo
{
    protected override void Affect(CharacterCom c) => Change(c.characterBuff.buffChangeMagicDefense);
}

public sealed class SkillBuffPhysicsArmor_Halo : SkillBuffAttributeHalo
{
    protected override void Affect(CharacterCom c) => Change(c.characterBuff.buffChangePhysicsDefense);
}

public sealed class SkillBuffMaxHp_Halo : SkillBuffAttributeHalo
{
    /// <summary>
    /// Life is read before Change moves the limit and written after it: 500 life and a change of
    /// 200 give 700. The end of the cast takes back the limit, but this class doesn't take back the
    /// life.
    /// </summary>
    protected override void Affect(CharacterCom c) => c.characterHealth.HP += Change(c.characterBuff.buffMaxHp);
}

public class SkillBuffAttackPower_Halo : SkillBuffAttributeHalo
{
    public bool isMagicPower;

    protected override void Affect(CharacterCom c) => Change(c.characterBuff.Power(isMagicPower));
}

/// <summary>Also tells the log what it does.</summary>
public sealed class SkillBuffAttackPower_Halo_Interval : SkillBuffAttackPower_Halo
{
    protected override void Affect(CharacterCom c)
    {
        string power = isMagicPower ? "MagicPower" : "PhysicsPower";
        Log.Info($"{c.Node.Name} {power} Before: {c.characterAttack.Power(isMagicPower)}");
        base.Affect(c);
        Log.Info($"{c.Node.Name} {power} After: {c.characterAttack.Power(isMagicPower)}");
    }
}

public sealed class SkillBuffAttackSpeedHalo : SkillBuffAttributeHalo
{
    protected override void Affect(CharacterCom c)
    {
        // Resistance is asked only for a slowdown; a raise reaches everybody offered.
        if (add || !ResistsSlowerBlows(c)) Change(c.characterBuff.buffAttackSpeed);
    }
}

/// <summary>They take so many percent more damage, and something on top.</summary>
public sealed class SkillBuffAddDamageHalo : SkillBuffHaloBase
{
    public SkillArg Percent = new(), AddDamage = new();
    public bool OnlyAffectMonstor;

    protected override void Affect(CharacterCom c)
    {
        if (!OnlyAffectMonstor || IsMonster(c)) Hold(c.characterBuff.buffAddDamage, Read(Percent), Read(AddDamage));
    }
}

public sealed class SkillBuffImmunityHalo : SkillBuffHaloBase
{
    public bool ImmunityMagic;
    public SkillArg ImmunityLevel = new(), ReduceDamage = new();

    protected override void Affect(CharacterCom c) =>
        Hold(c.characterBuff.Immunity(ImmunityMagic), Read(ImmunityLevel), Read(ReduceDamage));
}

/// <summary>No hit takes more than so many percent of their whole life.</summary>
public sealed class SkillBuffImmunityMaxDamage : SkillBuffHaloBase
{
    public SkillArg hurtMax = new();

    protected override void Affect(CharacterCom c)
    {
        // The same method is added and removed, so the cap leaves with the cast and other
        // listeners stay.
        c.characterHealth.onBeforeHurt += characterDamage_Reduce;
        UndoAtEnd(c, () => c.characterHealth.onBeforeHurt -= characterDamage_Reduce);
    }

    /// <summary>
    /// Reads the cap and the life limit anew at each hit. With hurtMax 10 and a limit of 2000, a
    /// hit of 500 becomes 200, while one of 150 stays as it is.
    /// </summary>
    float characterDamage_Reduce(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args) =>
        MathF.Min(damage, Read(hurtMax) / 100 * suffer.characterHealth.HPMax);
}

/// <summary>Heals with its user's power; without a user it does nothing.</summary>
public sealed class SkillBuffHoldCureHalo : SkillBuffHaloBase
{
    public SkillArg Power = new(), Interval = new();

    /// <summary>What each tick is divided by.</summary>
    public int Separate = 1;

    protected override void Affect(CharacterCom c)
    {
        var cast = skillBase.skillInfo;
        if (cast.user == null) return;
        // Runs for an infinite time, so it relies on the Stop registered below to end with the
        // cast.
        var cure = BuffHoldCure.HoldCure(c, cast.user, Read(Power), Read(Interval), float.PositiveInfinity,
            cast.isMagicDamage, cast.Earning, Separate, buffEffect, IconId);
        UndoAtEnd(c, cure.Stop);
    }
}
