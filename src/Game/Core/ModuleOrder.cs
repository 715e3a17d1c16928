namespace GameClient;

/// <summary>The order in which modules start; those further down may rely on those above.</summary>
public static class ModuleOrder
{
    /// <summary>The class names of all modules. A name without a class yet is passed over.</summary>
    public static readonly IReadOnlyList<string> Names =
    [
        "ModLua", "ModConfig", "ModSetting", "ModUpdate", "ModLogin", "ModNotice", "ModDataPack", "ModSystem", "ModTimer", "ModWords",
        "ModNotification", "ModNetwork", "ModEventManager", "ModCondition", "ModIcon", "ModItem", "ModPlayer", "ModFriend", "ModInvite",
        "ModMainTask", "ModShop", "ModBag", "ModSkill", "ModExclusive", "ModTalent", "ModSoulBadge", "ModHistory", "ModEquip", "ModBuff",
        "ModMantra",
        "ModHero", "ModArtifact", "ModVIP", "ModPet", "ModCampaign", "ModArena", "ModTrial", "ModWorldBoss", "ModConquest", "ModGame",
        "ModSignIn", "ModAlchemy", "ModAltar", "ModMailbox", "ModGuild", "ModGuildBoss", "ModIAP", "ModFuncManager",
        "ModAchieve", "ModTask", "ModGuildTask", "ModGuildActivity", "ModMall", "ModActivity", "ModGuide", "ModChat", "ModAnalytics",
        "ModLeaderboard", "ModMeridian", "ModCarnival", "ModLimitHero", "ModActivityShop", "ModMoneyTree", "ModGlory", "ModQuestionHelper",
        "ModImmortalTask", "ModMine", "ModRingTask", "ModScript", "ModPinnacleArena", "ModAntiAddiction", "ModGodOrder", "ModHeroComment",
        "ModPlayerRanking", "ModAd", "ModScene", "ModWeekTask", "ModDailyTask", "ModTreasure", "ModExpTower", "ModTaskCampaign",
        "ModTimeLimitedGift", "ModMount",
        "ModGameCenter",
    ];
}
