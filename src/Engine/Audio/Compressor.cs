using System.Numerics;

namespace Engine;

/// <summary>
/// Turns effects down together while many sound at once: a crowd is louder than one fighter, but not as loud as all of them.
/// One effect alone passes as it is.
/// </summary>
sealed class Compressor
{
    const float Free = 0.03f; // the power of a few blows at once
    const float Share = 0.375f; // of four decibels above that, one is left
    static readonly float deep = Follow(1 / (2 * MathF.PI * 150)), rise = Follow(0.02f), fall = Follow(0.25f);
    Vector2 low;
    float power;

    /// <summary>Works on left and right samples in turn.</summary>
    public void Run(Span<float> sound)
    {
        for (int i = 0; i < sound.Length; i += 2)
        {
            var sample = new Vector2(sound[i], sound[i + 1]);
            low += (sample - low) * deep;
            float now = (sample - 0.7f * low).LengthSquared(); // the ear hardly counts what is deep
            power += (now - power) * (now > power ? rise : fall);
            if (power <= Free) continue;
            float gain = MathF.Pow(Free / power, Share);
            sound[i] *= gain;
            sound[i + 1] *= gain;
        }
    }

    /// <summary>The part of the way to a new value that is made from one sample to the next, so as to take some seconds.</summary>
    static float Follow(float seconds) => 1 - MathF.Exp(-1 / (seconds * Stereo.Rate));
}
