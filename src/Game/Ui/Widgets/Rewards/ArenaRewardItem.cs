namespace GameUI;

/// <summary>A row of rewards behind a few words, as rules list them; the part RewardLine.</summary>
public sealed class ArenaRewardItem : Component
{
    public Label txtPreLabel = null!;
    public List<RewardListItem> items = [];

    /// <summary>Lists what the places of a ranking get, a line for each band.</summary>
    public static void List(RewardBands bands, Template line, Node column)
    {
        foreach (var band in bands) line.Build(column).Get<ArenaRewardItem>()!.SetItemData(band.Items, $"第{bands.PlacesOf(band)}名");
    }

    public void SetItemData(IReadOnlyList<ItemAmount> rewards, string label = "")
    {
        txtPreLabel.Text = label;
        items.ShowEach(rewards, static (slot, reward) => slot.OnSetItemData(0, reward));
    }
}
