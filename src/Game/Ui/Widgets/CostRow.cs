using System.Globalization;

namespace GameUI;

/// <summary>
/// What the next step costs: "12,000" of a currency, "36/40" of other goods. It follows what the player has; what is short is red
/// and has a button that leads to more. What costs nothing shows no price.
/// </summary>
public sealed class CostRow : Component
{
    ItemData? item;
    long cost;

    public Picture sprIcon = null!;
    public Label labAmount = null!;
    public Node goMore = null!;

    /// <summary>Leaves out what the player has, where the screen shows that already.</summary>
    public bool priceOnly;

    public void SetData(ItemData wanted, long amount)
    {
        Listen(false);
        item = wanted;
        cost = amount;
        sprIcon.Show(item.Icon.Content);
        sprIcon.Cut = item.Icon.IsClip ? PictureCut.Round : PictureCut.None;
        Listen(IsWorking);
    }

    public void ShowSources() => ItemSources.Show(item!);

    protected override void OnEnable() => Listen(true);
    protected override void OnDisable() => Listen(false);

    void Listen(bool isListening)
    {
        if (item is null) return;
        item.OnAmountChange -= Refresh;
        if (!isListening) return;
        item.OnAmountChange += Refresh;
        Refresh();
    }

    void Refresh()
    {
        bool isShort = item!.NowAmount < cost;
        string text = priceOnly || item.ItemClass == ItemClass.Currency ? cost.ToString("N0", CultureInfo.InvariantCulture)
            : $"{CommonUtil.GetAbbreviatedNumber(item.NowAmount)}/{cost}";
        labAmount.Text = isShort ? UIData.StrColorLightRed + text + UIData.StrColorEnd : text;
        goMore.Active = isShort;
        sprIcon.SetShown(cost > 0);
        labAmount.SetShown(cost > 0);
    }
}

/// <summary>The way to more of an item: the money tree for gold, recharging for gems and jade, for all else its sources.</summary>
public static class ItemSources
{
    public static void Show(ItemData item)
    {
        if (item.ItemType == ItemType.Gold) MoneyTreeBoard.Show();
        else if (item.ItemType == ItemType.Gem) DiamondDialog.Show();
        else if (item.ItemType == ItemType.Jade) DiamondDialog.ShowJade();
        else GetPlaceDialog.Show(item);
    }
}
