/*
 * Declares the rows of game data that the rules for heroes read, nearly all of them plain values.
 * Only HeroRatingSuit and HeroTalent work something out: the stones a suit asks for, and whether a
 * talent is of use to a hero.
 */
namespace Realm.Modules;

/// <summary>What the rules of growing heroes need of the game data.</summary>
static class HeroRows
{
    /// <summary>
    /// A hero whose SoulStoneID is null can't be commented on: HeroJudgeActions refuses it as no
    /// such hero.
    /// </summary>
    public sealed record Hero(
        int ID, int InitRank, int? SoulStoneID, int? RatingsID, int?[] Skill_ID, int?[] Skill_UnlockRating, int?[] History_ID,
        int CareerID, float MEarnings);
    public sealed record HeroLevel(int Level, int Exp);
    public sealed record HeroRank(int Rank, int UpgradeGold, int TalentMaxLevel);
    public sealed record HeroRating(int Rating, int GoldCost);
    public sealed record Meridian(int Rank, int Level, int UpgradeStone);

    public sealed record Mantra(int ID, string? Buffs);
    public sealed record MantraLevel(int Level, int MantraExp, int BuffLevel, int GemCost);
    public sealed record SoulBadgeLevel(int Level, int Gold, int? ItemID_1, int? ItemAmount_1, int? ItemID_2, int? ItemAmount_2);

    /// <summary>
    /// The three arrays run side by side, index i of each describing one place, so the other two
    /// must be at least as long as SpiritStone_ID.
    /// </summary>
    public sealed record HeroRatingSuit(int ID, int Rating, int?[] SpiritStone_ID, int?[] SpiritStone_Amount, int?[] SpiritStone_Level)
    {
        /// <summary>
        /// Skips places without a stone and reads a missing amount or level as 0: IDs [5, null, 7],
        /// amounts [1, null, 2] and levels [null, null, 3] give (5, 1, 0) and (7, 2, 3).
        /// </summary>
        public (int Item, int Amount, int Level)[] Places =>
            [.. from i in Enumerable.Range(0, SpiritStone_ID.Length) where SpiritStone_ID[i] is not null
                select (SpiritStone_ID[i]!.Value, SpiritStone_Amount[i] ?? 0, SpiritStone_Level[i] ?? 0)];
    }

    public sealed record History(int ID, int ItemID, int ItemAmount);
    public sealed record VIP(int VipLevel, int SkillPointMax, float SpRestoreRate);

    public sealed record HeroSkill(int ID, int MaxLevel, string UpgradeGoldCost);
    public sealed record ExclusiveEquipment(int ID, int ExclusiveSkillID);
    public sealed record ExclusiveSkill(int SkillID, int ID, int MaxLevel, string UpgradeGoldCost);

    /// <summary>
    /// A null column means that the talent doesn't raise that value. Suits looks only at the four
    /// columns of the other side, and one filled column there is enough for false. With MEarnings
    /// above 0 those are the P columns, otherwise the M columns; a talent with all eight null suits
    /// every hero.
    /// </summary>
    public sealed record HeroTalent(
        int ID, string? PAttack, string? PCritical, string? PDeArmor, string? PVampirism,
        string? MAttack, string? MCritical, string? MDeArmor, string? MVampirism)
    {
        /// <summary>Whether it does anything for a hero: not if all that it raises belongs to the other sort of attack.</summary>
        public bool Suits(Hero hero) =>
            (hero.MEarnings > 0 ? PAttack ?? PCritical ?? PDeArmor ?? PVampirism : MAttack ?? MCritical ?? MDeArmor ?? MVampirism) is null;
    }

    public sealed record TalentLevel(int Rating, int Level, int Upgrade, int Total);

    public sealed record ComboSkill(int ID, int?[] Hero_ID);
    public sealed record ComboSkillLevel(int Level, int Exp, int Rating, int Rank);
}
