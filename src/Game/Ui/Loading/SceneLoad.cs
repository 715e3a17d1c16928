namespace GameUI;

/// <summary>A scene on its way.</summary>
public sealed class SceneLoad(string sceneName, Action? onDone)
{
    public string SceneName => sceneName;

    /// <summary>While this is off, the old scene stays although the new one is loaded.</summary>
    public bool AllowActivation { get; set; } = true;

    public bool IsLoaded { get; internal set; }

    /// <summary>Whether it stands; never, if another was asked for before that.</summary>
    public bool IsDone { get; private set; }

    internal void Finish()
    {
        IsDone = true;
        onDone?.Invoke();
    }
}
