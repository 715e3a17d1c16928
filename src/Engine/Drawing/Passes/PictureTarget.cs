using System.Diagnostics.CodeAnalysis;
using Raylib_cs;

namespace Engine;

/// <summary>
/// A picture that a camera films into; materials and the interface use it like any other. It is drawn twice as large as
/// asked for, so that its edges come out smooth, and its colors are already multiplied by their opacity.
/// </summary>
public sealed class PictureTarget : Texture
{
    const int LeastFetched = 1 << 19; // pixels; it takes a moment to get so much memory

    uint target;
    PackedPixels? packed;
    PictureTarget? half;
    bool isHalfOutdated;
    Action? handOverMemory;

    /// <summary>Makes a clear picture of a size.</summary>
    public PictureTarget(int width, int height, int fineness = 2) : base(width * fineness, height * fineness)
    {
        int pixels = Width * Height;
        if (pixels >= LeastFetched) handOverMemory = NativeHeap.Fetch(pixels * 8 + (1 << 19)); // for its camera's depths too
    }

    /// <summary>
    /// Gives back its memory, of which there are megabytes: garbage is collected too seldom for that. Should it be filmed or shown again,
    /// it begins anew.
    /// </summary>
    public void Release()
    {
        packed?.PutAway();
        packed = null;
        Free();
    }

    /// <summary>
    /// Has it take a third of its memory until it is filmed or shown again; for pictures that aren't seen for a while. False if it does so
    /// already.
    /// </summary>
    public unsafe bool Rest()
    {
        packed?.PutAway();
        if (!IsSent) return false;
        packed = new(Rlgl.ReadTexturePixels(Id, Width, Height, PixelFormat.UncompressedR8G8B8A8), Width * Height * 4);
        Free();
        return true;
    }

    /// <summary>Whether it can be shown at once. If it rests, asking wakes it, which takes a few frames.</summary>
    public bool IsAwake => packed is null || packed.AreReady;

    /// <summary>Its pixels from the top row on: red, green, blue, opacity.</summary>
    public unsafe byte[] ReadPixels()
    {
        var data = Rlgl.ReadTexturePixels(Id, Width, Height, PixelFormat.UncompressedR8G8B8A8);
        var copy = new ReadOnlySpan<byte>(data, Width * Height * 4).ToArray();
        Raylib.MemFree(data);
        return copy;
    }

    /// <summary>Makes one of exactly this size, unless the one that is there has it.</summary>
    internal static void Fit([NotNull] ref PictureTarget? picture, int width, int height)
    {
        width = Math.Max(1, width);
        height = Math.Max(1, height);
        if (picture?.Width == width && picture.Height == height) return;
        picture?.Release(); // a window that is dragged larger has another size in each frame
        picture = new(width, height, fineness: 1);
    }

    /// <summary>The same at half the size, for where it is shown small: one look at it is as good as four at the whole.</summary>
    internal PictureTarget Half
    {
        get
        {
            if (half is not null && !isHalfOutdated) return half;
            isHalfOutdated = false;
            Fit(ref half, Width / 2, Height / 2);
            PixelCopy.Shrunk(this, half);
            half.isHalfOutdated = true; // the smaller ones follow
            return half;
        }
    }

    /// <summary>The same half as large, for whoever has no use for more of it.</summary>
    public PictureTarget TakeHalf()
    {
        var taken = Half;
        half = null;
        Release();
        return taken;
    }

    internal uint TargetId { get { _ = Id; return target; } }

    /// <summary>Gives the same to a camera that begins to film, which needs a depth buffer.</summary>
    internal uint BeginFilm()
    {
        isHalfOutdated = true;
        uint filmed = TargetId;
        SharedDepth.Lend(filmed, Width, Height);
        return filmed;
    }

    private protected override unsafe uint Create()
    {
        uint picture = 0;
        HandOverMemory();
        if (packed is null) Load(0);
        else packed.Take(Load);
        packed = null;
        SetUp(picture, smooth: true, repeat: false);
        target = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(target, picture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!Rlgl.FramebufferComplete(target)) Log.Error($"[Drawing] A picture target of {Width} x {Height} can't be made");
        return picture;

        void Load(nint pixels) => picture = TextureMemory.Load((void*)pixels, Width, Height);
    }

    void HandOverMemory()
    {
        handOverMemory?.Invoke();
        handOverMemory = null;
    }

    private protected override void Free()
    {
        HandOverMemory();
        GraphicsMemory.ReleaseFilmed(target);
        target = 0;
        half?.Free();
        half = null;
        base.Free();
    }
}
