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
    static uint borrower; // the only target that has it: whoever kept it would keep it in memory once there is a larger one

    /// <summary>Gives it to a target until another asks for it, at least as large as the target's picture.</summary>
    public static void Lend(uint target, int pictureWidth, int pictureHeight)
    {
        bool isLargeEnough = pictureWidth <= width && pictureHeight <= height;
        if (borrower == target && isLargeEnough) return;
        TakeBack();
        if (!isLargeEnough) Grow(pictureWidth, pictureHeight);
        Attach(target, buffer);
        borrower = target;
    }

    /// <summary>Frees a target that may have it, and that would take it along.</summary>
    public static void Free(uint target)
    {
        if (borrower == target) TakeBack();
        Rlgl.UnloadFramebuffer(target);
    }

    static void Grow(int pictureWidth, int pictureHeight)
    {
        if (holder != 0) Rlgl.UnloadFramebuffer(holder);
        width = Math.Max(width, pictureWidth);
        height = Math.Max(height, pictureHeight);
        buffer = Rlgl.LoadTextureDepth(width, height, true);
        holder = Rlgl.LoadFramebuffer();
        Attach(holder, buffer);
    }

    static void TakeBack()
    {
        if (borrower != 0) Attach(borrower, 0);
        borrower = 0;
    }

    static void Attach(uint target, uint depth) =>
        Rlgl.FramebufferAttach(target, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
}
