namespace Game;

/// <summary>Keeps an attribute at its value without buffs plus the sum of the entries.</summary>
public abstract class BuffAttribute : BuffBaseOverlayWithEffect
{
    /// <summary>The attribute without buffs.</summary>
    public abstract float Origin { get; }

    protected CharacterAttack Attack => character.characterAttack;
    protected CharacterHealth Health => character.characterHealth;

    protected abstract void Write(float total);

    protected sealed override void OnUpdateValues() => Write(Origin + value);
}

public sealed class BuffPhysicsPower : BuffAttribute
{
    public override float Origin => Attack.originPhysicsPower;
    protected override void Write(float total) => Attack.physicsPower = total;

    public static void ChangeAttackPower(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffPhysicsPower.Start(time, value, effect, iconId);
}

public sealed class BuffMagicPower : BuffAttribute
{
    public override float Origin => Attack.originMagicPower;
    protected override void Write(float total) => Attack.magicPower = total;

    public static void ChangeMagicPower(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffMaigcPower.Start(time, value, effect, iconId);
}

public sealed class BuffChangePhysicsDefense : BuffAttribute
{
    public override float Origin => Health.originPhysicsArmor;
    protected override void Write(float total) => Health.PhysicsArmor = total;

    public static void ChangeDefense(CharacterCom holder, float value, float time, string effect, int iconId) =>
        holder.characterBuff.buffChangePhysicsDefense.Start(time, value, effect, iconId);
}

public sealed class BuffChangeMagicDefense : BuffAttribute
{
    public override float Origin => Health.originMagicArmor;
    protected override void Write(float total) => Health.MagicArmor = total;

    public static void ChangeMagicDefense(CharacterCom holder, float value, float time, string effect, int iconId) =>
        holder.characterBuff.buffChangeMagicDefense.Start(time, value, effect, iconId);
}

public sealed class BuffMaxHP : BuffAttribute
{
    public override float Origin => Health.originHPMax;
    protected override void Write(float total) => Health.HPMax = total;

    public static void ChangeMaxHP(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffMaxHp.Start(time, value, effect, iconId);
}

public sealed class BuffPhysicsCritical : BuffAttribute
{
    public override float Origin => Attack.originPhysicsCritical;
    protected override void Write(float total) => Attack.physicsCritical = total;

    public static void ChangePhysicsCritical(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffPhysicsCritical.Start(time, value, effect, iconId);
}

public sealed class BuffMagicCritical : BuffAttribute
{
    public override float Origin => Attack.originMagicCritical;
    protected override void Write(float total) => Attack.magicCritical = total;

    public static void ChangeMagicCritical(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffMagicCritical.Start(time, value, effect, iconId);
}

public sealed class BuffCriticalLv : BuffAttribute
{
    public override float Origin => Attack.OriginCriticalLv;
    protected override void Write(float total) => Attack.CriticalLv = total;

    public static void ChangeCriticalLv(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.BuffCriticalLv.Start(time, value, effect, iconId);
}

public sealed class BuffHit : BuffAttribute
{
    public override float Origin => Attack.OriginHit;
    protected override void Write(float total) => Attack.Hit = total;

    public static void ChangeHit(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffHit.Start(time, value, effect, iconId);
}

public sealed class BuffDodge : BuffAttribute
{
    public override float Origin => Health.originDodge;
    protected override void Write(float total) => Health.dodge = total;

    public static void ChangeDodge(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffDodge.Start(time, value, effect, iconId);
}

public sealed class BuffGod : BuffAttribute
{
    public override float Origin => Attack.OriginGod;
    protected override void Write(float total) => Attack.God = total;

    public static void ChangeGod(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffGod.Start(time, value, effect, iconId);
}

public sealed class BuffPhysicsDeArmor : BuffAttribute
{
    public override float Origin => Attack.OriginPDeArmor;
    protected override void Write(float total) => Attack.PDeArmor = total;

    public static void ChangePhysicsDeArmor(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffPhysicsDeArmor.Start(time, value, effect, iconId);
}

public sealed class BuffMagicDeArmor : BuffAttribute
{
    public override float Origin => Attack.OriginMDeArmor;
    protected override void Write(float total) => Attack.MDeArmor = total;

    public static void ChangeMagicDeArmor(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffMagicDeArmor.Start(time, value, effect, iconId);
}

public sealed class BuffPhysicsVampire : BuffAttribute
{
    public override float Origin => Health.originPhysicsVampire;
    protected override void Write(float total) => Health.physicsVampire = total;

    public static void ChangePhysicsVampire(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.BuffPhysicsVampire.Start(time, value, effect, iconId);
}

public sealed class BuffMagicVampire : BuffAttribute
{
    public override float Origin => Health.originMagicVampire;
    protected override void Write(float total) => Health.magicVampire = total;

    public static void ChangeMagicVampire(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.BuffMagicVampire.Start(time, value, effect, iconId);
}

public sealed class BuffTough : BuffAttribute
{
    public override float Origin => Health.OriginTough;
    protected override void Write(float total) => Health.Tough = total;

    public static void ChangeTough(CharacterCom holder, float time, float value, string effect, int iconId)
    {
        holder.characterBuff.BuffTough.Start(time, value, effect, iconId);
        if (Log.InfoEnabled) holder.Node.Log($"[buff]改变韧性,值：{value} 时间：{time} 特效:{effect}");
    }
}

/// <summary>Who never parries doesn't learn it by this.</summary>
public sealed class BuffCounter : BuffAttribute
{
    public override float Origin => Health.OriginCounter ?? 0;
    protected override void Write(float total) => Health.Counter = Health.OriginCounter is null ? null : total;

    public static void ChangeCounter(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffCounter.Start(time, value, effect, iconId);
}
