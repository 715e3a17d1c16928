namespace Game.Tests;

/// <summary>Scenes as their own cameras see them; one that has none, from above.</summary>
static class SceneSheets
{
    public static void Draw(Studio studio, string[] paths)
    {
        foreach (string path in paths)
        {
            studio.SignIn();
            var scene = Template.Build(path)!;
            studio.Run(studio.Options.Seconds ?? 1);
            if (Studio.Find<Camera>(studio.World.Scene).Count == 0) FigureSheets.AddCamera(scene, 0.8f);
            studio.Shoot($"{Path.GetFileName(path)}  {FigureSheets.Size(scene)}");
            studio.Clear();
        }
    }
}
