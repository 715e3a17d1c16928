using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What the game data say of a level, whatever its mode.</summary>
public class MapData
{
    // Most levels aren't entered in a run, so their enemies are read when somebody first asks for them.
    string levelText = "";
    LevelData? levelData;

    public int MapID { get; set; }

    /// <summary>What the board and the pause call it; empty in modes whose levels have no names.</summary>
    public string MapName { get; init; } = "";

    public int RewardPlayerExp { get; set; }

    /// <summary>The experience for each hero of the team.</summary>
    public int RewardHeroExp { get; set; }

    public string SceneName { get; set; } = "";
    public string BgMusic { get; set; } = "";

    /// <summary>Multiplies the enemies' attributes.</summary>
    public PrimaryAttr AttrFactor { get; set; } =
        new() { Life = 1, PArmor = 1, MArmor = 1, PAttack = 1, MAttack = 1, MoveSpeed = 1, AttackRate = 1 };

    /// <summary>The share of their skills' highest level that enemies have.</summary>
    public float SkillFactor { get; set; } = 1;

    /// <summary>The skills that work from the beginning of the battle.</summary>
    public List<SkillInfo> LevelBuff { get; } = [];

    /// <summary>What holds in this level alone, in words; empty for most.</summary>
    public string Rule => string.Concat(LevelBuff.Select(static rule => rule.GetDescription()));

    /// <summary>What its first boss is known for, in words; empty where there is none.</summary>
    public string ChiefsTrick => LevelData.Enemies.FirstOrDefault(static enemy => enemy.IsBoss)?.MakeHeroInfo(SkillFactor).Trick ?? "";

    public LevelData LevelData
    {
        get => levelData ??= levelText == "" ? new() : new(JToken.Parse(levelText)!.AsObject());
        set => levelData = value;
    }

    public List<DropItemData> DropItems { get; } = [];

    /// <summary>Reads "skill:level|skill:level"; the log names skills that the game data don't know, and they are left out.</summary>
    public virtual void SetLevelBuff(string text)
    {
        LevelBuff.Clear();
        foreach (var (index, entry) in text.Split('|', StringSplitOptions.RemoveEmptyEntries).Index())
        {
            int[] numbers = entry.Numbers<int>(':');
            if (Client.Skill[numbers[0]] is { } skill) LevelBuff.Add(new(null, skill, index) { Level = numbers[1] });
            else Log.Error($"[Level] {MapID}: there is no skill {numbers[0]} for its rule");
        }
    }

    public void SetLevelData(string text)
    {
        levelText = text;
        levelData = null;
    }

    public virtual void SetDropItems(string text)
    {
        DropItems.Clear();
        if (text != "") DropItems.AddRange(JToken.Parse(text)!.AsArray().Select(static drop => new DropItemData(drop.AsObject())));
    }

    public bool Drops(ItemData item) => DropItems.Exists(drop => drop.Item == item);

    /// <summary>How much of an item a win brings on average, in percent of one.</summary>
    public float AverageOf(ItemData item) =>
        DropItems.Where(drop => drop.Item == item).Sum(static drop => drop.Probability * (drop.Min + drop.Max) / 2f);

    /// <summary>The drops that the level's description shows.</summary>
    public List<ItemData> GetDisplayDropItems() => [.. DropItems.Where(static drop => drop.IsShow).Select(static drop => drop.Item)];

    /// <summary>The enemies that it shows, bosses last.</summary>
    public List<EnemyDef> GetDisplayEnemyTeam() =>
        [.. LevelData.Enemies.Where(static enemy => enemy.IsShow).OrderBy(static enemy => enemy.IsBoss)];

    /// <summary>The first boss, or null.</summary>
    public HeroData? GetBossInfo() => LevelData.Enemies.FirstOrDefault(static enemy => enemy.IsBoss)?.HeroData;

    /// <summary>
    /// Reads the columns that the tables of levels have in common: rewards, scene, enemies with their factors, and drops.
    /// </summary>
    protected void ReadBattle(SqlReader row)
    {
        RewardPlayerExp = row.GetValue<int>("RewardPlayerExp");
        RewardHeroExp = row.GetValue<int>("RewardHeroExp");
        SceneName = row.GetValue<string>("SceneName");
        BgMusic = row.GetValue<string>("BgMusic");
        SkillFactor = Factor("Skill");
        AttrFactor = AttrFactor with
        {
            Life = Factor("Life"), PAttack = Factor("PAttack"), MAttack = Factor("MAttack"),
            PArmor = Factor("PArmor"), MArmor = Factor("MArmor"),
        };
        SetLevelBuff(row.GetValue<string>("LevelBuff"));
        SetLevelData(row.GetValue<string>("LevelData"));
        SetDropItems(row.GetValue<string>("DropItems"));

        float Factor(string name) => row.GetValue<float>($"{name}Factor");
    }
}
