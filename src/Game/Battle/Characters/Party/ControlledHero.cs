namespace Game;

/// <summary>The mark under the hero whom the player steers.</summary>
public sealed class ControlledHero : Singleton<ControlledHero>
{
    CharacterCom? target;

    public void SetTarget(CharacterCom target)
    {
        Node.Active = false; // so that its effects begin anew
        this.target = target;
        OnLateFrame();
        Node.Active = true;
    }

    public bool IsUnder(Character character) => Node.Active && target?.c == character;

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.Active = false;
    }

    protected override void OnLateFrame()
    {
        if (target == null)
        {
            Node.Active = false; // the next one may come later
            return;
        }
        Node.WorldPosition = target.characterRenderer.Seen(target.Position);
        Node.WorldRotation = target.Node.WorldRotation;
    }
}
