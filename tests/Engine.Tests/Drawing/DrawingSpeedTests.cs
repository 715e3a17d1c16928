/*
 * Measures what the engine adds to the cost of plain drawing: it must stay under 1.3 times the
 * time of bare calls and allocate nothing. Measure builds one crowd and lets both sides draw it in
 * turn, moving the limbs alike through Move. BareDrawing copies the engine's meshes, borrows its
 * shaders by name and repeats the shadow, lit and outline passes. Because those shaders keep the
 * frame's settings from the engine, the engine has to draw before the bare side does.
 */
using System.Diagnostics;
using System.Numerics;
using Raylib_cs;
using Xunit.Abstractions;

namespace Engine.Tests;

/// <summary>60 figures of 15 parts that all move, drawn by the engine and by bare calls of the window library with the same meshes and shaders.</summary>
public sealed class DrawingSpeedTests(ITestOutputHelper output)
{
    const int Figures = 60, Parts = 15, Frames = 8;

    [Fact]
    public void SixtyMovingFiguresCostLittleAndAllocateNothing()
    {
        var (engine, bare, allocated) = DrawnFrames.Run(Measure);
        output.WriteLine($"engine {engine:0.00} ms, bare {bare:0.00} ms a frame, ratio {engine / bare:0.00}, {allocated} bytes allocated");
        Assert.True(engine < bare * 1.3, $"the engine takes {engine:0.00} ms, bare drawing {bare:0.00} ms");
        Assert.Equal(0, allocated);
    }

    static (double Engine, double Bare, long Allocated) Measure()
    {
        using var world = new World();
        var (drawers, limbs) = Crowd();
        Window.Resize(64, 36);
        Window.BeginFrame();
        Window.EndFrame();
        var drawing = world.Get<Drawing>();
        using var bare = new BareDrawing(drawers);
        double engineTime = double.MaxValue, bareTime = double.MaxValue;
        long allocated = 0;
        for (int round = 0; round < 4; round++) // the best of several rounds, since other work disturbs them
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            // The engine's time includes the world's step, which the bare loop leaves out, so the
            // ratio charges the engine for both stepping and drawing.
            for (int frame = 0; frame < Frames; frame++)
            {
                Move(limbs, frame);
                world.Step(1 / 60f);
                Window.BeginFrame();
                drawing.Draw();
                Window.EndFrame();
            }
            engineTime = Math.Min(engineTime, Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames);
            // Each round overwrites the count, so the test judges the last round only, and what
            // the earlier ones allocate while things are first set up is forgiven.
            allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            start = Stopwatch.GetTimestamp();
            for (int frame = 0; frame < Frames; frame++)
            {
                Move(limbs, frame);
                Window.BeginFrame();
                bare.Draw();
                Window.EndFrame();
            }
            bareTime = Math.Min(bareTime, Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames);
        }
        return (engineTime, bareTime, allocated);
    }

    static (List<MeshDrawer>, Node[]) Crowd()
    {
        var eye = new Node("Camera") { Position = new(0, 9, -14) };
        eye.LookAt(new(0, 0, 2));
        eye.Add<Camera>();
        new Node("Sun") { Angles = new(50, 40, 0) }.Add<Sun>();
        var (drawers, limbs) = (new List<MeshDrawer>(), new List<Node>());
        for (int i = 0; i < Figures; i++)
        {
            var figure = new Node("Figure") { Position = new(i % 10 - 4.5f, 0, i / 10 * 1.5f) };
            for (int part = 0; part < Parts; part++)
            {
                var limb = new Node("Limb", figure) { Position = new(part % 3 * 0.2f - 0.2f, part * 0.12f, 0) };
                limbs.Add(limb);
                // Shape, size and profile depend on the part alone, so the same 15 recipes recur
                // in all 60 figures; only the low color changes, with the figure's column.
                drawers.Add(limb.Add<Part>(p =>
                {
                    p.Shape = part % 2 == 0 ? PartShape.Ball : PartShape.Turned;
                    (p.Size, p.Profile) = (new(0.2f + part * 0.01f), [new(0.1f + part * 0.005f, 0), new(0.12f, 0.1f), new(0.05f, 0.25f)]);
                    (p.Low, p.High) = (new(0.5f, 0.2f, 0.1f * (i % 10)), Color.White);
                }));
            }
        }
        return (drawers, [.. limbs]);
    }

    static void Move(Node[] limbs, int frame)
    {
        for (int i = 0; i < limbs.Length; i++) limbs[i].Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Sin(frame * 0.1f + i));
    }

    /// <summary>
    /// One DrawMesh call for each part and pass. Whatever the shaders need for the whole frame they still hold from the engine's drawing.
    /// </summary>
    sealed unsafe class BareDrawing : IDisposable
    {
        readonly List<MeshDrawer> drawers;
        /// <summary>
        /// Keyed by the engine's mesh, so drawers that share a mesh share one uploaded copy too.
        /// </summary>
        readonly Dictionary<Mesh, Raylib_cs.Mesh> meshes = [];
        readonly Raylib_cs.Material[] passes;
        /// <summary>
        /// The shadow pass needs depth only, so this framebuffer gets a depth texture and no color.
        /// </summary>
        readonly uint target = Rlgl.LoadFramebuffer(), depth = Rlgl.LoadTextureDepth(2048, 2048, false);

        public BareDrawing(List<MeshDrawer> drawers)
        {
            this.drawers = drawers;
            Rlgl.FramebufferAttach(target, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
            passes = [Pass("shadow"), Pass("lit"), Pass("outline")];
            foreach (var drawer in drawers) if (!meshes.ContainsKey(drawer.Mesh!)) meshes[drawer.Mesh!] = Copy(drawer.Mesh!);
        }

        static Raylib_cs.Material Pass(string name)
        {
            var material = Raylib.LoadMaterialDefault();
            int* places = (int*)Raylib.MemAlloc(32 * sizeof(int));
            // A place of -1 tells raylib that the shader lacks that uniform, so DrawMesh skips it
            // and leaves the values set by the engine alone.
            new Span<int>(places, 32).Fill(-1);
            material.Shader = new() { Id = Engine.Shader.Named(name)!.Id, Locs = places };
            return material;
        }

        static Raylib_cs.Mesh Copy(Mesh mesh)
        {
            // Three indices make a triangle, so 36 indices give 12 triangles.
            var copy = new Raylib_cs.Mesh(mesh.Corners.Length, mesh.Indices.Length / 3);
            copy.AllocVertices(); copy.AllocNormals(); copy.AllocColors(); copy.AllocTexCoords(); copy.AllocTangents(); copy.AllocIndices();
            for (int i = 0; i < mesh.Corners.Length; i++)
            {
                var corner = mesh.Corners[i];
                copy.VerticesAs<Vector3>()[i] = corner.Position;
                copy.NormalsAs<Vector3>()[i] = corner.Normal;
                copy.ColorsAs<uint>()[i] = corner.Color;
                copy.TexCoordsAs<Vector2>()[i] = corner.Uv;
                // The tangents carry Grow, padded with a zero to the four numbers that a raylib
                // tangent has.
                copy.TangentsAs<Vector4>()[i] = new(corner.Grow, 0);
            }
            mesh.Indices.CopyTo(copy.IndicesAs<ushort>());
            // Uploading comes last because it sends the arrays as they are now; false marks the
            // mesh as one that won't change.
            Raylib.UploadMesh(ref copy, false);
            return copy;
        }

        /// <summary>
        /// The shadow pass fills the depth texture first; then the window's own framebuffer and its
        /// 64 x 36 viewport come back for the other two. The outline pass culls front faces (0)
        /// instead of back faces (1), so only the far sides of the meshes are drawn. Culling and
        /// depth test are then reset, since the next engine frame follows with the same state.
        /// </summary>
        public void Draw()
        {
            Rlgl.EnableFramebuffer(target);
            Rlgl.Viewport(0, 0, 2048, 2048);
            Rlgl.EnableDepthTest();
            Rlgl.ClearScreenBuffers();
            DrawAll(passes[0]);
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, 64, 36);
            Rlgl.ClearScreenBuffers();
            DrawAll(passes[1]);
            Rlgl.SetCullFace(0);
            DrawAll(passes[2]);
            Rlgl.SetCullFace(1);
            Rlgl.DisableDepthTest();
        }

        /// <summary>
        /// Expects each drawer to be a Part, as Crowd makes them, because the cast would throw for
        /// another kind.
        /// </summary>
        void DrawAll(Raylib_cs.Material pass)
        {
            foreach (var drawer in drawers)
            {
                ref readonly var m = ref drawer.Node.WorldMatrix;
                var part = (Part)drawer;
                // Each vector holds one column of the matrix, so its dot product with (x, y, z, 1)
                // gives one world coordinate, and M41 to M43 supply the translation. The fourth
                // column isn't sent. As the placement travels this way, DrawMesh gets the
                // identity.
                Set(5, new(m.M11, m.M21, m.M31, m.M41));
                Set(6, new(m.M12, m.M22, m.M32, m.M42));
                Set(7, new(m.M13, m.M23, m.M33, m.M43));
                Set(8, new(part.Low.R, part.Low.G, part.Low.B, 1));
                Set(9, new(part.High.R, part.High.G, part.High.B, 1));
                Raylib.DrawMesh(meshes[drawer.Mesh!], pass, Matrix4x4.Identity);
            }
        }

        /// <summary>
        /// Sets the constant that a vertex attribute has wherever the mesh brings no array for it,
        /// so one value holds for the whole part.
        /// </summary>
        static void Set(int attribute, Vector4 value) => Rlgl.SetVertexAttributeDefault(attribute, &value, (int)ShaderAttributeDataType.Vec4, 4);

        public void Dispose()
        {
            foreach (var mesh in meshes.Values) Raylib.UnloadMesh(mesh);
            // rlgl deletes the attached depth texture along with the framebuffer, so it needs no
            // call of its own.
            Rlgl.UnloadFramebuffer(target);
        }
    }
}
