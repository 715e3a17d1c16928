using OrvPlugin.Update;

namespace GameUI;

/// <summary>Leads from scene to scene, and between battles and the interface.</summary>
public sealed partial class GameUIInterface : Component
{
    static string wanted = "";

    /// <summary>The scene that is shown, or "" before the first.</summary>
    public static string CurrentScene { get; private set; } = "";

    /// <summary>Loads a scene in the background and changes to it. When it can't be loaded, the player may try again.</summary>
    public static void LoadSceneAsync(string sceneName)
    {
        wanted = sceneName;
        GameResources.LoadAsync<Template>($"scenes/{sceneName}", template =>
        {
            if (wanted != sceneName) return; // another one was asked for meanwhile
            if (template is not null) Change(template);
            else NoticeTip.Show(new("场景加载失败，请重试！", 1, "重试", () => LoadSceneAsync(sceneName)));
        });
    }

    static void Change(Template scene)
    {
        var top = World.Current.Scene;
        top.DestroyChildren();
        CurrentScene = scene.Name;
        scene.Build(top);
    }
}
