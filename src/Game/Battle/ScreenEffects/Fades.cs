namespace Game;

/// <summary>Lets a color come over the whole screen, or go from it, in game time.</summary>
public abstract class ColorFade<T> : Singleton<T> where T : ColorFade<T>
{
    float time, timer;
    bool fadeOut;

    /// <summary>The picture that covers the screen; it is off between fades.</summary>
    public Picture blackBK = null!;

    /// <summary>Whether it covers the screen now, however thinly.</summary>
    public bool IsSeen => blackBK.Node.Active;

    /// <summary>Whether the screen stays covered after a fade-out.</summary>
    protected abstract bool Stays { get; }

    public void FadeOut(Color color, float time) => Begin(color, time, true);
    public void FadeIn(Color color, float time) => Begin(color, time, false);

    protected override void OnFrame()
    {
        if (!IsSeen) return;
        timer += Time.Delta;
        float done = timer < time ? timer / time : 1;
        blackBK.SetAlpha(fadeOut ? done : 1 - done);
        blackBK.SetShown(done < 1 || (fadeOut && Stays));
    }

    void Begin(Color color, float time, bool fadeOut)
    {
        this.time = time;
        this.fadeOut = fadeOut;
        timer = 0;
        blackBK.Color = color.WithAlpha(fadeOut ? 0 : 1);
        blackBK.Node.Active = true;
    }
}

/// <summary>The fade of a scene, as the part ScreenFade; it keeps the screen covered until the next fade or the scene's end.</summary>
public sealed class ScreenFade : ColorFade<ScreenFade>
{
    protected override bool Stays => true;

    public void TestFadeIn() => FadeIn(Color.Black, 2);
    public void TestFadeOut() => FadeOut(Color.Black, 2);
}

/// <summary>The fade of the interface, for cuts: it lets go of the screen as soon as that is covered.</summary>
public sealed class MainUICameraFade : ColorFade<MainUICameraFade>
{
    public static MainUICameraFade? instance => Ins;

    protected override bool Stays => false;
}
