namespace GameUI;

/// <summary>Opens by itself what game events call for, such as the presentation of a new feature.</summary>
public sealed partial class UIEventManager : Component
{
    /// <summary>Begins to listen, once the player is in the game.</summary>
    public void RegisterListener() => throw new NotImplementedException();

    /// <summary>Told when all presentations have to end, as at a logout.</summary>
    public event Action? Ended;

    /// <summary>Ends everything, as at a logout.</summary>
    public void Reset() => Ended?.Invoke();
}
