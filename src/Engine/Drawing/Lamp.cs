namespace Engine;

/// <summary>A lantern or fire that warms what is near. A camera takes the six that matter most to it, and a passing one.</summary>
public sealed class Lamp : Scenery
{
    public Color Color = new(1, 0.47f, 0.16f);
    public float Strength = 2.2f;
    public float Reach = 5;

    /// <summary>How restless its light is, from 0 to 1.</summary>
    public float Flicker = 0.1f;

    /// <summary>Whether it is there for a moment only, as with a blow or a shot. It never takes another lamp's place.</summary>
    public bool Passing;

    internal float StrengthNow
    {
        get
        {
            float t = (float)(Time.Now % 1000) * 7 + Node.WorldPosition.X * 3;
            return Strength * (1 + Flicker * (MathF.Sin(t) + MathF.Sin(t * 2.3f)) / 2);
        }
    }
}
