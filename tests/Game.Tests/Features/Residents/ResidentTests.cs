/*
 * Checks the two hundred strongest residents that the realm describes as JSON. Rivals fetches
 * them, and the tests load them into the game's own classes or compare them before and after the
 * play's clock is moved on. Since growth follows that clock, a test has to move it before asking
 * again.
 */
using Game.Tests.State;

namespace Game.Tests.Features;

public sealed class ResidentTests : IDisposable
{
    readonly RandomPlay play = new(1, Beginning.New);

    public void Dispose() => play.Dispose();

    [Fact]
    public void TheyHaveTeamsThatTheGameReadsAndFindsAsStrongAsTheRealmSays()
    {
        var rivals = Rivals();
        foreach (var rival in rivals)
        {
            var (player, team) = (new PlayerInfo(), new TeamInfo());
            player.InitInfo(rival);
            team.LoadHero(rival["Team"].AsArray(), true);
            var heroes = team.Heros.OfType<HeroInfo>().ToArray();
            // The realm's figure may differ from the game's by a tenth: 1050 against 1000 gives
            // 1.05 and passes, 1150 doesn't.
            Assert.InRange(rival["BattlePoint"].AsInt() / (double)team.TotalBattlePoint, 0.9, 1.1);
            Assert.Contains(heroes, static hero => hero.Data.Career!.ID >= 4);
            // A piece's career is a set of bits, so one with 6 fits heroes of career 2 or 4 but
            // not 1. Its level must not be above the hero's either.
            Assert.All(heroes, hero => Assert.All(hero.Equips.OfType<EquipInfo>(), piece =>
                Assert.True((piece.Data.Career & hero.Data.Career!.ID) != 0 && piece.Data.HeroLevel <= hero.Level)));
            Assert.Equal(player.Artifact?.GetBattlePoint() ?? 0, rival.Get("Artifact.BattlePower").OptInt(0), 1.0);
            team.LoadPetByFullInfo(rival["Pet"].GetObject());
            // A pet is there from level 27 and an artifact from 42, neither sooner nor later: a
            // resident of level 30 has the pet alone.
            Assert.Equal((player.Level >= 27, player.Level >= 42), (team.PetInfo is not null, player.Artifact is not null));
        }
        // At least 185 different line-ups are wanted, told apart by the heroes' IDs in their
        // order.
        Assert.InRange(rivals.DistinctBy(static rival => string.Join(',', rival["Team"].AsArray().Select(hero => hero["ID"]))).Count(), 185,
            200);
    }

    [Fact]
    public void SomeGrowAndYetEveryLevelKeepsAnEqual()
    {
        var before = Rivals().ToDictionary(static rival => rival["ID"].AsString());
        play.Clock.Time += TimeSpan.FromDays(60);
        var after = Rivals();
        Assert.Equal(Enumerable.Range(1, 100), after.Select(static rival => rival["Level"].AsInt()).Distinct().Order());
        // Looks up the earlier state by ID, because growth may have changed the order of the list.
        int Gain(JObject rival, string key) => rival[key].AsInt() - before[rival["ID"].AsString()][key].AsInt();
        Assert.InRange(after.Count(rival => Gain(rival, "Level") > 0), 60, 100);
        Assert.InRange(after.Count(rival => Gain(rival, "BattlePoint") > 0), 60, 100);
        Assert.All(after, rival => Assert.Equal(0, Gain(rival, "AvatarID"))); // friends are known by their faces
    }

    [Theory, InlineData(150, 0), InlineData(250, 3)]
    public void WhoeverPlaysOnAfterTheStoryMeetsOneAfterAnotherWhoHasAllThatTheyHave(int day, int count)
    {
        play.Clock.Time += TimeSpan.FromDays(day);
        // A resident counts only if every hero in the team has a soul badge; a missing badge is
        // read as 0.
        Assert.Equal(count, Rivals().Count(static rival => rival["Team"].AsArray().All(static hero => hero["SoulBadge"].OptInt(0) > 0)));
    }

    /// <summary>
    /// The array is filled by the callback, which Settle lets arrive before it is returned.
    /// </summary>
    JObject[] Rivals()
    {
        JObject[] rivals = [];
        Client.DataPack.Ask("Neighbor", "Rivals", [200], Assert.True, reply =>
            rivals = reply[0].AsArray().ToArray(static rival => rival.AsObject()));
        play.Settle();
        return rivals;
    }
}
