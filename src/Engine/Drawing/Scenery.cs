using System.Numerics;

namespace Engine;

/// <summary>
/// What gives a scene its light and air. A camera takes the newest of each kind that is on one of its layers,
/// so that a portrait can have a sun of its own.
/// </summary>
public abstract class Scenery : Component
{
    protected internal override void OnEnable() => World.Get<Drawing>().Scenery.Add(this);
    protected internal override void OnDisable() => World.Get<Drawing>().Scenery.Remove(this);
}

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

/// <summary>A lantern or fire that warms what is near. A camera takes the six that matter most to it.</summary>
public sealed class Lamp : Scenery
{
    public Color Color = new(1, 0.47f, 0.16f);
    public float Strength = 2.2f;
    public float Reach = 5;

    /// <summary>How restless its light is, from 0 to 1.</summary>
    public float Flicker = 0.1f;

    internal float StrengthNow
    {
        get
        {
            float t = (float)(Time.Now % 1000) * 7 + Node.WorldPosition.X * 3;
            return Strength * (1 + Flicker * (MathF.Sin(t) + MathF.Sin(t * 2.3f)) / 2);
        }
    }
}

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

/// <summary>What is seen behind everything: a gradient, stars, a moon or sun with its halo, and far hills.</summary>
public sealed class Sky : Scenery
{
    public Color Top = new(0.05f, 0.09f, 0.19f), Middle = new(0.80f, 0.53f, 0.38f), Bottom = new(0.47f, 0.37f, 0.35f);
    public Color Disc = new(1, 0.93f, 0.80f), Hills = new(0.22f, 0.17f, 0.24f);

    /// <summary>Where the moon or sun stands, in degrees: round the horizon from forward to the right, and up.</summary>
    public Vector2 DiscAt = new(15.5f, 3.9f);

    /// <summary>The radius of the moon or sun in degrees; 0 for none.</summary>
    public float DiscSize = 2.1f;

    public float Halo = 0.6f, HillHeight = 0.075f, Stars = 0.8f;

    /// <summary>Changes whenever its look does.</summary>
    internal int Fingerprint => HashCode.Combine(Top, Middle, Bottom, Disc, Hills, DiscAt, new Vector4(DiscSize, Halo, HillHeight, Stars));
}
