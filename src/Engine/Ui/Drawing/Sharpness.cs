using System.Numerics;

namespace Engine;

/// <summary>
/// Decides in which size something is painted into the atlas, so that it is sharp when at rest,
/// while a tween of its scale doesn't fill the atlas, and whatever moves glides instead of jumping from pixel to pixel.
/// </summary>
struct Sharpness
{
    const int RestingFrames = 6;

    Vector2 seenPlace;
    float seenScale;
    int resting, sizeResting;
    AtlasForm form, seenForm;

    /// <summary>The scale to paint it for, in pixels a unit.</summary>
    public float Scale { get; private set; }

    /// <summary>Whether it is at rest and seen just as painted, so that it belongs on whole pixels.</summary>
    public bool Exact { get; private set; }

    /// <summary>Called whenever it is drawn.</summary>
    public void Follow(in Matrix3x2 toScreen, float canvasScale)
    {
        bool upright = toScreen.M12 == 0 && toScreen.M21 == 0 && toScreen.M11 > 0 && toScreen.M22 > 0;
        float scale = upright ? (toScreen.M11 + toScreen.M22) / 2
            : (new Vector2(toScreen.M11, toScreen.M12).Length() + new Vector2(toScreen.M21, toScreen.M22).Length()) / 2;
        var place = toScreen.Translation;
        if (Scale == 0)
        {
            Scale = canvasScale;
            seenPlace = place;
        }
        resting = Near(scale, seenScale) ? resting + 1 : 0;
        if (resting >= RestingFrames && scale > 0.01f && !Near(scale, Scale)) Scale = scale;
        Exact = upright && place == seenPlace && Near(toScreen.M11, Scale) && Near(toScreen.M22, Scale);
        seenScale = scale;
        seenPlace = place;
    }

    /// <summary>The form in which to paint a picture of some size; while the size changes, the earlier form is stretched.</summary>
    public AtlasForm FormFor(Vector2 size)
    {
        float fitting = Math.Min(1, Atlas.LongestSide / (Math.Max(size.X, size.Y) * Scale));
        var wanted = new AtlasForm(Pixels(size.X * fitting), Pixels(size.Y * fitting));
        sizeResting = wanted == seenForm ? sizeResting + 1 : 0;
        seenForm = wanted;
        if (form == default || sizeResting >= RestingFrames) form = wanted;
        return form;
    }

    /// <summary>A length in whole pixels, at least one.</summary>
    public readonly int Pixels(float length) => Math.Max(1, (int)Whole(length * Scale));

    /// <summary>The nearest whole pixel. Halves always go up: rounding them to even ones would change sizes.</summary>
    public static float Whole(float pixels) => MathF.Floor(pixels + 0.5f);

    /// <summary>The nearest whole pixel.</summary>
    public static Vector2 Whole(Vector2 pixels) => new(Whole(pixels.X), Whole(pixels.Y));

    static bool Near(float a, float b) => MathF.Abs(a - b) <= 0.001f * b;
}
