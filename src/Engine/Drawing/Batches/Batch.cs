namespace Engine;

/// <summary>All drawers that share mesh, material and manner, and so can be drawn together.</summary>
sealed class Batch(Mesh mesh, Material material, bool outline, bool castsShadow)
{
    public readonly Mesh Mesh = mesh;
    public readonly Material Material = material;
    public readonly bool Outline = outline, CastsShadow = castsShadow;
    public readonly List<MeshDrawer> Members = [];

    /// <summary>Whether a member has ever been restless; other batches needn't be gone through for each frame's shadows.</summary>
    public bool HadRestless;

    public bool IsSolid => Material.Blend == Blend.Solid;

    public void Add(MeshDrawer drawer)
    {
        drawer.Batch = this;
        drawer.BatchSlot = Members.Count;
        Members.Add(drawer);
        HadRestless |= drawer.IsRestless;
    }

    public void Remove(MeshDrawer drawer)
    {
        var last = Members[^1];
        Members[drawer.BatchSlot] = last;
        last.BatchSlot = drawer.BatchSlot;
        Members.RemoveAt(Members.Count - 1);
        drawer.Batch = null;
    }
}
