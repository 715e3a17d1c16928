namespace GameUI;

/// <summary>Leads from a defeat to the city, and there to a screen on which the player can grow.</summary>
public sealed class DefeatGuide : Component
{
    string screen = "", args = "";

    public Picture Icon = null!;
    public Label labName = null!, labWhy = null!;

    /// <param name="beaten">Of whom it will show the first that it can help.</param>
    public void SetData(GuideData guide, TeamInfo? beaten)
    {
        screen = guide.GotoViewName;
        args = guide.ArgsFor(beaten);
        labName.Text = guide.Name;
        labWhy.Text = guide.Description;
        Icon.Show(guide.Icon);
    }

    public void Go()
    {
        bool isAboutTeam = screen == nameof(AdventureLevelBoard);
        if (isAboutTeam && Client.Game.Mode != GameMode.Campaign) ChooseOthers();
        else UI.Interface.BackToMainToGuide(() => TaskGoToButton.Follow(screen, args, isOver: false));
    }

    // The map of levels leads to the campaign's team; each other mode has its own, which is chosen where its next fight begins.
    static void ChooseOthers()
    {
        GameLevelInfoDialog.LeadsOn = Client.Game.Mode == GameMode.Trial;
        UI.Interface.ExitGame(UIBackType.Retry);
    }
}
