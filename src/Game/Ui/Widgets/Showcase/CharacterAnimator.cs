namespace GameUI;

/// <summary>Keeps a figure that is looked at alive: it makes the moves it is asked for, and looks around now and then.</summary>
public sealed class CharacterAnimator : Component
{
    const float IdleSeconds = 5, Blend = 0.15f;

    Animator animator = null!;
    string move = "";
    float left; // of the move, or until the next one

    /// <summary>What it does by itself; each time one is drawn, and "" is standing still.</summary>
    public string[] idles = ["", "", "idle"];

    /// <summary>A figure without this move makes its flourish instead.</summary>
    public void Perform(string wanted)
    {
        EndMove();
        if (animator.ClipLength(wanted) == 0) wanted = "show";
        if (animator.ClipLength(wanted) == 0) return;
        move = wanted;
        left = animator.ClipLength(wanted);
        animator.SetBool(move, true);
        animator.CrossFade(move, Blend);
    }

    /// <summary>The same after a while, so that those who stand together don't move as one.</summary>
    public void PerformAfter(float seconds, string wanted) => After(seconds, () => Perform(wanted));

    public void ChangeAnimator()
    {
        if (idles[Random.Shared.Next(idles.Length)] is { Length: > 0 } idle) Perform(idle);
        else EndMove();
    }

    protected override void OnCreate() => animator = Get<Animator>()!;

    protected override void OnEnable()
    {
        EndMove();
        animator.Play("stand");
    }

    protected override void OnFrame()
    {
        left -= Time.Delta;
        if (left > 0) return;
        if (move == "") ChangeAnimator();
        else EndMove();
    }

    void EndMove()
    {
        if (move != "") animator.SetBool(move, false);
        move = "";
        left = IdleSeconds;
    }
}
