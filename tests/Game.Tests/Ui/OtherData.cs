/*
 * Maps screen classes to actions that open them with data picked from the running client or built
 * on the spot. The groups below are joined into Openings once, when the class is first used, but
 * their actions read the client only when they are invoked, so a signed-in client is needed then
 * and not earlier. Joining throws if a class stands in two groups, whereas a class listed twice
 * within one group silently keeps its later action. The small properties and WithRival supply
 * subjects that several actions share.
 */
using Game.Tests.Features;
using Game.Tests.Hero;

namespace Game.Tests.Ui;

/// <summary>
/// Opens each screen that takes data with others than its <see cref="SampleOfAttribute"/>: fewer, shorter, of another kind. The sample has
/// been shown before, so what it has brought about is there.
/// </summary>
static class OtherData
{
    /// <summary>By the screen's class.</summary>
    public static IReadOnlyDictionary<Type, Action> Openings { get; } =
        new Dictionary<Type, Action>([.. OfHeroes, .. OfGoods, .. OfPets, .. OfPlayers, .. OfPlay, .. OfTips]);

    /// <summary>
    /// The last of the player's heroes, looked up again at each use. An action that names it
    /// several times gets the same hero only while the list stays as it is. The player needs at
    /// least one hero, or the index throws; with exactly one, this is also the hero at index 0 that
    /// the mantra entries take.
    /// </summary>
    static HeroInfo Other => Client.Me.GetMyHeros()[^1];

    /// <summary>
    /// Reading this changes the hero: each read loads the exclusive equipment at level 1 over
    /// whatever the hero had. Both dialogs that use it thus start from the same level, whichever is
    /// opened first, and a later screen that shows this hero finds the equipment on it.
    /// </summary>
    static ExclusiveEquipInfo OthersWeapon
    {
        get
        {
            // The equipment is looked up by the hero's data ID, so it belongs to this hero. The
            // exclamation mark only quiets the compiler: for a hero without such equipment the
            // lookup gives null, and reading its ID throws here, before a dialog is opened.
            Other.LoadExclusiveEquip(new JObject { ["ID"] = Client.Exclusive.FindDataByHeroID(Other.Data.ID)!.ID, ["Level"] = 1 });
            // Available only because of the load just above.
            return Other.ExclusiveEquipInfo!;
        }
    }

    /// <summary>
    /// Most entries show the last hero, while the mantra dialogs take the first, whose third mantra
    /// must exist. Fixed indices set what the hero must have: Talents[1] and SpiritStones[1] need
    /// two entries each, Skills[0] one. Some entries go to the edge on purpose: no artifacts at all
    /// for ArtifactInheritDialog, an empty list for ResetTalentNoticeDialog, and the same rating
    /// before and after for RatingUpDialog. HeroCommentReplyDialog relies on comments that are
    /// already loaded, and takes the last of them.
    /// </summary>
    static Dictionary<Type, Action> OfHeroes => new()
    {
        [typeof(ArtifactDetailsDialog)] = static () => ArtifactDetailsDialog.Show(Client.Artifact.GetInfo(1002, 1)!),
        [typeof(ArtifactInheritConfirmDialog)] = static () =>
            ArtifactInheritConfirmDialog.Show(Client.Artifact.GetInfo(1002, 1)!, Client.Artifact.GetInfo(1003, 1)!, static () => { }),
        [typeof(ArtifactInheritDialog)] = static () => ArtifactInheritDialog.Show(null, null),
        [typeof(ArtifactInheritSelectDialog)] = static () =>
            ArtifactInheritSelectDialog.Show(null, Client.Artifact.GetInfo(1002, 1), static _ => { }),
        [typeof(ArtifactResultDialog)] = static () => ArtifactResultDialog.Show(Client.Artifact.GetInfo(1002, 1)!, null),
        [typeof(ComboSkillLvUpDialog)] = static () => ComboSkillLvUpDialog.Show(Client.Me.GetComboSkills(8001)[0]),
        [typeof(DiscardedTalentDialog)] = static () => DiscardedTalentDialog.Show(Other),
        [typeof(HeroAttrDetailDialog)] = static () => HeroAttrDetailDialog.Show(Other),
        [typeof(HeroCommentDialog)] = static () => HeroCommentDialog.Show(Other),
        [typeof(HeroDestinyDialog)] = static () => HeroDestinyDialog.Show(Other.Data),
        [typeof(HeroHistoryInfoDialog)] = static () => HeroHistoryInfoDialog.Show(Other, new(Other, false, 3)),
        [typeof(HeroInfoDetailsDialog)] = static () => HeroInfoDetailsDialog.Show(Other),
        [typeof(HeroInfoTipDialog)] = static () => HeroInfoTipDialog.Show(new(Other), UI.Dialog.Node),
        [typeof(MantraDialog)] = static () => MantraDialog.Show(Client.Me.GetMyHeros()[0]),
        [typeof(MantraLvUpDialog)] = static () => MantraLvUpDialog.Show(Client.Me.GetMyHeros()[0].Mantras[2]),
        [typeof(RankUpDialog)] = static () => RankUpDialog.Show(Other, Other.Rank.DumpState(true), Other.Rank.DumpState(false)),
        [typeof(RatingUpDialog)] = static () => RatingUpDialog.Show(Other, Other.Rating.DumpState(), Other.Rating.DumpState()),
        [typeof(ResetHeroTalentNoticeDialog)] = static () =>
            ResetHeroTalentNoticeDialog.Show(Other.Talents[..1], 5, static () => { }),
        [typeof(ResetTalentNoticeDialog)] = static () => ResetTalentNoticeDialog.Show([]),
        [typeof(SelectTalentQualityDialog)] = static () => SelectTalentQualityDialog.Show(1, static (_, _) => { }),
        [typeof(SkillInfoTipDialog)] = static () => SkillInfoTipDialog.Show(Other.Skills[0], UI.Dialog.Node),
        [typeof(SpiritEquiptDialog)] = static () => SpiritEquiptDialog.Show(Other.SpiritStones[1]),
        [typeof(TalentInfoTipDialog)] = static () => TalentInfoTipDialog.Show(Other.Talents[1], UI.Dialog.Node),
        [typeof(TalentRecycleDialog)] = static () => TalentRecycleDialog.Show(ArtifactInfo.SKILL_CACHE_SIZE),
        [typeof(ExchangeTalentNoticeDialog)] = static () => ExchangeTalentNoticeDialog.Show(new HeroSamples.TwoHeroes(), 1, 0),
        [typeof(ExclusiveEquipUpgradeDialog)] = static () => ExclusiveEquipUpgradeDialog.Show(OthersWeapon),
        [typeof(ExclusiveForgeDialog)] = static () => ExclusiveForgeDialog.Show(Client.Exclusive.FindDataByHeroID(Other.Data.ID)!.ID),
        [typeof(ExclusiveUpperDialog)] = static () => ExclusiveUpperDialog.Show(OthersWeapon),
        [typeof(HeroCommentReplyDialog)] = static () => HeroCommentReplyDialog.Show(Client.HeroComment.Comments![^1]),
    };

    /// <summary>
    /// Item and equipment numbers must exist in the client's tables, since a lookup that finds
    /// nothing is passed on or used as null. Reward lists hold a single entry, five of item 10100,
    /// so a layout made for several has to cope with one; ExplodeTipDialog gets none. Equipment
    /// appears as a preview at 1 or 2, except in ExplodeDialog, which takes the first entry found
    /// for 100414 and so needs one to be there. The box for UseMultiChoiceRewardBoxDialog is
    /// whichever comes first, so it names no number.
    /// </summary>
    static Dictionary<Type, Action> OfGoods => new()
    {
        [typeof(AddMeridianChipDialog)] = static () => AddMeridianChipDialog.Show(Client.Item[60101]!, 1, static _ => { }),
        [typeof(AdvancedLevelupGetRewardDialog)] = static () => AdvancedLevelupGetRewardDialog.Show([new(10100, 5)]),
        [typeof(BuyItemDialog)] = static () => BuyItemDialog.Show(new(ModHeroComment.CardFor(PraiseEnum.Disagree), 3), null),
        [typeof(ChooseRatingStoneDialog)] = static () => ChooseRatingStoneDialog.Show(Client.Equip[100004]!, static _ => { }),
        [typeof(ChooseRatingStoneTwoDialog)] = static () => ChooseRatingStoneTwoDialog.Show(Client.Equip[100004]!, static _ => { }),
        [typeof(EquipInfoTipDialog)] = static () => EquipInfoTipDialog.Show(Client.Equip[100004]!.Preview(2), UI.Dialog.Node),
        [typeof(EquipmentDialog)] = static () => EquipmentDialog.Show(true, Client.Item[1004144]!),
        [typeof(EquipRatingUpDialog)] = static () => EquipRatingUpDialog.Show(Client.Equip[100004]!.Preview(2)),
        [typeof(EquipUpgradeDialog)] = static () => EquipUpgradeDialog.Show(Client.Equip[100004]!.Preview(2)),
        [typeof(ExplodeDialog)] = static () =>
            ExplodeDialog.Show(Client.Equip.GetInfo(100414)[0]),
        [typeof(ExplodeTipDialog)] = static () => ExplodeTipDialog.Show([]),
        [typeof(GetEquipDialog)] = static () => GetEquipDialog.Show(Client.Equip[100004]!.Preview(1)),
        [typeof(GetItemDialog)] = static () => GetItemDialog.ShowInPassing("奖励", [new(10100, 5)], GetItemDialog.strContentTips[1]),
        [typeof(GetItemPreviewDialog)] = static () => GetItemPreviewDialog.Show("奖励", [new(10100, 5)]),
        [typeof(GetPlaceDialog)] = static () => GetPlaceDialog.Show(Client.Item[60101]!),
        [typeof(ItemInfoTipDialog)] = static () => ItemInfoTipDialog.Show(Client.Item[60101]!, UI.Dialog.Node),
        [typeof(SellDialog)] = static () => SellDialog.Show(Client.Item[60115]!),
        [typeof(SellGoldItemDialog)] = static () => SellGoldItemDialog.Show([new(Client.Item[60115]!, 1)]),
        [typeof(TaskGetRewardDialog)] = static () => TaskGetRewardDialog.Show([new(10100, 5)]),
        [typeof(TaskRewardListDialog)] = static () => TaskRewardListDialog.Show("奖励", [new(10100, 5)]),
        [typeof(UseMultiChoiceRewardBoxDialog)] = static () =>
            UseMultiChoiceRewardBoxDialog.Show(Client.Item[Client.Item.MultiChoiceRewardBoxes.Keys.First()]!),
        [typeof(UsePackageItemDialog)] = static () => UsePackageItemDialog.Show(Client.Item[30302]!, 1),
    };

    /// <summary>
    /// Found by its data ID and not by its place in the list, so further pets don't change which
    /// one is shown. The player must own such a pet, otherwise the dialogs receive null.
    /// </summary>
    static PetInfo Tiger => Client.Pet.GetPetList().Find(static pet => pet.Data.ID == Kennel.Tiger)!;

    /// <summary>
    /// The pet dialogs share the tiger, and the three amulet dialogs share the first amulet, so at
    /// least one amulet and one piece of pet equipment must be there. PetSkillInfoDialog takes the
    /// tiger's last skill, which fails if it has none. AlertDialog is given null for both of its
    /// last arguments, so it must open without them.
    /// </summary>
    static Dictionary<Type, Action> OfPets => new()
    {
        [typeof(AlertDialog)] = static () => AlertDialog.Show("是否出发？", AlertDialog.DialogType.Normal, null, null),
        [typeof(CulturePetBoard)] = static () => CulturePetBoard.Show(isFeed: false),
        [typeof(FreePetDialog)] = static () => FreePetDialog.Show(Tiger),
        [typeof(MountsDecomposeDialog)] = static () => MountsDecomposeDialog.Show(10100, 5),
        [typeof(PetAmuletDetailDialog)] = static () => PetAmuletDetailDialog.Show(Client.Pet.GetAmuletInfos()[0]),
        [typeof(PetAmuletDetailOnlyDialog)] = static () => PetAmuletDetailOnlyDialog.Show(Client.Pet.GetAmuletInfos()[0]),
        [typeof(PetDetailDialog)] = static () => PetDetailDialog.Show(Tiger),
        [typeof(PetEquipDetailDialog)] = static () => PetEquipDetailDialog.Show(Client.Pet.PetEquipInfos.Values.First()),
        [typeof(PetLearnSkillBoard)] = static () => PetLearnSkillBoard.Show(Tiger),
        [typeof(PetRenameDialog)] = static () => PetRenameDialog.Show(Tiger),
        [typeof(PetSkillInfoDialog)] = static () => PetSkillInfoDialog.Show(Tiger.Skills[^1].Data),
        [typeof(PetAmuletedDetailDialog)] = static () => PetAmuletedDetailDialog.Show(Client.Pet.GetAmuletInfos()[0]),
    };

    /// <summary>
    /// The last of the three that are asked for, at index 2.
    /// </summary>
    static PlayerInfo Stranger => Company.Some(3)[2];

    /// <summary>
    /// Fetches a rival from the realm, turns the entry into the type the dialog wants and passes it
    /// to the dialog's Show. The dialog opens from the reply's callback, so whoever invokes such an
    /// action must let replies arrive before looking for the screen. A refused request fails the
    /// test through Assert.True. Index 4 is the fifth entry, so the first part of the reply must
    /// hold at least five. T needs a parameterless constructor and must derive from RivalInfo.
    /// </summary>
    static void WithRival<T>(Action<T> show) where T : RivalInfo, new() =>
        Client.DataPack.Ask("Neighbor", "Rivals", [5], Assert.True, reply => show(RivalInfo.From<T>(reply[0][4])));

    /// <summary>
    /// Rankings and logs are opened with empty lists, PinnacleArenaPrepareBoard with null and
    /// GuildInfoTipDialog with a guild that has nothing set. The others lean on loaded data:
    /// friends, enemies and comments must be there, the guild needs two members and three available
    /// icons, and First throws unless some mine is free. The three entries that use WithRival open
    /// only with the reply, unlike their neighbours.
    /// </summary>
    static Dictionary<Type, Action> OfPlayers => new()
    {
        [typeof(ChatPlayerInfoDialog)] = static () => ChatPlayerInfoDialog.Show(Stranger),
        [typeof(CommonRankingBoard)] = static () => CommonRankingBoard.Show("排名", ListItemName.PlayerRankingItem, []),
        [typeof(DamageRankingPlayerInfoDialog)] = static () => DamageRankingPlayerInfoDialog.Show(RankingSamples.Damages()[5]),
        [typeof(FriendLogDialog)] = static () => FriendLogDialog.Show([]),
        [typeof(GuildAcrossInfoDialog)] = static () =>
            GuildAcrossInfoDialog.Show(new(new() { ["ID"] = "1102", ["Name"] = "灯", ["IconID"] = 598, ["ZoneID"] = 1 })),
        [typeof(GuildChangePostDialog)] = static () => GuildChangePostDialog.Show(Client.Me.Guild!.GetMemberList()[1]),
        [typeof(GuildIconDialog)] = static () => GuildIconDialog.Show(Client.Guild.GetAvailableIcons()[..3], 0, static _ => { }, "选择"),
        [typeof(GuildLogDialog)] = static () => GuildLogDialog.Show([]),
        [typeof(HeadIconDialog)] = static () => HeadIconDialog.Show("称号"),
        [typeof(MineInfoDialog)] = static () => MineInfoDialog.Show(Digs.Field().First(static mine => !mine.IsOccupied)),
        [typeof(MineLogDialog)] = static () => MineLogDialog.Show([]),
        [typeof(PinnacleArenaPrepareBoard)] = static () => PinnacleArenaPrepareBoard.Show(null),
        [typeof(PinnacleArenaTeamInfoDialog)] = static () => PinnacleArenaTeamInfoDialog.Show(Client.PinnacleArena.EnemyPlayers![^1]),
        [typeof(PraiseCardTipDialog)] = static () => PraiseCardTipDialog.Show(PraiseEnum.Disagree, Client.HeroComment.Comments![0]),
        [typeof(WorldBossTeamBoard)] = static () => WorldBossTeamBoard.Show(new KeptGloryTeam()),
        [typeof(GetGiftDialog)] = static () => GetGiftDialog.Show(Client.Friend.FriendList.Values.Last()),
        [typeof(GuildAcrossFightEnemyDialog)] = static () => WithRival<GuildAcrossPlayerInfo>(GuildAcrossFightEnemyDialog.Show),
        [typeof(GuildAcrossPlayerInfoDialog)] = static () => WithRival<GuildAcrossPlayerInfo>(GuildAcrossPlayerInfoDialog.Show),
        [typeof(GuildInfoTipDialog)] = static () => GuildInfoTipDialog.Show(new()),
        [typeof(SendGiftDialog)] = static () => SendGiftDialog.Show(Client.Friend.FriendList.Values.Last()),
        [typeof(TeamInfoDialog)] = static () => WithRival<GameClient.ArenaEnemy>(TeamInfoDialog.Show),
    };

    /// <summary>
    /// Where a dialog takes a callback, it gets an empty one or null, so these actions show the
    /// screen without anything following from it. TeamUpDialog goes from level 2 to 3, and
    /// LimitHeroCallItemDialog gets two items although its call type is Call10. In SweepDialog's
    /// data the inner braces add to a Rewards list that the new object must already have created;
    /// only the gold of that one reward is set. SignInList must have been loaded, with at least two
    /// entries.
    /// </summary>
    static Dictionary<Type, Action> OfPlay => new()
    {
        [typeof(AdventureLevelBoard)] = static () => AdventureLevelBoard.Show(Client.Campaign.GetChapter(1)!, false, false),
        [typeof(AltarItemListDialog)] = static () => AltarItemListDialog.Show(Client.Altar[2]!),
        [typeof(CoinOrGemDialog)] = static () => CoinOrGemDialog.Show(5, static () => { }, static () => { }),
        [typeof(ExpTowerBuyTicketDialog)] = static () => ExpTowerBuyTicketDialog.Show(new(10100, 5), null),
        [typeof(ExpTowerEnterDialog)] = static () => ExpTowerEnterDialog.Show(0, null),
        [typeof(ExpTowerUnlockDialog)] = static () => ExpTowerUnlockDialog.Show(2),
        [typeof(GiftPackageInfoDialog)] = static () => GiftPackageInfoDialog.Show(Client.Activity[14]!.GetTaskInfo(1)!),
        [typeof(MainTaskDetailDialog)] = static () => MainTaskDetailDialog.Show(Client.MainTask["1-1"]!, static () => { }),
        [typeof(MallPackageInfoDialog)] = static () => MallPackageInfoDialog.Show(Client.Mall.MallPackage.PackageInfos.First()),
        [typeof(MapBoard)] = static () => MapBoard.Show(true),
        [typeof(MapGetRewardDialog)] = static () => MapGetRewardDialog.Show(null, 1),
        [typeof(NextSystemFuncTipDialog)] = static () => NextSystemFuncTipDialog.Show(Client.FuncMgr.GetFunc("Pet")!),
        [typeof(NpcDialog)] = static () => NpcDialog.Show(Client.Scene.Npcs.Values.Last(), NpcDialog.NpcType.Other),
        [typeof(PlayerInfoHelpDialog)] = static () => PlayerInfoHelpDialog.Show("飞升", "灯"),
        [typeof(SendAllDialog)] = static () => SendAllDialog.Show([new(Client.GuildTask.GetFixedTaskList()[0], [Other])], static () => { }),
        [typeof(SignInGetDialog)] = static () => SignInGetDialog.Show(Client.SignIn.SignInList![1], new(10100, 5), null),
        [typeof(SignInItemDialog)] = static () => SignInItemDialog.Show(Client.SignIn.SignInList![1]),
        [typeof(StoreBuyEquipDialog)] = static () => StoreBuyEquipDialog.Show(ShopSamples.Entry(1, 6, 1001012)),
        [typeof(StoreBuyDialog)] = static () => StoreBuyDialog.Show(ShopSamples.Entry(1, 6, 1002013)),
        [typeof(TrialsLevelDialog)] = static () => TrialsLevelDialog.Show(Client.Trial.GetAllChapters(TrialType.Equipment)[0]),
        [typeof(TrialsMapInfoDialog)] = static () => TrialsMapInfoDialog.Show(Client.Trial.GetChapter(421)!),
        [typeof(VIPPackageDialog)] = static () => VIPPackageDialog.Show(Client.VIP.VIPPackage[1]),
        [typeof(VIPUpDialog)] = static () => VIPUpDialog.Show(1),
        [typeof(WorldBossNameBoard)] = static () => WorldBossNameBoard.Show(0, "灯"),
        [typeof(AltarItemDialog)] = static () => AltarItemDialog.Show(Client.Altar[1]!, AltarCallType.Call1, [new(10100, 5)]),
        [typeof(ExpTowerGetRewardDialog)] = static () => ExpTowerGetRewardDialog.Show(TowerShortcuts.Run(1, 0)),
        [typeof(GodOrderRefreshTaskDialog)] = static () => GodOrderRefreshTaskDialog.Show(2261001),
        [typeof(LimitHeroCallItemDialog)] = static () => LimitHeroCallItemDialog.Show(AltarCallType.Call10, [new(10100, 5), new(10200, 5)]),
        [typeof(SweepDialog)] = static () => SweepDialog.Show(new() { Rewards = { new() { GoldReward = 5 } } }),
        [typeof(TeamUpDialog)] = static () => TeamUpDialog.Show(new() { Level = 2 }, new() { Level = 3 }),
    };

    /// <summary>
    /// Texts are cut to a single character, to show how a layout made for sentences deals with very
    /// little. LoadingBar and UpdateUI stand at 0.1. Both story dialogs name hero 8001, who must
    /// therefore be known to the client, and TaskFightDialog needs the task "12-1" in its tables.
    /// </summary>
    static Dictionary<Type, Action> OfTips => new()
    {
        [typeof(AchieveTip)] = static () => AchieveTip.Show("灯"),
        [typeof(ErrorTip)] = static () => ErrorTip.Show("灯", "确定", null),
        [typeof(FightNoticeTip)] = static () => FightNoticeTip.Show(new("灯", 1, "确定", null)),
        [typeof(LoadingBar)] = static () => LoadingBar.Show("灯", 0.1f, false, null),
        [typeof(LoginUI)] = static () => LoginUI.Show("", ""),
        [typeof(MaintaskTip)] = static () => MaintaskTip.Show("灯"),
        [typeof(NoticeTip)] = static () => NoticeTip.Show(NoticeTipData.Price("灯", static () => { })),
        [typeof(StoryDialog)] = static () => StoryDialog.Show(new() { HeroID = 8001, Content = "灯" }),
        [typeof(StoryGuideDialog)] = static () =>
            StoryGuideDialog.Show(new() { HeroID = 8001, Content = "灯", ShowAnchor = new(0.2f), HideFinger = true }),
        [typeof(TaskFightDialog)] = static () => TaskFightDialog.Show(Client.MainTask["12-1"]!),
        [typeof(TextTip)] = static () => TextTip.Show("灯"),
        [typeof(TreasureEventTip)] = static () => TreasureEventTip.Show("灯"),
        [typeof(TutorialSkipTip)] = static () => TutorialSkipTip.Show(SkipTutotialType.TutorialLevel),
        [typeof(UpdateUI)] = static () => UpdateUI.Show("灯", 0.1f),
        [typeof(WaitingTip)] = static () => WaitingTip.Show("灯"),
    };
}
