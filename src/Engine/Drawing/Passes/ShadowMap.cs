using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// The depth of the scene as the sun sees it, round what one camera looks at. When drawing sparingly, the shadows of what stands still
/// are kept in a second picture, and only figures and other restless things are drawn anew in every frame.
/// </summary>
sealed class ShadowMap
{
    const float CasterDistance = 40; // how far towards the sun things still throw shadows into the picture
    const int KeptStep = 64; // texels by which a kept picture follows the camera
    const int LeastKeptFrames = 5; // what moves slowly has its shadow moved no more often
    const float RestlessTexels = 4; // what has come this far meanwhile would be seen to jump
    const float TrimmingTexels = 3;
    const Manner Unimportant = Manner.Mirrored | Manner.Outlined | Manner.LitAtCorners;

    enum Casters { All, Still, Restless }

    readonly Shader? shader = Shader.Named("shadow");
    readonly InstanceBuffer instances = new();
    readonly SolidDraws draws = new();
    readonly WeldingList unwelded = new();
    readonly DepthPicture whole = new(), still = new();
    (Matrix4x4 ToClip, int Layers, int Size) keptView;
    int keptScene, keptFrame;

    /// <summary>From the world to the shadow picture, and the world size of one of its pixels.</summary>
    public Matrix4x4 ToClip { get; private set; }
    public float TexelSize { get; private set; }
    public uint Texture => whole.Texture;

    public void Paint(Drawing drawing, Quality quality, Camera camera, in CameraView view, SceneLight light)
    {
        int size = quality.ShadowSize;
        whole.Fit(size);
        var (middle, radius) = light.ShadowFocus is { } focus
            ? (focus.Node.WorldPosition, focus.Radius)
            : Covered(camera, view, light.Sun!.ShadowReach);
        Aim(light.Sun!, middle, radius, size, quality.Sparing ? KeptStep : 1);
        var viewpoint = new Viewpoint(ToClip, camera.LayerMask, quality.Sparing ? TexelSize * 1.6f : 0);
        Rlgl.Viewport(0, 0, size, size);
        Rlgl.DisableScissorTest();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableBackfaceCulling();
        if (!quality.Sparing)
        {
            whole.Clear();
            Paint(drawing, viewpoint, Casters.All);
            return;
        }
        KeepStill(drawing, viewpoint, (ToClip, camera.LayerMask, size));
        whole.CopyFrom(still);
        Paint(drawing, viewpoint, Casters.Restless);
    }

    void KeepStill(Drawing drawing, in Viewpoint viewpoint, (Matrix4x4 ToClip, int Layers, int Size) view)
    {
        int frame = drawing.World.Time.Frame;
        bool isSameView = view == keptView;
        if (isSameView && frame - keptFrame < LeastKeptFrames) return;
        int scene = SurveyStill(drawing);
        keptFrame = frame;
        if (isSameView && scene == keptScene) return;

        keptView = view;
        keptScene = scene;
        still.Fit(view.Size);
        still.Clear();
        Paint(drawing, viewpoint, Casters.Still);
    }

    /// <summary>Finds those that have become restless, and gives a number that changes whenever one of the others does.</summary>
    int SurveyStill(Drawing drawing)
    {
        int scene = 0;
        foreach (var batch in drawing.Batches)
        {
            if (!Casts(batch)) continue;
            foreach (var drawer in batch.Members)
            {
                if (drawer.IsRestless) continue;
                var place = drawer.Node.WorldPosition;
                drawer.NotePlace(place, RestlessTexels * TexelSize);
                batch.HadRestless |= drawer.IsRestless;
                scene += HashCode.Combine(batch, place, drawer.Node.WorldVersion, drawer.Node.Layer, drawer.Look.Low.A);
            }
        }
        return scene;
    }

    static bool Casts(Batch batch) => batch.CastsShadow && batch.IsSolid;

    bool IsAmong(Casters casters, MeshDrawer drawer) => casters switch
    {
        Casters.Still => !drawer.IsRestless,
        Casters.Restless => drawer.IsRestless && !(drawer.IsAnimated && IsTrimming(drawer)),
        _ => true,
    };

    /// <summary>Whether a part of a figure adds nothing to its shadow: it lies on another, and so has no outline, or it is tiny.</summary>
    bool IsTrimming(MeshDrawer drawer) => !drawer.Outline
        || drawer.Mesh!.Radius * drawer.Node.WorldMatrix.Y.AsVector3().Length() < TrimmingTexels * TexelSize * drawer.Coarseness;

    void Paint(Drawing drawing, in Viewpoint viewpoint, Casters casters)
    {
        instances.Clear();
        draws.Clear();
        foreach (var batch in drawing.Batches)
        {
            if (!Casts(batch) || casters == Casters.Restless && !batch.HadRestless) continue;
            foreach (var drawer in batch.Members)
                if (IsAmong(casters, drawer)) draws.Offer(drawer, viewpoint, Unimportant);
            draws.EndBatch(batch, viewpoint, instances);
        }
        instances.Send();
        foreach (ref readonly var run in draws.Runs) unwelded.AddHull(run.Mesh);
        unwelded.WeldAll();
        foreach (ref readonly var run in draws.Runs) run.Mesh.Hull.Prepare();
        PaintRuns(Manner.Usual);
        PaintRuns(Manner.Fading);
    }

    void PaintRuns(Manner manner)
    {
        Shader? used = null;
        foreach (ref readonly var run in draws.Runs)
        {
            if (run.Manner != manner) continue;
            if (used is null)
            {
                used = shader?.For(manner);
                if (used?.Use() != true) return;
                used.Set("camera", ToClip);
            }
            instances.Draw(run.Mesh.Hull, run.First, run.Count);
        }
    }

    // The covered ball keeps its size while the camera moves and steps by whole texels, so that edges of shadows don't swim.
    void Aim(Sun sun, Vector3 middle, float radius, int size, int texelsAStep)
    {
        var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(sun.Node.WorldRotation));
        TexelSize = radius * 2 / size;
        float step = TexelSize * texelsAStep;
        var center = Vector3.Round(Vector3.Transform(middle, turn) / step) * step;
        float near = center.Z - radius - CasterDistance, far = center.Z + radius;
        var lens = new Matrix4x4
        {
            M11 = 1 / radius, M22 = 1 / radius, M33 = 2 / (far - near), M43 = -(far + near) / (far - near), M44 = 1,
        };
        ToClip = turn * Matrix4x4.CreateTranslation(-center.X, -center.Y, 0) * lens;
    }

    /// <summary>The ball round what a camera sees within a reach.</summary>
    static (Vector3 Middle, float Radius) Covered(Camera camera, in CameraView view, float reach)
    {
        float aspect = view.PixelSize.X / view.PixelSize.Y;
        if (camera.FlatHeight > 0)
            return (view.Eye + view.Forward * reach / 2, MathF.Max(reach, camera.FlatHeight * MathF.Max(1, aspect)) / 2);
        float slope = MathF.Tan(camera.FieldOfView * MathF.PI / 360), square = slope * slope * (1 + aspect * aspect);
        if (square >= 1) return (view.Eye + view.Forward * reach, reach * MathF.Sqrt(square));
        float ahead = reach * (1 + square) / 2;
        return (view.Eye + view.Forward * ahead, ahead);
    }
}
