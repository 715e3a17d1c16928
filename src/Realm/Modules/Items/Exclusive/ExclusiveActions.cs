/*
 * Forges, breaks through and feeds the one exclusive piece of a hero, which is stored as JSON in
 * hero.Exclusive. ForgingExclusive must come first; the other two get the piece through Owned,
 * which refuses one not yet forged. Breaking through raises the highest level, and Intensify feeds
 * the piece up to it. Piece wraps the hero's JSON, so setting its properties is all the saving
 * done here.
 */
namespace Realm.Modules;

/// <summary>The equipment that is made for one hero alone.</summary>
sealed class ExclusiveActions : ModuleActions
{
    /// <summary>Gives item rows and the new piece.</summary>
    public JArray ForgingExclusive(int id)
    {
        var hero = Heroes.Find(Find(id).HeroID);
        int needed = Tables.Number("Exclusive.HeroLevel");
        Check(hero.Level >= needed, $"英雄等级达到{needed}级后解锁专属武器！");
        Check(hero.Exclusive.Count == 0, "专属武器已锻造");
        // Time 0 is the price of forging; breaks are paid from time 1 on.
        Pay(id, 0);
        // The object can be discarded because its setters have written into hero.Exclusive. From
        // then on the JSON isn't empty, which is how a second forging is refused.
        _ = new Piece(hero.Exclusive) { ID = id, Level = 0, Exp = 0, Break = 0 };
        return [Bag.Rows, hero.Exclusive];
    }

    /// <summary>Raises the highest level that the piece can reach. Gives how often that was done, and item rows.</summary>
    public JArray EquipmentBreak(int id)
    {
        var piece = Owned(id);
        Check(piece.Break < Find(id).BreakTime, "已达突破上限");
        // The price is that of the break about to happen: a piece with 0 breaks pays for time 1.
        Pay(id, piece.Break + 1);
        piece.Break++;
        return [piece.Break, Bag.Rows];
    }

    /// <summary>Feeds soul stones, [[item, amount], ...], to the piece.</summary>
    public ExclusiveReply Intensify(int id, JArray items)
    {
        var piece = Owned(id);
        int old = piece.Level, highest = Find(id).HighestLevel(piece.Break);
        Check(old < highest, "已达等级上限，请先突破");
        long gain = 0;
        foreach (var (item, amount) in ReadGoods(items))
        {
            // An unknown item or one of another type is worth 0 and so is refused before it is
            // taken.
            int exp = ExpOf(Tables.Find<Item>(item), Find(id).HeroID);
            Check(exp > 0, "该物品不能用于强化");
            Bag.Take(item, amount);
            gain += (long)exp * amount;
        }
        Check(gain > 0, "请先添加物品");
        // The level is worked out afresh from all the experience together, so piece.Exp holds the
        // total and not just the part since the last level.
        var level = StepLevel.At(piece.Exp + gain, highest, step => Tables.Find<ExclusiveLevel>(step)?.Exp ?? 0);
        // Each level left behind has its own price in items: going from 3 to 5 pays the rows of 3
        // and 4. A level without a row costs nothing.
        for (int passed = old; passed < level.Level; passed++) Bag.Take(Tables.Find<ExclusiveLevel>(passed)?.Item ?? []);
        piece.Level = level.Level;
        piece.Exp = level.Exp;
        return new(piece.Level, piece.Exp, Bag.Rows);
    }

    ExclusiveEquipment Find(int id) => Tables.Find<ExclusiveEquipment>(id) ?? throw Refusal.Because("专属武器不存在");

    Piece Owned(int id)
    {
        // A hero without a piece has an empty object, whose ID reads as 0 and doesn't match.
        var piece = new Piece(Heroes.Find(Find(id).HeroID).Exclusive);
        Check(piece.ID == id, "请先锻造专属武器");
        return piece;
    }

    void Pay(int id, int time)
    {
        // A missing price is an error in the game data, not something the player did, so it is no
        // Refusal.
        var price = Array.Find(Tables.All<ExclusiveBreak>(), row => row.ID == id && row.Time == time);
        Bag.Take(price?.MatItem ?? throw new InvalidDataException($"The game data have no price for break {time} of {id}"));
    }

    /// <summary>
    /// A soul stone's ItemParam names its hero; stones of the piece's own hero have a value of
    /// their own.
    /// </summary>
    int ExpOf(Item? item, int heroID) => item?.ItemType switch
    {
        ItemType.SoulStone => Tables.Number(item.ItemParam == heroID ? "Exclusive.ConsumeMine" : "Exclusive.ConsumeNotMine"),
        ItemType.CommonStone => Tables.Number("Exclusive.ConsumeUniversal"),
        _ => 0,
    };

    sealed class Piece(JObject json) : Record(json)
    {
        public int ID { get => Get(0); set => Set(value); }
        public int Level { get => Get(0); set => Set(value); }
        public int Exp { get => Get(0); set => Set(value); }

        /// <summary>How often it was broken through.</summary>
        public int Break { get => Get(0); set => Set(value); }
    }

    sealed record ExclusiveEquipment(int ID, int HeroID, int BasicLevelLimit, int BreakTime, string LevelLimit)
    {
        /// <summary>
        /// LevelLimit lists what is added after 0, 1, 2... breaks: with a basic limit of 30 and
        /// "0|10|20", one break gives 40. It needs an entry for every number of breaks up to
        /// BreakTime.
        /// </summary>
        public int HighestLevel(int breaks) => BasicLevelLimit + int.Parse(LevelLimit.Split('|')[breaks]);
    }

    sealed record ExclusiveBreak(int ID, int Time, Goods[] MatItem);
    sealed record ExclusiveLevel(int Level, int Exp, Goods[] Item);
}
