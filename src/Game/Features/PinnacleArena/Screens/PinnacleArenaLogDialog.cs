/*
 * Leads from the list of past matches to the bouts of one of them. The dialog gets its entries
 * from the arena module. A click on an entry fetches that match's bouts into the same log object,
 * and only then does the detail dialog open to show score and bouts.
 */
namespace GameUI;

public sealed class PinnacleArenaLogDialog : BattleLogDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PinnnacleArenaBattleLog,
        [BackGround, "UI/Dialog/PinnacleArena/PinnacleArenaLogDialog"]);

    public static void Show() => UI.Dialog.ShowUI<PinnacleArenaLogDialog>(ThisInfo);

    protected override void Fetch(Action<bool, List<BattleLog>?> onDone) => Client.PinnacleArena.GetBattleLog(onDone);
}

public sealed class PinnacleArenaLogItem : BattleLogItem
{
    public void BtnShowDetail()
    {
        // Throws for any other kind of log, so Fetch has to deliver entries of this type.
        var match = (PinnacleArenaBattleLog)Info;
        Client.PinnacleArena.GetBattleLogDetail(match, isDone =>
        {
            // The reply may come after the entry is gone, and then no dialog should pop up.
            if (isDone && !IsDestroyed) PinnacleArenaBattleDetailDialog.Show(match);
        });
    }
}

/// <summary>The bouts of a match in the log.</summary>
public sealed class PinnacleArenaBattleDetailDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PinnacleArenaBattleDetail,
        [BackGroundNoClick, "UI/Dialog/PinnacleArena/PinnacleArenaBattleDetailDialog"]);

    public LoopListContent loopListContent = null!;
    public CommonPlayerIcon myIcon = null!, enemyIcon = null!;
    public Label labScore = null!;
    public Node goEmpty = null!;

    /// <param name="log">With its bouts fetched.</param>
    public static void Show(PinnacleArenaBattleLog log) =>
        UI.Dialog.ShowUI<PinnacleArenaBattleDetailDialog>(ThisInfo, dialog => dialog.SetData(log));

    void SetData(PinnacleArenaBattleLog log)
    {
        myIcon.SetData(log.Self);
        enemyIcon.SetData(log.Enemy);
        // Seen from the player's side: two bouts won and one lost read "2 : 1".
        labScore.Text = $"{log.Bouts.Count(static bout => bout.IsWon)} : {log.Bouts.Count(static bout => !bout.IsWon)}";
        goEmpty.Active = log.Bouts.Count == 0;
        loopListContent.setData(log.Bouts);
    }
}

public sealed class PinnacleArenaBattleDetailItem : PinnacleBoutItem
{
    /// <summary>
    /// Number already counts from 1, so nothing is added.
    /// </summary>
    protected override string Title => $"第{CommonUtil.GetChineseNum(Info.Number)}战";
}
