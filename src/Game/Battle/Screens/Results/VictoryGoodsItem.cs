using System.Numerics;

namespace GameUI;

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
            UI.LoadMenuAsSceneObject(parent, ListItemName.VictoryGoodsItem)!.Get<VictoryGoodsItem>()!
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
