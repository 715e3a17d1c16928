using OrvPlugin.Update;

namespace GameUI;

/// <summary>Leads from scene to scene, and between battles and the interface.</summary>
public sealed partial class GameUIInterface : Component
{
    string wanted = "";

    /// <summary>The scene that is shown, or "" before the first.</summary>
    [NotASetting] public string CurrentScene { get; private set; } = "";

    /// <summary>Loads a scene in the background and changes to it. When it can't be loaded, the player may try again.</summary>
    public static void LoadSceneAsync(string sceneName, Action? onLoaded = null)
    {
        var own = UI.Interface;
        own.wanted = sceneName;
        GameResources.LoadAsync<Template>($"scenes/{sceneName}", template =>
        {
            if (own == null || own.wanted != sceneName) return; // another one was asked for meanwhile
            if (template is null)
            {
                NoticeTip.Show(new("场景加载失败，请重试！", 1, "重试", () => LoadSceneAsync(sceneName, onLoaded)));
                return;
            }
            own.ChangeTo(sceneName, template);
            onLoaded?.Invoke();
        });
    }

    /// <summary>Changes to a scene at once, for the beginning, when there is nothing to show meanwhile.</summary>
    public static void LoadScene(string sceneName)
    {
        UI.Interface.wanted = sceneName;
        if (GameResources.Load($"scenes/{sceneName}") is { } scene) UI.Interface.ChangeTo(sceneName, scene);
    }

    /// <summary>Shows what lies over the city, for as long as the main screen is there.</summary>
    public static void ShowMainUIHUD() => UI.HUD.ShowUI();

    public static void HideMainUIHUD() => UI.HUD.CloseUI();

    void ChangeTo(string name, Template scene)
    {
        World.Scene.DestroyChildren();
        CurrentScene = name;
        scene.Build(World.Scene);
        Resources.Release<Template>($"scenes/{name}"); // or every place that was ever visited would stay in memory
    }
}
