/*
 * Runs skills written as short component texts, or loaded by name, in a small fight and measures
 * what they do to life, position and state. Sample turns component lines into a template,
 * Fight.Spawn casts it, and Cast does both with the user aiming at the first foe. Many tests pair
 * an effect with an affect, which decides whom the effect reaches and when. Losses then tells who
 * was hit and how hard. Effects that take time need fight.Run before the result is read.
 */
using System.Numerics;

namespace Game.Tests.Battle;

/// <summary>The components of skills. All five are human, never miss and have no armor, so a power of 1000 deals 950 to 1050.</summary>
public sealed class SkillComponentTests : IDisposable
{
    const float Life = 10000;
    /// <summary>
    /// Prick takes a single point of life, so the life lost equals the number of times somebody was
    /// reached.
    /// </summary>
    const string AtTarget = "SkillAffectTargetAtSpawn", Prick = "SkillChangeHP hp=1";
    /// <summary>
    /// Indented to stand beneath a "- subSkill" line of an outer skill. It pricks its target once
    /// and is gone.
    /// </summary>
    const string Shot = $"\n      SkillBase affectUnionType=Enemy\n        + {Prick}\n        + {AtTarget} despawnAfterAffect";

    readonly FightWorld world = new();
    readonly Fight fight;
    readonly CharacterCom user, friend, foe;

    public SkillComponentTests()
    {
        // Two stand against three, 6 apart: the user at -3 and the first foe at 3 along Z. The
        // unequal numbers matter to the test of the artifact's stun.
        fight = new(Fight.Plain(8009, 8011), Fight.Plain(8015, 8001, 8002), new() { Calm = true, Distance = 6 });
        (user, friend, foe) = (fight.Mine[0], fight.Mine[1], fight.Theirs[0]);
        foreach (var (health, attack) in fight.All.Select(static one => (one.characterHealth, one.characterAttack)))
        {
            health.ResetLife(Life);
            (health.Counter, attack.Hit) = (null, 10000);
            // Armor, reductions and critical hits would blur the expected numbers. What remains is
            // the spread of 5 percent either way.
            health.DeDamage = health.PhysicsArmor = health.MagicArmor = attack.physicsCritical = attack.magicCritical = 0;
        }
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Counted from full life in the order user, friend, three foes, and computed anew at each
    /// read. A gain above the starting life would be negative, and life that a test has lowered
    /// beforehand counts as lost.
    /// </summary>
    float[] Losses => [.. fight.All.Select(static one => Life - one.characterHealth.HP)];

    /// <summary>
    /// The user starts with 5000 and the foe with 4000 of 10000. So 10 percent of the foe's lost
    /// life is 600, 10 percent of the maximum is 1000 but capped at 300, and a power of 1000 with
    /// 10 percent of the user's own life makes 1500. An extra 150 percent and 200, split in two,
    /// make 850 a hit. A delay of 0.5 comes to nothing when the skill ends at 0.2, and an execution
    /// at 40 percent spares a foe who has exactly 40.
    /// </summary>
    [Theory]
    [InlineData("SkillDamageSimple damagePower=1000 damageSeparate=4", 250, 0)]
    [InlineData("SkillDamageBaseOnHP mode=LostHp pct=10", 600, 0)]
    [InlineData("SkillDamageBaseOnHP mode=Max pct=10 maxDamage=300", 300, 0)]
    [InlineData("SkillDamageSimpleWithHp damagePower=1000 mode=Current pct=10 isSelfHP", 1500, 0)]
    [InlineData("SkillDamageBaseOnHpDelay mode=Current pct=25 delay=0.5", 1000, 0)]
    [InlineData("SkillCureWhenDamageWithHpWithSkillEarning damagePower=1000 earning=0.5 pct=10 curePct=20", 1500, 300)]
    [InlineData("SkillDamageSimpleWithImprove damagePower=1000 percent=50 value=100", 1600, 0)]
    [InlineData("SkillDamageVampirism damagePower=1000 vampPct=20 vampValue=50", 1000, 250)]
    [InlineData("SkillExtraDamage damagePower=1000 percent=150 extraValue=200 damageSeparate=2", 850, 0)]
    [InlineData("SkillExtraDamageByHp percent=5 maxDamage=300", 300, 0)]
    [InlineData("SkillExtraDamageToTargetAndSelf extraValue=200", 200, -200)]
    [InlineData("SKillExtraDamageToSpecificEthnic ethnicType=Monster extraValue=200", 0, 0)]
    [InlineData("SkillExtraDamageToSpecificSex extraValue=200", 200, 0)]
    [InlineData("SkillExtraDamageWithSwitch extraValue=200", 0, 0)]
    [InlineData("DiTingSpecialAttack extraValue=50 extraDamagePerHitPercent=10 damageSeparate=2", 275, 0)]
    [InlineData("SkillCureBaseOnHp cureType=LostHp power=10", -600, 0)]
    [InlineData("SkillCureSimple power=300 cureSelf", 0, 300)]
    [InlineData("SkillChangeHP hp=100 pct=10", 500, 0)]
    [InlineData("SkillChangeSelfHPBaseOnHP percent=50 minHp=100", 3900, 0)]
    [InlineData("SkillDamageDelay damagePower=1000 delayTime=0.5", 1000, 0)]
    [InlineData("SkillDamageDelay damagePower=1000 delayTime=0.5\n  + SkillAutoDespawnAfterAffect time=0.2", 0, 0)]
    [InlineData("SkillExtraDamageToSpecificEthnicBySkillArg ethnicType=Human arg=1 extraValue=200", 200, 0)]
    [InlineData("SkillExtraDamageToSpecificEthnicBySkillArg ethnicType=Human arg=2 extraValue=200", 0, 0)]
    [InlineData("SkillExtraDamageToWhoLowestHp extraValue=200", 200, 0)]
    [InlineData("SkillExtraDamageToWhoLowestHpWhenCritical extraValue=200", 0, 0)]
    [InlineData("SkillChangeHPWithTarget isMaxHp=1 sendAffectIndex=AffectIndex_2", -6000, 0)]
    [InlineData("Skill_KillCharacter", 4000, 0)]
    [InlineData("SkillKillCharacterWhoLowHp hpPct=40", 0, 0)]
    [InlineData("SkillKillCharacterWhoLowHp hpPct=40.1", 4000, 0)]
    public void AnEffectChangesLife(string component, float foeLoses, float userGains)
    {
        (user.characterHealth.HP, foe.characterHealth.HP) = (5000, 4000);
        Cast(component, AtTarget);
        fight.Run(1);
        // The margin of 5.1 percent covers the random spread. Where 0 is expected the margin is 0
        // as well, so there nothing at all may happen.
        Assert.Equal(foeLoses, 4000 - foe.characterHealth.HP, MathF.Abs(foeLoses) * 0.051f);
        Assert.Equal(userGains, user.characterHealth.HP - 5000, MathF.Abs(userGains) * 0.051f);
    }

    // The user has 200 of armor and 100 of magic power, the foe 400 of armor less 100 that a buff has taken.
    [Theory]
    [InlineData("SkillDamageBaseOnArmor pct=50 isDirect", 150), InlineData("SkillExtraDamageByArmor percent=50 damageSeparate=3", 50)]
    [InlineData("SkillDamageBaseOnArmorAndHp pct=5 cureType=CurrentHp", 400)]
    [InlineData("SkillDamageSimpleWithArmorEarning pct=50 earning=20", 120)]
    [InlineData("SkillExtraDamageToWhosPhysicsArmorReduced extraValue=70", 70)]
    [InlineData("SkillCureByUserMagicAttack powerPct=50 powerFixed=7", -57)]
    public void AnEffectReckonsWithAttributes(string component, float foeLoses)
    {
        (user.characterHealth.originPhysicsArmor, user.characterAttack.magicPower) = (200, 100);
        (foe.characterHealth.originPhysicsArmor, foe.characterHealth.PhysicsArmor, foe.characterHealth.HP) = (400, 300, 4000);
        Cast(component, AtTarget);
        fight.Run(0.1f);
        // Half of the foe's present armor of 300 is 150, and split in three it is 50 a hit. Half
        // of the user's 200 with an earning of 20 is 120. Half of the magic power of 100 and 7
        // more heal 57, which reads as a negative loss. These amounts have no random spread, hence
        // the narrow margin.
        Assert.Equal(foeLoses, 4000 - foe.characterHealth.HP, 0.5f);
    }

    [Fact]
    public void ThoseInAnAreaShareADamage()
    {
        // The power of 3000 is divided among the three foes within the radius, about 1000 for
        // each, instead of striking each in full.
        Cast("SkillDamageAverage damagePower=3000", "SkillAffectOverlapAlive radius=3");
        Assert.All(Losses[2..], static loss => Assert.InRange(loss, 950, 1050));
    }

    // The friend and the last foe are wounded. The skill appears at the first foe, of whom the others stand 2.5 away.
    [Theory]
    [InlineData("SkillAffectOverlapAlive radius=1", "00100")]
    [InlineData("SkillAffectOverlapAlive radius=2", "00111")]
    [InlineData("SkillAffectOverlapAlive radius=3 affectType=ExceptNearst", "00011")]
    [InlineData("SkillAffectOverlapAlive overlapMod=Sector radius=9 angle=20", "00100")]
    [InlineData("SkillAffectOverlapAliveInterval radius=1 interval=0.5 during=2", "00300")]
    [InlineData("SkillAffectTargetDelay delayTime=1", "00200"), InlineData("SkillAffectTargetDelay !atSpawned delayTime=1", "00100")]
    [InlineData("SkillAffectTargetInterval interval=1 during=1", "00100")]
    [InlineData("SkillAffectUserInterval interval=0.5 during=1.2 pro=100", "30000")]
    [InlineData("SkillAffectTeamDelay delayTime=1 affectType=ExceptSelf", "01000")]
    [InlineData("SkillAffectTeamDelay delayTime=4", "00000")]
    [InlineData("SkillAffectTeamAtSpawned affectType=MinHp", "01000")]
    [InlineData("SkillAffectTargetTeamDelay delayTime=1", "00111")]
    [InlineData("SkillAffectAllCharacterInterval interval=1 during=2.5", "00222")]
    [InlineData("SkillAffectLowestPctHealthEnemyDelay", "00001"), InlineData("SkillAffectLowestPctHealthTeamDelay", "01000")]
    [InlineData("SkillAffectUserDelay delay=1", "10000"), InlineData("SkillAffectTeamArgDelay delayTime=1", "11000")]
    [InlineData("SkillAffectAllCharacterDelay delay=1", "00111")]
    [InlineData("SkillAffectOverlapAliveInterval2 radius=1 intervalByArg=0.4 during=1", "00200")]
    [InlineData("SkillAffectSpecificRandomEnemyDelayBySkillArgs acceptAffectIndex=AffectIndex_2 arg=1 argValue=1 delayTime=1"
        + "\n  + SkillAffectLowestHealthEnemyDelay affectIndex=AffectIndex_2", "00001")]
    [InlineData("SphereCollider isTrigger radius=0.5\n  + SkillAffectTriggerAlive\n  + SkillSpawnAtUserOffset offset=2,1,6.8", "00001")]
    [InlineData("SphereCollider isTrigger radius=0.5\n  + SkillAffectTriggerAlive", "00100")]
    [InlineData("SphereCollider isTrigger radius=3\n  + SkillAffectTriggerInterval interval=1 during=2.5 onlyAffectTarget", "00200")]
    public void AnAffectReachesTheRightOnesSoOftenInEachCast(string component, string times)
    {
        // Gives the affects that look for the lowest life one clear answer on either side.
        friend.characterHealth.HP = fight.Theirs[2].characterHealth.HP = 500;
        // One template serves both casts, so a counter or timer left over from the first would
        // show in the second. The skill ends after 3 seconds, which is why a delay of 4 reaches
        // nobody.
        var sample = Sample(Prick, component, "SkillAutoDespawn time=3");
        for (int cast = 0; cast < 2; cast++)
        {
            // Losses add up over the casts, and two fighters start wounded, so just the difference
            // made by this cast is compared.
            float[] before = Losses;
            Fight.Spawn(sample, user, foe);
            // Longer than the skill's 3 seconds, so that the first cast is over before the second
            // begins.
            fight.Run(5);
            // One digit for each fighter, in the order of Losses: "00200" means that the first foe
            // was reached twice and nobody else at all. With SkillAffectTargetDelay one of the two
            // comes at the cast and one after the delay; !atSpawned leaves the later one.
            Assert.Equal(times, string.Concat(Losses.Zip(before, static (now, then) => now - then)));
        }
    }

    [Theory, InlineData(2), InlineData(9)]
    public void AThrownMoonCutsOnBothWays(float away)
    {
        foe.Node.WorldPosition = user.Position + new System.Numerics.Vector3(0, 0, away);
        int cuts = 0;
        // Counts blows instead of life lost, since the strength of a cut doesn't matter here: one
        // on the way out and one on the way back.
        foe.characterHealth.doHurt += (_, _, _, _, _, _) => cuts++;
        Fight.Spawn(SceneObjectUtility.LoadSkillFromUpdate("hero/YueYaThrow")!, user, foe, 10);
        fight.Run(2);
        Assert.Equal(2, cuts);
    }

    [Fact]
    public void WhatGrowsOrRunsOutIsCountedForEachUser()
    {
        var growing = Sample("SkillCureSimpleGrowing power=100 growthPct=10", $"{AtTarget} despawnAfterAffect");
        float Heals(CharacterCom healer)
        {
            // Down to 1 before each cast, so that full life never cuts a heal short and the gain
            // is simply the life minus 1.
            foe.characterHealth.HP = 1;
            Fight.Spawn(growing, healer, foe);
            return MathF.Round(foe.characterHealth.HP - 1);
        }
        // Collected into an array at once, so all 17 casts by the user come before the friend's
        // first.
        float[] healed = [.. Enumerable.Range(0, 17).Select(_ => Heals(user))];
        // Each cast adds 10 to the first 100. The fifteenth heals 100 + 14 × 10 = 240 and the
        // seventeenth no more than that, while the friend begins at 100 because the count belongs
        // to the user.
        Assert.Equal((100, 110, 240, 240, 100), (healed[0], healed[1], healed[14], healed[16], Heals(friend)));

        var saving = Sample("SkillAffectUserWhenPreDeath effectCount=2", Prick);
        foreach (var saved in fight.Mine)
        {
            var skill = Fight.Spawn(saving, saved, foe);
            // Two deadly blows are warded off and the third kills. That the friend gets both
            // rescues as well shows that the user's spent count isn't carried over.
            Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => Survives(saved)));
            Assert.False(skill.effective);
        }
    }

    [Fact]
    public void AnEndedCastNoLongerHearsOfItsUser()
    {
        var thorns = Sample("SkillAffectMurdererAtSpawned", Prick, "SkillReboundDamage_Passive pct=20 reboundDamage=10");
        // Ended at once. If it still listened to its user, the blow at the user below would hurt
        // the foe.
        Fight.Spawn(thorns, user, foe).Despawn();
        Fight.Spawn(thorns, friend, foe);
        Fight.Spawn(thorns, foe, friend);
        Hit(user, 500);
        Assert.Equal(0, Losses[2]);
        Hit(friend, 500);
        // The friend's thorns return 20 percent of 500 and 10 more, which with one prick makes 111
        // for the foe. The friend loses the blow and one prick from the foe's own thorns, 501 in
        // all, and the returned damage isn't returned again.
        Assert.Equal([500, 501, 111], Losses[..3]);
    }

    [Fact]
    public void AnExecutionThrowsBackNoMoreThanTheLifeItTook()
    {
        foe.characterHealth.HP = 100;
        Fight.Spawn(Sample("SkillReboundDamage_Passive pct=50"), foe, user);
        Cast("SkillKillCharacterWhoLowHp hpPct=20", AtTarget);
        // The foe had 100 left, far below 20 percent of 10000, so half of those 100 is thrown
        // back.
        Assert.Equal((false, 50), (foe.IsAlive, Losses[0]));
    }

    [Fact]
    public void ARebirthComesOnceAndPastBlockedHealing()
    {
        Cast("SkillRespawnPassive pct=30 value=100 skillAnimationIndex=-1");
        // Forbids healing until a time that the test doesn't get to, so the rebirth has to restore
        // life in spite of it.
        user.characterHealth.disableCureTimeStamp = 1e9;
        Assert.True(Survives(user));
        Hit(user, 500, false);
        // 30 percent of 10000 and 100 more. The indirect blow of 500 just before has taken nothing
        // off.
        Assert.Equal(3100, user.characterHealth.HP, 0.01f);
        Assert.False(Survives(user));
    }

    [Fact]
    public void WhatIsLeftForTheUsersDeathComesOnce()
    {
        // This skill ends as soon as it has affected its user, and what it leaves behind is the
        // inner skill, kept until the user dies. The raw text loses the indentation of its closing
        // quotes, which leaves the inner lines as deep as the format of the templates needs.
        var will = Sample("SkillAffectUserAtSpawned despawnAfterAffect", $"""
            SkillSpawnedSkillOnDeath
                - skill
                  SkillBase affectUnionType=Enemy
                    + {Prick}
                    + SkillAffectTargetTeamDelay despawnAfterAffect
            """);
        Fight.Spawn(will, user, foe);
        Fight.Spawn(will, user, foe);
        Fight.Spawn(will, friend, foe);
        Survives(user);
        // One prick for each foe: the second cast on the same user adds none, and the friend's
        // doesn't go off, as the friend is still alive.
        Assert.Equal([1, 1, 1], Losses[2..]);
    }

    [Theory]
    [InlineData("SkillAffectTargetTeamWhenUserDied", "111"), InlineData("SkillAffectTargetTeamWhenUserDied delayTime=1", "000")]
    [InlineData("SkillAffectOverlapWhenUserDeath radius=1 delay=1 despawnAfterAffect", "100")]
    [InlineData($"SkillBlew\n    - subSkill{Shot}", "100")]
    public void AUsersDeathSetsASkillOff(string component, string times)
    {
        // Marked as passive right after the cast, before time passes. The skill then has to wait
        // for the death and may reach nobody until it comes, as the assertion before the blow
        // checks.
        Cast(Prick, component).skillInfo.isPassive = true;
        fight.Run(2);
        Assert.Equal([0, 0, 0], Losses[2..]);
        Survives(user);
        // Leaves time for delayed affects and for the skills to end, as afterwards none may still
        // be in use.
        fight.Run(6);
        Assert.Equal(times, string.Concat(Losses[2..]));
        Assert.Empty(fight.InUse);
    }

    [Fact]
    public void WhatSleepsWakesAtTheUsersDeath()
    {
        Cast("SkillActiveOnUserDeath", Prick, "SkillAffectOverlapAliveDelay delay=0.5 radius=1").skillInfo.isPassive = true;
        fight.Run(2);
        Survives(user);
        // The delay of 0.5 begins with the death, not with the cast 2 seconds earlier, so nothing
        // has happened yet at this moment.
        Assert.Equal(0, Losses[2]);
        fight.Run(6);
        Assert.Equal(1, Losses[2]);
        Assert.Empty(fight.InUse);
    }

    /// <summary>
    /// The user starts at -3 and the foe at 3. In front of the foe is 1, which is 2 short of them,
    /// and behind at double distance is 7. A pulled foe stops 2 before the user, at -1. The last
    /// case listens for an index that no affect here sends, so nobody moves.
    /// </summary>
    [Theory]
    [InlineData("SkillSprintToTarget front moveTime=0.5", 1, 3), InlineData("SkillTeleportToTarget behind distanceScale=2", 7, 3)]
    [InlineData("SkillPullTarget time=0.5", -3, -1), InlineData("SkillSprintToTarget affectIndex=AffectIndex_2 moveTime=0.5", -3, 3)]
    public void AMoveEndsWhereItShould(string component, float userAt, float foeAt)
    {
        Cast(component, Prick, AtTarget);
        fight.Run(1);
        Assert.Equal(userAt, user.Position.Z, 0.05f);
        Assert.Equal(foeAt, foe.Position.Z, 0.05f);
        // A sprint sets the radius to 0 on its way and has to restore it at the end.
        Assert.Equal(0.5f, user.characterControl.agent.Radius);
    }

    [Fact]
    public void WhoComesOutBehindSomebodyLooksAtThem()
    {
        Cast("SkillTeleportToTarget behind", Prick, AtTarget);
        fight.Run(0.5f);
        // A positive product means that the user faces towards the foe and not away from them.
        Assert.True(Vector3.Dot(user.Node.Forward, foe.Position - user.Position) > 0);
    }

    [Theory, InlineData("SkillPullTarget time=0.5"), InlineData("SkillSprintToTarget moveTime=0.5"), Logs("Tareget Is Null")]
    public void AMoveThatIsBrokenOffDoesNotGoOnInTheNextCast(string component)
    {
        var sample = Sample(component, AtTarget);
        var first = Fight.Spawn(sample, user, foe);
        fight.Run(0.2f);
        first.Despawn();
        var (mine, theirs) = (user.Position.Z, foe.Position.Z);
        // The same object comes back, so a move that was still stored in it would go on now. The
        // missing target is what gets the expected message logged.
        Assert.Same(first, Fight.Spawn(sample, user, null)); // out of the pool, at nobody
        fight.Run(0.2f);
        Assert.Equal(mine, user.Position.Z, 0.1f);
        Assert.Equal(theirs, foe.Position.Z, 0.1f);
    }

    [Fact]
    public void ASkillThatIsBrokenOffGivesItsUserBack()
    {
        var skill = Cast("SkillSprintToTarget moveTime=2", "Stealth appearTime=2 pauseCharaAnim", "SkillAffectTargetDelay delayTime=0.1");
        (bool, float, float) State() =>
            (user.characterRenderer.MainRenderer.Visible, user.characterState.animator.Speed, user.characterControl.agent.Radius);
        fight.Run(0.3f);
        // The sprint begins at 0.1, so by now the user is hidden, their animation stands still and
        // they take up no room.
        Assert.Equal((false, 0, 0), State());
        skill.Despawn();
        // Everything must be back at once, with no frame run since the end of the skill.
        Assert.Equal((true, 1, 0.5f), State());
    }

    [Theory, InlineData(10), InlineData(144)]
    public void VolleysAndRainsLoseNoShotToLongFrames(int framesASecond)
    {
        Cast($"SubSkillShooter amount=25 totalTime=1\n    - subSkill{Shot}",
            $"SkillSpawnSubSkillAtRandPos rate=2 totalTime=1\n    - subSkill{Shot}");
        // At 10 frames a second there are 25 shots for 10 frames, so several have to leave in one
        // frame. Each shot that arrives costs one point: 25 from the volley and 3 from the rain.
        World.Current.Run(3, 1f / framesASecond);
        Assert.Equal(25 + 3, Losses[2]);
    }

    [Theory]
    [InlineData("SkillImmunityWhenPreDeathHaveAChance rate=100", 3), InlineData("SkillAffectUserWhenPreDeathAndAttack", 1)]
    public void ADeadlyBlowComesToNothingWhileTheSkillLasts(string component, int times)
    {
        var skill = Cast(component, Prick, AtTarget);
        // The number is how many rescues are checked, not a limit of the skill.
        for (int i = 0; i < times; i++) Assert.True(Survives(user));
        skill.Despawn();
        Assert.False(Survives(user));
    }

    [Theory]
    [InlineData("SkillBuffVampireBySufferDamage percent=50 time=9", "SkillAffectUserAtSpawned")]
    [InlineData("SkillVampireBySufferDamageWhenCritical pct=50 canBeUncritical", "SkillAffectUserAtSpawned")]
    [InlineData("SkillExtraDamage extraValue=100 percent=100", "SkillAffectMurdererAtSpawned")]
    public void NothingThatHealsUndoesADeadlyBlow(string component, string affect)
    {
        // The user regains part of the damage they deal, so the case that strikes back at the
        // attacker heals too.
        user.characterHealth.physicsVampire = user.characterHealth.magicVampire = 40;
        Cast(component, affect);
        Hit(user, 500);
        // Less than 500 shows that the healing did work, so the death on the next line isn't due
        // to a skill that did nothing.
        Assert.InRange(Losses[0], 0, 499);
        Assert.False(Survives(user));
    }

    [Theory]
    [InlineData("SkillHaveUseCountLimit count=2", 2), InlineData("SkillCDReseter slotIndex=0", 1)]
    public void ASkillIsSpent(string component, int casts)
    {
        var (slot, sample) = (user.characterSkill.skillSlots[0], Sample(component, $"{AtTarget} despawnAfterAffect"));
        slot.currentCD = 0;
        for (int i = 0; i < casts; i++)
        {
            Assert.True(IsReady());
            Fight.Spawn(sample, user, foe);
        }
        // Long enough that a short cooldown would have run out. The slot has to be spent, not just
        // waiting.
        fight.Run(60);
        Assert.False(IsReady());

        bool IsReady() => slot is { Useable: true, NoMoreChance: false };
    }

    [Theory]
    [InlineData("SkillRemoveBuff", false, true), InlineData("SkillBreakImmunity", false, true)]
    [InlineData("SkillBreakImmunityBySkillArg arg=1 argValue=2", true, true), InlineData("SkillRemoveDebuff", true, false)]
    public void ADispelTakesItsSortAlone(string component, bool staysImmune, bool staysSlow)
    {
        // Gives the foe one good buff and one bad. No time passes before the dispel, so neither
        // can have ended by itself.
        Cast("SkillBuffImmunity immunityLevel=50 time=9", "SkillBuffMoveSpeed pct=50 time=9", AtTarget);
        Cast(component, AtTarget);
        var buffs = foe.characterBuff;
        // A slowed foe has a negative speed value. The case with argValue=2 doesn't apply to this
        // cast and leaves both in place.
        Assert.Equal((staysImmune, staysSlow), (buffs.buffImmunityPhysics.value > 0, buffs.buffMoveSpeed.value < 0));
    }

    [Fact]
    public void AStanceFollowsTheLifeAndLeavesNothingToOthers()
    {
        var skill = Fight.Spawn(SceneObjectUtility.LoadSkillFromUpdate("hero/LiaoChenMercy")!, friend, null, 8, 40, 30);
        var attack = friend.characterAttack;
        (string, float) At(float life)
        {
            friend.characterHealth.HP = life;
            fight.Run(0.1f);
            // The name at the end of the template's path tells which attack is in the slot, and
            // the second number is the magic power in percent of the original.
            return (attack.AttackSlots[0].skillObject!.Template.Path.Split('/')[^1],
                MathF.Round(100 * attack.magicPower / attack.originMagicPower));
        }
        // The stance changes below half of 10000: 5000 still counts as stern, 4999 as mild. Going
        // back and forth shows that the 70 percent is neither taken twice nor left behind.
        Assert.Equal([("sternstaff", 100), ("mildstaff", 70), ("sternstaff", 100), ("mildstaff", 70)],
            [At(6000), At(4999), At(5000), At(1)]);
        // Neither kind of dispel may end the stance, although it lowers one value and raises
        // another.
        friend.characterBuff.RemoveDebuff();
        friend.characterBuff.RemoveBuff();
        Assert.Equal(("mildstaff", 70), At(1));
        Assert.True(friend.characterBuff.buffAttackSpeed.value > 0);
        skill.Despawn();
        Assert.Equal(attack.originMagicPower, attack.magicPower);
    }

    [Fact]
    public void AnAlertLastsWhileLifeIsLow()
    {
        Fight.Spawn(SceneObjectUtility.LoadSkillFromUpdate("foe/Fury")!, user, null, 25);
        // The threshold lies between 30 and 40 percent of life. Passing it twice checks that the
        // alert ends and can start again.
        foreach (var (life, isAlert) in ((float, bool)[])[(4000, false), (3000, true), (4000, false), (3000, true)])
        {
            user.characterHealth.HP = life;
            fight.Run(0.1f);
            Assert.Equal((isAlert, isAlert),
                (user.characterSkill.skillSlots[1].isActive, user.characterAttack.physicsPower > user.characterAttack.originPhysicsPower));
        }
    }

    [Fact]
    public void DodgesRaiseASkillOnlySoOften()
    {
        Cast("SkillGouDan02 pct=10 skill03DamageArg=$1 skillOverlayLimit=3", Prick);
        user.characterSkill.skillSlots[0].args[0] = 100;
        for (int i = 0; i < 5; i++) user.characterHealth.ShowDodge();
        // Three raises of 10 percent, each on top of the last, give 100 × 1.1³ = 133.1, cut to
        // 133. The other two dodges raise nothing, though all five pricked the user.
        Assert.Equal((133, 5), ((int)user.characterSkill.skillSlots[0].args[0]!, Losses[0]));
    }

    [Theory]
    [InlineData("hero/KongQuanVitals", 100f, 700f, 10f), InlineData("hero/ZhuDaChuWeight", 200f, 5f, 0f)]
    [InlineData("hero/HanBaiBuCount", 50f, 700f, 0f), InlineData("hero/YanZhengSparks", 700f, 0f, 0f)]
    [InlineData("hero/YueYaHalo", 600f, 100f, 0f), InlineData("hero/MoYingWounds", 50f, 700f, 0f)]
    public void APassiveAddsToItsUsersBlows(string passive, float first, float second, float third)
    {
        Fight.Spawn(SceneObjectUtility.LoadSkillFromUpdate(passive)!, user, null, first, second, third);
        (foe.characterHealth.HP, user.characterAttack.physicsPower) = (5000, 0);
        // The target is set first, since the blow is prepared and spawned by hand below.
        // StopAttack then keeps a second blow from falling during the run.
        user.characterAttack.AttackTarget(foe);
        var blow = user.characterAttack.AttackSlots[0];
        blow.Prepare(null);
        blow.Spawn();
        user.characterAttack.StopAttack();
        fight.Run(1);
        // With a physics power of 0 the blow itself adds nothing, so the 700 lost come from the
        // passive. The numbers of each case are chosen to make this sum.
        Assert.Equal(4300, foe.characterHealth.HP, 0.5f);
    }

    [Fact]
    public void TheArtifactsStunWaitsUntilItsSideIsOutnumbered()
    {
        foreach (var (i, rival) in fight.Theirs.Index()) ArenaEnemy.arenaEnemies[i] = rival.Get<ArenaEnemy>();
        var stun = Sample("SkillArtifactFaint faintTime=1", $"{AtTarget} despawnAfterAffect");
        Fight.Spawn(stun, user, foe);
        Fight.Spawn(stun, foe, user);
        // The user's side has two against three, so its stun works at once; the foe's side isn't
        // outnumbered, and its stun does nothing.
        Assert.Equal((true, false), (foe.characterBuff.buffFaint.isAffect, user.characterBuff.buffFaint.isAffect));
    }

    [Theory]
    [InlineData("SkillAffectTargetDelay delayTime=0.5"), InlineData("SkillAffectTargetInterval interval=0.5")]
    [InlineData("SkillAffectTargetAtSpawn\n  + SkillDamageDelay damagePower=9 delayTime=0.5")]
    public void WhoHasLeftTheFieldSinceTheCastIsNotReached(string component)
    {
        var skill = Cast(Prick, component);
        var (reached, hurt) = (0, 0);
        // Listens after the cast, so an affect at the spawn isn't counted, just what comes once
        // the foe is gone.
        skill.doSkillAffectDic[default] += _ => reached++;
        GameEvent.Ins!.onCharacterHurt += (_, _, _, _, _, _, _) => hurt++;
        // Gone before the half second is over. The skill still holds a target that has left and
        // must neither reach nor hurt it, nor fail.
        foe.Node.Destroy();
        fight.Run(1);
        Assert.Equal((0, 0), (reached, hurt));
    }

    /// <summary>
    /// Each text becomes one component beneath the skill's head, and may bring further lines of its
    /// own if it indents them itself. The skill appears at the target and is turned like the user.
    /// </summary>
    static SkillBase Sample(params string[] components) => SkillBase.Of(new("skill/Written", "test",
        string.Join("\n  + ", ["SkillBase affectUnionType=Enemy\n  - skillSpawnInfo pos=Target rot=User", .. components])));

    /// <summary>
    /// Makes a new template at each call. Tests about reused skills call Sample once and spawn from
    /// it several times.
    /// </summary>
    SkillBase Cast(params string[] components) => Fight.Spawn(Sample(components), user, foe);

    /// <summary>
    /// The blow is always the foe's, so whatever strikes back at the attacker shows in Losses[2].
    /// </summary>
    void Hit(CharacterCom victim, float damage, bool direct = true) =>
        victim.characterHealth.Damage(false, damage, false, false, foe, direct);

    /// <summary>
    /// Deals as much as a full life, so the victim dies whatever life is left unless something
    /// intervenes. Several tests call it just to kill and ignore the result.
    /// </summary>
    bool Survives(CharacterCom victim)
    {
        Hit(victim, Life);
        return victim.IsAlive;
    }
}
