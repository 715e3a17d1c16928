/*
 * Checks the board on which teams are prepared: who may stand where, what is saved, and that icons
 * flying between the rows and the places never leave it locked or out of step. Most tests open the
 * board, press rows and buttons or call the board directly, then compare its teams with the screen
 * or with the teams Arena keeps. The last one sends seeded random input through the pointer and
 * checks the same rules again and again.
 */
using System.Numerics;
using static Game.Tests.Features.Climber;

namespace Game.Tests.Features;

public sealed class PinnaclePrepareTests : IDisposable
{
    readonly SignedInStage stage = new();

    /// <summary>
    /// Looked up at each use, because closing and opening the board replaces the instance.
    /// </summary>
    static PinnacleArenaPrepareBoard Board => PinnacleArenaPrepareBoard.instance!;
    static List<FightHeroItem> Rows => [.. Board.scrollContent.GetItemList().Cast<FightHeroItem>().Take(12)];

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AHeroStandsInOneTeamAndEachTeamNeedsOne()
    {
        OpenEmpty();
        var rows = Rows;
        // A team takes three heroes, so the fourth press is refused with a message.
        foreach (var row in rows.Take(4)) stage.Press(row.Node);
        Assert.Contains("当前队伍已满!", stage.Texts());
        // Pressing a chosen hero again takes them out, which frees the second for the next team.
        stage.Press(rows[1].Node);
        stage.Press("下一队");
        stage.Press(rows[0].Node);
        stage.Press(rows[1].Node);
        // The first hero was pressed in the second team too but stays in the first. The fourth was
        // never accepted, and -1 means no team.
        Assert.Equal([0, 1, 0, -1], rows.Take(4).Select(static row => Board.TeamOf(row.Info.heroInfo)));
        Assert.Contains("2队\n1/4", stage.Texts());

        // The third team is still empty, which is why saving is refused.
        stage.Press("下一队");
        stage.Press("保存");
        Assert.Contains("每个队伍至少出战一名英雄", stage.Texts());
        stage.Escape();
        Assert.All(Arena.DefenceTeam!, static team => Assert.Equal(3, team.ActualCount)); // nothing was saved
    }

    [Fact]
    public void APetStandsInOneTeamAndDoesNotLeadIt()
    {
        var pets = Client.Pet.PetDatas.Keys.Take(2).Select(static kind => Kennel.Give(kind)).ToList();
        OpenEmpty();
        stage.Press("宠物");
        // Both pets are pressed and then the second once more; the team must end with that one and
        // not hold both.
        foreach (var pet in pets.Append(pets[1])) Press(pet);
        Assert.Equal((pets[1], 1), (Board.CurSelectedPet, Board.TeamInfo.ActualCount));
        stage.Press("下一队");
        Press(pets[1]);
        Assert.Contains("该宠物已上阵，请勿重复添加！", stage.Texts());
        stage.Press("下一队");
        stage.Press("保存");
        // The first team has a pet but no hero, and that is not enough to save it.
        Assert.Contains("请先设置出战阵容", stage.Texts());

        void Press(PetInfo pet) => stage.Press(Rows.Single(row => row.Info.heroInfo == pet).Node);
    }

    [Fact]
    public void AnIconInFlightHoldsTheBoardOnlyWhileItIsThere()
    {
        OpenEmpty();
        Rows[0].Choose();
        // No time passes between these calls, so the first icon is still in flight. The second
        // hero, the change of team and the next button must all be ignored.
        Rows[1].Choose();
        Board.ChooseTeam(2);
        Board.OnNextClick();
        Assert.Equal((1, 0), (Board.TeamInfo.ActualCount, Board.curIndex));
        // Closing in mid-flight must not leave the lock set for the board opened next.
        Board.CloseScreen();
        OpenEmpty();
        Assert.False(Board.inMove);
    }

    [Fact]
    public void AShortMatchKeepsTheLaterTeamsWithoutThoseWhoMovedUp()
    {
        StandAt(5);
        var heroes = Client.Me.GetMyHeros();
        // Seven teams of three: the hero with index 6 goes to the last team, together with 13 and
        // 20.
        Arena.SetDefaultTeam(Deal(heroes, 7), Assert.True);
        stage.Run();
        // The short match replaces only the first three teams, with one hero each. Hero 6 moves up
        // to the third and so leaves the seventh, which keeps two; teams four to six are
        // untouched.
        Arena.SetDefaultTeam(Deal([heroes[0], heroes[1], heroes[6]], 3), Assert.True);
        stage.Run();
        Assert.Equal([1, 1, 1, 3, 3, 3, 2], Arena.DefaultTeam(Arena.EnemyPlayers![0]).Select(static team => team.ActualCount));
    }

    [Fact]
    public void WhoeverIsAwayOnAJourneyFindsTheirPlaceAgain()
    {
        StandAt(5);
        Open();
        Client.ImmortalTask.UpdateInfo(Assert.True);
        stage.Run();
        var journey = Client.ImmortalTask.TaskInfoList[^1];
        var team = new TeamInfo();
        // Heroes without a team answer -1 and sort last, so the leader sent away is one who had a
        // place.
        team.SetHeros([.. journey.GetAvailableHeros().OrderByDescending(Board.TeamOf).Take(journey.HeroCount)]);
        var away = team.Leader!;
        int place = Board.TeamOf(away);
        Assert.InRange(place, 0, 6);
        journey.Start(team, Assert.True);
        stage.Run();

        Board.CloseScreen();
        Open();
        Assert.Equal((-1, 3), (Board.TeamOf(away), Board.myTeams[place].ActualCount)); // somebody else stands in
        // The board is saved with the substitute in it, yet the one who is away must keep the
        // place in both stored line-ups.
        Arena.SetDefaultTeam(Board.myTeams, Assert.True);
        Arena.SetDefenceTeam(Board.myTeams, Assert.True);
        stage.Run();
        Assert.Contains(away, Arena.DefaultTeam(Arena.EnemyPlayers![0])[place].Heros);
        Assert.Contains(away, Arena.DefenceTeam![place].Heros);

        stage.Press("清空");
        stage.Press("清空");
        stage.Press(Rows.First(static row => !row.Info.heroInfo.IsWorking).Node);
        Arena.SetDefaultTeam(Board.myTeams, Assert.True);
        stage.Run();
        // After clearing, the one who is away must not be put back: only the single hero chosen
        // since then remains.
        Assert.Equal(1, Arena.DefaultTeam(Arena.EnemyPlayers![0]).Sum(static team => team.ActualCount)); // emptied on purpose
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void NoClickingDraggingOrClosingLosesDoublesOrLocksAnybody(int seed)
    {
        foreach (int kind in Client.Pet.PetDatas.Keys.Take(3)) Kennel.Give(kind);
        StandAt(5);
        // One seeded generator drives the whole run, so a failing case can be repeated by its
        // seed.
        var (random, input, changes) = (new Random(Luck.Of(seed)), World.Current.Get<Input>(), new HashSet<string>());
        for (int step = 0; step < 400; step++)
        {
            if (PinnacleArenaPrepareBoard.instance is null) Open();
            input.FeedPointer(Somewhere());
            stage.Run(0);
            input.Feed(PointerButton.Left, true);
            // One press in four is held for 0.6 seconds, the others are released without a wait. A
            // second move while the button is down makes some of them drags.
            stage.Run(random.Next(4) == 0 ? 0.6f : 0);
            if (random.Next(4) == 0) input.FeedPointer(Somewhere());
            stage.Run(0);
            if (random.Next(12) == 0) Interrupt();
            input.Feed(PointerButton.Left, false);
            stage.Run(random.Next(3) == 0 ? 0.7f : 0.05f);
            if (PinnacleArenaPrepareBoard.instance is null) continue;
            var members = Board.myTeams.SelectMany(static team => team.Heros).OfType<HeroInfo>().ToList();
            // Nobody may stand in two places, in the same team or in different ones.
            Assert.Equal(members.Distinct(), members);
            changes.Add(string.Join(",", members.Select(static member => member.Data.ID)));
            if (step % 10 == 0) AssertAtRest();
        }
        // Without this the test could pass though the input never reached the board.
        Assert.True(changes.Count > 30, $"only {changes.Count} line-ups were seen");

        Vector2 Somewhere()
        {
            // Of ten draws one aims at the list of teams, one at the tabs, three at the places and
            // five at the rows. If nothing is there, the pointer goes to the origin.
            var nodes = random.Next(10) switch
            {
                0 => Board.teamListItems.Node.Children,
                1 => Board.tabs.Node.Children,
                < 5 => Board.commonSelectPos.Select(static place => place.Node),
                _ => Rows.Select(static row => row.Node),
            };
            return nodes.OrderBy(_ => random.Next()).FirstOrDefault()?.Rect!.OnScreen.Center ?? default;
        }

        // As the keys can while the pointer is down.
        void Interrupt()
        {
            switch (random.Next(4))
            {
                case 0: Board.CloseScreen(); break;
                case 1: Rows.FirstOrDefault()?.Choose(); break;
                case 2: Board.ChooseTab(random.Next(6)); break;
                default:
                    Board.BtnClear();
                    // Clearing asks first; the question is confirmed if it has appeared.
                    Studio.Find<NoticeTip>(UI.Ins.Node).SingleOrDefault()?.OkButton();
                    break;
            }
        }
    }

    void AssertAtRest()
    {
        // Icons still on their way need this second to land before they are compared with the
        // places.
        stage.Run(1);
        Assert.Equal((false, true), (Board.inMove, Board.rect.Usable));
        var icons = Studio.Find<HeroIconFlyItem>(Board.Node);
        Assert.Equal(Board.TeamInfo.ActualCount, icons.Count);
        // Each place is matched with the icon whose centre lies on it, so an icon that landed
        // wrongly is found. An empty place gives null on both sides.
        Assert.Equal(Board.myTeams[Board.curIndex].Heros, Board.commonSelectPos.Select(place =>
            icons.SingleOrDefault(icon => place.Node.Rect!.OnScreen.Contains(icon.Node.Rect!.OnScreen.Center))?.data.heroInfo));
        // A row is marked when its hero stands in any of the teams, not only in the one on show.
        Assert.All(Rows, static row =>
            Assert.Equal(Board.myTeams.Any(team => team.Heros.Contains(row.Info.heroInfo)), row.selected.Active));
    }

    void Open()
    {
        PinnacleArenaPrepareBoard.Show(null);
        stage.Run(1);
    }

    void OpenEmpty()
    {
        Open();
        // The first press asks, the second confirms.
        stage.Press("清空");
        stage.Press("清空");
    }
}
