/*
 * Draws items for a player at an altar: singly for free, singly for a price, or ten at once. The
 * three calls go through Summon, which hands the altar's pool and the promise of a special find to
 * SummonActions. Free and paid single calls share one counter under "_Altar", and every tenth step
 * of it makes the call sure. GetAltarInfo and GetFreeState only report, and don't ask whether the
 * altar's feature is open.
 */
namespace Realm.Modules;

/// <summary>Calls at the altars, free and paid.</summary>
sealed class AltarActions : ModuleActions
{
    const int SpecialKind = 4, ShownOff = 4;

    /// <summary>Gives for each altar the best finds, the rarest first.</summary>
    public JArray GetAltarInfo()
    {
        var altars = new JObject();
        foreach (var altar in Tables.All<Altar>())
        {
            // The lowest weight is the rarest find; an altar with fewer special lots than ShownOff
            // gives a shorter list.
            var best = PoolOf(altar).Where(static lot => lot.IsSpecial).OrderBy(static lot => lot.Weight).Take(ShownOff);
            altars.OpenObject(altar.ID)["Items"] = new JArray(best.Select(static lot => new JObject { ["ItemID"] = lot.Item }));
        }
        return [altars];
    }

    public AltarStateReply GetFreeState(int altarID)
    {
        var altar = Find(altarID);
        var visits = VisitsAt(altar);
        return new(visits.LastFree, Me.Today[DayKey(altar)].OptInt(0), visits.Singles % SummonActions.Round, visits.Singles == 0,
            visits.Tens == 0);
    }

    /// <summary>A player's first at an altar is sure, too.</summary>
    public FreeCallReply FreeCall(int altarID)
    {
        var altar = Open(altarID);
        var visits = VisitsAt(altar);
        Check(altar.FreeLimit > 0 || altar.FreeCD > 0, "该祭坛没有免费次数");
        // A FreeLimit of 0 leaves only the cooldown to hold calls back; the day's calls are
        // counted all the same, for GetFreeState to show.
        int today = CountToday(DayKey(altar), altar.FreeLimit > 0 ? altar.FreeLimit : int.MaxValue, info: "今日免费次数已用完");
        Check(visits.LastFree == 0 || Now - visits.LastFree >= altar.FreeCD, "免费时间未到");
        int count = ++visits.Singles % SummonActions.Round;
        // LastFree must still hold its old value here, as 0 marks the first free call. That sure
        // call counts towards the ten like the others.
        var drawn = Summon(altar, 1, isSure: count == 0 || visits.LastFree == 0);
        visits.LastFree = Now;
        return new(Now, today, drawn[0].Copy().AsArray(), Bag.Rows, count);
    }

    public SingleCallReply Call_1(int altarID)
    {
        var altar = Open(altarID);
        Pay(altar, altar.Call_1_Cost, altar.Call_1_Item, altar.Call_1_Amount);
        // Free calls count here too: after 7 free and 2 paid ones this is the tenth, 10 % 10 is 0
        // and the draw is sure.
        int count = ++VisitsAt(altar).Singles % SummonActions.Round;
        var drawn = Summon(altar, 1, isSure: count == 0);
        return new(Bag.AmountOf(altar.CurrencyID), drawn[0].Copy().AsArray(), Bag.Rows, count, Bag.AmountOf(ItemType.Score));
    }

    public TenCallsReply Call_10(int altarID)
    {
        var altar = Open(altarID);
        Pay(altar, altar.Call_10_Cost, altar.Call_10_Item, altar.Call_10_Amount);
        // Kept apart from Singles, so ten at once neither use up the sure single call nor bring it
        // nearer.
        VisitsAt(altar).Tens++;
        Me.Deeds.Add("AltarCall10");
        var drawn = Summon(altar, SummonActions.Round, isSure: true);
        return new(Bag.AmountOf(altar.CurrencyID), drawn, Bag.Rows, Bag.AmountOf(ItemType.Score));
    }

    Altar Find(int id) => Tables.Find<Altar>(id) ?? throw Refusal.Because("没有这样的祭坛");

    Altar Open(int id)
    {
        var altar = Find(id);
        CheckFeature($"Altar.{id}");
        return altar;
    }

    void Pay(Altar altar, int cost, int? gift, int amount)
    {
        Bag.Take(altar.CurrencyID, cost);
        if (gift is { } item) Bag.Give(item, amount);
    }

    JArray Summon(Altar altar, int times, bool isSure)
    {
        Me.Deeds.Add("AltarCall", times);
        return My<SummonActions>().Summon(PoolOf(altar), times, isSure);
    }

    Lot[] PoolOf(Altar altar) => [.. Tables.All<AltarItem>().Where(row => row.AltarID == altar.ID)
        .Select(static row => new Lot(row.ItemID, row.ItemAmount, row.Probability, row.SP_Type == SpecialKind))];

    /// <summary>
    /// Visits writes through to the player's saved object, so a counter raised on a passing
    /// instance, as in Call_1, is kept.
    /// </summary>
    Visits VisitsAt(Altar altar) => new(Me["_Altar"].OpenObject(altar.ID));

    static string DayKey(Altar altar) => $"Altar_{altar.ID}_FreeCall";

    sealed class Visits(JObject json) : Record(json)
    {
        public long LastFree { get => Get(0L); set => Set(value); }

        /// <summary>How often the player has called once, for nothing or for the price, and ten times at once.</summary>
        public int Singles { get => Get(0); set => Set(value); }
        public int Tens { get => Get(0); set => Set(value); }
    }

    sealed record Altar(int ID, int FreeCD, int FreeLimit, int CurrencyID, int Call_1_Cost, int? Call_1_Item, int Call_1_Amount,
        int Call_10_Cost, int? Call_10_Item, int Call_10_Amount);

    sealed record AltarItem(int ID, int AltarID, int Probability, int ItemID, int ItemAmount, int SP_Type);
}
