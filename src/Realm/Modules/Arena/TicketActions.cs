namespace Realm.Modules;

/// <summary>What all three arenas have: fights a day, tickets for more, a bounded log, and rewards by bands of places.</summary>
abstract class TicketActions(ArenaKeys keys) : ModuleActions
{
    const int LogLength = 20;

    protected ArenaKeys Keys => keys;

    /// <summary>What the realm keeps of the player in this arena.</summary>
    protected JObject Mine => Me[$"_{Keys.Feature}"];

    protected int PlayedToday => Me.Today[Keys.Played].OptInt(0);

    /// <summary>The last fights, the newest first: "Enemy" (a number), "Time", "Win", "IsDefence", and what the arena adds.</summary>
    protected IEnumerable<JToken> Fights => IsNewestFirst ? Kept : Kept.Reverse();

    JArray Kept => Me.List($"_{Keys.Feature}Log");

    /// <summary>Earlier versions kept the newest first.</summary>
    bool IsNewestFirst => Kept is [var first, .., var last] && first["Time"].AsLong() > last["Time"].AsLong();

    /// <summary>How many tickets a VIP level allows in a day.</summary>
    protected abstract int TicketsOf(VIP level);

    protected int Misc(string name) => Tables.Number(Keys[name]);

    /// <summary>Counts a fight or refuses; gives the new count.</summary>
    protected int UseTicket() => CountToday(Keys.Played, Misc("PlayLimit"), info: "挑战次数已达上限");

    /// <summary>Gives the gems that are left, and the tickets bought today.</summary>
    protected JArray SellTicket()
    {
        CheckFeature(Keys["BuyTicket"]);
        Check(PlayedToday >= Misc("PlayLimit"), "挑战次数有剩余，无需购买门票");
        int bought = CountToday(Keys.Bought, TicketsOf(Tables.Reached<VIP>(Me.Profile.VipLevel)), info: "达到购买次数上限");
        Bag.Take(ItemType.Gem, Misc("BuyTicketGemCost"));
        Me.Today[Keys.Played] = 0;
        return [Bag.AmountOf(ItemType.Gem), bought];
    }

    /// <summary>Adds a fight to this module's player's log; residents keep none.</summary>
    internal void NoteFight(int enemy, long time, bool isWon, bool isDefence, JObject more)
    {
        if (IsResident(Me.ID)) return;
        if (isDefence) Residents.Notice(enemy, time);
        if (IsNewestFirst) Turn(Kept);
        Kept.Add(more.Merge(new() { ["Enemy"] = enemy, ["Time"] = time, ["Win"] = isWon, ["IsDefence"] = isDefence }));
        Kept.KeepLatest(LogLength);
    }

    static void Turn(JArray log)
    {
        var turned = log.Reverse().ToArray();
        log.Clear();
        log.AddRange(turned);
    }

    /// <summary>The log as <see cref="BattleLog"/> reads it: each fight on the other player's profile.</summary>
    protected JArray ShowFights() => JArray.From(Fights, fight => ProfileOf(fight["Enemy"].AsInt()).Merge(fight.Copy().AsObject()));

    protected T? BandOf<T>(int place) where T : class, IRewardBand => Tables.All<T>().BandOf(place);

    /// <summary>The player whom a request names.</summary>
    protected static int NumberOf(string playerID) => int.TryParse(playerID, out int id) ? id : throw Refusal.Because("玩家不存在");

    /// <summary>Decides a fight that nobody watches.</summary>
    protected bool Beats(int power, int other) => Random.NextDouble() < ChanceAgainst(power, other);

    /// <summary>Equals have even chances, and a fifth more power wins six of seven.</summary>
    internal static double ChanceAgainst(int power, int other) => 1 / (1 + Math.Pow((double)other / Math.Max(power, 1), 10));

    protected sealed record VIP(int VipLevel, int LimitBuyArenaTicket, int LimitBuyGloryTicket, int LimitBuyPinnacleArenaTicket);
}

/// <summary>What places win that no better band covers.</summary>
interface IRewardBand
{
    /// <summary>The last of them.</summary>
    int Ranking { get; }
}

static class RewardBandExt
{
    /// <summary>The band of a place, the best band standing first; null behind the last.</summary>
    public static T? BandOf<T>(this IEnumerable<T> bands, int place) where T : class, IRewardBand =>
        bands.FirstOrDefault(band => band.Ranking >= place);
}
