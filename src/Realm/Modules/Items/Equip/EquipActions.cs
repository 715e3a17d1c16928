/*
 * Makes equipment, breaks it up and finds the unworn pieces that are to grow. Fuse pays the
 * materials, draws a quality and adds the new piece; Defuse removes pieces and gives back part of
 * their cost. The public methods for growth look a piece up by equipment and index, then hand it
 * to the overload that takes a Piece. Nothing is kept in fields here: the pieces belong to the
 * player and are reached through Pieces.
 */
namespace Realm.Modules;

/// <summary>Making equipment, breaking it up, and making unworn pieces stronger.</summary>
sealed partial class EquipActions : ModuleActions
{
    internal Pieces Pieces => new(Me);

    /// <summary>A stone assures its own quality.</summary>
    [Feature("Intensify")]
    public CraftReply Fuse(int equipID, int? ratingStone)
    {
        var equip = Tables.Find<EquipRows.Equip>(equipID);
        // An unknown equipment gives null here as well, so it gets the same refusal as one without
        // a price.
        Check(equip?.GoldCost is not null, "该装备无法打造");
        Bag.Take(equip.SubItem);
        // Without a stone this stays 0, and DrawRating then starts from the lowest quality if all
        // are above 0.
        int assured = 0;
        if (ratingStone is { } stone)
        {
            Check(Tables.Find<Item>(stone)?.ItemType == ItemType.RatingStone, "无法使用该品质石");
            Bag.Take(stone, equip.RatingStone);
            assured = Tables.Find<Item>(stone)!.Rating;
        }
        Bag.Take(ItemType.Gold, equip.GoldCost.Value);
        Me.Deeds.Add("BuildEquip");
        var piece = new Piece(new()) { ID = equipID, Rating = DrawRating(equipID, assured), Level = 0, Exp = 0 };
        // The index is read for the reply only after Add, as the piece is made here without one.
        Pieces.Add(piece);
        return new(piece.Rating, piece.Index, Bag.AmountOf(ItemType.Gold), Bag.Rows);
    }

    /// <summary>Gives what breaking the pieces up would bring: [[item, amount], ...].</summary>
    public JArray GetDefuseReward(JArray pieces) => [Goods.Write(RewardsOf(Read(pieces)))];

    /// <summary>The same, and item rows.</summary>
    [Feature("ExplodeEquip")]
    public JArray Defuse(JArray pieces)
    {
        // All pieces are found before the first is removed, so a wrong name among them is refused
        // while none is gone yet.
        var list = Read(pieces);
        foreach (var piece in list) Pieces.Remove(piece);
        var rewards = RewardsOf(list);
        Bag.Give(rewards);
        return [Goods.Write(rewards), Bag.Rows];
    }

    /// <summary>
    /// The overload called here works on any piece, worn or not; only the lookup in Pieces limits
    /// this one to unworn ones.
    /// </summary>
    [Feature("UpgradeEquip")]
    public IntensifyReply Intensify(int equipID, int index, JArray items, JArray pieces) =>
        Intensify(Pieces.Find(equipID, index), items, pieces);

    [Feature("UpgradeEquip")]
    public RaiseReply RaiseEquip(int equipID, int index, JArray items, int levels) =>
        Raise(Pieces.Find(equipID, index), items, levels);

    // The game names the stones as well, but the tables say what it takes.
    [Feature("UpgradeEquip")]
    public JArray Break(int equipID, int index, JArray stones) => Break(Pieces.Find(equipID, index));

    [Feature("UpgradeEquip")]
    public JArray Upgrade(int equipID, int index, JArray stones) => Upgrade(Pieces.Find(equipID, index));

    /// <summary>
    /// Turns the item into pieces of equipment, one for each of the amount. ItemParam names the
    /// equipment, and the item's own rating becomes the quality.
    /// </summary>
    [Receives(ItemType.RewardEquip)]
    internal JArray Receive(Item item, int amount)
    {
        for (int i = 0; i < amount; i++) Pieces.Add(new(new()) { ID = item.ItemParam!.Value, Rating = item.Rating, Level = 0, Exp = 0 });
        return [item.ID, 0, amount];
    }

    /// <summary>Reads [[equipment, index], ...]; no piece may be named twice.</summary>
    internal Piece[] Read(JArray pieces)
    {
        // Without this check a piece named twice would count twice in the rewards of
        // GetDefuseReward.
        var named = ReadPairs(pieces);
        Check(named.Distinct().Count() == named.Length, "装备重复");
        return Array.ConvertAll(named, name => Pieces.Find(name.A, name.B));
    }

    /// <summary>
    /// Starts at the best quality not above the assured one and climbs a step for each lucky draw,
    /// up to the highest. With qualities 1 to 4, 2 assured and a chance of 0.1, a 3 or better comes
    /// in 10% of cases and a 4 in 1%. The equipment needs at least one EquipAttr row, or there is
    /// nothing to return.
    /// </summary>
    int DrawRating(int equipID, int assured)
    {
        int[] ratings = [.. from row in Tables.All<EquipRows.EquipAttr>() where row.ID == equipID orderby row.Rating select row.Rating];
        int place = Math.Max(0, Array.FindLastIndex(ratings, rating => rating <= assured));
        float chance = Tables.Real("Equip.BetterRatingChance");
        while (place < ratings.Length - 1 && Random.NextSingle() < chance) place++;
        return ratings[place];
    }

    /// <summary>
    /// Halves are rounded down for each piece before they are added up: two pieces made of 3 each
    /// bring 2, not 3. A part of 1 halves to 0 and is left out.
    /// </summary>
    Goods[] RewardsOf(Piece[] pieces) => [.. Goods.Sum(pieces.SelectMany(PartsOf)).Where(static part => part.Amount > 0)];

    // Half of what it was made of, and a stone of its quality.
    IEnumerable<Goods> PartsOf(Piece piece)
    {
        var halves = Tables.Find<EquipRows.Equip>(piece.ID)!.SubItem.Select(static part => part with { Amount = part.Amount / 2 });
        return halves.Append(Stone(piece.Rating));
    }

    Goods Stone(int rating) => new(StoneFor(rating), 1);
}
