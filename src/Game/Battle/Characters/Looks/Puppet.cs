namespace Game;

/// <summary>
/// Makes a character one that doesn't fight: a showpiece in a screen, a puppet in a cut-scene. It is switched off in the template.
/// </summary>
public abstract class Puppet : CharacterCom
{
    /// <summary>What such a character does without.</summary>
    public Component[] BehavioursToDisable = [];
    public Node[] ObjectsToDisable = [];

    protected Animator Animator => characterState.animator;

    /// <summary>Switches it on, in the first pose of its moves, which no slow motion touches.</summary>
    protected void Pose()
    {
        Enabled = true;
        characterControl.DisableAgent();
        characterHealth.hud.Enabled = false;
        characterAttack.alwaysFinishAttack = true;
        Animator.RealTime = true;
        Animator.Step(0);
    }

    protected override void OnEnable()
    {
        foreach (var behaviour in BehavioursToDisable) behaviour.Enabled = false;
        foreach (var node in ObjectsToDisable) node.Active = false;
    }
}
