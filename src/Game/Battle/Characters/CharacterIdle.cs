namespace Game;

/// <summary>Ends a figure's fidgeting, which whoever wants it begins with the animator's value "idle".</summary>
public sealed class CharacterIdle : CharacterCom
{
    /// <summary>Clips of its own in place of its skeleton's.</summary>
    public Clip? standClip, idleClip;

    public void OnIdleEndManual()
    {
        if (!GameManager.IsOnline && characterState.IsCurrentState(CharacterFSM.State.Idle)) characterState.animator.SetBool("idle", false);
    }

    public void StopIdle()
    {
        var animator = characterState.animator;
        if (!animator.GetBool("idle")) return;
        animator.SetBool("idle", false);
        animator.Play("stand");
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        characterState.doIdleEnd += OnIdleEndManual;
    }
}
