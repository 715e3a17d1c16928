namespace Engine;

/// <summary>A film's size for each scene, since what takes the time differs: here the ground and the air, there the many figures.</summary>
public sealed class FilmPaces(bool byProcessor)
{
    readonly Dictionary<string, FilmPace> paces = [];
    FilmPace? last;

    /// <summary>
    /// What was found for a scene. In a new one, a weak card goes on as in the scene before; for a processor, that would say nothing.
    /// </summary>
    public FilmPace Of(string scene)
    {
        if (!paces.TryGetValue(scene, out var pace)) paces[scene] = pace = new(byProcessor ? 1 : last?.Scale ?? 1, byProcessor);
        return last = pace;
    }
}
