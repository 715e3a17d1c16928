/*
 * Shows one game's ranking at a time, with a podium and the player's own row. The board turns a
 * tab into a game, stores it in showRankingType and has GameCenterRanking load it. That component
 * empties its view, asks for the rows and fills list, own row and podium from the reply, with a
 * second request for the score if the player isn't among them. Replies for a game that is no
 * longer wanted are dropped.
 */
namespace GameUI;

/// <summary>The rankings of the three merge games, under a tab each.</summary>
public sealed class GameCenterRankingBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GameCenterRank, [BackGround, "UI/Dialog/GameCenter/GameCenterRankingBoard"]);

    public TabBar tabs = null!;
    public GameCenterRanking ranking = null!;

    public static void Show() => UI.Dialog.ShowUI<GameCenterRankingBoard>(ThisInfo);

    public override void SetData() => SetRankingData(Client.GameCenter.showRankingType);

    public void Choose(int tab)
    {
        // Pressing the current tab sends no new request. The tab's number is cast, so the tabs
        // must stand in the order of the enum.
        if (tab != tabs.Current) SetRankingData((GameCenterRankingType)tab);
    }

    void SetRankingData(GameCenterRankingType type)
    {
        // Kept in the module, so that the board opens on this game next time.
        Client.GameCenter.showRankingType = type;
        tabs.Current = (int)type;
        ranking.Show(type);
    }
}

/// <summary>The ranking of a casual game, with the player's own row below it.</summary>
public sealed class GameCenterRanking : Component
{
    public LoopListContent listContent = null!;
    public GameCenterRankingItem meItemData = null!;

    /// <summary>Says so where the player has no score, once that is known.</summary>
    public Node noScore = null!;

    /// <summary>The first three, on their steps.</summary>
    public List<CommonPlayerIcon> podium = [];

    GameCenterRankingType wanted;

    public void Show(GameCenterRankingType game)
    {
        if (game != wanted) listContent.ClearData();
        wanted = game;
        // Own row, sign and podium are emptied at once, because a failed request brings no reply
        // that could replace the former game's.
        meItemData.SetShown(false);
        noScore.Active = false;
        ShowPodium([]);
        Client.GameCenter.GetRankList(game, rows =>
        {
            // If the player goes from one tab to another before the first has answered, the late
            // rows would otherwise appear under the wrong tab.
            if (!IsWanted(game)) return;
            // Done before the three uses below, so a row of the player's with score 0 counts as
            // missing too and leads to the request for the own score.
            rows.RemoveAll(static row => row.score == 0);
            listContent.Refill(rows, popsUp: true);
            SetMyScore(rows, game);
            ShowPodium(rows);
        });
    }

    void ShowPodium(List<GameCenterData> rows) => podium.ShowEach(rows, static (icon, row) => icon.SetData(row));

    bool IsWanted(GameCenterRankingType game) => !IsDestroyed && wanted == game;

    void SetMyScore(List<GameCenterData> rows, GameCenterRankingType game)
    {
        if (rows.Find(static row => row.IsMe) is { } mine) meItemData.SetData(mine);
        else Client.GameCenter.GetOwnScore(game, score =>
        {
            // Tested again, as this second reply may also come after a change of tab or the end of
            // the board.
            if (!IsWanted(game)) return;
            // With score 0 the row hides itself in SetData and noScore takes its place; with 350,
            // say, the row appears without a rank.
            meItemData.SetData(GameCenterData.Unranked(score));
            noScore.Active = score == 0;
        });
    }
}

/// <summary>
/// Serves both as a list row, through RefreshData, and as the player's own row, which
/// GameCenterRanking fills directly through SetData.
/// </summary>
public sealed class GameCenterRankingItem : ListItem<GameCenterData>
{
    const int Medals = 3, Numbered = 10;

    public Label txtName = null!, txtLevel = null!, txtRank = null!, txtScore = null!, txtNoRank = null!;
    public Picture imageMedal = null!, imageRole = null!;

    public override void RefreshData() => SetData(Info);

    public void SetData(GameCenterData row)
    {
        Node.Active = row.score != 0;
        txtName.Text = Label.Escape(row.GetNickName());
        txtLevel.Text = $"LV.{row.Level.Level}";
        txtScore.Text = $"{row.score}";
        // Rank 2 has a medal and a number, rank 7 only a number; rank 11, or 0 for unranked, has
        // neither and shows txtNoRank.
        bool hasMedal = row.rank is >= 1 and <= Medals, hasNumber = row.rank is >= 1 and <= Numbered;
        imageMedal.SetShown(hasMedal);
        if (hasMedal) imageMedal.Path = $"casual/medal-{row.rank}";
        txtRank.Text = hasNumber ? $"{row.rank}" : "";
        txtNoRank.SetShown(!hasNumber);
        // A row from Unranked carries no AvatarID, so its picture comes from Client.Me.
        imageRole.Show((row.IsMe || row.AvatarID <= 0 ? Client.Me : (PlayerInfo)row).Avatar.Content);
    }
}
