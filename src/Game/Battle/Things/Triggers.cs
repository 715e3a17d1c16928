using System.Numerics;

namespace Game;

/// <summary>A volume that notices the player's characters walking into it.</summary>
public abstract class PlayerTrigger : Component, ITouching
{
    void ITouching.OnTouchBegin(Collider other)
    {
        if (other.Node.Tag == LayerManager.playerTag) OnPlayerEnter();
    }

    protected abstract void OnPlayerEnter();
}

/// <summary>Shows something when the party comes by, once: bats that fly up, say.</summary>
public sealed class BatTrigger : PlayerTrigger
{
    public Node g = null!;

    protected override void OnPlayerEnter()
    {
        g.Active = true;
        Node.Active = false;
    }
}

/// <summary>The one place to which the opening battle sends the player; it acts each time that somebody enters it.</summary>
public sealed class TutorialTrigger : PlayerTrigger
{
    static TutorialTrigger? ins { get => field.OrNull(); set; }

    Action? action;

    public static void Show(Vector3 pos, Vector3 euler, Action action)
    {
        if (ins == null) ins = Template.Build("parts/battle/TutorialTrigger")!.Get<TutorialTrigger>()!;
        ins.Node.WorldPosition = pos;
        ins.Node.WorldAngles = euler;
        ins.Node.Active = true;
        ins.action = action;
    }

    public static void Hide() => ins?.Node.Active = false;

    protected override void OnPlayerEnter() => action?.Invoke();
}
