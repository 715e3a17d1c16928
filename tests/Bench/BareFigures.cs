/*
 * Draws the given drawers with direct raylib calls, from copies of their meshes that the
 * constructor uploads. Each Draw goes over all drawers three times: first into a depth-only
 * target, then twice onto the screen, for the lit pass and the outline, and adds the trails last.
 * Pose and colours travel as constant vertex attributes set just before each call. Construction,
 * drawing and disposal all need the graphics context.
 */
using System.Numerics;
using Engine;
using Raylib_cs;
using Material = Raylib_cs.Material;
using Mesh = Engine.Mesh;
using Shader = Engine.Shader;

namespace Bench;

/// <summary>
/// One DrawMesh call for each part and pass, and a strip for each trail, with the engine's meshes, shaders and poses. Whatever the
/// shaders need for the whole frame they still hold from the engine's drawing.
/// </summary>
sealed unsafe class BareFigures : IDisposable
{
    public const int ShadowSize = 256;
    const int TrailPoints = 24;
    readonly List<MeshDrawer> drawers;
    readonly Dictionary<Mesh, Raylib_cs.Mesh> meshes = [];
    readonly Material[] passes;
    readonly Vector3[] trail = new Vector3[TrailPoints * 2];
    readonly uint target = Rlgl.LoadFramebuffer(), depth = Rlgl.LoadTextureDepth(ShadowSize, ShadowSize, false);

    public BareFigures(List<MeshDrawer> drawers)
    {
        this.drawers = drawers;
        Rlgl.FramebufferAttach(target, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        passes = [Pass("shadow"), Pass("lit"), Pass("outline")];
        // Drawers that share a mesh share one uploaded copy.
        foreach (var drawer in drawers) if (!meshes.ContainsKey(drawer.Mesh!)) meshes[drawer.Mesh!] = Copy(drawer.Mesh!);
    }

    static Material Pass(string name)
    {
        var material = Raylib.LoadMaterialDefault();
        int* places = (int*)Raylib.MemAlloc(32 * sizeof(int));
        // At -1 DrawMesh finds no uniform to set, so the values that the engine left in the shader
        // stay.
        new Span<int>(places, 32).Fill(-1);
        material.Shader = new() { Id = Shader.Named(name)!.Id, Locs = places };
        return material;
    }

    static Raylib_cs.Mesh Copy(Mesh mesh)
    {
        var copy = new Raylib_cs.Mesh(mesh.Corners.Length, mesh.Indices.Length / 3);
        copy.AllocVertices(); copy.AllocNormals(); copy.AllocColors(); copy.AllocTexCoords(); copy.AllocTangents(); copy.AllocIndices();
        for (int i = 0; i < mesh.Corners.Length; i++)
        {
            var corner = mesh.Corners[i];
            copy.VerticesAs<Vector3>()[i] = corner.Position;
            copy.NormalsAs<Vector3>()[i] = corner.Normal;
            copy.ColorsAs<uint>()[i] = corner.Color;
            copy.TexCoordsAs<Vector2>()[i] = corner.Uv;
            // The tangents carry Grow, with 0 as the fourth number.
            copy.TangentsAs<Vector4>()[i] = new(corner.Grow, 0);
        }
        mesh.Indices.CopyTo(copy.IndicesAs<ushort>());
        Raylib.UploadMesh(ref copy, false);
        return copy;
    }

    public void Draw()
    {
        Rlgl.EnableFramebuffer(target);
        Rlgl.Viewport(0, 0, ShadowSize, ShadowSize);
        Rlgl.EnableDepthTest();
        Rlgl.ClearScreenBuffers();
        DrawAll(passes[0]);
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, WindowSize.TinyWidth, WindowSize.TinyHeight);
        Rlgl.ClearScreenBuffers();
        DrawAll(passes[1]);
        // 0 culls front faces, so the outline pass draws only back faces; 1 afterwards culls back
        // faces again.
        Rlgl.SetCullFace(0);
        DrawAll(passes[2]);
        Rlgl.SetCullFace(1);
        foreach (var drawer in drawers) if (drawer.Get<Trail>() is not null) DrawTrail(drawer.Node.WorldPosition);
        // The strips wait in raylib's batch and must be drawn while the depth test is still on.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
    }

    void DrawAll(Material pass)
    {
        foreach (var drawer in drawers)
        {
            ref readonly var m = ref drawer.Node.WorldMatrix;
            var part = (Part)drawer;
            // Each attribute takes a column of the matrix, whose translation is in its fourth row:
            // a shift by 3 along x makes M41, the last number of attribute 5, 3.
            Set(5, new(m.M11, m.M21, m.M31, m.M41));
            Set(6, new(m.M12, m.M22, m.M32, m.M42));
            Set(7, new(m.M13, m.M23, m.M33, m.M43));
            Set(8, new(part.Low.R, part.Low.G, part.Low.B, 1));
            Set(9, new(part.High.R, part.High.G, part.High.B, 1));
            // Identity, since attributes 5 to 7 already hold the pose.
            Raylib.DrawMesh(meshes[drawer.Mesh!], pass, Matrix4x4.Identity);
        }
    }

    void DrawTrail(Vector3 from)
    {
        // Points alternate between heights 0 and 1 while x grows: point 3 lies at (0.15, 1, 0)
        // from the start.
        for (int i = 0; i < trail.Length; i++) trail[i] = from + new Vector3(i * 0.05f, i % 2, 0);
        fixed (Vector3* points = trail) Raylib.DrawTriangleStrip3D(points, trail.Length, Raylib_cs.Color.White);
    }

    static void Set(int attribute, Vector4 value) =>
        Rlgl.SetVertexAttributeDefault(attribute, &value, (int)ShaderAttributeDataType.Vec4, 4);

    public void Dispose()
    {
        foreach (var mesh in meshes.Values) Raylib.UnloadMesh(mesh);
        // This also deletes the attached depth texture.
        Rlgl.UnloadFramebuffer(target);
    }
}
