/*
 * Shows what the arena tells beside its board: past fights, the rules, a new best place, the
 * champion, and the team behind somebody's place. The log and the rules only hand arena data to
 * their shared base dialogs, which do the drawing. The others fill themselves in SetData, so their
 * data has to be in place before ShowUI: the champion is fetched first, and TeamInfoDialog.Show
 * stores the player in Memory.
 */
namespace GameUI;

public sealed class ArenaLogDialog : BattleLogDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ArenaLog, [BackGround, "UI/Dialog/Arena/ArenaLogDialog"]);

    public static void Show() => UI.Dialog.ShowUI<ArenaLogDialog>(ThisInfo);

    /// <summary>
    /// SetData of the base calls this and draws an empty log when the list is null.
    /// </summary>
    protected override void Fetch(Action<bool, List<BattleLog>?> onDone) => Client.Arena.GetBattleLog(onDone);
}

public sealed class ArenaRuleDialog : RankingRuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ArenaRule, [BackGround, "UI/Dialog/Arena/ArenaRuleDialog"]);

    protected override string FuncName => "Arena";
    protected override RewardBands Bands => Client.Arena.RewardList;
    protected override int Place => Client.Arena.Ranking;
    /// <summary>
    /// The large figure is the best place, while Place picks the reward: with a best of 12 and a
    /// present 40, 12 is written and the band for 40 is shown.
    /// </summary>
    protected override int ShownPlace => Client.Arena.HistroyRanking;

    public static void Show() => UI.Dialog.ShowUI<ArenaRuleDialog>(ThisInfo);
}

/// <summary>Follows a win that has brought the player further than ever.</summary>
public sealed class ArenaBestRankingDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ArenaBestRanking, [BackGroundNoClick, "UI/Dialog/Arena/ArenaBestRankingDialog"]);

    public Label labHistoryRanking = null!, labNowRanking = null!, labAddRanking = null!, labReward = null!;

    public static void Show() => UI.Dialog.ShowUI<ArenaBestRankingDialog>(ThisInfo);

    public override void SetData()
    {
        int before = Client.Arena.ArenaInfo.OldHistroyRanking;
        int best = Client.Arena.HistroyRanking;
        labHistoryRanking.Text = before < 1 ? "无" : $"{before}";
        labNowRanking.Write(best);
        // A smaller place is better, so a rise from 120 to 95 gives 25. Without an earlier place
        // the result is negative, and the next line hides it.
        labAddRanking.Write(before - best);
        labAddRanking.Node.Parent!.Active = before > 0;
        labReward.Write(Client.Arena.ArenaInfo.GemGet);
    }
}

/// <summary>Whom the statue in the city shows.</summary>
public sealed class ArenaChampionDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ArenaChampign, [BackGround, "UI/Dialog/Chat/ArenaChampionDialog"]);

    public CommonPlayerIcon icon = null!;
    public CharacterRotate figure = null!;
    public Label labLevel = null!, labGuild = null!, labID = null!, labHold = null!;
    public Button btnWorship = null!;

    /// <summary>
    /// The dialog counts on a champion being there, which Show ensures by opening only after a
    /// successful fetch.
    /// </summary>
    static ArenaEnemy Champion => Client.Arena.TopOnePlayer!;

    public static void Show() =>
        Client.Arena.GetTopOnePlayerInfo(static isThere => { if (isThere) UI.Dialog.ShowUI<ArenaChampionDialog>(ThisInfo); });

    public override void SetData()
    {
        icon.SetData(Champion);
        if (Champion.Figure is { } hero) figure.ShowSingleHero(hero);
        labGuild.Text = Champion.Guild is { } guild ? Label.Escape(guild.Name) : $"未加入{Client.FuncMgr.GetFunc("Guild")!.DisplayName}";
        labID.Text = Champion.PlayerID;
        btnWorship.SetGrey(!Champion.CanBeWorship);
        labLevel.Write(Champion.Level.Level);
        labHold.Write(Champion.HoldChampionTimes);
    }

    public void ShowTeamInfoDialog() => TeamInfoDialog.Show(Champion);

    public void OnButtonWorship()
    {
        // The grey button still takes presses, so that the player hears why.
        if (!Champion.CanBeWorship) TextTip.Show(Champion.WhyNoWorship);
        else Client.Arena.WorshipPlayer(Champion, isDone =>
        {
            // The reply may come after the dialog was closed, when figure and button can no longer
            // be used.
            if (!isDone || IsDestroyed) return;
            TextTip.Show($"获得{Client.Arena.WorshipReward}金币");
            figure.Perform("win");
            btnWorship.SetGrey(true);
        });
    }
}

/// <summary>Somebody in the arena with the team that defends their place.</summary>
public sealed class TeamInfoDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TeamInfo, [BackGround, "UI/Dialog/Misc/TeamInfoDialog"]);

    public CommonPlayerIcon icon = null!;
    public Label labRanking = null!, labWinTimes = null!, labBattlePower = null!, labGuildText = null!;
    public CommonHeroIconBase[] heros = [];
    public TeamStage stage = null!;
    public Node noTeamTip = null!;

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show(ArenaEnemy player)
    {
        // Has to precede ShowUI, which is given no player; SetData reads it from here.
        Kept.Player = player;
        UI.Dialog.ShowUI<TeamInfoDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var player = Kept.Player;
        // A missing team becomes an empty list, which brings up noTeamTip; OfType drops empty
        // places. Pets aren't filtered out here, unlike on the arena board.
        List<HeroInfo> team = [.. player.Team?.Heros.OfType<HeroInfo>() ?? []];
        icon.SetData(player);
        labRanking.Write(player.Ranking);
        labWinTimes.Write(player.WinCount);
        labBattlePower.WriteLarge(player.BattlePoint);
        labGuildText.Text = Label.Escape(player.Guild?.Name ?? "无");
        heros.ShowTeam(team);
        stage.Show(team, "greet");
        noTeamTip.Active = team.Count == 0;
    }

    sealed class Memory
    {
        public ArenaEnemy Player = null!;
    }
}
