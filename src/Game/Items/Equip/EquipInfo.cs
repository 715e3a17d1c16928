namespace GameClient;

public enum BreakState { CanBreak, NotItem, NotFullExp, AlreadyMaxLevel }

public enum UpgradeState { CanUpgrade, NotItem, NotMaxLevel, AlreadyMaxRating, LockUpgrade }

/// <summary>A piece of equipment that the player has. Worn pieces lie with their hero, all others with <see cref="ModEquip"/>.</summary>
public sealed class EquipInfo
{
    public EquipInfo(EquipData data, int rating, int exp, int enhantLevel)
    {
        (Data, Rating, EnhantLevel, Level) = (data, rating, enhantLevel, new(rating, 0, 0));
        Level.SetExp(exp);
    }

    /// <summary>Reads {"ID", "Rating", "Level", "Exp"} of a piece that nobody wears.</summary>
    public EquipInfo(JObject json, int index) : this(Client.Equip[json["ID"].AsInt()]!, json["Rating"].AsInt(), json["Exp"].AsInt(), json["Level"].AsInt()) =>
        Index = index;

    /// <summary>Reads the same of a piece that a hero wears.</summary>
    public EquipInfo(JObject json, HeroInfo hero)
        : this(Client.Equip[json["ID"].OptInt(0)]!, json["Rating"].OptInt(0), json["Exp"].OptInt(0), json["Level"].OptInt(0)) => Hero = hero;

    public EquipData Data { get; }
    public int Rating { get; set; }
    public EquipLevel Level { get; }

    /// <summary>How far it is intensified. Its worth grows with this, not with <see cref="Level"/>.</summary>
    public int EnhantLevel { get; set; }

    /// <summary>Tells apart unworn pieces of one kind, 0 for none yet.</summary>
    public int Index { get; set; }

    /// <summary>Who wears it, or null.</summary>
    public HeroInfo? Hero { get; set; }
    public bool IsBind => Hero is not null;

    /// <summary>What it is worth by itself, what being intensified adds, and both.</summary>
    public int GearScore => Data.Attrs[Rating].GearScore;
    public PrimaryAttr Attr => Data.Attrs[Rating].Attr;
    public ExtraBuff Buff => Data.Attrs[Rating].Buff;
    public float Intensify => Client.System.GetMiscValue<float>("Equip.Intensify");
    public int IntensifyGearScore => throw new NotImplementedException();
    public PrimaryAttr IntensifyAttr => throw new NotImplementedException();
    public ExtraBuff IntensifyBuff => throw new NotImplementedException();
    public int TotalGearScore => GearScore + IntensifyGearScore;
    public PrimaryAttr TotalAtrr => Attr + IntensifyAttr;
    public ExtraBuff TotalBuff => Buff + IntensifyBuff;

    public bool CanIntensify => Level.MaxLevel > 0 && !Level.IsMaxLevel;

    /// <summary>Its quality and the next, null where there is none.</summary>
    public EquipRating? ratingData() => Client.Equip.GetRankUpdate(Rating);
    public EquipRating? NextRatingData() => Client.Equip.GetRankUpdate(Rating + 1);

    public EquipIntensifier GetIntensifier() => new(this);
    public BreakState GetBreakState() => throw new NotImplementedException();
    public UpgradeState UpgradeState() => throw new NotImplementedException();

    /// <summary>Puts it on a hero; from another hero with <see cref="Rob"/>.</summary>
    public void Set(HeroInfo hero, Action<bool>? onDone) => throw new NotImplementedException();
    public void Rob(HeroInfo newHero, Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Takes it off.</summary>
    public void Unset(Action<bool>? onDone) => throw new NotImplementedException();
}
