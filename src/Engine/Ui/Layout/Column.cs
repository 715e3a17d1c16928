namespace Engine;

/// <summary>Places nodes one below the other.</summary>
public sealed class Column : Line
{
    public Column() : base(1) { }
}
