namespace GameUI;

/// <summary>An item's picture with frame, name and amount; also an entry of lists of items.</summary>
public class CommonItemIcon : BaseLoopListItem
{
    /// <summary>Shows an item. Without a value, or with 0, the amount stays hidden.</summary>
    public void SetItemIconData(ItemData? data, int? val = null, string topName = "") => throw new NotImplementedException();

    public void SetItemData(ItemData data) => throw new NotImplementedException();
}

/// <summary>An entry of lists of items with their amounts.</summary>
public sealed class CommonItemAmountIcon : CommonItemIcon;

/// <summary>How many the player has and needs; a click shows where to get more.</summary>
public sealed class CommonItemIconBuyClick : Component
{
    public void SetData(ItemData? itemData, int consumeAmount) => throw new NotImplementedException();
    public void RefreshAmount() => throw new NotImplementedException();
}

/// <summary>How many the player has and needs.</summary>
public sealed class CommonItemIconConsume : Component
{
    public void SetData(ItemData? itemData, int consumeAmount) => throw new NotImplementedException();
}

/// <summary>A reward in a row of rewards.</summary>
public sealed class CommonRewardItem : Component
{
    public float itemWidth => throw new NotImplementedException();
    public void SetItemData(ItemAmount info, bool isShowName) => throw new NotImplementedException();
}

/// <summary>The gold counter of a battle, which jumps when gold comes in.</summary>
public sealed class CoinIcon : Component
{
    public static CoinIcon? ins { get; private set; }
    public void Collect() => throw new NotImplementedException();
}
