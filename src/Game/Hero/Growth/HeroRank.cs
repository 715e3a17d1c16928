using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What a rank of heroes, shown as stars, takes and gives.</summary>
public sealed class HeroRankData(SqlReader row)
{
    /// <summary>What unlocks a hero that begins at this rank.</summary>
    public int UnlockSoulStone { get; } = row.GetValue<int>("UnlockSoulStone");
    public int UnlockGold { get; } = row.GetValue<int>("UnlockGold");

    /// <summary>The soul stones of its own that a summoned hero brings along.</summary>
    public int SoulStoneReward { get; } = row.GetValue<int>("SoulStoneReward");

    /// <summary>The soul stones that a second hero of its kind turns into.</summary>
    public int SoulStoneConvert { get; } = row.GetValue<int>("SoulStoneConvert");

    /// <summary>What the next rank takes.</summary>
    public int UpgradeSoulStone { get; } = row.GetValue<int>("UpgradeSoulStone");
    public int UpgradeGold { get; } = row.GetValue<int>("UpgradeGold");

    public int TalentMaxLevel { get; } = row.GetValue<int>("TalentMaxLevel");
}

public enum HeroRankUpgradeState { MaxRank, SoulStoneNotFull, NoGold, CanUpgrade }

/// <summary>A hero before or after it rose a rank.</summary>
public sealed class HeroRankState
{
    public int Rank { get; init; }
    public int BattlePoint { get; init; }
    public PrimaryAttr BaseAttr { get; init; }
    public int TalentMaxLevel { get; init; }
    public HeroRankData RankData => Client.Hero.Ranks[Rank];
}

/// <summary>A hero's rank; reads as its number. The meridians of a rank have to be full before the next.</summary>
public sealed class HeroRank(HeroInfo hero, int rank) : RedDotOwner
{
    /// <summary>Hears the old and the new rank.</summary>
    public event Action<int, int>? OnUpgrade;

    public HeroInfo Hero { get; } = hero;
    public int Rank { get; private set; } = rank;

    public HeroRankData Data => Client.Hero.Ranks[Rank];
    public int MaxRank => Client.Hero.MaxRank;
    public bool IsMaxRank => Rank >= MaxRank;
    public int UpgradeGoldCost => Data.UpgradeGold;
    public int UpgradeTotalSoulStone => Data.UpgradeSoulStone;

    /// <summary>The soul stones that went into the hero's talents.</summary>
    public int CurrentUsedSoulStone => Hero.Talents.Sum(static talent => talent.LevelData?.Total ?? 0);

    /// <summary>Whether all but the gold is there.</summary>
    public bool CanUpgradeRank => GetUpgradeState() is HeroRankUpgradeState.NoGold or HeroRankUpgradeState.CanUpgrade;

    public static implicit operator int(HeroRank? rank) => rank?.Rank ?? 0;

    public override string ToString() => Rank.ToString();

    public HeroRankUpgradeState GetUpgradeState() =>
        IsMaxRank ? HeroRankUpgradeState.MaxRank
        : Hero.Meridian is not { UpgradeState: true } ? HeroRankUpgradeState.SoulStoneNotFull
        : Client.Me.Gold.Amount < UpgradeGoldCost ? HeroRankUpgradeState.NoGold
        : HeroRankUpgradeState.CanUpgrade;

    /// <summary>Changes the rank and all that follows from it.</summary>
    public void SetRank(int rank)
    {
        if (rank == Rank) return;
        int old = Rank;
        Rank = rank;
        CheckNotify();
        Hero.CalcProperty();
        CheckTalentLevel();
        OnUpgrade?.Invoke(old, rank);
    }

    /// <summary>Raises the rank; hears the hero before and after.</summary>
    public void UpgradeRank(Action<bool, HeroRankState?, HeroRankState?> onDone)
    {
        if (GetUpgradeState() != HeroRankUpgradeState.CanUpgrade)
        {
            onDone(false, null, null);
            return;
        }
        var meridian = Hero.Meridian!;
        if (meridian.PutsOff(() => UpgradeRank(onDone))) return; // that answer wouldn't know of the stones that go along here
        Client.DataPack.Ask("Hero", "UpgradeRank", [Hero.Data.ID, meridian.Send()], TellFailure, (RankReply reply) =>
        {
            var before = DumpState(true);
            meridian.OnHeroRankUpgrade();
            if (reply is { OwnStones: { } own, CommonStones: { } common }) meridian.SetStonesLeft(own, common);
            SetRank(reply.Rank);
            meridian.CheckNotify();
            Client.Me.Gold.SetAmount(reply.Gold);
            onDone(true, before, DumpState(false));
        });

        void TellFailure(bool isDone)
        {
            if (isDone) return;
            meridian.KeepForLater();
            onDone(false, null, null);
        }
    }

    /// <summary>The hero as it is now; its battle power is reckoned anew for the old state.</summary>
    public HeroRankState DumpState(bool isOld)
    {
        var attr = (Hero.BaseAttrBuff + Hero.PlusAttrBuff).Attr;
        if (isOld) Hero.CalcProperty();
        return new() { Rank = Rank, BattlePoint = Hero.BattlePoint, BaseAttr = attr, TalentMaxLevel = Data.TalentMaxLevel };
    }

    /// <summary>Lights or puts out its red dot.</summary>
    public override void CheckNotify() => NotifyMark?.ChangeNotify(CanUpgradeRank);

    protected override NotifyMark? MarkAbove => Hero.NotifyMark;

    protected override void Follow(bool isOn)
    {
        if (Hero.Data.SoulStone is not { } stone) return;
        if (isOn) stone.OnAmountChange += CheckNotify;
        else stone.OnAmountChange -= CheckNotify;
    }

    /// <summary>Lowers talents to what the rank allows.</summary>
    public void CheckTalentLevel() => Hero.Talents.ForEach(static talent => talent.CheckLevel());
}
