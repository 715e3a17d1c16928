namespace Realm.Modules;

// Ranks, ratings and histories.
sealed partial class HeroActions
{
    /// <summary>Takes the stones that the game has put into the meridians.</summary>
    [Feature("Hero.UpgradeMeridian")]
    public RankReply UpgradeRank(int heroID, int stones)
    {
        var hero = Heroes.Find(heroID);
        Check(hero.Rank < Tables.All<HeroRows.HeroRank>().Length, "英雄已达最高星级");
        FillMeridians(hero, stones);
        Check(MeridianAfter(hero) is null, "经脉尚未贯通");
        var gold = Bag.Take(ItemType.Gold, Tables.Find<HeroRows.HeroRank>(hero.Rank)!.UpgradeGold);
        hero.Rank++;
        hero.Meridian.Clear();
        return new(hero.Rank, gold[1].AsInt(), Bag.AmountOf(SoulStoneOf(hero)), Bag.AmountOf(ItemType.CommonStone));
    }

    /// <summary>Puts soul stones into the meridians.</summary>
    [Feature("Hero.UpgradeMeridian")]
    public MeridianReply PutStone(int heroID, int stones)
    {
        var hero = Heroes.Find(heroID);
        FillMeridians(hero, stones);
        int level = hero.Meridian["Level"].OptInt(0), inside = hero.Meridian["StoneCount"].OptInt(0);
        return new(level, inside, Bag.AmountOf(SoulStoneOf(hero)), Bag.AmountOf(ItemType.CommonStone));
    }

    /// <summary>Gives the new rating and the player's gold.</summary>
    [Feature("HeroRating")]
    public JArray UpgradeRating(int heroID)
    {
        var hero = Heroes.Find(heroID);
        var next = StonesOf(hero, hero.Rating + 1);
        Check(next is not null, "英雄已达最高品质");
        Check(hero.Spirit.All(isFilled => isFilled.OptBool(false)), "元神石尚未集齐");
        var gold = Bag.Take(ItemType.Gold, Tables.Find<HeroRows.HeroRating>(hero.Rating)!.GoldCost);
        hero.Rating++;
        Me.Deeds.Add("UpgradeHeroRating");
        hero.Spirit.Clear();
        foreach (var _ in next.Places) hero.Spirit.Add(false);
        return [hero.Rating, gold[1]];
    }

    /// <summary>Fills a place for spirit stones; gives what is left of them.</summary>
    [Feature("HeroRating")]
    public JArray AddSpiritStone(int heroID, int index)
    {
        var hero = Heroes.Find(heroID);
        var places = StonesOf(hero, hero.Rating)!.Places; // the hero may have more, which once were at the last rating
        Check(index >= 0 && index < places.Length, "没有该元神");
        Check(!hero.Spirit[index].OptBool(false), "元神已装备该元神石");
        var (item, amount, level) = places[index];
        Check(hero.Level >= level, $"英雄需达到{level}级才能装备");
        var left = Bag.Take(item, amount);
        hero.Spirit[index] = true;
        return [left[1]];
    }

    /// <summary>Gives the rows of the items that it took.</summary>
    public JArray ActiveHistory(int heroID, int index)
    {
        var hero = Heroes.Find(heroID);
        int[] histories = [.. DataOf(hero).History_ID.OfType<int>()];
        Check(index >= 0 && index < histories.Length, "没有该残卷");
        Check(!hero.History[index].OptBool(false), "此残卷已激活无需再次激活");
        var history = Tables.Find<HeroRows.History>(histories[index])!;
        Bag.Take(history.ItemID, history.ItemAmount);
        hero.History[index] = true;
        return [Bag.Rows];
    }

    /// <summary>Takes the hero's own soul stones first, then common ones.</summary>
    void TakeSoulStones(OwnedHero hero, int stones)
    {
        int own = Math.Min(stones, Bag.AmountOf(SoulStoneOf(hero)));
        Bag.Take(SoulStoneOf(hero), own);
        Bag.Take(ItemType.CommonStone, stones - own);
    }

    /// <summary>Puts soul stones into the meridians of the hero's rank.</summary>
    void FillMeridians(OwnedHero hero, int stones)
    {
        Check(stones >= 0, "数量有误");
        TakeSoulStones(hero, stones);
        while (stones > 0)
        {
            var next = MeridianAfter(hero);
            Check(next is not null, "经脉已全部贯通");
            int inside = hero.Meridian["StoneCount"].OptInt(0), added = Math.Min(stones, next.UpgradeStone - inside);
            stones -= added;
            bool isFull = inside + added == next.UpgradeStone;
            hero.Meridian["Level"] = isFull ? next.Level : next.Level - 1;
            hero.Meridian["StoneCount"] = isFull ? 0 : inside + added;
        }
    }

    // The point that is being filled; null when all of the rank are full.
    HeroRows.Meridian? MeridianAfter(OwnedHero hero) =>
        Tables.All<HeroRows.Meridian>().FirstOrDefault(point =>
            point.Rank == hero.Rank && point.Level == hero.Meridian["Level"].OptInt(0) + 1);

    // The places for spirit stones of a rating; null when the hero can't get so far.
    HeroRows.HeroRatingSuit? StonesOf(OwnedHero hero, int rating) =>
        Tables.All<HeroRows.HeroRatingSuit>().FirstOrDefault(step => step.ID == DataOf(hero).RatingsID && step.Rating == rating);

    HeroRows.Hero DataOf(OwnedHero hero) => Tables.Find<HeroRows.Hero>(hero.ID)!;
    int SoulStoneOf(OwnedHero hero) => DataOf(hero).SoulStoneID!.Value;
}
