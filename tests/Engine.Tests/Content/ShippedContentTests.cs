namespace Engine.Tests.Content;

public sealed class ShippedContentTests
{
    // Parts of the interface need a canvas and the game's own classes, which aren't there.
    static bool IsFigureOrPlace(string path) =>
        path.ToLowerInvariant().Split('/') is ["models" or "scenes", ..] or ["parts", _] or ["parts", "figures" or "places", ..];

    [Fact]
    public void EveryModelPartAndSceneIsBuiltWithoutAMistake()
    {
        var mistakes = new List<string>();
        void Note(LogLevel level, string line) { if (level != LogLevel.Info) mistakes.Add(line); }
        Resources.AddFolder(Path.Combine(DrawnFrames.RepositoryRoot(), "content"));
        Log.Written += Note;
        try
        {
            foreach (string path in Resources.All<Template>().Where(IsFigureOrPlace).ToArray())
            {
                using var world = new World();
                Template.Build(path);
                world.Run(0.1f);
            }
        }
        finally { Log.Written -= Note; }
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes.Distinct()));
    }
}
