/*
 * Checks how meridians, mantras and soul badges raise a hero's life, how they are described, and
 * how each is bought or grown. The small tables given to the world field fix the numbers that the
 * tests expect. Heroes come either from JSON through Read, with their levels already set, or from
 * Own, which adds hero 10 to the player at the start of its growth. Tests that buy something first
 * hold gold, gems and items, then queue the server's answer, and only then call the upgrade, whose
 * request and effects they compare.
 */
using Game.Tests.Items;

namespace Game.Tests.Features;

/// <summary>Meridians, mantras and soul badges, layer upon layer on a hero with 1000 life.</summary>
public sealed class HeroLayerTests : IDisposable
{
    const int Gold = 100, Gem = 102, SoulStone = 405, CommonStone = 499, Potion = 305;

    /// <summary>
    /// xUnit makes a new instance for each test, so each one starts from these rows. In the life
    /// and attack values a last 1 means percent and 0 a fixed amount: a badge's Life=10|1 adds 10%,
    /// its ExtraLife=35|0 adds 35. A meridian's middle number is added for each rank after the
    /// first, so 120|15|0 gives 120, 135 and 150. The skill's 50|10 gives 50 at level 1 and 70 at
    /// level 3.
    /// </summary>
    readonly ItemWorld world = new(
        ("Item", $"ID={SoulStone} ItemType=401 ItemClass=3 Rating=1 MaxAmount=999"),
        ("Item", $"ID={CommonStone} ItemType=402 Rating=1 MaxAmount=999"),
        ("Item", $"ID={Potion} ItemType=304 ItemParam=60 Rating=1 MaxAmount=99"),
        ("HeroRank", "Rank=2 TalentMaxLevel=2"), ("HeroRank", "Rank=3 TalentMaxLevel=2"),
        ("Hero", $"ID=10 SoulStoneID={SoulStone} CareerID=1 InitRank=1 MeridianType=3 Life=1000|0|0 GoldReward=0|0|0"
            + " PAttack=0|0|0 MAttack=0|0|0 PArmor=0|0|0 MArmor=0|0|0 Counter=0|0|0"),
        ("Meridian", "Rank=1 Level=1 UpgradeStone=2 Position=0,0"), ("Meridian", "Rank=1 Level=2 UpgradeStone=2 Position=0,0"),
        ("Meridian", "Rank=2 Level=1 UpgradeStone=2 Position=0,0"), ("Meridian", "Rank=2 Level=2 UpgradeStone=2 Position=0,0"),
        ("MeridianAttr", "ID=3 Level=1 Life=120|15|0 Detail=生命#Life#"), ("MeridianAttr", "ID=3 Level=2 PAttack=5|0.5|1 Detail=攻击#PAttack#"),
        ("MeridianAttr", "ID=4 Level=1 AttackRate=1|0|0 Detail=攻速#AttackRate#%"),
        ("HeroSkill", "ID=71 Prefab=AddLife EffectParam=50|10 MaxLevel=9 UpgradeGoldCost=1|1 CDTime=0"),
        ("Mantra", "ID=1 Buffs=71"), ("MantraLevel", "Level=0 MantraExp=100 BuffLevel=4 GemCost=5"),
        ("MantraLevel", "Level=1 MantraExp=200 BuffLevel=6 GemCost=7"), ("MantraLevel", "Level=2"),
        ("SoulBadge", "BadgeType=1 Level=1 Life=10|1 ExtraLife=35|0"), ("SoulBadge", "BadgeType=1 Level=2 Life=10|1 ExtraLife=35|0"),
        ("SoulBadge", "BadgeType=1 Level=3 Life=12|1 ExtraLife=45|0 ExtraDamage=3|1"),
        ("SoulBadgeLevel", $"Level=1 Gold=500 ItemID_1={CommonStone} ItemAmount_1=3"), ("SoulBadgeLevel", "Level=2 Gold=10"),
        ("SoulBadgeLevel", "Level=3 Gold=10"));

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Order matters, as the percentage covers what came before it but not the badge's own fixed
    /// life: (1000 + 120 + 50) * 1.1 + 35 = 1322. The second hero has no badge: 1000 + 120 + 135 +
    /// 70 = 1325.
    /// </summary>
    [Fact]
    public void EveryLayerBuildsOnTheOnesBefore()
    {
        // The meridians' 120 and the 50 of a mantra's skill that nobody has learned, 10% of the badge, and its 35.
        var hero = Read("""{"ID":10,"Rank":1,"Rating":1,"Level":1,"Meridian":{"Level":1},"SoulBadge":1}""");
        Assert.Equal(1322f, hero.BaseAttrBuff.Attr.Life, 0.01f);
        // At rank 2 all of rank 1 counts, and the first level anew with 15 more; the skill has 20 more at level 3.
        hero =
            Read("""{"ID":10,"Rank":2,"Rating":1,"Level":1,"Meridian":{"Level":1},"Mantra":{"1":{"Level":1,"Exp":100,"Buff":{"71":3}}}}""");
        Assert.Equal(1325f, hero.BaseAttrBuff.Attr.Life, 0.01f);
    }

    [Fact]
    public void MeridiansAreDescribedInColumns()
    {
        // Level 1 of 2 is open at rank 2, so its 120 + 15 takes the first colour, and the level
        // still closed, 5 + 0.5 percent, takes the second.
        Assert.Equal(["生命\n攻击", "<color=#9C342AFF>135</color>\n<color=#7F7F7FFF>5.5%</color>"],
            MeridianAttrInfo.GetMeridianAttrAllDescription(3, 1, 2, 2, "9C342AFF", "7F7F7FFF")!);
        // At rank 3 the sum is 120 + 2 * 15, and null as the colour leaves out the tags.
        Assert.Equal("生命|150", MeridianAttrInfo.GetMeridianAttrDescription(3, 1, 3, null));
        Assert.Equal("攻速|<color=#9C342AFF>1%</color>", MeridianAttrInfo.GetMeridianAttrDescription(4, 1, 1, "9C342AFF"));
        Assert.Null(MeridianAttrInfo.GetMeridianAttrAllDescription(3, 1, 3, 2, "", "")); // rank 3 has none
        var best = Read("""{"ID":10,"Rank":3,"Rating":1,"Level":1}""");
        // Rank 3 has no meridian rows, so none are left there; at rank 2 one of two levels is open
        // and one remains.
        Assert.Equal((0, 1),
            (MeridianAttrInfo.CalcLeftMeridianCount(best),
                MeridianAttrInfo.CalcLeftMeridianCount(Read("""{"ID":10,"Rank":2,"Rating":1,"Level":1,"Meridian":{"Level":1}}"""))));
        // A hero of rank 3 has all of rank 2 behind them, so the colour for closed levels must not
        // appear.
        Assert.DoesNotContain(MeridianAttrInfo.attrColor2, MeridianAttrInfo.GetMeridianAttrAllDescription(best, 2, "9C342AFF")![1]);
    }

    [Fact]
    public void ABadgeIsBoughtLevelByLevel()
    {
        // Gold is checked before material: with neither the state is NoGold, and with 600 gold it
        // becomes NoMaterial.
        var badge = Own().SoulBadge!;
        Assert.Equal((false, 500, SoulBadgeUpgradeState.NoGold), (badge.GetIsUnlock(), badge.GetCostGold(), badge.GetState()));
        ItemWorld.Hold((Gold, 600));
        Assert.Equal(SoulBadgeUpgradeState.NoMaterial, badge.GetState());
        ItemWorld.Hold((CommonStone, 3));
        Assert.Equal(SoulBadgeUpgradeState.CanUpgrade, badge.GetState());
        int power = badge.Hero.BattlePoint;
        // The answer holds the new level, the gold left (600 - 500) and the stones left (3 - 3).
        // The client takes its amounts from these.
        world.Answers.Enqueue($"[1,100,[[{CommonStone},0]]]");
        badge.Upgrade(Assert.True);
        Assert.Equal(("Hero.UpgradeSoulBadge [10]", 1, 100, 0),
            (world.Asked[^1], badge.Level, Client.Me.Gold.Amount, ItemWorld.Item(CommonStone).NowAmount));
        Assert.True(badge.Hero.BattlePoint > power);
    }

    [Fact]
    public void ABadgeListsWhatItAddsAndWhenMoreComes()
    {
        // At level 2 the next level turns 10% into 12% and 35 into 45, and brings the first extra
        // damage. Lines whose next value is 0 are filtered out, since no later level has anything
        // for them.
        var badge = Read("""{"ID":10,"Rank":1,"Rating":1,"Level":1,"SoulBadge":2}""").SoulBadge!;
        Assert.Equal([("基础生命", "10", "12", false), ("额外生命值", "35", "45", true), ("额外增伤", "0", "3", false)],
            badge.GetUpgradeAttrubute().Where(line => line.GetNextLevelValue() != "0").Select(line =>
                (line.GetName(), line.GetCurValue(), line.GetNextLevelValue(), line.IsFixed())));
        // Level 2 raises nothing, and of level 3 only the life counts.
        Assert.Equal([(1, true, "35"), (3, false, "45")],
            badge.GetExtraAttribute().Select(line => (line.UnlockLevel(), line.IsUnlock(), line.GetCurValue())));
    }

    [Fact]
    public void AMantraGrowsWithPotionsAndLimitsItsSkills()
    {
        var mantra = Own().Mantras[1];
        var skill = mantra.Buffs[71];
        Assert.Equal(MantraBuffUpgradeState.NeedMantraLevel, skill.GetUpgradeState(true));
        ItemWorld.Hold((Potion, 5), (Gem, 11));

        var choice = mantra.GetIntensifier();
        // Each potion gives 60 and the thresholds count from zero, so four make 240, past the 200
        // that level 2 takes. The fifth is refused with ExpFull. Both levels cost 5 + 7 = 12 gems,
        // one more than the 11 held.
        var potions = new MantraIntensifierMat(choice, new(Potion, 5));
        Assert.Equal(MantraIntensifyState.MatNotUsed, choice.GetIntensifyState());
        Assert.Equal([MantraIntensifyState.OK, MantraIntensifyState.OK, MantraIntensifyState.OK, MantraIntensifyState.OK,
            MantraIntensifyState.ExpFull],
            Enumerable.Range(0, 5).Select(_ => potions.Add()));
        Assert.Equal((2, 12, MantraIntensifyState.NoGem), (choice.NowInfo.Level.Level, choice.TotalGem, choice.GetIntensifyState()));
        // Three potions are left, 180 in all, which is level 1 for 5 gems.
        potions.Remove();
        Assert.Equal((1, 180, 5), (choice.NowInfo.Level.Level, choice.NowInfo.Level.Exp, choice.TotalGem));

        // Experience 180, 11 - 5 gems and 5 - 3 potions are what the server leaves.
        world.Answers.Enqueue($"[180,6,[[{Potion},2]]]");
        choice.Intensify((isDone, isLevelUp) => Assert.True(isDone && isLevelUp));
        Assert.Equal(("Hero.MantraIntensify [10,1,[[305,3]]]", "Hero_UpgradeMantra 10 1 0 1"), (world.Asked[^1], world.Heard[^1]));
        Assert.Equal((1, 6, 2, true), (mantra.Level.Level, Client.Me.Gem.Amount, ItemWorld.Item(Potion).NowAmount, choice.IsMatNotEnough));

        // The argument tells whether common stones may stand in for the hero's own soul stones, of
        // which one is too few here.
        ItemWorld.Hold((SoulStone, 1), (CommonStone, 5));
        Assert.Equal((MantraBuffUpgradeState.LessSoulStone, MantraBuffUpgradeState.OK),
            (skill.GetUpgradeState(false), skill.GetUpgradeState(true)));
        // Nullable, so that the check also fails if the callback isn't called at all.
        bool? refused = null;
        skill.Upgrade(false, isDone => refused = isDone);
        Assert.False(refused);
        // The skill's new level comes first, then the soul stones and the common stones left: 1
        // and 3 were spent. At level 1 the skill has caught up with its mantra and has to wait
        // again.
        world.Answers.Enqueue("[1,0,2]");
        skill.Upgrade(true, Assert.True);
        Assert.Equal((1, 0, 2, MantraBuffUpgradeState.NeedMantraLevel),
            (skill.BuffInfo.Level, ItemWorld.Item(SoulStone).NowAmount, Client.Me.CommonSoulStone.Amount, skill.GetUpgradeState(true)));
    }

    static HeroInfo Read(string json) => new(json);

    static HeroInfo Own()
    {
        Client.Me.AddHero(10);
        return Client.Me.GetMyHero(10)!;
    }
}
