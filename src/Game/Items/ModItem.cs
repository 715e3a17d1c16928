/*
 * Holds the items of the game data in memory and finds them by number, kind or class. InitData has
 * to fill Ratings before ReadLargeTables runs, since the constructor of ItemData looks up its
 * frames there. ReadLargeTables then makes each item through CreateItemData, which picks the
 * subclass whose Sync and OnUse fit the kind, and builds the rest on that list.
 */
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModItem Item => Find<ModItem>();
}

/// <summary>All items of the game data.</summary>
public sealed class ModItem : ClientModule
{
    /// <summary>
    /// Keeps the order of adding, which GetItems passes on; the handbook's sort is stable, so items
    /// of equal rating keep it too.
    /// </summary>
    readonly OrderedDictionary<int, ItemData> itemList = [];
    readonly Dictionary<ItemType, ItemData> firstByType = [];

    public SortedList<int, ItemRatingData> Ratings { get; } = [];

    /// <summary>What each box that lets the player choose holds.</summary>
    public Dictionary<int, List<ItemAmount>> MultiChoiceRewardBoxes { get; } = [];

    /// <summary>
    /// Throws when no item of the kind is loaded, where FindItemByType would give null; the same
    /// goes for Gem and Jade.
    /// </summary>
    public ItemData Gold => firstByType[ItemType.Gold];
    public ItemData Gem => firstByType[ItemType.Gem];
    public ItemData Jade => firstByType[ItemType.Jade];

    /// <summary>The item of this number, or null.</summary>
    public ItemData? this[int itemID] => itemList.GetValueOrDefault(itemID);

    public IEnumerator<ItemData> GetEnumerator() => itemList.Values.GetEnumerator();

    /// <summary>The first item of a kind, or null.</summary>
    public ItemData? FindItemByType(ItemType itemType) => firstByType.GetValueOrDefault(itemType);

    /// <summary>All items of a class or kind.</summary>
    public List<ItemData> GetItems(ItemClass itemClass) =>
        [.. itemList.Values.Where(item => itemClass is ItemClass.All || item.ItemClass == itemClass)];
    /// <summary>
    /// Goes through all items, since firstByType knows just one of each kind; the list is new, and
    /// empty when nothing fits.
    /// </summary>
    public List<ItemData> GetItems(ItemType itemType) => [.. itemList.Values.Where(item => item.ItemType == itemType)];

    /// <summary>What a page of the handbook shows, the plainest first.</summary>
    public List<ItemData> GetItemsInBook(EquipmentType itemClass) =>
        [.. itemList.Values.Where(item => item.InBook && (itemClass is EquipmentType.All || item.KindInBook == itemClass))
            .OrderBy(static item => item.Rating)];

    /// <summary>Makes the item of a row, of the class that belongs to its kind.</summary>
    public static ItemData CreateItemData(ItemType type, SqlReader row) => type switch
    {
        ItemType.RewardPlayerExp => new RewardPlayerExp(row),
        ItemType.RewardHero => new RewardHero(row),
        ItemType.RewardEquip => new RewardEquip(row),
        ItemType.RewardStamina => new RewardStamina(row),
        ItemType.RewardMonthCard when row.GetValue<bool>("InBag") => new MonthCardTicket(row),
        ItemType.RewardMonthCard => new RewardMonthCard(row),
        ItemType.RewardExtremeCard => new RewardExtremeCard(row),
        ItemType.RewardStaminaCard => new RewardStaminaCard(row),
        ItemType.RewardVIPLevel => new RewardVIPLevel(row),
        ItemType.RewardVIPExp => new RewardVIPExp(row),
        ItemType.RewardGuildExp => new RewardGuildExp(row),
        ItemType.RewardGodOrderExp => new RewardGodOrderExp(row),
        ItemType.RewardArtifact => new RewardArtifact(row),
        ItemType.RewardMount => new RewardMount(row),
        ItemType.RewardAmulet => new RewardAmulet(row),
        ItemType.RewardBox => new RewardBox(row),
        ItemType.MultiChoiceRewardBox => new MultiChoiceRewardBox(row),
        ItemType.BossBuff => new BossBuff(row),
        ItemType.SoulStone => new SoulStone(row),
        ItemType.ExpPotion => new ExpPotion(row),
        ItemType.StaminaPotion => new StaminaPotion(row),
        ItemType.SkillPotion => new SkillPotion(row),
        _ => new ItemData(row),
    };

    public override void InitData(DbAccess db) => db.ReadTable("ItemRating", "Rating", Ratings, static row => new(row));

    /// <summary>
    /// An iterator: nothing is read until the caller enumerates it, and fusions and boxes follow
    /// only once it has run to the end.
    /// </summary>
    public override IEnumerable<int> ReadLargeTables(DbAccess db)
    {
        foreach (int item in db.ReadRows("Item", "ID", itemList, static row => CreateItemData(row.GetValue<ItemType>("ItemType"), row)))
            yield return item;
        // TryAdd lets the first item of a kind win and passes over later ones.
        foreach (var item in itemList.Values) firstByType.TryAdd(item.ItemType, item);
        // The dictionary's own indexer throws on an unknown number, so all items must be there by
        // now.
        for (var row = db.ReadFullTable("ItemFusion"); row.Read();) itemList[row.GetValue<int>("ID")].InitFusionData(row);
        for (var row = db.ReadFullTable("MultiChoiceRewardBox"); row.Read();)
        {
            int box = row.GetValue<int>("ID");
            // Rows with the same ID gather in one list, in the order read: three rows of one box
            // give one entry with three choices.
            if (!MultiChoiceRewardBoxes.TryGetValue(box, out var choices)) MultiChoiceRewardBoxes.Add(box, choices = []);
            choices.Add(new(row.GetValue<int>("ItemID"), row.GetValue<int>("ItemAmount")));
        }
    }

    public override void ResetData()
    {
        itemList.Clear();
        // Without this, TryAdd would keep the old items after the next load.
        firstByType.Clear();
        Ratings.Clear();
        // Otherwise a second load would append its choices to the old lists.
        MultiChoiceRewardBoxes.Clear();
    }
}
