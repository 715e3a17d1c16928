namespace GameUI;

/// <summary>Announces a boss; its motions run on however much the battle is slowed.</summary>
public sealed class UIEffectShowBoss : Component
{
    /// <summary>The announcement with its motions.</summary>
    public Node? Banner { get; set; }

    public void ShowBossTip()
    {
        var banner = Banner ?? Node;
        banner.Active = true;
        var motions = new List<TimedMotion>();
        banner.GetAllBelow(motions);
        foreach (var motion in motions)
        {
            motion.RealTime = true;
            motion.ResetToStart();
            motion.PlayForward();
        }
    }
}
