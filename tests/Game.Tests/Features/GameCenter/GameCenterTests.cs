/*
 * Checks the records of the mini-games, from the realm's ranking to the texts in the hub, and what
 * happens around a game when a day turns, the disk fails or a record is refused. Each test signs
 * in on a stage of its own and sends records through Client.GameCenter. Answers and windows need
 * time to arrive, so the stage has to run between a call and the look at its result.
 */
using Game.Tests.MiniGames;

namespace Game.Tests.Features.GameCenter;

public sealed class GameCenterTests
{
    /// <summary>
    /// Looked up on each use, so after closing and showing the ranking again it yields the board
    /// that is open then.
    /// </summary>
    static GameCenterRankingBoard Board => UI.Dialog.GetBaseUI<GameCenterRankingBoard>(UIType.Dialog_GameCenterRank)!;

    [Fact]
    public void TheRankingShowsTheOwnRowAndOpensWhereItWasLeft()
    {
        using var stage = new SignedInStage();
        Client.GameCenter.MergeBlockRecord(30, Assert.True);
        // The lower second record must not replace the first: the own row still reads 30 below.
        Client.GameCenter.MergeBlockRecord(10, Assert.True);
        Client.GameCenter.TGameRecordRank(int.MaxValue);
        GameCenterRankingBoard.Show();
        stage.Run(1);
        var mine = Board.ranking.meItemData;
        var hint = Board.ranking.noScore;
        // The board opens on a game in which the player has no record, so the own row is hidden
        // and the hint stands in its place.
        Assert.Equal(((int)GameCenterRankingType.ShootMerge, false, true), (Board.tabs.Current, mine.Node.Active, hint.Active));

        stage.Press("连环叠玉");
        Assert.Equal(("30", "", true), (mine.txtScore.Text, mine.txtRank.Text, mine.txtNoRank.Node.IsActive));
        Assert.False(hint.Active);
        stage.Press("点玉成金");
        stage.Escape();
        GameCenterRankingBoard.Show();
        stage.Run(1);
        // No tab was pressed since reopening, so finding the player's highest possible score on
        // the podium proves that the last tab was kept.
        Assert.True(Board.ranking.podium[0].info!.IsMe && Board.ranking.meItemData.imageMedal.Node.IsActive);
    }

    [Fact]
    public void AmongEqualsWhoeverReachedTheScoreFirstStaysAhead()
    {
        const int score = 900_000_000;
        using var stage = new SignedInStage();
        using var bajie = new OtherPlayer("Bajie", "八戒");
        // He comes close first, the player reaches the score before him, and then both send the
        // same score. The player's repeat must not count as a later arrival, or he would move
        // ahead.
        bajie.Do("GameCenter", "MergeBlockRecord", score - 1);
        Client.GameCenter.MergeBlockRecord(score, Assert.True);
        stage.Run();
        bajie.Do("GameCenter", "MergeBlockRecord", score);
        Client.GameCenter.MergeBlockRecord(score, Assert.True);
        List<string> first = [];
        Client.GameCenter.MergeBlockGetRank(rows => first = [.. rows.Take(2).Select(static row => row.PlayerID)]);
        stage.Run();
        Assert.Equal([Client.Me.PlayerID, bajie.ID], first);
    }

    [Fact]
    public void TheHubLearnsOfARecordWhenItIsSeenAgain()
    {
        using var stage = new SignedInStage();
        const GameCenterRankingType game = GameCenterRankingType.MergeBlock;
        stage.EnterFromCity(game);
        var best = UI.Dialog.GetBaseUI<GameCenterBoard>(UIType.Dialog_GameCenter)!.bestScores[(int)game];
        string before = best.Text;
        Client.GameCenter.MergeBlockRecord(30, Assert.True);
        stage.Run(1);
        // The hub's label keeps its old text during the game, although the record has been
        // granted.
        Assert.Equal(before, best.Text);
        Client.GameCenter.LeaveGame();
        stage.UntilBackInHub();
        stage.Run(1);
        Assert.Equal("最佳 30", best.Text);
        Client.GameCenter.MergeBlockRecord(40, Assert.True); // too late for the game
        stage.Run(1);
        Assert.Equal("最佳 40", best.Text);
    }

    [Fact]
    public void ANewDayKeepsNoPressFromACasualGame()
    {
        using var stage = new SignedInStage();
        UI.EventMgr.RegisterListener();
        stage.EnterFromCity(GameCenterRankingType.TGame);
        bool isNewDay = false;
        // Waits in the DataPack queue, so the flag rises when its turn comes there. The wait below
        // also ends once touch is blocked, which makes the assertion fail at once rather than by
        // running out of time.
        Client.EventMgr.AddListener(EventEnum.System_OverDay, (_, _) => Client.DataPack.AddCallBack(_ => isNewDay = true));
        Client.EventMgr.SendEvent(EventEnum.System_OverDay, []);
        stage.Await(() => isNewDay || !MainUICamera.instance.IsTouchEnabled, "the new day");
        Assert.True(MainUICamera.instance.IsTouchEnabled);
    }

    [Fact, Logs("[GameCenter] The game data can't be opened")]
    public void WhereTheDiskTakesNothingTheHubStaysAndTellsWhy()
    {
        const string cache = "XDG_CACHE_HOME";
        using var stage = new SignedInStage();
        stage.OpenHub();
        string? usual = Environment.GetEnvironmentVariable(cache);
        string file = Path.Combine(DataFolder.User, "disk"); // no folder, so nothing can be written there
        File.WriteAllText(file, "");
        // A plain file where a folder is expected makes creating anything below it fail. The
        // variable holds for the whole process, so it is put back even when the test fails.
        Environment.SetEnvironmentVariable(cache, file);
        try
        {
            stage.Press(UI.Dialog.GetBaseUI<GameCenterBoard>(UIType.Dialog_GameCenter)!.stalls[0].Node);
            stage.Await(() => stage.Texts().Any(static text => text.Contains("请检查磁盘空间")), "the reason");
        }
        finally
        {
            Environment.SetEnvironmentVariable(cache, usual);
            File.Delete(file);
        }
        stage.Await(static () => UI.Load.CurrentLoad == UIType.None, "the hub");
        Assert.Null(Client.GameCenter.Playing);
        stage.Press("确定");
        // With the usual folder back, the same game opens, so the failure has left nothing behind
        // that blocks it.
        stage.EnterFromCity(GameCenterRankingType.TGame);
    }

    [Fact]
    public void ARefusedRecordIsNoBestScore()
    {
        using var stage = new SignedInStage(Account.New); // the fair is still closed to them
        Client.GameCenter.TGameRecordRank(500);
        stage.Run();
        // A best score noted before the realm's answer would read 500 here.
        Assert.Equal(0, Client.GameCenter.TGameHighestScore);
    }
}
