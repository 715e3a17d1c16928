namespace Game;

/// <summary>A creature that stirs at fixed times.</summary>
public sealed class MainMenuDragon : Component
{
    const float IdleSeconds = 8;

    /// <summary>When it stirs first, and how often from then on.</summary>
    public float time = 3, repeatRate = 20;

    protected override void OnStart() => Every(repeatRate, PlayIdle, time);

    void PlayIdle()
    {
        var animator = Get<Animator>()!;
        animator.SetBool("idle", true);
        Node.After(IdleSeconds, () => animator.SetBool("idle", false));
    }
}
