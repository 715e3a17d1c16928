/*
 * Shows the age notice on the home page; Close first takes it away, then leads on to the server
 * screen.
 */
namespace GameUI;

/// <summary>For which age the game is meant.</summary>
public sealed class AgeAppropriateTip : LoadUI
{
    static readonly BaseUIInfo info = new(UIType.Load_AgeAppropriate, ["UI/Load/HomePage", "UI/Load/AgeAppropriateTip"]);

    public static void Show() => UI.Load.ShowUI<AgeAppropriateTip>(info);

    public void Close()
    {
        UI.Load.CloseUI();
        EnterServer.Show();
    }
}
