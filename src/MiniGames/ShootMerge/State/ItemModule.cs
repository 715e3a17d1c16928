using OrvPlugin.Data.SQLite;

namespace ShootMerge;

public enum ItemType { Gem = 1, Hammer = 2, Spanner = 3, PiggyBank = 4, Theme = 10 }

/// <summary>A row of "ShootMergeItem". The icon is a drawing below content/art; only themes have a price, in gems.</summary>
public sealed record ItemData(int ID, string Name, string Icon, ItemType ItemType, string Des, int Price);

/// <summary>A row of "ShootMergeReward".</summary>
public sealed record RewardItemInfo(ItemData Item, int Amount);

/// <summary>The game's items, and the rewards that are made of them.</summary>
public sealed class ItemModule : BaseModule
{
    readonly OrderedDictionary<int, ItemData> itemList = [];
    readonly Dictionary<int, RewardItemInfo> rewardList = [];

    public ItemModule()
    {
        Client.Tables.ReadTable("ShootMergeItem", "ID", itemList, ReadItem);
        Client.Tables.ReadTable("ShootMergeReward", "ID", rewardList, ReadReward);
        DefThemeId = GetItems(ItemType.Theme).Last(static theme => theme.Price == 0).ID;
    }

    /// <summary>The theme that everybody has; the numbers of the others count up from it.</summary>
    public int DefThemeId { get; }

    /// <summary>The column RewardIds: "101;102". What is no number above 0 is left out.</summary>
    public static List<int> ReadRewardIds(SqlReader row) =>
        [.. row.GetValue<string>("RewardIds").Split(';')
            .Select(static id => int.TryParse(id, out int number) ? number : 0).Where(static id => id > 0)];

    public ItemData this[int id] => itemList[id];

    public RewardItemInfo GetRewardItem(int rewardId) => rewardList[rewardId];

    public Prize PrizeOf(int rewardId) => new(rewardList[rewardId].Item.Icon, rewardList[rewardId].Amount);

    public List<ItemData> GetItems(ItemType type) => [.. itemList.Values.Where(item => item.ItemType == type)];

    public ItemData FindItem(ItemType type) => GetItems(type)[0];

    public bool IsTheme(int id) => itemList.GetValueOrDefault(id)?.ItemType == ItemType.Theme;

    static ItemData ReadItem(SqlReader row) => new(row.GetValue<int>("ID"), row.GetValue<string>("Name"), row.GetValue<string>("Img"),
        (ItemType)row.GetValue<int>("Type"), row.GetValue<string>("Des"), row.GetValue<int>("Price"));

    RewardItemInfo ReadReward(SqlReader row) => new(this[row.GetValue<int>("ItemID")], row.GetValue<int>("ItemAmount"));
}
