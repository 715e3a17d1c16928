namespace GameUI;

/// <summary>Shows a number as stars: the pictures right below its node light up one after the other.</summary>
public sealed class StarRow : Component
{
    public float Value { get; set { field = value; Show(); } }

    protected override void OnCreate() => Show();

    void Show()
    {
        if (Node == null) return;
        for (int i = 0; i < Node.Children.Count; i++)
            if (Node.Children[i].Get<Picture>() is { } star) star.Path = (Value - i) switch
            {
                >= 1 => "ui/marks/star-on",
                >= 0.5f => "ui/marks/star-half",
                _ => "ui/marks/star-off"
            };
    }
}
