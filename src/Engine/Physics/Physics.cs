using System.Numerics;

namespace Engine;

/// <summary>What a ray has met.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance);

/// <summary>
/// Answers where bodies are: ray casts and overlaps on chosen layers, trigger volumes included.
/// Reached with <c>World.Get&lt;Physics&gt;()</c>; it always sees the nodes' present places.
/// </summary>
public sealed class Physics : WorldService
{
    struct Entry(Collider collider)
    {
        public readonly float Left = collider.Middle.X - collider.Reach.X;
        public readonly Vector3 Middle = collider.Middle, Reach = collider.Reach;
        public readonly Collider Collider = collider;
    }

    readonly List<Collider> colliders = []; // the oldest first
    readonly TriggerVolumes triggers;
    Entry[] entries = new Entry[64]; // the same in order of their left ends
    int nextAge;

    public Physics() => triggers = new(this, colliders);

    /// <summary>Finds the nearest collider on a ray. One around the ray's start isn't met.</summary>
    public bool RayCast(Vector3 origin, Vector3 direction, out RayHit hit, float length = 1000, int layers = Layers.All)
    {
        hit = default;
        Refresh();
        direction = Vector3.Normalize(direction);
        var pace = Box.Pace(direction);
        foreach (ref readonly var entry in UpTo(MathF.Max(origin.X, origin.X + direction.X * length)))
            if (Box.IsMet(entry.Middle, entry.Reach, origin, pace, length) && IsOn(layers, entry.Collider)
                && entry.Collider.Meets(origin, direction, length, out float distance)
                && (hit.Collider is null || distance < length || entry.Collider.Age < hit.Collider.Age))
            {
                length = distance;
                hit = new(entry.Collider, origin + direction * distance, distance);
            }
        return hit.Collider is not null;
    }

    /// <summary>Fills a list with all colliders on a ray, the nearest first, and of equally near ones the oldest.</summary>
    public void RayCastAll(Vector3 origin, Vector3 direction, List<RayHit> hits, float length = 1000, int layers = Layers.All)
    {
        hits.Clear();
        Refresh();
        direction = Vector3.Normalize(direction);
        var pace = Box.Pace(direction);
        foreach (ref readonly var entry in UpTo(MathF.Max(origin.X, origin.X + direction.X * length)))
        {
            if (!Box.IsMet(entry.Middle, entry.Reach, origin, pace, length) || !IsOn(layers, entry.Collider)) continue;
            if (!entry.Collider.Meets(origin, direction, length, out float distance)) continue;
            int place = hits.Count;
            while (place > 0 && (hits[place - 1].Distance, hits[place - 1].Collider.Age).CompareTo((distance, entry.Collider.Age)) > 0)
                place--;
            hits.Insert(place, new(entry.Collider, origin + direction * distance, distance));
        }
    }

    /// <summary>Fills a list with all colliders that a ball touches, the oldest first, and tells how many there are.</summary>
    public int Overlap(Vector3 center, float radius, List<Collider> found, int layers = Layers.All)
    {
        Refresh();
        return Overlap(new Shape(center, radius), center, new(radius), found, layers);
    }

    /// <summary>The same for the others that a collider touches.</summary>
    public int Overlap(Collider collider, List<Collider> found)
    {
        Refresh();
        Overlap(collider.Shape, collider.Middle, collider.Reach, found);
        found.Remove(collider);
        return found.Count;
    }

    internal void Add(Collider collider)
    {
        if (colliders.Count == entries.Length) Array.Resize(ref entries, entries.Length * 2);
        collider.Age = nextAge++;
        collider.Follow();
        entries[colliders.Count] = new(collider);
        colliders.Add(collider);
    }

    internal void Remove(Collider collider)
    {
        int index = 0;
        while (!ReferenceEquals(entries[index].Collider, collider)) index++;
        colliders.Remove(collider);
        Array.Copy(entries, index + 1, entries, index, colliders.Count - index);
        entries[colliders.Count] = default;
        triggers.Forget(collider);
    }

    /// <summary>Brings the entries up to date with their nodes.</summary>
    internal void Refresh()
    {
        var all = entries.AsSpan(0, colliders.Count);
        foreach (ref var entry in all) if (entry.Collider.Follow()) entry = new(entry.Collider);
        // Little changes between two looks, so that inserting what is out of place sorts nearly for free.
        for (int i = 1; i < all.Length; i++)
        {
            if (all[i].Left >= all[i - 1].Left) continue;
            var entry = all[i];
            int place = i;
            for (; place > 0 && all[place - 1].Left > entry.Left; place--) all[place] = all[place - 1];
            all[place] = entry;
        }
    }

    internal int Overlap(in Shape shape, Vector3 middle, Vector3 reach, List<Collider> found, int layers = Layers.All)
    {
        found.Clear();
        foreach (ref readonly var entry in UpTo(middle.X + reach.X))
        {
            if (Vector3.GreaterThanAny(Vector3.Abs(entry.Middle - middle), entry.Reach + reach)) continue;
            var collider = entry.Collider;
            if (!IsOn(layers, collider) || !collider.HasShape || !Shape.Touch(shape, collider.Shape)) continue;
            int place = found.Count;
            while (place > 0 && found[place - 1].Age > collider.Age) place--;
            found.Insert(place, collider);
        }
        return found.Count;
    }

    protected internal override void FixedStep() => triggers.Step();

    /// <summary>All entries that begin left of an end.</summary>
    ReadOnlySpan<Entry> UpTo(float end)
    {
        int from = 0, to = colliders.Count;
        while (from < to)
        {
            int middle = (from + to) / 2;
            if (entries[middle].Left <= end) from = middle + 1; else to = middle;
        }
        return entries.AsSpan(0, from);
    }

    static bool IsOn(int layers, Collider collider) => (layers >> collider.Node.Layer & 1) != 0;
}
