namespace GameClient;

/// <summary>The kinds of items, by the numbers that server and game data use. Some kinds have a class of the same name.</summary>
public enum ItemType
{
    None = 0,
    RMB = 100, Gold, Gem, ArenaCoin, ConquestCoin, GuildCoin, GloryCoin, Score, AltarExchangeTicket, MineCoin, ArtifactBreachMat, PrayCoin,
    PinnacleArenaCoin, Jade, Trumpet = 121,
    RewardPlayerExp = 201, RewardHero, RewardEquip, RewardStamina, RewardMonthCard, RewardExtremeCard, RewardVIPLevel, RewardVIPExp,
    RewardGuildExp, RewardStaminaCard, RewardArtifact, RewardGuildActivityExp, RewardGodOrderExp, Grail, SkyStone, RewardMount = 230,
    SweepTicket = 301, GoldTicket, IntensifyMat, ExpPotion, StaminaPotion, TalentLock, CashTicket, BossBuff, RatingStone, SkillPotion,
    ExchangeTicket, SoulStuff, RewardBox, ArtifactBreachTicket, RingTaskLock, ProtectSign, GuildTaskRefresh = 319, SoulBadge,
    PlayerHeadFrame, PlayerHeadTitleRob, PlayerHeadTitle, ExpTowerSweepTicket = 333,
    SoulStone = 401, CommonStone, SpiritStone = 501, EquipMat = 601, BreakItem, SoulBadgeBreakItem, EquipScroll = 610, StoryItem = 701,
    MultiChoiceRewardBox = 800,
    ThumbUpCard = 901, ThumbDownCard, PetEgg = 1000, PetExpPotion, PetStaPotion, PetQuality, PetQualityLimit, RewardAmulet, PetSkillLock,
    PetQualityLock, WashingPotion, PetEquip, QuickShoe = 1101, TreasureMap, ExpTowerTicket, DoubleExpCard,
}

/// <summary>The page of the bag on which an item lies.</summary>
public enum ItemClass { All = 0, Currency, Consumable, SoulStone, SpiritStone, Material, Reward, StoryItem, PetItem, Other = -1 }

/// <summary>The place for equipment under which the handbook lists an item.</summary>
public enum EquipmentType { All, Ring, Necklace, Hat, Clothes, Belt, Shoes }

/// <summary>Where an item comes from.</summary>
public enum ItemGetWay { None = 0, Campaign = 1, ArenaShop = 2, Altar = 4, Trial_1 = 5, Trial_2 = 6, Trial_3 = 7 }

public enum ItemFuseState { NeedSubItem, NoGold, CanBeFused }
