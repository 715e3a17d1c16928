/*
 * Each method takes the one buff of its kind from the holder's characterBuff and starts another
 * entry on it, with a time in seconds, an amount, an effect and an icon. The classes are further
 * parts of those that say where their attribute is read and written; BuffAttribute adds the
 * amounts of the entries to the value without buffs. An amount is therefore in the attribute's own
 * unit and no factor, and a negative one lowers the attribute.
 */
namespace Game;

// Starts an attribute's buff by its name, for scripts and whatever isn't a skill: BuffHit.ChangeHit(hero, 5, 30, "Might", 681).
// Skills need none of these: SkillBuffAttribute starts the buff of any attribute. Mind that both armors take the amount before the time.

public partial class BuffPhysicsPower
{
    /// <summary>
    /// The method returns nothing, so a caller isn't told whether the buff took hold. An iconId of
    /// 0 stands for no icon.
    /// </summary>
    public static void ChangeAttackPower(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffPhysicsPower.Start(time, value, effect, iconId);
}

public partial class BuffMagicPower
{
    public static void ChangeMagicPower(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffMaigcPower.Start(time, value, effect, iconId);
}

public partial class BuffChangePhysicsDefense
{
    /// <summary>
    /// Time and amount are both floats, so the compiler lets a swap pass: 30 armor for 5 seconds is
    /// 30 first and then 5, and Start gets the two turned round.
    /// </summary>
    public static void ChangeDefense(CharacterCom holder, float value, float time, string effect, int iconId) =>
        holder.characterBuff.buffChangePhysicsDefense.Start(time, value, effect, iconId);
}

public partial class BuffChangeMagicDefense
{
    public static void ChangeMagicDefense(CharacterCom holder, float value, float time, string effect, int iconId) =>
        holder.characterBuff.buffChangeMagicDefense.Start(time, value, effect, iconId);
}

public partial class BuffMaxHP
{
    public static void ChangeMaxHP(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffMaxHp.Start(time, value, effect, iconId);
}

public partial class BuffPhysicsCritical
{
    public static void ChangePhysicsCritical(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffPhysicsCritical.Start(time, value, effect, iconId);
}

public partial class BuffMagicCritical
{
    public static void ChangeMagicCritical(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffMagicCritical.Start(time, value, effect, iconId);
}

public partial class BuffCriticalLv
{
    public static void ChangeCriticalLv(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.BuffCriticalLv.Start(time, value, effect, iconId);
}

public partial class BuffHit
{
    /// <summary>
    /// With an OriginHit of 100, an amount of 30 makes Hit 130; a second start with 20 makes it 150
    /// while both last.
    /// </summary>
    public static void ChangeHit(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffHit.Start(time, value, effect, iconId);
}

public partial class BuffDodge
{
    public static void ChangeDodge(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffDodge.Start(time, value, effect, iconId);
}

public partial class BuffGod
{
    public static void ChangeGod(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffGod.Start(time, value, effect, iconId);
}

public partial class BuffPhysicsDeArmor
{
    public static void ChangePhysicsDeArmor(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffPhysicsDeArmor.Start(time, value, effect, iconId);
}

public partial class BuffMagicDeArmor
{
    public static void ChangeMagicDeArmor(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffMagicDeArmor.Start(time, value, effect, iconId);
}

public partial class BuffPhysicsVampire
{
    public static void ChangePhysicsVampire(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.BuffPhysicsVampire.Start(time, value, effect, iconId);
}

public partial class BuffMagicVampire
{
    public static void ChangeMagicVampire(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.BuffMagicVampire.Start(time, value, effect, iconId);
}

public partial class BuffTough
{
    public static void ChangeTough(CharacterCom holder, float time, float value, string effect, int iconId)
    {
        holder.characterBuff.BuffTough.Start(time, value, effect, iconId);
        // InfoEnabled is asked first so that the text is put together only when it is wanted. It
        // tells the amount and time of this call, not the total that Tough has come to.
        if (Log.InfoEnabled) holder.Node.Log($"[buff]改变韧性,值：{value} 时间：{time} 特效:{effect}");
    }
}

public partial class BuffCounter
{
    /// <summary>
    /// For a holder whose OriginCounter is null the entry is started all the same, but Counter
    /// stays null.
    /// </summary>
    public static void ChangeCounter(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffCounter.Start(time, value, effect, iconId);
}
