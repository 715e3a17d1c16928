using System.Numerics;
using Game;

namespace GameClient;

/// <summary>Keeps a node on only while its own is in a camera's view.</summary>
public sealed class VisibleToggleObject : SightWatcher
{
    public Node? objectToToggle;

    protected override void OnSight(bool seen) => objectToToggle?.Active = seen;
}

/// <summary>Lets an animator work only while its node is in a camera's view; the one on that node if none is given.</summary>
public sealed class PauseAnimatorWhenInvisiable : SightWatcher
{
    public Animator? animator;

    protected override void OnSight(bool seen) => (animator ??= Get<Animator>())?.Enabled = seen;
}

/// <summary>Looks now and then whether its node is in a camera's view.</summary>
public sealed class CheckVisibilityTool : Component
{
    /// <summary>Seconds from one look to the next.</summary>
    public float checkCD;

    Routine? checking;

    [NotASetting] public bool IsVisible { get; private set; }

    protected override void OnEnable()
    {
        IsVisible = true;
        checking = Run(Check());
    }

    protected override void OnDisable()
    {
        checking?.Stop();
        IsVisible = false;
    }

    IEnumerator<Wait> Check()
    {
        yield return Wait.Seconds(checkCD);
        float reach = Sight.ReachOf(Node);
        while (reach > 0)
        {
            IsVisible = World.Get<Sight>().Sees(Node, reach);
            yield return Wait.Seconds(checkCD);
        }
    }
}

/// <summary>When its node is switched off, puts it back where it was when it was switched on.</summary>
public sealed class ResetLocalTransWhenDisabled : Component
{
    Vector3 initPosition, initScale;
    Quaternion initRotation;

    protected override void OnEnable()
    {
        initPosition = Node.Position;
        initRotation = Node.Rotation;
        initScale = Node.Scale;
    }

    protected override void OnDisable() => Node.SetPose(initPosition, initRotation, initScale);
}

/// <summary>Makes the effect of a conquest's chest ready for the next opening.</summary>
public sealed class ResetConqBoxEffect : Component
{
    public Node[] NeedDisable = [];
    public Particles[] NeedEnableEmitter = [];

    protected override void OnDisable()
    {
        NeedDisable.SetActive(false);
        foreach (var particles in NeedEnableEmitter) if (particles != null && particles.IsWorking) particles.Play();
    }
}

/// <summary>Switches its node off unless it stands in a town.</summary>
public sealed class DisableWhenGamingScene : Component
{
    protected override void OnStart() => Node.Active = MainMenuGameCamera.Ins != null;
}
