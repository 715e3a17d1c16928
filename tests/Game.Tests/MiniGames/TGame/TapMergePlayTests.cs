/*
 * Plays the tapping game through its pages as a player would, from the city to the ranking and
 * back, and through interruptions such as a closed window, a lost focus or a video stopped early.
 * Begin opens the board with a given record, Tap presses a tile, and Settle waits until the tiles
 * shown agree with the rules, which most later steps rely on. Tests that want a running chain call
 * ClickMerge instead and advance only 0.05 seconds. Visit.Enter then stands for closing the
 * program, so that the next asserts see what was saved or sent.
 */
using System.Numerics;
using Game.Tests.Scene;
using Shell;
using TGame;

namespace Game.Tests.MiniGames;

public sealed class TapMergePlayTests : IDisposable
{
    /// <summary>No single tap merges here.</summary>
    const string Barren = """{"cells":[[1,5,9,1,5],[9,13,17,9,13],[1,5,21,1,5],[9,13,17,9,13],[1,5,9,1,5]],"life":1,"score":700}""";

    /// <summary>Here the tile in the middle of the top row merges with its neighbours, for 60 points.</summary>
    static readonly string Merging = Barren.Replace("[1,5,9,1,5]]", "[1,3,2,3,5]]");

    /// <summary>
    /// A new stage for each test, as xUnit creates the class anew for each; Dispose ends it.
    /// </summary>
    readonly SignedInStage stage = new();

    /// <summary>
    /// Looked up at each use, because entering the game again or starting another one can replace
    /// the board.
    /// </summary>
    static GameBoard Board => GameBoard.Ins!;
    static MergeRules Rules => Board.grid.Rules;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void FromTheCityThroughTutorialAndAWholeGameIntoTheRankingAndBack()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        MainMenuGameCamera.Ins!.ResetTargetPos(new(5, 2.15f, 36));
        stage.Run();
        // Kept for the end of the test, when the player must stand in the same scene and at the
        // same spot.
        var (stood, scene) = (Town.Avatar.Position, UI.Interface.CurrentScene);
        stage.EnterFromCity(GameCenterRankingType.TGame);

        PlayTutorial();
        UseBothTools();
        // Each round loses all lives and buys them back with a video. The offer counts down from
        // 3, and after the last round the same loss leads straight to the end.
        for (int relives = 0; relives < GameBoard.MostRelives; relives++)
        {
            LoseAllLives();
            stage.UntilPage<ReliveBoard>();
            Assert.Contains($">{3 - relives}<", Array.Find(Visit.Texts, static text => text.StartsWith("本局还能")));
            stage.Touch("续灯");
            stage.WatchVideo();
            Assert.Equal(5, Rules.Life);
        }
        LoseAllLives();
        stage.UntilPage<EndBoard>();
        int score = Rules.Score;
        Assert.Superset(new HashSet<string> { "新纪录", "旗开得胜", $"最佳成绩:{score}" }, Visit.Texts.ToHashSet());

        stage.Touch("返回大厅");
        stage.UntilPage<HallBoard>();
        // A finished game must not be offered for continuing.
        Assert.DoesNotContain("继续上局", Visit.Texts);
        stage.Escape();
        stage.UntilBackInHub();
        stage.Press("排行");
        stage.Press("点玉成金");
        var ranking = UI.Dialog.GetBaseUI<GameCenterRankingBoard>(UIType.Dialog_GameCenterRank)!.ranking;
        Assert.Equal(($"{score}", 10), (ranking.meItemData.txtScore.Text, ranking.listContent.GetDataLength()));
        stage.Escape();
        stage.Escape();
        Assert.True(MainUI.IsBare);
        Assert.Equal(scene, UI.Interface.CurrentScene);
        Assert.InRange(Vector3.Distance(stood, Town.Avatar.Position), 0, 0.05f);
    }

    [Fact]
    public void AnOfferWaitsForItsVideoAndForWhoeverIsAwayAndEndsTheGameWhenItRunsOut()
    {
        Begin(Barren);
        Tap(new(0, 0));
        // Thirty seconds pass without the focus, in two stretches, and the offer is still open:
        // its countdown stands still meanwhile.
        for (int times = 0; times < 2; times++) // it opens while they are away
        {
            World.Current.Get<AppEvents>().Feed(minimized: false, focused: false);
            stage.UntilPage<ReliveBoard>();
            stage.Run(15);
            World.Current.Get<AppEvents>().Feed(minimized: false, focused: true);
            stage.Run(3);
        }
        stage.Touch("续灯");
        stage.Run(4);
        stage.Escape(); // closes the video early
        // A video that is closed early gives no lives, but the offer stays and goes on counting
        // down.
        Assert.Equal((0, false), (Rules.Life, Host.Ads.IsVideoRunning));
        Assert.IsType<ReliveBoard>(Visit.Page);

        stage.UntilPage<EndBoard>();
        // The last count adds ten points for each unit on the board. The record's tiles sum to 197
        // and the tap raised one of them, hence 198.
        Assert.Equal(700 + 10 * 198, Client.GameCenter.TGameHighestScore);
    }

    [Fact]
    public void AnOfferComesAgainAfterClosing()
    {
        Begin(Barren);
        Tap(new(0, 0));
        stage.UntilPage<ReliveBoard>();

        // The offer had been neither taken nor declined, so continuing the game brings it back
        // with 0 lives and the score untouched.
        Visit.Enter(GameCenterRankingType.TGame);
        stage.Touch("继续上局");
        stage.UntilPage<ReliveBoard>();
        Assert.Equal((0, 700), (Rules.Life, Rules.Score));
    }

    [Fact]
    public void AGameSurvivesClosingAndTheTutorialWatchedAgain()
    {
        Begin(Barren.Replace("\"life\":1", "\"life\":4"));
        Tap(new(0, 0));
        // The whole record after one tap, against which the game is compared once the tutorial has
        // been watched in between.
        string left = Rules.ToRecord().ToString();

        Visit.Enter(GameCenterRankingType.TGame);
        stage.Touch("Settings");
        stage.Touch("玩法说明");
        stage.Run(2);
        (Rules.Score, Rules.currentMaxMergeNum) = (9000, 90);
        stage.Touch("Finger");
        stage.Escape();
        stage.Touch("跳过引导");
        // The 9000 points and the 90 were set on the tutorial's own rules. Neither may reach the
        // player's records when a repeated tutorial is skipped.
        Assert.Equal(700, Defines.BestScore);
        Assert.InRange(Host.Save[Defines.MAX_MERGE_NUM].AsInt(), 1, 89);
        stage.Touch("继续上局");
        Settle();
        Assert.Equal(left, Rules.ToRecord().ToString());
        Assert.DoesNotContain("开局", Visit.Texts);

        stage.Escape();
        // This press only asks. The record stays as it was until the question is answered, and
        // then score and lives start over.
        stage.Touch("重新开始");
        Assert.Equal(left, Rules.ToRecord().ToString());
        stage.Touch("就此作罢");
        Assert.Equal((0, 5, 2), (Rules.Score, Rules.Life, Host.Menu.Count));
        Settle();
        Assert.Contains("开局", Visit.Texts);
    }

    [Fact]
    public void AnEndedGameIsOverAndCountedEvenIfTheWindowClosesDuringTheLastCount()
    {
        Begin(Barren);
        stage.Escape();
        stage.Touch("结束本局");
        stage.Touch("就此作罢");
        // Long enough for the last count to begin, but not to finish.
        stage.Run(0.3f);
        Visit.Enter(GameCenterRankingType.TGame);
        Assert.DoesNotContain("继续上局", Visit.Texts);
        // The full total was sent although the count on the screen had been cut off: 700 plus ten
        // times the 197 on the board.
        Assert.Equal(700 + 10 * 197, Client.GameCenter.TGameHighestScore);
    }

    [Fact]
    public void TheLastCountIsntGivenAwayByTheBestScore()
    {
        Begin(Barren);
        var shown = Board.ScoreController;
        Board.EndGame();
        int best = 0;
        for (; Visit.Page is not EndBoard; stage.Run(0.05f))
        {
            best = int.Parse(shown.BestScoreText.Text);
            // While the points are being counted up, the best score shown may not run ahead of the
            // score, or it would reveal the total.
            Assert.InRange(best, 0, int.Parse(shown.ScoreText.Text));
        }
        // The last value read before the end page opened, so the count must have reached the full
        // total by then.
        Assert.Equal(700 + 10 * 197, best);
    }

    [Fact]
    public void AGameThatIsEndedDuringAChainCountsToo()
    {
        Begin(Merging.Replace("\"life\":1", "\"life\":5"));
        // The 2 becomes a 3 between two 3s, which merge for 10 * 3 * 2 = 60 points.
        Board.grid.ClickMerge(Board.grid[new(4, 2)]);
        stage.Run(0.05f);
        Board.EndGame();
        Assert.False(Board.grid.IsSettled);
        Visit.Enter(GameCenterRankingType.TGame);
        // Only a lower bound, since the record doesn't fix the tiles that fall in: 760 points from
        // before the last count, plus ten for each unit on the board.
        Assert.InRange(Defines.BestScore, 760 + 10 * 150, int.MaxValue);
    }

    [Fact]
    public void ATapDuringAChainCountsWhenTheBoardRests()
    {
        Begin(Merging.Replace("\"life\":1", "\"life\":5"));
        // A tile of the bottom row, far from the merge in the top row.
        var late = Board.grid[new(0, 4)];
        int before = late.Value;
        Board.grid.ClickMerge(Board.grid[new(4, 2)]);
        stage.Run(0.05f);
        Board.grid.ClickMerge(late);
        // The tap is remembered but not carried out while the chain runs.
        Assert.Equal(before, late.Value);
        Settle();
        // The chain can't raise the lives above 5, and the late tap, which merges nothing, then
        // takes one: 4.
        Assert.Equal((before + 1, 4), (late.Value, Rules.Life));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void AChainThatWasUnderWayCountsWhenTheGameIsLeft(bool isWindowClosed)
    {
        Begin(Merging.Replace("\"life\":1", "\"life\":2"));
        Board.grid.ClickMerge(Board.grid[new(4, 2)]);
        stage.Run(0.05f);
        Assert.False(Board.grid.IsSettled);
        if (isWindowClosed) Visit.Enter(GameCenterRankingType.TGame);
        else GameBoard.BackToHall();
        stage.UntilPage<HallBoard>();
        stage.Touch("继续上局");
        Settle();
        // The merge that was under way brings at least one life to the 2, and the chain can go on
        // up to 5.
        Assert.InRange(Rules.Life, 3, 5);
        Assert.True(Rules.Score >= 760 && Defines.BestScore == Rules.Score);
    }

    [Fact]
    public void WhoeverHasWatchedManyVideosStillHasToolsAndIsOfferedTheLivesBack()
    {
        AdvertNetwork.Install();
        Begin(Barren);
        // The score is checked without letting any time pass, so all twelve rewards must have been
        // given at once.
        for (int seen = 0; seen < 12; seen++) GameBoard.ForAVideo(() => Rules.Score++);
        Assert.Equal(712, Rules.Score);
        stage.Touch("碎玉");
        Assert.True(Board.IsInTool2);
        // A second touch puts the tool away. The press on the tile is then an ordinary tap, which
        // costs the last life and opens the offer.
        stage.Touch("碎玉");
        stage.Press(Board.grid[new(0, 0)].Node);
        stage.UntilPage<ReliveBoard>();
    }

    [Fact]
    public void ANewGameTakesTheOldOnesPlaceAtOnce()
    {
        Begin(Barren.Replace("\"life\":1", "\"life\":4"));
        Tap(new(0, 0));
        stage.Escape();
        stage.Touch("暂回大厅");
        stage.Touch("另开一局");
        // Declining leaves the old game in place, so the question has to come up a second time.
        stage.Touch("再想想");
        stage.Touch("另开一局");
        stage.Touch("就此作罢");

        Visit.Enter(GameCenterRankingType.TGame);
        stage.Touch("继续上局");
        // The new game was saved without a single move in it, and the old one with its 700 points
        // is gone.
        Assert.Equal((5, 0), (Rules.Life, Rules.Score));
    }

    [Fact]
    public void TheLifeToolIsPutAwayWhenAChainFillsTheLives()
    {
        Begin(Barren.Replace("\"life\":1", "\"life\":4"));
        stage.Touch("添灯");
        Assert.True(Board.IsInTool1);
        // A life gained while the tool is open makes it 5, and the tool closes in the same moment,
        // as there is nothing left to add.
        Rules.Life++;
        Assert.False(Board.IsInTool1);
    }

    [Fact]
    public void ABestScoreThatNeverArrivedIsSentAtTheEndOfTheNextGame()
    {
        Begin(Barren);
        // Written into the save only, so that the server doesn't know this score yet.
        Host.Save[Defines.BEST_SCORE] = 99_000;
        stage.Escape();
        stage.Touch("结束本局");
        Assert.False(Board.IsEnding);
        stage.Touch("就此作罢");
        stage.UntilPage<EndBoard>();
        // This game ends with 2670 points, well below the 99,000 in the save.
        Assert.DoesNotContain("新纪录", Visit.Texts);

        stage.Escape();
        stage.Touch("排行");
        // The first rank can't come from 2670 points having been a record here; it shows that the
        // saved best was sent.
        Assert.Equal("1", stage.UntilPage<LeaderboardDialog>().ranking.meItemData.txtRank.Text);
    }

    [Fact]
    public void ABestScoreThatNeverArrivedIsSentAtTheNextVisit()
    {
        Pages.EnterGameOf(typeof(HallBoard));
        Host.Save[Defines.BEST_SCORE] = 99_000;
        Visit.Enter(GameCenterRankingType.TGame);
        stage.Run();
        Assert.Equal(99_000, Client.GameCenter.TGameHighestScore);
    }

    [Fact]
    public void AnInterstitialThatIsDueWaitsForATouch()
    {
        AdvertNetwork.Install();
        Pages.EnterGameOf(typeof(HallBoard));
        stage.Run(125);
        // Due for showing, yet not shown, as nobody has touched anything. The timer near 0 after
        // the touch shows that it started over.
        Assert.True(Host.Ads.Manager.CanShowInter());
        stage.Touch("Settings");
        Assert.InRange(Host.Ads.Manager.intervalTimer, 0, 1);
    }

    [Theory, InlineData(7, 0), InlineData(8, 1)]
    public void OnlyAChainOfEightIsUnbelievable(int steps, int counted)
    {
        Pages.EnterGameOf(typeof(HallBoard));
        TGame.Achievement.CalcCombo(steps);
        // A shorter chain afterwards must not lower the longest one.
        TGame.Achievement.CalcCombo(2);
        stage.Touch("成就");
        var records = stage.UntilPage<AchievementDialog>();
        Assert.Equal((steps, counted), (records.maxComboNumCell.Value, records.unbelievableNumCell.Value));
    }

    void PlayTutorial()
    {
        List<(int Life, int Score)> afterTaps = [];
        // Subscribed before the first tap, so that the list holds one entry for each chain the
        // four taps set off.
        Board.grid.cycleEnd += _ => afterTaps.Add((Rules.Life, Rules.Score));
        foreach (string key in (string[])["", "_1", "_2", "_4"])
        {
            stage.Await(() => Visit.Texts.Contains(OrvPlugin.Localization.LocalizedDict.Localized($"UI_TUTORIAL_START{key}")), key);
            stage.Run();
            stage.Touch("Finger");
        }
        stage.Touch("开始游戏");
        // The first tap misses and costs a life, the second merges three 2s for 40 points and wins
        // it back, the third misses again.
        Assert.Equal([(4, 0), (5, 40), (4, 40)], afterTaps[..3]);
        Assert.True(afterTaps[3].Score > 100, "the last tap starts a chain");
        // Played through to its end, the first tutorial does count for the records.
        Assert.Equal((Rules.Score, Rules.currentMaxMergeNum), (Defines.BestScore, Host.Save[Defines.MAX_MERGE_NUM].OptInt(0)));
        Assert.IsType<GameBoard>(Visit.Page);
    }

    void UseBothTools()
    {
        stage.Touch("添灯");
        Assert.Contains("五盏灯都亮着，不用添", Visit.Texts);
        while (Rules.Life > 2) Tap(Useless());
        // Two lives are left now, and the watched video adds two.
        stage.Touch("添灯");
        stage.Touch("Shadow");
        stage.WatchVideo();
        Assert.Equal(4, Rules.Life);

        var picked = Board.grid[new(0, 0)];
        // Collected before the clearing, because afterwards other tiles lie in these slots.
        var same = MergeRules.Slots.Select(static slot => Board.grid[slot]).Where(cell => cell.Value == picked.Value).ToArray();
        stage.Touch("碎玉");
        stage.Press(picked.Node);
        stage.WatchVideo();
        Settle();
        Assert.All(same, static cell => Assert.True(cell.IsDestroyed));
        // Clearing costs no life, and tiles that fall together afterwards may add one.
        Assert.InRange(Rules.Life, 4, 5);
    }

    void LoseAllLives()
    {
        while (Rules.Life > 0) Tap(Useless());
    }

    /// <summary>The highest tile has nothing to merge with once it has risen.</summary>
    static Slot Useless() => MergeRules.Slots.MaxBy(static slot => Rules[slot]);

    void Begin(string record)
    {
        // The game has to be running before Show can put the given record on its board.
        Pages.EnterGameOf(typeof(GameBoard));
        GameBoard.Show(JObject.Parse(record));
        Settle();
    }

    void Tap(Slot slot)
    {
        stage.Press(Board.grid[slot].Node);
        Settle();
    }

    /// <summary>Waits for the board, whose tiles then have to show what the rules say, each in its place.</summary>
    void Settle()
    {
        stage.Await(static () => Board.grid.IsSettled, "the board");
        Assert.All(MergeRules.Slots, static slot =>
            Assert.Equal((Rules[slot], Board.grid.LocalPosByIndex(slot)), (Board.grid[slot].Value, Board.grid[slot].Node.Position)));
    }
}
