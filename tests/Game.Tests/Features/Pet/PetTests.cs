/*
 * Checks how a pet is read from its JSON document and combined with the static tables: attributes,
 * battle power and grade, skills, and the pet list kept by the client. Each test gets its own
 * small table world and disposes of it afterwards. Most tests build one pet through Read and
 * compare its derived values, while the last feeds a whole document to Client.Pet and empties it
 * again.
 */
using Game.Tests.Items;

namespace Game.Tests.Features;

public sealed class PetTests : IDisposable
{
    /// <summary>
    /// Columns shared by both pet kinds. Icon 7 and MIcon 8 point at the two Icon rows, which is
    /// how the tests tell the plain look from the mutated one.
    /// </summary>
    const string Kind = "Life=1|1200|1 PAttack=1|1100|1 MAttack=1|0|1 PArmor=1|900|1 MArmor=1|0|1 AttackRate=1|1050|1 Icon=7 MIcon=8 ";
    const string Equal800 = """{"Value":800,"MaxValue":1000,"Upper":2}""";

    /// <summary>
    /// The rows are chosen for their gaps and links. PetLevel has 1, 9 and 10 but no 8, PetSkill 1
    /// to 3 lead to HeroSkill 71 to 73, and no row exists for pet 9 or pet skill 99.
    /// </summary>
    readonly ItemWorld world = new(
        ("Icon", "ID=7 SpriteName=normal"), ("Icon", "ID=8 SpriteName=mutated"),
        ("HeroSkill", "ID=71 MaxLevel=9 UpgradeGoldCost=1|1 CDTime=0"), ("HeroSkill", "ID=72 MaxLevel=9 UpgradeGoldCost=1|1 CDTime=0"),
        ("HeroSkill", "ID=73 MaxLevel=9 UpgradeGoldCost=1|1 CDTime=0"),
        ("PetSkill", "PetSkillID=1 SkillID=71 Rating=0"), ("PetSkill", "PetSkillID=2 SkillID=72 Rating=1"),
        ("PetSkill", "PetSkillID=3 SkillID=73 Rating=3"),
        ("Pet", Kind + "ID=8101 Prefab=TuanZi MoveSpeed=3.5 Dodge=0.5 Tough=2"), ("Pet", Kind + "ID=8102 ExclusiveSkill=3 Name=小虎"),
        ("PetEquip", "ID=1 Life=10"), ("PetLevel", "Level=1 Exp=100"), ("PetLevel", "Level=9 Exp=900"), ("PetLevel", "Level=10 Exp=1000"),
        ("Amulet", "ID=41301"), ("Item", "ID=41001 ItemType=1000 Rating=1 MaxAmount=9 InBag=true"));

    public void Dispose() => world.Dispose();

    [Fact]
    public void AttributesFollowLevelAptitudeAndGrowth()
    {
        var pet = Read("""
            {"ID":8101,"Level":10,"Exp":950,"PetStatus":1,"Equipment":1,"Life":{"Value":1200},"PAttack":{"Value":1100},
            "PArmor":{"Value":900},
             "AttackRate":{"Value":1050},"Growth":{"Value":1.5}}
            """);
        // 100/3 * 1263 * 0.0061 + 1.5 * 550 * 1.6; 10 * 900.09 * 0.002 + 1.5 * 18 * 1.6; 100/11 * 1550 * 0.0013 + 1.5 * 60 * 1.6; 1050 /
        // 1500
        var attr = pet.ProtoAttr;
        // The first term comes to 256.81 and the growth term to 1320, which together make 1576.81.
        Assert.Equal(1576.81f, attr.Life, 0.01f);
        Assert.Equal(61.2018f, attr.PArmor, 0.001f);
        Assert.Equal(162.3182f, attr.PAttack, 0.001f);
        Assert.Equal((3.5f, 0.7f), (attr.MoveSpeed, attr.AttackRate));
        // The worn PetEquip row has Life=10, read as ten percent: 1576.81 * 1.1 = 1734.49.
        Assert.Equal(1734.49f, pet.BaseAttrBuff.Attr.Life, 0.01f); // it wears something
        var fight = pet.FightAttrBuff;
        Assert.Equal((5f, 2f, 1734), (fight.Buff.Dodge, fight.Buff.Tough, (int)fight.Attr.Life));
        // With PetStatus 1 the prefab gains the suffix _m and the icon comes from MIcon instead of
        // Icon.
        Assert.Equal(("TuanZi_m", "mutated", true), (pet.Data.Prefab, pet.Data.Icon.Content.SpriteName, pet.IsPet));
        // An update replaces what was there and does not merge. Level and aptitudes are missing
        // from this document, so they fall back to 1 and 0 instead of keeping 10 and 1200.
        pet.UpdateInfo(JObject.Parse("""{"PetStatus":0}""")!);
        Assert.Equal(("TuanZi", 1, 0f), (pet.Data.Prefab, pet.Level.Level, pet.Data.Life_a));
    }

    /// <summary>
    /// With the aptitudes, energy and skills held fixed, power is 2080 + 1000 * growth: 1.5 gives
    /// 3580 and 5.92 gives 8000. The pair 3.119 and 3.12 sits on either side of 5200, where grade B
    /// begins. Status 2 has neither power nor grade, whatever the growth.
    /// </summary>
    [Theory]
    [InlineData(0, 1.5f, 3580, PetRating.C)]
    [InlineData(2, 1.5f, 0, PetRating.None)]
    [InlineData(0, 3.119f, 5199, PetRating.C)]
    [InlineData(0, 3.12f, 5200, PetRating.B)]
    [InlineData(0, 5.92f, 8000, PetRating.R)]
    public void BattlePowerMakesTheGrade(int status, float growth, int power, PetRating rating)
    {
        // Each entry ends in a comma, so the list can stand directly before "Growth" in the
        // document below.
        string aptitudes =
            string.Concat(new[] { "Life", "PAttack", "PArmor", "MAttack", "MArmor", "AttackRate" }.Select(name =>
                $"\"{name}\":{Equal800},"));
        var pet =
            Read(
                $$$"""
                {"ID":8102,"PetStatus":{{{status}}},"Energy":100,{{{aptitudes}}}"Growth":{"Value":{{{growth}}},"MaxValue":9},"Skill":[1,2]}
                """);
        Assert.Equal((power, rating), (pet.PetBattlePoint, pet.GetPetRating()));
        // The potion count for Life is the Upper of its entry, 2. QualityType.None has no entry
        // behind it and must answer 0 and false instead of failing.
        Assert.Equal((2, 0, false, false),
            (pet.GetUseQualityPotionCount(QualityType.Life), pet.GetUseQualityPotionCount(QualityType.None),
                pet.QualityIsMax(QualityType.Growth), pet.QualityIsMax(QualityType.None)));
        Assert.Equal((100, false), (pet.PetEnergy.NowValue, pet.PetEnergy.IsRestoring));
    }

    /// <summary>
    /// The expected log line comes from the washed data: it has level 9, and the level table has no
    /// row 8 below it.
    /// </summary>
    [Fact]
    [Logs("Pet level 8 not exist")]
    public void WhatItLearnedStaysWhenTheAmuletGoes()
    {
        var pet =
            Read(
                """
                {"ID":8102,"Name":"阿福","Skill":[1],"Amulet":{"ID":41301,"Skill":[1,2]},"WashData":{"Level":9,"Skill":[2],
                "Life":{"Value":5,"MaxValue":5}}}
                """);
        // The kind's exclusive skill 3 comes first, then the pet's own, then the amulet's. Skill 1
        // is both learned and on the amulet but is listed once.
        Assert.Equal([3, 1, 2], pet.PetSkillIDs);
        // The washed version keeps the exclusive skill and the amulet, so only its own skill
        // differs: 3, then 2, then 1 from the amulet.
        Assert.Equal([3, 2, 1], pet.GetWashed()!.PetSkillIDs);
        // Only Life differs between the two, absent against 5 of 5, so only its flag is set.
        Assert.Equal([true, false, false, false, false, false], pet.CalculateAttributeIsRecommanded(pet, pet.GetWashed()!));
        // Skill 2 came from the amulet alone and goes with it. Skill 1 stays because the pet has
        // learned it too.
        pet.UpdateAmuletinfo(null);
        Assert.Equal([73, 71], pet.Skills.Select(skill => skill.Data.ID));
        // The given name belongs to this pet's data. The shared table row must keep its own name,
        // or other pets of the kind would be renamed.
        Assert.Equal(("阿福", "小虎"), (pet.Data.Name, Client.Pet[8102]!.Name));
    }

    [Fact]
    [Logs("Pet level 8 not exist", "Pet 9 not exist", "Pet skill 99 not exist")]
    public void TheDocumentBringsPetsAmuletsAndAnEgg()
    {
        // Reading the document makes the client ask for the free egg, so the answer has to be
        // queued before InitInfo runs.
        world.Answers.Enqueue("[[[41001,3]]]");
        Client.Pet.InitInfo(JObject.Parse("""
            {"Pet":{"8101":{"1":{"ID":8101,"Index":1,"Level":1},"2":{"ID":8101,"Index":2,"Level":9,"Exp":900}},"9":{"1":{"ID":9}}},
             "Amulet":{"41301":{"4":{"ID":41301,"Skill":[2,99]}}},"PetInfo":{"PetEgg":{"ID":41001},"BuyPetBag":3}}
            """)!);
        // An identity is the ID followed by the index, so 81012 is pet 8101 with index 2. The pet
        // of level 9 comes before that of level 1, and the unknown kind 9 is logged and left out.
        Assert.Equal(["81012", "81011"], Client.Pet.GetPetList().Select(pet => pet.Identity));
        // Skill 99 has no row, so the amulet is kept with one skill of its two.
        Assert.Equal(("413014", 1), (Client.Pet.GetAmuletInfos().Single().Identity, Client.Pet.GetAmuletInfos()[0].Skills.Count));
        Assert.Equal((41001, 0L, 3, 0L),
            (Client.Pet.CurrentHatchID, Client.Pet.RemainHatchTime, Client.Pet.TotalBuyGridCount, Client.Pet.HatchImmediatelyCost));
        Assert.Equal(("Pet.GetFreeEgg ", true, 3), (world.Asked.Single(), Client.Pet.hasGotFreeEgg, Client.Pet.GetEggs()!.Count));
        Client.Pet.ResetInfo();
        Assert.Equal((0, 0, 0), (Client.Pet.GetPetList().Count, Client.Pet.GetAmuletInfos().Count, Client.Pet.CurrentHatchID));
    }

    static PetInfo Read(string json) => new(JObject.Parse(json)!);
}
