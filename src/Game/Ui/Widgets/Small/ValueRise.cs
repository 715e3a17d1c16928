namespace GameUI;

/// <summary>A number before and after it rose.</summary>
public sealed class ValueRise : Component
{
    Color? shine;

    public Label labBefore { get; set; } = null!;
    public Label labAfter { get; set; } = null!;

    public void SetData(int before, int after) => SetData($"{before}", $"{after}");

    /// <summary>What has stayed as it was doesn't shine.</summary>
    public void SetData(string before, string after)
    {
        shine ??= labAfter.Color;
        labBefore.Text = before;
        labAfter.Text = after;
        labAfter.Color = before == after ? labBefore.Color : shine.Value;
    }
}
