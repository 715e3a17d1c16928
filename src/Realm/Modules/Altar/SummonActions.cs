namespace Realm.Modules;

/// <summary>Something that a summoning can bring, and how often beside the others. Sure finds are drawn among the special ones.</summary>
readonly record struct Lot(int Item, int Amount, int Weight, bool IsSpecial);

/// <summary>
/// How all summonings draw. Players are shown the weights as odds, so nothing else may decide but the promise of a sure find.
/// </summary>
sealed class SummonActions : ModuleActions
{
    /// <summary>Among so many single draws one is sure to be special.</summary>
    internal const int Round = 10;

    /// <summary>
    /// Gives what is drawn to the player: [[item, amount], ...]. A promise is kept with the last draw, if luck hasn't kept it.
    /// </summary>
    internal JArray Summon(Lot[] pool, int times, bool isSure)
    {
        Lot[] drawn = [.. Enumerable.Range(0, times).Select(_ => Draw(pool, static lot => lot.Weight))];
        if (isSure && !drawn.Any(static lot => lot.IsSpecial))
            drawn[^1] = Draw(Array.FindAll(pool, static lot => lot.IsSpecial), static lot => lot.Weight);
        foreach (var lot in drawn) Bag.Give(lot.Item, lot.Amount);
        return new(drawn.Select(static lot => new JArray { lot.Item, lot.Amount }));
    }
}
