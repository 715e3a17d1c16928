namespace GameUI;

/// <summary>Makes the room grow or shrink that something takes in a row or column.</summary>
[Needs(typeof(UiRect))]
public sealed class TweenLayoutElement : TimedMotion
{
    public float from { get; set; }
    public float to { get; set; }

    /// <summary>Whether its width changes rather than its height.</summary>
    public bool horizontal { get; set; }

    [NotASetting]
    public float value
    {
        get => Node.Rect!.SizeDelta[Axis];
        set
        {
            var size = Node.Rect!.SizeDelta;
            size[Axis] = value;
            Node.Rect.SizeDelta = size;
        }
    }

    public void SetStartToCurrentValue() => from = value;
    public void SetEndToCurrentValue() => to = value;
    public void SetCurrentValueToStart() => value = from;
    public void SetCurrentValueToEnd() => value = to;

    protected override void Apply(float way) => value = from + (to - from) * Math.Clamp(way, 0, 1);

    int Axis => horizontal ? 0 : 1;
}
