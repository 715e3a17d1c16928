namespace GameClient;

public enum BreakState { CanBreak, NotItem, NotFullExp, AlreadyMaxLevel }

public enum UpgradeState { CanUpgrade, NotItem, NotMaxLevel, AlreadyMaxRating, LockUpgrade }

/// <summary>A piece of equipment that the player has. Worn pieces lie with their hero, all others with <see cref="ModEquip"/>.</summary>
public sealed partial class EquipInfo
{
    public EquipInfo(EquipData data, int rating, int exp, int enhantLevel)
    {
        Data = data;
        Rating = Math.Min(rating, data.MaxRating);
        EnhantLevel = enhantLevel;
        Level = new(Rating, 0, 0);
        Level.SetExp(exp);
    }

    /// <summary>Reads {"ID", "Rating", "Level", "Exp"} of a piece that nobody wears.</summary>
    public EquipInfo(JObject json, int index)
        : this(Client.Equip[json["ID"].AsInt()]!, json["Rating"].AsInt(), json["Exp"].AsInt(), json["Level"].AsInt()) =>
        Index = index;

    /// <summary>Reads the same of a piece that a hero wears.</summary>
    public EquipInfo(JObject json, HeroInfo hero)
        : this(Client.Equip[json["ID"].OptInt(0)]!, json["Rating"].OptInt(0), json["Exp"].OptInt(0), json["Level"].OptInt(0))
    {
        Hero = hero;
        Index = json["Index"].OptInt(0);
    }

    public EquipData Data { get; }
    public int Rating { get; set; }
    public EquipLevel Level { get; }

    /// <summary>Its name with its quality, which its frame tells by color alone.</summary>
    public string FullName => $"{ratingData()!.Name}·{Data.Name}";

    /// <summary>How far it is intensified. Its worth grows with this, not with <see cref="Level"/>.</summary>
    public int EnhantLevel { get; set; }

    /// <summary>Tells apart unworn pieces of one kind, 0 for none yet. A worn piece takes it again when it can.</summary>
    public int Index { get; set; }

    /// <summary>Who wears it, or null.</summary>
    public HeroInfo? Hero { get; set; }
    public bool IsBind => Hero is not null;

    /// <summary>What it can be intensified with right now: nothing while it is full, or while all is too dear.</summary>
    public IIntensifierMat? NextMaterial =>
        !IsPlain && EnhantLevel < Level.MaxLevel && EnhantLevel >= Level ? GetIntensifier().Affordable : null;

    /// <summary>As <see cref="CanGrow"/>, but spare pieces are as good as other materials.</summary>
    public bool HasWorkForAnvil => NextMaterial is not null || CanGrow;

    /// <summary>The lowest quality isn't intensified; the high ones aren't used up without a question.</summary>
    public bool IsPlain => Rating <= 1;
    public bool IsRare => Rating >= 4;

    /// <summary>Whether the step that it has come to can be taken with what the bag holds.</summary>
    public bool CanGrow => !IsPlain && (EnhantLevel >= Level.MaxLevel ? UpgradeState() == GameClient.UpgradeState.CanUpgrade
        : EnhantLevel < Level ? GetBreakState() == BreakState.CanBreak
        : Client.Item.GetItems(ItemType.IntensifyMat).Exists(CanFeedIt));

    /// <summary>What it is worth by itself, what being intensified adds, and both.</summary>
    public int GearScore => Data.Attrs[Rating].GearScore;
    public PrimaryAttr Attr => Data.Attrs[Rating].Attr;
    public ExtraBuff Buff => Data.Attrs[Rating].Buff;
    public float Intensify => Client.System.GetMiscValue<float>("Equip.Intensify");
    public int IntensifyGearScore => (int)(Growth * GearScore);

    public PrimaryAttr IntensifyAttr
    {
        get
        {
            var attr = Attr * Growth;
            foreach (ref float value in attr.Values[..5]) value = ClingValue(value); // speeds stay as they are
            return attr;
        }
    }

    public ExtraBuff IntensifyBuff
    {
        get
        {
            var buff = Buff * Growth;
            float physical = buff.PDeArmor; // what pierces armor isn't rounded
            float magic = buff.MDeArmor;
            foreach (ref float value in buff.Values[..ExtraBuff.ColumnCount]) value = ClingValue(value);
            buff.PDeArmor = physical;
            buff.MDeArmor = magic;
            return buff;
        }
    }

    public int TotalGearScore => GearScore + IntensifyGearScore;
    public PrimaryAttr TotalAtrr => Attr + IntensifyAttr;
    public ExtraBuff TotalBuff => Buff + IntensifyBuff;

    public bool CanIntensify => Level.MaxLevel > 0 && !Level.IsMaxLevel;

    /// <summary>Whether it can still be intensified, whatever there is for it.</summary>
    internal EquipIntensifyState IntensifyState => Level.MaxLevel < 1 ? EquipIntensifyState.CanNotIntensify
        : EnhantLevel < Level.MaxLevel ? EquipIntensifyState.OK : EquipIntensifyState.AlreadyMaxLevel;

    /// <summary>Its quality and the next, null where there is none.</summary>
    public EquipRating? ratingData() => Client.Equip.GetRankUpdate(Rating);
    public EquipRating? NextRatingData() => Client.Equip.GetRankUpdate(Rating + 1);

    public EquipIntensifier GetIntensifier() => new(this);

    /// <summary>Whether it can grow to the level that its experience has reached.</summary>
    public BreakState GetBreakState() => !Holds(BreakStones) ? BreakState.NotItem
        : EnhantLevel >= Level.MaxLevel ? BreakState.AlreadyMaxLevel
        : Level.Level > EnhantLevel ? BreakState.CanBreak : BreakState.NotFullExp;

    /// <summary>Whether its quality can be raised.</summary>
    public UpgradeState UpgradeState() => NextRatingData() is { LockUpgrade: true } ? GameClient.UpgradeState.LockUpgrade
        : !Holds(UpgradeStones) ? GameClient.UpgradeState.NotItem
        : EnhantLevel < Level.MaxLevel ? GameClient.UpgradeState.NotMaxLevel
        : Rating == Data.MaxRating ? GameClient.UpgradeState.AlreadyMaxRating : GameClient.UpgradeState.CanUpgrade;

    /// <summary>The stones that its next break takes, and those for the next quality; null when there are no such stones.</summary>
    internal ItemAmount? BreakStones => Stones(Rating, Level.GetRankByLevel(EnhantLevel));
    internal ItemAmount? UpgradeStones => Stones(Rating + 1, ratingData()?.RankUpdate ?? 0);

    float Growth => Intensify * EnhantLevel;

    static bool CanFeedIt(ItemData sand) =>
        sand.NowAmount > 0 && Client.Me.Gold.Amount >= EquipIntensifier.PriceOf(sand.ItemParam);

    static ItemAmount? Stones(int rating, int count) =>
        Client.Item.GetItems(ItemType.BreakItem).Find(stone => stone.Rating == rating) is { } stone ? new(stone, count) : null;

    static bool Holds(ItemAmount? stones) => stones is not null && stones.Data.NowAmount >= Math.Max(1, stones.Amount);

    // Rounds up to tenths. Whole numbers often gain a tenth, since a tenth is no exact float.
    static float ClingValue(float value) => value % 0.1f > 0 ? MathF.Floor((value + 0.1f) * 10) / 10 : value;
}
