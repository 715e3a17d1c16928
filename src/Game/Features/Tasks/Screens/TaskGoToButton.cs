namespace GameUI;

/// <summary>Leads to the screen that a row of the game data names.</summary>
public class TaskGoToButton : Component, IClickable
{
    public Label? txtBtn;
    string? ownCaption;
    TaskChecker? checker;

    [NotASetting] public string strGotoViewName { get; private set; } = "";
    [NotASetting] public string strGotoViewArgs { get; private set; } = "";

    /// <summary>Whether there is somewhere to go; a screen that isn't part of the game is nowhere.</summary>
    public virtual bool LeadsSomewhere => strGotoViewName is "url" or "Pay" || Screens.Has(strGotoViewName.Trim());

    /// <param name="strBtnText">Empty for the word that the layout gives.</param>
    public void SetData(string strName, string strArgs, string strBtnText)
    {
        strGotoViewName = strName;
        strGotoViewArgs = strArgs;
        ownCaption ??= txtBtn?.Text ?? "";
        txtBtn.Write(strBtnText == "" ? ownCaption : strBtnText);
    }

    /// <summary>The condition of its task; one that is a fund is bought at a press.</summary>
    public void SetChecker(TaskChecker? checker) => this.checker = checker;

    public virtual void OnClick(Pointer pointer)
    {
        if (strGotoViewName == "") return;
        UI.Dialog.CurrentStack.Stays = true;
        if (strGotoViewName == "url") WebPage.Open(strGotoViewArgs);
        else if (strGotoViewName == "Pay" && checker is GrowthFundChecker fund) fund.Buy();
        else Follow(strGotoViewName, strGotoViewArgs, isOver: true);
    }

    /// <summary>Opens the screen that a row of the game data names, with whole numbers parted by "|".</summary>
    /// <param name="isOver">Whether the campaign's maps lie over what is open.</param>
    public static void Follow(string viewName, string viewArgs, bool isOver)
    {
        string[] numbers = viewArgs.Split('|', StringSplitOptions.RemoveEmptyEntries);
        if (viewArgs == "") Screens.Show(viewName);
        else Open(viewName, numbers.All(static part => int.TryParse(part, out _)) ? Array.ConvertAll(numbers, int.Parse) : [], isOver);
    }

    // The screens that take arguments.
    static void Open(string name, int[] args, bool isOver)
    {
        const int talentPage = 2;
        switch (name, args)
        {
            case (_, []): TextTip.Show("缺少跳转参数"); break;
            case ("CharacterBoard", [_, talentPage, ..]) when Client.Talent.GetUpgradeFunc()?.WhyLocked is { } why:
                TextTip.Show(why);
                break;
            case ("CharacterBoard", [var id, var page, ..]) when Client.Me.GetMyHero(id) is { } hero:
                CharacterBoard.Show(hero, page);
                break;
            case ("AdventureLevelBoard", [(int)CampaignType.Elite]): ShowElites(isOver); break;
            case ("AdventureLevelBoard", [var type, ..]): AdventureLevelBoard.Show((CampaignType)type, isOver); break;
            case ("GameLevelInfoDialog", [var id, ..]) when Client.Campaign[id] is { } level:
                GameLevelInfoDialog.Show(level, isOver, -1);
                break;
            case ("EquipBoard", [var type, ..]): EquipBoard.Show(1, 0, 0, type); break;
            case ("StoreBoard", [var type, ..]): StoreBoard.Show((ShopType)type, false); break;
            case ("AnnouncementDialog", [var type, var id, ..]): AnnouncementDialog.Show((ActivityType)type, id); break;
            case ("Pay", [var price, ..]): GameUIInterface.PayOrder(price); break;
            case ("ExpTowerMainBoard", _): ExpTowerMainBoard.Show(); break;
        }
    }

    // The newest that can be fought, whatever chapter was shown last.
    static void ShowElites(bool isOver)
    {
        var newest = Client.Campaign.GetChapterToFight(CampaignType.Elite);
        if (newest is { Unlocked: true }) AdventureLevelBoard.Show(newest, isPrevious: true, isAnnounce: isOver);
        else
        {
            AdventureWorldBoard.Show();
            TextTip.Show($"打通“{Client.Campaign.GetAllChapters(CampaignType.Normal)[0].Name}”，精英副本就开了");
        }
    }
}
