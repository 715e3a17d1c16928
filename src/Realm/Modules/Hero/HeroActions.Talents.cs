namespace Realm.Modules;

// Talents: raising, drawing, giving back and exchanging them.
sealed partial class HeroActions
{
    /// <summary>Gives the talent's new level and the player's soul material.</summary>
    [Feature("Hero.UpgradeTalent")]
    public JArray UpgradeTalent(int heroID, int index)
    {
        var hero = Heroes.Find(heroID);
        var talent = TalentOf(hero, index);
        Check(talent.TalentID != 0, "没有该天赋");
        Check(talent.Level < Tables.Find<HeroRows.HeroRank>(hero.Rank)!.TalentMaxLevel, "当前天赋已是最高级");
        var material = Bag.Take(ItemType.SoulStuff, LevelOf(talent).Upgrade);
        talent.Level++;
        return [talent.Level, material[1]];
    }

    /// <summary>Gives the player's talent locks and gems.</summary>
    [Feature("Hero.UpgradeTalent")]
    public JArray BuyLock(int amount)
    {
        Check(amount > 0, "数量有误");
        var gems = Bag.Take(ItemType.Gem, Tables.Number("Talent.LockPrice"), amount);
        return [Bag.Give(ItemType.TalentLock, amount)[1], gems[1]];
    }

    /// <summary>Turns soul stones, [[item, amount], ...], into soul material; gives its new amount and the rows of what it took.</summary>
    public JArray GetSophia(JArray stones)
    {
        long material = 0;
        foreach (var (stone, amount) in ReadGoods(stones))
        {
            Bag.Take(stone, amount);
            material += (long)amount * MaterialFor(stone);
        }
        int most = Tables.All<Item>().First(item => item.ItemType == ItemType.SoulStuff).MaxAmount;
        Check(Bag.AmountOf(ItemType.SoulStuff) + material <= most, "可容纳魂晶数已满！");
        return [Bag.Give(ItemType.SoulStuff, (int)material)[1], Bag.Rows];
    }

    /// <summary>
    /// Draws new talents for all places but the locked ones, and gives a <see cref="TalentsReply"/>. Without a list of places it gives
    /// all talents back instead: then the result is the player's gems and the hero's soul stones.
    /// </summary>
    [Feature("Hero.UpgradeTalent")]
    public JArray ResetTalent(int heroID, int[]? locked = null)
    {
        var hero = Heroes.Find(heroID);
        return locked is null ? GiveTalentsBack(hero) : DrawTalents(hero, locked);
    }

    /// <summary>Gives the talents that draws have replaced: [{"TalentID", "Rating", "Level"}, ...].</summary>
    public JArray GetDiscardedTalents(int heroID) => [Discarded(Heroes.Find(heroID))];

    /// <summary>Puts a replaced talent back and keeps the other instead; gives the player's soul material.</summary>
    [Feature("Hero.UpgradeTalent")]
    public JArray ExchangeTalent(int heroID, int discardedIndex, int index)
    {
        var hero = Heroes.Find(heroID);
        var discarded = Discarded(hero);
        Check(discardedIndex >= 0 && discardedIndex < discarded.Count, "请选择正确的组合置换");
        Talent now = TalentOf(hero, index), back = new(discarded[discardedIndex].AsObject());
        int price = LevelOf(back).Total + Tables.Number("Talent.Refresh_k") - ReturnFor(now) - ReturnFor(back);
        var material = price < 0 ? Bag.Give(ItemType.SoulStuff, -price) : Bag.Take(ItemType.SoulStuff, price);
        hero.Talent[index] = back.Json.Copy();
        discarded[discardedIndex] = now.Json.Copy();
        return [material[1]];
    }

    JArray GiveTalentsBack(OwnedHero hero)
    {
        var talents = hero.Talent.Select(json => new Talent(json.AsObject())).ToArray();
        int spent = talents.Sum(talent => LevelOf(talent).Total);
        Check(spent > 0, "无需重置天赋");
        var gems = Bag.Take(ItemType.Gem, Tables.Number("Hero.ResetTalentGemCost"));
        foreach (var talent in talents.Where(static talent => talent.Level > 0))
        {
            talent.Level = 0;
            if (talent.TalentID != 0) spent += LevelOf(talent).Upgrade; // what it takes to open it again
        }
        int cost = Tables.Number("Talent.StoneCost");
        return [gems[1], Bag.Give(SoulStoneOf(hero), (spent + cost - 1) / cost)[1]]; // nobody pays for nothing
    }

    TalentsReply DrawTalents(OwnedHero hero, int[] locked)
    {
        Check(locked.All(place => place is >= 0 and < HeroInfo.TalentCount) && locked.Distinct().Count() == locked.Length, "没有该天赋");
        int[] free = [.. Enumerable.Range(0, HeroInfo.TalentCount).Except(locked)];
        Check(free.Length > 0, "天赋已加锁无法洗炼");
        var locks = Bag.Take(ItemType.TalentLock, locked.Length);
        Bag.Take(ItemType.SoulStuff, Tables.Number("Talent.Refresh_k"), free.Length);

        while (hero.Talent.Count < HeroInfo.TalentCount) hero.Talent.Add(new Talent(new()).Json);
        var drawn = new JArray();
        foreach (int place in free)
        {
            var old = TalentOf(hero, place);
            Bag.Give(ItemType.SoulStuff, ReturnFor(old));
            if (old.TalentID != 0) Discard(hero, old);
            var talent = Draw(hero);
            hero.Talent[place] = talent.Json;
            drawn.Add(new JArray { talent.TalentID, talent.Rating });
        }
        return new(locks[1].AsInt(), Bag.AmountOf(ItemType.SoulStuff), drawn);
    }

    /// <summary>Draws a talent that suits the hero and that it hasn't; each quality is half as likely as the one below.</summary>
    Talent Draw(OwnedHero hero)
    {
        int[] mine = [.. hero.Talent.Select(json => json["TalentID"].OptInt(0))];
        var fitting = Array.FindAll(Tables.All<HeroRows.HeroTalent>(), talent => talent.Suits(DataOf(hero)));
        int highest = Tables.All<HeroRows.TalentLevel>().Max(level => level.Rating), rating = 1;
        while (rating < highest && Random.Next(2) == 0) rating++;
        int level = Math.Min(1, Tables.Find<HeroRows.HeroRank>(hero.Rank)!.TalentMaxLevel);
        return new(new())
        {
            TalentID = DrawAnother(fitting, static _ => 1, talent => mine.Contains(talent.ID)).ID,
            Rating = rating, Level = level
        };
    }

    void Discard(OwnedHero hero, Talent talent)
    {
        var discarded = Discarded(hero);
        discarded.Add(talent.Json.Copy());
        discarded.KeepLatest(HeroInfo.discardTalentAmountLimit);
    }

    JArray Discarded(OwnedHero hero)
    {
        var all = Me["_DiscardedTalent"]; // the game asks for it when it needs it
        if (all[hero.ID] is not JArray) all[hero.ID] = new JArray();
        return all[hero.ID].AsArray();
    }

    Talent TalentOf(OwnedHero hero, int index)
    {
        Check(index >= 0 && index < hero.Talent.Count, "没有该天赋");
        return new(hero.Talent[index].AsObject());
    }

    HeroRows.TalentLevel LevelOf(Talent talent) =>
        Tables.All<HeroRows.TalentLevel>().FirstOrDefault(row => row.Rating == talent.Rating && row.Level == talent.Level)
            ?? new(talent.Rating, talent.Level, 0, 0);

    /// <summary>The soul material that comes back when a talent is replaced.</summary>
    int ReturnFor(Talent talent) => (int)MathF.Floor(Tables.Real("Talent.Return_a") * LevelOf(talent).Total);

    /// <summary>What a soul stone is worth: as much as its hero is rare.</summary>
    int MaterialFor(int stone)
    {
        var item = Tables.Find<Item>(stone);
        Check(item?.ItemType is ItemType.SoulStone or ItemType.CommonStone, "该物品不能化魂");
        int rank = item.ItemType == ItemType.CommonStone
            ? 0
            : Tables.All<HeroRows.Hero>().First(hero => hero.SoulStoneID == stone).InitRank;
        return Tables.Number($"Talent.Convert_{rank}");
    }

    sealed class Talent(JObject json) : Record(json)
    {
        public int TalentID { get => Get(0); set => Set(value); }
        public int Rating { get => Get(1); set => Set(value); }
        public int Level { get => Get(0); set => Set(value); }
    }
}
