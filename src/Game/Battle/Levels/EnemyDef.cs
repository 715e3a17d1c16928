namespace GameClient;

public enum BossType { Normal, Elite, Nightmare }

/// <summary>How an enemy comes in: it stands there, runs up from afar, or steps out of smoke.</summary>
public enum AppearMode { Wait = 1, ApproachToHero = 2, AppearWithSmoke = 3 }

/// <summary>An enemy as a level describes it, and what it has been given for the battle that is on.</summary>
public class EnemyDef : IToJson
{
    public EnemyDef() { }

    public EnemyDef(JObject json)
    {
        ID = json["ID"].AsInt();
        Rank = json["Rank"].AsInt();
        Rating = json["Rating"].AsInt();
        Level = json["Level"].AsInt();
        BossType = json["BossType"].OptEnum(BossType.Normal);
        IsShow = json["IsShow"].OptBool(false);
        Drop = json["Drop"].OptInt(0);
        AppearMode = json["Appear"].OptEnum(AppearMode.Wait);
        AppearBatch = json["Batch"].OptInt(0);
        LifeFactor = json["Life"].OptFloat(1);
    }

    /// <summary>Somebody's hero as an enemy.</summary>
    public EnemyDef(HeroInfo hero)
    {
        ID = hero.Data.ID;
        Rank = hero.Rank;
        Rating = hero.Rating;
        Level = hero.Level;
        HeroInfo = hero;
    }

    /// <summary>A copy, which shares the hero and the reward.</summary>
    public EnemyDef(EnemyDef other)
    {
        ID = other.ID;
        Rank = other.Rank;
        Rating = other.Rating;
        Level = other.Level;
        BossType = other.BossType;
        IsShow = other.IsShow;
        Drop = other.Drop;
        AppearMode = other.AppearMode;
        AppearBatch = other.AppearBatch;
        LifeFactor = other.LifeFactor;
        HeroInfo = other.HeroInfo;
        Rewards = other.Rewards;
        Place = other.Place;
    }

    /// <summary>Its number in the table of heroes.</summary>
    public int ID { get; set; }
    public int Rank { get; set; }
    public int Rating { get; set; }
    public int Level { get; set; }
    public BossType BossType { get; set; }

    /// <summary>Whether the level's description shows it.</summary>
    public bool IsShow { get; set; }

    /// <summary>Its weight when the level's drops are spread over the enemies; with 0 it carries none.</summary>
    public int Drop { get; set; }

    public AppearMode AppearMode { get; set; } = AppearMode.Wait;

    /// <summary>The batch of its wave with which it comes, from 0.</summary>
    public int AppearBatch { get; set; }

    /// <summary>What it fights with. It is there from <see cref="MapInfo.InitEnemy"/> until the battle is closed.</summary>
    public HeroInfo HeroInfo { get; set; } = null!;

    /// <summary>Where it stands in another player's team, which may have gaps; null for one of a level's own enemies.</summary>
    public int? Place { get; init; }

    /// <summary>How many times its hero's life it has in this level: chiefs have to live for their tricks.</summary>
    public float LifeFactor { get; set; } = 1;

    /// <summary>Its life, where that isn't its hero's.</summary>
    public float? FixedLife { get; set; }

    /// <summary>What it carries in this battle, if anything.</summary>
    public GameReward? Rewards { get; set; }

    public HeroData HeroData => Client.Hero[ID] ?? throw new InvalidDataException($"Enemy {ID} isn't in the table of heroes");
    public bool IsBoss => BossType != BossType.Normal;

    /// <summary>Whether it only runs about with a reward that the level gave it.</summary>
    public bool IsSanta => Drop == 0 && Rewards is not null;

    public string BossTag => BossType switch { BossType.Nightmare => "噩梦", BossType.Elite => "精英", _ => "小怪" };

    /// <summary>How icons show it.</summary>
    public HeroIcon GetIcon()
    {
        var rating = Client.Hero.Ratings[Rating];
        return new(HeroData.Icon) { Frame = rating.Frame, RatingSuffix = rating.ColoredSuffix, Level = Level, Rank = Rank };
    }

    /// <summary>A new hero of its numbers with all spirit stones, whose skills have this share of their highest level.</summary>
    public HeroInfo MakeHeroInfo(float skillFactor)
    {
        var hero = new HeroInfo(HeroData.ID, Rank, Rating, Level);
        foreach (var skill in hero.Skills) skill.Level = Math.Max(1, (int)(skillFactor * skill.MaxLevel));
        foreach (var stone in hero.SpiritStones) stone.Equiped = true;
        hero.CalcProperty();
        return hero;
    }

    /// <summary>Forgets what it was given for a battle.</summary>
    public void Release()
    {
        HeroInfo = null!;
        Rewards = null;
    }

    public JObject ToJson()
    {
        var json = new JObject
        {
            ["ID"] = ID, ["Rank"] = Rank, ["Rating"] = Rating, ["Level"] = Level,
            ["Appear"] = (int)AppearMode, ["BossType"] = (int)BossType, ["Batch"] = AppearBatch,
        };
        if (IsShow) json["IsShow"] = true;
        if (Drop > 0) json["Drop"] = Drop;
        if (LifeFactor != 1) json["Life"] = LifeFactor;
        return json;
    }
}
