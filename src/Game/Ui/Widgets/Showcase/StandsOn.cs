namespace GameUI;

/// <summary>Says beside a model on which ground it stands when it is shown inside a screen.</summary>
public sealed class StandsOn : Component
{
    public Template ground = null!;
}
