namespace Shell;

/// <summary>The ranking of the game that is being played, as the hub has it.</summary>
public sealed class LeaderboardDialog : UIBehaviour
{
    public GameCenterRanking ranking = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/LeaderboardDialog");

    public override void OnUIShow() => ranking.Show(Host.Ins!.Game);
}
