namespace TGame;

/// <summary>Asks for stars. There is no store to take a good rating to, so the player is thanked.</summary>
public sealed class CommentDialog : UIBehaviour
{
    const int FewStars = 3;

    public StarGroup StarGroup = null!;
    public Button activeButton = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/CommentDialog");

    public void OnStars(int value) => activeButton.Usable = value > 0;

    public void OnRateUsClick()
    {
        if (StarGroup.Value > FewStars) CommonTip.Show("RATE_THANKS".ToLocalized());
        Close();
    }
}
