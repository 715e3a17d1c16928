/*
 * Checks what a hero is made of without any screen: the rows of the game data, a new hero, one
 * read from a JSON document and the values kept beside it. HeroWorld supplies a small set of game
 * data and is built anew for each test, so the expected numbers hold for those rows alone. Heroes
 * come from CreateHeroInfo, from HeroWorld.Read or, if the player owns them, from HeroWorld.Own.
 */
namespace Game.Tests.Hero;

public sealed class HeroInfoTests : IDisposable
{
    readonly HeroWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void RowsTellWhatAHeroHas()
    {
        var hero = Client.Hero[1]!;
        Assert.Equal([11, 0, 0, 13], new[] { hero.Skills[0].ID, 0, hero.Skills[2].ID, hero.Skills[3].ID });
        Assert.Equal([0, 2, 0, 1], hero.SkillsUnlockRating); // ends at the gap behind the fourth
        Assert.Equal([1, 2], hero.Historys.Select(history => history.ID));
        // The link goes both ways: the soul stone of a hero leads back to that same hero.
        Assert.Equal((EthincType.Human, true, hero), (hero.Ethnic, hero.IsGirl, hero.SoulStone!.Hero));
        Assert.Equal(("人", "仙"), (Client.Hero[2]!.EthincName, Client.Hero[3]!.EthincName));
        Assert.False(Client.Hero[9]!.IsHero); // its item is no soul stone
        Assert.Equal((900f, 60f), (Client.Hero.MaxBaseLife, Client.Hero.MaxPAttack));
    }

    [Fact]
    [Logs("hero with ID: 77")]
    public void ANewHeroBeginsAtItsOwnRank()
    {
        var hero = Client.Hero[1]!.CreateHeroInfo();
        Assert.Equal((2, 1, 1, 0), ((int)hero.Rank, (int)hero.Rating, (int)hero.Level, hero.Level.Exp));
        // Historys may hold empty places, so only those that are not null are counted.
        Assert.Equal((4, 3, 1, 2),
            (hero.Skills.Count, hero.Talents.Count, hero.SpiritStones.Count, hero.Historys.Count(history => history is not null)));
        Assert.All(hero.Talents, talent => Assert.Equal(1, talent.Level));
        Assert.Null(Client.Hero[4]!.CreateHeroInfo().SoulBadge);
        // No row has this id. The hero is still made, with null as its data, and the message this
        // logs is the one announced above.
        Assert.Null(new HeroInfo(77, 1, 1, 1).Data);
    }

    [Fact]
    public void ADocumentComesBackAsItWas()
    {
        // Compared as text, so the order of the fields counts as much as their values. Talents are
        // not in it and come back as an empty list.
        const string json =
            """
            {"ID":1,"Rank":3,"Rating":2,"Level":5,"Exp":450,"MainSkill":3,"Skill":[4,3,1,2],"Spirit":[false,true],"History":[true,false]}
            """;
        var hero = HeroWorld.Read(json);
        Assert.Equal(json, hero.ToJsonString());
        Assert.Empty(hero.Talents);

        // A sparse document is filled up when read. Rank 1 becomes the hero's own first rank 2,
        // the missing Exp becomes 400, where level 5 begins, and skills that aren't listed get
        // level 1.
        hero = HeroWorld.Read("""
            {"ID":1,"Rank":1,"Rating":1,"Level":5,"Skill":[4],"Equip":[null,{}],"Exclusive":{"ID":0},"Talent":[7,{"TalentID":3,
            "Rating":2,"Level":3},"5"],
             "SoulBadge":1,"Meridian":{"Level":2,"StoneCount":6},"Mantra":{}}
            """);
        Assert.Equal((2, 400), ((int)hero.Rank, hero.Level.Exp));
        Assert.Equal([4, 1, 1, 1], hero.Skills.Select(skill => skill.Level));
        // Three forms of a talent: the bare 7 comes back as talent 1 at level 4, the object keeps
        // its fields, and the text gives an entry of zeros without disturbing the others.
        Assert.Equal([(1, 1, 4), (3, 2, 3), (0, 0, 0)], hero.Talents.Select(talent => (talent.Data.ID, talent.Rating, talent.Level)));
        // Neither null nor an empty object counts as a worn piece.
        Assert.All(hero.Equips, Assert.Null);
        Assert.Equal((2, 6, 1), (hero.Meridian!.MeridianLevel, hero.Meridian.StoneInNextLevel, hero.SoulBadge!.Level));
    }

    [Fact]
    public void ItsIconAndRewardsFollowWhatItHasGrown()
    {
        var hero = HeroWorld.Read("""{"ID":1,"Rank":2,"Rating":2,"Level":5}""");
        var icon = hero.GetIcon();
        Assert.Equal(("better", "better", "<color=#00FF00>+1</color>", 5, 2),
            (icon.Content.SpriteName, icon.Frame.SpriteName, icon.RatingSuffix, icon.Level, icon.Rank));
        // GetIcon must not touch the icon of the data, which all heroes of this row share: its
        // frame is still the plain one.
        Assert.Equal("frame", hero.Data.Icon.Frame.SpriteName);
        Assert.Equal(63, hero.KillGoldReward); // 10 * 2 + 20 * 2 + 0.5 * 5, rounded up
    }

    [Theory]
    [InlineData(1, 10, null)] // none in the game data
    [InlineData(2, 10, null)] // not before level 12
    [InlineData(2, 12, 8f)]
    [Logs("Hero level 11 not exist")]
    public void ItStrikesBackFromALevelOn(int id, int level, float? expected) =>
        Assert.Equal(expected, new HeroInfo(id, 1, 1, level, 0, 0, 0, 0, false).Counter);

    [Fact]
    public void JudgementsAreCountedForTheDay()
    {
        var hero = HeroWorld.Own(1);
        Assert.Equal(0, hero.TodayJudgeTimes);
        // Reads and writes the day's values and not a field of the hero. They are kept by hero id,
        // so hero 2 still has 0 and the document holds a single entry.
        hero.TodayJudgeTimes += 2;
        Assert.Equal((2, 0), (hero.TodayJudgeTimes, HeroWorld.Own(2).TodayJudgeTimes));
        Assert.Equal("""{"1":2}""", Client.System.DailyValue["Judge"].ToString());
    }

    [Fact]
    public void TheConquestRemembersWoundsByHero()
    {
        var hero = HeroWorld.Own(1);
        hero.ConquestLife = 0.25f;
        // A second object made for hero 1 sees the same 0.25, as the wound is stored by id outside
        // the object. The enemy's side has its own store, and 1 is what comes back where nothing
        // was set.
        Assert.Equal((0.25f, 1f, 1f),
            (HeroWorld.Read("""{"ID":1,"Rank":1,"Rating":1,"Level":1}""").ConquestLife, hero.ConquestEnemyLife, hero.GetConquestLife("1")));
    }

    [Fact]
    public void HeroesAreShownByCareersOfOneName()
    {
        // The groups don't follow the order of the list given: hero 1 comes last there but its
        // career first. Hero 4 is in neither group.
        var groups = new List<HeroInfo> { HeroWorld.Own(3), HeroWorld.Own(4), HeroWorld.Own(1) }.SplitByCareer();
        Assert.Equal(["武者 1", "护卫 3"],
            groups.Select(group => $"{group.Key.Name} {string.Join(",", group.Value.Select(hero => hero.Data.ID))}"));
    }
}
