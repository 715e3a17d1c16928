namespace GameUI;

/// <summary>Makes its panel as high as what a scroll view in it shows, up to <see cref="most"/>; more than that is scrolled.</summary>
[Needs(typeof(UiRect))]
public sealed class AsHighAsWords : Component
{
    public ScrollView view = null!;
    public float least, most;

    /// <summary>Takes all its height at once, for words that come bit by bit: whatever lies below them stays where it is.</summary>
    public void GrowAhead()
    {
        least = most;
        Fit();
    }

    protected override void OnEnable()
    {
        view.Content!.Resized += Fit;
        Fit();
    }

    protected override void OnDisable() => view.Content!.Resized -= Fit;

    void Fit()
    {
        var panel = Node.Rect!;
        float around = panel.Size.Y - view.Node.Rect!.Size.Y;
        panel.Size = panel.Size with { Y = Math.Clamp(view.Content!.Size.Y + around, least, most) };
    }
}
