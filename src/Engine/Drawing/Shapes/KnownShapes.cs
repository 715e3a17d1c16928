using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// The shapes that have been made, by their recipes. What nobody has asked for in a while stays only as long as something shows it:
/// an hour of play makes thousands. So does what only a world needs that is filmed once.
/// </summary>
static class KnownShapes
{
    readonly struct Recipe(float[] numbers) : IEquatable<Recipe>
    {
        readonly float[] numbers = numbers;
        public bool Equals(Recipe other) => numbers.AsSpan().SequenceEqual(other.numbers);
        public override bool Equals(object? other) => other is Recipe recipe && Equals(recipe);
        public override int GetHashCode()
        {
            var hash = new HashCode();
            foreach (float number in numbers) hash.Add(number);
            return hash.ToHashCode();
        }
    }

    static readonly ConcurrentDictionary<Recipe, WeakReference<Mesh>> made = new();
    static ConcurrentDictionary<Mesh, bool> asked = new(), askedBefore = new();

    /// <summary>The shape of this recipe, which is built if it isn't there.</summary>
    public static Mesh Get(float[] recipe, Func<Mesh> build)
    {
        var key = new Recipe(recipe);
        if (!made.TryGetValue(key, out var known) || !known.TryGetTarget(out var mesh)) mesh = Keep(key, build());
        if (!World.IsCurrentBrief) asked.TryAdd(mesh, true);
        return mesh;
    }

    /// <summary>Lets go of what nobody has asked for since the last time but one.</summary>
    public static void Forget()
    {
        (askedBefore, asked) = (asked, new());
        foreach (var one in made) if (!one.Value.TryGetTarget(out _)) made.TryRemove(one);
    }

    // Several threads may have built the same: the first counts.
    static Mesh Keep(Recipe key, Mesh built)
    {
        var first = built;
        made.AddOrUpdate(key, static (_, built) => new(built), (_, known, built) =>
        {
            if (!known.TryGetTarget(out var other)) return new(built);
            first = other;
            return known;
        }, built);
        return first;
    }
}
