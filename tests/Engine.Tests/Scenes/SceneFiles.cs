namespace Engine.Tests.Scenes;

/// <summary>
/// The small scenes under Scenes/content, which show how things are done: build one, let time pass, and see.
/// The same happens with a window and without one.
/// </summary>
static class SceneFiles
{
    static SceneFiles()
    {
        ComponentKinds.Add(typeof(SceneFiles).Assembly);
        Layers.Define((1, "Portraits"));
    }

    public static void Open()
    {
        Resources.AddFolder(Path.Combine(DrawnFrames.RepositoryRoot(), "content"));
        Resources.AddFolder(Path.Combine(DrawnFrames.RepositoryRoot(), "tests/Engine.Tests/Scenes/content"));
    }

    /// <summary>Makes the top of an interface.</summary>
    public static Node MakeCanvas()
    {
        var canvas = new Node("Canvas");
        canvas.Add<UiRect>();
        canvas.Add<Canvas>();
        return canvas;
    }

    /// <summary>Plays a scene for a while and draws it to artifacts/sheets, for people to look at.</summary>
    public static Shot Draw(string name, float seconds, Action build)
    {
        string folder = Directory.CreateDirectory(Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts/sheets")).FullName;
        DrawnFrames.Run(() => 0);
        Open(); // after the window's own start, which puts the shipped content first
        return DrawnFrames.Draw(1280, 720, _ => build(), Path.Combine(folder, $"scene-{name}.png"), seconds);
    }
}
