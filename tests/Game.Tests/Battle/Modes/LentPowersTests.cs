/*
 * Rehearses levels with a pet, with the player's buffs and title, or with buffs of the level, and
 * reads their effect from the fighters' health, attack and buffs. What is lent has to be set
 * before Rehearse, as the tests read the values of the fighters that stand there afterwards. Until
 * then drives the battle on to the moment a check needs. One test compares a pet's strength with a
 * hero's without any battle.
 */
using Game.Tests.Features;
using Game.Tests.Tables;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

using Hero = Game.Hero;

/// <summary>What a party has in a level besides its heroes: a pet, the player's bonuses, the level's own buffs.</summary>
public sealed class LentPowersTests : IDisposable
{
    const int Stroll = 1001, Chief = 6009;

    readonly SignedInStage stage = new();

    /// <summary>
    /// Seeding before each test keeps its dice apart from those that earlier tests have thrown.
    /// </summary>
    public LentPowersTests() => BattleRandom.Seed(Luck.Of());

    public void Dispose() => stage.Dispose();

    [Fact]
    public void APetMarchesFightsCastsAndHasItsPassiveSkills()
    {
        const int Bite = 2, Hide = 6, Belly = 8, Claws = 9, Spring = 103;
        var (team, pet) = (TeamAtPace(30), Pet(8106, Hide, Belly, Claws, Bite, Spring));
        team.SetPet(pet, -1);
        Rehearse(new HelpMapInfo(Client.Campaign[Chief]!.Data), team);
        // The pet stands in the party like a hero and is known by its info.
        var fighter = Hero.Party.Single(hero => hero.c.heroInfo == pet);
        var (own, health) = (pet.FightAttrBuff.Attr, fighter.characterHealth);
        // The passive skills add 4 percent to life, armor and attack: 1000 life would become 1040.
        Assert.Equal(own.Life * 1.04f, health.HP, 0.5f);
        Assert.Equal(own.PArmor * 1.04f, health.PhysicsArmor, 0.01f);
        Assert.Equal(own.PAttack * 1.04f, fighter.characterAttack.physicsPower, 0.01f);

        var cast = new HashSet<int>();
        float dealt = 0;
        fighter.characterSkill.OnSkillPrepare += (use, _) => cast.Add(use.skillIndex);
        GameEvent.Ins!.onCharacterHurt += (by, _, damage, _, _, _, _) => dealt += fighter.Is(by) ? damage : 0;
        Driver.AutoUseSkill = true;
        // The pet is healed in each step, so it lives long enough to use all its skills.
        Until(static () => Driver.gameIsOver, () => health.HP = health.HPMax);
        // The set leaves out repeated casts, so this asks which skills were used, not how often.
        Assert.Equal([0, 4, 5], cast.Order());
        Assert.True(dealt > 0 && Driver.AreaTime > 0);
    }

    // Battles bring five eighths of what a hero needs for its levels, and that is all which a pet gets for nothing.
    [Theory, InlineData(40), InlineData(70), InlineData(99)]
    public void APetThatHasMarchedAlongIsWorthAboutOneHero(int level)
    {
        // The product is taken before the division, so whole numbers lose little: 1001 * 5 / 8
        // gives 625.
        Kennel.Ask(Kennel.Tiger, PetStatus.Normal, (int)ShippedTables.All.Number("HeroLevel", "Exp", ("Level", level)) * 5 / 8);
        stage.Run();
        var (pet, hero) = (Client.Pet.PetInfos[Kennel.Tiger].Values[^1].FightAttrBuff.Attr, TeamAtPace(level).Heros[0]!.FightAttrBuff.Attr);
        Assert.InRange(pet.Life / hero.Life, 0.6, 1.5);
        Assert.InRange(pet.PAttack / hero.PAttack, 0.6, 1.5);
    }

    [Fact]
    public void ThePlayersBonusesCountOnceInEachBattleAndNotAfterwards()
    {
        const int EightyLife = 610001, TitleOfTwelveArmor = 32302;
        var team = TeamAtPace(1);
        var hero = team.Heros[0]!;
        (Client.Buff.MyBuffs, Client.Me.TitleID) = ([], 0);
        // The values without buffs and title are the base for what follows.
        var (life, armor) = InBattle();
        (Client.Buff.MyBuffs, Client.Me.TitleID) = ([new(EightyLife)], TitleOfTwelveArmor);
        // The same team fights twice; if the first battle left its bonus on the hero, the second
        // would show 160 more life instead of 80.
        Assert.Equal([(life + 80, armor + 12), (life + 80, armor + 12)], [InBattle(), InBattle()]);
        // Closing the map must take the bonuses away again, so the hero equals one newly made.
        Client.Game.CloseMap();
        Assert.Equal(TeamAtPace(1).Heros[0]!.FightAttrBuff.Attr.Life, hero.FightAttrBuff.Attr.Life);

        (int Life, int Armor) InBattle()
        {
            Rehearse(new HelpMapInfo(Client.Campaign[Stroll]!.Data), team);
            // Single also asserts that the team at pace 1 brings one fighter only.
            var health = Hero.Party.Single().characterHealth;
            return ((int)health.HPMax, (int)health.PhysicsArmor);
        }
    }

    [Fact]
    public void ALevelsHaloWorksOnThePartyAloneWithoutAUser()
    {
        const int TenPercentArmor = 800605;
        var level = Client.Campaign[Stroll]!.Data;
        level.SetLevelBuff($"{TenPercentArmor}:1");
        Rehearse(new HelpMapInfo(level), TeamAtPace(6));
        // Without somebody of the other side the check below would see the party alone and prove
        // half of the rule.
        Until(static () => CharacterManager.GetAliveOf(CharacterUnion.Union_4) is not null);
        // Heroes have a tenth more than their original armor, 220 for 200, and everybody else has
        // just the original.
        Assert.All(CharacterManager.Everybody().ToList(), static one => Assert.Equal(
            one.characterHealth.originPhysicsArmor * (one.Get<Hero>() is null ? 1 : 1.1f), one.characterHealth.PhysicsArmor, 0.01f));
    }

    [Fact]
    public void AnEliteLevelTellsItsRulesAndKeepsThemForBothSides()
    {
        const int MarketByNight = 101003;
        var level = Client.Campaign[MarketByNight]!.Data;
        var itsOwn = level.LevelBuff.Take(2); // then comes the one of all levels
        Assert.Equal("灯影晃眼，敌人闪避提高50点；满街灯火，全队暴击提高30点。", string.Concat(itsOwn.Select(static rule => rule.GetDescription())));
        Rehearse(new HelpMapInfo(level), TeamAtPace(30));
        for (int wave = 0; wave < 2; wave++)
        {
            // An active enemy must be there first, since TrueForAll also holds for an empty list.
            Until(static () => !Driver.NotInBattle && Enemy.enemies.Exists(static enemy => enemy.Node.Active));
            Until(static () => Enemy.enemies.TrueForAll(static enemy => enemy.characterBuff.buffDodge.value == 50));
            // Heroes may have a critical bonus of their own, so 30 is the least and not the exact
            // value.
            Assert.All(Hero.Party, static hero => Assert.True(hero.characterBuff.Critical(false).value >= 30));
            // The wave has to be over before the next round, or that would look at the same
            // enemies again.
            Until(static () => Driver.NotInBattle, KillEnemies);
        }
    }

    /// <summary>
    /// Builds a pet of level 30 from JSON, with the same value for each aptitude, so that only the
    /// skills passed in tell one from another of its kind.
    /// </summary>
    static PetInfo Pet(int id, params int[] skills)
    {
        var json = new JObject { ["ID"] = id, ["Level"] = 30, ["PetStatus"] = 0, ["Skill"] = JArray.From(skills, static skill => skill) };
        foreach (string aptitude in (string[])["Life", "PAttack", "PArmor", "MAttack", "MArmor", "AttackRate"])
            json[aptitude] = new JObject { ["Value"] = 1000 };
        json["Growth"] = new JObject { ["Value"] = 1 };
        return new(json);
    }
}
