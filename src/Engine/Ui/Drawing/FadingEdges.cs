namespace Engine;

/// <summary>
/// Where scrolled content fades away: in a strip above one height of the screen and in one below another, in pixels. Without a strip
/// it doesn't.
/// </summary>
public readonly record struct FadingEdges(float Bottom, float Top, float Strip)
{
    /// <summary>The heights between which everything is seen as it is.</summary>
    public (float From, float To) Clear => (Bottom + Strip, Top - Strip);

    /// <summary>Whether something in this place is fainter than it would be.</summary>
    public bool Reach(in Bounds place) => Strip > 0 && (place.Min.Y < Clear.From || place.Max.Y > Clear.To);

    /// <summary>How much is left at a height, of 256.</summary>
    public uint OpacityAt(float height) => (uint)(Math.Clamp(Math.Min(height - Bottom, Top - height) / Strip, 0, 1) * 256 + 0.5f);
}
