/*
 * Checks how a skill runs its course in a fight of two heroes against one foe, where nobody acts
 * by himself unless a test wakes his AI. xUnit builds the class anew for each test, so each starts
 * with its own fight and empty records. Press asks one of the leader's slots to cast; the release
 * is then noted in released and the freed button in unlocks. Fight.Spawn instead starts a skill
 * directly, past slot and clip. Time passes only in fight.Run and RunUntil, so what stands between
 * them happens at one moment.
 */
using System.Numerics;
using Doing = Game.CharacterFSM.State;

namespace Game.Tests.Battle;

/// <summary>From the wish to cast to the skill's return to its pool. The first hero's skills are a plain blow with a reach of 3.</summary>
public sealed class CastTests : IDisposable
{
    const string Blow = "SkillBase affectUnionType=Enemy useDistance=3\n  + SkillDamageSimple damagePower=$1";
    const string Volume = Blow + "\n  - skillSpawnInfo pos=Target\n  + SphereCollider isTrigger radius=1";

    readonly FightWorld world = new();
    readonly Fight fight;
    readonly CharacterSkill me;
    readonly CharacterHealth foe;
    readonly List<int> released = [];
    int unlocks;

    public CastTests()
    {
        fight = new(Fight.Team(8001, 8002), Fight.Team(8009), new() { Calm = true });
        (me, foe) = (fight.Mine[0].characterSkill, fight.Theirs[0].characterHealth);
        foreach (var slot in me.skillSlots[..3]) (slot.skillObject, slot.unlocked) = (SkillBase.Of(new("skill/Blow", "test", Blow)), true);
        // The slots share one sample, so a release is told apart by the slot's index and not by
        // its skill.
        me.OnSkillSpawned += skill => released.Add(skill.skillInfo.ClientInfo!.Index);
    }

    public void Dispose()
    {
        // One test puts in dice with a fixed roll. They are shared, and would stay in place until
        // somebody seeds again.
        BattleRandom.Seed(Luck.Of(0));
        world.Dispose();
    }

    [Fact]
    public void ACastRunsIntoReachComesOffWithItsClipAndFreesTheButton()
    {
        var slot = me.skillSlots[0];
        Assert.Equal(slot.CD / 2, slot.currentCD, FrameLength.Slack);
        // The press is taken although half the cooldown is still to go: UseSkill leaves readiness
        // to its caller. The leaders begin 12 apart and the reach is 3, so the hero has to run
        // first.
        Assert.True(Press(0, runTo: true));
        fight.RunUntil(() => me.characterState.IsCurrentState(Doing.Skill));
        Assert.InRange(me.DistanceTo(foe), 3, 3.5f);
        Assert.Equal(slot.CD, slot.currentCD);

        Assert.Equal(slot.TriggerTime, fight.RunUntil(() => released.Count > 0), FrameLength.Slack);
        // The button is freed when the clip ends, not when the skill comes off, so at this point
        // it still waits.
        Assert.Equal(0, unlocks);
        fight.RunUntil(() => me.characterState.IsCurrentState(Doing.Idle));
        Assert.Equal((1, 1), (released.Count, unlocks));
    }

    [Theory, InlineData(CharacterFSM.Event.Faint), InlineData(CharacterFSM.Event.Stun), InlineData(CharacterFSM.Event.Repel)]
    public void WhoReelsCastsNothingAndNoButtonWaits(CharacterFSM.Event blow)
    {
        Press(0, runTo: true);
        me.characterState.ProcessEvent(blow);
        fight.Run(0.2f);
        Assert.False(Press(1));
        fight.Run(3);
        // Both presses call back, the one cut short on the way and the one refused outright;
        // without that a button would stay locked.
        Assert.Equal((0, 2), (released.Count, unlocks));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void WhoIsSentElsewhereOrSilencedOnTheWayDoesNotCast(bool isSilenced)
    {
        Press(0, runTo: true);
        fight.Run(0.2f);
        if (isSilenced) me.silent = true;
        else me.characterState.RunTo(me.Position + new Vector3(2, 0, -1));
        fight.Run(3);
        Assert.Equal((0, 1), (released.Count, unlocks));
    }

    [Fact]
    public void AnInstantSkillDoesNotTakeOverTheCastThatIsUnderWay()
    {
        // Without a clip the skill needs no Skill state and comes off at once.
        me.skillSlots[2].animation = null;
        Press(0);
        // False doesn't mean that nothing was cast: the list below has skill 2 before skill 0,
        // whose clip was still short of its trigger time.
        Assert.False(me.UseSkill(2, foe.Position));
        fight.Run(2);
        Assert.Equal([2, 0], released);
    }

    [Fact]
    public void AnInterruptionEndsWhatWasCastAndDeathThePassiveSkillsToo()
    {
        var (cast, passive) = (Fight.Spawn(Blow, me, foe), Fight.Spawn(Blow, me, foe));
        passive.skillInfo.isPassive = true;
        Press(0);
        me.InteruptSkill();
        fight.Run(2);
        // The interruption ends the active skill, spares the passive one and stops the pressed
        // cast before its release. Skills from Fight.Spawn don't raise OnSkillSpawned, so the
        // count is 0.
        Assert.Equal((false, true, 0), (cast.effective, passive.effective, released.Count));
        me.characterHealth.HP = 0;
        Assert.DoesNotContain(fight.InUse, node => me.Is(node.Get<SkillBase>()?.skillInfo.user));
    }

    [Theory, InlineData(false, new[] { 1, 2 }), InlineData(true, new[] { 0, 1, 2 })]
    public void TheMainSkillWaitsForThePlayerOrComesFirst(bool isAutomatic, int[] expected)
    {
        // A cooldown of 99 outlasts the 15 seconds below, so each slot comes off once at most.
        foreach (var slot in me.skillSlots) (slot.currentCD, slot.CD) = (0, 99);
        // A calm fight has given its fighters no AI, so the hero gets one here.
        me.characterAi.InitAI(new HeroAI((Game.Hero)fight.Mine[0]));
        (me.characterAi.AutoUseSkill, me.characterAi.AutoFindPath, me.characterAttack.physicsPower) = (isAutomatic, true, 0);
        fight.Run(15);
        Assert.Equal(expected, released.Order());
        // Skill 0 is either first or, without AutoUseSkill, missing from the list.
        Assert.Equal(isAutomatic, released[0] == 0);
    }

    [Fact]
    public void EachTargetIsRolledOnceACastAndAlliesAreNeverMissed()
    {
        var (skill, reached, dodges) = (Fight.Spawn(Blow, me, foe, 1), new List<(CharacterCom, bool)>(), 0);
        // Replaces the effect with a recorder. It stays on the pooled skill through the next
        // spawn, which is why the second cast is recorded too.
        skill.doSkillAffectDic[SkillAffectIndex.AffectIndex_2] = whom => reached.Add((whom, skill.Critial));
        (foe.dodge, fight.Mine[1].characterHealth.dodge, me.characterAttack.physicsCritical) = (999, 999, 100);
        foe.DoDodge += () => dodges++;
        fight.Mine[1].characterHealth.DoDodge += () => dodges++;
        // At 0.99 the foe dodges, while the ally with the same dodge of 999 is reached.
        Affect(0.99f, foe, fight.Mine[1]);
        // A roll of 0 would hit, but the foe's miss is settled for this cast: nothing is recorded
        // and no second dodge is raised.
        Affect(0, foe);
        skill.Despawn();
        Assert.Same(skill, Fight.Spawn(SkillBase.Of(skill.Template), me, foe, 1));
        // The new cast rolls anew: the foe is hit critically the first time, and the second hit of
        // the same cast is not critical.
        Affect(0, foe, foe);
        Assert.Equal([(fight.Mine[1], false), (foe, true), (foe, false)], reached);
        Assert.Equal(1, dodges);

        void Affect(float roll, params CharacterCom[] all)
        {
            BattleRandom.Use(new LoadedDice(roll));
            foreach (var one in all) skill.Affect(SkillAffectIndex.AffectIndex_2, one);
        }
    }

    [Fact]
    public void NothingOfOneCastReachesTheNext()
    {
        var (skill, happened) = (Fight.Spawn(Blow, me, foe), new List<string>());
        skill.doSkillDespawn += () => happened.Add("ended");
        skill.WhenCastEnds(() => happened.Add("undone"));
        // This delay is still pending when the cast ends. Were it kept, it would end the next cast
        // within the 2 seconds run below.
        skill.DespawnDelay(1);
        skill.Despawn();
        skill.Despawn();
        Assert.Same(skill, Fight.Spawn(SkillBase.Of(skill.Template), foe, me));
        fight.Run(2);
        Assert.True(skill.effective);
        skill.Despawn();
        // The second Despawn does nothing. The doSkillDespawn handler outlives its cast and so
        // tells twice, while WhenCastEnds holds for one cast only.
        Assert.Equal(["ended", "undone", "ended"], happened);
    }

    [Fact]
    public void AVolleyMeetsEachBodyOnceAndOnlyOfItsSides()
    {
        // Puts the ally beside the foe, its centre 0.1 outside the sphere of radius 1, so that its
        // body reaches in and has to be passed over for its side.
        fight.Mine[1].Node.WorldPosition = foe.Position with { X = 1.1f };
        var (first, second, met) = (Fight.Spawn(Volume, me, foe), Fight.Spawn(Volume, me, foe), new List<CharacterCom>());
        // Sharing a body makes the two skills one volley, which reports the foe once and not once
        // for each.
        second.shareRigidBody = first;
        first.doSkillTriggerEnter += met.Add;
        second.doSkillTriggerEnter += met.Add;
        int stays = 0;
        first.DoSkillTriggerStay += _ => stays++;
        fight.Run(1);
        Assert.Equal([foe.characterState], met);
        // Stays come about 50 times a second, by a fixed step and not by the frame.
        Assert.InRange(stays, 48, 50);
    }

    [Fact]
    public void AnArtifactIsCastByWhoeverStillStandsOnceItIsReady()
    {
        var artifact = new ArtifactInfo(new() { ["ID"] = 1002, ["Level"] = 1, ["Exp"] = 0, ["MainSkill"] = 710002 }, 0);
        (Client.Me.Artifact, artifact.MainSkill.Data.Prefab) = (artifact, "attack/Cut");
        var (slot, casters) = (fight.SpawnArtifactSkill()!, new List<CharacterCom?>());
        foe.doHurt += (_, _, murderer, _, _, _) => casters.Add(murderer);
        (foe.dodge, slot.magicEarning, fight.Mine[1].characterAttack.magicPower, me.characterHealth.HP) = (0, 1, 100, 0);
        Assert.Equal(artifact.MainSkill.CDTime / 2, slot.currentCD);
        UIInterface.ReleaseArtifactSkill(slot);
        Assert.Empty(casters);

        slot.currentCD = 0;
        fight.gameManager.HoldGame();
        UIInterface.ReleaseArtifactSkill(slot);
        Assert.Empty(casters);

        fight.gameManager.ResumeHoldGame();
        UIInterface.ReleaseArtifactSkill(slot);
        // The leader has no life left, so the second hero is named as the one who hurt.
        Assert.True(fight.Mine[1].Is(Assert.Single(casters)));
        Assert.Equal(slot.CD, slot.currentCD);
        Assert.Null(fight.SpawnEnemyArtifactSkill());
    }

    /// <summary>
    /// No argument is passed for $1, so damagePower has no value; the log names parameter 1 as
    /// NULL.
    /// </summary>
    [Fact, Logs("参数号：1，值为NULL")]
    public void AMissingEffectIsToldAndHurtsNobody()
    {
        Fight.Spawn(Blow, me, foe).Affect(SkillAffectIndex.AffectIndex_1, foe);
        Assert.Equal(foe.HPMax, foe.HP);
    }

    bool Press(int skill, bool runTo = false) => me.UseSkill(skill, foe.Position, runTo, () => unlocks++);
}
