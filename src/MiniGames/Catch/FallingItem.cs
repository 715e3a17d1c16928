namespace MiniGame;

/// <summary>Shows something that falls, with its shadow on the ground.</summary>
public sealed class FallingItem : Component
{
    const float LiesFor = 0.5f, SmallestShadow = 0.35f, Highest = 540;

    bool hasLanded, isMissed;

    public Picture icon = null!;
    public Motion swing = null!;
    public Node shadow = null!, halo = null!;

    [NotASetting] public DropItem Item { get; set; } = null!;

    public void Follow()
    {
        var place = Item.Place;
        Node.Position = new(place, 0);
        shadow.Position = new(0, -place.Y, 0);
        shadow.Scale = new(float.Lerp(1, SmallestShadow, place.Y / Highest));
        if (Item.HasLanded && !hasLanded) Land();
        if (Item.IsMissed && !isMissed) Lie();
    }

    /// <summary>It is in the basket: no light, no shadow, and it hangs in the air no longer.</summary>
    public void Rest()
    {
        shadow.Active = false;
        halo.Active = false;
        swing.Enabled = false;
        Destroy();
    }

    void Land()
    {
        hasLanded = true;
        icon.Node.Scale = new(1.25f, 0.7f, 1);
        icon.Node.ScaleTo(1, 0.25f).Ease(Easing.OutBack);
        AudioController.Instance?.SetAudio("catch/missed", false, AudioState.Play);
    }

    void Lie()
    {
        isMissed = true;
        halo.Active = false;
        swing.Enabled = false;
        icon.Grey = true;
        icon.Node.ScaleTo(0, LiesFor).Ease(Easing.InBack).Then(Node.Destroy);
    }
}
