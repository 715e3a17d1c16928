using System.Numerics;

namespace Engine;

/// <summary>The transparent things that one camera sees, from far to near; neighbours of one batch are drawn in one call.</summary>
sealed class SortedDraws
{
    public struct Entry
    {
        public Batch? Batch;
        public MeshDrawer? Drawer;
        public LiveShape? Live;
        public int FirstQuad, QuadCount;
        public bool Mirrored;
        public readonly Material Material => Batch?.Material ?? Live!.Material ?? Material.Light;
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

    public void Add(in Entry item, Vector3 place, in CameraView view)
    {
        if (Count == keys.Length)
        {
            Array.Resize(ref keys, Count * 2);
            Array.Resize(ref items, Count * 2);
        }
        float distance = MathF.Max(0, Vector3.Dot(place - view.Eye, view.Forward));
        keys[Count] = (ulong)(uint)(item.Material.Queue + 0x8000) << 32 | ~BitConverter.SingleToUInt32Bits(distance);
        items[Count++] = item;
    }

    public void Sort() => Array.Sort(keys, items, 0, Count);
}
