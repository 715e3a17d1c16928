using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// What the interface is drawn on. With a graphics card that is the window. The software driver fills upright rectangles three times as
/// fast where there is no depth buffer, so without a card it is a picture: the window's is copied there and back, which costs next to
/// nothing. What else that takes: textures as <see cref="TextureMemory"/> makes them, calls as <see cref="UiRun"/> parts them, and a
/// shader that does no more than it has to.
/// </summary>
sealed class UiSheet
{
    PictureTarget? picture;
    bool isBegun;

    /// <summary>Its size in pixels.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Which way y leads on it: -1 where the first row is the upper one.</summary>
    public float Up => picture is null ? 1 : -1;

    /// <summary>Takes on the window's size.</summary>
    public void Begin(int width, int height)
    {
        Size = new(width, height);
        isBegun = false;
        if (!Window.CanDraw) return;
        Rlgl.DrawRenderBatchActive(); // what the window library still holds back comes first
        if (GraphicsCard.IsThere) return;
        PictureTarget.Fit(ref picture, width, height);
    }

    /// <summary>
    /// Has what is drawn next come here, over what the window shows. That is copied no sooner than it is needed: the copy waits for all
    /// that is still being drawn, and meanwhile the interface can be gathered.
    /// </summary>
    public void Use()
    {
        if (picture is not null && !isBegun) PixelCopy.Mirrored(0, (int)Size.X, (int)Size.Y, picture.TargetId);
        isBegun = true;
        Rlgl.EnableFramebuffer(picture?.TargetId ?? 0);
        Rlgl.Viewport(0, 0, (int)Size.X, (int)Size.Y);
    }

    /// <summary>Leaves out what is drawn next outside of a part of it.</summary>
    public void Cut(in Bounds part)
    {
        Vector2 corner = Sharpness.Whole(part.Min), room = Sharpness.Whole(part.Max) - corner;
        float first = picture is null ? corner.Y : Size.Y - corner.Y - room.Y;
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)corner.X, (int)first, (int)room.X, (int)room.Y);
    }

    /// <summary>Shows it in the window.</summary>
    public void End()
    {
        if (picture is null || !isBegun) return;
        PixelCopy.Mirrored(picture.TargetId, (int)Size.X, (int)Size.Y, 0);
        Rlgl.DisableFramebuffer();
    }
}
