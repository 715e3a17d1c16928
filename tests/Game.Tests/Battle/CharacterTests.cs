/*
 * Checks the state machine, then fighters in small fights: holds and stuns, attack rate, dodging,
 * bosses, hits, crates, potions, the clock and the poses at the end. Nearly every fight is calm,
 * so a test switches on the one behaviour it needs or calls it directly, and then lets time run.
 * The game mode decides what the foes are: Campaign makes them Enemy, Arena makes them rivals.
 * Each test builds its own Fight inside the shared FightWorld, and disposes of it before the world
 * goes.
 */
using System.Numerics;
using Doing = Game.CharacterFSM.State;
using Happening = Game.CharacterFSM.Event;

namespace Game.Tests.Battle;

/// <summary>States, blows and the kinds of fighters.</summary>
public sealed class CharacterTests : IDisposable
{
    static readonly FightRules Calm = new() { Calm = true }, CalmLevel = Calm with { Mode = GameMode.Campaign };

    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    // The letters are the states that follow from Attack, Death, Faint, Idle, rePel, Run, sKill and Stun.
    [Theory]
    [InlineData(Happening.Death, "D-DDDDDD"), InlineData(Happening.Enemy_miss, "I----I--"), InlineData(Happening.Faint, "F--F-FF-")]
    [InlineData(Happening.Faint_over, "--I-----"), InlineData(Happening.Find_enemy, "---A----"), InlineData(Happening.Repel, "P--P-PPP")]
    [InlineData(Happening.Reach_attack_range, "-----I--"), InlineData(Happening.Reach_position, "-----I--")]
    [InlineData(Happening.Repel_over, "----I---"), InlineData(Happening.Run_to_position, "R--R-R--")]
    [InlineData(Happening.Skill_end, "------I-"), InlineData(Happening.Stun, "S--SSSSS"), InlineData(Happening.Stun_over, "-------I")]
    [InlineData(Happening.Use_skill, "K--K-K--")]
    public void WhereEventsLead(Happening happening, string expected)
    {
        // The order gives the columns of the expected strings. A fresh machine is idle and
        // Skill_end leaves it so, which makes it the way to the Idle column.
        Happening[] ways =
        [
            Happening.Find_enemy, Happening.Death, Happening.Faint, Happening.Skill_end, Happening.Repel, Happening.Run_to_position,
            Happening.Use_skill, Happening.Stun,
        ];
        Assert.Equal(expected, string.Concat(ways.Select(way =>
        {
            var (machine, isAgain) = (new CharacterFSM(), false);
            machine.processEvent(way);
            // Run and Stun can be entered again from themselves, which the state alone wouldn't
            // show. Listening starts after the first event, so only the second one counts.
            machine.OnRunEnter += _ => isAgain = true;
            machine.OnStunEnter += _ => isAgain = true;
            var before = machine.currentState();
            machine.processEvent(happening);
            // The letters follow the numeric order of the State enum, so a state added or moved
            // there shifts them. A dash means that the event changed nothing: Repel on a repelled
            // fighter gives one, Stun on a stunned fighter gives S.
            return machine.currentState() != before || isAgain ? "ADFIPRKS"[(int)machine.currentState()] : '-';
        })));
    }

    [Fact]
    public void AHoldOutlastsAStunAndAFaintOutlastsAHold()
    {
        using var fight = new Fight(Fight.Team(8001, 8002), Fight.Team(9001), Calm);
        var (stunned, fainted) = (fight.Mine[0].characterState, fight.Mine[1].characterState);
        stunned.ProcessEvent(Happening.Stun);
        BuffFaint.Faint(fainted, 1, "", 0);
        fight.gameManager.HoldGame();
        stunned.ProcessEvent(Happening.Stun_over);
        fight.Run(5);
        // A hold keeps fighters in Faint, and the end of the stun must not free this one early.
        Assert.Equal(Doing.Faint, stunned.fsm.currentState());

        fight.gameManager.ResumeHoldGame();
        Assert.Equal(Doing.Idle, stunned.fsm.currentState());
        // The faint of one second still lasts its full second, since the 5 held seconds didn't
        // count towards it.
        Assert.Equal(1, fight.RunUntil(() => fainted.IsCurrentState(Doing.Idle)), 0.05f);
    }

    [Fact]
    public void TwiceTheAttackRateLandsNearlyTwiceTheBlows()
    {
        using var fight = new Fight(Fight.Team(8001), Fight.Team(8009), Calm with { Distance = 2 });
        var (me, blows) = (fight.Mine[0].characterAttack, 0);
        (me.AutoFindTarget, me.physicsPower) = (true, 0);
        me.DoAttack += () => blows++;
        fight.Run(20);
        (int usual, blows) = (blows, 0);
        me.ChangeAttackSpeed(2 * me.originAttackSpeed);
        fight.Run(20);
        // Less than 2 is allowed at the lower end, since not all of the time between blows has to
        // shrink with the rate.
        Assert.InRange(blows / (float)usual, 1.6f, 2.1f);
    }

    [Theory]
    [InlineData(SkillRuneType.Circle, 1, 3.4f), InlineData(SkillRuneType.Fixed, 3, null), InlineData(SkillRuneType.Circle, 0, 3.6f)]
    [InlineData(SkillRuneType.Line, -2, -5f), InlineData(SkillRuneType.Sector, 3, null), InlineData(SkillRuneType.None, 0, null)]
    public void DodgesLeadOutOfTheMark(SkillRuneType shape, float aside, float? expected)
    {
        var safety = AIBase.WayOut(new(aside, 0, 0), new(0, 0, -5), default, new() { runeType = shape, reachRadius = 6 });
        // Only X is compared, and null means that no way out is offered. From 1 inside a circle it
        // leads to 3.4, from -2 on a line further to the same side, to -5.
        Assert.Equal(expected, safety is { } place ? MathF.Round(place.X, 3) : null);
    }

    [Fact]
    public void AHeroWhoIsABossComesFromAfarLargerAndTougher()
    {
        using var fight = new Fight(Fight.Team(8001), [], CalmLevel);
        var def = new EnemyDef(Fight.Fighter(8002)) { BossType = BossType.Elite, AppearMode = AppearMode.ApproachToHero };
        // CreateEnemy takes its body from the preloaded ones, so this has to come first.
        CharacterManager.LoadPreloadTeam([def.HeroInfo], true);
        var enemy = Enemy.CreateEnemy(new(0, 0, 10), Turn.About(Vector3.UnitY, 180), def);
        fight.Run(1);
        // Until ActiveSelf is called the boss is nobody's enemy yet, and so can't be targeted.
        Assert.Empty(CharacterManager.EnemiesOf(fight.Mine[0]).ToList());
        // It was created at 10 but waits 15 further back, to walk in from there.
        Assert.Equal(25, enemy.Position.Z, 0.01f);

        enemy.ActiveSelf();
        enemy.OnBattlePreparationEnter();
        // Its own place is at 10, so below 11 it has all but arrived.
        fight.RunUntil(() => enemy.Position.Z < 11);
        Assert.Equal(def.HeroInfo.FightAttrBuff.Attr.Life * 5, enemy.characterHealth.HP);
        Assert.Same(enemy, Assert.Single(Boss.bossList).EnmeyCom);
        Assert.Equal((true, false), (enemy.characterBuff.BuffImmunityControl.isAffect, enemy.characterHealth.hud.IsBarShown));
    }

    [Theory]
    [InlineData(GameMode.Campaign, true), InlineData(GameMode.Arena, false)]
    public void WhoeverIsHitFlinchesAndALevelsEnemiesFlashToo(GameMode mode, bool flashes)
    {
        using var fight = new Fight(Fight.Team(8001), Fight.Team(9001), Calm with { Mode = mode, Frame = 1 / 60f });
        fight.Run(1); // newcomers can't be hurt yet
        foreach (var fighter in fight.All)
        {
            // Held from before the blow, since a flash swaps the material and the comparison is by
            // reference.
            var (looks, ownColors) = (fighter.characterRenderer, fighter.characterRenderer.MainRenderer.Material);
            fighter.characterHealth.Damage(false, 100, false, false, null, true);
            Assert.Equal(flashes && fighter is Enemy, looks.MainRenderer.Material != ownColors);
            // The flinch is looked at twice: after 0.04 seconds the body is out of its place,
            // after 0.24 it must be back exactly.
            fight.Run(0.04f);
            Assert.NotEqual(looks.OriginBodyPos, looks.BodyScale.Position);
            fight.Run(0.2f);
            Assert.Equal(looks.OriginBodyPos, looks.BodyScale.Position);
        }
    }

    [Fact]
    public void ACrateBreaksOnceAndIsNobodysTarget()
    {
        using var fight = new Fight(Fight.Team(8001), [], CalmLevel);
        var (crate, deaths) = (Template.Build("hero/Crate")!.Get<CharacterHealth>()!, new List<Type>());
        GameEvent.Ins!.OnCharacterDead += (kind, _, _) => deaths.Add(kind);
        fight.Run(0.1f);
        Assert.Null(CharacterManager.FindNearstEneny(fight.Mine[0]));
        // The crate belongs to the enemies' side and blows over an area still find it, though
        // nobody picks it as a target.
        Assert.Single(CharacterManager.OverlapSphere(default, 1, CharacterUnion.Union_4));

        // The second blow falls on a crate already broken and must not report another death.
        for (int blow = 0; blow < 2; blow++) crate.Damage(false, 1, false, false, fight.Mine[0], false);
        fight.Run(1.6f);
        Assert.Equal([typeof(Enemy)], deaths);
        Assert.True(crate.IsDestroyed);
    }

    [Fact]
    public void WhoIsTakenAwayAliveLeavesNothingInTheBattle()
    {
        using var fight = new Fight(Fight.Team(8001, 8002), Fight.Team(9001), CalmLevel);
        Fight.Spawn("SkillBase affectUnionType=Ally\n  + SkillBuffMaxHp_Halo add value=500", fight.Mine[1], null);
        Assert.Equal(500, fight.Mine[0].characterBuff.buffMaxHp.value);
        // Removes the hero without a death, so the halo and the entry in allCharacters have to go
        // by the node's end alone.
        fight.Mine[1].Node.Destroy();
        Assert.Equal(0, fight.Mine[0].characterBuff.buffMaxHp.value);
        // What remains is the other hero and the foe.
        Assert.Equal(2, CharacterManager.allCharacters.Values.Sum(static side => side.Count));
    }

    [Fact]
    public void APotionFindsItsHeroOrGoesBackUnused()
    {
        using var fight = new Fight(Fight.Team(8001, 8002), Fight.Team(9001), CalmLevel);
        var health = fight.Mine[0].characterHealth;
        health.HP = 100;
        foreach (var hero in fight.Mine) PotionHp.Spawn(fight.Theirs[0], hero);
        // The second potion is already on its way and loses its hero here.
        fight.Mine[1].Node.Destroy();
        Assert.Equal(1.7f, fight.RunUntil(() => health.HP == 200), 0.06f);
        fight.Run(5);
        // Whatever is in use without a SkillBase is an effect, such as a potion that never went
        // back to its pool.
        Assert.DoesNotContain(fight.InUse, static node => node.Get<SkillBase>() is null);
    }

    [Fact]
    public void OnlyTheFirstEndCountsAndHeldClocksStand()
    {
        using var fight = new Fight(Fight.Team(8001), Fight.Team(9001), Calm with { Seconds = 10 });
        UIInterface.ToggleBoostGame(true);
        fight.Run(1.2f);
        fight.gameManager.PauseTimer();
        fight.Run(9);
        // Of 10 seconds, 1.2 at the usual pace would leave 8.8. That 7 is shown means that the
        // boosted clock ran faster, and that the 9 paused seconds took nothing.
        Assert.Equal(7, UIInterface.CurrentTime());

        fight.gameManager.ResumeTimer();
        fight.RunUntil(() => fight.gameManager.gameIsOver);
        // The time is already up, so this win comes too late and must not replace the outcome.
        fight.gameManager.GameWin(null);
        fight.Run(2);
        Assert.Equal(Outcome.TimeUp, fight.Outcome);
    }

    [Fact]
    public void TheWinnersCheer()
    {
        using var fight = new Fight(Fight.Team(8001, 8002), Fight.Team(9001), CalmLevel);
        fight.gameManager.GameWin(null);
        fight.Run(0.5f);
        Assert.All(fight.Mine, static hero => Assert.Equal("win", hero.characterState.animator.State));
        Assert.Equal("stand", fight.Theirs[0].characterState.animator.State);
    }

    [Fact]
    public void AShowpieceComesBackFromEveryPose()
    {
        var shown = UIInterface.ShowUIHero("8001nanzhu", true)!;
        foreach (var pose in (Action[])[() => shown.PlaySkillAnim(1), shown.PlayDeathAnim])
        {
            pose();
            World.Current.Run(0.5f);
            // Half a second in, the pose still plays; after 2 seconds in all, the hero must stand
            // again.
            Assert.NotEqual("stand", shown.characterState.animator.PlayingClip!.Name);
            World.Current.Run(1.5f);
            Assert.Equal("stand", shown.characterState.animator.PlayingClip!.Name);
        }
    }
}
