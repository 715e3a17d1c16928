namespace Game;

/// <summary>The boss's entrance, in seconds since its beginning. It has no end of its own: the name board leads on.</summary>
public sealed class CGWorldBoss : Component
{
    const float RevealDelay = 0.5f;

    public Node BossObject = null!;
    public Animator BossAnimator = null!;

    /// <summary>The seal trembles and begins to move.</summary>
    public float shakeDelay = 17;
    public CameraShake shakeCamera = null!;
    public TimedMotion dropTween = null!;

    /// <summary>The boss comes, and <see cref="shakeDelay4"/> later the ground shakes again.</summary>
    public float beforeTime = 21, shakeDelay4 = 2.8f;
    public CameraShake shakeCamera4 = null!;

    /// <summary>It holds its pose, and its name is shown.</summary>
    public float openNameBoardDelay = 22;

    protected override void OnStart()
    {
        WorldBossNameBoard.Show(openNameBoardDelay, "太古邪神");
        At(shakeDelay, () =>
        {
            shakeCamera.Shake();
            dropTween.Enabled = true;
        });
        At(beforeTime + RevealDelay, () =>
        {
            BossObject.Active = true;
            BossAnimator.SetBool("show", true); // or it would stand there at once
            BossAnimator.Play("show");
        });
        At(beforeTime + shakeDelay4, () => shakeCamera4.Shake());
        At(openNameBoardDelay, () => BossAnimator.Enabled = false);
    }

    // The player may not have waited for it; a shake would go through the fight then.
    void At(float seconds, Action step) => After(seconds, () =>
    {
        if (IsWorking) step();
    });
}

/// <summary>Makes a character a puppet of a cut-scene, with moves of its own.</summary>
public sealed class CharacterCGShow : Puppet
{
    public Moves controller = null!;

    public bool isCGShow { get; private set; }

    /// <summary>Null when the node has no such component.</summary>
    public static CharacterCGShow? SetupForCGShow(Node g)
    {
        if (g.Get<CharacterCGShow>() is not { } puppet)
        {
            g.LogError("no character ui show in this gameobject,are you try to set a monster to ui show,"
                + "or you forget add uishow to this hero");
            return null;
        }
        puppet.Animator.Moves = puppet.controller;
        puppet.Pose();
        return puppet;
    }

    protected override void OnEnable()
    {
        isCGShow = true;
        SetupForCGShow(Node);
        base.OnEnable();
    }
}
