namespace Game;

// The one road by which damage reaches a character.
public sealed partial class CharacterHealth
{
    /// <summary>What is told of a parry.</summary>
    public const string Parried = "破招";

    const float WeaknessBonus = 0.2f;

    /// <summary>Says how much damage is really done; of several handlers the last one counts.</summary>
    public event OnHurtBefore? onBeforeHurt;

    /// <summary>Sent after life was lost, with all of the damage, even if less life was left.</summary>
    public event OnHurt? doHurt;

    /// <summary>Sent with what its immunity has kept off.</summary>
    public event OnImmunity? DoImmunity;

    /// <summary>Takes the place of the word that says that it was missed.</summary>
    public event Action? DoDodge;

    /// <summary>Lets immunities, buffs, parries and race work on a number from <see cref="GameFormula"/>, and deals what is left.</summary>
    /// <param name="isIgnoreArmor">Changes nothing: armor is the formula's matter.</param>
    /// <param name="direct">Whether it passes all but race and the heat of a long duel.</param>
    /// <param name="isIgnoreImmunity">Whether it passes <see cref="onBeforeHurt"/>.</param>
    public void Damage(bool critical, float power, bool isMagicDamage, bool isIgnoreArmor, CharacterCom? murderer, bool direct,
        HitArgs? customArgs = null, bool isIgnoreImmunity = false)
    {
        if (!isAlive) return;
        if (IsDestructibleThing && doHurt is not null)
        {
            doHurt(this, power, murderer, isMagicDamage, critical, customArgs);
            return;
        }
        if (direct && immunityDirect) return;
        float damage = direct ? power : Lessen(power, critical, isMagicDamage, murderer, customArgs);
        bool isThrownBack = direct && customArgs?.ContainsKey(HitArgs.ReBoundKey) == true; // comes from a blow that was heated
        if (!isThrownBack) damage *= 1 + GameFormula.Heat;
        if (!(damage > 0)) return;
        float before = damage;
        if (IsWeakness(c, murderer, ref damage) && Log.InfoEnabled)
            Log.Info($"{murderer!.c.heroInfo!.Data.Name}对{c.heroInfo!.Data.Name}造成了{damage}点克制伤害,原伤害:{before}");
        CauseDamage(MathF.Max(damage, 1), critical, isMagicDamage, murderer, direct, customArgs, isIgnoreImmunity);
    }

    /// <summary>Deals a final number.</summary>
    public void CauseDamage(float damage, bool critical, bool isMagic, CharacterCom? murderer, bool direct, HitArgs? customArgs = null,
        bool isIgnoreImmunity = false)
    {
        if (!isAlive) return;
        if (onBeforeHurt is not null && !isIgnoreImmunity) damage = onBeforeHurt(this, damage, murderer, isMagic, critical, customArgs);
        damage = damage > 0 ? damage : 0;
        hud.LessHP(damage, critical, customArgs?.ContainsKey(HitArgs.ExtraKey) == true, customArgs?.ContainsKey(HitArgs.DieKey) == true);
        float lost = MathF.Min(damage, hp);
        hp -= lost;
        doHurt?.Invoke(this, damage, murderer, isMagic, critical, customArgs);
        GameEvent.Ins?.onCharacterHurt?.Invoke(murderer, this, lost, critical, isMagic, direct, customArgs);
        if (!direct && murderer != null) murderer.characterHealth.Vampirism(damage, isMagic, this);
        if (hp <= 0) Die(murderer);
    }

    /// <summary>Immortals beat monsters, monsters humans and humans immortals; if so, the damage is raised.</summary>
    public static bool IsWeakness(Character me, CharacterCom? murderer, ref float damage)
    {
        bool isWeak = (murderer?.c.heroInfo?.Data.Ethnic, me.heroInfo?.Data.Ethnic)
            is (EthincType.Immortal, EthincType.Monster) or (EthincType.Monster, EthincType.Human)
                or (EthincType.Human, EthincType.Immortal);
        if (isWeak) damage += damage * WeaknessBonus;
        return isWeak;
    }

    /// <summary>Shows that a blow has missed it.</summary>
    public void ShowDodge()
    {
        if (DoDodge is null) hud.ShowMiss();
        else DoDodge();
    }

    float Lessen(float damage, bool critical, bool isMagic, CharacterCom? murderer, HitArgs? args)
    {
        var immunity = characterBuff.Immunity(isMagic);
        if (immunity.value >= 100)
        {
            if (isMagic) hud.ShowMImmunity();
            else hud.ShowPImmunity();
            return 0;
        }
        if (murderer?.characterBuff.BuffReducePower is { } weakened)
            damage = (100 - Percent(weakened.value)) * 0.01f * damage - weakened.Power;
        float struck = MathF.Max(damage, 0);
        damage = damage * (100 - Percent(immunity.value)) * 0.01f - immunity.reduceDamage;
        DoImmunity?.Invoke(struck - MathF.Max(damage, 0), isMagic, murderer, args);
        damage = (Percent(characterBuff.buffAddDamage.value) + 100) * 0.01f * damage + characterBuff.buffAddDamage.addDamage;
        if (!critical && murderer != null && GameFormula.CalcCounterRate(murderer, this))
        {
            damage *= 1 - Client.Game.CounterDeDamage;
            hud.ShowDeBuff(Parried);
        }
        if (Client.Game.Pvp) damage *= 1 - Math.Clamp(DeDamage * Client.Game.DeDamage, 0, 1);
        return damage;
    }

    static float Percent(float value) => Math.Clamp(value, 0, 100);
}
