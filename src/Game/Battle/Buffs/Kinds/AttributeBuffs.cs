/*
 * Adds buffs to a character's attributes, all in one way: a subclass says only where the value
 * without buffs is read and where the total goes, and BuffAttribute does the sum. The total is
 * counted from Origin each time and not from the attribute's present value, so repeated updates
 * don't pile up. When a hero's info has been applied, CharacterBuff calls Rewrite on these buffs,
 * since the attributes may then lack what the buffs add.
 */
namespace Game;

/// <summary>Keeps an attribute at its value without buffs plus the sum of the entries.</summary>
public abstract class BuffAttribute : BuffBaseOverlayWithEffect
{
    /// <summary>The attribute without buffs.</summary>
    public abstract float Origin { get; }

    /// <summary>Counts on top of attributes that have been set anew.</summary>
    public void Rewrite()
    {
        // When not in force there is nothing to add, and the attribute stays as it was just set.
        if (isAffect) OnUpdateValues();
    }

    protected CharacterAttack Attack => character.characterAttack;
    protected CharacterHealth Health => character.characterHealth;

    /// <summary>
    /// Gets the finished total, not the change, and has to overwrite with it: an implementation
    /// that added would count Origin again at each update.
    /// </summary>
    protected abstract void Write(float total);

    /// <summary>
    /// Origin 100 with entries of 30 and -10 gives 120; with none left the sum is 0 and Origin is
    /// written back. Whatever else writes the attribute meanwhile is lost at the next update, so a
    /// lasting change belongs in the origin, followed by Rewrite.
    /// </summary>
    protected sealed override void OnUpdateValues() => Write(Origin + value);
}

public sealed partial class BuffPhysicsPower : BuffAttribute
{
    public override float Origin => Attack.originPhysicsPower;
    protected override void Write(float total) => Attack.physicsPower = total;
}

public sealed partial class BuffMagicPower : BuffAttribute
{
    public override float Origin => Attack.originMagicPower;
    protected override void Write(float total) => Attack.magicPower = total;
}

public sealed partial class BuffChangePhysicsDefense : BuffAttribute
{
    public override float Origin => Health.originPhysicsArmor;
    /// <summary>
    /// No bound is set here: an origin of 50 and a buff of -80 hand on -30.
    /// </summary>
    protected override void Write(float total) => Health.PhysicsArmor = total;
}

public sealed partial class BuffChangeMagicDefense : BuffAttribute
{
    public override float Origin => Health.originMagicArmor;
    protected override void Write(float total) => Health.MagicArmor = total;
}

public sealed partial class BuffMaxHP : BuffAttribute
{
    public override float Origin => Health.originHPMax;
    protected override void Write(float total) => Health.HPMax = total;
}

public sealed partial class BuffPhysicsCritical : BuffAttribute
{
    public override float Origin => Attack.originPhysicsCritical;
    protected override void Write(float total) => Attack.physicsCritical = total;
}

public sealed partial class BuffMagicCritical : BuffAttribute
{
    public override float Origin => Attack.originMagicCritical;
    protected override void Write(float total) => Attack.magicCritical = total;
}

public sealed partial class BuffCriticalLv : BuffAttribute
{
    public override float Origin => Attack.OriginCriticalLv;
    protected override void Write(float total) => Attack.CriticalLv = total;
}

public sealed partial class BuffHit : BuffAttribute
{
    public override float Origin => Attack.OriginHit;
    protected override void Write(float total) => Attack.Hit = total;
}

public sealed partial class BuffDodge : BuffAttribute
{
    public override float Origin => Health.originDodge;
    protected override void Write(float total) => Health.dodge = total;
}

public sealed partial class BuffGod : BuffAttribute
{
    public override float Origin => Attack.OriginGod;
    protected override void Write(float total) => Attack.God = total;
}

public sealed partial class BuffPhysicsDeArmor : BuffAttribute
{
    public override float Origin => Attack.OriginPDeArmor;
    protected override void Write(float total) => Attack.PDeArmor = total;
}

public sealed partial class BuffMagicDeArmor : BuffAttribute
{
    public override float Origin => Attack.OriginMDeArmor;
    protected override void Write(float total) => Attack.MDeArmor = total;
}

public sealed partial class BuffPhysicsVampire : BuffAttribute
{
    public override float Origin => Health.originPhysicsVampire;
    protected override void Write(float total) => Health.physicsVampire = total;
}

public sealed partial class BuffMagicVampire : BuffAttribute
{
    public override float Origin => Health.originMagicVampire;
    protected override void Write(float total) => Health.magicVampire = total;
}

public sealed partial class BuffTough : BuffAttribute
{
    public override float Origin => Health.OriginTough;
    protected override void Write(float total) => Health.Tough = total;
}

/// <summary>Who never parries doesn't learn it by this.</summary>
public sealed partial class BuffCounter : BuffAttribute
{
    public override float Origin => Health.OriginCounter ?? 0;
    /// <summary>
    /// Null and 0 differ: with a buff of 20, an OriginCounter of 0 gives 20 and one of null gives
    /// null, though Origin reads 0 for both.
    /// </summary>
    protected override void Write(float total) => Health.Counter = Health.OriginCounter is null ? null : total;
}
