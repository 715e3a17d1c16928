/*
 * Shows and closes two dark dialogs through static calls, each under its own UI type. The second
 * also fades its picture, on the instance that Ins finds, which may be null.
 */
namespace GameUI;

/// <summary>Darkness over the opening battle, below those who speak.</summary>
public sealed class BlackScreen_Tutorial : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_BlackScreen_Tutorial, ["UI/Dialog/Tutorial/BlackScreen_Tutorial"]);

    public static void Show() => UI.Dialog.ShowUI<BlackScreen_Tutorial>(ThisInfo);
    public static void Close() => UI.Dialog.GetBaseUI(ThisInfo.Type)?.CloseScreen();
}

/// <summary>The same darkness, which comes and goes slowly.</summary>
public sealed class BlackScreenFade_Tutorial : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_BlackScreenFade_Tutorial, ["UI/Dialog/Tutorial/BlackScreenFade_Tutorial"]);

    Tween? fading;

    public Picture image = null!;

    public static BlackScreenFade_Tutorial? Ins => UI.Dialog.GetBaseUI<BlackScreenFade_Tutorial>(ThisInfo.Type);

    public static void Show() => UI.Dialog.ShowUI<BlackScreenFade_Tutorial>(ThisInfo);
    public static void Close() => Ins?.CloseScreen();

    /// <summary>From black to clear.</summary>
    public void FadeIn(float time) => Fade(1, 0, time);

    public void FadeOut(float time) => Fade(0, 1, time);

    /// <summary>
    /// A time of zero or less starts no tween: FadeOut(0) sets opacity 1 at once, while FadeOut(2)
    /// sets 0 and climbs evenly to 1 in two seconds.
    /// </summary>
    void Fade(float from, float to, float seconds)
    {
        // An earlier fade that still runs would go on writing its own opacity over this one's.
        fading?.Kill();
        SetOpacity(seconds > 0 ? from : to);
        if (seconds > 0) fading = Tween.Number(this, from, to, seconds, SetOpacity).Ease(Easing.Linear);
    }

    void SetOpacity(float opacity) => image.Color = Color.Black.WithAlpha(opacity);
}
