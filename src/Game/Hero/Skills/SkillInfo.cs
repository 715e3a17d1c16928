namespace GameClient;

public enum SkillUpgradeState { Locked, MaxLevel, NoSkillPoint, NoGold, CanUpgrade, MaxLimit }

/// <summary>A skill in use: one of a hero's, or one without a hero, as artifacts and several heroes together have.</summary>
public class SkillInfo : BuffInfo
{
    public SkillInfo(int skillID) : this(null, skillID, 0) { }
    public SkillInfo(HeroInfo? hero, int skillID, int index) : this(hero, Client.Skill.Find(skillID), index) { }

    public SkillInfo(HeroInfo? hero, SkillData data, int index) : base(data)
    {
        (Hero, Index) = (hero, index);
        CalcBaseAttr();
    }

    public HeroInfo? Hero { get; }

    /// <summary>Its place among the hero's skills.</summary>
    public int Index { get; }

    public NotifyMark? NotifyMark { get; private set; }

    /// <summary>What the hero's histories add, beside the skill's own values.</summary>
    public float CDTimePlus { get; private set; }
    public float PEarnings { get; private set; }
    public float MEarnings { get; private set; }
    public List<float?> EffectParams_a { get; private set; } = [];

    public bool IsMainSkill => Hero is not null && Index == Hero.MainSkill;

    /// <summary>The hero's rating that opens it.</summary>
    public int UnlockRating => Hero?.Data.SkillsUnlockRating[Index] ?? 0;
    public HeroRatingData? UnlockRatingData => Hero is null ? null : Client.Hero.Ratings.GetValueOrDefault(UnlockRating);
    public bool Unlocked => !Data.IsNullSkill && Hero is not null && Hero.Rating >= UnlockRating;

    /// <summary>How far the hero's level lets it get.</summary>
    public int MaxLevel => throw new NotImplementedException();
    public bool IsMaxLevel => Level >= MaxLevel;
    public int UpgradeGoldCost => Data.UpgradeGoldCost_a + Data.UpgradeGoldCost_b * (Level - 1);
    public bool CanUpgrade => GetUpgradeState() == SkillUpgradeState.CanUpgrade;

    /// <summary>The cooldown in seconds.</summary>
    public virtual float CDTime => throw new NotImplementedException();

    /// <summary>Whether it keeps a red dot.</summary>
    public bool NotifyEnabled { get => NotifyMark is not null; set => throw new NotImplementedException(); }

    public override float? GetEffectParam(int index) =>
        base.GetEffectParam(index) is { } value ? value + (EffectParams_a[index] ?? 0) : EffectParams_a[index];

    /// <summary>Forgets what histories added.</summary>
    public void CalcBaseAttr()
    {
        (CDTimePlus, PEarnings, MEarnings) = (0, Data.PEarnings, Data.MEarnings);
        EffectParams_a = [.. new float?[Data.GetEffectParamCount()]];
    }

    /// <summary>Adds what an active history gives.</summary>
    public void ApplyHistoryArr(HistoryInfo history) => throw new NotImplementedException();

    public SkillUpgradeState GetUpgradeState() => throw new NotImplementedException();

    /// <summary>Raises it here at once, to be confirmed by <see cref="Upgrade"/>.</summary>
    public void SimulateUpgrade(Action<bool>? onDone) => throw new NotImplementedException();
    public void Upgrade(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Makes it the skill whose cooldown battles show.</summary>
    public void SetAsMainSkill(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Lights or puts out its red dot.</summary>
    public void CheckModify() => throw new NotImplementedException();
}
