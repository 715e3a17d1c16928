/*
 * Adds up the damage of heroes by side from the battle's events. DamageStatis subscribes when it
 * is made, so GameEvent.Ins must exist by then, and earlier hits aren't counted. Both handlers go
 * through Count to the UnionDamageStatis of the dealer's side, which keeps one running total for
 * each HeroInfo; readers get those totals sorted anew on each call.
 */
namespace Game;

/// <summary>The damage that a hero has dealt in this battle.</summary>
public sealed class HeroDamageStatis(HeroInfo hero, float damage)
{
    public HeroInfo Hero { get; } = hero;
    public float Damage { get; set; } = damage;
}

/// <summary>The damage of one side's heroes; all lists have the greatest first.</summary>
public sealed class UnionDamageStatis
{
    readonly List<HeroDamageStatis> heroDamages = [];

    /// <summary>
    /// A new list each time, so changing it leaves the book alone. Equal totals stay in the order
    /// in which they were entered.
    /// </summary>
    public List<HeroDamageStatis> HeroDamages => [.. heroDamages.OrderByDescending(static entry => entry.Damage)];

    public void AddDamage(HeroInfo hero, float damage)
    {
        foreach (var entry in heroDamages)
        {
            if (entry.Hero != hero) continue;
            entry.Damage += damage;
            return;
        }
        heroDamages.Add(new(hero, damage));
    }

    /// <summary>Those of the same kinds as these.</summary>
    public List<HeroDamageStatis> GetHeroDamagesByIds(IEnumerable<HeroInfo?> heroList) =>
        [.. from entry in HeroDamages from hero in heroList where hero?.Data.ID == entry.Hero.Data.ID select entry];
}

/// <summary>Counts who deals how much damage, from its making to the battle's end.</summary>
public sealed class DamageStatis
{
    public DamageStatis()
    {
        var events = GameEvent.Ins ?? throw new InvalidOperationException("There is no battle to count");
        // Entering each hero with 0 at its spawn lists it even if it never deals damage.
        events.OnCharacterSpawn += (_, character) => Count(character, 0);
        events.onCharacterHurt += (murderer, _, damage, _, _, _, _) => Count(murderer, damage);
    }

    public Dictionary<CharacterUnion, UnionDamageStatis> DamageStatisUnions { get; } = [];

    public List<HeroDamageStatis> MineDamages => Of(CharacterUnion.Union_2).HeroDamages;
    public List<HeroDamageStatis> EnemyDamages => Of(CharacterUnion.Union_4).HeroDamages;
    public float MineTotalDamage => MineDamages.Sum(static entry => entry.Damage);

    /// <summary>
    /// Compares Data.ID, so several heroes of one kind all match; a kind named twice in the
    /// argument brings its entries twice, and null matches nothing.
    /// </summary>
    public List<HeroDamageStatis> GetMineDamagesByHero(IEnumerable<HeroInfo?> heroes) =>
        Of(CharacterUnion.Union_2).GetHeroDamagesByIds(heroes);
    public List<HeroDamageStatis> GetEnemyDamagesByHero(IEnumerable<HeroInfo?> heroes) =>
        Of(CharacterUnion.Union_4).GetHeroDamagesByIds(heroes);

    UnionDamageStatis Of(CharacterUnion side) => DamageStatisUnions.Opt(side);

    void Count(CharacterCom? dealer, float damage)
    {
        // Damage without a dealer, or from one without hero info, is dropped and so missing from
        // the totals too.
        if (dealer?.c.heroInfo is { } hero) Of(dealer.characterState.union).AddDamage(hero, damage);
    }
}
