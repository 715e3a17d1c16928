/*
 * Walks one player through the arena by pressing what is on the screen: entering from the city,
 * setting a defence, winning, losing and giving up a match, reading the record, buying more
 * matches and going back. The steps of the single test depend on their order, since each begins on
 * the screen where the one before ended and later checks count the earlier matches. Only the
 * fights are shortened, by Climber's Decide.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;
using static Game.Tests.Features.Climber;

namespace Game.Tests.Features;

/// <summary>An evening in the pinnacle arena, by pressing alone.</summary>
public sealed class PinnaclePlayTests : IDisposable
{
    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2024, 1, 3, 12, 0, 0) });

    static PinnacleArenaPlayBoard PlayBoard => (PinnacleArenaPlayBoard)GameModeBase.gameUIInterface!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void FromTheCityADefenceIsSetAndMatchesAreWonLostAndGivenUp()
    {
        Train(60);
        EnterFromTheCity();
        SetTheDefence();
        // The target is noted before the win, because a win brings other rivals.
        int place = Arena.EnemyPlayers![0].Ranking;
        WinThePlace(place);
        LoseAndStay();
        GiveUp();
        // The defeat and the match given up cost no place, and the three matches together have
        // used up the day's attempts.
        Assert.Equal((place, 0), (Arena.Ranking, Arena.RemainPlayTimes));
        // A player without a place counts as 1501, so reaching place 1400 would be logged as -101;
        // negative means upward.
        ReadTheRecord(change: place - 1501);
        BuyMoreMatches();
        GoBackToTheCity();
    }

    void EnterFromTheCity()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
        stage.Press(CompeteBoard.GetFunc().DisplayName);
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Menu_Compete, "the hub");
        stage.Run(1);
        Assert.Contains(stage.Texts(), static text => text.StartsWith("巅峰竞技场：第一赛季 （距结束还有12天"));
        Press("巅峰竞技场");
        Assert.Contains("1501", stage.Texts());
    }

    void SetTheDefence()
    {
        Press("防守", "清空", "清空");
        // Each round puts another hero into the team on show, as one hero cannot stand in two
        // teams, and then moves on. The last press saves instead.
        foreach (var (place, next) in new[] { "下一队", "下一队", "保存" }.Index())
        {
            stage.Run(1);
            stage.Press(PinnacleArenaPrepareBoard.instance!.scrollContent.GetItem(place)!.Node);
            stage.Press(next);
        }
        Assert.Contains("设置成功", stage.Texts());
        Assert.Equal([1, 1, 1], Arena.DefenceTeam!.Select(static team => team.ActualCount));
    }

    void WinThePlace(int place)
    {
        // Taken before the match, so that the reward can be checked as a difference.
        int gems = Client.Me.Gem.Amount;
        Challenge();
        Decide("WL");
        Assert.Equal(("胜场：1", "胜场：1"), (PlayBoard.txtMeWinCount.Text, PlayBoard.txtEnemyWinCount.Text));
        Decide("W");
        UntilMenu(UIType.Menu_PinnacleArenaResult);
        stage.Run(2.5f);
        Assert.Equal((place, place, gems + Match.GemGet), (Arena.Ranking, Arena.HistoryRanking, Client.Me.Gem.Amount));
        Assert.True(Match.GemGet > 0 && stage.Texts().Contains("无"));
        Press("确定", "伤害");
        Assert.Contains("伤害统计", stage.Texts());
        stage.Escape();
        LeaveTheResult();
    }

    void LoseAndStay()
    {
        Challenge();
        Decide("LWL");
        UntilMenu(UIType.Menu_PinnacleArenaResult);
        Assert.Contains("排名不变", stage.Texts());
        LeaveTheResult();
    }

    void GiveUp()
    {
        Challenge();
        Decide("W");
        // The button is pressed only once the second bout is really being fought.
        PlayedLevel.Until(static () => Game.Hero.CurrentAliveLeader is { IsDestroyed: false } && !PlayedLevel.Driver.NotInBattle);
        Press("认输");
        // Asking to give up pauses the fight, and escaping from the question lets it go on. Only
        // the second attempt is confirmed.
        Assert.True(PlayedLevel.Driver.IsPaused);
        stage.Escape();
        Assert.False(PlayedLevel.Driver.IsPaused);
        Press("认输", "认输");
        UntilMenu(UIType.Menu_Defeat);
        LeaveTheResult();
    }

    void ReadTheRecord(int change)
    {
        Press("记录");
        // The newest match comes first: given up, lost, won. The first two moved nobody.
        Assert.Equal([(false, 0), (false, 0), (true, change)],
            Studio.Find<PinnacleArenaLogItem>(UI.Ins.Node).Select(static row => (row.Info.Win, row.Info.Change)));
        Press("详情");
        Assert.Contains("2 : 1", stage.Texts());
        stage.Escape();
        stage.Escape();
    }

    void BuyMoreMatches()
    {
        // With no attempts left the same button offers to buy some instead of opening the
        // preparation.
        Press("挑 战", "确定", "确定");
        Assert.Equal(Arena.PlayLimit, Arena.RemainPlayTimes);
    }

    void GoBackToTheCity()
    {
        stage.Escape();
        stage.Until(static () => UISceneName.IsCity(UI.Interface.CurrentScene) && UI.Load.CurrentLoad == UIType.None, "the city");
        // Other screens may lie over the city, so up to three are closed, but none once the main
        // screen is bare.
        for (int screens = 0; screens < 3 && !MainUI.IsBare; screens++) stage.Escape();
        Assert.True(MainUI.IsBare);
    }

    void Challenge()
    {
        // Three teams have to be passed before the button that starts the fight.
        Press("挑 战", "下一队", "下一队");
        PlayedLevel.Enter(() => Press("开始战斗"));
    }

    void LeaveTheResult()
    {
        // The result accepts no press until it has been on show for a moment.
        stage.Run(2);
        stage.Escape();
        UntilMenu(UIType.Menu_PinnacleArena);
    }

    void Press(params string[] texts)
    {
        foreach (string text in texts)
        {
            // Half a second lets the screen opened by the press before settle, so that the text
            // can be found.
            stage.Run(0.5f);
            stage.Press(text);
        }
    }
}
