namespace Engine;

/// <summary>The air between the camera and what is far; thickest near the ground.</summary>
public sealed class Mist : Scenery
{
    public Color Color = new(0.80f, 0.53f, 0.38f);

    /// <summary>The distance at which it begins.</summary>
    public float Start = 14;

    public float Density = 0.06f;

    /// <summary>The height at which it ends.</summary>
    public float Height = 16;

    /// <summary>The most that it hides, from 0 to 1.</summary>
    public float Most = 0.97f;
}
