namespace Game;

/// <summary>The numbers of a fight. Nothing here changes a character; the constants are rows of the table "Misc".</summary>
public static class GameFormula
{
    /// <summary>
    /// How far a fight between two players' heroes has heated up: by this share they strike harder and heal less. Without it some teams
    /// would stand until the time is up.
    /// </summary>
    public static float Heat => Tuning.Pvp && GameManager.ins is { } battle
        ? MathF.Max(0, battle.AreaPassed - Tuning.HeatAfter) * Tuning.HeatGrowth : 0;

    static ModGame Tuning => Client.Game;

    /// <param name="earing">How much of the attack power goes into it.</param>
    /// <param name="power">What comes on top of that.</param>
    /// <param name="isDirect">Whether it passes the armor.</param>
    public static float CalcDamage(bool critical, CharacterCom murderer, float earing, float power, CharacterCom target, bool isMagic,
        bool isDirect = false)
    {
        var attack = murderer.characterAttack;
        var health = target.characterHealth;
        float damage = MathF.Max(0, earing * attack.Power(isMagic) + power);
        if (critical) damage *= Tuning.Critical + MathF.Max((attack.CriticalLv - health.See) * Tuning.Crirical_b, -0.5f);
        if (!isDirect && damage > 0) damage = damage * damage / (damage + 2 * EffectiveArmor(attack, health, isMagic));
        damage *= BattleRandom.Range(0.95f, 1.05f);
        damage *= attack.ExtraDamage + 1;
        return damage * (1 - Math.Clamp(target.characterAttack.ExtraDeDamage, 0, 1));
    }

    public static float CalcCure(CharacterCom curer, float earing, float power, CharacterCom target, bool isMagic, out bool critical)
    {
        var attack = curer.characterAttack;
        float cure = earing * attack.Power(isMagic) + power;
        critical = CalcCriticalRate(curer, target, isMagic, true);
        return critical ? cure * (Tuning.Critical + attack.CriticalLv * Tuning.Crirical_b) : cure;
    }

    public static bool CalcCriticalRate(CharacterCom murderer, CharacterCom target, bool isMagic, bool cure = false)
    {
        float rating = isMagic ? murderer.characterAttack.magicCritical : murderer.characterAttack.physicsCritical;
        if (!cure) rating -= isMagic ? target.characterHealth.MDeCritical : target.characterHealth.PDeCritical;
        return BattleRandom.Value < Math.Clamp(rating * Tuning.Crirical_a, 0, 1);
    }

    /// <summary>Whether a blow lands; a critical one always does.</summary>
    public static bool CalcHitRate(CharacterCom murderer, CharacterCom target, bool isMagic, out bool critical)
    {
        float chance = 1 + (murderer.characterAttack.Hit - target.characterHealth.dodge) * Tuning.Dodge
            + Tuning.Hit * (LevelOf(murderer) - LevelOf(target));
        critical = CalcCriticalRate(murderer, target, isMagic);
        return critical || BattleRandom.Value < MathF.Min(MathF.Max(chance, Tuning.MinHit), 1);
    }

    /// <summary>Whether the defender parries: the less the attacker's rating is beside its own, the likelier.</summary>
    public static bool CalcCounterRate(CharacterCom murderer, CharacterCom target)
    {
        if (target.characterHealth.Counter is not { } counter) return false;
        var game = Tuning;
        ReadOnlySpan<float> limits = [game.CounterLimitA, game.CounterLimitB, game.CounterLimitC, game.CounterLimitD, game.CounterLimitE];
        ReadOnlySpan<float> rates =
            [game.CounterRateA, game.CounterRateB, game.CounterRateC, game.CounterRateD, game.CounterRateE, game.CounterRateF];
        int band = 0;
        while (band < limits.Length && murderer.characterAttack.God < counter * limits[band] / 100) band++;
        return BattleRandom.Value < rates[band];
    }

    public static float CalcVampirism(CharacterCom murderer, CharacterCom sufferer, bool isMagic, float damage) =>
        MathF.Max(isMagic ? murderer.characterHealth.magicVampire : murderer.characterHealth.physicsVampire, 0) * damage * Tuning.Vampirism;

    /// <summary>What the duration of something harmful is multiplied with.</summary>
    public static float CalcTough(CharacterCom target, bool isControl = false) =>
        1 - Math.Clamp(target.characterHealth.Tough * Tuning.Tough, 0, isControl ? Tuning.DeControl : Tuning.DeDebuff);

    /// <summary>Whether a control lands, which each level above <paramref name="hitLevel"/> makes less likely.</summary>
    public static bool CalcControlSkillLevelHit(CharacterCom target, float hitLevel, float hitRate)
    {
        if (target.c.heroInfo is null) return false;
        int above = (int)(LevelOf(target) - hitLevel);
        return above <= 0 || BattleRandom.Value > hitRate * above;
    }

    /// <summary>The same for life above a share, from 0 to 1.</summary>
    public static bool CalcControlSkillLifeHit(CharacterCom target, float hitLifePercent, float hitRate)
    {
        float above = target.characterHealth.LifeFraction - hitLifePercent;
        return above <= 0 || BattleRandom.Value > above * hitRate;
    }

    public static float CalcHatred(CharacterCom c, CharacterCom murderer, float damage) =>
        murderer.characterAttack.Hatred.HatredEarning * damage;

    // Piercing works twice: it takes a share of the armor away, and then its own amount.
    static float EffectiveArmor(CharacterAttack attack, CharacterHealth health, bool isMagic)
    {
        var (armor, piercing) = isMagic ? (health.MagicArmor, attack.MDeArmor) : (health.PhysicsArmor, attack.PDeArmor);
        return MathF.Max(0, armor * (1 - Math.Clamp(piercing * Tuning.DeArmor, 0, 1)) - piercing);
    }

    static int LevelOf(CharacterCom c) => c.c.heroInfo?.Level.Level ?? 0;
}
