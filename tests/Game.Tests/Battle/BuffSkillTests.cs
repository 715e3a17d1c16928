/*
 * Casts skills written as short component texts, or loaded by name, and checks what their buffs do
 * to life, speed, state and hits. The constructor sets up two allies and one foe with even values,
 * so that the expected numbers can be worked out by hand. Most tests go through Cast, which wraps
 * components with Text and spawns them from user to foe; Strike then measures what a plain hit
 * costs both sides. Time passes only when a test runs the fight, so the order of casts, runs and
 * checks matters.
 */
namespace Game.Tests.Battle;

/// <summary>Buffs as skills bring them. Both fighters are human, so race changes no damage.</summary>
public sealed class BuffSkillTests : IDisposable
{
    readonly FightWorld world = new();
    readonly Fight fight;
    readonly CharacterCom user, friend, foe;

    public BuffSkillTests()
    {
        fight = new(Fight.Plain(8009, 8011), Fight.Plain(8015), new() { Calm = true, Distance = 4 });
        (user, friend, foe) = (fight.Mine[0], fight.Mine[1], fight.Theirs[0]);
        foreach (var fighter in fight.All)
        {
            // Whatever could bend a hit is taken away: counters, damage reduction, toughness,
            // criticals and misses. A hit of 1000 then takes 1000 of the 10000 life, and the
            // numbers expected below rest on that.
            var (health, attack) = (fighter.characterHealth, fighter.characterAttack);
            health.ResetLife(10000);
            health.Counter = null;
            health.DeDamage = health.Tough = health.OriginTough = attack.physicsCritical = attack.originPhysicsCritical = 0;
            attack.Hit = attack.OriginHit = 10000;
        }
    }

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("SkillBuffDodge", "dodge"), InlineData("SkillBuffHit", "Hit"), InlineData("SkillBuffGod", "God")]
    [InlineData("SkillBuffTough", "Tough"), InlineData("SkillBuffCriticalLv", "CriticalLv"), InlineData("SkillBuffMaxHp", "HPMax")]
    [InlineData("SkillBuffMagicDeArmor", "MDeArmor"), InlineData("SkillBuffPhysicsDeArmor", "PDeArmor")]
    [InlineData("SkillBuffMagicArmor", "MagicArmor"), InlineData("SkillBuffPhysicsArmor", "PhysicsArmor")]
    [InlineData("SkillBuffCritical", "physicsCritical"), InlineData("SkillBuffCritical isMagic", "magicCritical")]
    [InlineData("SkillBuffVampire", "physicsVampire"), InlineData("SkillBuffVampire isMagic", "magicVampire")]
    [InlineData("SkillBuffAttackPower", "physicsPower"), InlineData("SkillBuffAttackPower isMagicPower", "magicPower")]
    public void AnAttributeRisesForItsTime(string component, string attribute)
    {
        float before = Read();
        Cast($"{component} add pct=50 value=7 time=2");
        // Percent comes first and the flat value on top: a maximum life of 10000 becomes 15007,
        // and a toughness of 0 becomes 7.
        Assert.Equal(before * 1.5f + 7, Read(), 0.01f);
        // Compared exactly, so the end of the buff has to restore the old value without any
        // rounding left over.
        Assert.Equal(2, fight.RunUntil(() => Read() == before), 0.04f);

        // Looks the name up as a public field and then as a property, on attack and health alike.
        // The case of the letters counts, the value must be a float, and Single fails if neither
        // part or both of them have it.
        float Read() => (float)new CharacterCom[] { foe.characterAttack, foe.characterHealth }
            .Select(part => part.GetType().GetField(attribute)?.GetValue(part) ?? part.GetType().GetProperty(attribute)?.GetValue(part))
            .Single(static value => value is not null)!;
    }

    [Fact]
    public void ASlowedFighterHasAShareOfWhateverSpeedItsModeGivesIt()
    {
        var control = foe.characterControl;
        control.ChangeMoveSpeed(7, true);
        Cast("SkillBuffMoveSpeed pct=50 time=2");
        Assert.Equal(3.5f, control.agent.Speed, 0.001f);
        // The mode changes while the slow lasts. The buff has to keep its share and not a speed:
        // half of 4 is 2, and at the end 4 comes back, not the 7 from before.
        control.ChangeMoveSpeed(4, true);
        Assert.Equal(2, control.agent.Speed, 0.001f);
        fight.Run(2.1f);
        Assert.Equal(4, control.agent.Speed, 0.001f);
    }

    [Theory, InlineData(GameMode.Arena, false), InlineData(GameMode.WorldBoss, true), InlineData(GameMode.GuildBoss, true)]
    public void OnlyTheBossesOfRoomsAreSlowedInSpiteOfTheirImmunity(GameMode mode, bool isSlowed)
    {
        // Set before the cast, since the mode decides whether the slow gets past the immunity that
        // comes first in the same cast.
        Client.Game.Mode = mode;
        Cast("SkillBuffImmunityControl time=9", "SkillBuffAttackSpeed pct=40 time=4");
        Assert.Equal(isSlowed, foe.characterBuff.buffAttackSpeed.value < 0);
    }

    [Fact]
    public void ToughnessShortensHarmAndImmunityKeepsControlOff()
    {
        // So much toughness that its effect reaches its limit: the times below depend on DeControl
        // for the faint and DeDebuff for the slow, and no longer on the toughness itself.
        foe.characterHealth.Tough = 1e6f;
        Cast("SkillBuffFaint faintTime=4", "SkillBuffMoveSpeed pct=500 time=4");
        // A slow of 500 percent would turn the speed negative; it stops at 0.1.
        Assert.Equal((CharacterFSM.State.Faint, 0.1f), (foe.characterState.fsm.currentState(), foe.characterControl.agent.Speed));
        Assert.Equal(4 * (1 - Client.Game.DeControl), foe.characterBuff.buffFaint.time, 0.001f);
        Assert.Equal(4 * (1 - Client.Game.DeDebuff), foe.characterBuff.buffMoveSpeed.time, 0.001f);

        // As long as both effects were before they were shortened, so nothing of them is left to
        // spoil the next check.
        fight.Run(4);
        Cast("SkillBuffImmunityControl time=9", "SkillBuffFaint faintTime=4", "SkillBuffMoveSpeed pct=50 time=4",
            "SkillBuffAttackSpeed pct=50 time=4", "SkillAddSimpleSlienceBuff time=4", "SkillBuffStun !enableLevelControl", Throw);
        fight.Run(0.1f);
        // The immunity comes first in the cast and everything after it is refused, so it is the
        // one buff at work. Silence is a flag of the skills and is checked apart.
        Assert.Equal([foe.characterBuff.BuffImmunityControl], foe.characterBuff.buffs.Where(static buff => buff.isAffect));
        Assert.False(foe.characterSkill.silent);
    }

    /// <summary>
    /// The foe is human and 0 means that it was spared. An extra time is added to the 2 seconds,
    /// which makes 3. With BySkillArg and arg=1 the foe is taken although the component names
    /// monsters, and valueToFaint has to equal the argument.
    /// </summary>
    [Theory]
    [InlineData("SkillBuffFaintToSpecificEthnic ethnicType=Human", 2), InlineData("SkillBuffFaintToSpecificEthnic ethnicType=Monster", 0)]
    [InlineData("SkillBuffFaintToSpecificEthnicBySkillArg ethnicType=Monster arg=1", 2)]
    [InlineData("SkillBuffFaintToSpecificEthnicWithExtraTime ethnicType=Human extraTime=1", 3)]
    [InlineData("SkillBuffFaintToSpecificSex isGirl", 0), InlineData("SkillBuffFaintHaveAChance rate=99", 2)]
    [InlineData("SkillBuffFaintBySkillArg arg=3 valueToFaint=3", 2), InlineData("SkillBuffFaintBySkillArg arg=3 valueToFaint=2", 0)]
    [InlineData("SkillBuffFaint enableLevelControl hitLevel=57 hitRate=0.4", 0), InlineData("SkillBuffArtifactFaint", 0)]
    public void FaintsPickWhomTheyTake(string component, float seconds)
    {
        Cast($"{component} faintTime=2");
        Assert.Equal(seconds, foe.characterBuff.buffFaint.time);
    }

    [Fact, Logs("值为NULL")]
    public void AMissingTimeStartsNothing()
    {
        // $1 stands for the first argument of the skill, and Cast hands over none.
        Cast("SkillBuffFaint faintTime=$1", "SkillBuffImmunityControl time=$1");
        Assert.DoesNotContain(foe.characterBuff.buffs, static buff => buff.isAffect);
    }

    [Fact]
    public void WhoIsThrownFliesLandsAndThenFaints()
    {
        // Height is that of the body within the figure, while the way over the ground is that of
        // the fighter itself, so the two are checked apart.
        var (figure, from) = (foe.characterRenderer.BodyScale, foe.Position);
        Cast(Throw + " maxHeight=2", "SkillBuffFaint faintTime=3");
        // Half of repelTime, where the flight is at its top.
        fight.Run(0.5f);
        Assert.Equal(2, figure.Position.Y, 0.05f);
        fight.Run(1.5f);
        Assert.Equal((0, CharacterFSM.State.Faint), (figure.Position.Y, foe.characterState.fsm.currentState()));
        Assert.Equal(from.Z + 4, foe.Position.Z, 0.01f);

        // Waits out the faint, so that the second throw meets a foe that stands.
        fight.RunUntil(() => foe.characterState.IsCurrentState(CharacterFSM.State.Idle));
        Cast(Throw + " !fly");
        fight.Run(0.5f);
        Assert.Equal(0, figure.Position.Y);
    }

    [Fact]
    public void WhoIsInTheAirWhenTheBattleEndsStillComesDown()
    {
        Cast(Throw + " maxHeight=2");
        fight.Run(0.5f);
        // Called at the top of the flight. The end of the battle must not freeze the throw, or the
        // body would hang there.
        fight.gameManager.GameWin(null);
        fight.Run(2);
        Assert.Equal((0, CharacterFSM.State.Faint), (foe.characterRenderer.BodyScale.Position.Y, foe.characterState.fsm.currentState()));
    }

    [Theory, InlineData(true), InlineData(false)] // death ends what keeps somebody in the air, and so may a skill
    public void WhoseThrowEndsInTheAirFallsToTheGround(bool dies)
    {
        var figure = foe.characterRenderer.BodyScale;
        Cast(Throw + " maxHeight=2");
        fight.Run(0.5f);
        if (dies) foe.characterHealth.HP = 0;
        else foe.characterBuff.buffRepel.Stop();
        fight.Run(FrameLength.Of(0.05f));
        // Already falling but not yet down, so the body is not simply set on the ground. The
        // flight itself would have taken another half second; this fall is over within 0.35.
        Assert.InRange(figure.Position.Y, 0.5f, 1.9f);
        fight.Run(0.3f);
        Assert.Equal(0, figure.Position.Y);
    }

    [Fact]
    public void ASprintEndsAtAWall()
    {
        var wall = new Node("Wall") { Position = user.Position + new System.Numerics.Vector3(0, 0, -6), Layer = (int)GameLayer.wall };
        wall.Add<BoxCollider>(static box => box.Size = new(9, 4, 1));
        Fight.Spawn("SkillBase affectUnionType=Self\n  + SkillBuffSprint speed=-10 time=3\n  + SkillAffectUserAtSpawned", user, foe);
        fight.RunUntil(() => !user.characterBuff.buffSprint.isAffect);
        // The wall is 6 away and the box 1 deep. The user stops 1.5 from its middle, long before
        // the 3 seconds of the sprint are over.
        Assert.Equal(wall.Position.Z + 1.5f, user.Position.Z, 0.01f);
    }

    [Theory, InlineData(30), InlineData(144)]
    public void AllTicksOfADamageOverTimeAreDealt(int framesASecond)
    {
        var ticks = new List<float>();
        foe.characterHealth.PhysicsArmor = 0;
        foe.characterHealth.doHurt += (_, damage, _, _, _, _) => ticks.Add(damage);
        Cast("SkillBuffHoldDamage damage=500 interval=1 time=5");
        // Steps of a chosen length, which is why the world is run directly. The fifth tick falls
        // together with the end of the buff, and small errors in the summed frame times must not
        // swallow it. The damage of 500 is shared out, about 100 a tick.
        World.Current.Run(7, 1f / framesASecond);
        Assert.Equal(5, ticks.Count);
        Assert.All(ticks, static tick => Assert.InRange(tick, 95, 105));
        Assert.Empty(foe.characterBuff.buffHoldDamages);
    }

    [Fact]
    public void DamageOrCureIsDrawnForEachCast()
    {
        var gamble =
            SkillBase.Of(new("skill/Gamble", "test", Text("SkillBuffHoldDamageOrCure damageRate=$1 damage=100 curePct=50 time=9")));
        foe.characterHealth.HP = 5000;
        // The three casts share one sample, so the draw must not be kept in it. A chance of 0
        // heals 50 percent of 100 at once, twice, which makes 5100; the chance of 100 leaves the
        // one damage over time.
        foreach (float chance in (float[])[0, 100, 0]) Fight.Spawn(gamble, user, foe, chance);
        Assert.Equal((5100, 1), (foe.characterHealth.HP, foe.characterBuff.buffHoldDamages.Count));
    }

    /// <summary>
    /// Worked on a hit of 1000: immunity of 60 percent leaves 400, and the flat 20 comes off after
    /// that, so 380. More damage is 1000 * 1.5 + 100, thrown back is 1000 * 0.5 + 10. Immunity to
    /// magic does nothing against this physical hit, and an arg below 1 switches the buff off.
    /// </summary>
    [Theory]
    [InlineData("SkillBuffImmunity immunityLevel=60 reduceDamage=20", 380, 0)]
    [InlineData("SkillBuffImmunity immunityMagic immunityLevel=100", 1000, 0)]
    [InlineData("SkillBuffImmunityBySpecialArg immunityLevel=60 arg=1", 400, 0)]
    [InlineData("SkillBuffImmunityBySpecialArg immunityLevel=60 arg=0.99", 1000, 0)]
    [InlineData("SkillBuffAddDamage percent=50 addDamage=100", 1600, 0)]
    [InlineData("SkillAddSimpleReboundBuff percent=50 reboundDamage=10", 1000, 510)]
    [InlineData("SkillBuffVampireBySufferDamage percent=25", 750, 0)]
    public void ABuffChangesAHitWhileItLasts(string component, float taken, float thrownBack)
    {
        Cast($"{component} time=2");
        fight.Run(0.1f);
        Assert.Equal((taken, thrownBack), Strike(user, foe));
        fight.Run(2);
        Assert.Equal((1000, 0), Strike(user, foe));
    }

    /// <summary>
    /// Harm is judged from the side of the one who bears it: taking more damage is harm, and "add"
    /// turns the change of healing into a benefit. Dispelling the other sort first shows that it
    /// leaves the entry alone.
    /// </summary>
    [Theory]
    [InlineData("SkillBuffReducePower percent=30", true), InlineData("SkillBuffAddDamage addDamage=100", true)]
    [InlineData("SkillBuffReduceCureLevel percent=30", true), InlineData("SkillBuffReduceCureLevel percent=30 add", false)]
    public void WhatHarmsIsDispelledWithHarm(string component, bool isHarm)
    {
        Cast($"{component} time=9");
        RemoveSort(!isHarm);
        Assert.True(HasEntries());
        RemoveSort(isHarm);
        Assert.False(HasEntries());

        // The components fill different buffs, so all that hold entries are searched.
        bool HasEntries() => foe.characterBuff.buffs.Exists(static buff => buff is BuffBaseOverlayWithEffect { overlayInfos.Count: > 0 });
        void RemoveSort(bool harmful)
        {
            if (harmful) foe.characterBuff.RemoveDebuff();
            else foe.characterBuff.RemoveBuff();
        }
    }

    [Theory]
    [InlineData("SkillBuffReboundDamage percent=20 reboundDamage=5",
        205), InlineData("SkillBuffReboundDamageByImmunity reboundDamage=5", 5)]
    [InlineData("SkillBuffReboundDamageByArmor percent=50 time=1", 100)]
    public void TwoWhoThrowBackDoItOnceAndEachCastAnew(string component, float thrownBack)
    {
        var thorns = SkillBase.Of(new("skill/Thorns", "test", $"SkillBase affectUnionType=Self\n  + {component}"));
        user.characterHealth.PhysicsArmor = 200;
        for (int cast = 0; cast < 2; cast++)
        {
            SkillBase[] both = [Fight.Spawn(thorns, user, null), Fight.Spawn(thorns, foe, null)];
            // Both bear thorns, but what is thrown back is not thrown again, or the user would
            // lose more than 1000. The shares are 1000 * 0.2 + 5 = 205, the flat 5, and half of
            // the user's armor of 200.
            Assert.Equal((1000, thrownBack), Strike(foe, user));
            fight.Run(2);
            // The same sample is cast again in the next round, so this also shows that nothing of
            // the first cast lingers in it.
            foreach (var skill in both) skill.Despawn();
            Assert.Equal((1000, 0), Strike(foe, user));
        }
    }

    [Fact]
    public void AnEchoReturnsItsShareOfWhatTheShellHasKeptOff()
    {
        Fight.Spawn(SceneObjectUtility.LoadSkillFromUpdate("chief/Echo")!, foe, null, 12, 40, 14);
        // The shell keeps off 12 percent, which is 120, and the echo returns 40 percent of those:
        // 48.
        Assert.Equal((880, 48), Strike(user, foe));
    }

    [Fact]
    public void NothingThrowsAKeptPromiseBack()
    {
        foreach (string thorns in (string[])["SkillBuffReboundDamage percent=50", "SkillReboundDamage_Passive pct=50"])
            Fight.Spawn($"SkillBase affectUnionType=Self\n  + {thorns}", foe, null);
        Cast("SkillAddSimpleReboundBuff percent=50 time=9");
        fight.Run(0.1f);
        // Three sources of thorns throw back 500 each. This proves that they work before the
        // promise is shown to pass them by.
        Assert.Equal((1000, 1500), Strike(user, foe));
        var (mine, its) = (user.characterHealth.HP, foe.characterHealth.HP);
        Fight.Spawn(SceneObjectUtility.LoadSkillFromUpdate("hero/LingXiaoPromise")!, user, foe, 1000);
        fight.Run(1);
        Assert.Equal((mine, true), (user.characterHealth.HP, foe.characterHealth.HP < its));
    }

    [Fact]
    public void WhatOverlapsEndsWithTheLastAndGivesAllBack()
    {
        foreach (int seconds in (int[])[1, 2])
            Cast($"SkillAddSimpleSlienceBuff time={seconds}", $"SkillAddSimpleDisableImmunityBuff time={seconds}",
                $"SkillAddDisableCureLevelBuff cureLevel=40 time={seconds}", $"SkillBuffReduceCureLevel percent=30.9 time={seconds}");
        // Checked after 0.5, 1.5 and 2.5 seconds: with both casts, with the longer one, and with
        // none. One cast leaves 100 - 40 - 30 = 30 of healing, as 30.9 counts as 30; two would
        // fall below zero and stop at 0.
        foreach (var expected in ((bool, bool, int)[])[(true, true, 0), (true, true, 30), (false, false, 100)])
        {
            fight.Run(0.5f);
            Assert.Equal(expected, (foe.characterSkill.silent, foe.characterBuff.disableImmunity, foe.characterHealth.cureLevel));
            fight.Run(0.5f);
        }
    }

    [Fact]
    public void AHaloReachesLatecomersAndFallsWithItsUser()
    {
        const string Halo = """
            SkillBase affectUnionType=Ally
              + SkillBuffMaxHp_Halo add value=500 exceptSelf
              + SkillBuffHoldCureHalo power=10 interval=1
              + SkillBuffImmunityMaxDamage hurtMax=2
            """;
        Fight.Spawn(Halo, user, null);
        // A cure that does not come from the halo, so it has to outlive the halo's own.
        BuffHoldCure.HoldCure(friend, user, 1, 1, 9, false, 0, 1, "", 0);
        // Joins after the halo was cast, so it gets the 500 life only if the halo keeps looking
        // for allies.
        var late = Game.Hero.CreateHero(CharacterManager.InsCharacterFromPreload(friend.c.heroInfo!, default, default),
            Fight.Plain(8011)[0], 2);
        late.characterHealth.ResetLife(10000);
        fight.Run(0.1f);
        Assert.Equal([10000, 10500, 10500, 10000], new[] { user, friend, late, foe }.Select(static one => one.characterHealth.HP));
        // hurtMax=2 caps a hit at 2 percent of the maximum life: 210 of 10500.
        Assert.Equal((210, 0), Strike(foe, friend));

        user.characterHealth.HP = 0;
        fight.Run(0.1f);
        // The raised life is taken back, and of the cures just the one given by hand is left.
        Assert.Equal((10000, 1, 0),
            (late.characterHealth.HP, friend.characterBuff.buffHoldCures.Count, late.characterBuff.buffHoldCures.Count));
        Assert.Equal((1000, 0), Strike(foe, friend));
    }

    [Theory]
    [InlineData("SkillBuffAddDamageHalo percent=50 addDamage=100", 1600), InlineData("SkillBuffImmunityHalo immunityLevel=60", 400)]
    [InlineData("SkillBuffAddDamageHalo percent=50 onlyAffectMonstor", 1000)]
    public void AHaloChangesHitsWhileItsSkillIsThere(string component, float taken)
    {
        var halo = Fight.Spawn($"SkillBase affectUnionType=Enemy\n  + {component}", user, null);
        Assert.Equal(taken, Strike(user, foe).Taken);
        // A halo has no time here; it ends with its skill, and at once, as no frame runs before
        // the next hit.
        halo.Despawn();
        Assert.Equal(1000, Strike(user, foe).Taken);
    }

    [Theory]
    [InlineData("SkillBuffHoldDamageToSpecificEthnic ethnicType=Human", 2)]
    [InlineData("SkillBuffHoldDamageToSpecificEthnic ethnicType=Monster", 0)]
    [InlineData("SkillBuffHoldDamageToSpecificEthnicWithExtraTime ethnicType=Human extraTime=1", 3)]
    public void DamageOverTimePicksWhomItTakes(string component, int ticks)
    {
        int counted = 0;
        foe.characterHealth.doHurt += (_, _, _, _, _, _) => counted++;
        Cast($"{component} damage=500 interval=1 time=2");
        // Longer than the 3 seconds of the longest row, so a tick too many would be counted as
        // well.
        fight.Run(5);
        Assert.Equal(ticks, counted);
    }

    [Fact]
    public void HealingIsHeldBackForItsTime()
    {
        foe.characterHealth.HP = 5000;
        Fight.Spawn("SkillBase affectUnionType=Self\n  + SkillBuffReboundDisableCureLevel cureLevel=30 time=2", user, null);
        Cast("SkillAddSimpleDisableCureBuff time=1");
        // Every hit on the user takes another 30 percent off the foe's healing, so 90 in all.
        for (int hit = 0; hit < 3; hit++) Strike(foe, user);
        // Cures of 100 at 0.5, 1.5 and 2.5 seconds: the first is blocked whole, the second is cut
        // to 10, and the third counts in full.
        foreach (float life in (float[])[5000, 5010, 5110])
        {
            fight.Run(0.5f);
            foe.characterHealth.Cure(100, foe);
            Assert.Equal(life, foe.characterHealth.HP, 0.01f);
            fight.Run(0.5f);
        }
    }

    [Fact]
    public void LifeIsRaisedOnlySoOftenByOneUser()
    {
        var feast = SkillBase.Of(new("skill/Feast", "test", Text("SkillBuffMaxHp add value=100 time=9 skillOverlayLimit=2")));
        // The limit of 2 holds for each user apart: the third cast of the first user adds nothing,
        // the friend's does, so 300 in all.
        foreach (var cook in (CharacterCom[])[user, user, user, friend]) Fight.Spawn(feast, cook, foe);
        Assert.Equal((10300, 10300), (foe.characterHealth.HP, foe.characterHealth.HPMax));
    }

    [Fact]
    public void WhoVanishesIsNotHurtAndThenHitsHarderOnce()
    {
        Fight.Spawn(SceneObjectUtility.LoadSkillFromUpdate("VanishMetal")!, user, null, 2, 50);
        // Strike passes false as the last argument, this call true; neither hit may get through.
        user.characterHealth.Damage(false, 1000, false, false, foe, true);
        Assert.Equal((0, 0), Strike(foe, user));
        Assert.NotNull(user.characterRenderer.MainRenderer.Material);
        fight.Run(2.2f);
        // After the 2 seconds the special material is gone, no life was lost, and the 50 percent
        // wait for the next hit.
        Assert.Equal((null, 10000, 0.5f),
            (user.characterRenderer.MainRenderer.Material, user.characterHealth.HP, user.characterAttack.ExtraDamage));
        Strike(user, foe);
        fight.Run(0.1f);
        // The one hit has used up the extra damage.
        Assert.Equal((false, 0), (user.characterHealth.immunityDirect, user.characterAttack.ExtraDamage));
    }

    [Theory, InlineData(8010), InlineData(9011)]
    public void ASecondLifeComesOnce(int id)
    {
        // The fight of the constructor makes room for a duel with other fighters.
        fight.Dispose();
        using var duel = new Fight(Fight.Team(8009), Fight.Team(id), new() { Calm = true });
        var health = duel.Theirs[0].characterHealth;
        // With 1 life left the damage of 100 is deadly, so any life above zero afterwards is the
        // second one.
        health.HP = 1;
        health.Damage(false, 100, false, false, duel.Mine[0], true);
        Assert.InRange(health.LifeFraction, 0.25f, 0.6f);
        duel.Run(3);
        health.Damage(false, 1e6f, false, false, duel.Mine[0], true);
        Assert.False(health.isAlive);
    }

    [Fact]
    public void AFireDemonBurnsThoseBesideItWhenItFalls()
    {
        fight.Dispose();
        using var duel = new Fight(Fight.Team(8009), Fight.Team(9020), new() { Calm = true, Distance = 2 });
        var near = duel.Mine[0].characterHealth;
        duel.Theirs[0].characterAttack.Hit = 10000;
        duel.Run(3);
        // Three seconds beside the living demon cost nothing, so the loss below comes from its
        // fall.
        Assert.Equal(1, near.LifeFraction);
        duel.Theirs[0].characterHealth.HP = 0;
        duel.Run(4);
        Assert.InRange(near.LifeFraction, 0.5f, 0.999f);
        // Once the fire is over, no skill object of the dead may still be in use.
        Assert.DoesNotContain(duel.InUse, node => duel.Theirs[0].Is(node.Get<SkillBase>()?.skillInfo.user));
    }

    [Fact]
    public void HealingByDamageSavesNobodyFromADeadlyHit()
    {
        Cast("SkillBuffVampireBySufferDamage percent=25 time=9");
        foe.characterHealth.HP = 500;
        // The hit of 1000 is more than the 500 life, and the 250 healed by it must not lift the
        // foe from the dead.
        Strike(user, foe);
        Assert.False(foe.IsAlive);
    }

    [Theory, InlineData(907131), InlineData(907132), InlineData(907133), InlineData(907134), InlineData(907135), InlineData(907136)]
    public void AnEggWorksForFiveSeconds(int id)
    {
        var egg = new GameClient.SkillInfo(null, Client.Skill[id]!, 0) { Level = 1 };
        var sample = SceneObjectUtility.LoadSkillFromUpdate(egg.Data.Prefab)!;
        // A skill for enemies lands on the foe, any other on the user, so the buffs are looked for
        // there.
        var its = (sample.affectUnionType == AffectUnionType.Enemy ? foe : user).characterBuff;
        Fight.Spawn(sample, user, foe, CharacterSkillSlot.ArgsOf(egg));
        // Cures over time are kept in a list of their own. If the egg started nothing, the wait
        // would end at once and the test fail.
        Assert.Equal(5, fight.RunUntil(() => !its.buffs.Concat(its.buffHoldCures).Any(static buff => buff.isAffect)), 0.04f);
    }

    const string Throw = "SkillBuffRepel repelTime=1 repelSpeed=1 !enableLevelControl !enableLifeControl";

    /// <summary>
    /// The components stand between the base, which picks enemies, and the part that affects the
    /// target on spawning and then removes the skill. Their order is kept, and tests with immunity
    /// rely on it.
    /// </summary>
    static string Text(params string[] components) => string.Join("\n  + ",
        ["SkillBase affectUnionType=Enemy", .. components, "SkillAffectTargetAtSpawn despawnAfterAffect"]);

    /// <summary>What the two lose by a physical hit of 1000.</summary>
    static (float Taken, float ThrownBack) Strike(CharacterCom attacker, CharacterCom victim)
    {
        // Both lives are read before the hit, since thorns may hurt the attacker within the same
        // call. Rounding lets the callers compare whole numbers.
        var (mine, its) = (attacker.characterHealth.HP, victim.characterHealth.HP);
        victim.characterHealth.Damage(false, 1000, false, false, attacker, false);
        return (MathF.Round(its - victim.characterHealth.HP), MathF.Round(mine - attacker.characterHealth.HP));
    }

    /// <summary>
    /// Hands over no skill arguments; a test that needs them calls Spawn itself.
    /// </summary>
    void Cast(params string[] components) => Fight.Spawn(Text(components), user, foe);
}
