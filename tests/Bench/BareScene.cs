using System.Numerics;
using Raylib_cs;

namespace Bench;

/// <summary>
/// A picture by the library's own calls and shader: some number of triangles in layers, each as large as the window, and a rectangle over
/// all of it, as the interface is.
/// </summary>
sealed class BareScene : IDisposable
{
    const int Layers = 3;
    readonly Mesh layer;
    readonly Material material = Raylib.LoadMaterialDefault();
    readonly Camera3D camera = new(new(0, 100, 0), default, -Vector3.UnitZ, 9, CameraProjection.Orthographic);

    public BareScene(int triangles)
    {
        int side = (int)MathF.Sqrt(triangles / 2f / Layers) + 1;
        layer = Raylib.GenMeshPlane(16, 9, side, side);
    }

    public void Draw()
    {
        Raylib.ClearBackground(Color.DarkBlue);
        Raylib.BeginMode3D(camera);
        for (int i = 0; i < Layers; i++) Raylib.DrawMesh(layer, material, Matrix4x4.Identity);
        Raylib.EndMode3D();
        Raylib.DrawRectangleGradientV(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight(), Color.Blank, Color.Orange);
    }

    public void Dispose()
    {
        Raylib.UnloadMesh(layer);
        Raylib.UnloadMaterial(material);
    }
}
