using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Paints the sky behind all that is solid. Few pixels cost more, so when drawing sparingly it is kept in a picture of half the size,
/// of which one strip is renewed in each frame for as long as the camera doesn't turn.
/// </summary>
sealed class SkyPainter
{
    const int Strips = 8;
    const float PlainBelow = -0.25f; // as in the shader: ways that lead down more steeply meet nothing but the bottom's color

    readonly Shader? sky = Shader.Named("sky"), copy = Shader.Named("copy");
    PictureTarget? kept;
    (Matrix4x4 View, Vector2 Size, bool Flipped, float Touch, int Look) keptFor;
    int strip;

    /// <summary>In how many rows of a view, from its top, the sky is more than the plain color of its bottom.</summary>
    public static int RowsOf(in CameraView view)
    {
        const int Step = 8;
        Matrix4x4.Invert(view.SkyToClip, out var toSky);
        int height = (int)view.PixelSize.Y, rows = height;
        while (rows > 0 && IsPlain(1 - 2f * Math.Max(0, rows - Step) / height)) rows = Math.Max(0, rows - Step);
        return rows;

        bool IsPlain(float y) => Up(-1, y) < PlainBelow && Up(0, y) < PlainBelow && Up(1, y) < PlainBelow;
        float Up(float x, float y) => Vector3.Normalize(Vector4.Transform(new Vector4(x, y, 1, 1), toSky).AsVector3()).Y;
    }

    /// <summary>Brings the kept picture up to date; before the camera's own is begun.</summary>
    public void Keep(Sky look, in CameraView view, bool flipped, float touch, float time)
    {
        var wanted = (view.SkyToClip, view.PixelSize, flipped, touch, look.Fingerprint);
        PictureTarget.Fit(ref kept, (int)view.PixelSize.X / 2, (int)view.PixelSize.Y / 2);
        Rlgl.EnableFramebuffer(kept.TargetId);
        Rlgl.Viewport(0, 0, kept.Width, kept.Height);
        Rlgl.DisableDepthTest();
        if (wanted == keptFor)
        {
            int rows = kept.Height / Strips + 1;
            strip = (strip + 1) % Strips;
            int above = flipped ? strip * rows : kept.Height - (strip + 1) * rows;
            if (above > RowsOf(view) / 2) return;
            Rlgl.EnableScissorTest();
            Rlgl.Scissor(0, strip * rows, kept.Width, rows);
        }
        else Rlgl.DisableScissorTest();
        keptFor = wanted;
        Paint(look, view, flipped, touch, time);
    }

    public void PaintKept()
    {
        if (copy?.Use() != true) return;
        copy.Set("frame", kept!.Id, 2);
        WholeView.Draw();
    }

    public void Paint(Sky look, in CameraView view, bool flipped, float touch, float time)
    {
        if (sky?.Use() != true) return;
        Matrix4x4.Invert(view.SkyToClip, out var back);
        sky.Set("toSky", back);
        sky.Set("skyTop", SceneLight.Parts(look.Top));
        sky.Set("skyMiddle", SceneLight.Parts(look.Middle));
        sky.Set("skyBottom", SceneLight.Parts(look.Bottom));
        sky.Set("hillColor", SceneLight.Parts(look.Hills));
        sky.Set("discColor", SceneLight.Parts(look.Disc));
        sky.Set("discWay", Vector3.Transform(Vector3.UnitZ, Turn.FromAngles(new(-look.DiscAt.Y, look.DiscAt.X, 0))));
        sky.Set("skyNumbers", new Vector4(look.DiscSize * MathF.PI / 180, look.Halo, look.HillHeight, look.Stars));
        sky.Set("touch", touch);
        sky.Set("time", time);
        sky.Set("flip", flipped ? -1f : 1f);
        sky.Set("glowInAlpha", flipped ? 0f : 1f);
        WholeView.Draw();
    }
}
