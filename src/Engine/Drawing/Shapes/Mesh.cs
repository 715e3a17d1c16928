using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// One corner of a mesh. Where an instance has two colors, <c>Uv.Y</c> leads from the lower to the upper one.
/// <c>Grow</c> is the way in which the outline grows: like the normal, but shared by all corners at one place.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Corner(Vector3 Position, Vector3 Normal, Vector3 Grow, uint Color, Vector2 Uv);

/// <summary>
/// Triangles to be drawn in 3D. Seen from outside, the corners of a triangle run counterclockwise.
/// It is sent to the graphics memory when it is first drawn and after each change.
/// </summary>
public sealed partial class Mesh
{
    static uint array; // of all: the software driver takes 3 KB for each, as much as for the corners of a small mesh

    Corner[] corners = [];
    ushort[] indices = [];
    uint cornerBuffer, indexBuffer;
    int cornerRoom, indexRoom;
    bool changed = true;
    Mesh? coarser;

    public Mesh(Corner[] corners, ushort[] indices) => Change(corners, indices);

    ~Mesh()
    {
        GraphicsMemory.ReleaseBuffer(cornerBuffer);
        GraphicsMemory.ReleaseBuffer(indexBuffer);
    }

    /// <summary>The middle of the ball that holds it.</summary>
    public Vector3 Center { get; private set; }

    /// <summary>The radius of the ball that holds it.</summary>
    public float Radius { get; private set; }

    /// <summary>The longest side of any of its triangles.</summary>
    public float LongestEdge { get; private set; }

    /// <summary>Makes one of the same shape with fewer corners, whose surface strays from the true one by no more than the error.</summary>
    internal (Func<Mesh> Make, float Error)? Coarser { get; set; }

    public ReadOnlySpan<Corner> Corners => corners;

    public ReadOnlySpan<ushort> Indices => indices;

    /// <summary>How many indices are drawn, also once only the graphics memory has them.</summary>
    internal int IndexCount { get; private set; }

    /// <summary>Gives it another shape; it keeps the arrays, so change them only to call this again.</summary>
    public void Change(Corner[] corners, ushort[] indices)
    {
        isReshaped = this.corners.Length > 0;
        hull = null;
        seamless = null;
        this.corners = corners;
        this.indices = indices;
        IndexCount = indices.Length;
        changed = true;
        if (corners.Length == 0) return;
        Vector3 min = corners[0].Position, max = min;
        foreach (ref readonly var corner in corners.AsSpan())
        {
            min = Vector3.Min(min, corner.Position);
            max = Vector3.Max(max, corner.Position);
        }
        Center = (min + max) / 2;
        float square = 0;
        foreach (ref readonly var corner in corners.AsSpan()) square = MathF.Max(square, Vector3.DistanceSquared(corner.Position, Center));
        Radius = MathF.Sqrt(square);
        LongestEdge = MeasureEdges();
    }

    /// <summary>The form with the fewest corners that strays no further from the true shape than this.</summary>
    internal Mesh CoarsestWithin(float error)
    {
        var mesh = this;
        while (mesh.Coarser is { } next && next.Error <= error) mesh = mesh.coarser ??= next.Make();
        return mesh;
    }

    /// <summary>Makes all coarser forms now, on a thread that has time for it.</summary>
    internal void MakeCoarser() => CoarsestWithin(float.PositiveInfinity);

    /// <summary>
    /// Sends it to the graphics memory if it isn't there yet. Whoever draws many does so for all of them first: a driver that draws on a
    /// thread of its own has to end that before it takes in a mesh.
    /// </summary>
    internal void Prepare()
    {
        if (!changed) return;
        Send();
        if (isWelded)
        {
            corners = [];
            indices = [];
        }
    }

    /// <summary>Makes it the mesh that is drawn next.</summary>
    internal void Use()
    {
        Prepare();
        bool isFirst = array == 0;
        if (isFirst) array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(cornerBuffer);
        SetCornerLayout(0);
        Rlgl.EnableVertexBufferElement(indexBuffer);
        if (isFirst) InstanceBuffer.SetUpArray();
    }

    float MeasureEdges()
    {
        float square = 0;
        for (int i = 0; i < indices.Length; i++)
        {
            int next = i % 3 == 2 ? i - 2 : i + 1;
            square = MathF.Max(square, Vector3.DistanceSquared(corners[indices[i]].Position, corners[indices[next]].Position));
        }
        return MathF.Sqrt(square);
    }

    unsafe void Send()
    {
        changed = false;
        fixed (Corner* cornerData = corners)
        fixed (ushort* indexData = indices)
        {
            if (corners.Length <= cornerRoom && indices.Length <= indexRoom)
            {
                Rlgl.UpdateVertexBuffer(cornerBuffer, cornerData, corners.Length * sizeof(Corner), 0);
                Rlgl.UpdateVertexBuffer(indexBuffer, indexData, indices.Length * sizeof(ushort), 0);
                return;
            }
            GraphicsMemory.ReleaseBuffer(cornerBuffer);
            GraphicsMemory.ReleaseBuffer(indexBuffer);
            cornerRoom = corners.Length;
            indexRoom = indices.Length;
            cornerBuffer = Rlgl.LoadVertexBuffer(cornerData, cornerRoom * sizeof(Corner), true);
            indexBuffer = Rlgl.LoadVertexBuffer(indexData, indexRoom * sizeof(ushort), true); // as indices they would belong to an array
        }
    }

    /// <summary>
    /// Describes the bound buffer of corners to the bound array, from some corner on.
    /// The numbers are those of the window library's own meshes.
    /// </summary>
    internal static void SetCornerLayout(int first)
    {
        int size = Unsafe.SizeOf<Corner>(), start = first * size;
        Attribute(0, 3, Rlgl.FLOAT, start, size);
        Attribute(1, 2, Rlgl.FLOAT, start + 40, size);
        Attribute(2, 3, Rlgl.FLOAT, start + 12, size);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, start + 36, size);
        Attribute(4, 3, Rlgl.FLOAT, start + 24, size);
    }

    static void Attribute(uint index, int parts, int type, int offset, int size)
    {
        Rlgl.EnableVertexAttribute(index);
        Rlgl.SetVertexAttribute(index, parts, type, type == Rlgl.UNSIGNED_BYTE, size, offset);
    }
}
