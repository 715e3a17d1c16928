namespace GameUI;

/// <summary>Leads from a defeat to the city, and there to a screen on which the player can grow.</summary>
public sealed class DefeatGuide : Component
{
    const int TalentPage = 2;

    GuideData way = null!;

    public Picture Icon = null!;
    public Label labName = null!, labWhy = null!;

    /// <summary>Opens the screen that a row of the game data names, with whole numbers parted by "|".</summary>
    public static void Guide(string viewName, string viewArgs)
    {
        if (viewName == "") return;
        if (viewArgs == "")
        {
            Screens.Show(viewName);
            return;
        }
        string[] parts = viewArgs.Split('|');
        if (parts.All(static part => int.TryParse(part, out _))) Open(viewName, Array.ConvertAll(parts, int.Parse));
    }

    public void SetData(GuideData guide)
    {
        way = guide;
        labName.Text = guide.Name;
        labWhy.Text = guide.Description;
        Icon.Show(guide.Icon);
    }

    public void Go() => UI.Interface.BackToMainToGuide(() => Guide(way.GotoViewName, way.GotoViewArgs));

    static void Open(string viewName, int[] numbers)
    {
        switch (viewName, numbers)
        {
            case (nameof(CharacterBoard), [_, TalentPage, ..]) when Client.Talent.GetUpgradeFunc() is { Unlocked: false } locked:
                TextTip.Show(locked.Description);
                break;
            case (nameof(CharacterBoard), [var id, var page, ..]) when Client.Me.GetMyHero(id) is { } hero:
                CharacterBoard.Show(hero, page);
                break;
            case (nameof(AdventureLevelBoard), [var type, ..]): AdventureLevelBoard.Show((CampaignType)type, false); break;
            case (nameof(GameLevelInfoDialog), [var id, ..]) when Client.Campaign[id] is { } level:
                GameLevelInfoDialog.Show(level, false, -1);
                break;
            case (nameof(EquipBoard), [var type, ..]): EquipBoard.Show(1, 0, 0, type); break;
        }
    }
}
