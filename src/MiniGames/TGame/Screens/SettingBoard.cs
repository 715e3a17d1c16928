/*
 * Shows the version and, where feedback is supported, the contact button, and hands each click on
 * to another page.
 */
namespace TGame;

public sealed class SettingBoard : UIBehaviour
{
    public Node goContact = null!;
    public Label VersionText = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/TSettingBoard");

    public override void OnUIShow()
    {
        VersionText.Text = $"v{Host.Config.Version}";
        goContact.Active = Host.Config.SupportFeedback;
    }

    public void OnInstructionClick()
    {
        // BackToHall stops once the game board is gone, so settings left open beneath it would be
        // there again.
        Close();
        Tutorial.Show();
    }

    public void OnRateClick() => RateUsDialog.Show(static _ => { }, offered: 0);

    public void OnContactClick() => VKPassUI.Show(Host.Config.VekoAppID, null, VKPassUIType.About, static page => page.HideFeedBackBtn());
}
