/*
 * Shows guild battles under day headings on a board with two tabs. Show asks for the player's own
 * log and opens the board only once that has come; later changes of tab go through Fetch. Both
 * ways end in Fill, which sets the tab, the empty sign and the rows together. The rows are one
 * mixed list of day starts and battles, and GuildAcrossFightLogItem tells the two apart by their
 * type.
 */
using OrvPlugin.UI;

namespace GameUI;

/// <summary>The player's battles or those of the whole guild, day by day.</summary>
public sealed class GuildAcrossLogBoard : DialogUI
{
    const int MyTab = 0;

    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_GuildAcrossLog, [BackGround, "UI/Dialog/GuildAcross/GuildAcrossLogBoard"]);

    public LoopListContent scrollContent = null!;
    public Node goEmpty = null!;
    public TabBar tabs = null!;

    public static void Show() => GuildAcrossBoard.Fight.GetMyFightLog(static (isDone, logs) =>
    {
        if (isDone) UI.Dialog.ShowUI<GuildAcrossLogBoard>(ThisInfo, board => board.Fill(MyTab, logs));
    });

    /// <summary>The battles, with a time before those of each day.</summary>
    public static List<object> RowsOf(List<GuildAcrossFightLog> logList) =>
        [.. logList.GroupBy(static log => log.Time.GetDayStart()).SelectMany(static day => day.Prepend<object>(day.Key))];

    public override void SetData()
    {
        if (tabs.Current != MyTab) Fetch(tabs.Current); // on the way back it was only given the player's own
    }

    public void ChooseLog(int tab)
    {
        if (tab != tabs.Current) Fetch(tab);
    }

    /// <summary>
    /// The tab is set in Fill, when the reply is there, so a failed request leaves the shown tab
    /// and rows as they were.
    /// </summary>
    void Fetch(int tab)
    {
        if (tab == MyTab) GuildAcrossBoard.Fight.GetMyFightLog(OnFetched);
        else GuildAcrossBoard.Fight.GetFightLog(OnFetched);

        void OnFetched(bool isDone, List<GuildAcrossFightLog> logs)
        {
            // The board may be closed before the reply comes. The tab is the one this request was
            // made for, so heading and rows match even if another was asked for meanwhile.
            if (isDone && !IsDestroyed) Fill(tab, logs);
        }
    }

    void Fill(int tab, List<GuildAcrossFightLog> logList)
    {
        tabs.Current = tab;
        goEmpty.Active = logList.Count == 0;
        // Battles at 20:00 and 9:00 today and one yesterday, in that order, give five rows: day,
        // battle, battle, day, battle. Grouping keeps the order of the log and sorts nothing.
        scrollContent.setData(RowsOf(logList));
    }
}

/// <summary>A battle, or the heading of a day.</summary>
public sealed class GuildAcrossFightLogItem : BaseLoopListItem
{
    public Node goContent = null!, goMarker = null!;
    public CommonPlayerIcon ourIcon = null!, theirIcon = null!;
    public Picture sprOurResult = null!, sprTheirResult = null!;
    public Label txtTime = null!, txtOurGuild = null!, txtTheirGuild = null!, txtStage = null!, txtCount = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        goContent.Active = data is GuildAcrossFightLog;
        goMarker.Active = data is long;
        // Whatever isn't a battle must be a boxed long, as the cast throws on other types, even
        // int.
        if (data is GuildAcrossFightLog log) Show(log);
        else (txtStage.Text, txtCount.Text) = GuildAcrossBoard.NameOf(GuildAcrossFight.StageAt((long)data));
    }

    static void Seal(Picture seal, bool hasWon) => seal.Show(AtlasManager.UIAtlasName, hasWon ? "Icon_UI_Win" : "Icon_UI_Defeat");

    void Show(GuildAcrossFightLog log)
    {
        ourIcon.SetData(log.OurSide);
        theirIcon.SetData(log.TheirSide);
        Seal(sprOurResult, log.Win);
        Seal(sprTheirResult, !log.Win);
        txtTime.Text = CommonUtil.GetTimeAgo(log.TimeBefore);
        txtOurGuild.Text = Label.Escape(log.OurGuild);
        txtTheirGuild.Text = Label.Escape(log.TheirSide.GuildInfoText);
    }
}
