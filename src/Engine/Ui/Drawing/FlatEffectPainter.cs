/*
 * Turns live shapes into squares and draws them onto an interface sheet in two steps that share
 * state. Build gathers the squares of the shapes in sight into one buffer and notes which run
 * belongs to which shape; Paint then sends that buffer once and draws run by run, in list order.
 * Paint therefore relies on the latest Build.
 */
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Draws live shapes flat into the interface, as seen straight from the front and without any light or mist.</summary>
sealed class FlatEffectPainter
{
    static readonly Vector3 eye = new(0, 0, -1e5f);

    readonly QuadWriter quads = new();
    readonly InstanceBuffer instances = new();
    readonly List<(LiveShape Shape, int First, int Count)> built = [];

    /// <summary>Asks the shapes for their squares; false if there are none.</summary>
    public bool Build(List<LiveShape> shapes, in UiBrush brush)
    {
        built.Clear();
        quads.Begin(eye, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        foreach (var shape in shapes)
        {
            if (!IsSeen(shape, brush)) continue;
            int first = quads.Count;
            shape.Build(quads);
            // A shape that adds 6 squares after 10 others is kept as (shape, 10, 6); one that adds
            // none costs no draw.
            if (quads.Count > first) built.Add((shape, first, quads.Count - first));
        }
        return built.Count > 0;
    }

    /// <summary>Draws what was built onto a sheet.</summary>
    public void Paint(in UiBrush brush, Color tint, UiSheet sheet, float time)
    {
        instances.Clear();
        instances.AddPlain(tint.Shade(brush.Shade).WithAlpha(tint.A * brush.Opacity));
        instances.Send();
        quads.Send();

        var size = sheet.Size;
        // Pixels become -1 to 1: on a sheet 800 wide, x = 600 gives 600 * 2 / 800 - 1 = 0.5.
        var toClip = new Matrix4x4(brush.ToScreen * Matrix3x2.CreateScale(2 / size.X, 2 / size.Y) * Matrix3x2.CreateTranslation(-1, -1));
        toClip.M33 = 0; // all at one depth
        toClip *= Matrix4x4.CreateScale(1, sheet.Up, 1);
        sheet.Use();
        sheet.Cut(brush.Clip);
        Rlgl.DisableBackfaceCulling();
        foreach (var (shape, first, count) in built)
        {
            Blending.Set(shape.DrawnMaterial.Blend, intoPicture: false);
            if (shape.Shader is not { } shader || !shader.Use()) continue;
            shader.Set("camera", toClip);
            shader.Set("time", time);
            shader.Set("mistNumbers", Vector4.Zero);
            shape.DrawnMaterial.Apply(shader);
            quads.Draw(first, count, instances, 0);
        }
        Rlgl.SetBlendMode(BlendMode.Alpha);
        CameraPainter.End();
    }

    static bool IsSeen(LiveShape shape, in UiBrush brush)
    {
        var center = shape.Center.AsVector2();
        // An endless radius would make the rectangle's center NaN, hence the cap; a negative or
        // NaN radius counts as unseen.
        float radius = MathF.Min(shape.Radius, 1e6f);
        return radius >= 0 && UiBatch.Sees(brush, new(center - new Vector2(radius), center + new Vector2(radius)));
    }
}
