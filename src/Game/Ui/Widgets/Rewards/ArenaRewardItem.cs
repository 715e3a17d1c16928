namespace GameUI;

/// <summary>A row of rewards behind a few words, as rules list them; the part RewardLine.</summary>
public sealed class ArenaRewardItem : Component
{
    public Label txtPreLabel = null!;
    public List<RewardListItem> items = [];

    public void SetItemData(IReadOnlyList<ItemAmount> rewards, string label = "")
    {
        txtPreLabel.Text = label;
        items.ShowEach(rewards, static (slot, reward) => slot.OnSetItemData(0, reward));
    }
}
