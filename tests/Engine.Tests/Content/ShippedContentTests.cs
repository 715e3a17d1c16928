namespace Engine.Tests.Content;

public sealed class ShippedContentTests
{
    [Fact]
    public void EveryModelPartAndSceneIsBuiltWithoutAMistake()
    {
        var mistakes = new List<string>();
        void Note(LogLevel level, string line) { if (level != LogLevel.Info) mistakes.Add(line); }
        Resources.AddFolder(Path.Combine(DrawnFrames.RepositoryRoot(), "content"));
        Log.Written += Note;
        try
        {
            foreach (string path in Resources.All<Template>().Where(path => path.Split('/')[0].ToLowerInvariant() is "models" or "parts" or "scenes").ToArray())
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
