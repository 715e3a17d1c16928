/*
 * Builds one list of module types, once, when the static initializers run. The handwritten
 * sequence comes first, then the other concrete subclasses of ClientModule, which Subclasses.Of
 * finds by reflection in this assembly and sorts by name in ordinal order. Except drops the types
 * that are already named, so a class from the handwritten part doesn't turn up again in the tail.
 */
namespace GameClient;

/// <summary>The order in which modules start; those further down may rely on those above.</summary>
public static class ModuleOrder
{
    /// <summary>
    /// Has to stand above Classes: static initializers run from top to bottom, and Classes would
    /// otherwise spread a null array and fail. A module left out here still gets into Classes, but
    /// behind these, so one that others rely on has to be entered, and above them.
    /// </summary>
    static readonly Type[] named =
    [
        typeof(ModLua), typeof(ModConfig), typeof(ModSetting), typeof(ModUpdate), typeof(ModLogin), typeof(ModNotice),
        typeof(ModDataPack), typeof(ModSystem), typeof(ModTimer), typeof(ModWords), typeof(ModNotification), typeof(ModNetwork),
        typeof(ModEventManager), typeof(ModCondition), typeof(ModIcon), typeof(ModItem), typeof(ModPlayer), typeof(ModFriend),
        typeof(ModInvite), typeof(ModMainTask), typeof(ModShop), typeof(ModBag), typeof(ModSkill), typeof(ModExclusive),
        typeof(ModTalent), typeof(ModSoulBadge), typeof(ModHistory), typeof(ModEquip), typeof(ModBuff), typeof(ModMantra),
        typeof(ModHero), typeof(ModArtifact), typeof(ModVIP), typeof(ModPet), typeof(ModCampaign), typeof(ModArena), typeof(ModTrial),
        typeof(ModWorldBoss), typeof(ModConquest), typeof(ModGame), typeof(ModSignIn), typeof(ModAlchemy), typeof(ModAltar),
        typeof(ModMailbox), typeof(ModGuild), typeof(ModGuildBoss), typeof(ModIAP), typeof(ModFuncManager), typeof(ModExpTower),
        typeof(ModAchieve), typeof(ModTask), typeof(ModGuildTask), typeof(ModGuildActivity), typeof(ModMall), typeof(ModActivity),
        typeof(ModGuide),
        typeof(ModChat), typeof(ModAnalytics), typeof(ModLeaderboard), typeof(ModMeridian), typeof(ModCarnival), typeof(ModLimitHero),
        typeof(ModActivityShop), typeof(ModMoneyTree), typeof(ModGlory), typeof(ModQuestionHelper), typeof(ModImmortalTask),
        typeof(ModMine), typeof(ModRingTask), typeof(ModScript), typeof(ModPinnacleArena), typeof(ModAntiAddiction), typeof(ModGodOrder),
        typeof(ModHeroComment), typeof(ModPlayerRanking), typeof(ModAd), typeof(ModScene), typeof(ModWeekTask), typeof(ModDailyTask),
        typeof(ModTreasure), typeof(ModTaskCampaign), typeof(ModTimeLimitedGift), typeof(ModMount), typeof(ModGameCenter),
    ];

    /// <summary>All modules. Those that nobody relies on need no name above and come last.</summary>
    public static IReadOnlyList<Type> Classes { get; } = [.. named, .. Subclasses.Of<ClientModule>().Except(named)];
}
