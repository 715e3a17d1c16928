namespace Shell;

/// <summary>So many of something, as a screen shows them. The icon is a drawing below content/art.</summary>
public sealed record Prize(string Icon, int Amount);

/// <summary>The picture of a <see cref="Prize"/> with its amount.</summary>
public sealed class PrizeItem : Component
{
    public Picture icon = null!;
    public Label amount = null!;

    public void Show(Prize prize)
    {
        icon.Path = prize.Icon;
        amount.Text = $"x{prize.Amount}";
    }
}
