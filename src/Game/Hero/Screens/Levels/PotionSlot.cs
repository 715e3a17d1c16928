namespace GameUI;

/// <summary>A potion of experience: how many there are, and what one gives.</summary>
public sealed class PotionSlot : Component
{
    public Picture sprIcon = null!, sprFrame = null!;
    public Label labAmount = null!, labAddExp = null!;
    public TimedMotion addExpLight = null!;

    public void SetData(ItemData potion)
    {
        bool isHeld = potion.NowAmount > 0;
        sprIcon.Show(potion.Icon.Content);
        sprIcon.Grey = !isHeld;
        sprFrame.ShowFrame(isHeld ? potion.Rating : 0);
        labAmount.Text = isHeld ? $"{potion.NowAmount}" : "";
        labAddExp.Text = $"+{potion.ItemParam}";
    }
}
