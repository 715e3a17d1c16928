/*
 * Answers the buttons of the mine dialog, which act on the picked mine through info. Attacking and
 * occupying pass the level, lock and protection checks, then the daily limit, and end in Prepare,
 * which opens the team board. Occupying must first rid the player of a mine already held, by
 * collecting an expired one or abandoning a running one.
 */
namespace GameUI;

// Grey buttons still take clicks, and say why they are grey.
public sealed partial class MineInfoDialog
{
    public void BtnAttack()
    {
        if (!MayFight()) return;
        if (Mines.RemainAttackTimes < 1) GameUIInterface.ShowLimit("今日攻打次数已用完", "，是否查看VIP？", static row => row.MineAttackTimes);
        else Prepare(MineOperationType.Attack);
    }

    public void BtnOccupy()
    {
        if (!MayFight()) return;
        if (Mines.RemainOccupyTimes < 1) GameUIInterface.ShowLimit("今日占领次数已用完", "，是否查看VIP？", static row => row.MineOccupyTimes);
        else if (Mines.MyMine is not { } own) GoOn();
        else if (own.IsOutDate) MineBoard.Collect(_ => GoOn());
        else LookAgain(() => // nobody gives their own up for one that has been taken meanwhile
        {
            if (MayFight()) AskToAbandon(own, _ => GoOn());
        });

        // Raiders may have been faster, and then there is nothing left to give up.
        static void GoOn()
        {
            // The callers ignore whether their request succeeded, so this test alone decides: a
            // mine that is still held stops the occupation.
            if (Mines.MyMine is null) Prepare(MineOperationType.Occupy);
        }
    }

    public void BtnAbandon() => AskToAbandon(info, isDone =>
    {
        if (isDone) CloseScreen();
        else if (!IsDestroyed) LookAgain();
    });

    public void BtnChagneTeam() => FightPrepareBoard.Show(FightPrepareClass.MineDefence);

    static bool MayFight()
    {
        if (!LevelCheck()) return false;
        if (info.IsLocked) TextTip.Show("矿洞正在被攻打");
        else if (info.InSafeTime) TextTip.Show("矿洞处于保护时间");
        else return true;
        return false;
    }

    static bool LevelCheck()
    {
        if (Mines.Admits(Mines.MineMapDatas[info.ID].Page0, Client.Me.Level)) return true;
        // No field admits the level when this is -1, and the tip then leaves out the field and
        // names only the other kind of mine.
        int page = Mines.GetRequireMinePage(Client.Me.Level);
        string own = page > 0 ? $"{CommonUtil.GetChineseNum(page)}级矿场或者" : "";
        TextTip.Show($"当前等级无法进入该矿洞， 请选择{own}黑市矿场");
        return false;
    }

    static void Prepare(MineOperationType operation)
    {
        // Set before the board opens, because MinePreparation reads it to name the goal and to
        // choose between robbing and occupying.
        info.OperationType = operation;
        FightPrepareBoard.Show(FightPrepareClass.Mine);
    }

    static void AskToAbandon(MineInfo own, Action<bool> onDone) =>
        NoticeTip.Show(NoticeTipData.Loss("将丢弃现有的矿洞并领取收益，是否继续？", () => own.Abandon(onDone)));
}
