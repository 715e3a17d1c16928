/*
 * Builds the fixed set of buffs that a character owns, one object for each kind, and offers them
 * both by name and as a list. The constructor calls Have once per kind, which makes the buff, ties
 * it to this holder, numbers it by its position in the list and marks it in the late mask if it
 * works after everybody has moved. That number is what a buff passes to NoteForce when it comes
 * into force or ends, so list, numbers and mask bits have to agree. The methods that take isMagic
 * choose between the magic and the physics kind of a pair.
 */
namespace Game;

// One of each kind.
public sealed partial class CharacterBuff
{
    // The order of these lines is the one in which the kinds work.
    public CharacterBuff()
    {
        // Gets place 0, the next line place 1, and so on to 33 for the last. A line put in between
        // shifts the places of all that follow.
        buffFaint = Have<BuffFaint>();
        BuffStun = Have<BuffStun>();
        buffRepel = Have<BuffRepel>();
        buffSprint = Have<BuffSprint>();
        buffAttackSpeed = Have<BuffAttackSpeed>();
        buffAddDamage = Have<BuffAddDamage>();
        BuffReducePower = Have<BuffReducePower>();
        buffReboundDamage = Have<BuffReboundDamage>();
        buffChangePhysicsDefense = Have<BuffChangePhysicsDefense>();
        buffImmunityMagic = Have<BuffImmunityMagic>();
        buffImmunityPhysics = Have<BuffImmunityPhysics>();
        buffPhysicsPower = Have<BuffPhysicsPower>();
        buffMaigcPower = Have<BuffMagicPower>();
        buffChangeMagicDefense = Have<BuffChangeMagicDefense>();
        buffMoveSpeed = Have<BuffMoveSpeed>();
        buffSarcasm = Have<BuffSarcasm>();
        buffSpeedUpCd = Have<BuffSpeedUpCD>();
        buffMagicCritical = Have<BuffMagicCritical>();
        buffPhysicsCritical = Have<BuffPhysicsCritical>();
        BuffCriticalLv = Have<BuffCriticalLv>();
        BuffTough = Have<BuffTough>();
        buffDodge = Have<BuffDodge>();
        buffHit = Have<BuffHit>();
        buffGod = Have<BuffGod>();
        buffCounter = Have<BuffCounter>();
        buffMaxHp = Have<BuffMaxHP>();
        buffMagicDeArmor = Have<BuffMagicDeArmor>();
        buffPhysicsDeArmor = Have<BuffPhysicsDeArmor>();
        BuffMagicVampire = Have<BuffMagicVampire>();
        BuffPhysicsVampire = Have<BuffPhysicsVampire>();
        BuffVampireBySufferDamage = Have<BuffVampireBySufferDamage>();
        BuffImmunityControl = Have<BuffImmunityControl>();
        BuffReduceCure = Have<BuffReduceCure>();
        buffImmunityDirect = Have<BuffImmunityDirect>();
    }

    /// <summary>
    /// Set only in the constructor, so a kind keeps the same object for the holder's whole life and
    /// a new start reuses it. A property added here without its own Have line would stay null.
    /// </summary>
    public BuffFaint buffFaint { get; }
    public BuffStun BuffStun { get; }
    public BuffRepel buffRepel { get; }
    public BuffSprint buffSprint { get; }
    public BuffAttackSpeed buffAttackSpeed { get; }
    public BuffAddDamage buffAddDamage { get; }
    public BuffReducePower BuffReducePower { get; }
    public BuffReboundDamage buffReboundDamage { get; }
    public BuffChangePhysicsDefense buffChangePhysicsDefense { get; }
    public BuffImmunityMagic buffImmunityMagic { get; }
    public BuffImmunityPhysics buffImmunityPhysics { get; }
    public BuffPhysicsPower buffPhysicsPower { get; }
    public BuffMagicPower buffMaigcPower { get; }
    public BuffChangeMagicDefense buffChangeMagicDefense { get; }
    public BuffMoveSpeed buffMoveSpeed { get; }
    public BuffSarcasm buffSarcasm { get; }
    public BuffSpeedUpCD buffSpeedUpCd { get; }
    public BuffMagicCritical buffMagicCritical { get; }
    public BuffPhysicsCritical buffPhysicsCritical { get; }
    public BuffCriticalLv BuffCriticalLv { get; }
    public BuffTough BuffTough { get; }
    public BuffDodge buffDodge { get; }
    public BuffHit buffHit { get; }
    public BuffGod buffGod { get; }
    public BuffCounter buffCounter { get; }
    public BuffMaxHP buffMaxHp { get; }
    public BuffMagicDeArmor buffMagicDeArmor { get; }
    public BuffPhysicsDeArmor buffPhysicsDeArmor { get; }
    public BuffMagicVampire BuffMagicVampire { get; }
    public BuffPhysicsVampire BuffPhysicsVampire { get; }
    public BuffVampireBySufferDamage BuffVampireBySufferDamage { get; }
    public BuffImmunityControl BuffImmunityControl { get; }
    public BuffReduceCure BuffReduceCure { get; }
    public BuffImmunityDirect buffImmunityDirect { get; }

    /// <summary>All of the above.</summary>
    public List<BuffBase> buffs { get; } = [];

    public BuffAttribute Power(bool isMagic) => isMagic ? buffMaigcPower : buffPhysicsPower;
    /// <summary>
    /// Armor(true) gives buffChangeMagicDefense; the two DeArmor kinds are separate and are reached
    /// only by their own properties.
    /// </summary>
    public BuffAttribute Armor(bool isMagic) => isMagic ? buffChangeMagicDefense : buffChangePhysicsDefense;
    public BuffAttribute Critical(bool isMagic) => isMagic ? buffMagicCritical : buffPhysicsCritical;
    public BuffAttribute Vampire(bool isMagic) => isMagic ? BuffMagicVampire : BuffPhysicsVampire;
    /// <summary>
    /// Chooses by kind of damage only: buffImmunityDirect and BuffImmunityControl are not covered.
    /// </summary>
    public BuffImmunity Immunity(bool isMagic) => isMagic ? buffImmunityMagic : buffImmunityPhysics;

    T Have<T>() where T : BuffBase, new()
    {
        // Count is read before the Add below, so it equals the index the buff is about to get.
        // Both values are set after the constructor of T has run, which therefore can't use its
        // character yet.
        var buff = new T { character = this, Place = buffs.Count };
        buffs.Add(buff);
        // Minus binds tighter than the shift, so the bit is the buff's own place: with 34 in the
        // list it is bit 33. That needs 1UL, as an int would wrap round to bit 1, and a 65th kind
        // would share bit 0. WorksLate is asked only this once, so it must not change later.
        if (buff.WorksLate) late |= 1UL << buffs.Count - 1;
        return buff;
    }
}
