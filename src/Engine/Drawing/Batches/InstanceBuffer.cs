using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>What sets one drawing of a mesh apart from the next: its place and its colors.</summary>
[StructLayout(LayoutKind.Sequential)]
struct Instance
{
    public Vector4 X, Y, Z;
    public InstanceLook Look;

    public void SetPlace(in Matrix4x4 world)
    {
        X = new(world.M11, world.M21, world.M31, world.M41);
        Y = new(world.M12, world.M22, world.M32, world.M42);
        Z = new(world.M13, world.M23, world.M33, world.M43);
    }
}

/// <summary>The colors at the foot and at the top, and how much it glows and shines.</summary>
[StructLayout(LayoutKind.Sequential)]
struct InstanceLook
{
    public Color Low, High;
    public Vector2 Finish;
}

/// <summary>The instances of one pass, sent to the graphics memory in one go.</summary>
sealed class InstanceBuffer
{
    const int FirstAttribute = 5;
    static readonly int size = Unsafe.SizeOf<Instance>();
    Instance[] instances = new Instance[1024];
    uint buffer;
    int room;

    ~InstanceBuffer() => GraphicsMemory.ReleaseBuffer(buffer);

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    public void Add(MeshDrawer drawer) => Add(drawer.Node.WorldMatrix, drawer.Look);

    /// <summary>Adds one for corners that are in the world's space already.</summary>
    public void AddPlain(Color tint) => Add(Matrix4x4.Identity, new() { Low = tint, High = tint });

    public unsafe void Send()
    {
        if (Count == 0) return;
        fixed (Instance* data = instances)
        {
            if (Count > room)
            {
                if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
                room = instances.Length;
                buffer = Rlgl.LoadVertexBuffer(data, room * size, true);
            }
            else Rlgl.UpdateVertexBuffer(buffer, data, Count * size, 0);
        }
    }

    /// <summary>Draws a mesh once for each of a run of instances.</summary>
    public void Draw(Mesh mesh, int first, int count)
    {
        mesh.Use();
        Draw(first, count, mesh.IndexCount);
    }

    /// <summary>The same with the vertex array that is in use.</summary>
    public unsafe void Draw(int first, int count, int indices)
    {
        Rlgl.EnableVertexBuffer(buffer);
        int start = first * size;
        for (uint i = 0; i < 5; i++) Rlgl.SetVertexAttribute(FirstAttribute + i, 4, Rlgl.FLOAT, false, size, start + (int)i * 16);
        Rlgl.SetVertexAttribute(FirstAttribute + 5, 2, Rlgl.FLOAT, false, size, start + 80);
        Rlgl.DrawVertexArrayElementsInstanced(0, indices, null, count);
        Window.NoteCall(indices / 3 * count);
    }

    /// <summary>Tells the vertex array in use that some of its attributes come once an instance.</summary>
    public static void SetUpArray()
    {
        for (uint i = FirstAttribute; i < FirstAttribute + 6; i++)
        {
            Rlgl.EnableVertexAttribute(i);
            Rlgl.SetVertexAttributeDivisor(i, 1);
        }
        if (!GraphicsCard.IsThere) WearIn();
    }

    /// <summary>
    /// The software driver reads an array that has been described anew between a few draws in another way, for which it compiles each
    /// shader again. All of these come to that, so drawing nothing a few times has it begin there.
    /// </summary>
    static unsafe void WearIn()
    {
        const int Times = 10; // 4 are too few
        for (int i = 0; i < Times; i++)
        {
            Rlgl.SetVertexAttribute(FirstAttribute, 4, Rlgl.FLOAT, false, size, i % 2 * 16);
            Rlgl.DrawVertexArrayElementsInstanced(0, 0, null, 1);
        }
    }

    void Add(in Matrix4x4 place, in InstanceLook look)
    {
        if (Count == instances.Length) Array.Resize(ref instances, Count * 2);
        ref var instance = ref instances[Count++];
        instance.SetPlace(place);
        instance.Look = look;
    }
}
