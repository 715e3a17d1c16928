using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Has the picture on its node show several drawings of one size over one another, painted once as one.
/// Layers of a backdrop that don't move cost a fraction that way.
/// </summary>
[Needs(typeof(Picture))]
public sealed class PictureStack : Component
{
    sealed class Stacked(Image[] layers) : Image
    {
        public Image[] Layers => layers;

        public override Vector2 Size => layers[0].Size;

        protected internal override void Paint(SKCanvas canvas, AtlasForm form)
        {
            foreach (var layer in layers)
                using (new SKAutoCanvasRestore(canvas)) layer.Paint(canvas, form);
        }
    }

    static readonly List<Stacked> known = []; // equal stacks share their place in the atlas

    /// <summary>From back to front.</summary>
    public ImagePath[] Paths = [];

    protected internal override void OnCreate()
    {
        Image[] layers = [.. Paths.Select(static path => Image.Load(path)).OfType<Image>()];
        if (layers.Length == 0) return;
        var stacked = known.Find(other => other.Layers.SequenceEqual(layers));
        if (stacked is null)
        {
            stacked = new(layers);
            known.Add(stacked);
        }
        Get<Picture>()!.Image = stacked;
    }
}
