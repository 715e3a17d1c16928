using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModHero Hero => Find<ModHero>();
}

/// <summary>All heroes of the game data with their careers, levels, ranks and ratings.</summary>
public sealed partial class ModHero : ClientModule
{
    readonly OrderedDictionary<int, CareerData> careerList = [];
    readonly OrderedDictionary<int, HeroData> heroList = [];
    bool hadSkillPoints;

    /// <summary>The red dots of all heroes hang below it.</summary>
    public NotifyMark NotifyMark { get; private set; } = new();

    /// <summary>The player's skill points; null before they are in the game.</summary>
    [NotASetting] public SkillPoint? SkillPoint { get; set; }

    /// <summary>The experience since level 1 at which each level is complete.</summary>
    public SortedList<int, int> LevelExp { get; } = [];
    public SortedList<int, HeroRankData> Ranks { get; } = [];
    public SortedList<int, HeroRatingData> Ratings { get; } = [];

    /// <summary>What each rating takes, by suit; heroes name theirs.</summary>
    public Dictionary<int, SortedList<int, HeroRatingSuit>> RatingSuits { get; } = [];

    /// <summary>The highest values at level 1 among the heroes that players can have.</summary>
    public float MaxBaseLife { get; private set; }
    public float MaxPArmor { get; private set; }
    public float MaxMArmor { get; private set; }
    public float MaxPAttack { get; private set; }
    public float MaxMAttack { get; private set; }

    public int MaxRank => Ranks.Count;
    public int MaxRating => Ratings.Count;
    public int MaxLevel => LevelExp.Count;

    /// <summary>The hero of this number, or null.</summary>
    public HeroData? this[int heroID] => heroList.GetValueOrDefault(heroID);

    public IEnumerator<HeroData> GetEnumerator() => heroList.Values.GetEnumerator();
    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Hero");
    public CareerData? GetCareer(int careerID) => careerList.GetValueOrDefault(careerID);
    public List<CareerData> GetAllCareers() => [.. careerList.Values];

    /// <summary>All heroes, or those of one career; monsters and bosses too unless only heroes are wanted.</summary>
    public List<HeroData> GetAllHeros(int careerID, bool onlyHero) =>
        [.. heroList.Values.Where(hero => (careerID < 1 || hero.Career?.ID == careerID) && (!onlyHero || hero.IsHero))];

    public override void InitData(DbAccess db)
    {
        NotifyMark.SetParentNotify(Client.System.NotifyMarkRightToolBar);
        db.ReadTable("HeroCareer", "ID", careerList, static row => new(row));
        db.ReadTable("HeroRank", "Rank", Ranks, static row => new(row));
        db.ReadTable("HeroLevel", "Level", LevelExp, static row => row.GetValue<int>("Exp"));
        db.ReadTable("HeroRating", "Rating", Ratings, static row => new(row));
        for (var row = db.ReadFullTable("HeroRatingSuit"); row.Read();)
        {
            int suit = row.GetValue<int>("ID");
            if (!RatingSuits.TryGetValue(suit, out var steps)) RatingSuits.Add(suit, steps = []);
            steps.Add(row.GetValue<int>("Rating"), new(row));
        }
        db.ReadTable("Hero", "ID", heroList, static row => new(row));
        foreach (var hero in heroList.Values)
        {
            if (!hero.IsHero) continue;
            MaxBaseLife = Math.Max(MaxBaseLife, hero.Life_a);
            MaxPArmor = Math.Max(MaxPArmor, hero.PArmor_a);
            MaxMArmor = Math.Max(MaxMArmor, hero.MArmor_a);
            MaxPAttack = Math.Max(MaxPAttack, hero.PAttack_a);
            MaxMAttack = Math.Max(MaxMAttack, hero.MAttack_a);
        }
    }

    // Nobody is told of points that come back by themselves, but the skills' red dots depend on the first one.
    protected override void OnFrame()
    {
        bool hasSkillPoints = Client.IsInited && SkillPoint is { NowValue: > 0 };
        if (hasSkillPoints && !hadSkillPoints)
            foreach (var skill in Client.Me.GetHeroEnumerator().SelectMany(static hero => hero.Skills)) skill.CheckModify();
        hadSkillPoints = hasSkillPoints;
    }

    public override void ResetInfo()
    {
        // The next player's heroes bring red dots of their own. Who began to listen last is found soonest.
        foreach (var hero in Client.Me.GetHeroEnumerator().Reverse()) hero.NotifyEnabled = false;
        foreach (var hero in heroList.Values) hero.NotifyEnabled = false;
        SkillPoint = null;
    }

    public override void ResetData()
    {
        NotifyMark = new();
        Ranks.Clear();
        LevelExp.Clear();
        Ratings.Clear();
        RatingSuits.Clear();
        careerList.Clear();
        heroList.Clear();
        MaxBaseLife = MaxPArmor = MaxMArmor = MaxPAttack = MaxMAttack = 0;
    }
}
