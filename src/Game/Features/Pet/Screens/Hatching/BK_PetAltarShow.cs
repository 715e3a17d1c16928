namespace GameUI;

/// <summary>The altar of a new pet: its egg swings, lights up and breaks, and there the pet stands.</summary>
public sealed class BK_PetAltarShow : Component
{
    const float StandSeconds = 0.2f, SkippedSeconds = 1;

    Action? onStopAnimation;

    public EggAnimation EggAnime = null!;
    public CharacterRotate figure = null!;

    /// <summary>What shines around the egg, and around the pet when it comes.</summary>
    public Node goBeginEffect = null!, goEndEffect = null!;

    /// <summary>Presents a pet, and calls back when it stands there.</summary>
    public void ShowHero(HeroData pet, Action onDone)
    {
        onStopAnimation = onDone;
        figure.ShowSingleHero(pet);
        figure.Figure?.Active = false;
        EggAnime.Shake(() => goBeginEffect.Active = true, () =>
        {
            CameraShake.Shake(World, new() { Shakes = 4, Distance = 0.12f }, null, figure.view.Stage.characterCamera.Get<Camera>());
            Appear(StandSeconds);
        });
    }

    /// <summary>Breaks the egg at once, if it is still whole.</summary>
    public void ShowEndEffect()
    {
        if (!EggAnime.Node.Active) return;
        EggAnime.Node.Active = false;
        Appear(SkippedSeconds);
    }

    void Appear(float standSeconds)
    {
        goEndEffect.Active = true;
        figure.SetShown(true); // only now it can be touched
        figure.Figure?.Active = true;
        figure.ShowEffect("effects/Rising");
        figure.Perform("show");
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        After(standSeconds, onStopAnimation!);
    }
}

/// <summary>An egg that is about to break. Its layout says how it moves; switched off, it calls nobody any more.</summary>
public sealed class EggAnimation : Component
{
    const float GlowAt = 0.6f, BreakAt = 3;

    /// <summary>The egg, and its light, which has the same shape.</summary>
    public Picture ImgEgg = null!, ImgLight = null!;

    public void Show(SpriteData egg)
    {
        ImgEgg.Show(egg);
        ImgLight.Show(egg);
    }

    /// <summary>Calls back when the egg begins to glow, and when it has broken and is gone.</summary>
    public void Shake(Action first, Action second)
    {
        After(GlowAt, first);
        After(BreakAt, () =>
        {
            Node.Active = false;
            second();
        });
    }
}
