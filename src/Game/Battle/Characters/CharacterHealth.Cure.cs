namespace Game;

// Life that comes back: by healing, by stealing it, from potions.
public sealed partial class CharacterHealth
{
    int cureLevelSum = 100; // beyond its limits too, so that what was taken comes back exactly

    /// <summary>Sent with the amount and the healer.</summary>
    public event Action<float, CharacterCom?>? doCure;

    /// <summary>How many percent of a healing arrive.</summary>
    public int cureLevel => Math.Clamp(cureLevelSum, 0, 200);

    /// <summary>The moment of the battle's clock, <see cref="Time.Now"/>, until which nothing heals it; it only moves on.</summary>
    [NotASetting] public double disableCureTimeStamp { get; set => field = Math.Max(field, value); }

    public bool disableCure => disableCureTimeStamp > Time.Now;

    /// <summary>What the last potion gave.</summary>
    public float HPRecover { get; private set; }

    /// <summary>Whoever has lost the last of its life is dying, though others still answer the blow: or nothing could kill it.</summary>
    bool CanHeal => isAlive && hp > 0 && !disableCure;

    /// <summary>What the heat of a long duel leaves of all that heals.</summary>
    static float Cool => MathF.Max(0, 1 - GameFormula.Heat);

    public void SetCureLevel(int level) => cureLevelSum += level;
    public void ReduceCureLevel(int level) => cureLevelSum -= level;

    public void Cure(float power, CharacterCom? curer, bool critical = false)
    {
        if (!CanHeal) return;
        float wanted = MathF.Min(MathF.Max(power, 0), HPMax - hp), healed = wanted * cureLevel * 0.01f * Cool;
        if (Log.InfoEnabled) Log.Info($"{curer?.Node.Name}对{Node.Name}造成了{healed}点治疗，原治疗量为{wanted}CurLevel{cureLevel}");
        if (!(healed > 0)) return;
        CauseCure(healed, curer, true, critical);
        doCure?.Invoke(healed, curer);
    }

    public void CauseCure(float power, CharacterCom? curer, bool showHud = true, bool critical = false)
    {
        if (!CanHeal) return;
        HP += power;
        if (showHud) hud.AddHP(power, critical);
    }

    /// <summary>Takes its share of damage that it has dealt.</summary>
    public void Vampirism(float power, bool isMagicVampirism, CharacterCom sufferer)
    {
        if (hp < HPMax) CauseVampirism(GameFormula.CalcVampirism(this, sufferer, isMagicVampirism, power));
    }

    public void CauseVampirism(float power)
    {
        if (power > 0) CauseCure(MathF.Max(power * Cool, 1), this);
    }

    /// <summary>A potion gives a share of the life that it has now, not of the whole.</summary>
    public void CauseRecover(float ratio = 1)
    {
        if (!isAlive) return;
        HPRecover = hp * ratio;
        CauseCure(HPRecover, this);
    }
}
