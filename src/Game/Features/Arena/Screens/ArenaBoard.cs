/*
 * Draws the arena's main screen from the state that Client.Arena keeps. Show refreshes that state
 * first and opens the dialog only if it came; SetData then fills the fixed texts and leaves the
 * rest to UpdateBoardData, which Renew and the callbacks of purchases, new rivals and a new day
 * run again. A timer keeps the buttons in step with the wait between fights. A rival's row asks
 * TicketOffers.Allows before it opens FightPrepareBoard.
 */
namespace GameUI;

/// <summary>The player's place and defence beside the rivals who can be challenged.</summary>
public sealed class ArenaBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Arena, [MenuBackground, "UI/Dialog/Arena/ArenaBoard"]) { SortIndex = 0 };

    /// <summary>
    /// The list last given to scrollContent, compared by reference, so redrawing the board doesn't
    /// set the same rivals again; new ones have to come in a new list.
    /// </summary>
    List<ArenaEnemy>? listed;

    public Label labTitle = null!, labRanking = null!, labBattlePower = null!, labFightCount = null!, labVipTip = null!;
    public Label labNextTime = null!, labDiamondNum = null!;
    public CommonPlayerIcon icon = null!;
    public CommonHeroIconBase[] defenders = [];
    public Node goReset = null!, goChange = null!, goBuy = null!;
    public LoopListContent scrollContent = null!;

    public static ArenaBoard? instance => UI.Dialog.GetBaseUI<ArenaBoard>(ThisInfo.Type);

    static ModArena Arena => Client.Arena;

    public static void Show()
    {
        if (!FeatureDoor.IsOpen(Arena.GetFunc())) return;
        Arena.RefreshInfo(static isThere => { if (isThere) UI.Dialog.ShowUI<ArenaBoard>(ThisInfo); });
    }

    public override void SetData()
    {
        labTitle.Text = Arena.GetFunc().DisplayName;
        labVipTip.Text = $"VIP {UIData.StrColorLightRed}<size=26>{Arena.NoCDAtVIPLevel}</size>{UIData.StrColorEnd} 再次挑战无等待时间";
        icon.SetData(Client.Me);
        UpdateBoardData();
    }

    public override void Renew() => UpdateBoardData();

    public void UpdateBoardData()
    {
        // Replies and purchase callbacks can arrive after the dialog is gone.
        if (IsDestroyed) return;
        // The cost is 0 from NoCDAtVIPLevel on, so the tip is hidden from those who already have
        // no wait.
        labVipTip.SetShown(Arena.ResetCDGemCost > 0);
        labRanking.Text = Arena.HistroyRanking == 0 ? "未入榜" : $"{Arena.Ranking}";
        labBattlePower.WriteLarge(Arena.DefenceTeam?.TotalBattlePoint ?? 0);
        labFightCount.Text = $"{Arena.RemainPlayTimes}/{Arena.PlayLimit}";
        defenders.ShowTeam(Arena.DefenceTeam?.Heros.Where(static hero => hero is { IsPet: false }));
        UpdateButton();
        if (Arena.EnemyPlayers is { } rivals && rivals != listed)
        {
            listed = rivals;
            scrollContent.setData(rivals);
        }
    }

    public void ShowFightPrepare() => FightPrepareBoard.Show(new ArenaDefencePreparation());
    public void ResetCD() => TicketOffers.ResetCD(Arena, UpdateBoardData);
    public void BuyTicket() => TicketOffers.BuyTicket(Arena, UpdateBoardData);
    public void ShowArenaLogDialog() => ArenaLogDialog.Show();
    public void ShowArenaRuleDialog() => ArenaRuleDialog.Show();

    public void ChangeEnemy()
    {
        int cost = Arena.RefreshEnemyCost;
        // Too few gems are told first: a cost of 20 with 15 gems ends here. A cost of 0 passes
        // even with no gems and refreshes without a question.
        if (Client.Me.Gem.Amount < cost) GameUIInterface.ShowNoGemTip("刷新敌人", cost);
        else if (cost < 1) Refresh();
        else NoticeTip.Show(NoticeTipData.Price($"是否支付 {cost} 元宝刷新对手", Refresh));

        void Refresh() => Arena.RefreshEnemy(_ => UpdateBoardData());
    }

    protected override void OnCreate()
    {
        this.EachSecond(UpdateButton);
        this.Hear(() => Arena.RefreshInfo(_ => UpdateBoardData()), EventEnum.System_OverDay);
    }

    void UpdateButton()
    {
        // At most one of the three nodes shows: fights left but a wait running gives goReset, no
        // fights but a ticket to be had gives goBuy, and BuyTicketLimited none.
        var state = Arena.GetEnterState();
        goChange.Active = state == ArenaEnterState.CanEnter;
        goReset.Active = state == ArenaEnterState.InCD;
        goBuy.Active = state == ArenaEnterState.Limited;
        labDiamondNum.Write(Arena.ResetCDGemCost);
        labNextTime.Text = CommonUtil.GetSimpleFormatTime(Arena.PlayCDTime);
    }
}

/// <summary>A rival on that board, in person; a click shows their team.</summary>
public sealed class ArenaEnemyItem : ListItem<ArenaEnemy>
{
    public CharacterRotate figure = null!;
    public Label labRanking = null!, labName = null!, labLevel = null!, labBattlePower = null!;
    public CommonHeroIconBase[] team = [];
    public Button fight = null!;

    public override void RefreshData()
    {
        labName.Text = Label.Escape(Info.GetNickName());
        labLevel.Text = $"Lv.{Info.Level.Level}";
        labRanking.Write(Info.Ranking);
        labBattlePower.WriteLarge(Info.BattlePoint);
        // Needs a rival read with a team; the pattern drops empty places as well as pets.
        team.ShowTeam(Info.Team!.Heros.Where(static hero => hero is { IsPet: false }));
        figure.ShowSingleHero(Info.Figure);
    }

    public void ShowTeamInfo() => TeamInfoDialog.Show(Info);

    public void FightPrepare()
    {
        // Allows tells the reason or offers a ticket itself; buying one only redraws the board,
        // and the player has to press again.
        if (TicketOffers.Allows(Client.Arena, ArenaBoard.instance!.UpdateBoardData)) FightPrepareBoard.Show(new ArenaPreparation(Info));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Limited leaves the button bright, because a press then offers a ticket.
        this.EachSecond(() => TicketOffers.ShowChallenge(Client.Arena, fight));
    }
}

/// <summary>Goes on the button that leads to an arena's shop.</summary>
public sealed class ArenaStoreButton : Component, IClickable
{
    public ShopType type = ShopType.Arena;

    public void OnClick(Pointer pointer) => StoreBoard.Show(type, false);
}
