/*
 * Two kinds of treasure share one table of places, told apart by their use. For the chests, some
 * places are drawn as full once a day and kept in Me.Today; within the day's hours each chest
 * opens once, but only a full one pays. For the maps, UseTreasureMap keeps a site in the profile,
 * and GetTreasureReward must follow it, since it demands that site, takes the map and clears the
 * site. Both draw their reward by weight and pay through Grant.
 */
namespace Realm.Modules;

// Treasure maps, and the chests of each day.
sealed partial class BigMapActions
{
    /// <summary>Gives the places of the chests that hold something for this player today.</summary>
    [Feature("Treasure")]
    public JArray GetBoxPos() => [FullBoxes.Copy()];

    [Feature("Treasure")]
    public ChestReply GetBoxReward(int id)
    {
        var (start, end) = TreasureRules.HoursOn(Now, Tables.Number);
        Check(start <= Now && Now < end, "本次宝箱活动已结束！");
        Check(Places(PlaceUse.Chest).Contains(id), "宝箱不存在");
        var opened = Me.Today[ModTreasure.OpenedKey].OptArray();
        Check(!Holds(opened, id), "宝箱已经打开过了");
        // Noted before asking whether the chest is full, so an empty one also counts as opened and
        // as a deed.
        Me.Today[ModTreasure.OpenedKey] = new JArray(opened.Select(static place => place.Copy())) { id };
        Me.Deeds.Add("OpenTreasureBox");
        // An empty chest is not refused: it answers with no goods and -1 in place of a reward's
        // ID.
        if (!Holds(FullBoxes, id)) return new([], [], -1);
        var reward = Draw(Tables.All<RewardBoxItem>(), static row => row.Weight);
        return new(Grant([new(reward.ItemID, reward.ItemAmount)]), Bag.Rows, reward.ID);
    }

    /// <summary>Gives the treasure's place. It stays the same until it has been dug up.</summary>
    [Feature("Treasure")]
    public JArray UseTreasureMap()
    {
        Check(Bag.AmountOf(ItemType.TreasureMap) > 0, "物品不足");
        int[] sites = Places(PlaceUse.Map);
        // The -1 left by the last dig is no listed site and so leads to a new draw. The map itself
        // is taken only at the dig.
        if (!sites.Contains(Site)) Site = sites[Random.Next(sites.Length)];
        return [Site];
    }

    [Feature("Treasure")]
    public TreasureReply GetTreasureReward()
    {
        Check(Places(PlaceUse.Map).Contains(Site), "还没有打开藏宝图");
        Bag.Take(ItemType.TreasureMap, 1);
        Site = -1;
        Me.Deeds.Add("DigTreasure");
        var found = Grant(Draw(Tables.All<TreasureMapItem>(), static row => row.Weight).Reward);
        return new(found, Bag.Rows, Bag.AmountOf(ItemType.TreasureMap));
    }

    int Site { get => Me.Profile.Json["TreasurePos"].OptInt(0); set => Me.Profile.Json["TreasurePos"] = value; }

    // Drawn at the day's first question.
    JArray FullBoxes
    {
        get
        {
            // Both the list shown and the reward read this stored draw, so they agree all day.
            if (Me.Today["BoxPos"] is JArray drawn) return drawn;
            int[] chests = Places(PlaceUse.Chest);
            Random.Shuffle(chests);
            Me.Today["BoxPos"] = new JArray(chests.Take(Tables.Number("Treasure.FullBoxes")).Select(static id => (JToken)id));
            return Me.Today["BoxPos"].AsArray();
        }
    }

    static bool Holds(JArray places, int id) => places.Any(place => place.AsInt() == id);

    int[] Places(PlaceUse use) => [.. Tables.All<RewardBoxPos>().Where(place => place.Use == $"{use}").Select(static place => place.PosID)];

    JArray Grant(Goods[] goods)
    {
        Bag.Give(goods);
        return Goods.Write(goods);
    }

    sealed record RewardBoxPos(int PosID, string Use);
    sealed record RewardBoxItem(int ID, int ItemID, int ItemAmount, int Weight);
    sealed record TreasureMapItem(int ID, int Weight, Goods[] Reward);
}
