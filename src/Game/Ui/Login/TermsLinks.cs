namespace GameUI;

/// <summary>Opens the pages with the terms; layouts put it beside the buttons that lead there.</summary>
public sealed class TermsLinks : Component
{
    public void DoTerms() => SDKManager.OpenNativeView(ModLogin.TERMS_URL);
    public void DoPrivacy() => SDKManager.OpenNativeView(ModLogin.PRIVACY_URL);
}
