namespace Realm.Modules;

/// <summary>What the rules of growing heroes need of the game data.</summary>
static class HeroRows
{
    public sealed record Hero(int ID, int InitRank, int? SoulStoneID, int? RatingsID, int?[] Skill_ID, int?[] Skill_UnlockRating, int?[] History_ID);
    public sealed record HeroLevel(int Level, int Exp);
    public sealed record HeroRank(int Rank, int UpgradeGold, int TalentMaxLevel);
    public sealed record HeroRating(int Rating, int GoldCost);
    public sealed record HeroRatingSuit(int ID, int Rating, int?[] SpiritStone_ID);
    public sealed record Meridian(int Rank, int Level, int UpgradeStone);
    public sealed record History(int ID, int ItemID, int ItemAmount);
    public sealed record VIP(int VipLevel, int SkillPointMax, float SpRestoreRate);

    public sealed record HeroSkill(int ID, int MaxLevel, string UpgradeGoldCost);
    public sealed record ExclusiveEquipment(int ID, int ExclusiveSkillID);
    public sealed record ExclusiveSkill(int SkillID, int ID, int MaxLevel, string UpgradeGoldCost);

    public sealed record HeroTalent(int ID);
    public sealed record TalentLevel(int Rating, int Level, int Upgrade, int Total);

    public sealed record ComboSkill(int ID, int?[] Hero_ID);
    public sealed record ComboSkillLevel(int Level, int Exp, int Rating, int Rank);
}
