namespace Shell;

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
