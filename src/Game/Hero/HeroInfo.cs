namespace GameClient;

/// <summary>
/// A hero with all that it has grown: one of the player's, one of an enemy's, or one to look at. What a team lends it for
/// a battle belongs to the team.
/// </summary>
public partial class HeroInfo
{
    public const int EquipCount = 6, HistoryCount = 6;

    /// <summary>The hero of a pet, which fills in the rest.</summary>
    public HeroInfo() { }

    /// <summary>What the game data say of it; null when they don't know it, and then nothing else is there.</summary>
    public HeroData Data { get; set; } = null!;

    public NotifyMark? NotifyMark { get; private set; }
    public HeroRank Rank { get; protected set; } = null!;
    public HeroRating Rating { get; protected set; } = null!;
    public HeroLevel Level { get; protected set; } = null!;

    /// <summary>The place of the skill whose cooldown battles show.</summary>
    public int MainSkill { get; set; }

    public List<SkillInfo> Skills { get; set; } = new(5);

    /// <summary>What it wears, by place; null where nothing is.</summary>
    public EquipInfo?[] Equips { get; } = new EquipInfo?[EquipCount];

    /// <summary>The places for the spirit stones of its rating.</summary>
    public List<SpiritInfo> SpiritStones { get; } = new(6);

    /// <summary>Its histories; null behind the last.</summary>
    public HistoryInfo?[] Historys { get; } = new HistoryInfo?[HistoryCount];

    public List<TalentInfo> Talents { get; } = new(3);

    /// <summary>Its mantras by their numbers.</summary>
    public Dictionary<int, MantraInfo> Mantras { get; } = [];

    /// <summary>Null for heroes without meridians.</summary>
    public MeridianInfo? Meridian { get; protected set; }

    /// <summary>Null for heroes without a career.</summary>
    public SoulBadgeInfo? SoulBadge { get; protected set; }

    /// <summary>The equipment made for it alone: its number, 0 for none, and the piece.</summary>
    public int ExclusiveEquipID { get; private set; }
    public ExclusiveEquipInfo? ExclusiveEquipInfo { get; private set; }

    public virtual bool IsPet => false;

    /// <summary>Whether the player has a hero of its kind.</summary>
    public bool IsUnlocked => Data.MyInfo is not null;

    /// <summary>The player's soul stones of its kind.</summary>
    public int NowSoulStone => Data.NowSoulStone;

    /// <summary>Whether all its spirit stones are set.</summary>
    public bool EquitAllSpiritStones => SpiritStones.TrueForAll(static stone => stone.Equiped);

    /// <summary>Whether it is one of the player's own, and away on an immortal task.</summary>
    public bool IsWorking => Client.ImmortalTask is { } tasks && tasks.IsWorkingHero(Data.ID) && Client.Me.GetMyHero(Data.ID) == this;

    /// <summary>How hard it strikes back; null when it doesn't.</summary>
    public float? Counter => Data.Counter_a is { } first && (first == 0 || first > Level) ? null : Data.Counter_b + Data.Counter_c * Level;

    /// <summary>The gold for beating it.</summary>
    public int KillGoldReward => (int)MathF.Ceiling(Data.GoldReward_a * Rank + Data.GoldReward_b * Rating + Data.GoldReward_c * Level);

    /// <summary>How often the player has judged it today.</summary>
    public int TodayJudgeTimes
    {
        get => Client.System.DailyValue.Get($"Judge.{Data.ID}").OptInt(0);
        set => Client.System.DailyValue.OpenObject("Judge")[Data.ID] = value;
    }

    /// <summary>How icons show it.</summary>
    public virtual HeroIcon GetIcon() =>
        new(Data.Icon) { Frame = Rating.Data.Frame, RatingSuffix = Rating.Data.ColoredSuffix, Level = Level, Rank = Rank };

    /// <summary>Raises all skills as far as they get.</summary>
    public void MaxAllSkills()
    {
        foreach (var skill in Skills) skill.Level = skill.MaxLevel;
        CalcProperty();
    }

    /// <summary>Hear what changes its battle power.</summary>
    public void OnLevelChange(int oldLevel, int newLevel) => CalcProperty();
    public void OnRuneStoneLevelChange(int oldLevel, int newLevel) => CalcProperty();

    /// <summary>Whether it and all it has keep red dots.</summary>
    public bool NotifyEnabled
    {
        get => NotifyMark is not null;
        set
        {
            if (value == NotifyEnabled) return;
            if (value) NotifyMark = NotifyMark.Below(Client.Hero.NotifyMark);
            Rank.NotifyEnabled = value;
            Rating.NotifyEnabled = value;
            foreach (var stone in SpiritStones) stone.NotifyEnabled = value;
            foreach (var skill in Skills) skill.NotifyEnabled = value;
            foreach (var talent in Talents) talent.NotifyEnabled = value;
            if (Meridian is not null) Meridian.NotifyEnabled = value;
            if (SoulBadge is not null) SoulBadge.NotifyEnabled = value;
            foreach (var history in Historys) if (history is not null) history.NotifyEnabled = value;
            if (value) return;
            NotifyMark!.Reset();
            NotifyMark = null;
        }
    }
}
