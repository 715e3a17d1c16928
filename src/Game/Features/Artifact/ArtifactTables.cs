using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What a level of artifacts takes.</summary>
public sealed class ArtifactLevelData(SqlReader row)
{
    /// <summary>The experience since level 0 at which it is full.</summary>
    public int Exp { get; } = row.GetValue<int>("Exp");

    /// <summary>What breaking through to the next takes, and the chance of it in percent.</summary>
    public int MatAmount { get; } = row.GetValue<int>("MatAmount");
    public int UpRate { get; } = row.GetValue<int>("UpRate");
}

/// <summary>A quality of artifacts; the lower its number, the better.</summary>
public sealed class ArtifactRatingData(SqlReader row)
{
    public int Rating { get; } = row.GetValue<int>("Rating");
    public string Name { get; } = row.GetValue<string>("Name");
    public SpriteData Icon { get; } = row.Sprite("Icon");
    public SpriteData Frame { get; } = row.Sprite("Frame");

    /// <summary>The experience that one gives when it is fed to another: so much, and a share of its own.</summary>
    public int ExpBase { get; } = row.GetValue<int>("ExpBase");
    public float ExpConvert { get; } = row.GetValue<float>("ExpConvert");

    /// <summary>What a new talent costs, an earlier one, and one that was given up.</summary>
    public int ResetCostGold { get; } = row.GetValue<int>("ResetCostGold");
    public int RecycleCostGold { get; } = row.GetValue<int>("RecycleCost");
    public int ExchangeCostGem { get; } = row.GetValue<int>("ExchangeCostGem");

    /// <summary>The tickets that inheriting takes, and those for another skill.</summary>
    public int InheritCost { get; } = row.GetValue<int>("InheritCost");
    public int ChangeSkillCost { get; } = row.GetValue<int>("ChangeSkillCost");

    /// <summary>The share by which the artifact's skill comes back sooner.</summary>
    public float SkillBoost { get; } = row.GetValue<float>("SkillBoost");

    /// <summary>The level that counts for most of what the skill does.</summary>
    public int SkillLevel { get; } = row.GetValue<int>("SkillLevel");
    public SpriteData SkillFrame { get; } = row.Sprite("SkillFrame");
}

/// <summary>A talent of artifacts.</summary>
public sealed class ArtifactSkillData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public ArtifactSkillInfo Skill { get; } = new(row.GetValue<int>("SkillID"), row.GetValue<int>("Level"));
    public ItemRatingData Rating { get; } = Client.Item.Ratings[row.GetValue<int>("Rating")];
    public int Rate { get; } = row.GetValue<int>("Rate");

    /// <summary>Its name with its quality, which its frame tells by color alone.</summary>
    public string FullName => $"{Rating.Name}·{Skill.Data.Name}";

    public override string ToString() => $"Id: {ID}, Skill: {Skill}, Rating: {Rating}, Rate: {Rate}";
}

/// <summary>An artifact as the game data describe it.</summary>
public sealed class ArtifactData
{
    /// <summary>Reads a row of the table "Artifact".</summary>
    public ArtifactData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        Name = row.GetValue<string>("Name");
        Description = row.GetValue<string>("Description");
        Icon = row.Sprite("Icon");
        Pic = row.Sprite("Pic");
        Rating = Client.Artifact.Ratings[row.GetValue<int>("Rating")];
        IsMat = row.GetValue<bool>("IsMat");
        MainSkillID = row.OptValue<int>("MainSkill");
        ModelName = row.GetValue<string>("Prefab");
        PrimaryAttr first = default, growth = default, highLight = default;
        for (int i = 0; i < 5; i++)
        {
            string[] parts = row.GetValue<string>(PrimaryAttr.Names[i]).Split('|');
            first.Values[i] = Number(parts[0]);
            growth.Values[i] = Number(parts[1]);
            highLight.Values[i] = parts.Length > 2 ? 1 : 0;
        }
        BaseAttr = first;
        PlusAttr = growth;
        HighLight = highLight;

        static float Number(string text) => float.Parse(text, System.Globalization.CultureInfo.InvariantCulture);
    }

    public int ID { get; }
    public string Name { get; }
    public string Description { get; }
    public SpriteData Icon { get; }
    public SpriteData Pic { get; }
    public ArtifactRatingData Rating { get; }

    /// <summary>Whether it only feeds others.</summary>
    public bool IsMat { get; }

    /// <summary>The skill that a new one has; 0 for materials.</summary>
    public int MainSkillID { get; }

    /// <summary>What it adds at level 0, and how much more with each level.</summary>
    public PrimaryAttr BaseAttr { get; }
    public PrimaryAttr PlusAttr { get; }

    /// <summary>1 for the attributes that it is known for.</summary>
    public PrimaryAttr HighLight { get; }

    /// <summary>The name of its figure.</summary>
    public string ModelName { get; }

    public PrimaryAttr AttrAt(int level) => BaseAttr + PlusAttr * level;

    /// <summary>The item that stands for it as a reward, or null.</summary>
    public ItemData? FindRewardData() => Client.Item.GetItems(ItemType.RewardArtifact).Find(item => item.ItemParam == ID);
}
