namespace Shell;

/// <summary>Keeps clicks away while a service is asked; it shows itself only when that takes long.</summary>
public sealed class WaitTip : Overlay<WaitTip>
{
    public static void Show() => Ins?.Begin(0).Wait(1).Next(Ins.FadeGroup.FadeTo(1, 0.1f));

    public static void Hide() => Ins?.End();
}
