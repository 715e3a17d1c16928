namespace Game;

/// <summary>Keeps everything else on and below its node asleep until the user dies.</summary>
public sealed class SkillActiveOnUserDeath : SkillBaseAssist, IOutlivesUser
{
    /// <summary>Whether the user's figure then fades, and whether its weapons are gone.</summary>
    public bool modelFadeOut, hide;

    /// <summary>Whether it wakes where the user falls.</summary>
    public bool follow;

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        SetAwake(false);
        WhenUserDies(_ => Wake());
    };

    protected override void OnEnable() => SetAwake(true);

    void Wake()
    {
        if (follow) Node.WorldPosition = User.Position;
        if (modelFadeOut) User.Node.GetOrAdd<ModelFade>().fadeOut = true;
        foreach (var weapon in hide ? User.characterRenderer.Weapons : []) weapon.Visible = false;
        SetAwake(true);
    }

    void SetAwake(bool awake)
    {
        foreach (var component in Node.Components)
            if (component != this && component != skillBase) component.Enabled = awake;
        foreach (var child in Node.Children) child.Active = awake;
    }
}
