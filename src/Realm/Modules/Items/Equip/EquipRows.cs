/*
 * Declares the rows of game data that making, growing and breaking up equipment read.
 */
namespace Realm.Modules;

/// <summary>What the rules for equipment need of the game data.</summary>
static class EquipRows
{
    public sealed record Equip(int ID, int Type, int Career, int HeroLevel, int RatingStone, int? GoldCost, Goods[] SubItem);
    public sealed record EquipType(int ID, int EqIndex, float Defuse);
    public sealed record EquipRating(int Rating, int RankUpdate, float Defuse, bool LockUpgrade);
    public sealed record EquipAttr(int ID, int Rating);
    /// <summary>
    /// Rank is the quality, matched with a piece's Rating; Level is the step that the row
    /// describes.
    /// </summary>
    public sealed record Intensify(int Rank, int Level, int Exp, int BreakJade);
    public sealed record Hero(int ID, int CareerID);
}
