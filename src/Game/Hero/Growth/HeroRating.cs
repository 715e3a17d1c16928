using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A rating of heroes: its looks, its price and what it adds to the attributes.</summary>
public sealed class HeroRatingData(SqlReader row)
{
    public string Name { get; } = row.GetValue<string>("Name");

    /// <summary>The gold for the next rating.</summary>
    public int GoldCost { get; } = row.GetValue<int>("GoldCost");

    /// <summary>The number shown behind a plus sign; nothing below 1.</summary>
    public int Suffix { get; } = row.GetValue<int>("Suffix");

    /// <summary>The effect that shows it.</summary>
    public string Effect { get; } = row.GetValue<string>("Effect");

    /// <summary>As it stands behind "#" in texts.</summary>
    public string Color { get; } = row.GetValue<string>("Color");

    public SpriteData Frame { get; } = row.Sprite("Frame");

    /// <summary>Each attribute grows by as many levels' worth.</summary>
    public float Life { get; } = row.GetValue<float>("Life");
    public float PAttack { get; } = row.GetValue<float>("PAttack");
    public float MAttack { get; } = row.GetValue<float>("MAttack");
    public float PArmor { get; } = row.GetValue<float>("PArmor");
    public float MArmor { get; } = row.GetValue<float>("MArmor");

    /// <summary>The name of its spirit grade.</summary>
    public string SpiritName { get; } = row.GetValue<string>("SpiritLevel");

    public string ColoredName => $"<color=#{Color}>{Name}</color>";
    public string ColoredSuffix => Suffix < 1 ? "" : $"<color=#{Color}>+{Suffix}</color>";

    public static explicit operator HeroRatingData(int rating) => Client.Hero.Ratings[rating];
}

/// <summary>The spirit stones that a hero needs at one of its ratings.</summary>
public sealed class HeroRatingSuit
{
    /// <summary>Reads a row of the table "HeroRatingSuit".</summary>
    public HeroRatingSuit(SqlReader row)
    {
        for (int slot = 1; slot <= 6; slot++)
            if (row.GetNullable<int>($"SpiritStone{slot}_ID") is { } item)
                Slots.Add(new(item, row.GetValue<int>($"SpiritStone{slot}_Amount"), row.GetValue<int>($"SpiritStone{slot}_Level")));
    }

    public List<SpiritSlot> Slots { get; } = [];
}

public enum HeroRatingUpgradeState { MaxRating, NoRuneStone, NoGold, CanUpgrade }

/// <summary>A hero before or after it rose a rating.</summary>
public sealed class HeroRatingState
{
    public int Rating { get; init; }
    public int BattlePoint { get; init; }
    public PrimaryAttr Attr { get; init; }

    /// <summary>The skills that the rating opens.</summary>
    public List<SkillInfo> NewSkill { get; } = [];
}

/// <summary>A hero's rating; reads as its number. All spirit stones of a rating have to be set before the next.</summary>
public sealed class HeroRating(HeroInfo hero, int rating) : RedDotOwner
{
    /// <summary>Hears the old and the new rating.</summary>
    public event Action<int, int>? OnUpgrade;

    public HeroInfo Hero { get; } = hero;
    public int Rating { get; private set; } = rating;

    public HeroRatingData Data => Client.Hero.Ratings[Rating];
    public int MaxRating => Hero.Data.Ratings.Count;
    public bool IsMaxRating => Rating >= MaxRating;
    public int UpgradeRatingGoldCost => IsMaxRating ? 0 : Data.GoldCost;

    /// <summary>Whether all but the gold is there.</summary>
    public bool CanUpgradeRating => GetUpgradeState() is HeroRatingUpgradeState.NoGold or HeroRatingUpgradeState.CanUpgrade;

    public static implicit operator int(HeroRating? rating) => rating?.Rating ?? 0;

    public override string ToString() => Rating.ToString();

    public HeroRatingUpgradeState GetUpgradeState() =>
        IsMaxRating ? HeroRatingUpgradeState.MaxRating
        : !Hero.EquitAllSpiritStones ? HeroRatingUpgradeState.NoRuneStone
        : Client.Me.Gold.Amount < UpgradeRatingGoldCost ? HeroRatingUpgradeState.NoGold
        : HeroRatingUpgradeState.CanUpgrade;

    /// <summary>Sets every spirit stone that can be set.</summary>
    public void AllEquip()
    {
        foreach (var stone in Hero.SpiritStones)
            if (!stone.Equiped) stone.Equip(null);
    }

    /// <summary>Changes the rating and the spirit stones it takes.</summary>
    public void SetRating(int rating)
    {
        if (rating == Rating) return;
        int old = Rating;
        Rating = rating;
        ReloadSpiritStoneInfo();
        OnUpgrade?.Invoke(old, rating);
    }

    /// <summary>Gives the hero the places for spirit stones of its present rating.</summary>
    public void ReloadSpiritStoneInfo()
    {
        var stones = Hero.SpiritStones;
        var slots = Hero.Data.Ratings.TryGetValue(Rating, out var step) ? step.Slots : [];
        while (stones.Count > slots.Count)
        {
            stones[^1].NotifyEnabled = false;
            stones[^1].OnEquipChange -= CheckNotify;
            stones.RemoveAt(stones.Count - 1);
        }
        for (int i = 0; i < stones.Count; i++) stones[i].SetSlot(slots[i]);
        while (stones.Count < slots.Count)
        {
            var stone = new SpiritInfo(Hero, slots[stones.Count], stones.Count);
            if (NotifyEnabled) stone.OnEquipChange += CheckNotify;
            stone.NotifyEnabled = Hero.NotifyEnabled;
            stones.Add(stone);
        }
        CheckNotify();
    }

    /// <summary>Raises the rating; hears the hero before and after.</summary>
    public void UpgradeRating(Action<bool, HeroRatingState?, HeroRatingState?> onDone)
    {
        if (GetUpgradeState() != HeroRatingUpgradeState.CanUpgrade)
        {
            onDone(false, null, null);
            return;
        }
        Client.DataPack.Ask("Hero", "UpgradeRating", [Hero.Data.ID], TellFailure, reply =>
        {
            Hero.CalcProperty();
            var before = DumpState();
            SetRating(reply[0].AsInt());
            Client.Me.Gold.SetAmount(reply[1].AsInt());
            Hero.CalcProperty();
            var after = DumpState();
            after.NewSkill.AddRange(Hero.Skills.Where(skill => skill.UnlockRating == Rating));
            onDone(true, before, after);
        });

        void TellFailure(bool isDone)
        {
            if (!isDone) onDone(false, null, null);
        }
    }

    /// <summary>The hero as it is now.</summary>
    public HeroRatingState DumpState() =>
        new() { Rating = Rating, BattlePoint = Hero.BattlePoint, Attr = Hero.BaseAttrBuff.Attr + Hero.PlusAttrBuff.Attr };

    /// <summary>Lights or puts out its red dot.</summary>
    public override void CheckNotify() => NotifyMark?.ChangeNotify(CanUpgradeRating);

    protected override NotifyMark? MarkAbove => Hero.NotifyMark;

    protected override void Follow(bool isOn)
    {
        foreach (var stone in Hero.SpiritStones)
            if (isOn) stone.OnEquipChange += CheckNotify;
            else stone.OnEquipChange -= CheckNotify;
    }
}
