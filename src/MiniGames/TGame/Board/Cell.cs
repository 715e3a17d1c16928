/*
 * Draws one numbered tile and plays its motions, while Gird decides where it stands and what it
 * shows. A tap climbs the node tree to the Gird above, and without one nothing happens.
 */
namespace TGame;

/// <summary>A tile with its number; on the board it can be tapped.</summary>
public sealed class Cell : Component, IClickable
{
    public Picture image = null!, shadow = null!, grain = null!;
    public Label text = null!;

    /// <summary>
    /// Changes as a fall begins, before the tile gets there on screen.
    /// </summary>
    [NotASetting] public Slot Slot { get; set; }

    [NotASetting]
    public int Value
    {
        get;
        // Each write repaints the tile; looks repeat by remainder, so with 10 looks 12 wears those
        // of 2.
        set
        {
            field = value;
            var look = Colors.GetColor(value);
            image.Color = look.Main;
            shadow.Color = look.Shadow;
            grain.Path = look.Grain;
            text.Color = look.Ink;
            text.OutlineColor = look.Edge;
            text.Write(value);
        }
    }

    public void OnClick(Pointer pointer) => Node.GetAbove<Gird>()?.ClickMerge(this);

    public void Bounce() =>
        Tween.Sequence(this).Next(Node.ScaleTo(0.5f, 0.1f)).Next(Node.ScaleTo(1.2f, 0.08f)).Next(Node.ScaleTo(1, 0.02f));

    /// <summary>Springs from a size back to its own.</summary>
    public void Pop(Vector2 from, float seconds)
    {
        Node.Scale = new(from, 1);
        Node.ScaleTo(1, seconds).Ease(Easing.OutBack);
    }

    public void Flip(float seconds) =>
        Tween.Sequence(this).Next(Node.ScaleTo(new Vector3(0, 1, 1), seconds / 2)).Next(Node.ScaleTo(1, seconds / 2));
}
