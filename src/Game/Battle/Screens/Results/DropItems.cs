namespace GameUI;

/// <summary>The row of all that a battle has brought, its gold last. A long row moves closer together.</summary>
public sealed class DropItems : Component
{
    public float itemWidth = 84;

    protected override void OnStart()
    {
        var reward = Client.Game.GameInfo.Reward;
        var goods = reward.GetDroppedItemsList();
        if (reward.GoldReward > 0) goods.Add(new(Client.Item.Gold, reward.GoldReward));
        float apart = Math.Min(itemWidth, Node.Rect!.SizeDelta.X / goods.Count);
        VictoryGoodsItem.Make(Node, goods, index => new((index - (goods.Count - 1) / 2f) * apart, 0), apart / itemWidth);
    }
}

/// <summary>Something that drops, or may; it is described while it is held down.</summary>
public sealed class DropItemIcon : Component
{
    public CommonItemIcon itemIcon = null!;

    /// <param name="count">0 shows no amount.</param>
    public static void Make(Node row, ItemData data, int count) =>
        UI.LoadMenuAsSceneObject(row, ListItemName.DropItemIcon)!.Get<DropItemIcon>()!.SetItemIconData(data, count);

    public void SetItemIconData(ItemData data, int count)
    {
        itemIcon.SetItemIconData(data, count);
        Node.GetOrAdd<HeldTip>().Show = () => ItemInfoTipDialog.Show(data, Node);
    }
}
