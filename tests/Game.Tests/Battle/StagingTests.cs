/*
 * Calls the functions that battle scripts use and checks what they do to a small fight of two
 * heroes against two enemies, 12 apart. xUnit builds the class anew for each test, so ranges,
 * registered blows and the like are set on a fresh fight. Most tests change one rule, cast through
 * Sweep or Cast, and read the outcome from life, position or cooldown.
 */
using static Game.GameLuaInterface;

namespace Game.Tests.Battle;

/// <summary>What scripts stage battles with. The general's first skill sweeps what stands right before him.</summary>
public sealed class StagingTests : IDisposable
{
    /// <summary>
    /// Gale is a place among the piper's skills, not an ID; the piper himself stands at place 1.
    /// </summary>
    const int General = 8003, Piper = 8005, Gale = 2;

    readonly FightWorld world = new();
    /// <summary>
    /// Initialisers run in the order written, so the world is there before the fight is built.
    /// </summary>
    readonly Fight fight = new(Fight.Team(General, Piper), Fight.Plain(8009, 8011), new() { Calm = true, Distance = 12 });

    public void Dispose() => world.Dispose();

    float Life(int enemy) => fight.Theirs[enemy].characterHealth.LifeFraction;

    [Fact]
    [Logs("没有对应的英雄 ID：8001")]
    public void FightersAreFoundByPlaceAndNumberAndThoseWhoAreMissingAreLeftAlone()
    {
        Assert.Equal((General, 1, -1), (GetControlHeroId(), GetHeroIndex(Piper), GetHeroIndex(8001)));
        // Places count from 0: with two enemies, 1 is the last and 2 finds nobody.
        Assert.True(fight.Theirs[1].Is(GetEnemyByID(fight.Mine[0], 1)));
        Assert.Null(GetEnemyByID(fight.Mine[0], 2));
        // Places 4, 7 and 9 are beyond either team, and these calls must neither throw nor hide
        // anybody.
        HideEnemy(4, 0);
        ClearEnemyCD(7, 0);
        SetHeroSkillRange(0, 9, 1);
        Assert.All(fight.All, static one => Assert.True(one.Node.Active));
    }

    [Fact]
    public void ARangeHoldsForItsOwnSkillUntilItIsReset()
    {
        CloseAllEnemyMiss(0, 0, 1, 2);
        SetHeroSkillRange(0, 0, 30);
        // If this range for skill 1 also governed skill 0, the sweep would fall short of enemies
        // 12 away and the first would stay whole.
        SetHeroSkillRange(0, 1, 0.1f);
        Sweep();
        float wounded = Life(0);
        Assert.True(wounded < 1);

        ResetHeroSKillRange(0, 0);
        Sweep();
        Assert.Equal(wounded, Life(0));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void AGaleWithoutItsPushLeavesItsVictimsWhereTheyStand(bool isReset)
    {
        CloseAllEnemyMiss(0, 0, 1, 2);
        fight.Theirs.ForEach(static enemy => enemy.characterHealth.ResetLife(1e7f));
        CloseRepel(1, Gale);
        // The reset case proves that the gale does push, without which the other case would pass
        // for nothing.
        if (isReset) ReSetRepel(1, Gale);
        var before = fight.Theirs.ConvertAll(static enemy => enemy.Position);
        fight.Cast(fight.Mine[1], Gale);
        fight.Run(5);
        Assert.Equal(isReset, fight.Theirs.Zip(before).Any(static pair => (pair.First.Position - pair.Second).Length() > 0.3f));
    }

    [Fact]
    public void OnlyTheNextSkillBringsTheBlowThatWasRegistered()
    {
        RegisterSkillAction(0, 0, 0.9f);
        // Takes the place of the line before: enemy 0 stays whole, and enemy 1 loses 0.25, or 0.30
        // with the race's fifth, leaving 0.75 or 0.70.
        RegisterSkillAction(0, 1, 0.25f);
        Sweep();
        float wounded = Life(1);
        Sweep();
        Assert.InRange(wounded, 0.69f, 0.76f); // race may add a fifth
        Assert.Equal((1, wounded), (Life(0), Life(1)));
    }

    [Fact]
    public void AnUndyingHeroKeepsATenthUntilThatIsTakenBack()
    {
        var (hero, health) = (fight.Mine[1], fight.Mine[1].characterHealth);
        MakeHeroNotDie(hero, true);
        // Asked for twice on purpose: a single call with false must still end it.
        MakeHeroNotDie(hero, true);
        health.Damage(false, health.HPMax * 5, false, false, null, true);
        Assert.Equal(0.1f, health.LifeFraction, 3);
        MakeHeroNotDie(hero, false);
        health.Damage(false, health.HPMax, false, false, null, true);
        Assert.False(hero.IsAlive);
    }

    [Fact]
    public void ClearingCooldownsLeavesFollowersOnlyWhatThePlayerCasts()
    {
        ClearSkillCD();
        fight.Run(60);
        Assert.All(fight.Mine[0].characterSkill.skillSlots, static slot => Assert.True(slot.currentCD <= 0));
        // Equal works both ways: the follower's slots that the player does not control must still
        // be cooling down.
        Assert.All(fight.Mine[1].characterSkill.skillSlots, static slot => Assert.Equal(slot.controlByPlayer, slot.currentCD <= 0));
    }

    void Sweep()
    {
        fight.Cast(fight.Mine[0], 0);
        // Three seconds let the blow land before life is read.
        fight.Run(3);
    }
}
