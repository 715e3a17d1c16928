/*
 * Shows one ranking at a time, chosen by tabs that are built from RankingPage.All. Show or a tab's
 * Select leads to SetRankingData, which remembers the type, refreshes the tabs and lets the page
 * fetch its rows; Fill then draws them. The chosen type lives in Memory, outside the dialog, so
 * tabs and board read the same value and it outlasts the screen. RankingButton and RankListName
 * open the board from elsewhere.
 */
using System.Collections;

namespace GameUI;

/// <summary>All rankings under tabs, one at a time, with its first three on a podium.</summary>
public sealed class RankingBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_RankingBoard, [BackGroundNoClick, "UI/Dialog/Misc/RankingBoard"]);

    public LoopListContent scrollContent = null!;
    public Label labTitle = null!, labRanking = null!, labRankingText = null!;
    public CommonPlayerIcon icon = null!;
    public RankingPodium podium = null!;
    public AreanaWorshipMoney worshipMoney = null!;
    public Node tabs = null!;
    public Template tab = null!;

    /// <summary>
    /// The page whose rows are in the list now; null until the first rows have come. It can differ
    /// from the chosen type while a fetch is under way or after it failed.
    /// </summary>
    RankingPage? listed;

    /// <summary>The ranking that is shown, and shown again the next time.</summary>
    public static UIRankingType ShowUIRankingType { get => Kept.Type; set => Kept.Type = value; }

    public static RankingBoard? instance => UI.Dialog.GetBaseUI<RankingBoard>(ThisInfo.Type);

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show()
    {
        if (FeatureDoor.IsOpen(Client.Leaderboard.GetFunc())) UI.Dialog.ShowUI<RankingBoard>(ThisInfo);
    }

    public static void Show(UIRankingType type)
    {
        ShowUIRankingType = type;
        Show();
    }

    public override void SetData() => SetRankingData(ShowUIRankingType);

    public override void Renew() => scrollContent.RefreshItemData();

    /// <summary>Fetches a ranking and shows it; until it has come, and after a failure, the rows stay as they are.</summary>
    public void SetRankingData(UIRankingType type)
    {
        // Must come before the tabs refresh, because each tab compares its own type with this one
        // to set its toggle.
        ShowUIRankingType = type;
        foreach (var node in tabs.Children) node.Get<RankingType>()!.Refresh();
        icon.SetData(Client.Me);
        // Emptied at once, so that the old ranking's place doesn't stand under the new tab while
        // the rows are awaited.
        labRanking.Text = labRankingText.Text = "";
        worshipMoney.SetShown(false);
        // A type without a page, such as None, gives null, and then nothing is fetched.
        var page = Array.Find(RankingPage.All, page => page.Type == type);
        AwaitData(() => page?.Fetch((place, rows) =>
        {
            // Null rows mean a failure, and the board may have been closed during the wait; in
            // both cases nothing is drawn.
            if (rows is not null && !IsDestroyed) Fill(page, place, rows);
        }));
    }

    protected override void OnCreate()
    {
        // One tab for each page, in the order of the array.
        foreach (var page in RankingPage.All) tab.Build(tabs).Get<RankingType>()!.SetPage(page);
    }

    void Fill(RankingPage page, int place, IList rows)
    {
        (labRanking.Text, labRankingText.Text) = page.Describe(place, rows.Count);
        labTitle.Text = $"{page.Name}排行榜";
        // Another page can have another row layout, so its rows can't reuse the old ones. The same
        // page fetched again, as after a title was taken, keeps its rows and is only refilled.
        if (page != listed) scrollContent.ClearData();
        listed = page;
        scrollContent.item = page.Row;
        scrollContent.Refill(rows, popsUp: true);
        // Only the arena's ranking has the worship money; SetRankingData hid it for the time of
        // the wait.
        worshipMoney.Refresh(page.Type == UIRankingType.Arena);
        podium.Show(rows.Cast<object>());
    }

    sealed class Memory
    {
        /// <summary>
        /// The first opening shows the first tab, which is the arena.
        /// </summary>
        public UIRankingType Type = RankingPage.All[0].Type;
    }
}

/// <summary>A tab of the <see cref="RankingBoard"/>.</summary>
public sealed class RankingType : Component
{
    RankingPage page = null!;

    public Toggle toggle = null!;
    public Label txtSelectedTitle = null!, txtUnselectTitele = null!;
    public CommonRedPoint redPoint = null!;

    public void SetPage(RankingPage shown)
    {
        page = shown;
        txtSelectedTitle.Text = txtUnselectTitele.Text = page.Name;
    }

    public void Refresh()
    {
        toggle.On = page.Type == RankingBoard.ShowUIRankingType;
        // A page without Notify passes null to the red dot.
        redPoint.SetData(page.Notify?.Invoke());
    }

    public void Select()
    {
        // A click on the tab already chosen only sets its toggle right again and fetches nothing.
        // The choice is compared, not the rows on show, so this doesn't repeat a failed fetch
        // either.
        if (page.Type == RankingBoard.ShowUIRankingType) Refresh();
        else Node.GetAbove<RankingBoard>()!.SetRankingData(page.Type);
    }
}

/// <summary>Goes on a button of another screen: <c>+ RankingButton type=Pet</c>.</summary>
public sealed class RankingButton : Component
{
    public UIRankingType type;

    /// <summary>
    /// The type is read at the click, not when the button is created.
    /// </summary>
    protected override void OnCreate() => Get<Button>()!.Clicked.Add(() => RankingBoard.Show(type));
}

public sealed class RankListName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Leaderboard.GetFunc();
    public override void Show() => RankingBoard.Show();
}
