using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Takes the squares of live shapes for one camera, and keeps them in the graphics memory until they are drawn.</summary>
public sealed class QuadWriter
{
    Corner[] corners = new Corner[4096];
    uint array, cornerBuffer, indexBuffer;
    int room;

    internal QuadWriter() { }

    ~QuadWriter()
    {
        GraphicsMemory.ReleaseArray(array);
        GraphicsMemory.ReleaseBuffer(cornerBuffer);
        GraphicsMemory.ReleaseBuffer(indexBuffer);
    }

    /// <summary>Where the camera is, and its right, upper and forward direction.</summary>
    public Vector3 Eye { get; private set; }
    public Vector3 Right { get; private set; }
    public Vector3 Up { get; private set; }
    public Vector3 Forward { get; private set; }

    /// <summary>How many squares there are so far.</summary>
    public int Count { get; private set; }

    /// <summary>Three numbers that the shader finds in <c>cornerGrow</c> of the squares added from now on.</summary>
    public Vector3 Mark { get; set; }

    /// <summary>
    /// Adds a square from four corners that run round it. The picture's part is left, top, right and bottom, from 0 to 1.
    /// </summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color color, Vector4 part) => Quad(a, b, c, d, color, color, part);

    /// <summary>Adds a square that changes its color from its first two corners to its last two.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color start, Color end, Vector4 part)
    {
        if (Count * 4 + 4 > corners.Length) Array.Resize(ref corners, corners.Length * 2);
        var four = corners.AsSpan(Count++ * 4, 4);
        var normal = -Forward;
        uint first = start.Pack(), last = end.Pack();
        four[0] = new(a, normal, Mark, first, new(part.X, 1 - part.W));
        four[1] = new(b, normal, Mark, first, new(part.Z, 1 - part.W));
        four[2] = new(c, normal, Mark, last, new(part.Z, 1 - part.Y));
        four[3] = new(d, normal, Mark, last, new(part.X, 1 - part.Y));
    }

    /// <summary>Adds a square that faces the camera, turned by some degrees.</summary>
    public void Sprite(Vector3 center, Vector2 size, float turn, Color color, Vector4 part)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        Vector3 x = (Right * cos + Up * sin) * (size.X / 2), y = (Up * cos - Right * sin) * (size.Y / 2);
        Quad(center - x - y, center + x - y, center + x + y, center - x + y, color, part);
    }

    internal void Begin(Vector3 eye, Vector3 right, Vector3 up, Vector3 forward)
    {
        Eye = eye;
        Right = right;
        Up = up;
        Forward = forward;
        Count = 0;
    }

    internal unsafe void Send()
    {
        if (Count == 0) return;
        fixed (Corner* data = corners)
        {
            if (corners.Length <= room)
            {
                Rlgl.UpdateVertexBuffer(cornerBuffer, data, Count * 4 * sizeof(Corner), 0);
                return;
            }
            if (array == 0)
            {
                array = Rlgl.LoadVertexArray();
                indexBuffer = 0;
            }
            else Rlgl.UnloadVertexBuffer(cornerBuffer);
            Rlgl.EnableVertexArray(array);
            room = corners.Length;
            cornerBuffer = Rlgl.LoadVertexBuffer(data, room * sizeof(Corner), true);
        }
        if (indexBuffer == 0) Rlgl.EnableVertexBufferElement(indexBuffer = QuadIndices.Load());
        InstanceBuffer.SetUpArray();
    }

    /// <summary>Draws a run of squares with the instance at some place of the buffer.</summary>
    internal void Draw(int first, int count, InstanceBuffer instances, int instance)
    {
        Rlgl.EnableVertexArray(array);
        for (; count > 0; first += QuadIndices.Most, count -= QuadIndices.Most)
        {
            Rlgl.EnableVertexBuffer(cornerBuffer);
            Mesh.SetCornerLayout(first * 4);
            instances.Draw(instance, 1, Math.Min(count, QuadIndices.Most) * 6);
        }
    }
}
