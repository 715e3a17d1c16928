/*
 * Works out the running season from a schedule text and the clock, and keeps one pass document per
 * player for it. Reward claims and the purchase first check that the run is still on, then test
 * and change the pass, and end by giving goods through the bag. GetState skips that check, so a
 * pass can still be shown after its run has ended. Experience comes in as an item, through
 * Receive.
 */
using static GameClient.GodOrderLevelRewardData;

namespace Realm.Modules;

/// <summary>The season pass: its seasons, experience, rewards and purchase.</summary>
sealed partial class GodOrderActions : TaskFamilyActions
{
    const string Func = "GodOrder";

    public GodOrderReply GetState(int seasonID, int version)
    {
        var state = new JObject
        {
            ["Stat"] = new JObject { ["Progress"] = Mine.Progress, ["Type"] = Mine.Type }, ["Reward"] = Mine.Reward.Copy()
        };
        var season = WriteSeason();
        // The caller sends the round and version it already holds; the bulky season description
        // goes out only if either differs.
        if ((seasonID, version) != (Run.Round, season["Version"].AsInt())) state["Info"] = season;
        return new(state, new() { ["DailyTask"] = DayTasks.State.Copy(), ["WeeklyTask"] = WeekTasks.State.Copy() }, DealtIDs);
    }

    /// <summary>Gives what was in it, and item rows.</summary>
    [Feature(Func)]
    public JArray GetReward(string key)
    {
        CheckSeason();
        var (_, level, track, goods) = Rewards.FirstOrDefault(reward => reward.Key == key);
        // An unknown key yields a default tuple whose goods are null, so this pattern refuses both
        // that and a reward without goods.
        Check(goods is { Length: > 0 }, "奖励不存在");
        // Level 1 is open from the start. Exp is a running total that completes its row's level:
        // level 5 needs Progress of at least the Exp in row 4.
        Check(level == 1 || Mine.Progress >= Tables.Find<Rows.GodOrderLevel>(level - 1)!.Exp, "封神令等级不足");
        Check(track == FreeTrack || Mine.Type != (int)GodOrderPayState.NOPAY, "请购买礼包开启奖励！");
        Check(!Mine.Reward[key].OptBool(false), "您已领取过该奖励");
        Mine.Reward[key] = true;
        Bag.Give(goods);
        return [Goods.Write(goods), Bag.Rows];
    }

    /// <summary>
    /// The price is what the player was shown, and a purchase goes through only if it equals the
    /// table's. Either package moves Type off NOPAY, so the common one can't be raised to the
    /// advanced one later.
    /// </summary>
    [Feature(Func)]
    public GodOrderBoughtReply BuyGodOrder(int type, int price)
    {
        CheckSeason();
        var season = Season;
        (int due, Goods[] goods) = (GodOrderPayState)type switch
        {
            GodOrderPayState.COMMONPAY => (season.CommonPrice, season.Gift),
            GodOrderPayState.ADVANCEPAY => (season.AdvancePrice, [.. season.Gift, .. season.Extra]),
            _ => throw Refusal.WrongRequest($"There is no package {type}"),
        };
        Check(Mine.Type == (int)GodOrderPayState.NOPAY, "每个赛季只能购买一个礼包");
        Check(price == due, "价格已变动，请重新购买");
        Check(Bag.AmountOf(ItemType.Jade) >= due, "翡翠不足");
        Bag.Take(ItemType.Jade, due);
        Mine.Type = type;
        Bag.Give(goods);
        return new(type, Goods.Write(goods), Bag.Rows);
    }

    /// <summary>
    /// Adds as long and caps at int.MaxValue, since an int sum could wrap to a negative total. The
    /// reply carries the new total, not the amount gained.
    /// </summary>
    [Receives(ItemType.RewardGodOrderExp)]
    internal JArray Receive(Item item, int amount) => [item.ID, Mine.Progress = (int)Math.Min((long)Mine.Progress + amount, int.MaxValue)];

    Run Run => Schedule.Parse(Tables.Text("GodOrder.Seasons")).Latest(Now);
    /// <summary>
    /// Rewards are looked up by this row's ID, while the pass and the client's reply carry the
    /// run's Round; don't swap one for the other.
    /// </summary>
    Rows.GodOrderSeason Season => TurnOf<Rows.GodOrderSeason>(Run.Round, static season => season.ID);

    /// <summary>
    /// Reading this can write: on the first read in a new round, Turn is given the old season
    /// number, so it must run before Season is overwritten.
    /// </summary>
    Pass Mine
    {
        get
        {
            var pass = new Pass(Me["_GodOrder"]);
            if (pass.Season == Run.Round) return pass;
            Me.Rounds.Turn("GodOrder", pass.Season, Run.Round, pass.Json);
            pass.Season = Run.Round;
            return pass;
        }
    }

    IEnumerable<(string Key, int Level, int Track, Goods[] Goods)> Rewards
    {
        get
        {
            int season = Season.ID;
            foreach (var row in Tables.All<Rows.GodOrderReward>().Where(row => row.Season == season))
            {
                yield return (KeyOf(row.Level, FreeTrack), row.Level, FreeTrack, row.Free);
                yield return (KeyOf(row.Level, PaidTrack), row.Level, PaidTrack, row.Paid);
            }
        }
    }

    void CheckSeason() => Check(Run.IsOn(Now), "本赛季已结束");

    JObject WriteSeason()
    {
        var run = Run;
        var row = Season;
        var levels = new JObject();
        foreach (var reward in Rewards) levels[reward.Key] = Goods.Write(reward.Goods);
        var season = new JObject
        {
            ["ID"] = run.Round, ["Title"] = row.Title, ["StartTime"] = run.Start, ["EndTime"] = run.End,
            ["CommonPrice"] = row.CommonPrice, ["AdvancePrice"] = row.AdvancePrice,
            ["AdvanceReward"] = Goods.Write(row.Gift), ["AdvanceExtReward"] = Goods.Write(row.Extra), ["Levels"] = levels,
        };
        // Computed before it is added, so the version depends only on the rest of the description.
        season["Version"] = Versions.Of(season);
        return season;
    }

    sealed class Pass(JObject json) : Record(json)
    {
        public int Season { get => Get(0); set => Set(value); }
        public int Progress { get => Get(0); set => Set(value); }

        /// <summary>A <see cref="GodOrderPayState"/>.</summary>
        public int Type { get => Get(0); set => Set(value); }
        public JObject Reward => Group();
    }

    static class Rows
    {
        public sealed record GodOrderSeason(int ID, string Title, int CommonPrice, int AdvancePrice, Goods[] Gift, Goods[] Extra);
        public sealed record GodOrderLevel(int Level, int Exp);
        public sealed record GodOrderReward(int Season, int Level, Goods[] Free, Goods[] Paid);
    }
}
