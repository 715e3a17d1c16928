/*
 * Checks that a marked blow can be avoided, and only by leaving. Check plays the same threat in
 * two fresh fights: in one the hero stays, in the other it runs after Reaction seconds, and only
 * the one who stays may lose life. Staying is the control, as without it a blow that misses anyway
 * would pass. MarksOf finds the skills to try, and Begin sets the distance and gives the hero life
 * enough to outlast the blows.
 */
using System.Numerics;

namespace Game.Tests.Battle;

/// <summary>Where the ground warns of a blow, whoever walks off at once is safe and whoever stays is hurt.</summary>
public sealed class GroundMarkTests : IDisposable
{
    const int Smith = 8009, FirstGiant = 9901; // hardly anybody walks more slowly than he does
    const float Reaction = 0.5f, Melee = 2.5f, Far = 6, Aside = 90, PastTheFoe = 150;

    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void EveryMarkOfAFoesSkillCanBeLeft()
    {
        // A sector widens away from the foe, so the way out of it leads past the foe; other shapes
        // are left sideways.
        var marks =
            from foe in FightWorld.Fighters
            where !Client.Hero[foe]!.IsHero
            from mark in MarksOf(foe)
            select (foe, mark.Slot, Way: mark.Shape == SkillRuneType.Sector ? PastTheFoe : Aside);
        Assert.All(marks, static its =>
            Check(fight => fight.Theirs[0].characterSkill.UseSkill(its.Slot, fight.Mine[0].Position), its.foe, its.Way));
    }

    /// <summary>What falls from above shows its mark by itself; chiefs begin with it at half their life.</summary>
    [Theory]
    [InlineData(9111, null), InlineData(9112, null), InlineData(9001, 650307), InlineData(9001, 650401)]
    public void WhatFallsFromAboveCanBeLeft(int foe, int? rule) => Check(fight =>
    {
        if (rule is { } number) GameModeBase.SpawnWithoutUser(new(number), CharacterUnion.Union_2);
        else fight.Theirs[0].characterHealth.HP *= 0.4f;
        // Check counts the reaction from when this returns, so it waits until the falling skill is
        // there with its LateSound part.
        fight.RunUntil(() => fight.InUse.SelectMany(static skill => skill.Children).Any(static part => part.Name == "LateSound"));
    }, foe);

    [Fact]
    public void WhatFallsOnAThrongHitsNobodyTwice()
    {
        const int Lanterns = 650401;
        var rules = new FightRules { Calm = true, Distance = 8, Mode = GameMode.Campaign };
        using var fight = new Fight(Fight.Plain(8001, 8002, 8008, 8011, 8010), Fight.Plain(9001), rules);
        foreach (var (place, hero) in fight.Mine.Index()) hero.Node.WorldPosition = new(0.7f * place, 0, -4);
        GameModeBase.SpawnWithoutUser(new(Lanterns), CharacterUnion.Union_2);
        fight.Run(12);
        // One loss of about a fifth is allowed; a second would go below 0.79. The next assert
        // makes sure that somebody was hit at all.
        Assert.All(fight.Mine, static hero => Assert.True(hero.characterHealth.LifeFraction > 0.79f));
        Assert.Contains(fight.Mine, static hero => hero.characterHealth.LifeFraction < 1);
    }

    static List<(int Slot, SkillRuneType Shape)> MarksOf(int foe)
    {
        using var fight = Begin(foe);
        // The list is filled before the fight is disposed, so its slot numbers can be used in
        // later fights with the same foe.
        return [.. from slot in fight.Theirs[0].characterSkill.skillSlots
            where slot.skillObject is { runeInfo: { ShowPreWarn: true, runeType: not SkillRuneType.None } }
            select (slot.index, slot.skillObject!.runeInfo.runeType)];
    }

    /// <param name="way">Where the hero leaves to, seen from the foe: straight aside, or rather past it.</param>
    static void Check(Action<Fight> threaten, int foe, float way = Aside)
    {
        foreach (bool leaves in (bool[])[false, true])
        {
            using var fight = Begin(foe);
            var hero = fight.Mine[0];
            threaten(fight);
            fight.Run(Reaction);
            // A way of 0 would lead straight back. At 150, the 6 units become 5.2 towards the foe
            // and 3 aside, which ends beyond a foe that is 2.5 or 5 away.
            if (leaves) hero.characterState.RunTo(hero.Position + Vector3.Transform(new(0, 0, -Far), Turn.About(Vector3.UnitY, way)));
            fight.Run(5);
            Assert.True(leaves == (hero.characterHealth.LifeFraction == 1),
                $"{foe}: who {(leaves ? "leaves" : "stays")} has {hero.characterHealth.LifeFraction:P0} of the life");
        }
    }

    static Fight Begin(int foe)
    {
        float distance = foe < FirstGiant ? Melee : 2 * Melee;
        var rules = new FightRules { Calm = true, Distance = distance, Mode = GameMode.Campaign };
        var fight = new Fight(Fight.Plain(Smith), [Fight.Fighter(foe)], rules);
        fight.Mine[0].characterHealth.ResetLife(1e8f);
        fight.Theirs[0].characterAttack.Hit = 10000;
        return fight;
    }
}
