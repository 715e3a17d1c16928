namespace GameUI;

/// <summary>A rival on a peak of the board: a click shows their teams, the button challenges them.</summary>
public sealed class PinnacleArenaEnemyItem : Component
{
    /// <summary>What the player has to own to challenge the places up to so many of a full ladder. One hero may meet two demands.</summary>
    static readonly (int LastPlace, (int Rating, int Rank, int Count)[] Demands, string Refusal)[] thresholds =
    [
        (499, [(8, 4, 3)], "需要3名紫色+1、4星的英雄"),
        (999, [(7, 3, 2), (7, 4, 1)], "需要2名紫色、3星的英雄和1名紫色、4星的英雄"),
        (int.MaxValue, [(4, 3, 3)], "需要3名蓝色、3星的英雄"),
    ];

    Node? figure;

    public CharacterStateShow view = null!;
    public CommonPlayerIcon icon = null!;
    public Label labRanking = null!, labBattlePower = null!, labTeams = null!;
    public Button fight = null!;

    [NotASetting] public PinnacleArenaEnemy info { get; private set; } = null!;

    /// <summary>Why the player's heroes may not challenge somebody; null when they may.</summary>
    public static string? WhyTooWeak(PinnacleArenaEnemy rival) =>
        WhyTooWeak(Client.Me.GetMyHeros(), Client.PinnacleArena.PlaceOnFullLadder(rival.Ranking));

    /// <summary>The same for these heroes and a place of a full ladder.</summary>
    public static string? WhyTooWeak(IReadOnlyList<HeroInfo> heroes, int ranking)
    {
        var (_, demands, refusal) = Array.Find(thresholds, band => ranking <= band.LastPlace);
        return demands.All(demand => heroes.Count(hero => hero.Rating >= demand.Rating && hero.Rank >= demand.Rank) >= demand.Count)
            ? null : refusal;
    }

    public void SetData(PinnacleArenaEnemy rival)
    {
        if (rival == info) return;
        info = rival;
        icon.SetData(rival);
        labRanking.Text = $"第{rival.Ranking}名";
        labTeams.Text = $"{CommonUtil.GetChineseNum(rival.TeamInfos.Count)}阵";
        labBattlePower.WriteLarge(rival.BattlePoint);
        figure?.Destroy();
        figure = rival.Figure is { } hero ? Template.Build(hero.Model, view.Stage.characterPos) : null;
        figure?.Add<CharacterAnimator>().PerformAfter(Random.Shared.NextSingle(), "greet");
    }

    public void ShowTeams() => PinnacleArenaTeamInfoDialog.Show(info);

    public void FightPrepare()
    {
        var board = Node.GetAbove<PinnacleArenaBoard>()!;
        if (!PinnacleArenaBoard.CheckSeason() || !TicketOffers.Allows(Client.PinnacleArena, board.Refill)) return;
        if (WhyTooWeak(info) is { } why) TextTip.Show(why);
        else PinnacleArenaPrepareBoard.Show(info);
    }

    protected override void OnCreate() => this.EachSecond(() =>
    {
        TicketOffers.ShowChallenge(Client.PinnacleArena, fight);
        if (info is not null && WhyTooWeak(info) is not null) fight.SetGrey(true);
    });
}
