using OrvPlugin.Data.SQLite;
using OrvPlugin.UI;

namespace GameClient;

/// <summary>The people that a hero belongs to.</summary>
public enum EthincType { None, Human, Monster, Immortal }

public enum HeroUnlockState { AlreadyHave, NoSoulStone, NoGold, CanUnlock }

/// <summary>
/// A hero as the game data describe it; monsters and bosses as well. Three numbers a, b and c say how an attribute grows:
/// a at level 1, b more for each level, and c more of that for each rank.
/// </summary>
public partial class HeroData : RedDotOwner
{
    public HeroData() { }

    /// <summary>Reads a row of the table "Hero".</summary>
    public HeroData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        Name = row.GetValue<string>("Name");
        Icon = new() { Content = row.Sprite("HeroIcon"), Frame = Client.Icon[Client.System.GetMiscValue<int>("Hero.DefaultHeroFrame")] };
        Description = row.GetValue<string>("Description");
        Story = row.GetValue<string>("Story");
        Career = Client.Hero.GetCareer(row.GetValue<int>("CareerID"));
        HeroType = row.GetValue<int>("HeroType");
        SoulStone = row.GetNullable<int>("SoulStoneID") is { } stone ? Client.Item[stone] as SoulStone : null;
        if (SoulStone is not null) SoulStone.Hero = this;
        Prefab = row.GetValue<string>("Prefab");
        InitRank = row.GetValue<int>("InitRank");
        Heals = row.GetValue<bool>("Heals");
        if (row.GetNullable<int>("RatingsID") is { } suit) Ratings = Client.Hero.RatingSuits[suit];
        ReadSkills(row);
        for (int slot = 1; slot <= 3; slot++) Talents.Add(Client.Talent.Find(row.OptValue<int>($"Talent{slot}_ID")));
        for (int slot = 1; slot <= 6; slot++)
            if (row.GetNullable<int>($"History{slot}_ID") is { } number && Client.History.Find(number) is { } history)
                Historys.Add(history);
        (GoldReward_a, GoldReward_b, GoldReward_c) = row.Triple("GoldReward");
        (Life_a, Life_b, Life_c) = row.Triple("Life");
        (PAttack_a, PAttack_b, PAttack_c) = row.Triple("PAttack");
        (MAttack_a, MAttack_b, MAttack_c) = row.Triple("MAttack");
        (PArmor_a, PArmor_b, PArmor_c) = row.Triple("PArmor");
        (MArmor_a, MArmor_b, MArmor_c) = row.Triple("MArmor");
        (Counter_a, Counter_b, Counter_c) = row.Triple("Counter");
        ReadBattleValues(row);
        AttackRate = row.GetValue<float>("AttackRate");
        MeridianID = row.GetValue<int>("MeridianType");
    }

    public int ID { get; set; }

    /// <summary>Whether only foes are like this. Heroes of the people "Monster" aren't meant.</summary>
    public bool IsMonster => ID >= 9000;

    public string Name { get; set; } = "";
    public HeroIcon Icon { get; set; } = new();
    public string Description { get; set; } = "";
    public string Story { get; set; } = "";
    public CareerData? Career { get; set; }

    /// <summary>Traits as bits: 0x1 female, 0x80 human, 0x100 monster, 0x200 immortal.</summary>
    public int HeroType { get; set; }

    /// <summary>The item that unlocks it and makes it grow; only heroes that players can have possess one.</summary>
    public SoulStone? SoulStone { get; set; }

    /// <summary>The name of its figure.</summary>
    public string Prefab { get; set; } = "";

    /// <summary>The path of that figure's model.</summary>
    public virtual string Model => "models/" + Resources.Load<NameTable>("models/figures")!.Find(Prefab);

    public int InitRank { get; set; }

    /// <summary>Whether healing is its calling; a team without such a one bears a sixth less.</summary>
    public bool Heals { get; set; }

    /// <summary>Its skills, and the rating that opens each.</summary>
    public List<SkillData> Skills { get; set; } = [];
    public List<int> SkillsUnlockRating { get; set; } = [];

    public List<TalentData> Talents { get; } = [];
    public List<HistoryData> Historys { get; } = [];

    /// <summary>The gold for beating it: so much for each rank, rating and level.</summary>
    public float GoldReward_a, GoldReward_b, GoldReward_c;

    public float Life_a, Life_b, Life_c;
    public float PAttack_a, PAttack_b, PAttack_c;
    public float MAttack_a, MAttack_b, MAttack_c;
    public float PArmor_a, PArmor_b, PArmor_c;
    public float MArmor_a, MArmor_b, MArmor_c;

    /// <summary>The level from which it strikes back, and how hard: b, and c for each level.</summary>
    public float? Counter_a, Counter_b, Counter_c;

    /// <summary>How much it draws the enemies to itself at first and with each attack.</summary>
    public float BaseHatred, AttackHatred;

    /// <summary>How much of the physical and of the magic attack goes into its blows; one of them is 0.</summary>
    public float PEarnings, MEarnings;

    public float AttackRange, MoveSpeed, AttackRate;

    /// <summary>The kind of its meridians, 0 for none.</summary>
    public int MeridianID { get; set; }

    /// <summary>The spirit stones that each of its ratings takes.</summary>
    public IReadOnlyDictionary<int, HeroRatingSuit> Ratings { get; set; } = new SortedList<int, HeroRatingSuit>();

    /// <summary>Reads the columns that heroes and pets have in common.</summary>
    protected void ReadBattleValues(SqlReader row)
    {
        BaseHatred = row.GetValue<float>("BaseHatred");
        AttackHatred = row.GetValue<float>("AttackHatred");
        PEarnings = row.GetValue<float>("PEarnings");
        MEarnings = row.GetValue<float>("MEarnings");
        AttackRange = row.GetValue<float>("AttackRange");
        MoveSpeed = row.GetValue<float>("MoveSpeed");
    }

    // The first three places are always there; those behind them end at the first gap.
    void ReadSkills(SqlReader row)
    {
        for (int slot = 1; slot <= 8; slot++)
        {
            var skill = row.GetNullable<int>($"Skill{slot}_ID");
            if (skill is null && slot > 3) return;
            Skills.Add(skill is { } number ? Client.Skill.Find(number) : Client.Skill.NullSkill);
            SkillsUnlockRating.Add(row.OptValue<int>($"Skill{slot}_UnlockRating"));
        }
    }
}
