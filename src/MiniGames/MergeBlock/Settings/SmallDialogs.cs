namespace MergeBlock;

/// <summary>The ways to the terms and to the privacy policy.</summary>
public sealed class UserAgreement : Component
{
    public void BtnAgreement() => Host.Native.OpenNativeView(VKPassLogin.TERMS_URL);
    public void BtnPolicy() => Host.Native.OpenNativeView(VKPassLogin.PRIVACY_URL);
}

/// <summary>Chooses the language. Nothing leads here while this edition has only one, which every choice comes back to.</summary>
public sealed class LanguageDialog : UIBehaviour
{
    public TabBar tabs = null!;

    /// <summary>In the order of the tabs.</summary>
    public LanguageEnum[] languages = [];

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/LanguageDialog");

    public override void OnUIShow() => tabs.Current = Array.IndexOf(languages, Localization.Language);

    public void OnTabBtnClick(int tab)
    {
        Localization.Language = languages[tab];
        OnUIShow();
    }
}

/// <summary>A sample for translators, of a text with a number in it. Nothing leads here.</summary>
public sealed class LocalizationBoard : UIBehaviour
{
    const int SampleNumber = 5;

    public Label dynamicText = null!;

    public static void Show() => Host.Menu.Cover("UI/Background", "UI/LocalizationBoard");

    public override void OnUIShow() => dynamicText.Text = "ONLINE_X".ToLocalized(SampleNumber);
}
