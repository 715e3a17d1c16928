namespace GameUI;

/// <summary>Opens the pages with the terms; layouts put it beside the buttons that lead there.</summary>
public sealed class TermsLinks : Component
{
    public void DoTerms() => WebPage.Open(ModLogin.TERMS_URL);
    public void DoPrivacy() => WebPage.Open(ModLogin.PRIVACY_URL);
}
