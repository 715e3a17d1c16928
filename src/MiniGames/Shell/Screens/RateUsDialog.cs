namespace Shell;

/// <summary>Asks for stars, and offers five. There is no store to take a good rating to, so the player is thanked.</summary>
public sealed class RateUsDialog : UIBehaviour
{
    const int MostStars = 5, FewStars = 3;
    const float LaterAfter = 1.5f;

    public StarGroup stars = null!;
    public Node ObjLater = null!;

    Action onJudged = null!;

    /// <summary>The callback hears of any rating, but not of "later".</summary>
    public static void Show(Action onJudged) =>
        Host.Menu.Overlay<RateUsDialog>(["UI/AlphaBGBlock", "UI/RateUsDialog"], page => page.onJudged = onJudged);

    public override void OnUIShow()
    {
        stars.Value = MostStars;
        After(LaterAfter, () => ObjLater.Active = true);
    }

    public void OnClickRate()
    {
        if (stars.Value > FewStars) CommonTip.Show("多谢捧场！");
        onJudged();
        Close();
    }
}
