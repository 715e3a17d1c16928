/*
 * Names the kinds of entries a list can be filled with. A list turns its value into text with
 * ToString and looks up the layout of exactly that name, so each name is data as well as code. The
 * numbers are implicit and count up from None at 0, so they depend on the order of the names.
 * Rename an entry only together with its layout, and add new ones at the end.
 */
namespace GameUI;

/// <summary>
/// The entries that lists are made of; each is a layout of that name below content/ui/Item, but for some that only keep their number.
/// </summary>
public enum ListItemName
{
    /// <summary>
    /// None is 0 and thus what an unset field holds; the list's Init logs an error and stops on it.
    /// DropItemIcon is 1 and EnemyItemIcon 2: a name put between them would make EnemyItemIcon 3
    /// and move every later one up, so that a number kept from before would mean another entry.
    /// </summary>
    None, DropItemIcon, EnemyItemIcon, GuildRaidsItem, FightFlyHeroIcon, HeroIconItem, HeroInfoItem, PackageItem, SectionItem,
    TrialsLevelItem, UserMercenaryItem, SplitLine, HeadIconItem, HeroLvUpItem, StoreItem, ServerSectionItem, FightHeroItem, ArenaLogItem,
    AlchemyItem, SweepIconItem, SweepItem, ArenaRankingItem, SignInItem, AltarGoodsItem, TaskListItem, MailListItem, CommonItemIcon,
    CommonCoinIcon, DiamondItem, MeleePVPHeroListItem, MeleePVPTeamListItem, GuildInfoListItem, GuildMemberItem, GuildApplyRecordItem,
    GuildMemberManageItem, AnnouncementItem, VictoryGoodsItem, MeleePVPPhraseListItem, MeleePVPRoomChatListItem, MeleePVPListItem,
    /// <summary>
    /// CommonItemListItem and the earlier CommonItemIcon are separate entries, each looked up by
    /// its own name. Two names mustn't share a number, since ToString could then give either of
    /// them.
    /// </summary>
    MeleePVPFightListItem, VIPInfoItem, MeleePVPLogItem, CommonItemListItem, EnchantHeroItem, EnchantListItem, MeleePVPRankingItem,
    GuildRankingItem, ChatItem, ValueUpTipItem, SellGoldItem, RewardListItem, CommonRewardItem, ChatPlayerItem, ChatPersonalItem,
    GuideListItem, WorldBossHeroListItem, WorldBossRankItem, FriendListItem, FriendRequestListItem, FriendFindListItem, WorldBossBuffItem,
    GuildLogItem, AnnouncementTaskItem, AnnounceIconItem, WorldBossTeamListItem, DamageLeftItem, DamageRightItem, PlayerRankingItem,
    /// <summary>
    /// The spelling counts letter by letter, as in AdventureLevelItemRpeat: if no layout has the
    /// text, MakeRow logs an error and returns false.
    /// </summary>
    ArenaEnemyItem, AltarIconItem, ChatButtonItem, AdventureLevelItemOnce, AdventureLevelItemRpeat, ExchangeTaskItem,
    SoulStonePowderListItem, DamageRankingItem, MallPackageItem, PackageInfoItem, NewServerActivityItem, MallBroadcastItem,
    LimitHeroRankRewardItem, LimitHeroScoreRankItem, GameNoticeItem, AchieveTaskListItem, AchieveHonorItem, BookItem, EquipItem,
    SynthesisItem, EquipTagItem, EquipDataItem, MoneyTreeReportItem, MailRewardItem, MeridianLineItem, MeridianPointItem, AddExpItem,
    EquipInfoListItem, GloryLogItem, GloryItem, GloryRankingItem, HeroDestinyItem, SoulStoneItem, MainTaskRewardItem,
    EquipInfoRecommListItem, QuestionHelperItem, QuestionHelperDirItem, ActivityShopTitleItem, ActivityShopItem, BuffIconItem, ServerItem,
    GiftPackageItem, GetGiftItem, SendGiftItem, FriendLogItem, NoticeItem, ImmortalTaskItem, MineLogItem, GuildAcrossInfoItem,
    GuildAcrossInfoSimpleItem, GuildAcrossPlayerInfoItem, GuildAcrossPlayerInfoShortItem, GuildAcrossJoinPlayerItem,
    GuildAcrossFightLogItem, ArtifactBoardEatItem, ArtifactBoardSelectItem, SendArtifactItem, ArtifactRankingItem, DiscardedTalentListItem,
    ArtifactChangeSkillItem, ArtifactInheritSelectItem, GuildTaskItem, GuildActivityTaskListItem, BadgeBaseAttributeItem,
    BadgeExtraAttributeItem, BadgeUpgradeAttributeItem, PinnacleArenaEnemyItem, PinnacleArenaHeroItem, PinnacleArenaBattleDetailItem,
    PinnacleArenaLogItem, PinnacleArenaTeamInfoItem, PinnacleArenaFlyHeroIcon, PinnacleArenaRankingItem, PinnacleArenaResultListItem,
    MultiChoiceRewardBoxListItem, GuildIconItem, HeadFrameItem, HeadTitleItem, GodOrderRewardListItem, GodOrderCommonRewardListItem,
    GodOrderTaskListItem, BlackFriendListItem, LevelDiscountListItem, HeroCommentItem, HeroCommentReplyItem, LearnSkillItem, PetSelectItem,
    PetIconItem, PetSkillIconItem, WashingSkillIconItem, PetMapIconItem, AmuletBagItem, AmuletIconItem, GetPlaceListItem, NpcChartButton,
    MapFindItem, FindBackListItem, PetRankingItem, ExpTowerRewardItem, ExpTowerRewardGetItem, NewMainTaskRewardItem, ExclusiveListItem,
    /// <summary>
    /// A name needs no particular ending, as Attr shows, for nothing is added to it or cut off
    /// before the lookup.
    /// </summary>
    Attr, BoxRewardItem, AdvancedLevelRankingItem, MountItem, MountsHandbookItem, DungeonChapterItem, DungeonItem, UserQuestionItem,
    EquipGoItem, GameCenterRankingItem, TopItemButton, RatingStoneItem, ExpTowerPlatform,
    /// <summary>
    /// Names added after these leave all the numbers above as they are.
    /// </summary>
    NormalTaskListItem, RecommendListItem, KnownAccountItem, NamedRewardItem,
}
