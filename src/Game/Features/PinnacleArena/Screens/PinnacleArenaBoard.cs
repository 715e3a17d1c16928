/*
 * Shows the player's standing in the arena and offers the ways to challenge, wait, pay or defend.
 * Show refreshes the arena first and opens the board only while a season runs. SetData fills
 * everything from the shared arena module, and UpdateTime repeats each second just the part that
 * moves with the clock. Actions that change the arena end in Refill, which draws the board again
 * if it still exists.
 */
using OrvPlugin.UI;

namespace GameUI;

/// <summary>The pinnacle arena: where the player stands, and the rivals on their peaks.</summary>
public sealed class PinnacleArenaBoard : DialogUI
{
    const string SeasonIsOver = "赛季已结束，请等待新赛季开启";
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_PinnacleArena, [MenuBackground, "UI/Dialog/PinnacleArena/PinnacleArenaBoard"])
        {
            SortIndex = 0,
        };

    /// <summary>From the first stage on.</summary>
    static readonly (string Badge, string Title)[] stages = [("Icon_Cruel", "斗帝"), ("Icon_Cold", "天绝"), ("Icon_Fury", "地皇")];

    public Label txtTitle = null!, labRanking = null!, labBattlePower = null!, labFightTimes = null!, labNextTime = null!,
        labDiamondNum = null!, txtNickName = null!, txtVipTip = null!, labSeason = null!, labTeams = null!;
    public Picture imgRank = null!;
    public Node goReset = null!, goChange = null!, goTicket = null!, goWorshipMoney = null!;

    /// <summary>From the highest peak down.</summary>
    public PinnacleArenaEnemyItem[] rivals = [];

    /// <summary>Which season it is and how long it lasts, or how long until the next.</summary>
    public static string SeasonText => Arena.IsSeasonEnd
        ? $"赛季已结束（距下一赛季开始还有{CommonUtil.GetDayOrTime(Math.Max(Arena.NewSeasonStartTime, 0))}）"
        : $"第{RankBoard.TocharNum(Arena.SeasonID)}赛季 （距结束还有{CommonUtil.GetDayOrTime(Arena.SeasonRemainTime)}）";

    static ModPinnacleArena Arena => Client.PinnacleArena;

    public static void Show()
    {
        if (!FeatureDoor.IsOpen(Arena.GetFunc())) return;
        // The season is judged in the callback, by what the arena holds after the refresh. A
        // failed refresh opens nothing.
        Arena.RefreshInfo(static isDone =>
        {
            if (isDone && CheckSeason()) UI.Dialog.ShowUI<PinnacleArenaBoard>(ThisInfo);
        });
    }

    /// <summary>False between two seasons, after saying so.</summary>
    public static bool CheckSeason()
    {
        if (!Arena.IsSeasonEnd) return true;
        AudioController.Instance?.SetAudio(AudioName.Audio_Show_Lock_Tip);
        TextTip.Show(SeasonIsOver);
        return false;
    }

    public override void SetData()
    {
        // Stages count from 1 and the array from 0, so stage 1 takes the first entry.
        var (badge, title) = stages[Arena.GetStage(Arena.Ranking) - 1];
        txtTitle.Text = Arena.GetFunc().DisplayName;
        txtNickName.Text = title;
        imgRank.Show(AtlasManager.UIAtlasName, badge);
        // A place is shown as its number. Without one, a player who once had a place reads that
        // they are off the list, and one who never had any gets the configured text.
        labRanking.Text = Arena.Ranking > 0 ? $"{Arena.Ranking}"
            : Arena.HistoryRanking > 0 ? "未入榜" : Client.System.GetMiscValue("PArena.FirstRanking");
        labTeams.Text = $"以{CommonUtil.GetChineseNum(Arena.NowTeamNumber)}队守擂";
        labBattlePower.WriteLarge(Arena.BattlePoint);
        txtVipTip.Text = $"VIP {UIData.StrColorLightRed}{Arena.NoCDAtVIPLevel}{UIData.StrColorEnd} 再次挑战无等待时间";
        goWorshipMoney.Active = Arena.WorshipMoney > 0;
        // No rivals yet counts as an empty list. An item that gets the same rival object again
        // returns at once, so a refill doesn't build its figure anew.
        rivals.ShowEach(Arena.EnemyPlayers ?? [], static (PinnacleArenaEnemyItem peak, PinnacleArenaEnemy rival) => peak.SetData(rival));
        // Called here too, or the texts and buttons would wait for the next tick.
        UpdateTime();
    }

    public void OnDenfenceClick() => PinnacleArenaPrepareBoard.Show(null);
    public void ShowPinnacleArenaLogDialog() => PinnacleArenaLogDialog.Show();
    public void ShowPinnacleArenaRuleDialog() => PinnacleArenaRuleDialog.Show();
    public void ShowStore() => StoreBoard.Show(ShopType.PinnacleArena, false);

    public void ResetCD()
    {
        // Asked at the click, because the board can stay open past the end of the season.
        if (CheckSeason()) TicketOffers.ResetCD(Arena, Refill);
    }

    public void BuyTicket()
    {
        if (CheckSeason()) TicketOffers.BuyTicket(Arena, Refill);
    }

    public void ChangeEnemy()
    {
        // Whether the request worked is ignored: the board is drawn again from whatever the arena
        // now holds.
        if (CheckSeason()) Arena.RefreshEnemy(_ => Refill());
    }

    public void GetWorshipMoney() => Arena.GetWorshipMoney((isDone, gold) =>
    {
        // The tip needs success, but the refill comes either way.
        if (isDone) TextTip.Show($"被膜拜获得{gold}金币");
        Refill();
    });

    /// <summary>For replies, which may come after it has closed.</summary>
    public void Refill()
    {
        if (!IsDestroyed) SetData();
    }

    protected override void OnCreate()
    {
        this.EachSecond(UpdateTime);
        // A new day fetches the state again, as redrawing alone would show the old day's values.
        this.Hear(() => Arena.RefreshInfo(_ => Refill()), EventEnum.System_OverDay);
    }

    // All that changes by itself, such as the wait.
    void UpdateTime()
    {
        // Read once, so that the wait and the three buttons agree. At most one button shows:
        // change when the player can enter, reset during the wait, ticket when the limit is
        // reached. Any other state hides all three.
        var state = Arena.GetEnterState();
        labSeason.Text = SeasonText;
        labFightTimes.Text = $"{Arena.RemainPlayTimes}/{Arena.PlayLimit}";
        labNextTime.Text = state == ArenaEnterState.InCD ? CommonUtil.GetSimpleFormatTime(Arena.PlayCDTime) : "";
        labDiamondNum.Text = $"{Arena.ResetCDGemCost} 重置";
        // The VIP hint goes away when a reset costs nothing.
        txtVipTip.SetShown(Arena.ResetCDGemCost > 0);
        goChange.Active = state == ArenaEnterState.CanEnter;
        goReset.Active = state == ArenaEnterState.InCD;
        goTicket.Active = state == ArenaEnterState.Limited;
        // Hidden buttons are greyed as well, so the loop needn't know which one is on show.
        foreach (var button in new[] { goChange, goReset, goTicket }) button.SetGrey(Arena.IsClosed);
    }
}
