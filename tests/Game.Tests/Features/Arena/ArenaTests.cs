/*
 * Checks the arena's rules on both sides: in the client through Client.Arena and its screens, and
 * in the realm through OtherPlayer, who sends requests without any screen. A test first calls
 * SignIn, which fills the shared stage and hands it the shared clock; moving that clock makes
 * waits end and days pass. Granted waits for a request and tells whether it was allowed, while Ask
 * gives a reply that may be a refusal. A fight is a start and a result, made with InArena for the
 * signed-in player and with Start and End for the other one.
 */
using Game.Tests.Battle;
using OrvPlugin.Tests;
using Xunit.Abstractions;
using static Game.Tests.Features.Duels;

namespace Game.Tests.Features;

/// <summary>The arena's rules in the game and in the realm.</summary>
public sealed class ArenaTests(ITestOutputHelper output) : IDisposable
{
    /// <summary>
    /// Starts at noon on 3 January, so that adding whole days gives dates that are easy to check.
    /// It has to be set before SignIn where another start is wanted.
    /// </summary>
    readonly TestClock clock = new() { Time = new(2024, 1, 3, 12, 0, 0) };
    /// <summary>
    /// Stays null until SignIn, and for good in the test of the bands, which needs no game.
    /// </summary>
    SignedInStage? stage;

    static ModArena Arena => Client.Arena;

    public void Dispose() => stage?.Dispose();

    /// <summary>
    /// The bands end at places 1, 2, 3, 10 and 50. Place 7 belongs to the one ending at 10, which
    /// covers 4 to 10, and the next better ends at 3. Place 80 is behind them all and 0 means no
    /// place: neither has a band, and for both the better one is the last, 50.
    /// </summary>
    [Theory]
    [InlineData(1, 1, null, "1"), InlineData(3, 3, 2, "3"), InlineData(7, 10, 3, "4至第10")]
    [InlineData(80, null, 50, null), InlineData(0, null, 50, null)]
    public void APlaceHasItsBandAndABetterOne(int place, int? band, int? better, string? places)
    {
        RewardBands bands = [.. new[] { 1, 2, 3, 10, 50 }.Select(static last => new RankingReward(last, []))];
        Assert.Equal((band, better), (bands.Of(place)?.Ranking, bands.Above(place)?.Ranking));
        Assert.Equal(places, bands.Of(place) is { } own ? bands.PlacesOf(own) : null);
    }

    [Fact]
    public void ANewcomerMeetsSomebodyWhoIsWeaker()
    {
        const int usualPower = 5600; // of somebody who has played one evening, when the arena opens
        SignIn(Account.New, level: 12);
        Assert.True(Granted(Arena.RefreshInfo));
        // Only the weakest of those offered has to be within reach; the others may be stronger.
        Assert.InRange(Arena.EnemyPlayers!.Min(static rival => rival.BattlePoint), 1, usualPower);
    }

    [Fact]
    public void ANewBestPlaceTellsHowManyWereClimbed()
    {
        SignIn(Account.Tester);
        InArena(isWon: true);
        int before = Arena.HistroyRanking;
        // Lets the wait after the first fight pass, or the second could not start.
        clock.Time += TimeSpan.FromSeconds(Arena.PlayInterval);
        InArena(isWon: true);
        ArenaBestRankingDialog.Show();
        var told = (ArenaBestRankingDialog)UI.Dialog.CurrentScreen!;
        // The old best, the new one and the difference. A smaller number is a better place, so the
        // old is the larger.
        Assert.Equal([$"{before}", $"{Arena.HistroyRanking}", $"{before - Arena.HistroyRanking}"],
            new[] { told.labHistoryRanking, told.labNowRanking, told.labAddRanking }.Select(static label => label.Text));
        Assert.True(before > Arena.HistroyRanking);
    }

    [Fact, Logs("战斗CD未结束")]
    public void FightsWaitsAndTicketsRunOutInTurn()
    {
        SignIn(Account.New, level: 30);
        InArena(isWon: false);
        Assert.Equal((ArenaEnterState.InCD, ResetArenaCDState.CanReset), (Arena.GetEnterState(), Arena.GetResetCDState()));
        Assert.False(Granted(Arena.ArenaInfo.StartGame)); // the realm keeps the wait too
        StoryShortcuts.Give(10200, 500);
        // The gift has to be answered before the gems are counted, or the sum at the end would be
        // wrong.
        Assert.True(Granted(Client.DataPack.AddCallBack));
        int gems = Client.Me.Gem.Amount;
        Assert.True(Granted(Arena.ResetCD));
        // A ticket cannot be bought while tries are left.
        Assert.False(Granted(Arena.BuyTicket));
        // Begins at 1 because one fight is already over. After every PlayLimit fights the tries
        // are used up and a ticket is due; in between the next fight is open, as the clock is
        // moved past the wait each time. The loop ends when no more tickets may be bought that
        // day.
        for (int fights = 1; Arena.GetEnterState() != ArenaEnterState.BuyTicketLimited; fights++)
        {
            Assert.Equal(fights % Arena.PlayLimit == 0 ? ArenaEnterState.Limited : ArenaEnterState.CanEnter, Arena.GetEnterState());
            InArena(isWon: false);
            clock.Time += TimeSpan.FromSeconds(Arena.PlayInterval);
        }
        // One wait was cut short and every allowed ticket was bought, and nothing else may have
        // cost gems.
        Assert.Equal(gems - Arena.ResetCDGemCost - Arena.LimitBuyTicket * Arena.BuyTicketGemCost, Client.Me.Gem.Amount);
    }

    [Fact]
    public void AClockThatIsPutRightByMinutesProlongsNoWait()
    {
        SignIn(Account.New, level: 30);
        InArena(isWon: false);
        Assert.Equal(ArenaEnterState.InCD, Arena.GetEnterState());
        // Counted simply from its end, the wait would now be eight minutes longer. The client
        // learns of the change only through SyncTime, and then the realm has to allow the next
        // fight, too.
        clock.Time -= TimeSpan.FromMinutes(8);
        Assert.True(Granted(Client.System.SyncTime));
        Assert.Equal(ArenaEnterState.CanEnter, Arena.GetEnterState());
        InArena(isWon: false);
    }

    [Fact]
    public void AResultCountsOnlyAfterItsStartOnceAndAgainstWhoWasOffered()
    {
        SignIn();
        using var bajie = new OtherPlayer("Bajie");
        var offered = bajie.Do("Arena", "GetEnemy", false)[0];
        var (rival, other) = (offered[0]["ID"].AsString(), offered[1]["ID"].AsString());
        // Asking again without a refresh gives the same rivals, so nobody can look for easier ones
        // for free.
        Assert.Equal(offered.ToString(), bajie.Do("Arena", "GetEnemy", false)[0].ToString());
        Assert.Equal("战斗尚未开始", End(bajie, "Win", rival).Info);
        // The champion is not among those offered to a newcomer, so the start is refused.
        Assert.Equal("对手已经变了，请重新选择", bajie.Ask("Arena", "Start", bajie.Do("Arena", "GetTopOneInfo")[0]["ID"].AsString()).Info);
        bajie.Do("Arena", "Start", rival);
        // The result has to name the rival of the start; this refusal leaves the fight open, as
        // the win after it shows.
        Assert.Equal("战斗尚未开始", End(bajie, "Win", other).Info);
        var won = End(bajie, "Win", rival).Result;
        Assert.Equal(offered[0]["Ranking"].AsInt(), won[0].AsInt());
        Assert.True(won[2].AsInt() > 0);
        // A repeated report gets the first answer again, as when a reply was lost, while a
        // different result for the same fight is refused. The log keeps one fight.
        Assert.Equal(won.ToString(), End(bajie, "Win", rival).Result.ToString());
        Assert.Equal("战斗已经结束", End(bajie, "Fail", rival).Info);
        Assert.Single(bajie.Do("Arena", "GetBattleLog")[0].AsArray());
    }

    [Fact]
    public void WhoPaysForOtherRivalsGetsOthersOrKeepsTheGems()
    {
        const int FarthestReach = 22;
        SignIn();
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("RandomPlay", "Give", 10200, 5000);
        // With no place yet, everybody offered counts as ahead.
        int place = int.MaxValue;
        // The single bar makes both sides run, so the refresh is tried in the first place as well.
        // The loop ends only when the player is first and the refresh has been refused; a paid one
        // there would leave nobody ahead to choose.
        while (TryOthers() | place > 1)
        {
            var ahead = Offered().Where(rival => rival.Value < place);
            // From far behind the best placed rival is taken, to climb fast. From place 22 on it
            // is the nearest one ahead, so that the refresh is tried at many places near the top.
            string rival = (place > FarthestReach ? ahead.MinBy(Place) : ahead.MaxBy(Place)).Key; // near the summit step by step
            // A refusal does not matter here, as it comes while tries are left.
            bajie.Ask("Arena", "BuyTicket");
            bajie.Do("Arena", "Start", rival);
            place = End(bajie, "Win", rival).Result[0].AsInt();
        }

        bool TryOthers()
        {
            var before = Offered();
            bool hasPaid = bajie.Ask("Arena", "RefreshEnemy").Code == 0;
            // Holds both ways: gems taken must bring at least one new rival, and a refusal must
            // leave the old ones.
            Assert.Equal(hasPaid, Offered().Keys.Except(before.Keys).Any());
            return hasPaid;
        }

        static int Place(KeyValuePair<string, int> rival) => rival.Value;

        Dictionary<string, int> Offered() => bajie.Do("Arena", "GetEnemy", false)[0].AsArray()
            .ToDictionary(static rival => rival["ID"].AsString(), static rival => rival["Ranking"].AsInt());
    }

    [Fact]
    public void TwoPlayersFightForTheFirstPlaceAndItsTitle()
    {
        SignIn(Account.New); // the tester has every title
        Client.DataPack.Ask("RandomPlay", "Rise", null, Assert.True, State.RandomPlay.RiseTo);
        StoryShortcuts.Give(10200, 1000);
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("RandomPlay", "Give", 10200, 1000);
        while (Arena.Ranking != 1) InArena(isWon: true);
        const int FirstSeat = 900731; // the achievement
        Assert.True(Granted(static onDone => Client.DataPack.Ask("Achieve", "GetAchieveReward", [FirstSeat], onDone)));
        // The other player claims the championship by himself, and the realm must still refuse the
        // reward, because he has not been first.
        bajie.Do("Achieve", "SetAchieveStat", "ArenaChampion", 1);
        Assert.NotEqual(0, bajie.Ask("Achieve", "GetAchieveReward", FirstSeat).Code);
        Assert.True(Granted(static onDone => Client.Leaderboard.TitleRob(TitleRobType.Arena, 1, onDone)));
        Assert.Equal(1, Client.Item[32201]!.NowAmount);

        // The value 0 stands for no fight yet; each win then sets the place from the realm's
        // answer.
        for (int place = 0; place != 1;)
        {
            bajie.Ask("Arena", "BuyTicket");
            var offered = bajie.Do("Arena", "GetEnemy", false)[0];
            // The first is challenged from the second place, to which the beaten player then falls.
            string rival = offered[offered[0]["Ranking"].AsInt() == 1 && place > 2 ? 1 : 0]["ID"].AsString();
            bajie.Do("Arena", "Start", rival);
            place = End(bajie, "Win", rival).Result[0].AsInt();
        }
        bajie.Do("Player", "TitleRob", (int)TitleRobType.Arena, 1);
        // The loss of the title reaches the client without a request of its own, so the game is
        // stepped until it arrives.
        World.Current.StepUntil(static () => Client.Item[32201]!.NowAmount == 0, static () => "the title stays");
        Assert.Equal(bajie.ID, bajie.Do("ArenaRanking", "GetArenaRanking")[0]["ArenaFirst"]["Player"]["ID"].AsString());
        // The newest fight comes first in the log: seen from the beaten player it is a lost
        // defence.
        Assert.Equal(("八戒", false, true), Log().Select(static fight => (fight.Enemy.Nickname, fight.Win, fight.IsDefence)).First());

        // Both fight each other at once; the challenger's win counts by the places at its end.
        Assert.True(Granted(Arena.RefreshInfo));
        if (Arena.RemainPlayTimes == 0) Assert.True(Granted(Arena.BuyTicket));
        Assert.True(Granted(onDone => Arena.StartGame(Arena.EnemyPlayers!.Single(rival => rival.PlayerID == bajie.ID), onDone)));
        bajie.Ask("Arena", "BuyTicket");
        bajie.Do("Arena", "GetEnemy", false);
        bajie.Do("Arena", "Start", Client.Me.PlayerID);
        Assert.True(Granted(Arena.ArenaInfo.GameWin));
        // The signed-in player wins first and goes from second to first. The other one, who began
        // as first, is second by then, so his own win takes the first place back. The left side is
        // read before his report is sent, hence 1 for both.
        Assert.Equal((1, 1), (Arena.Ranking, End(bajie, "Win", Client.Me.PlayerID).Result[0].AsInt()));
        var board = bajie.Do("Arena", "GetLeaderBoard")[1].AsArray();
        Assert.Equal([bajie.ID, Client.Me.PlayerID], board.Take(2).Select(static row => row["ID"].AsString()));
        // The swaps must leave neither a gap nor a shared place, and nobody may be listed twice.
        Assert.Equal(Enumerable.Range(1, 50), board.Select(static row => row["Ranking"].AsInt()));
        Assert.Equal(50, board.Select(static row => row["ID"].AsString()).Distinct().Count());
    }

    [Fact]
    public void WhoIsOvertakenDuringAFightLeavesTheRivalTheLowerPlace()
    {
        SignIn();
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("RandomPlay", "Give", 10200, 5000);
        Assert.True(Granted(Arena.RefreshInfo));
        Arena.SetBattleTeam(Arena.DefenceTeam);
        var (last, rival) = (Arena.Ranking, Arena.EnemyPlayers![0]);
        Assert.True(Granted(onDone => Arena.StartGame(rival, onDone)));

        var offered = bajie.Do("Arena", "GetEnemy", false);
        // Whom the realm offers is partly luck, so others are asked for until the signed-in player
        // is among them. The gems given above pay for that.
        while (offered[0].AsArray().All(static player => player["ID"].AsString() != Client.Me.PlayerID))
            offered = bajie.Do("Arena", "RefreshEnemy");
        bajie.Do("Arena", "Start", Client.Me.PlayerID);
        Assert.Equal(last, End(bajie, "Win", Client.Me.PlayerID).Result[0].AsInt());
        Assert.True(Granted(Arena.ArenaInfo.GameWin));
        // The other player's win has pushed this one from last to last + 1 during the fight. The
        // win still brings the rival's place, but the climb is counted from last + 1, which is
        // also where the rival goes.
        Assert.Equal(("排名：", rival.Ranking, last + 1), Arena.ArenaInfo.Standing);
    }

    [Fact]
    public void EveryDayPaysOnceThoughNobodyPlaysAndResidentsChallengeBack()
    {
        SignIn();
        using var bajie = new OtherPlayer("Bajie");
        string rival = bajie.Do("Arena", "GetEnemy", false)[0][0]["ID"].AsString();
        bajie.Do("Arena", "Start", rival);
        int won = End(bajie, "Win", rival).Result[0].AsInt();
        clock.Time += TimeSpan.FromDays(6);
        // The second look must find the same letters, so that asking again pays nothing twice. Six
        // days after the 3rd is the 9th, which gives one letter for each day from the 4th to the
        // 9th.
        for (int look = 0; look < 2; look++)
        {
            var paid = bajie.Do("Mail", "FetchMailList")[0].AsArray().Where(static mail => mail["Title"].AsString() == "练武台每日奖励");
            Assert.Equal(Enumerable.Range(4, 6), paid.Select(static mail => mail["SendTime"].AsLong().ToDateTime().Day));
        }
        var state = bajie.Do("Arena", "GetArenaState");
        Assert.True(state[0].AsInt() > won, "one hero of level 1 keeps no place");
        Assert.Equal(won, state[1].AsInt());
        var log = bajie.Do("Arena", "GetBattleLog")[0].AsArray();
        // The places lost in all defences add up to the way from the place won to the present one,
        // while the best place stays as it was.
        int lost = log.Where(static fight => fight["IsDefence"].AsBool()).Sum(static fight => fight["RankingChange"].AsInt());
        Assert.Equal(won - state[0].AsInt(), lost);
    }

    [Fact]
    public void DaysArePaidAlsoWhereTheComputerHadForgottenTheTimeAtFirst()
    {
        clock.Time = new(2000, 1, 1, 12, 0, 0);
        SignIn();
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("Arena", "GetArenaState");
        clock.Time = new(2026, 12, 28, 9, 17, 0);
        // The years between the two dates must bring no rewards: only the three days after the
        // return count.
        bajie.Return();
        clock.Time += TimeSpan.FromDays(3);
        var mails = bajie.Do("Mail", "FetchMailList")[0].AsArray();
        Assert.Equal(3, mails.Count(static mail => mail["Title"].AsString() == "练武台每日奖励"));
    }

    [Fact]
    public void AClockThatIsDecadesAheadIsFollowedAtOnce()
    {
        const int Days = 40 * 365, SeasonAndPause = 14;
        SignIn();
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("Arena", "GetArenaState");
        long firstEnd = bajie.Do("PinnacleArena", "GetState")[1].AsLong();
        clock.Time += TimeSpan.FromDays(Days);
        bajie.Return();
        var mails = bajie.Do("Mail", "FetchMailList")[0].AsArray();
        // However many days have passed, no more than 30 letters are there.
        Assert.Equal(30, mails.Count(static mail => mail["Title"].AsString() == "练武台每日奖励"));
        var season = bajie.Do("PinnacleArena", "GetState");
        // 14600 days hold 1042 whole rounds of 14 days, so the season is number 1043 and ends 1042
        // rounds after the first end. The end is in seconds, hence 86400 for a day.
        int passed = Days / SeasonAndPause;
        Assert.Equal((1 + passed, firstEnd + passed * SeasonAndPause * 86400L), (season[0].AsInt(), season[1].AsLong()));
    }

    [Fact]
    public void WhoPlaysOnAsTheDayTurnsHearsOfItsReward()
    {
        SignIn();
        InArena(isWon: true);
        stage!.Run(2);
        // Cleared first, so that a mark seen later can come only from the new day's letter.
        Client.Mailbox.NotifyMark.ChangeNotify(false);
        clock.Time += TimeSpan.FromDays(1);
        stage.Run(5);
        // The letter is not announced at once when the day has changed; the mark comes only when
        // the clock has gone a little further.
        Assert.False(Client.Mailbox.NotifyMark);
        clock.Time += TimeSpan.FromSeconds(10);
        stage.Run(2);
        Assert.True(Client.Mailbox.NotifyMark);
    }

    [Fact]
    public void TheFirstThreeCollectWhatWorshipLeaves()
    {
        SignIn();
        using var bajie = new OtherPlayer("Bajie");
        while (Arena.Ranking != 1) InArena(isWon: true);
        var board = bajie.Do("Arena", "GetLeaderBoard")[1].AsArray();
        bajie.Do("Arena", "Worship", Client.Me.PlayerID);
        Assert.Equal("您已经膜拜过该玩家", bajie.Ask("Arena", "Worship", Client.Me.PlayerID).Info);
        // Index 3 is the fourth place, which can no longer be worshipped.
        Assert.NotEqual(0, bajie.Ask("Arena", "Worship", board[3]["ID"].AsString()).Code);
        List<int> collected = [];
        // Two requests are sent one after the other: the first takes all there is, the second
        // finds 0. Both have to be answered before the list is compared.
        for (int i = 0; i < 2; i++) Arena.BeWorshipGetMoney((_, gold) => collected.Add(gold));
        Assert.True(Granted(Client.DataPack.AddCallBack));
        Assert.Equal([Client.System.GetMiscValue<int>("Arena.BeWorshippedReward"), 0], collected);
    }

    /// <summary>With real fights against whoever is offered, the weakest first after a loss.</summary>
    [Theory, InlineData(20), InlineData(50)]
    public void ASteadyPlayerClimbsUntilRivalsAreTooStrong(int level)
    {
        SignIn();
        // The seed depends only on the level, so each case runs the same way every time.
        BattleRandom.Seed(Luck.Of(level));
        List<(int Level, bool IsWon)> fights = [];
        // A win starts again with the weakest rival, a loss moves on to the next. Four losses in a
        // row or 30 fights end the climb.
        for (int choice = 0; choice < 4 && fights.Count < 30;)
        {
            Assert.True(Granted(Arena.RefreshInfo));
            var rival = Arena.EnemyPlayers![choice];
            Rehearse(PlayedLevel.TeamAtPace(level), rival.Team!);
            fights.Add((rival.Level, FightOut() == true));
            Client.Game.CloseMap();
            choice = fights[^1].IsWon ? 0 : choice + 1;
            // A loss is not reported to the realm. Only a win starts and ends an arena fight
            // there, which moves the player up and brings new rivals.
            if (!fights[^1].IsWon) continue;
            if (Arena.RemainPlayTimes == 0) Assert.True(Granted(Arena.BuyTicket));
            Arena.SetBattleTeam(Arena.DefenceTeam);
            Report(onDone => Arena.StartGame(rival, onDone), isWon: true);
        }
        output.WriteLine($"place {Arena.Ranking} after {string.Join(" ", fights.Select(static f => $"{f.Level}{(f.IsWon ? "+" : "-")}"))}");
        Assert.Contains(fights, static fight => !fight.IsWon);
        // For level 20 the strongest beaten rival has to be of level 12 to 40, for level 50 of 42
        // to 70.
        Assert.InRange(fights.Where(static fight => fight.IsWon).Max(static fight => fight.Level), level - 8, level + 20);
    }

    [Fact]
    public void TheTeamOfTheLastFightIsOfferedAgainAfterALogin()
    {
        SignIn();
        Assert.True(Granted(Arena.RefreshInfo));
        var team = new TeamInfo();
        foreach (var hero in Client.Me.GetMyHeros().TakeLast(2)) team.SetHero(hero, -1);
        Arena.SetBattleTeam(team);
        // Empties what the client remembers, as a new login does, so the team found below cannot
        // come from the old object.
        Arena.ResetInfo();
        Assert.Equal(0, Arena.BattleTeam.ActualCount);
        Assert.True(new ArenaPreparation(new()).MakeTeam().IsSame(team));
    }

    [Fact]
    public void RivalsSpeakOneAtATimeAndNotWhileTheyAreDragged()
    {
        SignIn();
        PinnacleArenaBoard.Show();
        stage!.Run(2);
        Assert.Single(Speaking());
        UI.Dialog.CloseUI();
        ArenaBoard.Show();
        for (int turn = 0; turn < 2; turn++)
        {
            stage.Run(2);
            Assert.Single(Speaking());
        }
        // Sends the start of a drag without its end, so the list counts as held during the four
        // seconds that follow.
        Studio.Find<ShowEnemyDeclarations>(UI.Ins.Node).Single().Get<ScrollView>()!.DragStarted.Send();
        stage.Run(4);
        Assert.Empty(Speaking());

        static IEnumerable<RivalDeclaration> Speaking() =>
            Studio.Find<RivalDeclaration>(UI.Ins.Node).Where(static bubble => bubble.words.Node.IsActive);
    }

    [Fact]
    public void RivalsSayNothingTwiceBeforeAllIsSaid()
    {
        SignIn();
        ArenaBoard.Show();
        stage!.Run(0.5f);
        var talk = Studio.Find<ShowEnemyDeclarations>(UI.Ins.Node).Single();
        stage.Run(2);
        List<string> said = [];
        // Goes through all lines twice. Each round, put in order, has to equal the full list, so a
        // line may come again only when the round is full. Running for switchTime each time moves
        // on by exactly one line.
        for (int line = 0; line < 2 * talk.lines.Length; line++)
        {
            said.Add(Studio.Find<RivalDeclaration>(UI.Ins.Node).Single(static bubble => bubble.words.Node.IsActive).words.Text);
            stage.Run(talk.switchTime);
        }
        Assert.All(said.Chunk(talk.lines.Length), round => Assert.Equal(talk.lines.Order(), round.Order()));
    }

    [Fact]
    public void GivingUpAfterTheWinChangesNothingButPuttingTheWindowAwayLogsOut()
    {
        SignIn();
        Fight();
        ((DuelPlayBoard)GameModeBase.gameUIInterface!).Node.AllBelow<SurrenderButton>().First().OnClick(null!);
        bool hasGivenUp = false;
        Client.EventMgr.AddListener(EventEnum.Game_Arena_Surrender, (_, _) => hasGivenUp = true);
        // The fight is won while the question about giving up is still open. Agreeing to it
        // afterwards must send no surrender, and the best place shows that the win was counted.
        Decide(isWon: true);
        stage!.Run(0.3f);
        UI.Tip.Node.AllBelow<NoticeTip>().First().OkButton();
        PlayedLevel.Until(static () => Arena.HistroyRanking > 0);
        Assert.False(hasGivenUp);

        Client.Game.CloseMap();
        Fight();
        // Losing the focus alone keeps the player signed in; only minimizing the window logs out.
        World.Current.Get<AppEvents>().Feed(minimized: false, focused: false);
        Assert.True(Client.IsInited);
        World.Current.Get<AppEvents>().Feed(minimized: true, focused: false);
        Assert.False(Client.IsInited);

        // Comes back only when the fighting has begun. The rivals must be fetched first, as the
        // first of them is challenged.
        static void Fight()
        {
            Assert.True(Granted(Arena.RefreshInfo));
            Arena.SetBattleTeam(Arena.DefenceTeam);
            PlayedLevel.Enter(static () => Arena.StartGame(Arena.EnemyPlayers![0], Assert.True));
            PlayedLevel.Until(static () => !PlayedLevel.Driver.NotInBattle);
        }
    }

    /// <summary>
    /// Reports a result with hero 8001 as the team and gives the whole reply, so that a refusal can
    /// be checked as well.
    /// </summary>
    static Realm.Tests.Reply End(OtherPlayer player, string action, string rival) =>
        player.Ask("Arena", action, rival, new JArray { 8001 }, new JNull());

    static List<BattleLog> Log()
    {
        List<BattleLog>? log = null;
        Arena.GetBattleLog((_, fights) => log = fights);
        // The log is filled in by the callback, so it is null until the requests sent so far have
        // been answered.
        Assert.True(Granted(Client.DataPack.AddCallBack));
        return log!;
    }

    /// <summary>
    /// Has to come before any use of stage or Arena. Level 0 leaves the account's level as it is,
    /// and the last step waits until the requests made so far are answered.
    /// </summary>
    void SignIn(Account account = Account.Tester, int level = 0)
    {
        stage = new(account, clock: clock);
        if (level > 0) StoryShortcuts.RiseTo(level);
        Assert.True(Granted(Client.DataPack.AddCallBack));
    }
}
