namespace Engine;

/// <summary>What the drawing spends on beauty.</summary>
/// <param name="ShadowSize">The side of the shadow picture. The rows of one that is a power of two crowd a processor's cache.</param>
/// <param name="ShadowTaps">How soft the edges of shadows are.</param>
/// <param name="Finish">
/// Whether the usual <see cref="ScreenPass"/> runs. Else the shaders add its warmth and darker corners themselves, without its glow.
/// Passes of other materials always run.
/// </param>
/// <param name="Sparing">
/// Whether it saves what a processor pays dearly for and the eye hardly misses: light is reckoned at the corners, what is small has fewer
/// of them, the sky and the shadows of still things are kept from frame to frame, and only figures have outlines.
/// </param>
public sealed record Quality(int ShadowSize, int ShadowTaps, bool Finish, bool Sparing)
{
    public static readonly Quality
        Low = new(1008, 1, Finish: false, Sparing: true),
        High = new(2048, 4, Finish: true, Sparing: false);
}
