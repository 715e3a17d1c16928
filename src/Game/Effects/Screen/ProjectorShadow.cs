namespace GameClient;

/// <summary>A camera that keeps somebody in view.</summary>
public interface IFollowingCamera
{
    Node? Followed { get; }
}

/// <summary>
/// Keeps the sun's shadows, and so their finest detail, round the one whom the player leads. A scene has one at most;
/// without it they lie round what the camera looks at.
/// </summary>
[Needs(typeof(ShadowFocus))]
public sealed class ProjectorShadow : Singleton<ProjectorShadow>
{
    /// <summary>Whom it follows; without anybody it takes the one whom the main camera follows.</summary>
    public Node? Target;

    /// <summary>From the target to the middle of the shadows.</summary>
    public System.Numerics.Vector3 Offset;

    /// <summary>How far from that middle things throw shadows.</summary>
    [NotASetting] public float Radius { get => Get<ShadowFocus>()!.Radius; set => Get<ShadowFocus>()!.Radius = value; }

    public void SetTarget(Node? target) => Target = target;

    protected override void OnFrame()
    {
        if (Target != null) Node.WorldPosition = Target.WorldPosition + Offset;
        else if (!WaitsToBeTold) Target = World.Get<Drawing>().MainCamera?.Node.GetAbove<IFollowingCamera>()?.Followed;
    }

    static bool WaitsToBeTold => Client.Ins != null
        && Client.Game?.Mode is GameMode.Tutorial or GameMode.GuildAcross or GameMode.Mine or GameMode.ExpTower or GameMode.TaskCampaign;
}
