namespace Engine;

/// <summary>What the drawing spends on beauty: the size of the shadow picture and the softness of its edges, outlines, and passes over the finished picture.</summary>
public sealed record Quality(int ShadowSize, int ShadowTaps, bool Outlines, bool ScreenPasses)
{
    public static readonly Quality
        Low = new(1024, 1, false, false),
        Medium = new(1536, 2, true, false),
        High = new(2048, 4, true, true);
}
