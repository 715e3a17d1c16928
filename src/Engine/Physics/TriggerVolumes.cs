namespace Engine;

/// <summary>
/// Components with this interface hear what touches the trigger volumes on their own node, at each fixed step before
/// any component has its own. An end is also told, at once, when either side is switched off or destroyed.
/// </summary>
public interface ITouching
{
    /// <summary>Something has begun to touch the volume.</summary>
    void OnTouchBegin(Collider other) { }

    /// <summary>Something goes on touching the volume.</summary>
    void OnTouchStay(Collider other) { }

    /// <summary>Something touches the volume no more.</summary>
    void OnTouchEnd(Collider other) { }
}

/// <summary>Finds what touches the trigger volumes and tells the components on their nodes.</summary>
sealed class TriggerVolumes(Physics physics, List<Collider> colliders)
{
    enum Change { Begin, Stay, End }

    readonly List<(Collider Volume, Collider Other, Change Change)> news = [];
    readonly List<Collider> found = [];

    public void Step()
    {
        // Everything is looked at before anybody is told, since those who are told may move, end or add colliders.
        news.Clear();
        physics.Refresh();
        foreach (var volume in colliders) if (volume.IsTrigger || volume.Touching is { Count: > 0 }) Look(volume);
        foreach (var (volume, other, change) in news)
        {
            var touching = volume.Touching ??= [];
            if (!volume.IsWorking || !other.IsWorking || touching.Contains(other) == (change == Change.Begin))
                continue; // changed meanwhile
            if (change == Change.Begin) touching.Add(other);
            if (change == Change.End) touching.Remove(other);
            Tell(volume, other, change);
        }
        news.Clear(); // what has gone may leave the memory
        found.Clear();
    }

    /// <summary>Ends all touches of a collider that stops working.</summary>
    public void Forget(Collider gone)
    {
        while (gone.Touching is { Count: > 0 } touching)
        {
            var other = touching[^1];
            touching.RemoveAt(touching.Count - 1);
            Tell(gone, other, Change.End);
        }
        for (int i = colliders.Count - 1; i >= 0; i = Math.Min(i, colliders.Count) - 1)
            if (colliders[i].Touching is { } touching && touching.Remove(gone)) Tell(colliders[i], gone, Change.End);
    }

    void Look(Collider volume)
    {
        found.Clear();
        if (volume.IsTrigger && IsHeard(volume.Node)) physics.Overlap(volume.Shape, volume.Middle, volume.Reach, found);
        if (volume.Touching is { } touching)
            foreach (var other in touching) if (!found.Contains(other)) news.Add((volume, other, Change.End));
        foreach (var other in found)
            if (volume.Touching is { } known && known.Contains(other)) news.Add((volume, other, Change.Stay));
            else if (!ReferenceEquals(volume.Node, other.Node) && (other.Body is not { } body || body != volume.Body))
                news.Add((volume, other, Change.Begin));
    }

    static bool IsHeard(Node node)
    {
        for (int i = 0; i < node.Components.Count; i++) if (node.Components[i] is ITouching) return true;
        return false;
    }

    static void Tell(Collider volume, Collider other, Change change)
    {
        for (int i = 0; i < volume.Node.Components.Count; i++)
        {
            var component = volume.Node.Components[i];
            if (component is not ITouching hearer || component.IsDestroyed || !component.IsWorking && change != Change.End) continue;
            try
            {
                if (change == Change.Begin) hearer.OnTouchBegin(other);
                else if (change == Change.Stay) hearer.OnTouchStay(other);
                else hearer.OnTouchEnd(other);
            }
            catch (Exception fault) { Log.Exception($"[Physics] {component} failed on a touch of {other}", fault); }
        }
    }
}
