namespace ShootMerge;

/// <summary>One game, as it is saved.</summary>
public sealed class MapInfo(GameMode mode, int initNum)
{
    const int Revives = 3, LargestNumber = 1000;

    static readonly int[] reviveGems = [100, 200, 500, 1000];

    public GameMode Mode => mode;

    /// <summary>The number that it began with, which earns no reward.</summary>
    public int InitNum => initNum;

    public List<Block> Items { get; } = [];
    public Block SpawnItem { get; set; } = new(initNum);
    public bool IsOver { get; set; }

    /// <summary>Whether it is over for good; until then a revival is still to be offered.</summary>
    public bool IsEnded { get; set; }

    public double Score { get; set; }
    public int MaxNumber { get; set; } = 1;

    /// <summary>The number that is offered for doubling when it is made again.</summary>
    public int DoubleNumber { get => Math.Max(field, GameModule.DoubleThreshold); set; }

    /// <summary>The block that has reached the highest number once more, until doubling it is taken or declined.</summary>
    public Block? DoubleItem { get; set; }

    /// <summary>A new highest number whose reward hasn't been taken, or 0.</summary>
    public int StageDue { get; set; }

    /// <summary>Whether the lowest number has left play, and its blocks are still to be cleared.</summary>
    public bool IsClearingDue { get; set; }

    /// <summary>Which waiting block brings the next gem, and how many have come; 0 until that is drawn.</summary>
    public int ShootTar { get; set; }
    public int ShootCount { get; set; }

    public int BuyHammerCount { get; set; }
    public int BuySpannerCount { get; set; }
    public bool ShowNewBest { get; set; }

    /// <summary>The props for which a video was watched and that were put away unused.</summary>
    public HashSet<ItemType> PaidProps { get; } = [];

    /// <summary>The revivals that are left, and those that were taken.</summary>
    public int CanReviveTime { get; set; } = Revives;
    public int ReviveNum { get; set; }

    /// <summary>The seconds for which the board of a challenge has sunk.</summary>
    public float GameTime { get; set => field = Math.Max(value, 0); }

    /// <summary>The seconds played.</summary>
    public float TimeRecord { get; set; }

    public int ReviveGem => reviveGems[Math.Clamp(ReviveNum, 0, reviveGems.Length - 1)];

    /// <summary>The block that carries gems; there is never more than one.</summary>
    public Block? GemItem => SpawnItem.GemCount > 0 ? SpawnItem : Items.Find(static block => block.GemCount > 0);

    public static string GetPath(GameMode mode) => mode == GameMode.Normal ? "ShootMergeNormalData" : "ChallengeData";

    public int BuyCount(ItemType prop) => prop == ItemType.Hammer ? BuyHammerCount : BuySpannerCount;

    /// <summary>The game to go on with; null when it has ended, or when the record is none that play could have left.</summary>
    public static MapInfo? Read(GameMode mode, JToken saved)
    {
        if (saved is not JObject json || json["IsEnded"].OptBool(json["IsOver"].OptBool(true))) return null;
        int Number(string name) => json[name].OptInt(0);
        var map = new MapInfo(mode, Number("InitNum"))
        {
            SpawnItem = new(Number("SpawnItem")), IsOver = json["IsOver"].OptBool(false), Score = json["Score"].OptDouble(0),
            DoubleNumber = Number("DoubleNumber"), StageDue = Number("StageDue"), IsClearingDue = json["IsClearingDue"].OptBool(false),
            ShootTar = Number("ShootTar"), ShootCount = Number("ShootCount"), ShowNewBest = json["ShowNewBest"].OptBool(false),
            BuyHammerCount = Number("BuyHammerCount"), BuySpannerCount = Number("BuySpannerCount"),
            CanReviveTime = json["CanReviveTime"].OptInt(Revives), ReviveNum = Number("ReviveNum"),
            GameTime = json["GameTime"].OptFloat(0), TimeRecord = json["TimeRecord"].OptFloat(0),
        };
        foreach (var prop in json["PaidProps"].OptArray()) map.PaidProps.Add((ItemType)prop.OptInt(0));
        foreach (var pair in json["Items"].OptArray())
            map.Items.Add(pair is JArray { Count: 2 } ? new(pair[1].OptInt(0), pair[0].OptInt(-1)) : new(0));
        map.MaxNumber = map.Items.Select(static block => block.Number).Append(Number("MaxNumber")).Append(1).Max();
        map.DoubleItem = map.Items.Find(block => block.Index == json["DoubleItemIndex"].OptInt(-1));
        map.Items.Append(map.SpawnItem).FirstOrDefault(block => block.Index == Number("GemItemIndex"))?.GemCount = Number("GemCount");
        return map.IsSound() ? map : null;
    }

    public JObject ToJson() => new()
    {
        ["Items"] = JArray.From(Items, static block => new JArray { block.Index, block.Number }), ["SpawnItem"] = SpawnItem.Number,
        ["IsOver"] = IsOver, ["IsEnded"] = IsEnded, ["Score"] = Tool.Saved(Score),
        ["BuyHammerCount"] = BuyHammerCount, ["BuySpannerCount"] = BuySpannerCount,
        ["GameTime"] = GameTime, ["TimeRecord"] = TimeRecord, ["GemCount"] = GemItem?.GemCount ?? 0,
        ["GemItemIndex"] = GemItem?.Index ?? -1, ["ShootTar"] = ShootTar, ["ShootCount"] = ShootCount, ["DoubleNumber"] = DoubleNumber,
        ["DoubleItemIndex"] = DoubleItem?.Index ?? -1,
        ["ShowNewBest"] = ShowNewBest, ["ReviveNum"] = ReviveNum, ["CanReviveTime"] = CanReviveTime, ["InitNum"] = InitNum,
        ["MaxNumber"] = MaxNumber, ["StageDue"] = StageDue, ["IsClearingDue"] = IsClearingDue,
        ["PaidProps"] = JArray.From(PaidProps, static prop => (int)prop),
    };

    bool IsSound()
    {
        var cells = Items.Select(static block => block.Index).ToHashSet();
        return cells.Count == Items.Count && Score >= 0 && MaxNumber <= LargestNumber && StageDue >= 0 && StageDue <= MaxNumber
            && Items.Append(SpawnItem).All(static block => block.Number is >= 1 and <= LargestNumber)
            && cells.All(cell =>
                cell is >= 0 and < BoardRules.Cells && (cell < BoardRules.Columns || cells.Contains(cell - BoardRules.Columns)));
    }
}
