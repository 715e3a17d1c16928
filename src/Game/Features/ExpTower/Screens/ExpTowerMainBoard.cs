/*
 * Shows the tower and leads from the chosen floor to a run, a sweep or the fight with its keeper.
 * The choice lives in curInfo: a click on a floor sets it through SetRightContent, and the buttons
 * act on it. A run passes the check of tickets, then that of the double card in PrepareRun, and
 * then Prepare opens FightPrepareBoard; a challenge goes to Prepare directly. ExpTowerPreparation
 * finally saves the team and starts the battle.
 */
namespace GameUI;

/// <summary>The tower with its floors, and beside it what can be done on the chosen one.</summary>
public sealed class ExpTowerMainBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ExpTowerMain, [MenuBackground, "UI/Dialog/ExpTower/ExpTowerMainBoard"])
        {
            SortIndex = 0
        };

    public LoopListContent floors = null!;
    public ExpTowerContent ExpTowerContent = null!;
    public Label txtTicketCount = null!, txtDoubleExpCount = null!, txtSweepCardCount = null!;
    public Toggle doubleExp = null!;
    public Button butSweep = null!;

    [NotASetting] public ExpTowerLevelInfo curInfo { get; private set; } = null!;

    /// <summary>
    /// Outlives the board itself, so that a board built anew can return to the chosen floor.
    /// </summary>
    static Memory Kept => UI.Dialog.Remember<Memory>();
    static ModExpTower Tower => Client.ExpTower;
    static ItemData Tickets => Client.Item.FindItemByType(ItemType.ExpTowerTicket)!;
    static ItemData Cards => Client.Item.FindItemByType(ItemType.DoubleExpCard)!;
    static ItemData SweepTickets => Client.Item.FindItemByType(ItemType.ExpTowerSweepTicket)!;

    /// <summary>
    /// True only if the player wants to use a card and has none.
    /// </summary>
    bool LacksCard => doubleExp.On && Cards.NowAmount < 1;

    public static void Show()
    {
        if (!FeatureDoor.IsOpen(Tower.GetFunc())) return;
        // Forgotten before the board is shown, because Build reads it; a fresh visit starts at the
        // player's own height.
        Kept.Floor = null;
        UI.Dialog.ShowUI<ExpTowerMainBoard>(ThisInfo);
    }

    public override void SetData()
    {
        // curInfo is null until the first Build, so a later call doesn't throw away the choice.
        if (curInfo is null) Build();
    }

    public override void Renew() => RefreshData();

    public void SetRightContent(ExpTowerLevelInfo info)
    {
        curInfo = info;
        Kept.Floor = info.Data.Level;
        RefreshData();
    }

    public void OnDoubleExpValueChanged(bool isOn)
    {
        // Switching the toggle off below may bring this call again; LacksCard is false by then,
        // and it ends here.
        if (!LacksCard) return;
        doubleExp.On = false;
        TextTip.Show("双倍经验卡数量不足");
    }

    public void OnBuyClicked() => ExpTowerStoreDialog.Show();
    public void OnRuleClicked() => ExpTowerRuleDialog.Show();

    public void OnChallengeClicked()
    {
        // The next floor is the furthest allowed: with CurrentTower at 3, floor 4 can be
        // challenged and floor 5 is refused.
        if (curInfo.Data.Level > Tower.CurrentTower + 1) TextTip.Show("请勿跨层挑战!");
        else Prepare();
    }

    public void OnEnterClicked()
    {
        // If a run takes 3 tickets and the player has 1, 2 are missing, and the question shows the
        // price of 2.
        int missing = Tower.Ticket - Tickets.NowAmount;
        if (missing <= 0) ExpTowerEnterDialog.Show(Tower.Ticket, PrepareRun);
        else ExpTowerBuyTicketDialog.Show(new(Client.Item.Gem, Tickets.ConsumeAmount * missing), () => BuyMissing(missing));
    }

    public void OnSweepClicked()
    {
        int floor = curInfo.Data.Level;
        // The record is tested before the tickets, so that the store isn't offered for a floor
        // that can't be swept anyway. No entry means no finished run; an entry of 0 means a run
        // without experience.
        if (!Tower.HasRecord(floor)) TextTip.Show("锁妖塔经验尚未记录，请先完成一次！");
        else if (!Tower.RecordGreaterZero(floor)) TextTip.Show("您未在该层获得过经验！");
        else if (Tickets.NowAmount < Tower.Ticket) OfferStore("荡妖所需门票不足！");
        else if (SweepTickets.NowAmount < 1) OfferStore("荡妖所需荡妖券不足！");
        else if (LacksCard) OfferStore("荡妖所需双倍经验卡不足！");
        else Tower.Sweep(curInfo, doubleExp.On, static (isDone, gains) => { if (isDone) TaskGetRewardDialog.Show(gains); });
    }

    static void OfferStore(string lack)
    {
        TextTip.Show(lack);
        ExpTowerStoreDialog.Show();
    }

    // Opens at the highest floor that is open, or on the way back at the one that was chosen.
    void Build()
    {
        int floor = Kept.Floor ?? Tower.CurrentTower;
        // The clamp turns 0, for a player who has beaten no keeper, into floor 1. It relies on
        // floors numbered from 1 without gaps.
        curInfo = Tower.TowerLevels[Math.Clamp(floor, 1, Tower.TowerLevels.Count)];
        doubleExp.On = false;
        // Reversed, so that the top floor comes first in the list. curInfo must be set by now, as
        // the floors compare themselves with it.
        floors.setData(Tower.TowerLevels.Values.Reverse().ToList(), false, ScrollToChosen);
        RefreshData();
    }

    void BuyMissing(int tickets)
    {
        // The answer may come after the board is gone, so IsDestroyed is tested before going on to
        // the run.
        if (Client.Me.Gem.Amount < Tickets.ConsumeAmount * tickets) GameUIInterface.ShowNoGemTip();
        else Tickets.QuickBuy(tickets, isBought => { if (isBought && !IsDestroyed) PrepareRun(); });
    }

    void PrepareRun()
    {
        if (LacksCard) OfferStore("经验卡数量不足！");
        else Prepare();
    }

    void Prepare() => FightPrepareBoard.Show(new ExpTowerPreparation(curInfo, doubleExp.On));

    void RefreshData()
    {
        txtTicketCount.Write(Tickets.NowAmount);
        txtDoubleExpCount.Write(Cards.NowAmount);
        txtSweepCardCount.Write(SweepTickets.NowAmount);
        ExpTowerContent.SetData(curInfo);
        butSweep.SetGrey(!Tower.RecordGreaterZero(curInfo.Data.Level));
        // Lets the floors in view mark the chosen one anew, so curInfo has to be changed before
        // this.
        floors.RefreshItemData();
    }

    // A little below the middle, so that the next keeper is seen.
    void ScrollToChosen()
    {
        // The list runs from the top down: of 10 floors, 3 lie above floor 7. With cells of 200,
        // an offset of 0 and a panel of 800, that is 600, less 400 for half the panel, so it
        // scrolls to 200.
        float above = (Tower.TowerLevels.Count - curInfo.Data.Level) * floors.cellHeight - floors.offset;
        floors.Node.GetAbove<ScrollView>()!.ScrollTo(new(0, above - floors.PanelLength / 2), smoothly: false);
    }

    sealed class Memory
    {
        public int? Floor;
    }
}

/// <summary>The main screen's way to the tower.</summary>
public sealed class ExpTowerName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.ExpTower.GetFunc();

    public override void Show() => ExpTowerMainBoard.Show();
}

/// <summary>The team for a run on a floor, or for the fight with its keeper.</summary>
public sealed class ExpTowerPreparation(ExpTowerLevelInfo floor, bool useCard) : Preparation
{
    public override FightPrepareClass Class => FightPrepareClass.ExpTower;
    public override string Goal => floor.Data.Name;
    public override string ConfirmText => BeginFight;
    public override bool FillsGaps => true;

    public override TeamInfo MakeTeam() => CopyOf(Client.ExpTower.Team);

    public override void Confirm(TeamInfo team, Action<bool> onDone)
    {
        // Saved before the battle starts, so the team is kept whatever comes of the fight.
        Client.ExpTower.SaveTeam(CopyOf(team));
        StartBattle(new ExpTowerInfo(floor, useCard).StartGame, onDone);
    }
}
