namespace GameUI;

/// <summary>Opens the pages with the terms; layouts put it beside the buttons that lead there.</summary>
public sealed class TermsLinks : Component
{
    public void DoTerms() => Open(ModLogin.TERMS_URL);
    public void DoPrivacy() => Open(ModLogin.PRIVACY_URL);

    static void Open(string page)
    {
        if (Client.Config.IsTVMode) QRCodeDialog.Show(page);
        else SDKManager.OpenNativeView(page);
    }
}
