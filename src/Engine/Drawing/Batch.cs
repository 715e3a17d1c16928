using System.Numerics;

namespace Engine;

/// <summary>All drawers that share mesh, material and manner, and so can be drawn in one call.</summary>
sealed class Batch(Mesh mesh, Material material, bool outline, bool castsShadow)
{
    public readonly Mesh Mesh = mesh;
    public readonly Material Material = material;
    public readonly bool Outline = outline, CastsShadow = castsShadow;
    public readonly List<MeshDrawer> Members = [];

    /// <summary>Where its instances are in the buffer; mirrored ones come last, since their faces turn the other way.</summary>
    public int First, Count, Mirrored;

    public void Add(MeshDrawer drawer)
    {
        (drawer.Batch, drawer.BatchSlot) = (this, Members.Count);
        Members.Add(drawer);
    }

    public void Remove(MeshDrawer drawer)
    {
        var last = Members[^1];
        (Members[drawer.BatchSlot], last.BatchSlot) = (last, drawer.BatchSlot);
        Members.RemoveAt(Members.Count - 1);
        drawer.Batch = null;
    }

    /// <summary>Writes an instance for each member that can be seen.</summary>
    public void Fill(InstanceBuffer into, in Frustum frustum, int layers)
    {
        (First, Mirrored) = (into.Count, 0);
        foreach (var drawer in Members) if (Sees(drawer, frustum, layers, out bool mirrored)) { if (mirrored) Mirrored++; else Write(into, drawer); }
        if (Mirrored > 0) foreach (var drawer in Members) if (Sees(drawer, frustum, layers, out bool mirrored) && mirrored) Write(into, drawer);
        Count = into.Count - First;
    }

    public static void Write(InstanceBuffer into, MeshDrawer drawer)
    {
        ref var instance = ref into.Add();
        instance.SetPlace(drawer.Node.WorldMatrix);
        instance.Look = drawer.Look;
    }

    public bool Sees(MeshDrawer drawer, in Frustum frustum, int layers, out bool mirrored)
    {
        mirrored = false;
        if ((layers & 1 << drawer.Node.Layer) == 0 || drawer.Look.Low.A <= 0) return false;
        ref readonly var m = ref drawer.Node.WorldMatrix;
        Vector3 x = new(m.M11, m.M12, m.M13), y = new(m.M21, m.M22, m.M23), z = new(m.M31, m.M32, m.M33);
        mirrored = Vector3.Dot(Vector3.Cross(x, y), z) < 0;
        float scale = MathF.Sqrt(MathF.Max(x.LengthSquared(), MathF.Max(y.LengthSquared(), z.LengthSquared())));
        return frustum.Sees(Vector3.Transform(Mesh.Center, m), Mesh.Radius * scale);
    }
}
