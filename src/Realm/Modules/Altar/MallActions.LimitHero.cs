/*
 * Runs a weekly event in which gems buy draws, draws bring score, and score opens chests and
 * counts in a ranking. Calls that draw or open a chest first pass Running, which refuses an event
 * number other than this week's. The player's record is reached through MyEntry, which turns it
 * over to the new week on first use, even when it is only read. Summon takes the gems, draws
 * through SummonActions, then adds the score and enters it in the ranking.
 */
namespace Realm.Modules;

// The limited-time hero. Each week has one, in the order of the table "LimitHero"; an event's number is that of its week.
sealed partial class MallActions : ModuleActions
{
    /// <summary>Gives the event and the player's score.</summary>
    public JArray InitLimitHero(int heldID = 0, int heldVersion = 0)
    {
        var hero = HeroOf(ThisWeek);
        var entry = MyEntry;
        var json = new JObject
        {
            ["ID"] = ThisWeek, ["HeroID"] = hero.HeroID, ["TenCostTip"] = hero.TenCostTip, ["OneCostCount"] = entry.Singles,
            ["StartTime"] = WeekEnd - GameCalendar.Week, ["EndTime"] = WeekEnd, ["ShowTimeBegin"] = WeekEnd - GameCalendar.Week,
            ["ShowTimeEnd"] = WeekEnd, ["OnceCost"] = hero.OnceCost, ["TenCost"] = hero.TenCost,
            ["Pool"] = new JArray(PoolOf(hero).Select(static lot => new JArray { lot.Item, lot.Weight })),
            ["Rewards"] = new JArray(Tables.All<LimitHeroChest>().Select(chest =>
                new JArray { chest.ID, chest.Score, chest.Sprite, Goods.Write(ContentsOf(chest, hero)) })),
            ["RankRewards"] = new JArray(Tables.All<LimitHeroPrize>().Select(static prize => new JArray { prize.Places, prize.Text })),
        };
        return [json, entry.Score];
    }

    /// <summary>Gives for each chest whether it is still closed (0), earned (1) or opened (2).</summary>
    public JArray GetPackageRewardState(int eventID) => [new JArray(Tables.All<LimitHeroChest>().Select(chest =>
        new JArray { chest.ID, MyEntry.Opened[chest.ID].OptBool(false) ? 2 : MyEntry.Score >= chest.Score ? 1 : 0 }))];

    /// <summary>Opens a chest; gives item rows.</summary>
    public JArray GetLimitHeroReward(int eventID, int chestID)
    {
        var hero = Running(eventID);
        var chest = Tables.Find<LimitHeroChest>(chestID);
        // Score is only compared, not spent, so the same score opens each chest that it reaches,
        // once.
        Check(chest is not null && MyEntry.Score >= chest.Score, "祈愿值不足");
        Check(!MyEntry.Opened[chestID].OptBool(false), "已领取该奖励");
        MyEntry.Opened[chestID] = true;
        Bag.Give(ContentsOf(chest, hero));
        return [Bag.Rows];
    }

    [Feature("LimitHero")]
    public LimitHeroCallReply Call_1(int eventID)
    {
        var hero = Running(eventID);
        return Summon(hero, hero.OnceCost, 1, isSure: ++MyEntry.Singles % SummonActions.Round == 0);
    }

    [Feature("LimitHero")]
    public LimitHeroCallReply Call_10(int eventID)
    {
        var hero = Running(eventID);
        // Singles stays as it is: ten at once have a promise of their own and don't touch the
        // count towards a sure single draw.
        return Summon(hero, hero.TenCost, SummonActions.Round, isSure: true);
    }

    long WeekEnd => GameCalendar.NextWeek(Now);
    /// <summary>
    /// WeekEnd moves on by one Week at a time, so the quotient rises by exactly one; entries and
    /// rankings tell weeks apart by it.
    /// </summary>
    int ThisWeek => (int)(WeekEnd / GameCalendar.Week);

    LimitHeroEntry MyEntry
    {
        get
        {
            var entry = new LimitHeroEntry(Me["_LimitHero"]);
            if (entry.Week == ThisWeek) return entry;
            // Read before Turn gets the old record, and put back after it: 27 single draws leave
            // 7, so the third single draw of the new week is sure.
            int towardsSure = entry.Singles % SummonActions.Round;
            Me.Rounds.Turn("LimitHero", entry.Week, ThisWeek, entry.Json);
            entry.Week = ThisWeek;
            entry.Singles = towardsSure; // they are paid for, and the promise knows no weeks
            return entry;
        }
    }

    LimitHero HeroOf(int week) => TurnOf<LimitHero>(week, static hero => hero.HeroID);
    LimitHero Running(int eventID) => eventID == ThisWeek ? HeroOf(eventID) : throw Refusal.Because("活动已结束");

    LimitHeroCallReply Summon(LimitHero hero, int cost, int times, bool isSure)
    {
        Bag.Take(ItemType.Gem, cost);
        var drawn = My<SummonActions>().Summon(PoolOf(hero), times, isSure);
        // The new total is entered, not the gain: with a ScoreADraw of 10, ten draws raise 50 to
        // 150, and 150 goes into the ranking.
        EnterRanking(MyEntry.Score += times * hero.ScoreADraw);
        return new(Bag.AmountOf(ItemType.Gem), drawn, Bag.Rows, MyEntry.Score, MyEntry.Singles);
    }

    /// <summary>
    /// One table serves all weeks: a row without an ItemID stands for the week's own hero, as the
    /// card if IsHero is set and otherwise as the stones.
    /// </summary>
    Lot[] PoolOf(LimitHero hero) => [.. Tables.All<LimitHeroItem>().Select(row =>
        new Lot(row.ItemID ?? (row.IsHero ? hero.CardID : hero.StoneID), row.Amount, row.Weight, row.IsSpecial))];

    /// <summary>
    /// A chest without a number of Stones holds the hero's card itself; the chest's own items
    /// follow either way.
    /// </summary>
    static Goods[] ContentsOf(LimitHeroChest chest, LimitHero hero) =>
        [chest.Stones is { } stones ? new(hero.StoneID, stones) : new(hero.CardID, 1), .. chest.Item];

    /// <summary>What a player has done in one week.</summary>
    sealed class LimitHeroEntry(JObject json) : Record(json)
    {
        public int Week { get => Get(0); set => Set(value); }
        public int Score { get => Get(0); set => Set(value); }

        /// <summary>Single summons, together with those that the week before left on the way to a sure one.</summary>
        public int Singles { get => Get(0); set => Set(value); }

        /// <summary>The chests by their numbers.</summary>
        public JObject Opened => Group();
    }

    sealed record LimitHero(int HeroID, int CardID, int StoneID, int OnceCost, int TenCost, int ScoreADraw, string TenCostTip);
    sealed record LimitHeroItem(int ID, int? ItemID, bool IsHero, int Amount, int Weight, bool IsSpecial);
    sealed record LimitHeroChest(int ID, int Score, int Sprite, int? Stones, Goods[] Item);
}
