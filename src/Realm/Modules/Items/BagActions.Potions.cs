/*
 * Turns potions into hero experience, skill points or stamina. Each method checks that there is
 * room for the effect before it takes the potion, so a refusal for lack of room costs nothing.
 */
namespace Realm.Modules;

// What heroes and the player drink.
sealed partial class BagActions
{
    /// <summary>Uses none that the hero can't take.</summary>
    public ExpPotionReply UseExpPotion(int item, int heroID, int amount)
    {
        var potion = Find(item);
        Check(potion is { ItemType: ItemType.ExpPotion, ItemParam: > 0 }, "该物品不能使用");
        CheckAmount(amount);
        var hero = Heroes.Find(heroID);
        int missing = Heroes.RoomFor(hero);
        Check(missing > 0, "英雄等级已达上限");
        // Rounds up, so the last potion may be used in part: with 250 missing and 100 in each
        // potion, (250 + 99) / 100 gives 3, and of 5 offered 2 stay in the bag.
        int used = Math.Min(amount, (missing + potion.ItemParam.Value - 1) / potion.ItemParam.Value);
        var left = Bag.Take(item, used);
        Heroes.AddExp(hero, (long)used * potion.ItemParam.Value);
        return new(hero.Exp, left[1].AsInt(), hero.Level);
    }

    public PotionReply UseSkillPotion(int item)
    {
        Check(Find(item).ItemType == ItemType.SkillPotion, "该物品不能使用");
        var points = My<HeroActions>().SkillPoints;
        Check(points.NowValue < points.Max, "技能点已满");
        var left = Bag.Take(item, 1);
        // Only what fits is added: at 15 of 20 points, a potion of 10 brings 5.
        points.Change(Math.Min(Find(item).ItemParam!.Value, points.Max - points.NowValue));
        return new(points.Value, points.RestoreStart, left[1].AsInt());
    }

    public PotionReply UseStaPotion(int item)
    {
        var potion = Find(item);
        Check(potion is { ItemType: ItemType.StaminaPotion, ItemParam: > 0 }, "该物品不能使用");
        My<StaminaActions>().CheckLimit();
        var left = Bag.Take(item, 1);
        var stamina = My<StaminaActions>().Value;
        // Adds the potion's full value; the only limit applied here is CheckLimit, before the
        // potion is taken.
        stamina.Change(potion.ItemParam.Value);
        return new(stamina.Value, stamina.RestoreStart, left[1].AsInt());
    }
}
