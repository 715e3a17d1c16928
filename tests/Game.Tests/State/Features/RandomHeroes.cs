/*
 * Collects soul stones and unlocks heroes with them. FindStones and Unlock draw their heroes
 * separately, so stones gather by chance and many attempts come too early. Describe writes out
 * each hero with talents and power, the combo skills, gold and skill points.
 */
namespace Game.Tests.State;

/// <summary>Getting heroes, and the skills that come with several of them.</summary>
sealed class RandomHeroes : RandomFeature
{
    public override void Prepare() => Give(ItemType.Gold, 50_000);

    public override Action[] Requests => [FindStones, Unlock, UnlockWrongly, ChooseFirstAgain];

    public override IEnumerable<string> Describe() =>
        Client.Me.GetHeroEnumerator().Select(hero =>
            $"hero {hero.ToJsonString()}, "
                + $"talents {string.Join(",", hero.Talents.Select(talent => $"{talent.Data.ID}-{talent.Rating}-{talent.Level}"))}, "
                + $"power {hero.CalcBattlePoint()}")
        .Concat(Client.Me.GetComboSkills().Select(combo => $"combo {combo.Data.ID}: {combo.Level.Exp}"))
        .Append($"gold {Client.Me.Gold.Amount}, skill points {Client.Hero.SkillPoint!.NowValue}");

    void FindStones() => Give(Any(Heroes())!.SoulStone!.ID, Random.Next(40));
    /// <summary>
    /// The result is not checked, since the hero drawn may still lack stones.
    /// </summary>
    void Unlock() => Any(Heroes())!.Unlock(null);

    /// <summary>
    /// Tries a hero already owned, an entry that is no hero and an ID of -1. The second needs the
    /// wider list that GetAllHeros gives with false.
    /// </summary>
    void UnlockWrongly() => Any<Action>(
    [
        () => Refused("Hero", "UnlockHero", Any(Client.Me.GetHeroEnumerator())!.Data.ID),
        () => Refused("Hero", "UnlockHero", Any(Client.Hero.GetAllHeros(0, false).Where(hero => !hero.IsHero))!.ID),
        () => Refused("Hero", "UnlockHero", -1),
    ])!();

    /// <summary>
    /// The first hero can be chosen only once, so a second choice must be refused.
    /// </summary>
    void ChooseFirstAgain() => Refused("Hero", "FirstUnlockHero", 8002, "云游客");

    static List<HeroData> Heroes() => Client.Hero.GetAllHeros(0, true);
}
