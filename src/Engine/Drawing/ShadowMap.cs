using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>The depth of the scene as the sun sees it, round what one camera looks at.</summary>
sealed class ShadowMap
{
    const float CasterDistance = 40; // how far towards the sun things still throw shadows into the picture
    readonly Shader? shader = Shader.Named("shadow");
    readonly InstanceBuffer instances = new();
    uint target, depth;
    int size;

    /// <summary>From the world to the shadow picture, and the world size of one of its pixels.</summary>
    public Matrix4x4 ToClip { get; private set; }
    public float TexelSize { get; private set; }
    public uint Texture => depth;

    public void Paint(Drawing drawing, Camera camera, in CameraView view, Sun sun)
    {
        if (size != drawing.Quality.ShadowSize) Create(drawing.Quality.ShadowSize);
        Aim(camera, view, sun);
        if (shader?.Use() != true) return;

        var frustum = new Frustum(ToClip);
        instances.Clear();
        foreach (var batch in drawing.Batches) if (batch.CastsShadow && batch.Material.Blend == Blend.Solid) batch.Fill(instances, frustum, camera.LayerMask); else batch.Count = 0;
        instances.Send();

        Rlgl.EnableFramebuffer(target);
        Rlgl.Viewport(0, 0, size, size);
        Rlgl.DisableScissorTest();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableBackfaceCulling();
        shader.Set("camera", ToClip);
        foreach (var batch in drawing.Batches)
        {
            if (batch.Count == 0) continue;
            batch.Mesh.Use();
            instances.Draw(batch.First, batch.Count, batch.Mesh.Indices.Length);
        }
    }

    // The covered ball keeps its size while the camera moves and steps by whole texels, so that edges of shadows don't swim.
    void Aim(Camera camera, in CameraView view, Sun sun)
    {
        float reach = sun.ShadowReach, aspect = view.PixelSize.X / view.PixelSize.Y, ahead, radius;
        if (camera.FlatHeight > 0) (ahead, radius) = (reach / 2, MathF.Max(reach, camera.FlatHeight * MathF.Max(1, aspect)) / 2);
        else
        {
            float slope = MathF.Tan(camera.FieldOfView * MathF.PI / 360), square = slope * slope * (1 + aspect * aspect);
            ahead = square >= 1 ? reach : reach * (1 + square) / 2;
            radius = square >= 1 ? reach * MathF.Sqrt(square) : ahead;
        }
        var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(sun.Node.WorldRotation));
        var center = Vector3.Transform(view.Eye + view.Forward * ahead, turn);
        TexelSize = radius * 2 / size;
        center.X = MathF.Floor(center.X / TexelSize) * TexelSize;
        center.Y = MathF.Floor(center.Y / TexelSize) * TexelSize;
        float near = center.Z - radius - CasterDistance, far = center.Z + radius;
        var lens = new Matrix4x4 { M11 = 1 / radius, M22 = 1 / radius, M33 = 2 / (far - near), M43 = -(far + near) / (far - near), M44 = 1 };
        ToClip = turn * Matrix4x4.CreateTranslation(-center.X, -center.Y, 0) * lens;
    }

    void Create(int newSize)
    {
        if (target != 0) Rlgl.UnloadFramebuffer(target); // takes the depth picture along
        size = newSize;
        target = Rlgl.LoadFramebuffer();
        depth = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.FramebufferAttach(target, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }
}
