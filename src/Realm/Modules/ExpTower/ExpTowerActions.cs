/*
 * Lets the player climb a tower floor by floor and earn experience and goods on the floors that
 * are open. FightBoss and BossWin open the next floor; EnterExpTower and GetExpTowerReward frame a
 * paid run on an open one, and Sweep gives the yield of an earlier run in a single call. Kills and
 * loot are told by the caller, so they are held against the tables before they are given. The
 * highest floor, the record of each floor and the experience gained today are kept in the player's
 * document.
 */
namespace Realm.Modules;

/// <summary>The tower. Keepers are fought for nothing, one floor after the other; runs and sweeps cost tickets.</summary>
[Feature("ExpTower")]
sealed class ExpTowerActions : ModuleActions
{
    const int FloorsWorthTelling = 10;
    const string WrongLoot = "战利品有误";

    public void FightBoss(int floor)
    {
        // The floor has to lie just above the highest open one. With CurrentTower at 4, floor 3 is
        // refused with the first message and floor 6 with the second.
        Check(Find(floor).Level == CurrentTower + 1, floor <= CurrentTower ? "该层已经解锁" : "请勿跨层挑战!");
        My<BattleActions>().Begin(GameMode.ExpTower, floor);
    }

    public JArray BossWin(int floor) => My<BattleActions>().End(GameMode.ExpTower, floor, isWon: true, notes =>
    {
        // Both kinds of battle share a game mode and a floor number. Only a paid run notes
        // UseCard, so its absence shows that this battle was begun by FightBoss.
        Check(!notes["UseCard"].IsValid, "战斗尚未开始");
        State["CurrentTower"] = floor;
        // Counting rows finds the top as long as floors are numbered from 1 without gaps.
        if (floor == Tables.All<ExpTowerLevel>().Length) My<BroadcastActions>().Praise("登上了锁妖塔的塔尖");
        else if (floor % FloorsWorthTelling == 0) My<BroadcastActions>().Praise($"登上了锁妖塔第{floor}层");
        return [];
    });

    /// <summary>Gives the tickets and the double cards that are left.</summary>
    public JArray EnterExpTower(int floor, bool useCard)
    {
        Pay(floor, useCard);
        My<BattleActions>().Begin(GameMode.ExpTower, floor)["UseCard"] = useCard;
        Me.Deeds.Add("PlayExpTower");
        return [Bag.AmountOf(ItemType.ExpTowerTicket), Bag.AmountOf(ItemType.DoubleExpCard)];
    }

    /// <summary>Gives a <see cref="TowerRunReply"/>.</summary>
    public JArray GetExpTowerReward(int floor, int kills, JArray drops, bool useCard) =>
        My<BattleActions>().End(GameMode.ExpTower, floor, isWon: false, notes =>
        {
            // The note must exist and agree with the caller, so a keeper's fight can't end as a
            // run, nor a run without a card as one with it.
            Check(notes["UseCard"].IsValid && notes["UseCard"].AsBool() == useCard, "战斗尚未开始");
            Check(kills >= 0 && kills <= MostKills, WrongLoot);
            var data = Find(floor);
            Bag.Give(CheckDrops(floor, kills, drops));
            float exp = 0;
            // Each kill is passed the day's total with this run's earlier kills added, so the sum
            // can't be replaced by one kill's experience times the number of kills.
            for (int kill = 0; kill < kills; kill++) exp += data.KillExp(Me.Profile.Level, GainedExp + (int)exp, useCard);
            // The record leaves out the card and the day's total: 30 kills at 20 each make 600. It
            // never falls, and Sweep builds on it.
            Records[floor] = Math.Max(Records[floor].OptInt(0), kills * data.Exp);
            Earn((int)exp);
            var me = Me.Profile;
            return new TowerRunReply(Bag.Rows, me.Level, me.Exp, GainedExp, me.AdvancedLevel, me.AdvancedExp, kills * data.Exp, Stamina);
        });

    public TowerSweepReply Sweep(int floor, int times, bool useCard, int exp, JArray items)
    {
        var data = Pay(floor, useCard);
        int record = Records[floor].OptInt(0);
        Check(record > 0, "您未在该层获得过经验！");
        Check(times == 1, "数量有误");
        Bag.Take(ItemType.ExpTowerSweepTicket, 1);
        int earned = data.SweepExp(record, Me.Profile.Level, GainedExp, useCard);
        // The caller's figure is only an upper check, with the world level's bonus allowed for;
        // what is credited below is the amount worked out here.
        Check(exp <= My<WorldLevelActions>().WithBonus(earned), WrongLoot);
        Bag.Give(CheckSwept(data, record, ReadGoods(items)));
        Earn(earned);
        var me = Me.Profile;
        return new(Bag.Rows, me.Level, me.Exp, GainedExp, me.AdvancedLevel, me.AdvancedExp, Bag.AmountOf(ItemType.ExpTowerTicket),
            Bag.AmountOf(ItemType.DoubleExpCard), Bag.AmountOf(ItemType.ExpTowerSweepTicket), Stamina);
    }

    JObject State => Me["ExpTower"];
    JObject Records => State.OpenObject("LastGetExp");
    int CurrentTower => State["CurrentTower"].OptInt(0);
    int GainedExp => Me.Today[ModExpTower.GainedKey].OptInt(0);

    /// <summary>New levels bring some.</summary>
    JArray Stamina
    {
        get
        {
            var stamina = My<StaminaActions>().Value;
            return [stamina.Value, stamina.RestoreStart];
        }
    }

    // A wave comes a second after the last one has fallen.
    int MostKills => ModExpTower.EMENY_COUNT * Tables.Number("ExpTower.MaxTime");

    ExpTowerLevelData Find(int floor) => Tables.Find<ExpTowerLevel>(floor) is { } row
        ? new(floor, row.Name, row.Level, row.Exp, row.MaxExp, row.DropProbability, Tables.Real) : throw Refusal.Because("没有这一层");

    ExpTowerLevelData Pay(int floor, bool useCard)
    {
        var data = Find(floor);
        Check(floor <= CurrentTower, "该层尚未解锁");
        Bag.Take(ItemType.ExpTowerTicket, Tables.Number("ExpTower.Ticket"));
        if (useCard) Bag.Take(ItemType.DoubleExpCard, 1);
        return data;
    }

    // The world level's bonus doesn't count towards the day's mark.
    void Earn(int exp)
    {
        Me.Today[ModExpTower.GainedKey] = GainedExp + exp;
        My<PlayerActions>().EarnExp(exp);
    }

    /// <summary>Each row comes once and within its cap, and each drop took a kill.</summary>
    Goods[] CheckDrops(int floor, int kills, JArray drops)
    {
        // An unknown row number gives null here. The comparison with the floor then fails in the
        // next step, before the caps are read, and the steps after it can rely on a row.
        var told = Array.ConvertAll(ReadPairs(drops), pair => (Row: Tables.Find<ExpTowerReward>(pair.A)!, Amount: pair.B));
        // The draw that reaches the total may go beyond it. With a total of 10 and 4 a draw, three
        // draws give 12, and anything below 14 passes.
        bool isWithinCaps = told.All(drop =>
            drop.Row?.TowerID == floor && drop.Amount > 0 && drop.Amount < drop.Row.Total + drop.Row.RewardAmount);
        Check(isWithinCaps, WrongLoot);
        // The cap is checked for each entry alone, so a row told twice could otherwise pass it
        // twice.
        Check(told.DistinctBy(static drop => drop.Row).Count() == told.Length, WrongLoot);
        Check(told.Sum(static drop => drop.Row.DrawsFor(drop.Amount)) <= kills, WrongLoot);
        return Array.ConvertAll(told, static drop => new Goods(drop.Row.RewardID, drop.Amount));
    }

    /// <summary>The goods of each kind of enemy fit into the draws that the record is good for.</summary>
    Goods[] CheckSwept(ExpTowerLevelData floor, int record, Goods[] goods)
    {
        var rows = Array.FindAll(Tables.All<ExpTowerReward>(), row => row.TowerID == floor.Level);
        // Goods name an item and not a row, so the first row of this floor with that item decides
        // the kind and the size of a draw.
        var told = Array.ConvertAll(goods, good => (Row: Array.Find(rows, row => row.RewardID == good.Item)!, good.Amount));
        Check(told.All(static drop => drop.Row is not null), WrongLoot);
        // Draws are summed for each kind apart, so what one kind of enemy leaves unused can't
        // cover goods of another.
        foreach (var kind in told.GroupBy(static drop => drop.Row.Type))
            Check(kind.Sum(static drop => drop.Row.DrawsFor(drop.Amount)) <= floor.SweepDraws(record, kind.Key), WrongLoot);
        return goods;
    }

    sealed record ExpTowerLevel(int ID, string Name, int Level, int Exp, int MaxExp, int DropProbability);

    sealed record ExpTowerReward(int ID, int TowerID, ExpTowerType Type, int Total, int RewardID, int RewardAmount)
    {
        /// <summary>
        /// Rounds up, since part of a draw still took a whole one: 7 pieces at 3 a draw are (7 + 3
        /// - 1) / 3 = 3 draws. The sum is done in long so that a huge amount can't overflow.
        /// </summary>
        public long DrawsFor(int amount) => (amount + (long)RewardAmount - 1) / RewardAmount;
    }
}
