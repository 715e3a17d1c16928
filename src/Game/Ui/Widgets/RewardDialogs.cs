namespace GameUI;

/// <summary>Shows what the player has received.</summary>
public sealed class GetItemDialog : DialogUI
{
    public static void Show(string title, List<RewardItemInfo> rewards, string? contentTip = null) => throw new NotImplementedException();
}

/// <summary>Shows what the player would receive.</summary>
public sealed class GetItemPreviewDialog : DialogUI
{
    public static void Show(string title, List<ItemAmount> rewards, string? contentTip = null) => throw new NotImplementedException();
}

/// <summary>Describes an item while it is held down.</summary>
public sealed class ItemInfoTipDialog : DialogUI
{
    public static void Show(ItemData item, Node anchor) => throw new NotImplementedException();
}
