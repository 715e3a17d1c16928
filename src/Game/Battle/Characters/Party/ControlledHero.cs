namespace Game;

/// <summary>The mark under the hero whom the player steers.</summary>
public sealed class ControlledHero : Singleton<ControlledHero>
{
    Node? target;

    public void SetTarget(Node target)
    {
        Node.Active = false; // so that its effects begin anew
        this.target = target;
        OnLateFrame();
        Node.Active = true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.Active = false;
    }

    protected override void OnLateFrame()
    {
        if (target != null) (Node.WorldPosition, Node.WorldRotation) = (target.WorldPosition, target.WorldRotation);
    }
}
