/*
 * Checks how a team arranges its heroes and pet, and how it is written out as IDs or JSON and read
 * back. Each test changes a team and compares the short picture that Places draws of it, often
 * together with the ID list that is sent. Heroes 1 to 4 are owned in a world made anew for each
 * test. A team either sorts itself or leaves everybody where they were put, and it may have a
 * limit of places or none.
 */
namespace Game.Tests.Hero;

public sealed class TeamInfoTests : IDisposable
{
    readonly HeroWorld world = new();
    readonly HeroInfo[] heroes = [.. Enumerable.Range(1, 4).Select(HeroWorld.Own)];

    public void Dispose() => world.Dispose();

    /// <summary>
    /// One sign stands for each place, so "312--p" means heroes 3, 1 and 2, two free places and the
    /// pet. This reads well only while the IDs have one digit.
    /// </summary>
    static string Places(TeamInfo team) =>
        string.Concat(team.Heros.Select(hero => hero is null ? "-" : hero.IsPet ? "p" : hero.Data.ID.ToString()));

    static PetInfo Pet() => new() { Data = new PetData { ID = 8101 }, Index = 2 };

    [Fact]
    public void HeroesCloseUpInOrderAndThePetStandsLast()
    {
        var team = new TeamInfo();
        // HeroCount is the number of places for heroes, not of heroes present. The sixth place is
        // the pet's and is left out of the ID list.
        Assert.Equal(("------", 5, "[null,null,null,null,null]"), (Places(team), team.HeroCount, new JArray(team.GetIDList()).ToString()));
        // A place of -1 means any free one, and the result is the place after sorting. Each of
        // these three heroes sorts before those already there, hence 0 every time.
        Assert.Equal(0, team.SetHero(2, -1));
        Assert.Equal(0, team.SetHero(1, -1)); // fights from nearer by
        Assert.Equal(0, team.SetHero(3, -1)); // protects
        Assert.Equal(("312---", heroes[2]), (Places(team), team.Leader));
        Assert.Equal(5, team.SetPet(Pet(), -1));
        // The actual count of 4 is made up of three heroes and the pet, while the total counts
        // free places too.
        Assert.Equal(("312--p", 4, 6), (Places(team), team.ActualCount, team.TotalCount));
        Assert.Equal("[3,1,2,null,null]", new JArray(team.GetIDList()).ToString());
        Assert.True(team.RemoveHero(0));
        Assert.False(team.RemoveHero(4));
        Assert.Equal("12---p", Places(team));
        // The pet's place comes right after those of the heroes, so its index equals HeroCount.
        Assert.True(team.RemoveHero(team.HeroCount));
        Assert.Equal(("12----", null), (Places(team), team.PetInfo));
        // Refusals return -1: place 6 lies past the last one, 77 is no known hero, and there is no
        // pet to set.
        Assert.Equal((-1, -1, -1), (team.SetHero(heroes[3], 6), team.SetHero(77, 0), team.SetPet(null, 0)));
    }

    [Fact]
    public void EverybodyStaysInPlaceWhereNobodyArrangesThem()
    {
        var team = new TeamInfo { AutoArrange = false };
        team.SetHero(1, 3);
        team.SetHero(3, 1);
        // Hero 1 also keeps place 3, so it is seen twice, but the ID list names it only at the
        // first of them.
        team.SetHero(1, 4);
        team.SortHeros();
        Assert.Equal(("-3-11-", "[null,3,null,1,null]"), (Places(team), new JArray(team.GetIDList()).ToString())); // nobody is sent twice
    }

    [Fact]
    public void ATeamWithoutALimitHasNoFreePlaces()
    {
        var team = new TeamInfo { HerosLimit = 0 };
        // Such a team grows by one place with each hero. After two heroes the next place would be
        // 2, so 5 is refused.
        Assert.Equal((0, 1, -1), (team.SetHero(1, -1), team.SetHero(2, 1), team.SetHero(3, 5)));
        Assert.Equal(("12", "[1,2]"), (Places(team), new JArray(team.GetIDList()).ToString()));
        team.HerosLimit = 3;
        Assert.Equal("12-", Places(team));
    }

    [Fact]
    public void ATeamIsKeptAsNumbersAndReadBack()
    {
        var team = new TeamInfo();
        team.SetHeros([heroes[2], null, heroes[0]]);
        // The JSON holds just the pet's ID and index, so the pet must be known to the client for
        // the reader to find it again.
        Client.Pet.PetInfos.Add(8101, new() { [2] = Pet() });
        team.SetPet(Client.Pet.GetPetInfo(8101, 2), -1);
        string kept = team.ToJsonStrWithHeroID();
        Assert.Equal("""{"AutoArrange":true,"HerosLimit":6,"Heros":[3,1,8101],"Pet":{"ID":8101,"Index":2}}""", kept);
        var read = new TeamInfo(JObject.Parse(kept)!);
        Assert.Equal(("31---p", true), (Places(read), read.IsSame(team)));
        // A copied team shows the pet in its place but has no PetInfo, whereas ApplyTo below hands
        // on the pet, the heroes and the limit.
        Assert.Equal(("31---p", null), (Places(new TeamInfo(team)), new TeamInfo(team).PetInfo));
        var other = new TeamInfo { HerosLimit = 2 };
        team.ApplyTo(other);
        Assert.Equal((6, true, team.PetInfo), (other.HerosLimit, other.IsSame(team), other.PetInfo));
        // Loading replaces the heroes and leaves the pet where it stands.
        team.LoadHero(new List<int?> { 1, 2, 3, null, null });
        Assert.Equal("123--p", Places(team));
    }

    [Fact]
    [Logs("hero with ID: 77")]
    public void OthersBringHeroesOfTheirOwn()
    {
        var team = new TeamInfo();
        // A bare number stands for the player's own hero, and an object for one with its own
        // values. Null, the unknown 77 and the text are passed over, and the rest close up.
        team.LoadHero(JArray.Parse("""[1,null,{"ID":2,"Rank":3,"Rating":1,"Level":9},{"ID":77,"Rank":1,"Rating":1,"Level":1},"x"]""")!,
            true);
        Assert.Equal(("12----", heroes[0]), (Places(team), team.Leader));
        // The level of 9 belongs to a separate hero in the team, so the player's own hero 2 must
        // still be at level 1.
        Assert.Equal((9, 1), ((int)team.Heros[1]!.Level, (int)heroes[1].Level));
        Assert.Equal(team.Heros[0]!.BattlePoint + team.Heros[1]!.BattlePoint, team.TotalBattlePoint);
    }
}
