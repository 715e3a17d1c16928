/*
 * Shows how a pinnacle match ended. Show or ShowDefeat opens the board, SetData fills it from the
 * match info of Client.PinnacleArena, and OnStart announces the outcome and arranges what follows.
 * PinnacleArenaResultListItem draws one bout and opens its damage, and
 * PinnacleArenaBestRankingDialog follows a won match that set a new best place. Both dialogs read
 * the shared match info when they are filled, so it must still hold this match when the second one
 * opens.
 */
using Game;

namespace GameUI;

/// <summary>The end of a match, won or lost, bout by bout.</summary>
public sealed class PinnacleArenaResultBoard : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/PinnacleArena/PinnacleArenaResultBoard";
    const float ShowSeconds = 1.6f;
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_PinnacleArenaResult, [BackGroundNoClick, ITEM_NAME]) { SortIndex = 0 };

    public LoopListContent scrollContent = null!;

    /// <summary>What is shown after a win, and what after a loss.</summary>
    public Node[] win = [], fail = [];

    public Label labScore = null!, labRanking = null!, labTeamLevel = null!;
    public CommonPlayerIcon myIcon = null!, enemyIcon = null!;
    public TeamStage stage = null!;

    static PinnacleArenaInfo Match => Client.PinnacleArena.PinnacleArenaInfo;

    public static void Show() => ResultBoards.Show<PinnacleArenaResultBoard>(ThisInfo);

    /// <summary>Who has given up sees the board of any lost battle.</summary>
    public static void ShowDefeat()
    {
        if (Match.IsSurrender) DefeatBoard.Show();
        else Show();
    }

    public override void SetData()
    {
        foreach (var node in win) node.Active = Match.IsWon;
        foreach (var node in fail) node.Active = !Match.IsWon;
        labScore.Text = $"{Match.MyWins} : {Match.EnemyWins}";
        labTeamLevel.Text = $"Lv.{Client.Me.Level.Level}";
        int place = Client.PinnacleArena.Ranking;
        // Only a won match that changed the place names it: from 8 to 5 reads "排名升至第5名". A loss,
        // no place (0) or the same place reads "排名不变".
        labRanking.Text = Match.IsWon && place > 0 && place != Match.OldRanking ? $"排名升至第{place}名" : "排名不变";
        myIcon.SetData(Client.Me);
        enemyIcon.SetData(Match.Rival);
        scrollContent.Refill(Match.Bouts, popsUp: true);
        // Picks the last bout that ended as the whole match did, so the team on stage fits the
        // result. Pets are left out, a bout without an own team gives an empty stage, and with no
        // such bout the stage isn't touched.
        if (Match.Bouts.FindLast(bout => bout.IsWon == Match.IsWon) is { } last)
            stage.Show([.. last.Mine?.Heros.OfType<HeroInfo>().Where(static member => !member.IsPet) ?? []], last.IsWon ? "win" : "greet");
    }

    // Whoever leaves before that reads the news on the way back.
    protected override void OnStart()
    {
        ResultBoards.TellOutcome(Match.IsWon ? EventEnum.UI_GameOver_Win : EventEnum.UI_GameOver_Fail);
        // Handed over as a method to call later, so the dialog for the new best place opens after
        // this board and not on top of it.
        if (Match.IsWon && Match.IsNewBest) UI.Interface.ShowAfterResult(PinnacleArenaBestRankingDialog.Show);
        After(ShowSeconds, UI.Interface.ShowHeldNews);
    }
}

/// <summary>A bout of the match that has just been fought.</summary>
public sealed class PinnacleArenaResultListItem : PinnacleBoutItem
{
    protected override string Title => $"第{CommonUtil.GetChineseNum(Info.Number)}局";

    public void BtnShowTeamDamage()
    {
        // Both teams must have their heroes, as the damage dialog sets the two sides against each
        // other; otherwise the click does nothing.
        if (Info is not { Mine.Heros: var mine, Theirs.Heros: var theirs }) return;
        DamageDialog.Show(UIInterface.GetMineDamagesStatisByHero(mine), UIInterface.GetEnemyDamagesStatisByHero(theirs));
    }
}

/// <summary>Tells of a new best place, and what it has brought.</summary>
public sealed class PinnacleArenaBestRankingDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PinnacleArenaBestRanking,
        [BackGroundNoClick, "UI/Dialog/PinnacleArena/PinnacleArenaBestRankingDialog"]);

    public Label labHistoryRanking = null!, labNowRanking = null!, labAddRanking = null!, labReward = null!;
    public CommonItemIcon[] itemIcons = [];

    public static void Show() => UI.Dialog.ShowUI<PinnacleArenaBestRankingDialog>(ThisInfo);

    public override void SetData()
    {
        var match = Client.PinnacleArena.PinnacleArenaInfo;
        int before = match.OldHistoryRanking;
        int now = Client.PinnacleArena.HistoryRanking;
        // A best place below 1 means there was none before, which reads "无".
        labHistoryRanking.Text = before < 1 ? "无" : $"{before}";
        labNowRanking.Text = $"{now}";
        labReward.Text = $"{match.GemGet}";
        // Without an earlier place the difference means nothing, so its label is hidden. From 120
        // to 95 it reads "提升25名", as a smaller number is a better place.
        labAddRanking.SetShown(before > 0);
        labAddRanking.Text = $"提升{before - now}名";
        itemIcons.ShowEach(match.ExtraRewards, static (icon, item) => icon.SetItemIconData(item.Data, item.Amount));
    }
}
