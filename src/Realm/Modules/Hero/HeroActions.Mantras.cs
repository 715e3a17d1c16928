/*
 * Raises mantras with potions and gems, the skills they teach with soul stones, and soul badges
 * with gold and items. A mantra's level caps its skills, so MantraIntensify has to raise it before
 * UpgradeMantraBuff can go further. New levels are written only after the payment.
 */
namespace Realm.Modules;

// Mantras and soul badges.
sealed partial class HeroActions
{
    /// <summary>Raises a mantra with potions, [[item, amount], ...].</summary>
    [Feature("Hero.Mantra")]
    public MantraReply MantraIntensify(int heroID, int mantraID, JArray potions)
    {
        Check(Tables.Find<HeroRows.Mantra>(mantraID) is not null, "没有该真言");
        var mantra = new Mantra(Heroes.Find(heroID).Mantra.OpenObject(mantraID));
        var levels = Tables.All<HeroRows.MantraLevel>();
        Check(mantra.Level < levels.Length - 1, "真言已达最高等级");
        long exp = mantra.Exp;
        foreach (var (potion, amount) in ReadGoods(potions))
        {
            var item = Tables.Find<Item>(potion);
            Check(item?.ItemType == ItemType.ExpPotion, "该物品不能使用");
            Bag.Take(potion, amount);
            exp += (long)amount * (item.ItemParam ?? 0);
        }
        Check(exp > mantra.Exp, "请选择材料");
        // The present level isn't passed, so the stored experience has to be the total, not the
        // rest within a level.
        var reached = StepLevel.At(exp, levels.Length - 1, level => levels[level].MantraExp);
        // Each level left behind is paid by its own row: going from 2 to 4 costs the gems of rows
        // 2 and 3, and staying costs 0. The old level must still be in place here.
        var gems = Bag.Take(ItemType.Gem, levels[mantra.Level..reached.Level].Sum(static level => level.GemCost));
        mantra.Level = reached.Level;
        mantra.Exp = reached.Exp;
        return new(mantra.Exp, gems[1].AsInt(), Bag.Rows);
    }

    /// <summary>Raises a skill that a mantra teaches.</summary>
    [Feature("Hero.Mantra")]
    public MantraSkillReply UpgradeMantraBuff(int heroID, int mantraID, int skillID)
    {
        var hero = Heroes.Find(heroID);
        // Whole entries are compared, so skill 12 isn't found in "112|13".
        Check(Tables.Find<HeroRows.Mantra>(mantraID)?.Buffs?.Split('|').Contains($"{skillID}") == true, "没有该真言");
        var mantra = new Mantra(hero.Mantra.OpenObject(mantraID));
        int level = mantra.Buff[skillID].OptInt(0);
        Check(level < mantra.Level, "请先提升真言等级");
        // BuffLevel is used as a number of soul stones, from the row of the skill's present level:
        // the step from 0 to 1 reads row 0.
        TakeSoulStones(hero, Tables.Find<HeroRows.MantraLevel>(level)!.BuffLevel);
        mantra.Buff[skillID] = level + 1;
        return new(level + 1, Bag.AmountOf(SoulStoneOf(hero)), Bag.AmountOf(ItemType.CommonStone));
    }

    [Feature("HeroBadge")]
    public SoulBadgeReply UpgradeSoulBadge(int heroID)
    {
        var hero = Heroes.Find(heroID);
        Check(DataOf(hero).CareerID != 0, "该英雄没有魂印");
        // Here the row of the level to be reached sets the price; when there is none, the badge
        // can't rise further.
        var price = Tables.Find<HeroRows.SoulBadgeLevel>(hero.SoulBadge + 1);
        Check(price is not null, "魂印已达最高等级");
        var gold = Bag.Take(ItemType.Gold, price.Gold);
        if (price.ItemID_1 is { } first) Bag.Take(first, price.ItemAmount_1 ?? 0);
        if (price.ItemID_2 is { } second) Bag.Take(second, price.ItemAmount_2 ?? 0);
        hero.SoulBadge++;
        return new(hero.SoulBadge, gold[1].AsInt(), Bag.Rows);
    }

    sealed class Mantra(JObject json) : Record(json)
    {
        public int Level { get => Get(0); set => Set(value); }
        public int Exp { get => Get(0); set => Set(value); }

        /// <summary>The levels of its skills by their numbers.</summary>
        public JObject Buff => Group();
    }
}
