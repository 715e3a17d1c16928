namespace Engine;

/// <summary>Ways to get from a start to an end. "In" begins gently, "Out" arrives gently, "InOut" does both.</summary>
public enum Easing
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}

public static class EasingExtensions
{
    /// <summary>How far one has come, 0 to 1, after this part of the time; some ways swing past their ends.</summary>
    public static float At(this Easing easing, float t)
    {
        t = Math.Clamp(t, 0, 1);
        if (easing == Easing.Linear) return t;
        int family = ((int)easing - 1) / 3;
        return (((int)easing - 1) % 3) switch
        {
            0 => In(family, t),
            1 => 1 - In(family, 1 - t),
            _ => t < 0.5f ? In(family, t * 2) / 2 : 1 - In(family, 2 - t * 2) / 2,
        };
    }

    static float In(int family, float t) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => t <= 0 ? 0 : t >= 1 ? 1 : MathF.Pow(2, 10 * t - 10),
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => t * t * (2.70158f * t - 1.70158f),
        8 => t <= 0 ? 0 : t >= 1 ? 1 : -MathF.Pow(2, 10 * t - 10) * MathF.Sin((t * 10 - 10.75f) * MathF.Tau / 3),
        _ => Bounce(t),
    };

    // A ball that lands four times, each time lower, played backwards.
    static float Bounce(float t)
    {
        t = 1 - t;
        float fall = t < 1 / 2.75f ? 0 : t < 2 / 2.75f ? 1.5f : t < 2.5f / 2.75f ? 2.25f : 2.625f;
        float ground = fall switch { 0 => 0, 1.5f => 0.75f, 2.25f => 0.9375f, _ => 0.984375f };
        t -= fall / 2.75f;
        return 1 - (7.5625f * t * t + ground);
    }
}
