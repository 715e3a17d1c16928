using Raylib_cs;

namespace Engine;

/// <summary>
/// The depth buffer of all cameras that film into pictures. They do so one after the other, and each begins by clearing it; one for every
/// picture would take as much memory as the pictures themselves.
/// </summary>
static class SharedDepth
{
    static int width, height;
    static uint buffer, holder; // which takes the buffer along when it goes

    /// <summary>Grows whenever there is a new buffer, which has to be attached then.</summary>
    public static int Version { get; private set; }

    /// <summary>Makes it at least as large as a picture.</summary>
    public static void Fit(int pictureWidth, int pictureHeight)
    {
        if (pictureWidth <= width && pictureHeight <= height) return;
        if (holder != 0) Rlgl.UnloadFramebuffer(holder);
        width = Math.Max(width, pictureWidth);
        height = Math.Max(height, pictureHeight);
        buffer = Rlgl.LoadTextureDepth(width, height, true);
        holder = Rlgl.LoadFramebuffer();
        Attach(holder);
        Version++;
    }

    public static void Attach(uint target) => Attach(target, buffer);

    /// <summary>Frees a target that may have it, and that would take it along.</summary>
    public static void Free(uint target)
    {
        Attach(target, 0);
        Rlgl.UnloadFramebuffer(target);
    }

    static void Attach(uint target, uint depth) =>
        Rlgl.FramebufferAttach(target, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
}
