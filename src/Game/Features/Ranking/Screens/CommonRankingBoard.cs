namespace GameUI;

/// <summary>Any ranking that a feature has fetched by itself.</summary>
public sealed class CommonRankingBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_CommonRanking, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Misc/CommonRankingBoard"]);

    public LoopListContent scrollContent = null!;
    public Label txtTitle = null!, txtMine = null!;
    public Node goNoRank = null!;
    public RankingPodium podium = null!;

    /// <param name="leaders">Null, as after a failed request, shows an empty board.</param>
    /// <param name="mine">The player's own place and score, for those who may stand below the rows.</param>
    public static void Show(string title, ListItemName item, IEnumerable<IPlayerLeader>? leaders, (int, string)? mine = null) =>
        UI.Dialog.ShowUI<CommonRankingBoard>(ThisInfo, board => board.SetRankingData(title, item, leaders, mine));

    public void SetRankingData(string title, ListItemName item, IEnumerable<IPlayerLeader>? leaders, (int Place, string Score)? mine = null)
    {
        List<IPlayerLeader> rows = [.. leaders ?? []];
        var (place, score) = mine ?? (rows.Find(static row => row.Player.IsMe) is { } own ? (own.RankingIndex, own.RankingText) : default);
        scrollContent.ClearData();
        (scrollContent.item, txtTitle.Text, goNoRank.Active) = (item, title, rows.Count == 0);
        scrollContent.setData(rows);
        podium.Show(rows);
        txtMine.Text = place > 0 ? $"我的排名：{place}　{score}" : "我的排名：未上榜";
    }

    public override void ResumeUI()
    {
        base.ResumeUI();
        scrollContent.RefreshItemData();
    }
}
