namespace GameClient;

public sealed partial class Client
{
    public static ModBag Bag => Find<ModBag>();
}

/// <summary>What the player owns: one stack of each item.</summary>
public sealed partial class ModBag : ClientModule
{
    readonly OrderedDictionary<int, BagItemInfo> itemList = [];
    int nextItemIndex;

    /// <summary>The player's stack of an item, or null.</summary>
    public BagItemInfo? this[int itemID] => itemList.GetValueOrDefault(itemID);

    /// <summary>Whether the bag has anything to show.</summary>
    public bool HasVisableItem => itemList.Values.Any(static stack => stack.Data.InBag && stack.Amount > 0);

    public IEnumerator<BagItemInfo> GetEnumerator() => itemList.Values.GetEnumerator();
    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Bag");

    /// <summary>The stack of an item, a new empty one if need be; null when there is no such item.</summary>
    public BagItemInfo? AcquireItemInfo(int itemID)
    {
        if (itemList.TryGetValue(itemID, out var stack)) return stack;
        if (Client.Item[itemID] is not { } item)
        {
            Log.Error($"Item {itemID} not exist !");
            return null;
        }
        itemList.Add(itemID, stack = new(item, 0) { Index = NextItemIndex() });
        return stack;
    }

    /// <summary>The place in the order of coming that the next new stack takes.</summary>
    public int NextItemIndex() => nextItemIndex++;

    public void AddItem(int itemID, int amount) => AcquireItemInfo(itemID)?.ChangeAmount(amount);
    public void RemoveItem(int itemID) => itemList.Remove(itemID);

    /// <summary>The first stack of a kind, or null.</summary>
    public BagItemInfo? FindItemByType(ItemType itemType) => itemList.Values.FirstOrDefault(stack => stack.Data.ItemType == itemType);

    /// <summary>What a page of the bag shows, the best and newest first.</summary>
    public List<BagItemInfo> GetItems(ItemClass itemClass) => throw new NotImplementedException();
    public List<BagItemInfo> GetItems(ItemType itemType) => throw new NotImplementedException();

    /// <summary>What friends can be given.</summary>
    public List<BagItemInfo> GetCanGiveItems() => [.. itemList.Values.Where(static stack => stack.Data is { CanGive: true, InBag: true })];

    /// <summary>Whether there are enough cash tickets.</summary>
    public bool CheckCashTicket(int amount) => FindItemByType(ItemType.CashTicket) is { } ticket && ticket.Amount >= amount;

    public void BuyItem(int itemID, int count, Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Takes over a reply's new amounts; the rewards shown to the player may change with them.</summary>
    public void ApplyItemAmount(JArray rows, List<RewardItemInfo>? shown) => throw new NotImplementedException();

    public override void ResetInfo()
    {
        itemList.Clear();
        nextItemIndex = 0;
    }
}

/// <summary>The player's stack of an item.</summary>
public sealed class BagItemInfo : ItemAmount
{
    public BagItemInfo(int itemID, int amount, long index) : base(itemID, amount) => Index = index;
    public BagItemInfo(ItemData data, int amount) : base(data, amount) { }

    /// <summary>Its place in the order of coming.</summary>
    public long Index { get; init; }

    /// <summary>Sets the amount, as far as the item allows, and tells of it. An empty stack leaves the bag unless it is a currency.</summary>
    public void SetAmount(int amount) => throw new NotImplementedException();

    /// <summary>Adds or takes some; false, and nothing changes, when there are too few.</summary>
    public bool ChangeAmount(int delta) => throw new NotImplementedException();

    public void Use(int amount, object[] args, Action<bool>? onDone) => throw new NotImplementedException();
    public void Sell(int amount, Action<bool>? onDone) => throw new NotImplementedException();
    public void UseItem(int amount, Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Uses it on the map.</summary>
    public void UseGem(Action<bool>? onDone) => throw new NotImplementedException();
}
