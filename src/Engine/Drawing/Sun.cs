namespace Engine;

/// <summary>The key light, which shines the way its node looks, and the light that comes from all around.</summary>
public sealed class Sun : Scenery
{
    public Color Color = new(1, 0.79f, 0.59f);
    public float Strength = 1.55f;

    /// <summary>How dark its shadows are, from 0 to 1.</summary>
    public float Shadow = 1;

    /// <summary>How far ahead of the camera things still throw shadows; a shorter reach makes them finer.</summary>
    public float ShadowReach = 26;

    /// <summary>The light in the shade, on what looks down and on what looks up.</summary>
    public Color ShadeLow = new(0.23f, 0.24f, 0.40f), ShadeHigh = new(0.40f, 0.43f, 0.58f);

    /// <summary>The light that runs along the edges of things.</summary>
    public Color Rim = new(0.30f, 0.216f, 0.135f);
}

/// <summary>Has the sun's shadows drawn round its node rather than round what the camera looks at, which makes them finer there.</summary>
public sealed class ShadowFocus : Scenery
{
    /// <summary>How far from its node things throw shadows.</summary>
    public float Radius = 20;
}
