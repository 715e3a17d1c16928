namespace GameClient;

/// <summary>A list of resources to load before the game begins: a text file with one path a line.</summary>
public sealed class PreloadResources(IReadOnlyList<string> paths)
{
    static PreloadResources() => Resources.DefineKind(".preload", static file =>
        new PreloadResources(file.ReadText().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)));

    public IReadOnlyList<string> Paths => paths;
}
