using Raylib_cs;

namespace Engine;

/// <summary>Lets the shader in use paint every pixel of the view, at the farthest depth; its corners come from shared/screen.</summary>
static class WholeView
{
    static uint noCorners;

    public static void Draw()
    {
        if (noCorners == 0) noCorners = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(noCorners);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DrawVertexArray(0, 3);
    }
}
