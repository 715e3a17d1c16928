/*
 * Follows a line-up through the absence of some of its heroes: who replaces them, who returns to
 * their place, and who is left out of suggestions. SendSomeOf saves a team, sends part of it on a
 * journey and opens the line-up again; ComeBack moves the clock on and opens it once more. The
 * clock is shared with the stage, so skipping time on it is what ends the journey. The tests read
 * the team from the open board and save it by pressing the button, as a player would.
 */
using Game.Tests.Features;
using Game.Tests.Features.Guide;

namespace Game.Tests.Battle;

/// <summary>Teams some of whose heroes are away on a journey when their line-up opens.</summary>
public sealed class StandInTests : IDisposable
{
    readonly TestClock clock = new() { Time = new(2024, 1, 3, 20, 10, 0) };
    readonly SignedInStage stage;

    /// <summary>
    /// The stage is made here because a field initializer can't refer to another instance field,
    /// and it needs the clock.
    /// </summary>
    public StandInTests() => stage = new(clock: clock);

    /// <summary>
    /// Holds the board that was shown last, so Open has to run before a test asks for Board or
    /// Team.
    /// </summary>
    static FightPrepareBoard Board => FightPrepareBoard.instance!;
    /// <summary>
    /// Builds a new set at each read and drops empty places. A set kept in a variable is thus a
    /// snapshot that later changes to the board don't touch.
    /// </summary>
    static HashSet<HeroInfo> Team => [.. Board.TeamInfo.Heros.OfType<HeroInfo>()];

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(FightPrepareClass.Adventure), InlineData(FightPrepareClass.ArenaDefence), InlineData(FightPrepareClass.MineDefence)]
    public void OthersStandInForThoseWhoFindTheirPlacesAgainOnceTheyAreBack(FightPrepareClass kind)
    {
        var (before, away) = SendSomeOf(kind);
        stage.Press(Studio.Find<FightHeroItem>(Board.Node).Single(row => row.Info.heroInfo == away[0]).Node);
        Assert.Contains(Preparation.AwayText, stage.Texts());
        // The size is unchanged and exactly the absent ones are missing. With five in the team and
        // two away, five are shown, three of them from before; pressing an absent hero's row
        // changed nothing.
        Assert.Equal((before.Count, before.Count - away.Length), (Team.Count, Team.Intersect(before).Count()));
        stage.Press("保存修改");
        Open(kind); // once more while they are away
        Assert.Empty(Team.Intersect(away));
        stage.Press("保存修改");

        ComeBack(kind);
        // Compared by ID, since the hero objects may be others after the return.
        Assert.Equal(before.Select(static hero => hero.Data.ID).Order(), Team.Select(static hero => hero.Data.ID).Order());
    }

    [Theory, InlineData(true), InlineData(false)]
    public void ATeamThatThePlayerHasChangedMeanwhileStaysAsItIs(bool isChangedWhileTheyAreAway)
    {
        var (before, away) = SendSomeOf(FightPrepareClass.Adventure);
        if (!isChangedWhileTheyAreAway)
        {
            stage.Press("保存修改");
            ComeBack(FightPrepareClass.Adventure);
            // The objects from before the return are looked up again by ID, so that the loop below
            // works with the current ones.
            away = [.. away.Select(static hero => Client.Me.GetMyHero(hero.Data.ID)!)];
        }
        foreach (var hero in isChangedWhileTheyAreAway ? Team.Except(before).ToArray() : away)
        {
            // Pressing a member takes them out, which frees the place that the next line fills
            // with the last hero who is neither on a journey nor in the team.
            Board.MemberButton(hero);
            Board.AutoAddTeamMember(Client.Me.GetMyHeros().FindLast(static other => !other.IsWorking && !Team.Contains(other))!);
        }
        int[] chosen = [.. Team.Select(static hero => hero.Data.ID).Order()];
        stage.Press("保存修改");
        ComeBack(FightPrepareClass.Adventure);
        Assert.Equal(chosen, Team.Select(static hero => hero.Data.ID).Order());
    }

    [Fact]
    public void WhoHasFallenInTheMarchMeanwhileStaysOut()
    {
        March.Train();
        var away = Send(static _ => true)[0];
        March.SetOut([away, .. Client.Me.GetMyHeros().FindAll(static hero => !hero.IsWorking)[..2]]);
        var team = Client.Conquest.GetBattleTeam();
        // The supplier has nobody to offer, so the absent hero's place goes to no one else. The
        // team is noted after this and before it is set.
        team.LetOthersStandIn(static () => null);
        var preparation = new ConquestPreparation();
        preparation.NoteWhoComesBack(team);
        Client.Conquest.SetTeam(team);
        Assert.Contains(away, preparation.OpenTeam().Heros);
        // Without life the noted hero is no longer put back, and the team opens just as it was
        // set.
        away.ConquestLife = 0;
        Assert.Equal(team.Heros, preparation.OpenTeam().Heros);
    }

    [Fact]
    public void AfterADefeatNobodyIsToldToTakeAlongAHealerWhoIsAway()
    {
        var team = new TeamInfo();
        foreach (var hero in Client.Me.GetMyHeros().Where(static hero => !hero.Data.Heals).Take(team.HeroCount)) team.SetHero(hero, -1);
        team.SetPet(Kennel.Give(Kennel.Fox), -1);
        // Shows that the suggestion does come first for this team while healers are at home.
        // Without this the last assertion could hold for some other reason.
        Assert.Equal("带齐人手", WaysToGrow.Suggest(team, null)[0].Name);
        Send(static _ => true);
        var journey = Client.ImmortalTask.TaskInfoList.Find(static task => task.IsUnderWay)!;
        journey.Team.SetHeros([.. Client.Me.GetMyHeros().FindAll(static hero => hero.Data.Heals)]); // whomever it would have asked for
        Assert.NotEqual("带齐人手", WaysToGrow.Suggest(team, null)[0].Name);
    }

    [Fact]
    public void TheFingerShowsNobodyWhoIsAway()
    {
        using var guidance = new Guidance();
        var heroes = Client.Me.GetMyHeros();
        var away = Send(heroes[..5].Contains)[0];
        Open(FightPrepareClass.Adventure);
        while (Team.FirstOrDefault() is { } member) Board.MemberButton(member);
        // Those listed ahead of the absent hero join the team, which makes the absent one the next
        // in line to be pointed at.
        foreach (var hero in heroes.TakeWhile(hero => hero != away)) Board.AutoAddTeamMember(hero); // or they would be shown first
        Assert.True(Team.Count < 5);
        // Runs the guide's Join stop and takes its first line, which is the prefix "Offered/"
        // followed by the hero's ID.
        string shown = Novice.Lines("for _, stop in ipairs(AnotherBattle) do if stop[1] == 'Join' then lines[1] = stop[2]() end end")[0];
        Assert.False(Client.Me.GetMyHero(int.Parse(shown["Offered/".Length..]))!.IsWorking);
    }

    /// <summary>Leaves the line-up open, with those who were in it and those of them who are away.</summary>
    (HashSet<HeroInfo> Before, HeroInfo[] Away) SendSomeOf(FightPrepareClass kind)
    {
        Open(kind);
        var before = Team;
        stage.Press("保存修改");
        var party = Send(before.Contains);
        Open(kind);
        // The party may have been filled up with heroes who weren't in the line-up; they are left
        // out here.
        return (before, [.. party.Where(before.Contains)]);
    }

    /// <summary>Sends these on a journey first.</summary>
    List<HeroInfo> Send(Func<HeroInfo, bool> isWanted)
    {
        Client.ImmortalTask.UpdateInfo(Assert.True);
        stage.Run();
        // Among the journeys not yet started, the one that admits the most wanted heroes is taken.
        var journey = Client.ImmortalTask.TaskInfoList.Where(static task => task.StartTime == 0)
            .MaxBy(task => task.GetAvailableHeros().Count(isWanted))!;
        var party = new TeamInfo();
        // True sorts before false in descending order, so wanted heroes come first and others fill
        // the rest. With three places and two wanted heroes available, both go along with one
        // other.
        party.SetHeros([.. journey.GetAvailableHeros().OrderByDescending(isWanted).Take(journey.HeroCount)]);
        journey.Start(party, Assert.True);
        stage.Run();
        return [.. party.Heros.OfType<HeroInfo>()];
    }

    void ComeBack(FightPrepareClass kind)
    {
        // Time has to pass before the return, or the journey would still be under way when the
        // line-up opens.
        stage.Skip(clock, 8.2);
        stage.Return();
        Open(kind);
    }

    void Open(FightPrepareClass kind)
    {
        FightPrepareBoard.Show(kind);
        stage.Run(1);
    }
}
