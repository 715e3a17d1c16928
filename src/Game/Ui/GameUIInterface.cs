namespace GameUI;

/// <summary>Leads from scene to scene, and between battles and the interface.</summary>
public sealed partial class GameUIInterface : Component
{
    /// <summary>Loads a scene in the background and changes to it.</summary>
    public static void LoadSceneAsync(string sceneName) => throw new NotImplementedException();
}
