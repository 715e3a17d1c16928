/*
 * Carries news of changes to heroes as small immutable records, one type for each kind of change,
 * which the Tells attribute binds to members of EventEnum. Heroes are given by number, so whoever
 * hears one must look the hero up. Growth is told as Old before Now; both are int, so swapped
 * arguments would compile unnoticed.
 */
namespace GameClient;

[Tells(EventEnum.Hero_GetNewHero)]
public sealed record HeroCame(int Hero) : Happening;

/// <summary>It can be summoned now, or just was.</summary>
[Tells(EventEnum.Hero_UnlockHero)]
public sealed record HeroUnlocked(int Hero) : Happening;

/// <summary>
/// One record serves three events and has no field that says which, so Old and Now alone don't tell
/// a level from a rank or a rating.
/// </summary>
[Tells(EventEnum.Hero_UpgradeLevel, EventEnum.Hero_UpgradeRank, EventEnum.Hero_UpgradeRating)]
public sealed record HeroGrew(int Hero, int Old, int Now) : Happening;

[Tells(EventEnum.Hero_UpgradeSkill)]
public sealed record SkillRaised(int Hero, int Place, int Old, int Now) : Happening;

[Tells(EventEnum.Hero_UpgradeComboSkill)]
public sealed record ComboSkillRaised(int Old, int Now) : Happening;

[Tells(EventEnum.Hero_SkillPointChange)]
public sealed record SkillPointsChanged(int Old, int Now) : Happening;

[Tells(EventEnum.Hero_UpgradeTalent)]
public sealed record TalentRaised(int Hero, int Place, int Old, int Now) : Happening;

[Tells(EventEnum.Hero_CanUpgradeTalent)]
public sealed record TalentAffordable(int Hero) : Happening;

/// <summary>Scripts have always heard the hero twice.</summary>
[Tells(EventEnum.Hero_ResetTalent)]
public sealed record TalentsDrawn(List<TalentInfo> Drawn, int Hero, int SameHero) : Happening;

[Tells(EventEnum.Hero_GetSophia)]
public sealed record SoulMaterialBought(int Old, int Now) : Happening;

[Tells(EventEnum.Hero_BuyTalentLock)]
public sealed record TalentLocksBought(int Old, int Now) : Happening;

[Tells(EventEnum.Hero_UnLockHistory)]
public sealed record HistoryUnlocked(int Hero, int Place) : Happening;

[Tells(EventEnum.Item_ExpPotion_Use)]
public sealed record ExpPotionUsed(int Item, int Amount, int Hero) : Happening;
