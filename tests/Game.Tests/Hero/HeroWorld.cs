/*
 * Sets up a small game for the hero tests: it starts a TestHost with the modules that heroes
 * touch, fills them from the rows in Tables, and signs in a player who has no heroes yet. The
 * static helpers then change that player through the global Client, so they work only while a
 * HeroWorld is alive. Own gives the player a hero, Hold sets what he has of an item, and SignIn
 * can be called again with a fuller document. Many expected numbers in the tests come straight
 * from these rows, so a changed cell can break tests far from here.
 */
using Game.Tests.Core;

namespace Game.Tests.Hero;

/// <summary>
/// A host with four heroes and a bandit. Hero 1 has everything that heroes can have; 2 and 3 are plain, and 4 is without a career.
/// </summary>
sealed class HeroWorld : IDisposable
{
    /// <summary>
    /// The cells that a Hero row starts with. A key that comes again later in the row wins: hero 1
    /// has InitRank=1 from here and InitRank=2 of its own, and the tests find it at rank 2. The
    /// space at the end keeps the next key apart.
    /// </summary>
    const string Hero =
        "GoldReward=10|20|0.5 Life=0|0|0 PAttack=0|0|0 MAttack=0|0|0 PArmor=0|0|0 MArmor=0|0|0 Counter=0|0|0 InitRank=1 CareerID=1 ";
    const string Stone = "SpiritStone1_ID=501 SpiritStone1_Amount=1 SpiritStone1_Level=1";
    /// <summary>
    /// UpgradeGoldCost=1|1 makes the first level cost 1 and each further one 1 more, so leaving
    /// level 3 costs 3.
    /// </summary>
    const string Skill = "MaxLevel=50 UpgradeGoldCost=1|1 CDTime=5 ";

    readonly TestHost host = new(
        typeof(ModDataPack), typeof(ModIcon), typeof(ModItem), typeof(ModPlayer), typeof(ModBag), typeof(ModSkill), typeof(ModExclusive),
        typeof(ModTalent), typeof(ModSoulBadge), typeof(ModHistory), typeof(ModEquip), typeof(ModMantra), typeof(ModHero), typeof(ModVIP),
        typeof(ModPet), typeof(ModMeridian), typeof(ModFuncManager), typeof(ModConquest));

    public HeroWorld()
    {
        // When a constructor throws, the caller gets no object to dispose, so the host has to be
        // ended here or it would stand in the way of the next test.
        try
        {
            // The rows have to be there before the sign-in: the skill points, for one, take their
            // maximum and their restore time from them.
            host.ReadData(Tables());
            SignIn("{}");
        }
        catch
        {
            host.Dispose(); // there can be only one host
            throw;
        }
    }

    /// <summary>
    /// Rows are written as Key=Value cells, and a key that is left out has no value. Some rows work
    /// together: SpRestoreTime 600 and the SpRestoreRate of 0.5 give 300 seconds for a point.
    /// Careers 4 and 8 share a name, so that a search for one finds heroes of the other. Hero 9,
    /// the bandit, has an item of type 501 for its soul stone, where heroes 1 to 4 have one of type
    /// 401.
    /// </summary>
    static SmallTables Tables() => new SmallTables()
        .Add("Misc", "Key=Equip.Intensify Value=0")
        .Add("Misc", "Key=Hero.SpRestoreTime Value=600", "Key=Hero.SpRechargeAmount Value=5", "Key=Hero.DefaultHeroFrame Value=7",
            "Key=Hero.UpgradeComboSkillCost Value=10", "Key=Hero.AddComboSkillExp_a Value=20", "Key=Hero.AddComboSkillExp_b Value=3")
        .Add("Icon", "ID=7 SpriteName=frame AtlasName=atlas", "ID=9 SpriteName=better AtlasName=atlas")
        .Add("ItemRating", "Rating=1")
        .Add("Item", "ID=100 ItemType=101 ItemClass=1 Rating=1 MaxAmount=9999999", "ID=312 ItemType=312 Rating=1 MaxAmount=9999",
            "ID=102 ItemType=102 ItemClass=1 Rating=1 MaxAmount=9999999", "ID=306 ItemType=306 Rating=1 MaxAmount=99",
            "ID=304 ItemType=304 ItemParam=80 Rating=1 MaxAmount=99", "ID=499 ItemType=402 Rating=1 MaxAmount=999",
            "ID=401 ItemType=401 Rating=1 MaxAmount=999", "ID=402 ItemType=401 Rating=1 MaxAmount=999",
            "ID=403 ItemType=401 Rating=1 MaxAmount=999",
            "ID=404 ItemType=401 Rating=1 MaxAmount=999", "ID=501 ItemType=501 Rating=1 MaxAmount=999")
        .Add("VIP", "VipLevel=0 SkillPointMax=10 SpRestoreRate=0.5")
        .Add("HeroCareer", "ID=1 Name=武者", "ID=4 Name=护卫", "ID=8 Name=护卫")
        .Add("HeroRank", "Rank=1 UnlockSoulStone=10 UnlockGold=1000 TalentMaxLevel=2",
            "Rank=2 UnlockSoulStone=30 UnlockGold=5000 TalentMaxLevel=4", "Rank=3 UnlockSoulStone=80 TalentMaxLevel=6")
        .Add("HeroLevel", "Level=1 Exp=100", "Level=2 Exp=200", "Level=3 Exp=300", "Level=4 Exp=400", "Level=5 Exp=500", "Level=6 Exp=600",
            "Level=7 Exp=700", "Level=8 Exp=800", "Level=9 Exp=900", "Level=10 Exp=1000")
        .Add("HeroRating", "Rating=1 Frame=7 Color=FFFFFF", "Rating=2 Life=3 PAttack=2 Suffix=1 Frame=9 Color=00FF00", "Rating=3 Life=6")
        .Add("HeroRatingSuit", "ID=1 Rating=1 " + Stone,
            "ID=1 Rating=2 SpiritStone2_ID=501 SpiritStone2_Amount=2 SpiritStone2_Level=5 " + Stone)
        .Add("HeroSkill", Skill + "ID=11", Skill + "ID=12", Skill + "ID=13", Skill + "ID=14 Prefab=AddLifePct EffectParam=10|0",
            Skill + "ID=15 Prefab=AddLife EffectParam=7|1")
        .Add("HeroTalent", "ID=1 Life=200|0", "ID=2 Life=50|1", "ID=3 PAttack=5|1")
        .Add("TalentLevel", "Rating=1 Level=0 Rkratio=1 Lvratio=0", "Rating=1 Level=1 Rkratio=1 Lvratio=1 Upgrade=10",
            "Rating=1 Level=2 Rkratio=1 Lvratio=2 Total=10", "Rating=2 Level=3 Rkratio=2 Lvratio=3")
        .Add("History", "ID=1 Skill=12 ItemID=401 ItemAmount=5 CDTime=-1", "ID=2 Skill=12 ItemID=401 ItemAmount=8")
        .Add("Meridian", "Rank=2 Level=1 UpgradeStone=2 Position=0,0", "Rank=2 Level=2 UpgradeStone=3 Position=0,0")
        .Add("EquipType", "ID=1 EqIndex=0", "ID=2 EqIndex=1")
        .Add("EquipRating", "Rating=1", "Rating=2")
        .Add("Intensify", "Rank=1 Level=0 Exp=100", "Rank=1 Level=1", "Rank=2 Level=0")
        .Add("Equip", "ID=1 Type=1 HeroLevel=1", "ID=2 Type=1 HeroLevel=5 Career=9", "ID=3 Type=1 HeroLevel=9",
            "ID=4 Type=1 HeroLevel=5 Career=4", "ID=5 Type=2")
        .Add("EquipAttr", "ID=1 Rating=1 GearScore=50 Life=16", "ID=1 Rating=2 GearScore=60", "ID=2 Rating=1 GearScore=20",
            "ID=3 Rating=1 GearScore=90", "ID=4 Rating=1 GearScore=30", "ID=5 Rating=1 GearScore=10")
        .Add("SoulBadge", "BadgeType=1 Level=1 Life=100|0 PAttack=10|1 ExtraLife=20|1", "BadgeType=3 Level=1")
        .Add("ComboSkillLevel", "Level=1 Exp=100", "Level=2 Exp=200 Rating=2")
        .Add("ComboSkill", "ID=1 SkillID=14 Hero1_ID=2 Hero2_ID=1")
        .Add("Hero",
            Hero + "ID=1 Name=云启 SoulStoneID=401 InitRank=2 RatingsID=1 MeridianType=1 HeroType=129 HeroIcon=9"
                + " Life=600|45|0.1 PAttack=60|5|0.1 AttackRange=2 MoveSpeed=3.5 AttackRate=1.1"
                + " Skill1_ID=11 Skill2_ID=12 Skill2_UnlockRating=2 Skill4_ID=13 Skill4_UnlockRating=1 Skill6_ID=14"
                + " Talent1_ID=1 Talent2_ID=2 Talent3_ID=3 History1_ID=1 History3_ID=2",
            Hero + "ID=2 Name=青岚 SoulStoneID=402 Life=500|40|0.1 AttackRange=6 HeroType=384 Counter=12|2|0.5",
            Hero + "ID=3 Name=铁山 SoulStoneID=403 Life=900|40|0.1 CareerID=4 InitRank=2 HeroType=512",
            Hero + "ID=4 Name=无名 SoulStoneID=404 Life=100|0|0 CareerID=0",
            Hero + "ID=9 Name=山贼 SoulStoneID=501 Life=5000|0|0");

    /// <summary>Takes what a player's document says of heroes.</summary>
    public static void SignIn(string document) => Client.Hero.InitInfo(JObject.Parse(document)!);

    /// <summary>
    /// Builds a hero from JSON and just returns it: unlike Own, it doesn't add the hero to the
    /// player's.
    /// </summary>
    public static HeroInfo Read(string json) => new(JObject.Parse(json)!, true);

    /// <summary>The player's own hero, new.</summary>
    public static HeroInfo Own(int id)
    {
        // For an id that the player already has, AddHero logs a message and adds nothing, so Own
        // then returns the old hero with the levels it has reached.
        Client.Me.AddHero(id);
        return Client.Me.GetMyHero(id)!;
    }

    /// <summary>What the player holds of an item.</summary>
    public static void Hold(int item, int amount)
    {
        // Replaces the amount and doesn't add to it: Hold(401, 15) and then Hold(401, 40) leaves
        // 40. The item needs a row in Tables.
        Client.Bag.AcquireItemInfo(item)!.Amount = amount;
        // The item is told after the new amount is in the bag, so that what hangs on it, such as
        // the dot of a hero who can be unlocked, is worked out from the new number.
        Client.Item[item]!.OnNowAmountChange();
    }

    public void Dispose() => host.Dispose();
}
