namespace Engine;

/// <summary>Shows nothing, but the pointer can hit it.</summary>
public sealed class TouchArea : Visual
{
    protected internal override void Draw(UiBatch batch, in UiBrush brush) { }
}
