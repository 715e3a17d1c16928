/*
 * Shows the best score and three records from the save, read afresh each time the dialog is shown,
 * and brings up the banner on closing.
 */
namespace TGame;

public sealed class AchievementDialog : UIBehaviour
{
    public Label BestScoreText = null!;
    public Cell maxMergeNumCell = null!, maxComboNumCell = null!, unbelievableNumCell = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/TAchievementDialog");

    public override void OnUIShow()
    {
        BestScoreText.Write(Defines.BestScore);
        // A record not yet saved shows as 0.
        maxMergeNumCell.Value = Host.Save[Defines.MAX_MERGE_NUM].OptInt(0);
        maxComboNumCell.Value = Host.Save[Defines.MAX_COMBO_NUM].OptInt(0);
        unbelievableNumCell.Value = Host.Save[Defines.UNBELIEVABLE_NUM].OptInt(0);
    }

    public override void OnUIClose() => Host.Ads.ShowBanner();
}
