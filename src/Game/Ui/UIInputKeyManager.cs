namespace GameUI;

/// <summary>Hears the back key.</summary>
public sealed class UIInputKeyManager : Component
{
    /// <summary>Called at each press; who adds to it takes it away again when its screen goes.</summary>
    [NotASetting] public Action OnBack { get; set; } = static () => { };
}
