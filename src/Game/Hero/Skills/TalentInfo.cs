namespace GameClient;

public enum TalentUpgradeState { MaxLevel, SoulStoneFull, NoSoulStone, CanUpgrade }

/// <summary>One of a hero's three talents.</summary>
public sealed class TalentInfo(HeroInfo hero, TalentData data, int rating, int index) : RedDotOwner
{
    public TalentInfo(HeroInfo hero, int talentID, int rating, int index) : this(hero, Client.Talent.Find(talentID), rating, index) { }

    public HeroInfo Hero { get; } = hero;

    /// <summary>Its place, 0 to 2.</summary>
    public int Index { get; internal set; } = index;

    public TalentData Data { get; } = data;

    /// <summary>Its quality.</summary>
    public int Rating { get; } = rating;

    /// <summary>Its name with its quality, which its frame tells by color alone.</summary>
    public string FullName => Client.Item.Ratings.TryGetValue(Rating, out var quality) ? $"{quality.Name}·{Data.Name}" : Data.Name;

    /// <summary>0 while it is locked.</summary>
    public int Level { get; private set; }

    public bool Unlocked => Data.ID != 0 && Level > 0;
    public TalentLevelData? LevelData => Client.Talent.GetLevelData(Rating, Level);

    /// <summary>How far the hero's rank lets it get.</summary>
    public int MaxLevel => Hero.Rank.Data.TalentMaxLevel;
    public bool IsMaxLevel => Level >= MaxLevel;
    public int UpgradeSoulStoneCost => LevelData?.Upgrade ?? 0;
    public int OpeningCost => Client.Talent.GetLevelData(Rating, 0)?.Upgrade ?? 0;

    /// <summary>Whether it does nothing for this hero, which may have drawn it all the same.</summary>
    public bool IsIdle => Data.ID != 0 && Hero.Data.IsIdle(Data);

    public bool CanUpgrade => GetUpgradeState() == TalentUpgradeState.CanUpgrade;

    /// <summary>What it adds at its quality and level.</summary>
    public PrimaryAttr BaseAttr => Data.BaseAttr * Factor;
    public PrimaryAttr PercentAttr => Data.PercentAttr * Factor;
    public ExtraBuff BaseBuff => Data.BaseBuff * Factor;
    public ExtraBuff PercentBuff => Data.PercentBuff * Factor;

    /// <summary>The soul material that comes back when it is replaced.</summary>
    public int ResetReturnPowder => LevelData is { } level ? (int)MathF.Floor(Client.Talent.ResetReturnPowderRate * level.Total) : 0;

    /// <summary>What it adds first of all.</summary>
    public string attrName => Texts("{0}+{1}", "{0}+{1}%").FirstOrDefault(static text => text.Length > 0) + Remark;

    string Remark => IsIdle ? HeroData.IdleNote : "";
    float Factor => LevelData is { } level ? level.RkRatio * level.LvRatio : 0;

    /// <summary>Sets the level, as far as the hero's rank allows.</summary>
    public void SetLevel(int level)
    {
        Level = Math.Min(level, MaxLevel);
        CheckNotify();
        Hero.CalcProperty();
    }

    /// <summary>Lowers the level to what the hero's rank allows.</summary>
    public void CheckLevel()
    {
        if (Level > MaxLevel) SetLevel(MaxLevel);
        else CheckNotify();
    }

    public TalentUpgradeState GetUpgradeState() =>
        IsMaxLevel ? TalentUpgradeState.MaxLevel
        : Client.Me.CommonSoulStuff.Amount >= UpgradeSoulStoneCost ? TalentUpgradeState.CanUpgrade
        : TalentUpgradeState.NoSoulStone;

    public void Upgrade(Action<bool>? onDone)
    {
        int place = Index;
        Client.DataPack.Ask("Hero", "UpgradeTalent", [Hero.Data.ID, place], onDone, reply =>
        {
            var talent = Hero.Talents[place]; // another may have come there meanwhile
            int old = talent.Level;
            talent.Level = reply[0].AsInt();
            Client.Me.CommonSoulStuff.SetAmount(reply[1].AsInt());
            Hero.CalcProperty();
            Client.EventMgr.Send(new TalentRaised(Hero.Data.ID, place, old, talent.Level));
        });
    }

    /// <summary>All that it adds, a line for each attribute, with the numbers in a color.</summary>
    public string GetDetail(string baseColor)
    {
        var (begin, end) = string.IsNullOrEmpty(baseColor) ? ("", "") : ($"<color=#{baseColor}>", "</color>");
        return string.Join('\n', Texts($"{{0}}{begin}+{{1}}{end}", $"{{0}}{begin}+{{1}}%{end}")
            .Where(static text => text.Length > 0)) + Remark;
    }

    /// <summary>Lights or puts out its red dot.</summary>
    public override void CheckNotify()
    {
        if (NotifyMark is null || !Client.IsInited) return;
        NotifyMark.ChangeNotify(Data.ID != 0 && CanUpgrade && Client.Talent.GetUpgradeFunc() is { Unlocked: true });
        if (NotifyMark) Client.EventMgr.Send(new TalentAffordable(Hero.Data.ID));
    }

    protected override NotifyMark? MarkAbove => Hero.NotifyMark;

    protected override void Follow(bool isOn)
    {
        var material = Client.Item.FindItemByType(ItemType.SoulStuff);
        var feature = Client.Talent.GetUpgradeFunc();
        if (isOn)
        {
            material?.OnAmountChange += CheckNotify;
            feature?.Checker.OnTaskComplete += CheckNotify;
            Client.EventMgr.AddListener(EventEnum.System_ClientInited, OnStarted);
        }
        else
        {
            material?.OnAmountChange -= CheckNotify;
            feature?.Checker.OnTaskComplete -= CheckNotify;
            Client.EventMgr.RemoveListener(EventEnum.System_ClientInited, OnStarted);
        }
    }

    void OnStarted(EventEnum eventType, object[] args) => CheckNotify();

    string[] Texts(string amount, string percent) =>
    [
        BaseAttr.ToFloat().ToString(amount).Trim(), PercentAttr.ToFloat2().ToString(percent).Trim(),
        BaseBuff.ToFloat().ToString(amount).Trim().Replace("减伤等级", "对战减伤"), // it spares nothing in levels
        PercentBuff.ToFloat2().ToString(percent).Trim(),
    ];
}
