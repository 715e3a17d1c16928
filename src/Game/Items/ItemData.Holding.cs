namespace GameClient;

// How many of it the player has.
public partial class ItemData : IToldValue
{
    /// <summary>Hears every change of the amount.</summary>
    public event Action? OnAmountChange;

    /// <summary>What the player has of it; null for nothing.</summary>
    public BagItemInfo? MyInfo => Client.Bag[ID];
    public int NowAmount => MyInfo?.Amount ?? 0;
    public int Ahead { get; set; }

    /// <summary>How many the player reads to have, also of what makes no stack, such as amulets.</summary>
    public virtual int Held => NowAmount;

    /// <summary>How many more the player can have.</summary>
    public int MaxBuyAmount => MaxAmount - NowAmount;

    /// <summary>What one costs when it is bought quickly; null when it can't be.</summary>
    public ItemAmount? ConsumeData => ConsumeAmount == 0 ? null : GetConsumeData();
    public ItemAmount? GetConsumeData() => Client.Item[ConsumeID] is { } item ? new(item, ConsumeAmount) : null;

    public void SetAmount(int amount)
    {
        if (amount > 0 || MyInfo is not null) Client.Bag.AcquireItemInfo(ID)?.SetAmount(amount);
    }

    /// <summary>Adds or takes some; false, and nothing changes, when there are too few.</summary>
    public bool ChangeAmount(int delta) => Client.Bag.AcquireItemInfo(ID) is { } stack && stack.ChangeAmount(delta);
    int IToldValue.Step(int amount) => ChangeAmount(amount) ? amount : 0;
    public bool HasCurItem() => Client.Bag.AcquireItemInfo(ID) is { Amount: not 0 };

    /// <summary>Buys some for what <see cref="ConsumeData"/> says.</summary>
    public void QuickBuy(int amount, Action<bool>? onDone) => Client.DataPack.Ask("Bag", "QuickBuyItem", [ID, amount], onDone, reply =>
    {
        ConsumeData?.Data.SetAmount(reply[0].AsInt());
        SetAmount(reply[1].AsInt());
    });

    /// <summary>Tells that the amount has changed: first the items that are made of it, then those who listen.</summary>
    public void OnNowAmountChange()
    {
        foreach (var product in ParentList) product.OnSubItemChange();
        OnAmountChange?.Invoke();
    }
}
