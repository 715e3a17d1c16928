using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>
/// An item as the game data describe it, with how many the player has. Kinds of items that do more than lie in the bag have
/// classes of their own.
/// </summary>
public partial class ItemData
{
    readonly (int ID, int Amount)? giveCost;
    readonly string wayFeature = "";

    public ItemData() { }

    /// <summary>Reads a row of the table "Item".</summary>
    public ItemData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        Name = row.GetValue<string>("Name");
        Description = row.GetValue<string>("Description");
        Story = row.GetValue<string>("Story");
        ItemClass = row.GetValue<ItemClass>("ItemClass");
        ItemType = row.GetValue<ItemType>("ItemType");
        MaxAmount = row.GetValue<int>("MaxAmount");
        ItemParam = row.OptValue<int>("ItemParam");
        Rating = row.GetValue<int>("Rating");
        InBag = row.GetValue<bool>("InBag");
        InBook = row.GetValue<bool>("InBook");
        KindInBook = row.GetValue<EquipmentType>("KindInBook");
        GetWay = row.GetValue<ItemGetWay>("GetWay");
        GetWayViewName = row.GetValue<string>("GetWayViewName");
        GetWayBtnName = row.GetValue<string>("GetWayBtnName");
        wayFeature = row.GetNullableString("GetWayFunc") ?? "";
        if (row.GetNullable<int>("GetWayIcon") is { } icon) GetWayIcon = Client.Icon[icon];
        CanSell = row.GetValue<bool>("CanSell");
        SellingPrice = row.GetValue<int>("SellingPrice");
        CanGive = row.GetValue<bool>("CanGive");
        if (row.GetNullable<int>("GiveCostID") is { } cost) giveCost = (cost, row.GetValue<int>("GiveCostAmount"));
        ConsumeID = row.OptValue<int>("ConsumeID");
        if (ConsumeID != 0) ConsumeAmount = row.OptValue<int>("ConsumeAmount");
        var frames = Client.Item.Ratings[Rating];
        bool isClip = ItemClass == ItemClass.SoulStone || ItemType is ItemType.RewardHero or ItemType.RewardMount;
        Icon = new() { Content = row.Sprite("Icon"), IsClip = isClip, Frame = isClip ? frames.ClipFrame : frames.NormalFrame };
    }

    public int ID { get; set; }
    public string Name { get; set; } = "";
    public ItemIcon Icon { get; set; } = new();
    public string Description { get; set; } = "";

    /// <summary>Its legend, or how to get it.</summary>
    public string Story { get; set; } = "";

    public ItemClass ItemClass { get; set; }
    public ItemType ItemType { get; set; }

    /// <summary>How many the player can have.</summary>
    public int MaxAmount { get; set; }

    /// <summary>What it stands for: a reward's hero or equipment, a potion's strength, a title's skill.</summary>
    public int ItemParam { get; set; }

    /// <summary>Its quality.</summary>
    public int Rating { get; set; }

    /// <summary>Whether it is kept in the bag.</summary>
    public bool InBag { get; set; }

    /// <summary>Whether the handbook lists it, and where.</summary>
    public bool InBook { get; }
    public EquipmentType KindInBook { get; }

    /// <summary>Where it comes from, and the button that leads there.</summary>
    public ItemGetWay GetWay { get; }
    public string GetWayViewName { get; } = "";
    public string GetWayBtnName { get; } = "";
    public SpriteData? GetWayIcon { get; }

    /// <summary>The feature that has to be open for it, if any; each altar is one.</summary>
    public SystemFunc? GetWayFunc =>
        GetWay == ItemGetWay.Altar ? Client.Altar.GetGiver(this)?.GetFunc() : Client.FuncMgr.GetFunc(wayFeature);

    public bool CanSell { get; set; }
    public int SellingPrice { get; set; }

    /// <summary>Whether friends can be given it, and for what.</summary>
    public bool CanGive { get; }
    public ItemAmount? GiveCost => giveCost is var (id, amount) ? new(id, amount) : null;

    /// <summary>What one costs when it is bought quickly.</summary>
    public int ConsumeID { get; }
    public int ConsumeAmount { get; }

    /// <summary>The levels in which it is found.</summary>
    public List<MapData> DroppedCampaigns { get; } = [];

    /// <summary>The equipment that it stands for.</summary>
    public int EquipID => ID / 10;

    /// <summary>What players read of it.</summary>
    public virtual string GetDescription() => Description;

    /// <summary>Takes what a reply says of it: [number, amount, ...]; the rewards shown to the player may change with it.</summary>
    public virtual void Sync(JArray arr, List<RewardItemInfo> items)
    {
        int amount = arr[1].AsInt();
        bool isNothingNew = amount == NowAmount && amount == MaxAmount; // such as a title that the player has already
        if (isNothingNew) items.RemoveAll(reward => reward.Data == this);
        SetAmount(amount);
    }

    /// <summary>Runs when the player has been shown it as a reward.</summary>
    public virtual void OnUIGet(RewardItemInfo info) { }

    /// <summary>Uses so many of it.</summary>
    public virtual void OnUse(int amount, object[] args, Action<bool>? onDone) => onDone?.Invoke(false);

    /// <summary>What a soul stone of a rank of heroes is worth.</summary>
    public int GetRatioByRank(int rank) => Client.System.GetMiscValue<int>($"Talent.Convert_{rank}");

    /// <summary>Whether one of the player's heroes waits for this spirit stone.</summary>
    public bool IsInDemand()
    {
        if (ItemClass != ItemClass.SpiritStone) return false;
        var product = ParentList.FirstOrDefault();
        foreach (var hero in Client.Me.GetHeroEnumerator())
            foreach (var place in hero.SpiritStones)
                if (!place.Equiped && (place.Slot.Data == this || (product is not null && place.Slot.Data == product))) return true;
        return false;
    }
}
