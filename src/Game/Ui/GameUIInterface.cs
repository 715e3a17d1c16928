using OrvPlugin.Update;

namespace GameUI;

/// <summary>Leads from scene to scene, and between battles and the interface.</summary>
public sealed partial class GameUIInterface : Component
{
    static (string Scene, Task<Template?>? Reading) foreseen;
    SceneLoad? wanted;

    static GameUIInterface() => Resources.Refreshed += static () => foreseen = default;

    /// <summary>The scene that is shown, or "" before the first.</summary>
    [NotASetting] public string CurrentScene { get; private set; } = "";

    /// <summary>Its number, or -1 if it has none.</summary>
    public int CurrentSceneNumber => UISceneName.NumberOf(CurrentScene);

    /// <summary>Begins to read the scene that will be wanted next, while there is still something else to do.</summary>
    public static void Foresee(string sceneName)
    {
        if (foreseen.Scene != sceneName) foreseen = (sceneName, Background.Run(() => PrepareScene(sceneName)));
    }

    /// <summary>Loads a scene in the background and changes to it. When it can't be loaded, the player may try again.</summary>
    public static SceneLoad LoadSceneAsync(string sceneName, Action? onLoaded = null)
    {
        var load = UI.Interface.wanted = new(sceneName, onLoaded);
        if (IsCovered) World.Current.BeginInPortions(); // the screens, too, that will lie over it
        UI.Interface.Fetch(load);
        return load;
    }

    /// <summary>The same for a scene that goes by a number.</summary>
    public static SceneLoad LoadSceneAsync(int sceneNumber, Action? onLoaded = null) =>
        LoadSceneAsync(UISceneName.NameOf(sceneNumber), onLoaded);

    /// <summary>Changes to a scene at once, for the beginning, when there is nothing to show meanwhile.</summary>
    public static void LoadScene(string sceneName)
    {
        UI.Interface.wanted = null;
        if (ReadScene(sceneName) is not { } scene) return;
        UI.Interface.ChangeTo(sceneName, scene);
        Tidying.Run(); // at the start, too: the beginning leaves 30 MB
    }

    /// <summary>Shows what lies over the city, for as long as the main screen is there.</summary>
    public static void ShowMainUIHUD()
    {
        Game.MainMenuGameCamera.Ins?.Node.Active = true;
        UI.HUD.ShowUI();
    }

    public static void HideMainUIHUD() => UI.HUD.CloseUI();

    static Template? ReadScene(string name)
    {
        string path = $"scenes/{name}";
        var scene = GameResources.Load(path);
        Resources.Release<Template>(path); // or every place that was ever visited would stay in memory
        return scene;
    }

    static Template? PrepareScene(string name)
    {
        var scene = ReadScene(name);
        scene?.BuildAhead();
        return scene;
    }

    void Fetch(SceneLoad load)
    {
        var (next, reading) = foreseen;
        foreseen = default;
        if (next != load.SceneName) reading = null;
        Resources.Later(() => reading is null ? PrepareScene(load.SceneName) : reading.Result, scene =>
        {
            load.IsLoaded = scene is not null;
            if (!IsWanted(load)) return;
            if (scene is null) NoticeTip.Show(new("场景加载失败，请重试！", 1, "重试", () => Fetch(load)));
            else Run(ChangeWhenAllowed(load, scene));
        });
    }

    IEnumerator<Wait> ChangeWhenAllowed(SceneLoad load, Template scene)
    {
        while (!load.AllowActivation && IsWanted(load)) yield return Wait.Frame;
        if (!IsWanted(load)) yield break;
        bool leavesMuch = IsCovered && CurrentScene != UISceneName.SCENE_EMPTY;
        ChangeTo(load.SceneName, scene);
        load.Finish();
        if (leavesMuch) yield return Wait.Frame; // nobody remembers the last scene by then, and nothing in this one begins yet
        Tidying.Run(atOnce: leavesMuch);
    }

    // Another one may have been asked for meanwhile.
    bool IsWanted(SceneLoad load) => !IsDestroyed && wanted == load;

    void ChangeTo(string name, Template scene)
    {
        CurrentScene = name;
        World.ChangeScene(scene);
        if (IsCovered) World.BeginInPortions();
    }

    static bool IsCovered => Window.CanDraw && UI.Load.CurrentLoad != UIType.None;
}
