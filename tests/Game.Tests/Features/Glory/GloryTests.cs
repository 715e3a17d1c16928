/*
 * Tests Glory's scores, chests, rivals and seasons against a realm whose time the test sets.
 * GloryTests drives the client's module and its boards on a stage, and calls the realm as a second
 * account where the client would not send such a request. Time matters throughout: a test moves
 * the clock, then refreshes the client or opens a window, and looks at what has changed.
 * GloryPlayTests goes through one player's whole visit by presses on the screen, from the missing
 * team to the way back to the city.
 */
using Game.Tests.Battle;
using static Game.Tests.Features.Duels;

namespace Game.Tests.Features;

/// <summary>Glory's grades, chests and seasons in the game and in the realm.</summary>
public sealed class GloryTests : IDisposable
{
    readonly TestClock clock = new() { Time = new(2024, 1, 3, 12, 0, 0) };
    /// <summary>
    /// Built in the constructor from the clock, so that moving the clock in a test moves the time
    /// of the stage too.
    /// </summary>
    readonly SignedInStage stage;

    public GloryTests() => stage = new(clock: clock);

    static ModGlory Glory => Client.Glory;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ScoresMakeGradesAndSeasonsHaveNames()
    {
        // Each row is score, expected grade and points missing to the next grade. From -5 it takes
        // 105 to reach 100, at 99 it takes 1, and exactly 100 already counts as grade 2 with 150
        // to go. Grade 7 is the last, so nothing is missing there.
        foreach (var step in new[] { (-5, 1, 105), (0, 1, 100), (99, 1, 1), (100, 2, 150), (1400, 7, 0), (9000, 7, 0) })
        {
            Glory.Score = step.Item1;
            Assert.Equal(step, (Glory.Score, Glory.Grade, Glory.ScoreTip));
        }
        Assert.Equal(["一", "十", "十五", "二十一", "100"], new[] { 1, 10, 15, 21, 100 }.Select(RankBoard.TocharNum));
    }

    [Fact]
    public void OfAGradesChestsTheOneForMoreScoreHoldsMore()
    {
        // A chest's ID without its last digit names its grade, so 31 and 32 would both fall to 3.
        foreach (var grade in Tables.ShippedTables.All["GloryChest"].GroupBy(static chest => Number(chest["ID"]) / 10))
        {
            int[] coins = [.. grade.OrderBy(static chest => Number(chest["Score"])).Select(static chest => Number(chest["Item1_Amount"]))];
            // Holds only if the coins rise strictly with the score: 10, 20, 20 would become 10, 20
            // on the left and differ, and a falling row would come out in another order.
            Assert.Equal(coins.Distinct().Order(), coins);
        }

        static int Number(object? cell) => Convert.ToInt32(cell);
    }

    [Fact]
    public void TheChestsOfTheMorningAfterARiseHoldAboutAsMuchAsThoseBefore()
    {
        // The lowest grade is skipped, since nobody rises into it. For each other grade, the
        // chests are opened on one day a point below its edge and on the next day right at it.
        foreach (int edge in Glory.GloryList.Skip(1).Select(static grade => grade.Score))
        {
            int before = Earn(edge - 1);
            // With 200 coins before the rise, anything from 190 to 400 passes.
            Assert.InRange(Earn(edge), (int)(0.95f * before), 2 * before);
        }

        // Returns the coins from all chests open at this score. A day goes by first, so that
        // chests opened by the previous call can be opened again. Reach changes just the realm's
        // ranking, hence the refresh before the client is asked.
        int Earn(int score)
        {
            stage.Skip(clock, 24);
            Ask("GloryShortcut", "Reach", score);
            Assert.True(Granted(Glory.RefreshInfo));
            int coins = Client.Me.GloryCoin.Amount;
            // The filter is applied lazily, chest by chest, and the client must report a waiting
            // chest until the last one is opened.
            foreach (var chest in Glory.GloryChests.OfType<GloryChestInfo>().Where(static chest => chest.CanGetReward))
            {
                Assert.True(Glory.IsChestWaiting);
                Assert.True(Granted(onDone => chest.GetReward((isDone, _) => onDone(isDone))));
            }
            Assert.False(Glory.IsChestWaiting);
            return Client.Me.GloryCoin.Amount - coins;
        }
    }

    [Fact]
    public void ASeasonEndsPaysOnceAndBeginsAnew()
    {
        for (int fight = 0; fight < 5; fight++) InGlory(isWon: true);
        UI.Load.CloseUI(); // the fights are only reported, so their scenes never load, nor does time go on there
        World.Current.Time.Scale = 1;
        stage.Run();
        Assert.Equal("段位晋升：力士", UI.Tip.GetBaseUI<TextTip>(UIType.Tip_Text)!.labTipText.Text);
        Assert.True(Granted(Glory.RefreshEnemy));
        Assert.True(Granted(Glory.BuyTicket));
        // Goes to the last second of the season, where it is still open and no reward has been
        // sent. Score and place taken here are what the mail has to name later.
        clock.Time += TimeSpan.FromSeconds(Glory.TimeBoforeClose - 1);
        Assert.True(Granted(Glory.RefreshInfo));
        var (score, place) = (Glory.Score, Glory.Ranking);
        Assert.Equal((true, 0), (Glory.IsOpen, SeasonMails().Length));
        // Begun in time but won after the close: the realm accepts the report, yet the score stays
        // as it was.
        Assert.True(Granted(Glory.StartGame));

        clock.Time += TimeSpan.FromSeconds(1);
        Assert.True(Granted(Glory.GloryInfo.GameWin));
        Client.Game.CloseMap();
        // The clock stands exactly at the close, so the whole pause between seasons still lies
        // ahead.
        Assert.Equal((false, Glory.SeasonCD, score), (Glory.IsOpen, Glory.TimeBeforeOpen, Glory.Score));
        Assert.Contains($"{score}分排在第{place}名", Ask("Mail", "GetMailDetail", SeasonMails().Single())[0].AsString());

        clock.Time += TimeSpan.FromDays(30); // through two more seasons, in which the player has no part
        Assert.True(Granted(Glory.RefreshInfo));
        // The first season and the two missed ones are over, which makes this the fourth. Score
        // and place begin at zero again, while the best score of the past is kept.
        Assert.Equal((4, true, 0, 0), (Glory.season, Glory.IsOpen, Glory.Score, Glory.Ranking));
        Assert.True(Glory.HistroyScore >= score);
        // Still the one mail from the first season, so missed seasons pay nothing and the refresh
        // pays nothing twice.
        Assert.Single(SeasonMails());
        var log = Ask("Glory", "GetBattleLog", 4)[0].AsArray();
        Assert.Contains(log, static fight => fight["IsDefence"].AsBool());
        // The score began at zero, so the changes in the log, including those from fights in
        // defence, must add up to it. The late win therefore may not appear there with points.
        Assert.Equal(score, log.Sum(static fight => fight["ScoreChange"].AsInt()));
    }

    [Fact]
    public void BetweenTwoSeasonsNoPlaceIsPromisedAReward()
    {
        InGlory(isWon: true);
        stage.Return();
        GloryBoard.Show();
        stage.Run(1);
        Assert.True(IsRewardPromised());
        // Moves to the close without refreshing the client, so the dialog has to judge by the time
        // itself.
        clock.Time += TimeSpan.FromSeconds(Glory.TimeBoforeClose);
        Assert.False(IsRewardPromised());

        // Opens the rules afresh and closes them again, so that each call reads a text made at the
        // current time.
        bool IsRewardPromised()
        {
            GloryRuleDialog.Show();
            stage.Run(0.5f);
            bool isPromised = stage.Texts().Any(static text => text.Contains("保持当前的排名"));
            stage.Escape();
            return isPromised;
        }
    }

    /// <summary>
    /// Walks one account through the requests in an order where each refusal has a single cause: no
    /// team, a hero twice, a wrong season, no fight begun, another rival, a locked chest. Ask reads
    /// the refusal, while Do carries the account on to the next state.
    /// </summary>
    [Fact]
    public void TheRealmChecksTeamsRivalsSeasonsAndChests()
    {
        using var bajie = new OtherPlayer("Bajie");
        Assert.Equal("请先设置出战队伍哦！", bajie.Ask("Glory", "RefreshEnemy", 1).Info);
        Assert.Equal("英雄重复", bajie.Ask("Glory", "SetTeam", new JArray { 8001, 8001 }).Info);
        bajie.Do("Glory", "SetTeam", new JArray { 8001 });
        Assert.Equal("新的赛季已经开始，请重新进入", bajie.Ask("Glory", "RefreshEnemy", 2).Info);
        var rival = bajie.Do("Glory", "RefreshEnemy", 1)[0];
        string id = rival["ID"].AsString();
        // Asking again before a fight yields the same rival, so nobody can search on for an easier
        // one.
        Assert.Equal(id, bajie.Do("Glory", "RefreshEnemy", 1)[0]["ID"].AsString());
        Assert.Equal("战斗尚未开始", bajie.Ask("Glory", "Win", 1, id, 1).Info);
        Assert.Equal("对手已经变了，请重新匹配", bajie.Ask("Glory", "Start", 1, Client.Me.PlayerID).Info);
        Assert.Equal("当前宝箱未解锁", bajie.Ask("Glory", "GetReward", 1, 0).Info);

        bajie.Do("Glory", "Start", 1, id);
        var scores = bajie.Do("Glory", "Win", 1, id, 7);
        // The first number is the winner's new score, the second the rival's, which must have
        // fallen unless it is at zero.
        Assert.True(scores[0].AsInt() >= 20 && (scores[1].AsInt() < rival["Score"].AsInt() || scores[1].AsInt() == 0)); // as the young have
        // Reporting the same win again repeats the answer and adds no points, as when a reply was
        // lost and the request is sent once more.
        Assert.Equal(scores.ToString(), bajie.Do("Glory", "Win", 1, id, 7).ToString());
        Assert.Equal("对手已经变了，请重新匹配", bajie.Ask("Glory", "Start", 1, id).Info);
        bajie.Do("Glory", "GetReward", 1, 0);
        string[] refusals = ["当前宝箱未解锁", "当前奖励已领取", "当前宝箱未解锁", "当前宝箱未解锁"];
        // Slot -1 lies outside the chests and is refused like a locked one, 0 was taken just
        // above, and 1 and 2 need more score.
        Assert.Equal(refusals, new[] { -1, 0, 1, 2 }.Select(slot => bajie.Ask("Glory", "GetReward", 1, slot).Info));
    }

    [Fact]
    public void NothingOffersToTakeAllChestsOnceTheyWereOpenedOneByOne()
    {
        while (Glory.Score < 50) InGlory(isWon: true);
        stage.Return(); // from the battlefield
        GloryBoard.Show();
        stage.Run(1);
        Assert.Contains("一键领取", stage.Texts());
        stage.Press("铜匣");
        stage.Run(1);
        stage.Press("确定");
        // The board has stayed open since the chest was taken, so the button must vanish without
        // the board being shown anew.
        Assert.DoesNotContain("一键领取", stage.Texts());
    }

    [Fact]
    public void NobodyIsAskedToPayForATicketThatTheyDontNeed()
    {
        GloryBoard.Show();
        stage.Run(1);
        stage.Press("购买门票");
        Assert.Contains("挑战次数有剩余，无需购买门票", stage.Texts());
        // Set on the client alone, which is enough to make the button ask about the price.
        Glory.TodayPlayedTimes = Glory.PlayLimit;
        stage.Press("购买门票");
        Assert.Contains(stage.Texts(), static text => text.StartsWith("这是您今天第1次购买门票"));
    }

    [Fact]
    public void AFightThatThePlayerLeavesIsLost()
    {
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("Glory", "SetTeam", new JArray { 8001 });
        string rival = Start();
        // The score after a real win, against which the abandoned fight is measured.
        int won = bajie.Do("Glory", "Win", 1, rival, 1)[0].AsInt();

        rival = Start();
        int left = Score();
        // The second fight has no result yet, but by the time the state is read it has already
        // cost points.
        Assert.InRange(left, 0, won - 1);
        Assert.Equal(left, bajie.Do("Glory", "Win", 1, rival, 1)[0].AsInt());
        // The newest fight comes first: the one left counts as lost, and the win reported too late
        // has not changed that.
        Assert.Equal([false, true], bajie.Do("Glory", "GetBattleLog", 1)[0].AsArray().Select(static fight => fight["Win"].AsBool()));

        string Start()
        {
            string id = bajie.Do("Glory", "RefreshEnemy", 1)[0]["ID"].AsString();
            bajie.Do("Glory", "Start", 1, id);
            return id;
        }

        int Score() => bajie.Do("Glory", "GetState")[2].AsInt();
    }

    [Fact]
    public void NoRivalComesTwiceInADay()
    {
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("Glory", "SetTeam", new JArray { 8001 });
        for (int day = 0; day < 4; day++, clock.Time += TimeSpan.FromDays(1))
        {
            // Begins empty each day, so a rival may return on another day. Add gives false for
            // somebody already met, which fails the test and names them.
            HashSet<string> rivals = [];
            for (int fight = 0; fight < Glory.PlayLimit; fight++)
            {
                string rival = bajie.Do("Glory", "RefreshEnemy", 1)[0]["ID"].AsString();
                Assert.True(rivals.Add(rival), $"{rival} again after {string.Join(' ', rivals)}");
                bajie.Do("Glory", "Start", 1, rival);
                bajie.Do("Glory", "Win", 1, rival, 1);
            }
        }
    }

    [Fact]
    public void AFightThatBeginsAsTheDayTurnsIsStillWon()
    {
        InGlory(isWon: true);
        stage.Return();
        // Comes to 04:59:58 on the next morning. The rival is found before five o'clock, and the
        // fight starts exactly at five, two seconds later.
        clock.Time = clock.Time.Date.AddDays(1).AddHours(5).AddSeconds(-2);
        GloryBoard.Show();
        stage.Run(1);
        Assert.True(Granted(Glory.RefreshEnemy));
        int before = Glory.Score;
        clock.Time += TimeSpan.FromSeconds(2);
        Assert.True(Granted(Glory.StartGame));
        stage.Run(1);
        Assert.True(Granted(Glory.GloryInfo.GameWin));
        // At least one point more, so the turn of the day has not voided the rival or the win.
        Assert.InRange(Glory.Score, before + 1, int.MaxValue);
    }

    /// <summary>
    /// The IDs of the season rewards in the player's mailbox, fetched from the realm on each call
    /// and picked by title, so that other mails don't disturb the counts.
    /// </summary>
    static int[] SeasonMails() => [.. Ask("Mail", "FetchMailList")[0].AsArray().Where(static mail => mail["Title"].AsString() == "封神台赛季奖励")
        .Select(static mail => mail["ID"].AsInt())];

    /// <summary>
    /// Sends a request as the player and returns the realm's reply. A refusal fails the test here,
    /// so callers can read the answer without checking it.
    /// </summary>
    static JArray Ask(string module, string action, params JToken[] parameters)
    {
        JArray answer = [];
        Assert.True(Granted(onDone => Client.DataPack.Ask(module, action, new(parameters), onDone, reply => answer = reply)));
        return answer;
    }
}

public sealed class GloryPlayTests
{
    static ModGlory Glory => Client.Glory;

    /// <summary>
    /// Plays three of the day's five fights: a win, a loss and a surrender. The texts of remaining
    /// fights, 4/5 and later 2/5, follow from that.
    /// </summary>
    [Fact]
    public void APlayerSetsATeamWinsOpensAChestLosesAndGivesUp() => PlayedGame.Play(Account.Tester, static game =>
    {
        game.ClickOn(nameof(PVPName));
        game.Click("封神台");
        game.Read("第一赛季");
        game.ClickOn("Chest1");
        game.Read("当前宝箱未解锁");
        game.Click("登台挑战");
        game.Read("请先设置出战队伍哦！"); // and the screen for that opens
        // Without a team the challenge leads to the team screen, where up to four heroes of a
        // suggested team are picked by name.
        foreach (var hero in GloryTeam(Client.Me.GetMyHeros()).Heros.Take(4)) game.Click(hero!.Data.Name);
        game.Click("保存队伍"); // which is all that the fight was waiting for
        AwaitFight();
        Decide(isWon: true);
        game.Read("积分：");
        game.Draw("glory-won");
        game.Click("返回");
        game.Read("今日剩余次数：4/5");
        // Noted after the win and before the chest, as the marks for the chest's coins and for the
        // points lost later.
        var (score, coins) = (Glory.Score, Client.Me.GloryCoin.Amount);
        game.Read("可领取");
        game.ClickOn("Chest1");
        game.ClickOn("Chest1"); // while it opens
        game.Read("恭喜获得");
        game.Press(Key.Escape);
        game.Read("今日已领");
        Assert.True(Client.Me.GloryCoin.Amount > coins);

        Challenge();
        Decide(isWon: false);
        game.Read("战败");
        game.Click("返回");

        Challenge();
        // The battle has to be under way before the button for giving up is pressed.
        game.Until(static () => !PlayedLevel.Driver.NotInBattle);
        game.ClickOn("Surrender");
        game.Read("甘拜下风，确定认输？");
        game.Click("认输");
        game.Read("战败");
        game.Click("返回");
        game.Read("今日剩余次数：2/5");
        // The two defeats together must cost at least 10 points, and the score may not fall below
        // zero.
        Assert.InRange(Glory.Score, 0, score - 10);
        game.Click("记录");
        game.Read("我方发起挑战");
        game.Press(Key.Escape);
        game.Press(Key.Escape);
        game.Until(static () => UI.Dialog.CurrentDialog == UIType.Menu_Compete);
        LeaveHubForCity(game);

        void Challenge()
        {
            game.Click("登台挑战");
            AwaitFight();
        }

        // Waits for the search first and then for the battlefield. The pattern also covers the
        // time when no GameManager exists yet, for which it is simply false.
        void AwaitFight()
        {
            game.Read("正在榜上找对手");
            game.Draw("glory-seeking");
            game.Until(static () => GameManager.ins is { gameStarted: true });
        }
    });
}
