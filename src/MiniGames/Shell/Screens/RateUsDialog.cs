namespace Shell;

/// <summary>Asks for stars. There is no store to take a good rating to, so the player is thanked.</summary>
public sealed class RateUsDialog : UIBehaviour
{
    const int MostStars = 5, FewStars = 3;
    const float LaterAfter = 1.5f;

    public StarGroup stars = null!;
    public Button BtnLike = null!;
    public Node ObjLater = null!;

    Action<bool> onJudged = null!;

    /// <summary>The callback hears whether the rating is good, and nothing of "later". Some stars may be lit from the start.</summary>
    public static void Show(Action<bool> onJudged, int offered = MostStars) =>
        Host.Menu.Overlay<RateUsDialog>(["UI/AlphaBGBlock", "UI/RateUsDialog"],
            page =>
            {
                page.onJudged = onJudged;
                page.stars.Value = offered;
            });

    public override void OnUIShow() => After(LaterAfter, () => ObjLater.Active = true);

    public void Judge(int starCount) => BtnLike.Usable = starCount > 0;

    public void OnClickRate()
    {
        if (stars.Value > FewStars) CommonTip.Show("多谢捧场！");
        onJudged(stars.Value > FewStars);
        Close();
    }
}
