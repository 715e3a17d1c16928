using Raylib_cs;

namespace Engine;

/// <summary>
/// Lets the shader in use paint every pixel of the view, at the farthest depth. Its corners come from shared/screen, those of a grid
/// of cells from shared/grid.
/// </summary>
static class WholeView
{
    static uint noCorners;

    public static void Draw(int cells = 0)
    {
        if (noCorners == 0) noCorners = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(noCorners);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DrawVertexArray(0, cells == 0 ? 3 : cells * 6);
        Window.NoteCall(triangles: 0); // those of things are counted
    }
}
