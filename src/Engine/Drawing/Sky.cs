using System.Numerics;

namespace Engine;

/// <summary>What is seen behind everything: a gradient, stars, a moon or sun with its halo, and far hills.</summary>
public sealed class Sky : Scenery
{
    Color? bottom;

    public Color Top = new(0.05f, 0.09f, 0.19f), Middle = new(0.80f, 0.53f, 0.38f);

    /// <summary>Below the horizon, where it is seen when the ground ends before that; the middle's, unless it is given another.</summary>
    public Color Bottom { get => bottom ?? Middle; set => bottom = value; }

    public Color Disc = new(1, 0.93f, 0.80f), Hills = new(0.22f, 0.17f, 0.24f);

    /// <summary>Where the moon or sun stands, in degrees: round the horizon from forward to the right, and up.</summary>
    public Vector2 DiscAt = new(15.5f, 3.9f);

    /// <summary>The radius of the moon or sun in degrees; 0 for none.</summary>
    public float DiscSize = 2.1f;

    public float Halo = 0.6f, HillHeight = 0.075f, Stars = 0.8f;

    /// <summary>Changes whenever its look does.</summary>
    internal int Fingerprint => HashCode.Combine(Top, Middle, Bottom, Disc, Hills, DiscAt, new Vector4(DiscSize, Halo, HillHeight, Stars));
}
