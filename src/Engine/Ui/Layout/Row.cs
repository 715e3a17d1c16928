namespace Engine;

/// <summary>Places nodes side by side.</summary>
public sealed class Row : Line
{
    public Row() : base(0) { }
}
