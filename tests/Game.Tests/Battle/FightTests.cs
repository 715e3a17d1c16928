/*
 * Plays whole fights without a player and checks what must hold whatever the teams, frame length
 * or seed. FightWorld supplies the game data, and each Fight is opened in a using, because
 * fighters register in static lists that must be empty again afterwards; NothingOutlivesTheScene
 * checks just that. Course and MeanSeconds boil fights down to a text or a mean duration, which
 * the tests on seeds and frame rates compare.
 */
using System.Numerics;
using Doing = Game.CharacterFSM.State;

namespace Game.Tests.Battle;

/// <summary>Whole fights with the shipped heroes.</summary>
public sealed class FightTests : IDisposable
{
    static readonly int[] Wanderers = [8009, 8001, 8014, 8004, 8010], Watch = [8003, 8002, 8019, 8011, 8017];

    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory, InlineData(1 / 60f, 1), InlineData(1 / 10f, 3)]
    public void EveryFighterOfTheGameDataLandsItsBlows(float frame, float speed)
    {
        var pets = Client.Pet.PetDatas.Keys.Select(static id => new PetInfo(new() { ["ID"] = id, ["PetStatus"] = id % 2 }));
        foreach (var fighter in Fight.Team(FightWorld.Fighters).Concat(pets))
        {
            using var fight = new Fight([fighter], Fight.Team(8009), new() { Calm = true, Distance = 9, Frame = FrameLength.Of(frame) });
            fight.Hasten(speed);
            var (striker, victim) = (fight.Mine[0], fight.Theirs[0].characterHealth);
            striker.characterAttack.physicsPower = striker.characterAttack.magicPower = striker.characterAttack.Hit = 500;
            striker.characterControl.ChangeMoveSpeed(3, false);
            striker.characterAttack.InitAttackRate(1);
            striker.characterAttack.AutoFindTarget = true;
            int blows = 0;
            victim.doHurt += (_, _, _, _, _, _) => blows++;
            // The time shrinks with the speed: 7 seconds at speed 1, about 2.33 at speed 3, so
            // both cases leave a fighter as much fighting for its three blows.
            fight.Run(7 / speed);
            Assert.True(blows >= 3, $"{fighter.Data.Name} has landed {blows} blows");
        }
    }

    [Fact]
    public void WhoRunsThroughEnemiesLeapsOverNobodyOnASlowScreen()
    {
        foreach (int id in FightWorld.Fighters)
        {
            using var fight = new Fight(Fight.Team(id), Fight.Plain(9001, 9001), new() { Calm = true, Distance = 2, Frame = 1 / 10f });
            fight.Hasten(3);
            var runner = fight.Mine[0].characterSkill;
            int rush = runner.skillSlots.FindIndex(static slot => slot.skillObject?.Node.Get<SkillBuffSprint>() is not null);
            if (rush < 0) continue;
            // The second foe stands 1.5 behind the first on the way of the rush, so a long step
            // that skips a body leaves one of them unhurt.
            fight.Theirs[1].Node.WorldPosition = fight.Theirs[0].Position + new Vector3(0, 0, 1.5f);
            // Dodging is taken out so that full life points to a leap rather than to a lucky miss.
            foreach (var foe in fight.Theirs) (foe.characterHealth.dodge, foe.characterHealth.originDodge) = (0, 0);
            runner.UseSkill(rush, fight.Theirs[0].Position);
            fight.Run(1);
            Assert.All(fight.Theirs, foe => Assert.True(foe.characterHealth.LifeFraction < 1, $"{id} has leapt over somebody"));
        }
    }

    [Theory, InlineData("hero/HanBaiBuWillow", 1, 12), InlineData("foe/Volley", 1, 12), InlineData("hero/YueYaThrow", 2, 9)]
    public void WhatFliesPassesNobodyOnASlowScreen(string missile, int hits, int reach)
    {
        // A missile that moves in long steps may hit at one distance and skip its victim at the
        // next, so each distance gets a fresh fight.
        for (int away = 1; away <= reach; away++)
        {
            using var fight = new Fight(Fight.Plain(8009), Fight.Plain(8011), new() { Calm = true, Frame = 1 / 10f });
            fight.Hasten(2);
            var (thrower, victim) = (fight.Mine[0], fight.Theirs[0]);
            thrower.characterAttack.Hit = 10000;
            victim.Node.WorldPosition = thrower.Position + new Vector3(0, 0, away);
            int landed = 0;
            victim.characterHealth.doHurt += (_, _, _, _, _, _) => landed++;
            Fight.Spawn(SceneObjectUtility.LoadSkillFromUpdate(missile)!, thrower, victim, 1);
            fight.Run(1);
            Assert.Equal((away, hits), (away, landed));
        }
    }

    [Theory, InlineData(GameMode.Arena), InlineData(GameMode.Campaign)]
    public void RandomTeamsFightToAnEndAndLeaveNothingBehind(GameMode mode)
    {
        int[] heroes = FightWorld.Heroes, all = mode == GameMode.Arena ? heroes : FightWorld.Fighters;
        for (int seed = 0; seed < 100; seed++)
        {
            var dice = new Random(Luck.Of(seed));
            // Next leaves out its upper bound, so frames last from 1/10 to 1/39 of a second. The
            // dice are seeded too, so mode and seed are enough to repeat a failing fight.
            var rules = new FightRules { Seed = seed, Mode = mode, Seconds = 300, Frame = 1f / dice.Next(10, 40) };
            using var fight = new Fight(Fight.Team(dice.GetItems(heroes, 5)), Fight.Team(dice.GetItems(all, dice.Next(1, 6))), rules);
            Assert.True(fight.RunToEnd() != Outcome.TimeUp, $"Fight {seed} has no end");
            fight.gameManager.ResumeHoldGame();
            // Blows, effects and deaths get twenty more seconds to run out before the checks ask
            // for rest.
            fight.Run(20);
            Assert.All(fight.All, fighter =>
            {
                var health = fighter.characterHealth;
                // The living need more than zero and at most HPMax; for the dead both bounds are
                // 0, so a negative rest fails as well.
                Assert.InRange(health.HP, health.isAlive ? float.Epsilon : 0, health.isAlive ? health.HPMax : 0);
                Assert.Equal((seed, health.isAlive ? Doing.Idle : Doing.Death), (seed, fighter.characterState.fsm.currentState()));
                Assert.Equal((seed, health.isAlive), (seed, fighter.Node.IsActive));
                if (health.isAlive) Assert.Equal((seed, 1, true), (seed, fighter.characterState.animator.Speed, IsWhole(fighter)));
            });
            // Only passive skills may still be out. A node without a SkillBase fails too, because
            // null doesn't match the pattern.
            Assert.DoesNotContain(fight.InUse, static node => node.Get<SkillBase>() is not { skillInfo.isPassive: true });
        }
    }

    [Fact]
    public void OneSeedGivesOneFight()
    {
        string first = Course(new() { Seed = 7 });
        // Another seed must change the course, or the equality below would hold even if seeds were
        // ignored. Repeating 7 after 8 also shows that nothing carries over.
        Assert.NotEqual(first, Course(new() { Seed = 8 }));
        Assert.Equal(first, Course(new() { Seed = 7 }));
    }

    [Fact]
    public void SlowAndFastScreensSeeTheSameFight()
    {
        float slow = MeanSeconds(1 / 30f), fast = MeanSeconds(1 / 144f);
        Assert.InRange(slow / fast, 0.9f, 1.1f);
    }

    [Fact]
    public void NothingOutlivesTheScene()
    {
        // The boss, its handler and the boosted time are shared state, filled here on purpose. The
        // asserts have to wait until both fights are disposed.
        using (var fight = new Fight(Fight.Team(Wanderers), Fight.Team(9001, 9022), new() { Mode = GameMode.Campaign }))
        {
            fight.Theirs[1].Node.Add<Boss>();
            Boss.OnBossComAdd = static () => { };
            UIInterface.ToggleBoostGame(true);
            fight.Run(1);
        }
        using (var fight = new Fight(Fight.Team(Wanderers), Fight.Team(8001)))
        {
            ArenaEnemy.SpawnArenEnemy(fight.Services, [new(Fight.Fighter(8001))], false, true);
            GloryEnemy.SpawnArenEnemy(fight.Services, [new(Fight.Fighter(8001))], false);
        }
        Assert.Empty(CharacterManager.allCharacters);
        // An empty list adds nothing to this collection, so a fighter left in one shows up as an
        // item that isn't null, beside the single fields that must be null themselves.
        Assert.All<object?>([.. Game.Hero.HeroList, .. Enemy.enemies, .. Boss.bossList, .. ArenaEnemy.arenaEnemies,
            .. GloryEnemy.gloryEnmey,
            Game.Hero.currentControledHero, Boss.OnBossComAdd, GameManager.ins, GameEvent.Ins], Assert.Null);
        Assert.Equal(1, World.Current.Time.Scale);
    }

    static bool IsWhole(CharacterCom fighter) => fighter.characterRenderer.MainRenderer is { Visible: true, Opacity: 1 }
        && fighter.characterControl.agent is { Enabled: true, Radius: > 0, Speed: > 0 };

    /// <summary>
    /// Two courses are equal only if the duration and each fighter's life and place agree in all
    /// printed digits, and .NET prints floats so that they round-trip.
    /// </summary>
    static string Course(FightRules rules)
    {
        using var fight = new Fight(Fight.Team(Wanderers), Fight.Team(Watch), rules);
        fight.RunToEnd();
        var ends = fight.All.Select(static one => $"{one.characterHealth.HP} at {one.Position}");
        return $"{fight.gameManager.TotalTime}: {string.Join(' ', ends)}";
    }

    // Over many teams: between the same two, a frame decides again and again who stuns whom first.
    static float MeanSeconds(float frame) => Enumerable.Range(0, 120).Average(seed =>
    {
        // Heroes builds a new array on each call, so shuffling it in place spoils nothing. A seed
        // draws the same two disjoint teams for either frame length; fewer than ten heroes would
        // throw.
        int[] heroes = FightWorld.Heroes;
        new Random(Luck.Of(seed)).Shuffle(heroes);
        var rules = new FightRules { Seed = seed, Frame = frame, Seconds = 300 };
        using var fight = new Fight(Fight.Team(heroes[..5]), Fight.Team(heroes[5..10]), rules);
        fight.RunToEnd();
        return fight.gameManager.TotalTime;
    });
}
