namespace GameUI;

/// <summary>The board of a lost battle, with a few ways to grow stronger.</summary>
public sealed class DefeatBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_Defeat, ["UI/Dialog/Adventure/BattleOverBackGround", "UI/Dialog/Adventure/DefeatBoard"]) { SortIndex = 0 };

    public Node goDamageInfo = null!;
    public DefeatGuide[] gotoButtons = [];

    public static void Show() => ResultBoards.Show<DefeatBoard>(ThisInfo);

    public override void SetData()
    {
        goDamageInfo.Active = Client.Game.Mode == GameMode.Arena;
        var open = Client.Guide.GuideList.Where(static way => way.Func is not { Unlocked: false });
        gotoButtons.ShowEach([.. open.Shuffle()], static (DefeatGuide button, GuideData way) => button.SetData(way));
    }

    public void ShowDamageDialog() => DamageDialog.Show();

    protected override void OnStart() => ResultBoards.TellOutcome(EventEnum.UI_GameOver_Fail);
}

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

/// <summary>Says that the time is up, and then shows the defeat.</summary>
public sealed class TimeUpDialog : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/Adventure/TimeUpDialog";
    const float Seconds = 3;
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TimeUp, ["UI/Dialog/Common/DialogBackGroundNoClick", ITEM_NAME]);

    public static void Show() => UI.Dialog.ShowUI<TimeUpDialog>(ThisInfo);

    public void ShowDefeat() => DefeatBoard.Show();

    protected override void OnStart() => After(Seconds, ShowDefeat);
}
