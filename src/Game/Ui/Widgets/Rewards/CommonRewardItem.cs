/*
 * Shows one reward as either a currency picture, the experience picture or an item icon, followed
 * by its amount. SetItemData hides all three, then uncovers the one that suits the item type and
 * moves pos to match it. itemWidth adds up what is visible, so it has to be read after
 * SetItemData.
 */
using OrvPlugin.UI;

namespace GameUI;

/// <summary>A reward in a row of rewards: its picture and then how many.</summary>
public sealed class CommonRewardItem : Component
{
    const float Margin = 100;

    public CommonItemIcon? item { get; set; }

    /// <summary>The picture of a currency.</summary>
    public Picture? sprIcon { get; set; }

    /// <summary>The picture of experience, which the layout brings.</summary>
    public Picture? sprExp { get; set; }

    public Label? labName { get; set; }

    /// <summary>What stands behind the picture.</summary>
    public Node? pos { get; set; }

    [NotASetting] public ItemAmount? info { get; private set; }

    /// <summary>The room that it takes in a row.</summary>
    public float itemWidth
    {
        get
        {
            // Hidden pictures add nothing: a visible icon 60 wide and a label 50 wide give 100 +
            // 60 + 50 = 210.
            float width = Margin + WidthOf(sprIcon) + WidthOf(sprExp) + WidthOf(labName);
            return item is { Node.Active: true } ? width + ItemWidth : width;
        }
    }

    public void SetItemData(ItemAmount info, bool isShowName)
    {
        this.info = info;
        item.SetShown(false);
        // Alpha 0 also takes a picture out of itemWidth, so one left from an earlier reward can't
        // widen the row.
        sprIcon.SetAlpha(0);
        sprExp.SetAlpha(0);
        string name = "";
        switch (info.Data.ItemType)
        {
            case ItemType.Gold: ShowCurrency("Icon_UI_Coin"); break;
            case ItemType.Gem: ShowCurrency("Icon_UI_Diamond"); break;
            case ItemType.RewardStamina: ShowCurrency("Icon_UI_Strength"); break;
            case ItemType.ArenaCoin:
                sprIcon.Show(info.GetIcon().Content);
                Uncover(sprIcon);
                break;
            case ItemType.RewardPlayerExp: Uncover(sprExp); break;
            default:
                item.SetShown(true);
                item?.SetItemIconData(info.Data);
                if (item != null) MoveBehind(ItemWidth, item.Node);
                // Currencies and experience never get a name, whatever isShowName says.
                if (isShowName) name = info.Data.Name + " ";
                break;
        }
        labName.Write($"{name}x{info.Amount}");
    }

    /// <summary>
    /// Needs item to be set, which both callers check first; without a frame it is 0.
    /// </summary>
    float ItemWidth => (item!.sprFrame?.Node.Rect!.Size.X ?? 0) * item.Node.Scale.X;

    void ShowCurrency(string sprite)
    {
        sprIcon.Show(AtlasManager.UIAtlasName, sprite);
        Uncover(sprIcon);
    }

    void Uncover(Picture? picture)
    {
        picture.SetAlpha(1);
        if (picture != null) MoveBehind(picture.Node.Rect!.Size.X, picture.Node);
    }

    void MoveBehind(float width, Node picture)
    {
        // Half the width less the picture's own X: 80 wide at X -10 puts pos at 40 + 10 = 50.
        if (pos != null) pos.Position = pos.Position with { X = width * 0.5f - picture.Position.X };
    }

    static float WidthOf(Visual? part) => part is { Color.A: > 0 } ? part.Node.Rect!.Size.X : 0;
}
