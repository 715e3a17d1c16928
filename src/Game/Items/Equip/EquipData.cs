using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>How far a place on a hero is from better equipment.</summary>
public enum EquipState { NotHave, RequireLevel, CanEquip, Equiped, CanUpgrade, CanReplaced }

public enum EquipFuseState { CanNotFuse, NeedSubItem, NeedRatingStone, NoGold, CanBeFused }

/// <summary>A piece of equipment as the game data describe it.</summary>
public sealed partial class EquipData
{
    /// <summary>Reads a row of the table "Equip".</summary>
    public EquipData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        Name = row.GetValue<string>("Name");
        Description = row.GetValue<string>("Description");
        Type = Client.Equip.GetTypeByID(row.GetValue<int>("Type"))!;
        Career = row.GetValue<int>("Career");
        Icon = row.Sprite("Icon");
        OutputWay = row.GetValue<int>("OutputWay");
        HeroLevel = row.GetValue<int>("HeroLevel");
        RatingStoneCount = row.GetValue<int>("RatingStone");
        GoldCost = row.GetNullable<int>("GoldCost");
        SubItems = row.ItemAmounts("SubItem{0}_ID", "SubItem{0}_Amount", 1, 4);
    }

    public int ID { get; }

    /// <summary>Which of the lands' sets it belongs to, the first is 0; its number tells.</summary>
    public int Step => ID / 100 % 100;

    public string Name { get; }
    public string Description { get; }
    public EquipType Type { get; }

    /// <summary>The careers that can wear it, as the sum of their numbers; 0 for all.</summary>
    public int Career { get; }

    public SpriteData Icon { get; }

    /// <summary>The number of the place it comes from.</summary>
    public int OutputWay { get; }

    /// <summary>The level that a hero needs for it.</summary>
    public int HeroLevel { get; }

    /// <summary>What making one takes: gold, null when it can't be made; items; and stones for a better quality.</summary>
    public int? GoldCost { get; }
    public List<ItemAmount> SubItems { get; }
    public int RatingStoneCount { get; }

    /// <summary>What it is worth at each quality that it can have.</summary>
    public SortedList<int, EquipRatingAttr> Attrs { get; } = [];

    public NotifyMark? NotifyMark { get; private set; }

    /// <summary>The levels in which it is found.</summary>
    public List<MapData> DropThisMaps { get; } = [];

    public int MinRating => Attrs.Count == 0 ? 999 : Attrs.Keys[0];
    public int MaxRating => Attrs.Count == 0 ? 0 : Attrs.Keys[^1];
    public bool IsOnlyRating => MinRating == MaxRating;
    public EquipRatingAttr MinAttr => Attrs[MinRating];
    public int MinGearScore => Attrs.Count == 0 ? 0 : MinAttr.GearScore;

    /// <summary>Its place on a hero.</summary>
    public int EqIndex => Type.EqIndex;

    /// <summary>How many the player has, worn or not.</summary>
    public int NowAmount => Client.Equip.GetEquipCountById(ID);

    public EquipDropData? EquipDrop => Client.Equip.dropList.GetValueOrDefault(OutputWay);
    public string? OutputWayDesc => EquipDrop?.DropDesc;
    public string? NoBuildDesc => EquipDrop?.NoBuildDesc;
    public List<int>? DropIconList => EquipDrop?.DropIcon;
    public List<int>? MoveTypeList => EquipDrop?.MoveType;
    public bool CanBuild => EquipDrop is { CanBuild: true };

    /// <summary>The careers that can wear it: their numbers, names and icons.</summary>
    public List<int> GetCareerID() => Careers().ConvertAll(static career => career.ID);

    public string GetCareerName()
    {
        string names = "";
        foreach (var career in Careers()) if (!names.Contains(career.Name)) names += career.Name + ",";
        return names.TrimEnd(',');
    }

    public List<int> GetCareerSpriteID() => [.. Careers().Select(static career => career.Icon.ID).Distinct()];

    /// <summary>A piece to look at, of the quality that comes nearest to this one.</summary>
    public EquipInfo Preview(int rating = 0) => new(this, Math.Clamp(rating, MinRating, MaxRating), 0, 0);

    /// <summary>Whether a hero wears something in a place, or could.</summary>
    public static EquipState GetEquipState(HeroInfo heroInfo, int index)
    {
        if (heroInfo.HasEquipIndex(index)) return EquipState.Equiped;
        var pieces = Client.Equip.GetEquipByType(Client.Equip.GetTypeByIndex(index)!.ID);
        return pieces.Count == 0 ? EquipState.NotHave
            : pieces.TrueForAll(piece => piece.Data.HeroLevel > heroInfo.Level) ? EquipState.RequireLevel : EquipState.CanEquip;
    }

    // One career or two; other sums belong to none.
    List<CareerData> Careers()
    {
        var all = Client.Hero.GetAllCareers();
        if (Career == 0) return all;
        if (all.Find(career => career.ID == Career) is { } only) return [only];
        for (int i = 0; i < all.Count; i++)
            for (int j = i + 1; j < all.Count; j++)
                if (all[i].ID + all[j].ID == Career) return [all[i], all[j]];
        return [];
    }
}
