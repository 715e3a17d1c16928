namespace Game;

/// <summary>A percentage and a flat amount that change damage. Entries don't add up: of each number the greatest counts.</summary>
public abstract class BuffStrongest : BuffBaseOverlayWithEffect
{
    protected float Flat { get; private set; }

    protected override void UpdateValues()
    {
        (value, Flat) = (0, 0);
        foreach (var entry in overlayInfos) (value, Flat) = (MathF.Max(value, entry.value), MathF.Max(Flat, entry.UserData));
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
}

/// <summary>The character deals less damage.</summary>
public sealed class BuffReducePower : BuffStrongest
{
    public float Power => Flat;

    public static void ReducePower(CharacterCom holder, float time, float pct, float addDamage, string effectObject, int iconId) =>
        holder.characterBuff.BuffReducePower.Start(time, pct, effectObject, iconId, addDamage);
}
