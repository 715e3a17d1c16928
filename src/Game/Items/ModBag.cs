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
    public List<BagItemInfo> GetItems(ItemClass itemClass) =>
    [
        .. Shown(item => itemClass is ItemClass.All || item.ItemClass == itemClass)
            .OrderByDescending(static stack => stack.Data.ItemClass).ThenByDescending(static stack => stack.Data.Rating)
            .ThenByDescending(static stack => stack.Index),
    ];

    public List<BagItemInfo> GetItems(ItemType itemType) =>
        [.. Shown(item => item.ItemType == itemType).OrderByDescending(static stack => stack.Index)];

    /// <summary>What friends can be given.</summary>
    public List<BagItemInfo> GetCanGiveItems() => [.. itemList.Values.Where(static stack => stack.Data is { CanGive: true, InBag: true })];

    /// <summary>Whether there are enough cash tickets.</summary>
    public bool CheckCashTicket(int amount) => FindItemByType(ItemType.CashTicket) is { } ticket && ticket.Amount >= amount;

    public void BuyItem(int itemID, int count, Action<bool>? onDone) =>
        Client.DataPack.Ask("Bag", "BuyItem", [itemID, count], onDone, (PurchaseReply reply) =>
        {
            AddItem(reply.Item, reply.Amount);
            ApplyItemAmount(reply.Rows, null);
        });

    /// <summary>
    /// Takes over the item rows of a reply, [[number, what its kind says, ...], ...]. Rewards that are shown to the player go with
    /// them, since heroes and mounts that the player has already turn into something else.
    /// </summary>
    public void ApplyItemAmount(JArray? rows, List<RewardItemInfo>? shown)
    {
        if (rows is null) return;
        shown ??= [];
        Client.Me.BeforeAddExp();
        try
        {
            foreach (var row in rows) if (Client.Item[row[0].AsInt()] is { } item) item.Sync(row.AsArray(), shown);
        }
        finally { Client.Me.AfterAddExp(); }
    }

    /// <summary>
    /// The same for rewards that a reply lists, [[item, amount], ...]; gives them as they are to be shown. Without a list they are what
    /// the rows add to the bag.
    /// </summary>
    public List<RewardItemInfo> Receive(IEnumerable<JToken>? rewards, JToken? rows)
    {
        rewards ??= rows!.AsArray().Select(row => new JArray { row[0], row[1].AsInt() - (this[row[0].AsInt()]?.Amount ?? 0) });
        List<RewardItemInfo> shown = [.. rewards.Select(static reward => new RewardItemInfo(reward.AsArray()))];
        ApplyItemAmount(rows?.GetArray(), shown);
        return shown;
    }

    public override void InitInfo(JObject json)
    {
        foreach (var stack in json["Bag"].OptObject())
        {
            int item = stack["ID"].AsInt(), amount = stack["Amount"].AsInt();
            if (amount < 1) continue;
            if (this[item] is { } held) held.SetAmount(amount); // others have looked at it already
            else if (Client.Item[item] is not null) itemList.Add(item, new(item, amount, stack["Index"].OptLong(0)));
        }
    }

    public override void ResetInfo()
    {
        itemList.Clear();
        nextItemIndex = 0;
    }

    IEnumerable<BagItemInfo> Shown(Func<ItemData, bool> isWanted) =>
        itemList.Values.Where(stack => stack.Data.InBag && stack.Amount != 0 && isWanted(stack.Data));
}
