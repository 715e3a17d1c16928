namespace Game;

/// <summary>Hurts or heals again and again. Each start is a buff of its own, and each tick asks the formula anew.</summary>
public abstract class BuffOverTime : BuffBaseWithEffect
{
    /// <summary>Keeps rounding from losing the tick that falls on the very end.</summary>
    const float Slack = 0.001f;

    double nextTick;

    public float power { get; init; }
    public float earning { get; init; }
    public bool isMagic { get; init; }

    /// <summary>The seconds between two ticks, and before the first.</summary>
    public float interval { get; init; }

    /// <summary>What each tick is divided by.</summary>
    public int damageSeparate { get; init => field = Math.Max(value, 1); } = 1;

    public bool isStoped => !isAffect;

    protected abstract CharacterCom Source { get; }

    protected abstract void Tick();

    internal override double NextTurn => Math.Min(base.NextTurn, nextTick - Slack);

    public override bool Start(float time, int iconId)
    {
        nextTick = Now + interval;
        return base.Start(time, iconId);
    }

    protected override void OnBuffStop()
    {
        base.OnBuffStop();
        character.characterBuff.NoteTurn(Now); // so that it is dropped
    }

    protected override void UpdateWhenAffect()
    {
        if (Now < nextTick - Slack) return;
        nextTick += interval;
        if (Source.IsDestroyed) Stop();
        else Tick();
    }
}

public sealed class BuffHoldDamage(CharacterCom murderer, bool isDirect) : BuffOverTime
{
    /// <summary>Immunities and life steal take every tick for magic, whatever the formula took it for.</summary>
    const bool TicksAreMagic = true;

    protected override CharacterCom Source => murderer;

    public static void HoldDamage(CharacterCom character, CharacterCom murderer, float power, float interval, float time, bool isMagic,
        float earning, int separate, string effect, int iconId, bool isDirect)
    {
        var entry = new BuffHoldDamage(murderer, isDirect)
        {
            character = character, power = power, interval = interval, isMagic = isMagic, earning = earning, damageSeparate = separate,
        };
        if (entry.Start(time, effect, iconId)) character.characterBuff.buffHoldDamages.Add(entry);
    }

    public override void OnRemoveDebuff() => Stop();

    protected override void Tick()
    {
        bool critical = GameFormula.CalcCriticalRate(murderer, character, isMagic);
        float damage = GameFormula.CalcDamage(critical, murderer, earning, power, character, isMagic, isDirect);
        character.characterHealth.Damage(critical, damage / damageSeparate, TicksAreMagic, false, murderer, isDirect);
    }
}

public sealed class BuffHoldCure(CharacterCom curer) : BuffOverTime
{
    protected override CharacterCom Source => curer;

    /// <summary>Gives the entry, for those who stop it themselves.</summary>
    public static BuffHoldCure HoldCure(CharacterCom character, CharacterCom curer, float power, float interval, float time, bool isMagic,
        float earning, int separate, string effect, int iconId)
    {
        var entry = new BuffHoldCure(curer)
        {
            character = character, power = power, interval = interval, isMagic = isMagic, earning = earning, damageSeparate = separate,
        };
        if (entry.Start(time, effect, iconId)) character.characterBuff.buffHoldCures.Add(entry);
        return entry;
    }

    protected override void Tick()
    {
        float cure = GameFormula.CalcCure(curer, earning, power, character, isMagic, out bool critical);
        character.characterHealth.Cure(cure / damageSeparate, curer, critical);
    }
}
