/*
 * Raises a skill shared by a group of heroes: soul stones turn into experience, gold is paid per
 * stone, and the level follows from the experience gathered so far. Every hero of the group must
 * meet the rating and rank of a level before it opens.
 */
namespace Realm.Modules;

// Skills that several heroes have together.
sealed partial class HeroActions
{
    /// <summary>Raises one with soul stones, [[item, amount], ...].</summary>
    public IntensifyReply UpgradeComboSkill(int comboID, JArray stones)
    {
        var combo = Tables.Find<HeroRows.ComboSkill>(comboID);
        Check(combo is not null, "没有该技能");
        var heroes = combo.Hero_ID.OfType<int>().Select(Heroes.Find).ToArray();
        var rows = Tables.All<HeroRows.ComboSkillLevel>();
        // Counting stops at the first row that some hero fails: if all pass rows 1 to 3 and one
        // fails row 4, the highest level is 3, whatever row 5 asks.
        int highest = Math.Max(1, rows.TakeWhile(row => heroes.All(hero => hero.Rating >= row.Rating && hero.Rank >= row.Rank)).Count());
        var skill = new ComboSkill(Me["ComboSkill"].OpenObject(comboID));
        Check(skill.Level < highest, "技能等级已达上限");

        long exp = skill.Exp, count = 0;
        foreach (var (stone, amount) in ReadGoods(stones))
        {
            Check(Tables.Find<Item>(stone)?.ItemType == ItemType.SoulStone, "该物品不能使用");
            Bag.Take(stone, amount);
            bool isOwn = heroes.Any(hero => SoulStoneOf(hero) == stone);
            // If a were 10 and b were 2, three stones of a group member would add 60, and three
            // others 30.
            exp += (long)amount * Tables.Number("Hero.AddComboSkillExp_a") * (isOwn ? Tables.Number("Hero.AddComboSkillExp_b") : 1);
            count += amount;
        }
        Check(count > 0, "请选择材料");
        Bag.Take(ItemType.Gold, Tables.Number("Hero.UpgradeComboSkillCost"), (int)Math.Min(count, int.MaxValue));
        (skill.Level, skill.Exp) = Levels.Reach(exp, Array.ConvertAll(rows, row => row.Exp), highest);
        return new(skill.Exp, Bag.AmountOf(ItemType.Gold), Bag.Rows);
    }

    sealed class ComboSkill(JObject json) : Record(json)
    {
        public int Level { get => Get(1); set => Set(value); }
        public int Exp { get => Get(0); set => Set(value); }
    }
}
