/*
 * Plays matches of the pinnacle arena from start to reward and checks what the player, the rivals
 * and the realm see afterwards. Each case signs in to a fresh stage whose clock the tests move
 * forward to reach the end of a season. Climber sets the place and the teams and decides bouts by
 * striking a side down, while a few tests let the fights run by themselves. Results are then read
 * from the client's arena, the screen, the battle log or the mailbox.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;
using Xunit.Abstractions;
using static Game.Tests.Features.Climber;

namespace Game.Tests.Features;

public sealed class PinnacleArenaTests : IDisposable
{
    readonly TestClock clock = new() { Time = new(2024, 1, 3, 12, 0, 0) };
    readonly SignedInStage stage;
    readonly ITestOutputHelper output;

    public PinnacleArenaTests(ITestOutputHelper output) => (stage, this.output) = (new(clock: clock), output);

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The place sets the number of bouts: 3 at 80, 5 at 35 and 7 at 5. With early settlement a
    /// match stops at the majority, so WW ends one of three and LWLL one of five, while WLWLWLW
    /// needs all seven. Without it, WWL is played to the end though two wins had settled it.
    /// </summary>
    [Theory]
    [InlineData(80, false, "WWL", true), InlineData(80, false, "LLW", false), InlineData(80, true, "WW", true)]
    [InlineData(35, true, "LWLL", false), InlineData(5, true, "WLWLWLW", true)]
    public void TheMostBoutsWinAndTheRestMayBeSkipped(int place, bool settlesEarly, string bouts, bool isWon)
    {
        StandAt(place);
        Challenge(Client.Me.GetMyHeros());
        Client.Game.IsAutoSettlement = settlesEarly;
        Decide(bouts);
        // The match must be over before the remaining enemies are killed, as the point is that
        // such a late kill adds no bout to the result.
        Assert.True(PlayedLevel.Driver.gameIsOver);
        PlayedLevel.KillEnemies(); // too late to count
        UntilMenu(UIType.Menu_PinnacleArenaResult);
        Assert.Equal(bouts, string.Concat(Match.resultDetail.Select(static won => won ? 'W' : 'L')));
        // A smaller number is a better place, so a win must lower it and a defeat must not.
        Assert.Equal(isWon, Arena.Ranking < place);
    }

    /// <summary>
    /// Of three bouts two wins are already the majority, so giving up the third still leads to the
    /// result and the better place. At one win each it counts as a defeat.
    /// </summary>
    [Theory, InlineData("WW", UIType.Menu_PinnacleArenaResult, true), InlineData("LW", UIType.Menu_Defeat, false)]
    public void WhoGivesUpTheRestKeepsAMatchThatIsWon(string bouts, UIType shown, bool isWon)
    {
        const int Place = 80;
        StandAt(Place);
        Challenge(Client.Me.GetMyHeros());
        Decide(bouts);
        // Giving up is tried in the middle of the third bout, so a living leader and a begun
        // battle are awaited first.
        PlayedLevel.Until(static () => Game.Hero.CurrentAliveLeader is { IsDestroyed: false } && !PlayedLevel.Driver.NotInBattle);
        // The first press opens the question, the second confirms it.
        stage.Press("认输");
        stage.Press("认输");
        UntilMenu(shown);
        Assert.Equal(isWon, Arena.Ranking < Place);
    }

    [Fact]
    public void TheHundredthSeasonHasANumberToo()
    {
        const int SeasonAndPause = 14;
        Assert.True(Duels.Granted(Arena.GetState));
        // A season and its pause take 14 days together, so 99 of them, 1386 days, lead from the
        // first season into the hundredth.
        clock.Time += TimeSpan.FromDays(99 * SeasonAndPause);
        stage.Return();
        Assert.True(Duels.Granted(Arena.GetState));
        Assert.StartsWith("第100赛季", PinnacleArenaBoard.SeasonText);
    }

    [Fact]
    public void ABoutIsLostByTheClockOrForLackOfATeamAndTheNextBeginsFresh()
    {
        StandAt(80);
        var teams = Deal(Train(100), 3);
        // The second team is emptied, so the second bout has nobody to fight it and must be lost
        // without being played.
        teams[1].Reset();
        PlayedLevel.Enter(() => Arena.StartGame(teams, Arena.EnemyPlayers![0], Assert.True));
        stage.Run(1);
        // Setting the remaining time to zero loses the first bout by the clock.
        PlayedLevel.Driver.AreaTime = 0;
        PlayedLevel.Until(() => stage.Texts().Contains("时间到"));
        stage.Run(0.1f);
        Assert.False(Game.ControlledHero.Ins!.Node.Active); // nobody is there to stand on it
        // Two results with heroes on the field mean that the empty team's bout has been passed
        // over and the third has begun.
        PlayedLevel.Until(static () => Match.resultDetail.Count == 2 && Game.Hero.Party.Any());
        stage.Run();
        Assert.Equal([false, false], Match.resultDetail);
        // The third team itself must be standing there. OfType drops the empty places of the team,
        // which are null.
        Assert.Equal(teams[2].Heros.OfType<HeroInfo>(), Game.Hero.Party.Select(static hero => hero.c.heroInfo));
        Assert.True(Game.ControlledHero.Ins.Node.Active);
        Assert.Equal(3, GameModePinnacleArena.Ins!.enemies.Count);
        // The clock has started again from the full limit and is running: between 0.01 and 1
        // second has gone.
        Assert.InRange(PlayedLevel.Driver.AreaTime, Client.Game.TimeLimit - 1, Client.Game.TimeLimit - 0.01f);
    }

    [Fact]
    public void BetweenTwoBoutsTheBoardShowsTheNextTeamUnhurtAndWithItsOwnSkills()
    {
        StandAt(80);
        var teams = Deal(Train(100), 3);
        PlayedLevel.Enter(() => Arena.StartGame(teams, Arena.EnemyPlayers![0], Assert.True));
        stage.Run(1);
        var slots = ((PlayBoard)GameModeBase.gameUIInterface!).heroInfos;
        var before = Skills();
        // Everyone is nearly dead when the bout ends, so life bars carried over to the next team
        // would show up as almost empty.
        foreach (var hero in Game.Hero.Party) hero.characterHealth.HP = 1;
        PlayedLevel.Driver.AreaTime = 0;
        PlayedLevel.Until(() => stage.Texts().Contains("时间到"));
        stage.Run(0.1f);
        Assert.Empty(Game.Hero.Party);
        // These are read while no hero is on the field, so they can only come from the board's
        // announcement of the next team.
        var announced = Skills();
        // If both teams had the same skills, the comparison further down would prove nothing.
        Assert.NotEqual(before, announced);
        Assert.All(slots, static slot => Assert.Equal(1, slot.life.ForeSlider.Filled));

        PlayedLevel.Until(static () => Game.Hero.Party.Any());
        stage.Run();
        // The announced skills must be the ones the team really has once it stands there.
        Assert.Equal(Skills(), announced);

        // A hidden slot counts as null, so a change in the number of heroes shows as well.
        Image?[] Skills() => [.. slots.Select(static slot => slot.Node.Active ? slot.skill.sprSkill!.Image : null)];
    }

    [Fact]
    public void ABoutIsOnAsSoonAsArchersReachEachOtherWhoeverHasFallen()
    {
        StandAt(80);
        Challenge(Train(60));
        var (mine, theirs) = (Game.Hero.Party.ToList(), GameModePinnacleArena.Ins!.enemies.ToList());
        // The last of each side are kept as the archers; everybody else is killed below.
        CharacterCom[] archers = [mine[^1], theirs[^1]];
        foreach (var archer in archers)
        {
            // The long reach lets both strike from afar, and the huge life keeps either from dying
            // before the other has begun a blow.
            archer.characterAttack.attackRadius = 8;
            archer.characterHealth.ResetLife(1e9f);
        }
        foreach (var fighter in mine.SkipLast(1).Concat<CharacterCom>(theirs.SkipLast(1))) PlayedLevel.Kill(fighter);
        PlayedLevel.Until(() => archers.All(static archer => archer.characterAttack.BlowsBegun > 0));
        stage.Run(0.1f);
        // The battle must count as begun although those who stood in front are dead.
        Assert.False(PlayedLevel.Driver.NotInBattle);
    }

    [Fact]
    public void AWinBringsOtherRivalsEvenToTheFirst()
    {
        StandAt(1);
        var beaten = Arena.EnemyPlayers!;
        // The match is started with the realm but not fought. The map is closed and a win for
        // every bout is entered by hand, which is enough for GameWin to report it.
        Assert.True(Duels.Granted(onDone => Arena.StartGame(Deal(Train(100), beaten[0].TeamInfos.Count), beaten[0], onDone)));
        Client.Game.CloseMap();
        UI.Load.CloseUI();
        Match.resultDetail.AddRange(beaten[0].TeamInfos.Select(static _ => true));
        Assert.True(Duels.Granted(Match.GameWin));
        // This compares the list objects, not their contents: the win has to bring a newly fetched
        // list.
        stage.Until(() => Arena.EnemyPlayers != beaten, "other rivals");
        // From the first place there is nothing to gain, so the place stays while the rivals
        // change.
        Assert.Equal(1, Arena.Ranking);
    }

    /// <summary>
    /// Place 0 leaves the player where a new one begins. A null result asks for no particular
    /// winner, so the case of level 100 at place 5 only checks that the bouts end in time.
    /// </summary>
    [Theory, InlineData(70, 0, true), InlineData(50, 30, false), InlineData(100, 5, null)]
    public void ASteadyPlayerBeatsTheLastAndNotThoseFarAhead(int level, int place, bool? isWon)
    {
        var heroes = Train(level);
        if (place > 0) StandAt(place);
        Arena.RefreshInfo(Assert.True);
        stage.Run();
        // The last rival on offer is taken here, unlike Challenge, which takes the first.
        var rival = Arena.EnemyPlayers![^1];
        BattleRandom.Seed(Luck.Of());
        PlayedLevel.Enter(() => Arena.StartGame(Deal(heroes, rival.TeamInfos.Count), rival, Assert.True));
        int timeUps = 0;
        for (int bout = 1; bout <= rival.TeamInfos.Count; bout++)
        {
            PlayedLevel.Until(() => Match.resultDetail.Count == bout);
            // The remaining time is read as soon as the result is in, before the next bout sets it
            // back.
            if (PlayedLevel.Driver.AreaTime <= 0) timeUps++;
            output.WriteLine($"{level} against {rival.Level.Level}: {Match.resultDetail[^1]}, {PlayedLevel.Driver.AreaTime:0} s left");
        }
        // The division rounds down: one bout of three may run out of time, two of five, three of
        // seven.
        Assert.True(timeUps <= rival.TeamInfos.Count / 2, "most bouts run out of time");
        if (isWon is not null) Assert.Equal(isWon, Match.MyWins > Match.EnemyWins);
    }

    [Fact]
    public void DaysAndTheSeasonArePaidOnceAndTheNextBeginsAtTheFoot()
    {
        StandAt(2);
        // This moves exactly to the end of the season, when the daily rewards and the one for the
        // season fall due.
        clock.Time += TimeSpan.FromSeconds(Arena.SeasonRemainTime);
        Assert.Equal((13, 1), Mails());
        stage.Run(5);
        PinnacleArenaBoard.Show();
        stage.Run();
        Assert.Contains("赛季已结束，请等待新赛季开启", stage.Texts());
        PinnacleArenaRuleDialog.Show();
        stage.Run();
        Assert.DoesNotContain(stage.Texts(), static text => text.Contains("保持当前的排名"));
        stage.Escape();
        // During the pause between seasons no new rivals are given, so the request must be
        // refused.
        Arena.RefreshEnemy(Assert.False);
        Arena.GetBattleLog(static (_, log) => Assert.Contains(log!, static match => match.IsDefence));
        // Looking at boards and logs must not pay anything a second time.
        Assert.Equal((13, 1), Mails());

        // Sixteen days cover the pause and a whole season more, so the third is reached. The
        // player had no place in the second, which therefore pays nothing, and the ranking starts
        // again at 0.
        clock.Time += TimeSpan.FromDays(16);
        Arena.RefreshInfo(Assert.True);
        Assert.Equal((13, 1), Mails());
        Assert.Equal((3, 0, 3, false), (Arena.SeasonID, Arena.Ranking, Arena.DefenceTeam!.Count, Arena.IsSeasonEnd));

        // Each board stays open while one season ends and the next begins, to show that it follows
        // by itself. The first round leads from the third season to the fourth, the second to the
        // fifth.
        foreach (var (show, next) in new (Action, string)[] { (PinnacleArenaBoard.Show, "第四赛季"), (CompeteBoard.Show, "第五赛季") })
        {
            show();
            stage.Run();
            clock.Time += TimeSpan.FromSeconds(Arena.SeasonRemainTime);
            stage.Run(5);
            Assert.Contains(stage.Texts(), static text => text.StartsWith("赛季已结束（距下一赛季开始还有"));
            Assert.All(Challenges(), static button => Assert.True(button.Grey));
            // SeasonCD is read only now, in the pause, where it gives the time left until the next
            // season.
            clock.Time += TimeSpan.FromSeconds(Arena.SeasonCD);
            stage.Run(5);
            Assert.Contains(stage.Texts(), text => text.StartsWith(next));
            Assert.All(Challenges(), static button => Assert.False(button.Grey));
            stage.Escape();
        }

        static IEnumerable<Fade> Challenges() =>
            Studio.Find<PinnacleArenaEnemyItem>(UI.Ins.Node).Select(static peak => peak.fight.Node.Get<Fade>()!);

        (int Days, int Seasons) Mails()
        {
            Client.Mailbox.FetchMailList(Assert.True);
            stage.Run();
            var titles = Client.Mailbox.GetMailList().ConvertAll(static mail => mail.Title);
            return (titles.Count(static title => title == "巅峰竞技场每日奖励"), titles.Count(static title => title == "巅峰竞技场赛季奖励"));
        }
    }

    [Fact]
    public void AWinAfterTheSeasonsEndMovesNobody()
    {
        StandAt(80);
        Challenge(Client.Me.GetMyHeros());
        // The clock jumps past the end and the pause while the match is still being fought, so its
        // result arrives in another season and must bring neither place nor gems.
        clock.Time += TimeSpan.FromSeconds(Arena.SeasonRemainTime + Arena.SeasonCD);
        Decide("WWW");
        UntilMenu(UIType.Menu_PinnacleArenaResult);
        stage.Run(2.5f);
        Assert.Equal((0, 0, UIType.None), (Arena.Ranking, Match.GemGet, UI.Dialog.CurrentDialog)); // nor is it news
    }

    [Fact]
    public void WhoLeavesAtOnceReadsOfANewBestPlaceOnTheWayBack()
    {
        StandAt(80);
        Challenge(Client.Me.GetMyHeros());
        Decide("WWW");
        UntilMenu(UIType.Menu_PinnacleArenaResult);
        stage.Run(0.9f); // the result takes no press before it can be seen
        stage.Escape(isAtOnce: true);
        // The news of a best place may only open once the map is closed and loading is over.
        PlayedLevel.Until(static () => Client.Game.MapInfo is null && !LoadingBar.IsShowing);
        Assert.Equal(UIType.Dialog_PinnacleArenaBestRanking, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void AnotherPlayerMeetsTheDefenceAndBothLogsTellIt()
    {
        var heroes = Client.Me.GetMyHeros();
        using var bajie = new OtherPlayer("Bajie", "八戒");
        // The player takes the lowest place offered to the other one, and so stands where that
        // player's requests for rivals can find them.
        StandAt(bajie.Do("PinnacleArena", "RefreshEnemy")[0].AsArray().Max(static rival => rival["PArena"]["Ranking"].AsInt()));
        Arena.SetDefenceTeam(Deal(heroes.Take(4), 3), Assert.True);
        stage.Run();
        string me = Client.Me.PlayerID;
        // The offers vary, so up to 200 requests are made. The sequence is lazy and stops at the
        // first offer that holds the player; First throws if none does.
        var offered = Enumerable.Range(0, 200).SelectMany(_ => bajie.Do("PinnacleArena", "RefreshEnemy")[0].AsArray())
            .First(rival => rival["Player"]["ID"].GetString() == me);
        Assert.Equal([2, 1, 1], RivalInfo.From<PinnacleArenaEnemy>(offered).TeamInfos.Select(static team => team.ActualCount));

        int place = Arena.Ranking;
        bajie.Do("PinnacleArena", "Start", me);
        // One win of three is no majority, so the realm refuses it as a win.
        Assert.Equal("战斗结果有误", bajie.Ask("PinnacleArena", "Win", Result("[true,false,false]")).Info);
        // Reporting the same win twice gives the same place both times, so a repeated request does
        // no harm. The log below holds a single match for it.
        for (int times = 0; times < 2; times++)
            Assert.Equal(place, bajie.Do("PinnacleArena", "Win", Result("[true,false,true]"))[0].AsInt());
        PinnacleArenaBattleLog match = null!;
        Arena.GetBattleLog((_, log) => Arena.GetBattleLogDetail(match = (PinnacleArenaBattleLog)Assert.Single(log!), Assert.True));
        stage.Run();
        // Seen from the defender the match is lost, and a positive change means a larger number, a
        // worse place.
        Assert.Equal(("八戒", false, true), (match.Enemy.Nickname, match.Win, match.Change > 0));
        // The attacker's won, lost, won turns into lost, won, lost, next to the defending teams of
        // 2, 1 and 1.
        Assert.Equal([(false, 2), (true, 1), (false, 1)], match.Bouts.Select(static bout => (bout.IsWon, bout.Mine!.ActualCount)));

        JToken Result(string bouts) => JToken.Parse($$"""{"EnemyID":"{{me}}","ResultDetail":{{bouts}}}""")!;
    }

    [Fact]
    public void ThoseAheadAreWorshippedOnceAndLongLineUpsKeepASecret()
    {
        StandAt(2);
        RankingBoard.Show(UIRankingType.PinnacleArena);
        stage.Run(2);
        var rows = Studio.Find<PinnacleArenaRankingItem>(UI.Ins.Node);
        // At place 2 only the first two rows carry the button: the one ahead and the player's own.
        Assert.Equal([true, true, false, false], rows.Take(4).Select(static row => row.WorshipBtn.Node.Active));
        int gold = Client.Me.Gold.Amount;
        stage.Press(rows[0].WorshipBtn.Node);
        stage.Run(0.5f);
        stage.Press("确定");
        // The first row has been worshipped already and the second is the player, so neither press
        // may add to the 1500 gold.
        foreach (var row in rows.Take(2)) stage.Press(row.WorshipBtn.Node);
        Assert.Equal(gold + 1500, Client.Me.Gold.Amount);
        Assert.Contains("不可膜拜自己", stage.Texts());
        stage.Press(rows[0].Node);
        stage.Run(1);
        // The first place defends with seven teams. Four are shown, and from the fifth on the row
        // shows its empty sign.
        Assert.Equal([false, false, false, false, true],
            Studio.Find<PinnacleArenaTeamInfoItem>(UI.Ins.Node).Take(5).Select(static row => row.emptys.Active));
    }

    [Fact]
    public void ThePlaceDecidesHowManyTeamsDefend() =>
        Assert.Equal([3, 7, 7, 5, 5, 3], new[] { 0, 1, 10, 11, 40, 41 }.Select(Arena.GetTeamNumber));

    [Fact]
    public void WhoHasJustComeFindsARivalAndTheFirstAskForMore()
    {
        foreach (var hero in Client.Me.GetMyHeros())
        {
            // All heroes are set to the same modest strength, so the answer depends on the place
            // alone.
            hero.Rating.SetRating(4);
            hero.Rank.SetRank(3);
        }
        Assert.True(Duels.Granted(Arena.RefreshInfo));
        Assert.Contains(Arena.EnemyPlayers!, static rival => PinnacleArenaEnemyItem.WhyTooWeak(rival) is null);
        StandAt(10);
        Assert.All(Arena.EnemyPlayers!, static rival => Assert.NotNull(PinnacleArenaEnemyItem.WhyTooWeak(rival)));
    }

    /// <summary>
    /// Each pair is a hero's rating digit and rank digit. The cases stand on both sides of 500 and
    /// 1000, where the demand drops. One hero short in the first digit spoils the team even if the
    /// second is higher: 44 fails at 999 beside two of 73.
    /// </summary>
    [Theory]
    [InlineData(499, "84 84 74", false), InlineData(499, "84 84 95", true), InlineData(500, "73 74", true)]
    [InlineData(999, "73 73 44", false), InlineData(1000, "43 43 43", true), InlineData(1000, "43 43 34", false)]
    public void HighPlacesAskForGrownHeroes(int place, string ratingsAndRanks, bool isEnough)
    {
        var heroes = ratingsAndRanks.Split(' ')
            .Select(static hero => new HeroInfo(8001, hero[1] - '0', hero[0] - '0', 1));
        Assert.Equal(isEnough, PinnacleArenaEnemyItem.WhyTooWeak([.. heroes], place) is null);
    }
}
