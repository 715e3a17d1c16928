namespace Engine;

/// <summary>The parts that clips move and how they rest. Copies of a figure share it, even of one copied in mid-stride.</summary>
public sealed class Skeleton
{
    readonly Dictionary<Clip, int[]> partsOf = [];

    internal List<string> Names { get; } = [];

    /// <summary>Each part's place, turn and size beside its parent while no clip plays.</summary>
    internal List<BonePose> Rest { get; } = [];

    /// <summary>Makes sure that it has all parts of a clip that the figure has.</summary>
    internal void Include(Clip clip, Node figure)
    {
        foreach (string part in clip.Parts)
        {
            if (Names.Contains(part) || figure.Find(part) is not { } node) continue;
            Names.Add(part);
            Rest.Add(new(node.Position, node.Rotation, node.Scale));
        }
    }

    /// <summary>For each of its parts, the place of that part in the clip, or -1.</summary>
    internal int[] PartsOf(Clip clip)
    {
        if (partsOf.TryGetValue(clip, out var known) && known.Length == Names.Count) return known;
        var parts = new int[Names.Count];
        for (int i = 0; i < parts.Length; i++)
        {
            parts[i] = -1;
            for (int part = 0; part < clip.Parts.Count; part++) if (clip.Parts[part] == Names[i]) parts[i] = part;
        }
        return partsOf[clip] = parts;
    }
}
