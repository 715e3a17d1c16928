namespace GameUI;

/// <summary>Shows a link as a picture that phones can read.</summary>
public sealed class QRCodeDialog : TipUI
{
    public static void Show(string url) => throw new NotImplementedException();
}
