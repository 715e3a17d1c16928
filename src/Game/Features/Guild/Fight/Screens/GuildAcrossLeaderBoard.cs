/*
 * Shows the ranking of guilds and players for one stage of the week, chosen by tab. Both Show and
 * a change of tab fetch the stage through the fight first, and only a successful answer reaches
 * Fill. The lists belong to the fight that GuildAcrossBoard also shows, so each fetch replaces
 * what both screens read.
 */
namespace GameUI;

/// <summary>The guilds and the players of each stage that the week has reached.</summary>
public sealed class GuildAcrossLeaderBoard : DialogUI
{
    const string Unranked = "未上榜";

    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_GuildAcrossLeader, [BackGround, "UI/Dialog/GuildAcross/GuildAcrossLeaderBoard"]);

    public Label txtTitle = null!, txtGuildRank = null!, txtGuildScore = null!, txtMyRank = null!;
    public Node goRanking = null!, goNoRanking = null!;
    public LoopListContent guildList = null!, playerList = null!;
    public TabBar stages = null!;

    /// <summary>
    /// Changes only in Fill, together with the tab. After a failed fetch it still names the stage
    /// whose lists are on screen, so that the other one can be chosen again.
    /// </summary>
    [NotASetting] public GuildAcrossPromotionStage ShowStage { get; private set; }

    static GuildAcrossFight Fight => GuildAcrossBoard.Fight;

    public static void Show()
    {
        Fight.GetFightLeaderBoard(Fight.NowPromotionStage, static isDone =>
        {
            // Fills by the stage that the fight says its lists belong to, so title, tab and lists
            // agree.
            if (isDone) UI.Dialog.ShowUI<GuildAcrossLeaderBoard>(ThisInfo, static board => board.Fill(Fight.RankedStage));
        });
    }

    public override void SetData()
    {
        var left = StageOf(stages.Current);
        if (left != ShowStage) Fetch(left); // something else was fetched before the way back
    }

    public void ChooseStage(int tab)
    {
        var stage = StageOf(tab);
        // The stage on screen needs no new request.
        if (stage == ShowStage) return;
        if (HasBegun(stage)) Fetch(stage);
        else TextTip.Show($"{GuildAcrossBoard.FightName}未进行到该阶段");
    }

    /// <summary>
    /// Tab 0 is InitFight and each further tab the next value, so tabs and enum must keep the same
    /// order without gaps.
    /// </summary>
    static GuildAcrossPromotionStage StageOf(int tab) => GuildAcrossPromotionStage.InitFight + tab;

    // On the day of rest the whole week lies behind.
    static bool HasBegun(GuildAcrossPromotionStage stage) =>
        Fight.GetTimeState() == GuildAcrossFightTimeState.RestTime || stage <= Fight.NowPromotionStage;

    void Fetch(GuildAcrossPromotionStage stage) =>
        Fight.GetFightLeaderBoard(stage, isDone => { if (isDone && !IsDestroyed) Fill(stage); });

    void Fill(GuildAcrossPromotionStage stage)
    {
        txtTitle.Text = $"{GuildAcrossBoard.FightName}排行榜";
        ShowStage = stage;
        stages.Current = stage - GuildAcrossPromotionStage.InitFight;
        // With the second stage under way, tabs 0 and 1 are normal and tab 2 is grey. A grey tab
        // only looks different; ChooseStage does the refusing.
        for (int tab = 0; tab < stages.Node.Children.Count; tab++) stages[tab].SetGrey(!HasBegun(StageOf(tab)));
        // One entry in either list is enough to show the ranking.
        goRanking.Active = Fight.GuildLeaders.Count + Fight.PlayerLeaders.Count > 0;
        goNoRanking.Active = !goRanking.Active;
        SetGuildList(Fight.GuildLeaders);
        SetPlayerList(Fight.PlayerLeaders);
    }

    void SetGuildList(List<GuildAcrossLeaderInfo> guilds)
    {
        guildList.setData(guilds);
        // The guild's place is looked up in the fetched list itself, so a guild that isn't in it
        // reads as unranked with a score of 0.
        var own = guilds.Find(static guild => guild.IsMyGuild);
        txtGuildRank.Text = own is null ? Unranked : $"{own.Ranking}";
        txtGuildScore.Text = $"{own?.Score ?? 0}";
    }

    void SetPlayerList(List<IPlayerLeader> players)
    {
        playerList.setData(players);
        txtMyRank.Text = players.Find(static leader => leader.Player.IsMe) is { } own ? $"{own.RankingIndex}" : Unranked;
    }
}
