using System.Numerics;

namespace Engine;

/// <summary>What a camera draws first.</summary>
public enum Backdrop { Sky, Color, Nothing }

/// <summary>Which surfaces a camera counts instead of drawing them: those that pass the test of depth, or all.</summary>
public enum Overdraw { Off, Unhidden, All }

/// <summary>
/// Films the world the way its node looks, onto the screen or into a picture. Screen points are pixels, counted from the lower left.
/// While the interface covers the whole screen, cameras that film onto it rest by themselves.
/// </summary>
public sealed class Camera : Component
{
    const double RestingSeconds = 0.025; // 30 pictures a second where there are 60 frames, and one in each where there are 30

    PictureTarget? lastTarget;
    double lastFilmed = double.MinValue;

    /// <summary>Cameras with higher numbers draw over those with lower ones.</summary>
    public int Order { get; set { field = value; Drawing?.SortCameras(); } }

    /// <summary>The layers that it sees, a bit for each.</summary>
    public int LayerMask = Layers.Scene;

    /// <summary>The part of the screen that it fills: left, bottom, width and height from 0 to 1.</summary>
    public Vector4 Area = new(0, 0, 1, 1);

    /// <summary>How much it sees from bottom to top, in degrees.</summary>
    public float FieldOfView = 38;

    /// <summary>Above 0 it draws without perspective and sees this much from bottom to top, in units of the world.</summary>
    public float FlatHeight;

    /// <summary>The share of the picture that lies above what the settings frame, which fills the rest.</summary>
    [NotASetting] public float Headroom;

    /// <summary>For each of the 32 layers, how far ahead things on it are drawn; 0 is as far as it sees.</summary>
    [NotASetting] public float[]? LayerReach;

    public float Near = 0.1f, Far = 200;

    /// <summary>What it draws first; the color is used where that is a color, or where there is no sky.</summary>
    public Backdrop Backdrop;
    public Color Background = new(0.08f, 0.125f, 0.19f);

    public bool Mist = true, Shadows = true;

    /// <summary>For developers: shows on black how often each pixel is drawn.</summary>
    public Overdraw Overdraw;

    /// <summary>The width of the outlines, in pixels of a screen 720 high, but never thinner than a real one; 0 for none.</summary>
    public float Outline = 1.7f;

    /// <summary>
    /// Whether 30 pictures a second will do when drawing sparingly: for figures that mostly stand still inside a screen.
    /// </summary>
    public bool Unhurried;

    /// <summary>The picture that it films into instead of the screen.</summary>
    [NotASetting] public PictureTarget? Target { get; set { field = value; Drawing?.SortCameras(); } }

    /// <summary>A projection of one's own, in place of the one that the settings make.</summary>
    [NotASetting] public Matrix4x4? Lens;

    /// <summary>The size in pixels of what it draws.</summary>
    public Vector2 PixelSize => FullSize * new Vector2(Area.Z, Area.W);

    /// <summary>
    /// Where a point of the world is on the screen, and how far ahead of the camera, which is below 0 for what is behind it.
    /// </summary>
    public Vector3 ToScreen(Vector3 point)
    {
        var view = new CameraView(this);
        var clip = Vector4.Transform(new Vector4(point, 1), view.ToClip);
        var place = new Vector2(clip.X, clip.Y) / (MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W);
        return new((place * 0.5f + new Vector2(0.5f)) * PixelSize + Corner, Vector3.Dot(point - view.Eye, view.Forward));
    }

    /// <summary>The line into the world that is seen as one point of the screen: where it begins and its direction.</summary>
    public (Vector3 From, Vector3 Way) RayThrough(Vector2 screenPoint)
    {
        var view = new CameraView(this);
        var place = (screenPoint - Corner) / PixelSize * 2 - Vector2.One;
        Matrix4x4.Invert(view.ToClip, out var back);
        Vector3 Unproject(float depth)
        {
            var point = Vector4.Transform(new Vector4(place, depth, 1), back);
            return point.AsVector3() / point.W;
        }
        var from = Unproject(-1);
        return (from, Vector3.Normalize(Unproject(0.5f) - from));
    }

    /// <summary>Films once, now, and spares nothing; for cameras that are switched off and only wanted at times.</summary>
    public void FilmOnce() => World.Get<Drawing>().Film(this, World.Get<Drawing>().Quality with { Sparing = false });

    /// <summary>
    /// The same for one of the parts of a picture that is divided into so many rows and columns: a large one would hold up its frame.
    /// </summary>
    public void FilmPart(int part, int rows)
    {
        var (row, column) = Math.DivRem(part, rows);
        Area = new(new Vector2(column, row) / rows, 1f / rows, 1f / rows);
        var enlarged = Matrix4x4.CreateScale(rows, rows, 1);
        enlarged.Translation = new(rows - 1 - 2 * column, rows - 1 - 2 * row, 0);
        Lens = new CameraView(this).Lens * enlarged;
        FilmOnce();
        Area = new(0, 0, 1, 1);
        Lens = null;
    }

    protected internal override void OnEnable() => World.Get<Drawing>().Add(this);
    protected internal override void OnDisable() => World.Get<Drawing>().Remove(this);

    /// <summary>Whether it films in this frame; a new picture never waits.</summary>
    internal bool IsDue(bool sparing)
    {
        double now = World.Time.RealNow;
        if (Unhurried && sparing && Target == lastTarget && now - lastFilmed < RestingSeconds) return false;
        lastTarget = Target;
        lastFilmed = now;
        return true;
    }

    internal Vector2 FullSize => Target is { } target ? new(target.Width, target.Height) : World.Get<Drawing>().ScreenSize;

    internal Vector2 Corner => FullSize * new Vector2(Area.X, Area.Y);

    Drawing? Drawing => IsWorking ? World.Get<Drawing>() : null;
}

/// <summary>The matrices of a camera at one moment.</summary>
readonly struct CameraView
{
    public readonly Matrix4x4 Lens, ToClip, SkyToClip;
    public readonly Vector3 Eye, Forward, Right, Up;
    public readonly Vector2 PixelSize;

    /// <summary>World units that one pixel covers at a distance of 1, or at any distance without perspective.</summary>
    public readonly float PixelWorldSize;

    /// <param name="scale">How large it is filmed, as a share of its size on the screen.</param>
    public CameraView(Camera camera, float scale = 1)
    {
        var turn = camera.Node.WorldRotation;
        Eye = camera.Node.WorldPosition;
        PixelSize = Vector2.Max(camera.PixelSize * scale, Vector2.One);
        Right = Vector3.Transform(Vector3.UnitX, turn);
        Up = Vector3.Transform(Vector3.UnitY, turn);
        Forward = Vector3.Transform(Vector3.UnitZ, turn);
        var view = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(turn));
        float near = camera.Near, far = camera.Far, aspect = PixelSize.X / PixelSize.Y;
        var lens = new Matrix4x4();
        if (camera.FlatHeight > 0)
        {
            lens.M22 = 2 / camera.FlatHeight;
            lens.M33 = 2 / (far - near);
            lens.M43 = -(far + near) / (far - near);
            lens.M44 = 1;
        }
        else
        {
            lens.M22 = 1 / MathF.Tan(camera.FieldOfView * MathF.PI / 360);
            lens.M33 = (far + near) / (far - near);
            lens.M34 = 1;
            lens.M43 = -2 * far * near / (far - near);
        }
        lens.M22 *= 1 - camera.Headroom;
        lens.M32 = -camera.Headroom * lens.M34;
        lens.M42 = -camera.Headroom * lens.M44;
        lens.M11 = lens.M22 / aspect;
        Lens = camera.Lens ?? lens;
        PixelWorldSize = 2 / (Lens.M22 * PixelSize.Y);
        SkyToClip = view * Lens;
        ToClip = Matrix4x4.CreateTranslation(-Eye) * SkyToClip;
    }
}
