using System.Numerics;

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

/// <summary>Something won, which flies to its place and is described while it is held down.</summary>
public sealed class VictoryGoodsItem : Component
{
    const float Apart = 0.15f, Seconds = 0.3f;

    public DropItemIcon itemIcon = null!;
    public Label labName = null!;
    public Fade altarWidget = null!;

    /// <summary>Lets goods fly from the middle of a node to their places, one after the other.</summary>
    public static void Make(Node parent, List<RewardItemInfo> goods, Func<int, Vector2> placeOf, float scale = 1)
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Item);
        foreach (var (index, each) in goods.Index())
            UI.LoadMenuAsSceneObject(parent, "", ListItemName.VictoryGoodsItem)!.Get<VictoryGoodsItem>()!
                .SetData(each.Data, each.Amount, index, placeOf(index), scale);
    }

    public void SetData(ItemData data, int amount, int index, Vector2 targetLocalPos, float scale)
    {
        itemIcon.SetItemIconData(data, amount);
        labName.Text = data.Name;
        altarWidget.Opacity = 0;
        Node.Scale = Vector3.Zero;
        Node.Rect!.MoveTo(targetLocalPos, Seconds).Delay(index * Apart);
        Node.ScaleTo(scale, Seconds).Ease(Easing.OutBack).Delay(index * Apart);
        altarWidget.FadeTo(1, Seconds).Delay(index * Apart);
    }
}

/// <summary>Something that drops, or may; it is described while it is held down.</summary>
public sealed class DropItemIcon : Component
{
    public CommonItemIcon itemIcon = null!;

    /// <param name="count">0 shows no amount.</param>
    public static void Make(Node row, ItemData data, int count) =>
        UI.LoadMenuAsSceneObject(row, "", ListItemName.DropItemIcon)!.Get<DropItemIcon>()!.SetItemIconData(data, count);

    public void SetItemIconData(ItemData data, int count)
    {
        itemIcon.SetItemIconData(data, count);
        Node.GetOrAdd<HeldTip>().Show = () => ItemInfoTipDialog.Show(data, Node);
    }
}
