namespace Game;

/// <summary>A skin that fades, and the number of its material that does it.</summary>
[TemplateRecord]
public record struct FadeInfo(Skin renderer, string property)
{
    public FadeInfo() : this(null!, "opacity") { }
}

/// <summary>Fades a character in or out, with its blot of shadow, the effects on its weapons and its name.</summary>
public sealed class ModelFade : CharacterCom
{
    const int LeastScoreForWeaponEffects = 61;

    /// <summary>Its whole figure if none are given.</summary>
    public FadeInfo[] fadeInfos = [];

    public float fadeInTime = 3, fadeOutTime = 1;

    /// <summary>Above 0, the character is destroyed so many seconds after it began to fade out.</summary>
    public float autoDestoryTime = -1;

    /// <summary>Setting it begins the fade, after a fade-in that is under way.</summary>
    [NotASetting] public bool fadeOut;

    /// <summary>The label with its name, if it has one; it fades and is destroyed along.</summary>
    [NotASetting] public Node? hud;

    float timer;

    [NotASetting] public bool fadeIn { get; private set; }

    /// <summary>Whether figures have their blots, since nothing throws their shadows.</summary>
    public static bool IsUseShadow => ProjectorShadow.Ins is not { Node.IsActive: true };

    /// <summary>Hides it at once, and lets it appear.</summary>
    public void FadeIn()
    {
        fadeIn = true;
        timer = 0;
        ShowExtras(false);
        Show(0);
    }

    protected override void OnFrame()
    {
        if (fadeIn) Appear();
        else if (fadeOut) Vanish();
    }

    void Appear()
    {
        Show(Advance(fadeInTime));
        if (timer < fadeInTime) return;
        fadeIn = false;
        timer = 0;
        ShowExtras(true);
    }

    void Vanish()
    {
        ShowExtras(false);
        Show(1 - Advance(fadeOutTime));
        if (autoDestoryTime <= 0 && timer >= fadeOutTime)
        {
            fadeOut = false;
            timer = 0;
        }
        if (autoDestoryTime <= 0 || timer <= autoDestoryTime) return;
        hud?.Destroy();
        Node.Destroy();
    }

    float Advance(float seconds)
    {
        timer += Time.Delta;
        return timer >= seconds ? 1 : timer / seconds;
    }

    void Show(float share)
    {
        if (fadeInfos.Length == 0) fadeInfos = [new() { renderer = characterRenderer.MainRenderer }];
        foreach (var (renderer, property) in fadeInfos) renderer.SetNumber(property, share);
        if (hud != null) hud.GetOrAdd<Fade>().Opacity = share;
    }

    void ShowExtras(bool shown)
    {
        if (IsUseShadow) characterRenderer.Shadow?.Active = shown;
        characterRenderer.ShowWeaponPartical = shown && DeviceLevel.Score >= LeastScoreForWeaponEffects;
    }
}
