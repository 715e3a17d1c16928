using System.Numerics;

namespace Engine;

/// <summary>What trails, beams and lines share: a ribbon along points, with its width and colors from its start to its end.</summary>
public abstract class Band : SpriteShape
{
    private protected static readonly Curve UsualWidth = new(new CurveKey(0, 0.15f));

    /// <summary>How wide it is from its start (0) to its end (1).</summary>
    public Curve Width = UsualWidth;

    /// <summary>Its colors and opacity from its start to its end.</summary>
    public Ramp Color = Ramp.White;
    public Curve Opacity = new(new CurveKey(0, 1));

    /// <summary>Factors on its width and opacity, for what narrows or fades it over time.</summary>
    [NotASetting] public float WidthScale = 1, Fade = 1;

    protected Band() => Sprite = Sprite.Ribbon;

    private protected Vector3[] Points = new Vector3[32];
    private protected int PointCount;

    public override Vector3 Center => PointCount > 0 ? (Points[0] + Points[PointCount - 1]) / 2 : Node.WorldPosition;

    public override float Radius
    {
        get
        {
            if (PointCount < 2) return float.MinValue;
            float square = 0;
            var center = Center;
            for (int i = 0; i < PointCount; i++) square = MathF.Max(square, Vector3.DistanceSquared(center, Points[i]));
            return MathF.Sqrt(square) + 1;
        }
    }

    private protected void AddPoint(Vector3 point)
    {
        if (PointCount == Points.Length) Array.Resize(ref Points, PointCount * 2);
        Points[PointCount++] = point;
    }

    /// <summary>
    /// Draws the ribbon facing the camera, with blunt or pointed ends. Its corners are shared by neighbors, so that it bends without gaps.
    /// </summary>
    private protected void DrawFacing(QuadWriter quads, float width, float opacity, bool pointed = false)
    {
        quads.Mark = new((float)Sprite, 0.5f, 0);
        Vector3 lastLeft = default, lastRight = default;
        Color lastColor = default;
        float lastPlace = 0;
        for (int i = 0; i < PointCount; i++)
        {
            float place = i / (float)(PointCount - 1);
            var way = Points[Math.Min(i + 1, PointCount - 1)] - Points[Math.Max(i - 1, 0)];
            var side = Vector3.Cross(quads.Eye - Points[i], way);
            float taper = pointed ? MathF.Min(1, 10 * MathF.Min(place, 1 - place)) : 1;
            float halfWidth = Width.Evaluate(place) * taper * width * WidthScale / 2;
            side = side.LengthSquared() > 1e-12f ? Vector3.Normalize(side) * halfWidth : default;
            Vector3 left = Points[i] - side, right = Points[i] + side;
            var color = ColorAt(place, opacity);
            if (i > 0) quads.Quad(lastLeft, lastRight, right, left, lastColor, color, InFrame(new(0, 1 - place, 1, 1 - lastPlace)));
            lastLeft = left;
            lastRight = right;
            lastColor = color;
            lastPlace = place;
        }
    }

    private protected Color ColorAt(float place, float opacity)
    {
        var color = Color.At(place);
        return color.WithAlpha(color.A * Opacity.Evaluate(place) * opacity * Fade);
    }
}
