namespace Game;

/// <summary>A component that ends its skill, which nothing does by itself.</summary>
public abstract class SkillEnder : SkillBaseAssist
{
    /// <summary>Whether the skill's hit is seen where it ends.</summary>
    public bool despawnWithHitEffect;

    protected SkillTimer timer;

    public void DoDespawn()
    {
        if (!skillBase.effective) return;
        if (despawnWithHitEffect) ShowHitEffect(Node.WorldPosition);
        skillBase.Despawn();
    }

    protected override void OnEnable() => timer = default;
}

/// <summary>Ends its skill at a wall, but not at one by which it begins.</summary>
public sealed class SkillDespawnWhenHitWall : SkillEnder
{
    const float GraceSeconds = 0.08f;

    bool isClear;

    protected override void OnCreate() => skillBase.doSkillTriggerWall += HandleOnSkillTriggerWall;
    protected override void OnFrame() => isClear = timer.From(Time.Delta, GraceSeconds);
    protected override void OnDisable() => isClear = false;

    void HandleOnSkillTriggerWall()
    {
        if (isClear) DoDespawn();
    }
}

/// <summary>Ends a skill softly: some parts go at once, and what particles and trails have left lives on for a while.</summary>
public sealed class SkillFadeOut : SkillBaseAssist, ISkillFadeOut
{
    /// <summary>Without this, something else has to take the faded skill away.</summary>
    public bool despawnAfterFade;
    public float despawnDelay;

    public Component[] componentsToDisable = [];
    public Node[] objectToDisable = [];
    public Collider[] colliderToDisable = [];
    public Particles[] particleToDisEmit = [];
    public Trail[] smokeToDIsEmit = [];

    /// <summary>Whole effects that make nothing new.</summary>
    public Effect[] effectsToStop = [];

    public void FadeOut()
    {
        Fade(false);
        foreach (var effect in effectsToStop) effect.Stop();
        if (despawnAfterFade) skillBase.After(despawnDelay, skillBase.DespawnImmediately);
    }

    protected override void OnEnable() => Fade(true);

    void Fade(bool active)
    {
        foreach (var component in componentsToDisable) component.Enabled = active;
        foreach (var particles in particleToDisEmit)
            if (active) particles.Play();
            else particles.Stop();
        foreach (var node in objectToDisable) node.Active = active;
        foreach (var collider in colliderToDisable) collider.Enabled = active;
        foreach (var trail in smokeToDIsEmit) trail.Emitting = active;
    }
}

/// <summary>Takes whom its channel brings off the field, once the skill is some seconds old.</summary>
public sealed class SkillHideCharacterDelay : SkillListener
{
    public float delayTime;

    double begun;

    protected override void OnEnable() => begun = Time.Now;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        float left = delayTime - (float)(Time.Now - begun);
        if (left > 0) skillBase.After(left, () => character.Node.Active = false);
        else character.Node.Active = false;
    }
}

/// <summary>Lets all who have touched the skill be reached once more, after a while.</summary>
public sealed class SkillClearAffecedRigidbodyDelay : SkillBaseAssist
{
    public float delay;

    protected override void OnCreate() => skillBase.doSkillSpawned += () => skillBase.After(delay, skillBase.ForgetBodies);
}
