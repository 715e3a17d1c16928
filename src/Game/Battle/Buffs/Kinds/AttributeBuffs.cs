namespace Game;

/// <summary>The character's cooldowns pass faster: with 0.5 by a half.</summary>
public sealed class BuffSpeedUpCD : BuffBaseOverlayWithEffect
{
    public float finalValue => 1 + value;

    public static void SpeedUpCD(CharacterCom holder, float time, string effectObject, float value, int iconId) =>
        holder.characterBuff.buffSpeedUpCd.Start(time, value, effectObject, iconId);
}
