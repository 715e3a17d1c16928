namespace Engine.Tests.Scenes;

/// <summary>Takes the place of the game's component of this name, which the game's figures bring along.</summary>
public sealed class StandsOn : Component
{
    public Template Ground = null!;
}
