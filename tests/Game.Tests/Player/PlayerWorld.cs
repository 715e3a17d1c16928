/*
 * Sets up a host with small tables and one signed-in player, for tests that need the game's
 * modules but no realm. The constructor reads the tables first, then points the cache at a folder
 * of its own and reads the player, whose values are looked up in those tables. Read makes further
 * players beside Client.Me. Dispose ends the host and removes the folder, so each instance has to
 * be disposed before the next test sets up its own.
 */
using Game.Tests.Core;
using OrvPlugin.Cache;

namespace Game.Tests.Player;

/// <summary>A host with a player of level 2 and VIP level 1, who may have more by the document's further members.</summary>
sealed class PlayerWorld : IDisposable
{
    readonly string folder = Directory.CreateDirectory($"{DataFolder.User}/player").FullName;
    readonly TestHost host =
        new(
            typeof(ModDataPack), typeof(ModNetwork), typeof(ModIcon), typeof(ModItem), typeof(ModPlayer), typeof(ModFriend), typeof(ModBag),
            typeof(ModSkill), typeof(ModExclusive), typeof(ModTalent), typeof(ModSoulBadge), typeof(ModHistory), typeof(ModEquip),
            typeof(ModBuff), typeof(ModMantra), typeof(ModHero), typeof(ModVIP), typeof(ModPet), typeof(ModMeridian),
            typeof(ModFuncManager), typeof(ModAchieve), typeof(ModTask));

    public PlayerWorld(string more = "")
    {
        // Has to stand before the reading below, as the message is expected from then on.
        Mistakes.Expect("Incorrect URL"); // no realm
        // Tests count on these numbers. Player rows hold level * 100 as Exp, so the 150 of the
        // player below lies between the rows of level 1 (100) and level 2 (200). A changed row
        // changes expected values elsewhere.
        host.ReadData(new SmallTables()
            .Add("Misc", "Key=Player.DefaultAvatar Value=1", "Key=Player.DefaultFrame Value=2", "Key=Player.RenameGemCost Value=100",
                "Key=Stamina.RestoreTime Value=300", "Key=Stamina.LimitValue Value=150", "Key=Stamina.RechargeAmount Value=5",
                "Key=Stamina.RechargeGemCost_a Value=50", "Key=Stamina.RechargeGemCost_b Value=2",
                "Key=Stamina.RechargeGemCost_Max Value=300",
                "Key=Hero.SpRestoreTime Value=600", "Key=Hero.DefaultHeroFrame Value=2", "Key=WorldLevel.MinExpUpLevel Value=25",
                "Key=AdvancedLevel.UpgradeExp_a Value=100", "Key=AdvancedLevel.UpgradeExp_b Value=10",
                "Key=AdvancedLevel.UpgradeExp_c Value=0.1")
            .Add("Icon", [.. Enumerable.Range(1, 6).Select(id => $"ID={id} SpriteName=s{id} AtlasName=a")])
            .Add("ItemRating", "Rating=1")
            .Add("Item", "ID=101 ItemType=101 ItemClass=1 Rating=1 MaxAmount=9999",
                "ID=102 ItemType=102 ItemClass=1 Rating=1 MaxAmount=9999",
                "ID=321 ItemType=321 Rating=1 MaxAmount=9 Icon=3 ItemParam=12", "ID=322 ItemType=321 Rating=1 MaxAmount=9 Icon=4",
                "ID=323 ItemType=323 Rating=1 MaxAmount=9 Icon=5 ItemParam=12")
            .Add("HeroSkill", "ID=12 MaxLevel=1 UpgradeGoldCost=1|1 CDTime=0", "ID=121 MaxLevel=1 UpgradeGoldCost=1|1 CDTime=0")
            .Add("Achieve", "ID=7 Frame=6 NeedScore=50", "ID=8 Name=侠名远播 NeedScore=10")
            .Add("Player", [.. Enumerable.Range(1, 42).Select(level => $"Level={level} Exp={level * 100} MaxStamina={79 + level}")])
            .Add("VIP", "VipLevel=0 PaidGem=60 MaxStamina=1 StaRestoreRate=1 SkillPointMax=10 SpRestoreRate=1",
                "VipLevel=1 PaidGem=300 MaxStamina=1.5 StaRestoreRate=0.5 LimitBuyStamina=9 SkillPointMax=12 SpRestoreRate=1",
                "VipLevel=2 MaxStamina=2 StaRestoreRate=0.5 SkillPointMax=15 SpRestoreRate=1")
            .Add("AdvancedLevelReward", "Level=10 Rank=1", "Level=20 Rank=2", "Level=30 Rank=3")
            .Add("WorldLevelExpUp", "LevelDiffer_A=1 LevelDiffer_B=5 ExpUp=15", "LevelDiffer_A=6 LevelDiffer_B=10 ExpUp=20")
            .Add("Task", "ID=1 TaskMode=1 TaskType=PlayerLevel TaskGoal=3 Reward1_ID=101 Reward1_Amount=5",
                "ID=2 TaskMode=1 RequireTask=1 TaskType=PlayerLevel TaskGoal=2",
                "ID=3 TaskMode=1 RequireLevel=4 TaskType=PlayerLevel TaskGoal=1", "ID=4 TaskMode=1 TaskType=StaminaCard TaskGoal=1"));
        // RootDir is given with its closing slash, and before the player is read, so that cached
        // files land in the folder that Dispose deletes.
        CacheFile.RootDir = folder + "/";
        // The text of more follows the closed Player object directly, so it has to begin with a
        // comma, as in ,"Name":{}, or be empty.
        host.ReadPlayer(
            JObject.Parse($$"""{"Player":{"ID":"1_7","Nickname":"云启","Level":2,"Exp":150,"VipLevel":1,"VipPaidGem":60}{{more}}}""")!);
    }

    /// <summary>Reads another player's profile.</summary>
    public static PlayerInfo Read(string json)
    {
        // Whatever the profile leaves out is filled from the host's tables, so a PlayerWorld has
        // to exist before this is called.
        var player = new PlayerInfo();
        player.InitInfo(json);
        return player;
    }

    public void Dispose()
    {
        // The host ends first, as the folder it works with is deleted with all its content.
        host.Dispose();
        Directory.Delete(folder, true);
    }
}
