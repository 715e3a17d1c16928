/*
 * Builds the shipped models and parts that IsFigureOrPlace lets through, one after another, and
 * fails if anything was logged as a mistake.
 */
namespace Engine.Tests.Content;

public sealed class ShippedContentTests
{
    // The interface and whole scenes need the game's own classes; its tests look at them.
    static bool IsFigureOrPlace(string path) =>
        path.ToLowerInvariant().Split('/') is ["models", ..] or ["parts", _] or ["parts", "figures" or "places", ..];

    [Fact]
    public void EveryModelAndPartIsBuiltWithoutAMistake()
    {
        Resources.AddFolder(Path.Combine(DrawnFrames.RepositoryRoot(), "content"));
        using var mistakes = new LoggedMistakes();
        foreach (string path in Resources.All<Template>().Where(IsFigureOrPlace).ToArray())
        {
            // A new world for each path keeps what one template built from running beside the
            // next.
            using var world = new World();
            Template.Build(path);
            // Running for a moment also brings out mistakes that building alone doesn't show.
            world.Run(0.1f);
        }
        Assert.True(mistakes.All.Length == 0, string.Join('\n', mistakes.All.Distinct()));
    }
}
