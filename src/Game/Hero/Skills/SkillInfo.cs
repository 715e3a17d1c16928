namespace GameClient;

/// <summary>A skill in use: one of a hero's, or one without a hero, as artifacts and several heroes together have.</summary>
public partial class SkillInfo : BuffInfo
{
    public SkillInfo(int skillID) : this(null, skillID, 0) { }
    public SkillInfo(HeroInfo? hero, int skillID, int index) : this(hero, Client.Skill.Find(skillID), index) { }

    public SkillInfo(HeroInfo? hero, SkillData data, int index) : base(data)
    {
        Hero = hero;
        Index = index;
        CalcBaseAttr();
    }

    public HeroInfo? Hero { get; }

    /// <summary>Its place among the hero's skills.</summary>
    public int Index { get; }

    /// <summary>What the hero's histories add, beside the skill's own values.</summary>
    public float CDTimePlus { get; private set; }
    public float PEarnings { get; private set; }
    public float MEarnings { get; private set; }
    public List<float?> EffectParams_a { get; private set; } = [];

    public bool IsMainSkill => Hero is not null && Index == Hero.MainSkill;

    /// <summary>The hero's rating that opens it.</summary>
    public int UnlockRating => Hero?.Data.SkillsUnlockRating.ElementAtOrDefault(Index) ?? 0; // an amulet can give a pet more
    public HeroRatingData? UnlockRatingData => Hero is null ? null : Client.Hero.Ratings.GetValueOrDefault(UnlockRating);
    public bool Unlocked => !Data.IsNullSkill && Hero is not null && Hero.Rating >= UnlockRating;

    /// <summary>How far the hero's level lets it get.</summary>
    public int MaxLevel =>
        Hero is null ? Level : Math.Min(Data.MaxLevel, Math.Max(1, Hero.Level - LevelsBehind));
    public bool IsMaxLevel => Level >= MaxLevel;

    /// <summary>The hero's level that lets it rise once more.</summary>
    public int HeroLevelForNext => Level + 1 + LevelsBehind;

    /// <summary>Whether no hero's level will ever do so.</summary>
    public bool IsComplete => Level >= Data.MaxLevel || HeroLevelForNext > Client.Player.Levels.Count;

    int LevelsBehind => Index switch { 2 => 20, 3 => 40, _ => 0 };

    /// <summary>The cooldown in seconds.</summary>
    public virtual float CDTime =>
        (CDTimePlus + Data.CDTime + Data.CDTimeDamping * (Level - 1)) * (1 - (Hero?.FightAttrBuff.Buff.SkillBoost ?? 0) / 100);

    public override float? GetEffectParam(int index) =>
        base.GetEffectParam(index) is { } value ? value + (EffectParams_a[index] ?? 0) : EffectParams_a[index];

    /// <summary>Forgets what histories added.</summary>
    public void CalcBaseAttr()
    {
        CDTimePlus = 0;
        PEarnings = Data.PEarnings;
        MEarnings = Data.MEarnings;
        EffectParams_a = [.. new float?[Data.GetEffectParamCount()]];
    }

    /// <summary>Adds what an active history gives.</summary>
    public void ApplyHistoryArr(HistoryInfo history)
    {
        var data = history.Data;
        CDTimePlus += data.CDTime;
        PEarnings += data.PEarnings;
        MEarnings += data.MEarnings;
        // The history may know of more parameters than the skill has.
        for (int i = 0; i < Math.Min(EffectParams_a.Count, data.EffectParams.Count); i++)
            if (data.EffectParams[i] is { } more) EffectParams_a[i] = (EffectParams_a[i] ?? 0) + more;
    }
}
