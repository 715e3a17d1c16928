/*
 * Shows a ranking whose rows the caller already has, under a title and with a row layout of the
 * caller's choice. Show opens the dialog and passes all three to SetRankingData, which fills the
 * list, the podium and the line with the player's own place. Nothing is fetched here, and Renew
 * only redraws the rows.
 */
namespace GameUI;

/// <summary>Any ranking that a feature has fetched by itself.</summary>
public sealed class CommonRankingBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_CommonRanking, [BackGround, "UI/Dialog/Misc/CommonRankingBoard"]);

    public LoopListContent scrollContent = null!;
    public Label txtTitle = null!, txtMine = null!;
    public Node goNoRank = null!;
    public RankingPodium podium = null!;

    /// <param name="leaders">Null, as after a failed request, shows an empty board.</param>
    public static void Show(string title, ListItemName item, IEnumerable<IPlayerLeader>? leaders) =>
        UI.Dialog.ShowUI<CommonRankingBoard>(ThisInfo, board => board.SetRankingData(title, item, leaders));

    public void SetRankingData(string title, ListItemName item, IEnumerable<IPlayerLeader>? leaders)
    {
        List<IPlayerLeader> rows = [.. leaders ?? []];
        // The own place is looked up among the rows themselves, so a player below the end of the
        // list reads "未上榜".
        var own = rows.Find(static row => row.Player.IsMe);
        // The old rows go before the layout changes, as they were built for the previous one.
        scrollContent.ClearData();
        scrollContent.item = item;
        txtTitle.Text = title;
        goNoRank.Active = rows.Count == 0;
        scrollContent.setData(rows);
        podium.Show(rows);
        txtMine.Text = own is null ? "我的排名：未上榜" : $"我的排名：{own.RankingIndex}　{own.RankingText}";
    }

    public override void Renew() => scrollContent.RefreshItemData();
}
