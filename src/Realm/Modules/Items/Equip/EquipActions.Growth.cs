namespace Realm.Modules;

// How a piece gets stronger, whether a hero wears it or not.
sealed partial class EquipActions
{
    /// <summary>Uses up items, [[item, amount], ...], and other pieces.</summary>
    internal IntensifyReply Intensify(Piece piece, JArray items, JArray pieces)
    {
        var level = LevelOf(piece);
        Check(piece.Level < level.MaxLevel, "装备已强化至满级");
        Check(level.Level <= piece.Level, "请先突破装备");
        long gain = 0;
        foreach (var (item, amount) in ReadGoods(items))
        {
            Check(Tables.Find<Item>(item)?.ItemType == ItemType.IntensifyMat, "该材料不能用于强化");
            Bag.Take(item, amount);
            gain += (long)Tables.Find<Item>(item)!.ItemParam.GetValueOrDefault() * amount;
        }
        foreach (var fed in Read(pieces))
        {
            Check(fed.Json != piece.Json, "不能消耗正在强化的装备");
            Pieces.Remove(fed);
            gain += ExpOf(fed);
        }
        Check(gain > 0, "请先添加材料");
        Bag.Take(ItemType.Gold, Tables.Number("Equip.GoldForExp"), (int)Math.Min(gain, int.MaxValue));
        long most = level.GetExpByLevel(level.MaxLevel - 1);
        piece.Exp = LevelOf(piece, Math.Min(piece.Exp + gain, most)).Exp;
        Me.Deeds.Add("IntensifyEquip", LevelOf(piece).Level - level.Level);
        return new(piece.Exp, Bag.AmountOf(ItemType.Gold), Bag.Rows);
    }

    /// <summary>Lets the piece grow by a level that its experience has reached. Gives its new level and item rows.</summary>
    internal JArray Break(Piece piece)
    {
        var level = LevelOf(piece);
        Check(piece.Level < level.MaxLevel, "装备已强化至满级");
        Check(piece.Level < level.Level, "装备强化经验不足");
        Bag.Take(StoneFor(piece.Rating), Step(piece.Rating, piece.Level)!.BreakJade);
        piece.Level++;
        return [piece.Level, Bag.Rows];
    }

    /// <summary>Feeds the piece items and lets it grow by so many levels, all or nothing.</summary>
    internal RaiseReply Raise(Piece piece, JArray items, int levels)
    {
        int wanted = piece.Level + levels;
        Grow(); // what its experience has reached already, or it couldn't be fed
        if (items.Count > 0) Intensify(piece, items, []);
        Grow();
        Check(piece.Level == wanted, "装备强化经验不足");
        return new(piece.Level, piece.Exp, Bag.AmountOf(ItemType.Gold), Bag.Rows);

        void Grow()
        {
            while (piece.Level < wanted && piece.Level < LevelOf(piece).Level) Break(piece);
        }
    }

    /// <summary>Raises the piece's quality. Gives it and item rows.</summary>
    internal JArray Upgrade(Piece piece)
    {
        int next = piece.Rating + 1;
        Check(Tables.All<EquipRows.EquipAttr>().Any(row => row.ID == piece.ID && row.Rating == next), "装备已达最高品质");
        Check(Tables.Find<EquipRows.EquipRating>(next) is { LockUpgrade: false }, "该品质尚未开放");
        Check(piece.Level >= LevelOf(piece).MaxLevel, "装备尚未强化至满级");
        Bag.Take(StoneFor(next), Tables.Find<EquipRows.EquipRating>(piece.Rating)!.RankUpdate);
        piece.Rating = next;
        piece.Exp = LevelOf(piece).Exp; // the new quality may hold less
        return [next, Bag.Rows];
    }

    int StoneFor(int rating) => Tables.All<Item>().FirstOrDefault(item => item.ItemType == ItemType.BreakItem && item.Rating == rating)?.ID
        ?? throw new InvalidDataException($"The game data have no stone for equipment of quality {rating}");

    EquipRows.Intensify? Step(int rating, int level) =>
        Array.Find(Tables.All<EquipRows.Intensify>(), step => step.Rank == rating && step.Level == level);

    StepLevel LevelOf(Piece piece) => LevelOf(piece, piece.Exp);

    StepLevel LevelOf(Piece piece, long exp) =>
        StepLevel.At(exp, Tables.All<EquipRows.Intensify>().Count(step => step.Rank == piece.Rating) - 1, level =>
            Step(piece.Rating, level)?.Exp ?? 0);

    int ExpOf(Piece piece)
    {
        var equip = Tables.Find<EquipRows.Equip>(piece.ID)!;
        return IntensifierEquipMat.ExpOf(Tables.Find<EquipRows.EquipType>(equip.Type)!.Defuse,
            Tables.Find<EquipRows.EquipRating>(piece.Rating)!.Defuse,
            equip.HeroLevel, piece.Exp, Tables.Real("Hero.IntensifyDefuse"), Tables.Real("Hero.EquipIntensifyRatio"));
    }
}
