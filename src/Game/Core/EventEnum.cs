namespace GameClient;

/// <summary>
/// What can happen in the game. Scripts name these members and know their numbers, so new ones go to the end
/// and the spelling stays as it is.
/// </summary>
/// <remarks>
/// Behind a member stands what comes with it. There "hero" or "item" is its number in the game data, and a class an object of it.
/// With those that have no comment nothing comes. A dash marks those that nobody sends.
/// </remarks>
public enum EventEnum
{
    None,
    AllEvent, // listeners to it hear all: EventEnum, then what comes with that
    System_Login,
    System_Logout,
    System_ClientInited,
    System_WsClientConnected,
    System_WsClientClosed,
    System_PackOnRequest, // PackItem
    System_PackOnResponse, // PackItem
    System_EnterGame,
    System_OverDay,
    System_OverWeek,
    System_NewFuncUnlocked, // SystemFunc
    System_OrderPaied, // order
    System_ActivityPaied, // order, times
    System_UseRewardCode,
    System_ActivityInited,
    System_CarnivalInited,
    System_LimitHeroInited,
    System_RefreshSignIn,
    System_NightPackage,
    GameScene_Start, // GameMode, level
    GameScene_End, // GameMode, level, stars
    GameScene_Abort, // GameMode, level, 0
    GameScene_StartWave, // GameMode, level, wave, in the campaign also how often it was cleared
    GameScene_EndWave, // GameMode, level, wave, in the campaign also how often it was cleared
    GameScene_CreateMonsters, // GameMode, level, batch, Node[]
    GameScene_CalcDrop, // MapInfo, what drops
    GameScene_KillEnemy, // MapInfo, enemy, its reward
    UI_EnterMenu, // UIType
    UI_EnterDialog, // UIType
    UI_GameOver_Win, // GameMode, level, stars
    UI_GameOver_Fail, // GameMode, level, stars
    UI_TreasureOpen, // -
    UI_OpenTopRightButton, // TopRightButtonEffect
    UI_BackMain, // UIType
    Player_LevelUp, // old, now
    Player_AdvancedLevelUp, // old, now
    Player_ExpChange,
    Player_GetMonthCard,
    Player_GetExtremeCard,
    Player_VIPLevelUp, // old, now
    Player_ChangeName, // hasPaid; nothing when only the guild beside it changed
    Player_FullLevel, // -
    Player_ChangeAvatar, // avatar
    Player_ChangeFrame, // frame
    Player_ChangeTitle, // item
    Player_StaminaChange, // old, now
    Player_BuyStamina,
    Player_SignIn, // isPaid, isDoubled
    Week_SignIn, // isPaid, isDoubled
    Player_TitleRob, // TitleRobType, place
    Player_TitleRobed, // item, text
    Player_UseAlchemy, // times
    Player_GetStaminaCard,
    Game_Story_End, // -
    Game_Campaign_Start, // level, isSwept
    Game_Campaign_Win, // level, old stars, stars, isSwept, useGem
    Game_Campaign_Fail, // level
    Game_Campgign_ResetElite, // level
    Game_Chapter_Enter, // ChapterData
    Game_Trial_Start, // level, isSwept
    Game_Trial_Win, // level, old stars, stars, isSwept, useGem
    Game_Trial_Fail, // level
    Game_Arena_Start,
    Game_Arena_End, // isWon
    Game_Arena_BuyTicket,
    Game_Arena_ResetCD,
    Game_Arena_Surrender,
    Game_PinnacleArena_Start,
    Game_PinnacleArena_End, // isWon
    Game_PinnacleArena_BuyTicket,
    Game_PinnacleArena_ResetCD,
    Game_PinnacleArena_Surrender,
    Game_WorldBoss_Enter, // boss
    Game_WorldBoss_OnDamageChange, // BossInfo, damage
    Game_WorldBoss_OnRankingChange, // BossInfo, place
    Game_WorldBoss_OnLeaderChange, // BossInfo
    Game_WorldBoss_GemRevive, // BossInfo
    Game_WorldBoss_Update, // BossInfo
    Game_GuildBoss_OnDamageChange, // BossInfo, damage
    Game_GuildBoss_OnRankingChange, // BossInfo, place
    Game_GuildBoss_OnLeaderChange, // BossInfo
    Game_GuildBoss_GemRevive, // BossInfo
    Game_GuildBoss_Update, // BossInfo
    Game_Conquest_Start,
    Game_Conquest_End, // isWon
    Game_Conquest_ResetCD,
    Hero_GetNewHero, // hero
    Hero_UnlockHero, // hero
    Hero_UpgradeRank, // hero, old, now
    Hero_UpgradeRating, // hero, old, now
    Hero_UpgradeLevel, // hero, old, now
    Hero_UpgradeMeridianLevel, // -
    Hero_UpgradeSkill, // hero, place, old, now
    Hero_UpgradeTalent, // hero, place, old, now
    Hero_ResetTalent, // what was drawn, hero, hero
    Hero_GetSophia, // old, now
    Hero_BuyTalentLock, // old, now
    Hero_WearEquipment, // hero, place
    Hero_IntensifyEquipment, // equipment, place, old, now
    Hero_BuildEquipment, // equipment
    Hero_SkillPointChange, // old, now
    Hero_BuySkillPoint,
    Hero_CanUpgradeTalent, // hero
    Hero_UpgradeComboSkill, // old, now
    Hero_UnLockHistory, // hero, place
    Hero_UpgradeMantra, // hero, mantra, old, now
    Hero_UpgradeMantraBuff, // hero, buff, old, now
    Item_AmountChange, // item, old, now
    Item_SweepTicket_Use, // item, amount, level
    Item_ExpPotion_Use, // item, amount, hero
    Item_StaPotion_Use, // item, 1
    Item_MonthCardTicket_Use, // item, 1
    Item_Sell, // item, amount, gold
    Item_Fuse, // item
    Item_DevoteItem, // item, amount
    Item_DevoteGold, // -
    Shop_BuyItem, // shop, goods
    Shop_RefreshItem, // shop
    ActivityShop_BuyItem, // shop, goods
    ActivityShop_RefreshItem, // shop
    Altar_FreeCall, // altar, how many came
    Altar_Call_1, // altar, how many came
    Altar_Call_10, // altar, how many came
    Task_GetTaskReward, // task
    Task_GetDailyTaskReward, // task
    DailyTask_GetReward,
    WeeklyTask_GetReward,
    Activity_GetTaskReward, // activity, task, ActivityType except for those of this edition
    ImmortalTask_Start, // task
    ImmortalTask_GetTaskReward, // task, honour
    ImmortalTask_FinishNow, // task, honour
    ImmortalTask_GiveUp, // task
    GuildTask_Start, // task
    GuildTask_GetTaskReward, // task
    GuildTask_FinishNow, // task
    GuildTask_GiveUp, // task
    GuildTask_Refresh,
    GuildActivity_Guild,
    GuildActivity_Personal, // points
    GuildActivity_Refresh, // points, JObject
    RingTask_Start, // -
    RingTask_FinishNow,
    RingTask_GiveUp,
    RingTask_GetTaskReward,
    Guild, // -
    Task_Finish, // UIType
    Guild_OnInitInfo,
    Guild_OnRequest, // who asks
    Guild_OnAccept, // guild, name, who has accepted
    Guild_OnRefuse, // guild, name, who has refused
    Guild_OnMemberAccept, // player, who has accepted
    Guild_OnMemberEnter, // player
    Guild_OnMemberLeave, // player, name
    Guild_OnKickout, // guild, name, by whom
    Guild_OnMemberKickout, // player, name, by whom
    Guild_OnMasterChange, // new master, name, old master, name
    Guild_OnDutyChange, // player, name, old GuildDuty, GuildDuty, by whom
    Guild_Pray, // kind of prayer
    Guild_GetDailyReward,
    Guild_OnApplyMaster, // old master, name, new master, name
    Game_AcrossFight_Start,
    Game_AcrossFight_End, // isWon
    Game_AcrossFight_Surrender, // -
    Chat_OnPublicMsg, // ChatMsg; nothing when old ones were fetched
    Chat_OnGuildMsg, // ChatMsg; nothing when old ones were fetched
    Chat_OnPrivateMsg, // ChatMsg, PrivateChatSession
    BroadCast_OnMsg, // BroadCastMsg
    Chat_OnWorldBossMsg, // BossRoomNews
    Chat_SendMsg, // channel, text
    Chat_OnCrossServerMsg, // ChatMsg; nothing when old ones were fetched
    Friend_OnRequest, // FriendRequest
    Friend_OnNewFriend, // FriendInfo
    Friend_OnDelete, // FriendInfo
    Friend_OnReceiveSta, // FriendInfo, stamina
    Friend_OnSendStamina,
    Friend_OnReceiveGift, // FriendInfo, FriendGiftInfo
    Friend_OnGiftGet, // FriendInfo
    Friend_SendGift, // FriendInfo, item, amount
    Frine_OnRemoveBlackList, // player
    CG_ShowStoryDialog, // story
    CG_END,
    TutorialLevel_END,
    CG_SkipCameraShow,
    CG_SkipTutorial,
    Achieve_Worship,
    Achieve_ChangeName,
    MoneyTree_DropCoin, // -
    MoneyTree_PrayStatus, // -
    MoneyTree_GetMoney, // gold
    MoneyTree_Shake, // times, MoneyTreeLogType
    MoneyTree_Pray,
    MoneyTree_StopDropCoin, // -
    MoneyTree_Reset,
    MoneyTree_LevelUp, // -
    Glory_GloryStart,
    Glory_GloryEnd, // isWon
    Glory_BuyTicket,
    Game_Mine_Start,
    Game_Mine_End, // isWon, (int)MineOperationType
    Task_CompleteMainTask, // true, rewards, task
    Task_Talk,
    Task_Collection,
    Ring_Task_Collection,
    Task_CampaignTalk,
    Task_EndTalk,
    Task_Campaign, // level, stars
    Task_WearEquip,
    Task_AltarCall,
    Task_BuildEquip,
    Task_BreakupEquip, // List<EquipInfo>
    Task_SkillLevelup,
    Task_ChallengeArena,
    Task_SetArenaTeam,
    Task_UseMoneyTree,
    Task_SpiritUp,
    Task_ChallengeSupply,
    Task_ChallengeEquipment,
    Task_EquipIntensify,
    Task_MeridianUp,
    Task_MeridianRank,
    Task_JoinCreateGuild,
    Task_ChallengeConquest,
    Task_ChallengeWorldBoss,
    Task_ChallengeGlory,
    Task_BattleFail,
    Task_UnLockHero,
    Buff_Update,
    Artifact_Add, // artifact, place
    Artifact_Intensify, // artifact, place, old, now
    Artifact_Breach, // artifact, place, isBreached, level
    Artifact_ResetSkill, // artifact, place, locked ones
    Artifact_SetMain, // artifact, place
    Artifact_ExchangeSkill, // artifact, place, skill kept, skill discarded
    Artifact_SyncInfo, // artifact, place
    RingTask_RefreshInfo, // RingTaskState
    RingTask_CompleteTask, // its row, rewards
    RingTask_Talk,
    RingTask_Campaign, // -
    ArtifactInheritSelectItemEvent, // -
    Login_Visitor,
    Login_BindCard,
    AllVIP,
    GodOrderRefresh,
    AutoPlay_RingTask,
    Judge_Send,
    UpdatePosition, // JObject
    Pet_EnergyChange, // old, now
    Pet_ChangeName,
    Dialog_CloseGetPetBoard,
    Pet_Washing,
    Pet_SaveWashing,
    PlayerMoving, // avatar
    AutoPathingEnable, // isOn
    SceneChanged, // (int)PortalEnum
    ManualMoving, // isManual
    BoxEventBeforeStart, // seconds left
    BoxEventProcessing, // seconds left
    BoxEventStart,
    BoxEventEnd,
    OpenBox,
    UnLockAnimEnd, // 1
    Play_ExpTower,
    UnlockTimeLimitedGift,
    TimeToShowRankDialog,
    SetScriptValue, // the script's class
    AccountRegistration,
    PaySuccess,
    Achieve_Completed, // AchieveTaskInfo
    Task_MainTaskMet, // its row
    DigTreasure,
    ExpTower_Unlock, // floor
    Guild_OnChange,
    Game_GuildBoss_Start,
    Mail_OnNewMail,
    GameCenter_Record,
    System_Synced,
    UI_EnterFeature, // its name in the table "SystemFunc"
}
