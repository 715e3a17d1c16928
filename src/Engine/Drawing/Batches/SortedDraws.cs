using System.Numerics;

namespace Engine;

/// <summary>The transparent things that one camera sees, from far to near; like neighbours are drawn in one call.</summary>
sealed class SortedDraws
{
    /// <summary>A drawer with its mesh, or a live shape with its squares.</summary>
    public struct Entry
    {
        public Material Material;
        public Shader? Shader;
        public MeshDrawer? Drawer;
        public Mesh? Mesh;
        public bool Mirrored;
        public LiveShape? Live;
        public int FirstQuad, QuadCount;

        public readonly bool IsLike(in Entry other) =>
            Material == other.Material && Shader == other.Shader && Mesh == other.Mesh && Mirrored == other.Mirrored;
    }

    ulong[] keys = new ulong[256];
    Entry[] items = new Entry[256];

    public int Count { get; private set; }

    public ref Entry this[int i] => ref items[i];

    public void Clear()
    {
        Array.Clear(items, 0, Count); // or destroyed things would be kept
        Count = 0;
    }

    public void Add(MeshDrawer drawer, in Sighting seen, in CameraView view)
    {
        var material = drawer.Batch!.Material;
        var entry = new Entry { Material = material, Shader = material.Shader?.For(seen.Manner), Drawer = drawer, Mesh = seen.Mesh };
        Add(entry with { Mirrored = (seen.Manner & Manner.Mirrored) != 0 }, seen.Center, view);
    }

    public void Add(LiveShape live, in CameraView view) =>
        Add(new Entry { Material = live.DrawnMaterial, Shader = live.Shader, Live = live }, live.Center, view);

    public void Sort() => Array.Sort(keys, items, 0, Count);

    /// <summary>How many are like the one at a place, itself included, and how many squares they have together.</summary>
    public int RunFrom(int first, out int quads)
    {
        int end = first;
        for (quads = 0; end < Count && items[end].IsLike(items[first]); end++) quads += items[end].QuadCount;
        return end - first;
    }

    void Add(in Entry item, Vector3 place, in CameraView view)
    {
        if (Count == keys.Length)
        {
            Array.Resize(ref keys, Count * 2);
            Array.Resize(ref items, Count * 2);
        }
        float distance = MathF.Max(0, Vector3.Dot(place - view.Eye, view.Forward));
        ulong queue = (ulong)(Math.Clamp(item.Material.Queue, short.MinValue, short.MaxValue) - short.MinValue);
        ulong nearness = ~BitConverter.SingleToUInt32Bits(distance);
        keys[Count] = queue << 48 | nearness << 16 | (ushort)Count; // by its number as well, or what lies at one place would flicker
        items[Count++] = item;
    }
}
