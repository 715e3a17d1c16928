namespace Shell;

/// <summary>A short veil with a ring that fills, as before an interstitial.</summary>
public sealed class LoadingDialog : UIBehaviour
{
    public Picture ImgCircle = null!;

    public static void Show(Action? action, float seconds) =>
        Host.Menu.Overlay<LoadingDialog>(["UI/AlphaBGBlock", "UI/LoadingDialog"], veil => veil.Fill(action, seconds));

    public override void OnBackKey() { } // it ends by itself

    void Fill(Action? action, float seconds) => ImgCircle.FillTo(1, seconds).Ease(Easing.Linear).Then(() =>
    {
        Close();
        action?.Invoke();
    });
}
