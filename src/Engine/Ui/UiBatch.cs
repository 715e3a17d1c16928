namespace Engine;

/// <summary>Gathers the quads of the interface and draws them in as few calls as can be.</summary>
public sealed class UiBatch
{
}
