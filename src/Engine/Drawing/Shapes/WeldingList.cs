namespace Engine;

/// <summary>
/// Meshes that are seen for the first time. Their plainer forms are made on several threads, or a team of new heroes would hold up a frame.
/// </summary>
sealed class WeldingList
{
    readonly List<(Mesh Mesh, bool IsHull)> waiting = [];

    public void AddHull(Mesh mesh) => Add(mesh, true);
    public void AddSeamless(Mesh mesh) => Add(mesh, false);

    public void WeldAll()
    {
        if (waiting.Count == 0) return;
        Parallel.ForEach(waiting, static one => _ = one.IsHull ? one.Mesh.Hull : one.Mesh.Seamless);
        waiting.Clear();
    }

    void Add(Mesh mesh, bool isHull)
    {
        if (mesh.Lacks(isHull) && !waiting.Contains((mesh, isHull))) waiting.Add((mesh, isHull));
    }
}
