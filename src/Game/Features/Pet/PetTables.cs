using OrvPlugin.Data.SQLite;

namespace GameClient;

public enum PetType { Normal, Senior }

/// <summary>A kind of pet. Every pet has a copy of its own, which its name and aptitudes change.</summary>
public sealed class PetData : HeroData
{
    public PetData() { }

    /// <summary>Reads a row of the table "Pet".</summary>
    public PetData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        NormalIcon = FramedIcon(row, "Icon");
        MutationIcon = FramedIcon(row, "MIcon");
        Name = row.GetValue<string>("Name");
        Description = row.GetValue<string>("Des");
        ModelName = row.GetValue<string>("Prefab");
        ReadBattleValues(row);
        PetType = row.GetValue<PetType>("Type");
        ExclusiveSkillID = row.GetNullable<int>("ExclusiveSkill");
        RecommendType = row.GetValue<int>("RecommendType");
        OwnEgg = row.GetNullable<int>("OwnEgg") is { } egg ? Client.Item[egg] : null;
        Life_a = row.Triple("Life").B;
        PAttack_a = row.Triple("PAttack").B;
        MAttack_a = row.Triple("MAttack").B;
        PArmor_a = row.Triple("PArmor").B;
        MArmor_a = row.Triple("MArmor").B;
        AttackRate = row.Triple("AttackRate").B;
        Buff = new(row);
        HeroType = 0xC6;
        Career = Client.Hero.GetCareer(1);
        SkillsUnlockRating = [1, 1, 1, 1, 1, 1, 1, 1];
        AddSkill(ExclusiveSkillID);
        for (int slot = 1; slot <= 5; slot++) AddSkill(row.GetNullable<int>($"Skill{slot}_ID"));
    }

    public int DefaultRating => 3;

    /// <summary>Its pictures, and those of mutated pets.</summary>
    public HeroIcon NormalIcon { get; private init; } = new();
    public HeroIcon MutationIcon { get; private init; } = new();

    /// <summary>The name of its figure; mutated pets add "_m".</summary>
    public string ModelName { get; private init; } = "";
    public override string Model => $"models/pet/{(string.IsNullOrEmpty(Prefab) ? ModelName : Prefab)}";

    /// <summary>For the few kinds that don't hatch from ordinary eggs.</summary>
    public ItemData? OwnEgg { get; private init; }

    public PetType PetType { get; private init; }

    /// <summary>The skill that only its kind has, or null.</summary>
    public int? ExclusiveSkillID { get; private init; }

    /// <summary>The family of skills that suits it.</summary>
    public int RecommendType { get; private init; }
    public ExtraBuff Buff { get; private init; }

    /// <summary>A copy for one pet, which changes its name, aptitudes and looks; its skills are still the kind's.</summary>
    public PetData Clone() => (PetData)MemberwiseClone();

    static HeroIcon FramedIcon(SqlReader row, string column) =>
        new() { Content = row.Sprite(column), Frame = Client.Icon[Client.System.GetMiscValue<int>("Hero.DefaultHeroFrame")] };

    void AddSkill(int? petSkillID)
    {
        if (petSkillID is { } id) Skills.Add(Client.Pet.SkillDatas[id].SkillData);
    }
}

/// <summary>A skill that pets can have.</summary>
public sealed class PetSkillData(SqlReader row)
{
    public int PetSkillID { get; } = row.GetValue<int>("PetSkillID");
    public int SkillID { get; } = row.GetValue<int>("SkillID");
    public SkillData SkillData { get; } = Client.Skill.Find(row.GetValue<int>("SkillID"));

    /// <summary>0 for normal ones, 1 for senior ones; the others are born with single kinds of pets, and no other learns them.</summary>
    public int Rating { get; } = row.GetValue<int>("Rating");

    public bool IsInborn => Rating > 1;

    /// <summary>The family it belongs to.</summary>
    public int RecommendType { get; } = row.GetValue<int>("RecommendType");

    /// <summary>The name in the color of its grade.</summary>
    public string GetName() => $"<color=#{Rating switch { 0 => "D1853B", 1 => "9931CE", _ => "FFD700" }}>[{SkillData.Name}]</color>";
}

/// <summary>Something that a pet wears; it raises attributes by so many percent.</summary>
public sealed class PetEquipData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public string Name { get; } = row.GetValue<string>("Name");
    public SpriteData Icon { get; } = row.Sprite("Icon");
    public string Description { get; } = row.GetValue<string>("Description");
    public float Life { get; } = row.GetValue<int>("Life");
    public float PAttack { get; } = row.GetValue<int>("PAttack");
    public float PArmor { get; } = row.GetValue<int>("PArmor");
    public float MAttack { get; } = row.GetValue<int>("MAttack");
    public float MArmor { get; } = row.GetValue<int>("MArmor");
    public float AttackRate { get; } = row.GetValue<int>("AttackRate");
    public PrimaryAttr Attr =>
        new() { Life = Life, PAttack = PAttack, PArmor = PArmor, MAttack = MAttack, MArmor = MArmor, AttackRate = AttackRate };

    /// <summary>Names the first thing that it raises.</summary>
    public string GetDescription() =>
        Life > 0 ? $"生命+{Life}%" : PAttack > 0 ? $"物攻+{PAttack}%" : MAttack > 0 ? $"法攻+{MAttack}%"
        : PArmor > 0 ? $"物防+{PArmor}%" : MArmor > 0 ? $"法防+{MArmor}%" : $"攻速+{AttackRate}%";
}

/// <summary>A kind of amulet. The next number is the next better kind.</summary>
public sealed class AmuletData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public SpriteData Icon { get; } = row.Sprite("Icon");
    public string Name { get; } = row.GetValue<string>("Name");
    public int Level { get; } = row.GetValue<int>("Level");
    public int SkillCount { get; } = row.GetValue<int>("SkillCount");
}

/// <summary>How amulets of a kind are made into a better one.</summary>
public sealed class AmuletMerge(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public int Count { get; } = row.GetValue<int>("Count");

    /// <summary>The chance in percent; otherwise one of the same kind comes out.</summary>
    public int Probability { get; } = row.GetValue<int>("Probability");
    public int SkillCount { get; } = row.GetValue<int>("SkillCount");
    public int Gold { get; } = row.GetValue<int>("Gold");
}
