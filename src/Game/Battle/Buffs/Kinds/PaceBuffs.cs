/*
 * Changes how fast a character attacks, moves and cools down. The first two bound the total of
 * BuffAttribute before they hand it on, while the entries keep their full amounts; BuffSpeedUpCD
 * only offers a factor.
 */
namespace Game;

public sealed class BuffAttackSpeed : BuffAttribute
{
    public override float Origin => Attack.originAttackSpeed;
    /// <summary>
    /// An origin of 1 with a buff of -1.5 gives -0.5 and is written as 0.2.
    /// </summary>
    protected override void Write(float total) => Attack.ChangeAttackSpeed(Math.Clamp(total, 0.2f, 10));

    public static void ChangeAttackSpeed(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffAttackSpeed.Start(time, value, effect, iconId);
}

public sealed class BuffMoveSpeed : BuffAttribute
{
    public override float Origin => character.characterControl.originMoveSpeed;

    // A share, since modes let characters run at a speed of their own.
    protected override void Write(float total)
    {
        // An origin of 4 with a buff of 2 hands on 6 / 4 = 1.5. Without an origin above 0 there is
        // nothing to take a share of.
        if (Origin > 0) character.characterControl.Hasten(Math.Clamp(total, 0.1f, 100) / Origin);
    }

    public static void ChangeMoveSpeed(CharacterCom holder, float time, float value, string effect, int iconId) =>
        holder.characterBuff.buffMoveSpeed.Start(time, value, effect, iconId);
}

/// <summary>The character's cooldowns pass faster: with 0.5 by a half.</summary>
public sealed class BuffSpeedUpCD : BuffBaseOverlayWithEffect
{
    /// <summary>
    /// Without entries value is 0 and the factor 1.
    /// </summary>
    public float finalValue => 1 + value;

    public static void SpeedUpCD(CharacterCom holder, float time, string effectObject, float value, int iconId) =>
        holder.characterBuff.buffSpeedUpCd.Start(time, value, effectObject, iconId);
}
