/*
 * Checks what the passive skills of foes do to a hero or a comrade. Begin sets up the same scene
 * for each test: a plain hero in Mine[0], the foe in Theirs[0] and 9001 as its comrade in
 * Theirs[1], close together. The tests then let time pass, set life or deal a blow by hand to set
 * off the trick, and read buffs and life.
 */
namespace Game.Tests.Battle;

/// <summary>The passive skills of foes, as a hero who stands before them feels them.</summary>
public sealed class FoeTrickTests : IDisposable
{
    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void AFallenFoeLeavesWhatItsTextSays()
    {
        (int Foe, Func<CharacterCom, CharacterCom, bool> IsSo)[] legacies =
        [
            (9007, static (hero, _) => hero.characterHealth.LifeFraction < 1),
            (9010, static (hero, _) => hero.characterBuff.buffMoveSpeed.value < 0),
            (9013, static (hero, _) => hero.characterBuff.buffFaint.isAffect),
            (9014, static (_, comrade) => comrade.characterBuff.buffAttackSpeed.value > 0),
        ];
        Assert.All(legacies, static its =>
        {
            using var fight = Begin(its.Foe);
            var (hero, fallen, comrade) = (fight.Mine[0], fight.Theirs[0], fight.Theirs[1]);
            fight.Run(1);
            Assert.False(its.IsSo(hero, comrade));
            fallen.characterHealth.HP = 0;
            fight.RunUntil(() => its.IsSo(hero, comrade));
            fight.Run(10);
            Assert.Empty(fight.InUse);
        });
    }

    [Fact]
    public void AFoeThatWasWokenSlapsBack()
    {
        using var fight = Begin(9016);
        var (hero, bear) = (fight.Mine[0], fight.Theirs[0]);
        foreach (float seconds in (float[])[1, 5])
        {
            fight.Run(seconds);
            Assert.Equal(1, hero.characterHealth.LifeFraction);
            // The first blow, after 1 second, only wakes the bear: 5 seconds later the hero is
            // still unhurt. The second must be answered inside Damage itself, since no time runs
            // before the last assert.
            bear.characterHealth.Damage(false, 10, false, false, hero, true);
        }
        Assert.True(hero.characterHealth.LifeFraction < 1);
    }

    [Fact]
    public void FoesWithShieldsStandTogetherOnceInAFight()
    {
        using var fight = Begin(9002);
        fight.Run(2.5f);
        Assert.False(fight.Theirs[1].characterBuff.buffImmunityPhysics.isAffect);
        fight.Run(1);
        Assert.All(fight.Theirs, static foe => Assert.True(foe.characterBuff.buffImmunityPhysics.isAffect));
        fight.Run(20);
        Assert.All(fight.Theirs, static foe => Assert.False(foe.characterBuff.buffImmunityPhysics.isAffect));
    }

    [Fact]
    public void AChiefsTrickComesAndGoesAndIsCalledEachTime()
    {
        const int RedScarf = 9103;
        using var fight = Begin(RedScarf);
        var (chief, calls) = (fight.Theirs[0], 0);
        // Split turns a text like a【b】c into a, b and c, so index 1 is the name inside the
        // brackets.
        string name = chief.c.heroInfo!.Trick.Split('【', '】')[1];
        GameEvent.Ins!.OnFloatingText += (_, _, _, words) => calls += words == name ? 1 : 0;
        // After 5 seconds, and each 12.
        foreach (var (seconds, isOn) in new[] { (3, false), (4, true), (4, false), (4, false), (4, true), (4, false) })
        {
            // The steps add up to checks at 3, 7, 11, 15, 19 and 23 seconds. The trick starts at 5
            // and at 5 + 12 = 17, so only 7 and 19 find it on.
            fight.Run(seconds);
            Assert.Equal(isOn, chief.characterBuff.buffDodge.value > 0);
        }
        Assert.Equal(2, calls);
    }

    // The hero is human, whom monsters' damage hurts by a fifth more.
    [Theory, InlineData(9110, 1.2f), InlineData(9111, 1.2f), InlineData(9113, 1)]
    public void WhatALateChiefBeginsAtHalfItsLifeTakesAsMuchAsItsTextSaysAndOnce(int foe, float harder)
    {
        using var fight = Begin(foe);
        var (hero, chief) = (fight.Mine[0].characterHealth, fight.Theirs[0].characterHealth);
        var trick = chief.c.heroInfo!.Skills.Find(static skill => skill.Data is { IsGameSkill: true, Initiative: false })!;
        chief.HP = chief.HPMax * 0.4f;
        fight.RunUntil(() => hero.LifeFraction < 1);
        // A second blow gets time to show here; it would raise the loss above the expected share.
        fight.Run(1);
        // The parameter is a percentage of full life: 30 with a factor of 1.2 would mean 36
        // percent lost.
        Assert.Equal(trick.GetEffectParam(2)!.Value * harder, 100 * (1 - hero.LifeFraction), 0.1f);
    }

    static Fight Begin(int foe)
    {
        var fight = new Fight(Fight.Plain(8001), Fight.Team(foe, 9001), new() { Calm = true, Distance = 2, Mode = GameMode.Campaign });
        foreach (var one in fight.All) one.characterAttack.Hit = 10000;
        return fight;
    }
}
