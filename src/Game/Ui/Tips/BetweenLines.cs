using System.Numerics;

namespace GameUI;

/// <summary>
/// Moves a message a little up or down, to where it hides the least of what is written on the screen: often that is what it speaks of.
/// </summary>
public sealed class BetweenLines : Component
{
    const int Steps = 12; // each way
    const float Step = 4;
    const float PerUnit = 4; // in square units of hidden text, of which a letter has some 400
    const float OpeningSeconds = 0.4f;

    DialogUI? screen;
    float moved, untilOpen;
    bool isNew;

    /// <summary>Finds the place of a new message.</summary>
    public void Look() => isNew = true;

    // What opens with a message, or below it, has its lines in their places a moment later.
    protected override void OnLateFrame()
    {
        if (screen != UI.Dialog.CurrentScreen) untilOpen = OpeningSeconds;
        screen = UI.Dialog.CurrentScreen;
        bool isOpening = untilOpen > 0;
        untilOpen -= Time.RealDelta;
        if (isNew || isOpening && untilOpen <= 0) Settle();
        isNew = false;
    }

    void Settle()
    {
        if (screen == null) return;
        var ui = World.Get<UiSystem>();
        ui.Layout(); // its words have just changed
        var layer = UI.Tip.Node.Rect!;
        var strip = Node.Rect!;
        var middle = layer.BoundsOf(strip).Center - new Vector2(0, moved);
        var texts = ui.TextsBelow(screen.Node).ConvertAll(text => new Bounds(layer.FromScreen(text.Min), layer.FromScreen(text.Max)));
        float way = Enumerable.Range(-Steps, 2 * Steps + 1).Select(static step => step * Step)
            .MinBy(way => Hidden(way) + PerUnit * MathF.Abs(way));
        strip.AnchoredPosition += new Vector2(0, way - moved);
        moved = way;

        float Hidden(float way)
        {
            var center = middle + new Vector2(0, way);
            var place = new Bounds(center - strip.Size / 2, center + strip.Size / 2);
            return texts.Sum(text => place.Cut(text).Area);
        }
    }
}
