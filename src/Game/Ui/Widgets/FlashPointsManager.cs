using System.Numerics;

namespace GameUI;

/// <summary>Dots that swell one after the other, such as those of a way on a map.</summary>
public sealed class FlashPointsBlock
{
    /// <summary>The dots in their order.</summary>
    public Node[] points = [];

    public bool mIsFlash { get; private set; }

    public void SetFlash(float fromFactor, float toFactor, float durationFactor, float delayInterval)
    {
        if (mIsFlash) return;
        mIsFlash = true;
        for (int i = 0; i < points.Length; i++)
        {
            // Or it would move the dot.
            var motion = points[i].Get<Motion>() ?? points[i].Add<Motion>(static made => made.What = MotionOf.Scale);
            motion.What = MotionOf.Scale;
            motion.Style = MotionStyle.BackAndForth;
            motion.From = new Vector3(fromFactor);
            motion.To = new Vector3(toFactor);
            motion.Seconds = durationFactor;
            motion.Delay = i * delayInterval;
            motion.Enabled = true;
            motion.PlayForward();
        }
    }

    /// <summary>Stops them as they are.</summary>
    public void StopFlash()
    {
        if (!mIsFlash) return;
        mIsFlash = false;
        foreach (var point in points) if (point != null && point.Get<Motion>() is { } motion) motion.Enabled = false;
    }
}

/// <summary>Keeps several rows of such dots.</summary>
public sealed class FlashPointsManager : Component
{
    public float fromFactor { get; set; } = 1;
    public float toFactor { get; set; } = 1.3f;
    public float durationFactor { get; set; } = 0.4f;
    public float delayInterval { get; set; } = 0.1f;

    /// <summary>Each node holds the dots of one row.</summary>
    public Node[] blocks { get; set; } = [];

    [NotASetting] public FlashPointsBlock[] pointsBlocks { get; set; } = [];

    public void PointsFlash(int blockIndex, bool enable)
    {
        if (blockIndex < 0 || blockIndex >= pointsBlocks.Length)
        {
            Log.Error("block index error ");
            return;
        }
        if (enable) pointsBlocks[blockIndex].SetFlash(fromFactor, toFactor, durationFactor, delayInterval);
        else pointsBlocks[blockIndex].StopFlash();
    }

    protected override void OnCreate()
    {
        if (blocks.Length > 0) pointsBlocks = [.. blocks.Select(static block => new FlashPointsBlock { points = [.. block.Children] })];
    }

    protected override void OnDestroy()
    {
        foreach (var block in pointsBlocks) block.StopFlash();
    }
}
