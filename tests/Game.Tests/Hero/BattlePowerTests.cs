/*
 * Follows a hero's numbers from its attributes up to its battle power, with expected values worked
 * out by hand from the data of HeroWorld. Heroes come either from Own, which gives them to the
 * player, or from Read, which takes the JSON form with ranks, talents and the like. Base
 * attributes, additions and fight buffs are checked apart before the last two tests take them
 * together as battle power.
 */
namespace Game.Tests.Hero;

public sealed class BattlePowerTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so none sees the heroes of another.
    /// </summary>
    readonly HeroWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void AttributesGrowWithLevelRankAndRating()
    {
        // Life 600 + 45 * 4 * (0.1 * 2 + 1) + 45 * 3, attack 60 + 5 * 4 * 1.2 + 5 * 2
        var attr = HeroWorld.Read("""{"ID":1,"Rank":3,"Rating":2,"Level":5}""").ProtoAttr;
        Assert.Equal((951f, 94f, 3.5f, 1.1f), (attr.Life, attr.PAttack, attr.MoveSpeed, attr.AttackRate));
    }

    [Fact]
    public void TheBadgeComesOnTopOfSharedSkills()
    {
        HeroWorld.Own(2);
        var hero = HeroWorld.Own(1);
        // The shared skill needs both of its heroes, so hero 2 has to be owned before this call.
        hero.FindComboSkills();
        // 600 life with 10% of the shared skill
        Assert.Equal(660f, hero.BaseAttrBuff.Attr.Life, 0.01f);
        hero = HeroWorld.Read("""{"ID":1,"Rank":1,"Rating":1,"Level":1,"SoulBadge":1}""");
        // (600 + 100) with 20%, and 60 attack with 10%
        Assert.Equal((840, 66), ((int)hero.BaseAttrBuff.Attr.Life, (int)hero.BaseAttrBuff.Attr.PAttack));
    }

    [Fact]
    public void TalentsCountTheirPercentagesFromTheHeroAlone()
    {
        var hero = Client.Hero[1]!.CreateHeroInfo();
        // 200, 50% of 600, and 5% of 60 attack
        Assert.Equal((500f, 3f), (hero.PlusAttrBuff.Attr.Life, hero.PlusAttrBuff.Attr.PAttack));
        hero.Talents[0].SetLevel(0);
        // What goes is the talent's flat 200; the 300 that remain are the 50% of 600, which never
        // counted those 200.
        Assert.Equal(300f, hero.PlusAttrBuff.Attr.Life);
    }

    [Fact]
    public void ATeamLendsItsBuffsForTheBattleOnly()
    {
        var hero = HeroWorld.Read("""{"ID":2,"Rank":1,"Rating":1,"Level":1}""");
        var team = new TeamInfo();
        team.SetHero(hero, 0);
        team.LoadBuff([new(15), new(11)]);
        team.LoadDecorateBuff(new(14), new(15), new(new(15), [new(15)]));
        // The loaded buffs reach the hero's fight attributes with this call, so all of them have
        // to be loaded before it.
        team.MakeExtraEffect();
        // 500 with the frame's 10%, the titles' 7 + 7 and the buff's 7
        Assert.Equal(571f, hero.FightAttrBuff.Attr.Life, 0.01f);
        team.RemoveExtraEffect();
        Assert.Equal(500f, hero.FightAttrBuff.Attr.Life);
    }

    [Fact]
    public void EverythingAHeroHasCountsInItsBattlePower()
    {
        // The open skills are those with the levels 3 and 4, which makes 35; the two nines don't
        // count. The sum of 909.75 is cut to 909, not rounded.
        var hero = HeroWorld.Read("""{"ID":1,"Rank":2,"Rating":1,"Level":1,"Skill":[3,9,9,4]}""");
        // (600 + 60 * 13.3) * 0.125 = 174.75, the rating's 700, and 5 for each level of the two open skills
        Assert.Equal(909, hero.BattlePoint);
        hero = HeroWorld.Read("""{"ID":1,"Rank":2,"Rating":1,"Level":1,"Skill":[3,9,9,4],"History":[true],"Talent":[1]}""");
        // 200 life more are 25; 10 for the talent's level and 50 for the history's 5 stones
        Assert.Equal(994, hero.BattlePoint);
        Assert.Equal(4, hero.Skills[1].CDTime + (hero.Skills[1].Data.CDTime - 5)); // the history's second less
        // Reads the additions twice on purpose: a second calculation must give the same, and must
        // not take another second off the cooldown, as the next line checks.
        Assert.Equal(hero.PlusAttrBuff, hero.PlusAttrBuff);
        Assert.Equal(4, hero.Skills[1].CDTime);
    }

    [Fact]
    public void BattlePowerFollowsChangesUnlessItIsToWait()
    {
        var hero = HeroWorld.Own(1);
        int before = hero.BattlePoint;
        // While this is off, a change of level leaves the battle power as it was. Switching it on
        // again makes up for what was missed, without another change to the hero.
        hero.NeedCalcProperty = false;
        hero.Level.SetLevel(9);
        Assert.Equal(before, hero.BattlePoint);
        hero.NeedCalcProperty = true;
        int after = hero.BattlePoint;
        Assert.True(after > before);
        hero.Level.SetLevel(10);
        Assert.True(hero.BattlePoint > after);
    }
}
