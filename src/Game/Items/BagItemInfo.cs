namespace GameClient;

/// <summary>The player's stack of an item.</summary>
public sealed class BagItemInfo : ItemAmount
{
    public BagItemInfo(int itemID, int amount, long index) : base(itemID, amount) => Index = index;
    public BagItemInfo(ItemData data, int amount) : base(data, amount) { }

    /// <summary>Its place in the order of coming.</summary>
    public long Index { get; init; }

    /// <summary>
    /// Sets the amount, as far as the item allows, and tells of it. An empty stack leaves the bag unless it is a currency.
    /// </summary>
    public void SetAmount(int amount) => Store(amount + Data.Ahead);

    /// <summary>Adds or takes some; false, and nothing changes, when there are too few.</summary>
    public bool ChangeAmount(int delta)
    {
        long now = (long)Amount + delta;
        if (delta == 0 || now < 0) return false;
        Store((int)Math.Min(now, int.MaxValue));
        return true;
    }

    public void Use(int amount, object[] args, Action<bool>? onDone)
    {
        if (Amount >= amount) Data.OnUse(amount, args, onDone);
        else onDone?.Invoke(false);
    }

    // By the time of a reply the stack may have left the bag and another come, so the item finds it.
    public void Sell(int amount, Action<bool>? onDone) => Client.DataPack.Ask("Bag", "SellItem", [Data.ID, amount], onDone, reply =>
    {
        Client.Me.Gold.SetAmount(reply[0].AsInt());
        Data.SetAmount(reply[1].AsInt());
        Client.EventMgr.Send(new ItemSold(Data.ID, amount, Data.SellingPrice * amount));
    });

    public void UseItem(int amount, Action<bool>? onDone) =>
        Client.DataPack.Ask("Bag", "UseItem", [Data.ID, amount], onDone, reply => Data.SetAmount(reply[0].AsInt()));

    /// <summary>Uses it on the map.</summary>
    public void UseGem(Action<bool>? onDone) =>
        Client.DataPack.Ask("BigMap", "UseGem", [], onDone, reply => Data.SetAmount(reply[0].AsInt()));

    void Store(int amount)
    {
        int old = Amount;
        Amount = Math.Clamp(amount, 0, Data.MaxAmount);
        if (Amount != old)
        {
            int now = Amount;
            Data.OnNowAmountChange();
            Client.EventMgr.Send(new AmountChanged(Data.ID, old, now));
        }
        if (Amount == 0 && Data.ItemClass != ItemClass.Currency) Client.Bag.RemoveItem(Data.ID);
    }
}
