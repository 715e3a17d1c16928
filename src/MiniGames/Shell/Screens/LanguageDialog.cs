namespace Shell;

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
