using System.Numerics;

namespace Engine;

/// <summary>A film's size for each scene, since what takes the time differs: here the ground and the air, there the many figures.</summary>
public sealed class FilmPaces(bool byProcessor)
{
    readonly Dictionary<string, FilmPace> paces = [];
    FilmPace? last;
    Vector2 size;

    /// <summary>
    /// What was found for a scene. In a new one, a weak card goes on as in the scene before; for a processor, that would say nothing.
    /// </summary>
    /// <param name="windowSize">All is found out anew when it changes: what a small window can afford, a whole screen can't.</param>
    public FilmPace Of(string scene, Vector2 windowSize)
    {
        if (size != windowSize) paces.Clear();
        size = windowSize;
        if (!paces.TryGetValue(scene, out var pace)) paces[scene] = pace = new(byProcessor ? 1 : last?.Scale ?? 1, byProcessor);
        return last = pace;
    }
}
