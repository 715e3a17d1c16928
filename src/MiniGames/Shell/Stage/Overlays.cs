namespace Shell;

/// <summary>
/// What lies on the stage over all pages, and fades in and out there. A new fade takes the place of one that is under way.
/// </summary>
public abstract class Overlay<T> : Singleton<T> where T : Overlay<T>
{
    public Fade FadeGroup = null!;

    Sequence? running;

    protected Sequence Begin(float opacity)
    {
        running?.Kill();
        (FadeGroup.Node.Active, FadeGroup.Opacity) = (true, opacity);
        running = Tween.Sequence(this);
        running.RealTime();
        return running;
    }

    protected void End()
    {
        running?.Kill();
        FadeGroup.Node.Active = false;
    }
}

/// <summary>The toast of the casual games.</summary>
public sealed class CommonTip : Overlay<CommonTip>
{
    public Label Content = null!;

    public static void Show(string text) => Ins?.OnShow(text);

    void OnShow(string text)
    {
        Content.Text = text;
        Begin(0).Next(FadeGroup.FadeTo(1, 0.2f)).Wait(1.2f).Next(FadeGroup.FadeTo(0, 0.6f)).Then(End);
    }
}

/// <summary>Keeps clicks away while a service is asked; it shows itself only when that takes long.</summary>
public sealed class WaitTip : Overlay<WaitTip>
{
    public static void Show() => Ins?.Begin(0).Wait(1).Next(Ins.FadeGroup.FadeTo(1, 0.1f));

    public static void Hide() => Ins?.End();
}

/// <summary>Darkens the whole game for a moment.</summary>
public sealed class Black : Overlay<Black>
{
    /// <summary>Into the dark, where the first callback runs, and out of it again.</summary>
    public static void FadeOutIn(float duration, Action onFadeOut, Action? onFadeIn = null) =>
        Ins?.Lighten(Ins.Begin(0).Next(Ins.FadeGroup.FadeTo(1, duration / 2)).Call(onFadeOut), duration / 2, onFadeIn);

    public static void FadeIn(float duration, Action? onFadeIn = null) => Ins?.Lighten(Ins.Begin(1), duration, onFadeIn);

    void Lighten(Sequence fade, float seconds, Action? onFadeIn) => fade.Next(FadeGroup.FadeTo(0, seconds)).Then(() =>
    {
        End();
        onFadeIn?.Invoke();
    });
}
