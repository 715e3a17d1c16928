using static Game.Tests.Features.Duels;
using static Game.Tests.Features.GuildFights;
using static GameClient.GuildAcrossFightTimeState;

namespace Game.Tests.Features;

public sealed class GuildFightTests : IDisposable
{
    readonly TestClock clock = new() { Time = On(1, "12:00") };
    readonly SignedInStage stage;

    public GuildFightTests()
    {
        stage = new(clock: clock);
        GuildShortcuts.Join(GuildDuty.Member, Strong);
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void GameAndRealmOpenAndCloseTheWindowsAtTheSameSecond()
    {
        using var bajie = Fellow("Bajie", Strong);
        foreach (var (day, time, state) in new[]
        {
            (2, "4:59:59", WaitForSignUp), (2, "5:00", DuringSignUp), (2, "19:59:59", DuringSignUp), (2, "20:00", WaitForFight),
            (2, "20:05", DuringFight), (2, "23:29:59", DuringFight), (2, "23:30", WaitForSignUp), (7, "12:00", RestTime),
            (7, "21:00", RestTime),
        })
        {
            clock.MoveTo(day, time);
            Assert.Equal((state, state == DuringSignUp, state == DuringFight),
                (OurFight.GetTimeState(), SignUpOf(bajie).Code == 0, bajie.Ask("GuildAcross", "Start").Code == 0));
        }
    }

    [Fact]
    public void TheWeekGoesOnWhileThePlayerIsAwayAndPaysEachStageOnce()
    {
        SignUp();
        clock.MoveTo(1, "21:00");
        ReportBattles(true, false);

        clock.MoveTo(5, "12:00");
        Assert.Equal(["周三"], PaidStages());
        Assert.True(Granted(OurFight.InitInfo));
        Assert.Equal((GuildAcrossFightState.UnSignUp, OurFight.AgainShortlist), (OurFight.GetEnterState(), OurFight.GuildLeaders.Count));
        var first = RankingOf(GuildAcrossPromotionStage.InitFight);
        Assert.True(first.Length > OurFight.AgainShortlist);
        Assert.Equal("1胜", OurFight.PlayerLeaders.Single(static leader => leader.Player.IsMe).RankingText);
        Assert.InRange(OurFight.GuildLeaders[0].Score, 3 * 5 * 5, 3 * 5 * 5 * 3); // three days of five who score in five battles
        Assert.Equal(first[..OurFight.AgainShortlist].Order(), RankingOf(GuildAcrossPromotionStage.AgainFight).Order());

        clock.MoveTo(25, "12:00");
        Assert.Equal(["决赛", "周三", "周五"], PaidStages());
        Assert.True(Granted(OurFight.InitInfo));
        Assert.Equal((GuildAcrossFightStage.AgainFight2, OurFight.AgainShortlist), (OurFight.NowStage, OurFight.GuildLeaders.Count));
        Assert.Equal(["决赛", "周三", "周五"], PaidStages());
    }

    [Fact]
    public void WhoeverWinsAllBattlesOfTheFinalCanWinItAgainstTheStrongest()
    {
        const int Weeks = 12;
        MoveInto("1002");
        List<bool> finals = [];
        for (int week = 0; week < Weeks; week++)
        {
            int saturday = 7 * week + 6;
            clock.MoveTo(saturday, "12:00");
            Assert.True(Granted(OurFight.InitInfo));
            if (OurFight.IsObsolete) continue;
            SignUp();
            clock.MoveTo(saturday, "21:00");
            ReportBattles(true, true, true, true, true);
            clock.MoveTo(saturday, "23:45");
            finals.Add(RankingOf(GuildAcrossPromotionStage.FinalFight)[0] == Client.Me.Guild!.ID);
        }
        Assert.True(finals.Count >= Weeks / 3 && finals.Contains(true), string.Join(' ', finals));
    }

    [Fact]
    public void ChangingGuildsBringsNeitherBattlesNorRewardsTwice()
    {
        SignUp();
        clock.MoveTo(1, "21:00");
        ReportBattles(true, true, true, true, true);
        MoveInto("1002");
        Assert.Equal(GuildAcrossFightState.UnSignUp, OurFight.GetEnterState());
        Assert.False(stage.Allows("GuildAcross", "Start"));
        Assert.True(Granted(static onDone => OurFight.GetMyFightLog((isDone, _) => onDone(isDone))));
        Assert.All(OurFight.MyFightLogs, static log => Assert.Equal("天门守灯人", log.OurGuild));
        MoveInto(Strong);
        Assert.Equal(GuildAcrossFightState.Limited, OurFight.GetEnterState());
        Assert.False(stage.Allows("GuildAcross", "Start"));

        clock.MoveTo(2, "12:00");
        MoveInto("1002");
        SignUp();
        clock.MoveTo(4, "12:00");
        MoveInto(Strong); // nobody has looked since the stage ended
        MoveInto("1002");
        MoveInto(Strong);
        clock.MoveTo(7, "12:00");
        Assert.Equal(["周三"], PaidStages());
        var reward = Client.Mailbox.GetMailList().Single(static mail => mail.Title == "帮会战周三奖励");
        Assert.True(Granted(reward.GetContent));
        Assert.Contains("雪线茶棚", reward.Content);
    }

    [Theory]
    [InlineData("20:04", false), InlineData("20:06", true)]
    public void WhoeverLeavesBeforeTheBattlesIsOnNoListThatEvening(string time, bool isListed)
    {
        using var bajie = Fellow("Bajie", Strong);
        SignUp();
        clock.MoveTo(1, time);
        GuildManageDialog.Show();
        stage.Run(1);
        stage.Press("退出帮会");
        Assert.Contains(stage.Texts(), static text => text.Contains("报名会一并作废"));
        stage.Press("确定");
        Assert.Null(Client.Me.Guild);
        var listed = bajie.Do("GuildAcross", "InitInfo")[2].AsArray().Select(static player => player.AsString());
        Assert.Equal(isListed, listed.Contains(Client.Me.PlayerID));
    }

    [Fact]
    public void NobodyIsAskedForBattlesInWhichTheirGuildHasNoPart()
    {
        var task = Client.WeekTask[2310009]!;
        MoveInto(Weak);
        foreach (var (day, isAsked) in new[] { (1, true), (4, false), (7, false), (8, true) })
        {
            clock.MoveTo(day, "12:00");
            stage.Run(3);
            Assert.Equal((isAsked, isAsked), (task.IsPossible, task.IsPossible && task.IsOpenNow));
        }
        Client.Me.Guild!.Leave(null);
        GuildShortcuts.Settle();
        Assert.Equal((true, false), (task.IsPossible, task.IsOpenNow));
    }

    [Fact]
    public void TeamsKeepToTheRulesOfTheDay()
    {
        clock.MoveTo(2, "12:00");
        foreach (var (heroes, isAllowed) in new (JArray, bool)[]
        {
            ([8001, 8003, 8009], true), ([8001, 8004], false), ([8003, 8006, 8009], false), ([8001, 8001], false), ([], false),
        })
            Assert.Equal(isAllowed, stage.Allows("GuildAcross", "SignUp", heroes, new JArray(), 1, new JNull()));
        Assert.True(Granted(OurFight.InitInfo));
        Assert.Equal(3, OurFight.BattleTeam.ActualCount);
        Assert.All(OurFight.GetAvailableHeros(), static hero => Assert.Equal(EthincType.Human, hero.Data.Ethnic));

        clock.MoveTo(2, "21:00");
        Assert.True(MeetEnemy());
        var theirs = OurFight.GuildAcrossFightInfo.EnemyPlayer.Team!.Heros.OfType<HeroInfo>().Where(static hero => !hero.IsPet).ToList();
        Assert.All(theirs, static hero => Assert.Equal(EthincType.Human, hero.Data.Ethnic));
        Assert.InRange(theirs.Count(IsGuard), 0, 2);
    }

    [Fact]
    public void ASignUpAndItsPetAreVoidOnTheNextDay()
    {
        var team = TeamOfToday();
        team.SetPet(Kennel.Give(Client.Pet.PetDatas.Keys.First()), -1);
        Assert.True(Granted(onDone => OurFight.SignUp(team, onDone)));
        Assert.True(Granted(OurFight.InitInfo));
        Assert.True(team.IsSame(OurFight.BattleTeam));
        clock.MoveTo(2, "1:00");
        Assert.True(Granted(OurFight.InitInfo));
        Assert.Equal((GuildAcrossFightState.UnSignUp, 0), (OurFight.GetEnterState(), OurFight.JoinedPlayers.Count));
    }

    [Theory]
    [InlineData("23:39:59", true)]
    [InlineData("23:40", false)]
    public void AResultCountsOnceForTheNamedOpponentUntilTheDayIsReckoned(string time, bool counts)
    {
        SignUp();
        clock.MoveTo(1, "23:29");
        Assert.False(stage.Allows("GuildAcross", "Win", "5001", Weak));
        Assert.True(MeetEnemy());
        string enemy = OurFight.GuildAcrossFightInfo.EnemyPlayer.PlayerID;
        Assert.True(MeetEnemy());
        Assert.Equal(enemy, OurFight.GuildAcrossFightInfo.EnemyPlayer.PlayerID);
        clock.MoveTo(1, time);
        Assert.Equal((counts, counts), (Granted(OurFight.GuildAcrossFightInfo.GameWin), Granted(OurFight.GuildAcrossFightInfo.GameWin)));
        Assert.False(Granted(OurFight.GuildAcrossFightInfo.GameFail));
        Assert.True(Granted(OurFight.InitInfo));
        Assert.Equal(counts ? (1, 1, 3) : (0, 0, 0), (OurFight.TodayPlayedTimes, OurFight.WinCount, OurFight.MyScore));
    }

    [Fact]
    public void ANewcomerMeetsWeakerOnesAsOftenAsStronger()
    {
        stage.ReturnAs("Wukong", isKnown: false);
        clock.MoveTo(8, "12:00"); // when the first have come to level 45
        var team = new TeamInfo();
        foreach (var hero in March.BecomeSteady(level: 45, which: 0).Heroes.Take(team.HeroCount)) team.SetHero(hero, -1);
        GuildShortcuts.Join(); // where most begin
        Assert.True(Granted(OurFight.InitInfo));
        Assert.True(Granted(onDone => OurFight.SignUp(team, onDone)));
        clock.MoveTo(8, "21:00");
        List<int> met = [];
        for (int battle = 0; battle < 5; battle++)
        {
            Assert.True(MeetEnemy());
            met.Add(PowerOf(OurFight.GuildAcrossFightInfo.EnemyPlayer.Team!));
            Assert.True(Granted(OurFight.GuildAcrossFightInfo.GameWin));
        }
        Assert.InRange(met.Count(power => power <= PowerOf(team)), 2, 3);

        static int PowerOf(TeamInfo team) =>
            team.Heros.OfType<HeroInfo>().Where(static member => !member.IsPet).Sum(static hero => hero.BattlePoint);
    }

    [Fact]
    public void RealPlayersMeetEachOtherAndShareTheirGuildsLog()
    {
        using OtherPlayer bajie = Fellow("Bajie", Strong), wujing = Fellow("Wujing", Weak);
        GuildShortcuts.Refresh();
        List<string> met = [];
        foreach (int day in new[] { 1, 3 }) // one day's battles don't reach all who are near in power
        {
            clock.MoveTo(day, "12:00");
            Assert.Equal((0, 0), (SignUpOf(bajie).Code, SignUpOf(wujing).Code));
            clock.MoveTo(day, "21:00");
            for (int battle = 0; battle < 5; battle++) Win();
        }
        Assert.Contains(wujing.ID, met);
        Assert.Equal(met, OurFight.FightLogs.Where(log => log.OurSide.PlayerID == bajie.ID).Select(static log => log.TheirSide.PlayerID));

        void Win()
        {
            var enemy = RivalInfo.From<GuildAcrossPlayerInfo>(bajie.Do("GuildAcross", "Start")[0]);
            bajie.Do("GuildAcross", "Win", enemy.PlayerID, enemy.Guild!.ID);
            met.Insert(0, enemy.PlayerID);
            Assert.NotEqual(Strong, enemy.Guild.ID);
            if (enemy.PlayerID == wujing.ID) Assert.Equal((Weak, 1), (enemy.Guild.ID, enemy.Team!.ActualCount));
            Assert.True(Granted(static onDone => OurFight.GetFightLog((isDone, _) => onDone(isDone))));
        }
    }

    [Fact]
    public void TheWinnersNameStandsInTheirMailAsItIsWritten()
    {
        GuildShortcuts.Join(GuildDuty.Elder, Strong);
        Assert.True(Granted(static onDone => Client.Me.Guild!.ChangeName("<b>守灯", state => onDone(state == GuildOperationState.OK))));
        SignUp();
        clock.MoveTo(7, "12:00");
        Assert.Equal(["决赛", "周三", "周五"], PaidStages());
        var letter = Client.Mailbox.GetMailList().Single(static mail => mail.Title == "帮会战决赛奖励");
        Assert.True(Granted(letter.GetContent));
        Assert.Equal("决赛收兵，<<b>守灯排在第1名。台上那面鼓，这一周归你们家敲。", letter.Content);
    }

    static OtherPlayer Fellow(string account, string guild)
    {
        var fellow = new OtherPlayer(account);
        fellow.Do("GuildShortcut", "Join", guild, (int)GuildDuty.Member);
        return fellow;
    }

    static Realm.Tests.Reply SignUpOf(OtherPlayer player) => player.Ask("GuildAcross", "SignUp",
        new JArray { int.Parse(player.Document["Hero"].AsObject().Keys.First()) }, new JArray(), 1, new JNull());

    static string[] RankingOf(GuildAcrossPromotionStage stage)
    {
        Assert.True(Granted(onDone => OurFight.GetFightLeaderBoard(stage, onDone)));
        return [.. OurFight.GuildLeaders.Select(static guild => guild.ID)];
    }

    static void MoveInto(string guild)
    {
        Assert.True(Granted(static onDone => Client.Me.Guild!.Leave(state => onDone(state == GuildOperationState.OK))));
        GuildShortcuts.Join(GuildDuty.Member, guild);
        Assert.True(Granted(OurFight.InitInfo));
    }
}
