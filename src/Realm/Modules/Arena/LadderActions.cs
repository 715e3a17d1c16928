namespace Realm.Modules;

/// <summary>An arena whose places are won from others. This half has the player's own fights; the other what time does.</summary>
/// <param name="statue">Under which name its first stands in the city.</param>
abstract partial class LadderActions(ArenaKeys keys, string statue) : TicketActions(keys)
{
    /// <summary>Gives the gems that are left, and the tickets bought today.</summary>
    public JArray BuyTicket()
    {
        CheckSeason();
        LastTime = 0;
        return SellTicket();
    }

    /// <summary>Gives the gems that are left, and how often it was done today.</summary>
    public JArray ResetCD()
    {
        CheckSeason();
        CheckFeature(Keys["ResetCD"]);
        Check(IsWaiting || NeverWaits, "战斗CD已结束，无需重置");
        Bag.Take(ItemType.Gem, NeverWaits ? 0 : Misc("ResetCDGemCost"));
        LastTime = 0;
        return [Bag.AmountOf(ItemType.Gem), CountToday(Keys.Resets, int.MaxValue)];
    }

    /// <summary>As it stands; <see cref="Settle"/> brings it up to now.</summary>
    internal Ladder Ladder => new(World[$"{Keys.Feature}Ladder"]);

    /// <summary>When the wait after the last fight began; 0 for none.</summary>
    protected long LastTime { get => Mine["LastTime"].OptLong(0); set => Mine["LastTime"] = value; }

    /// <summary>Those whom the player may challenge.</summary>
    protected int[] Offered => Mine["Offered"].OptArray().ToArray(static id => id.AsInt());

    bool NeverWaits => Me.Profile.VipLevel >= Tables.Number("Arena.NoCDAtVIPLevel") || Misc("ResetCDGemCost") < 1;
    bool IsWaiting => !NeverWaits && LastTime.WaitLeft(Misc("PlayInterval"), Now) > 0;

    /// <summary>The same arena on another real player's side: <c>Of&lt;ArenaActions&gt;(playerID)</c>.</summary>
    protected abstract LadderActions Twin(int playerID);

    /// <summary>Refuses while nobody can fight, as between two seasons.</summary>
    protected virtual void CheckSeason() { }

    /// <summary>Brings the ladder up to now, gives a newcomer its last place, and tells the player's place.</summary>
    protected int Enter()
    {
        Settle();
        Ladder.Join(Me.ID);
        return Ladder.PlaceOf(Me.ID);
    }

    /// <summary>
    /// The rivals, the best first: one from each stretch ahead that "Reaches" in Misc marks, and those behind where too few are ahead.
    /// They stay the same for a day while the player's place does, unless others are paid for.
    /// </summary>
    protected int[] Offer(bool anew = false)
    {
        int place = PlaceToOfferFor();
        string occasion = $"{place} {Request.Realm.Calendar.NextDay(Now)}";
        if (anew || Mine["OfferedFor"].GetString() != occasion)
        {
            Mine["OfferedFor"] = occasion;
            Mine["Offered"] = JArray.From(DrawPlaces(place), drawn => Ladder[drawn]);
        }
        return [.. Offered.OrderBy(Ladder.PlaceOf)];
    }

    protected virtual int PlaceToOfferFor() => Enter();

    /// <summary>Opens a fight against an offered rival, or refuses. Gives a place for what its end will have to know.</summary>
    protected JObject Challenge(GameMode mode, string rivalID)
    {
        Enter();
        int rival = NumberOf(rivalID);
        Check(Offered.Contains(rival) && Ladder.PlaceOf(rival) > 0, "对手已经变了，请重新选择");
        UseTicket();
        Check(!IsWaiting, "战斗CD未结束，您当前不能参加挑战");
        LastTime = NeverWaits ? 0 : Now;
        return My<BattleActions>().Begin(mode, rival);
    }

    /// <summary>Lets a fight count, by the places that the two have now, and writes it into both logs.</summary>
    /// <param name="detail">What else a side's log keeps; it is told whether that is the defender's.</param>
    protected void Decide(int challenger, int defender, bool isWon, long time, Func<bool, JObject>? detail = null)
    {
        var ladder = Ladder;
        int winner = isWon ? challenger : defender;
        int[] before = [ladder.PlaceOf(challenger), ladder.PlaceOf(defender)];
        if (isWon) ladder.Overtake(challenger, defender);
        ladder.Wins[winner] = ladder.Wins[winner].OptInt(0) + 1;
        Note(challenger, defender, before[0]);
        Note(defender, challenger, before[1]);
        CrownFirst();

        void Note(int player, int enemy, int placeBefore)
        {
            if (IsResident(player)) return;
            var more = detail?.Invoke(player == defender) ?? [];
            more["Ranking"] = ladder.PlaceOf(player);
            more["RankingChange"] = placeBefore - ladder.PlaceOf(player);
            Twin(player).NoteFight(enemy, time, player == winner, player == defender, more);
        }
    }

    /// <summary>Residents have fought one another since long before anybody looked.</summary>
    protected int WinsOf(int playerID) =>
        Ladder.Wins[playerID].OptInt(0) + (Residents.Find(playerID) is { } resident ? OwnWinsOf(resident) : 0);

    int OwnWinsOf(Resident resident) => (int)((resident.Level + resident.AdvancedLevel) * (1 + 2 * resident.Luck(Keys.Feature)));

    IEnumerable<int> DrawPlaces(int own)
    {
        int[] reaches = [0, .. Tables.Text(Keys["Reaches"]).Numbers<int>()];
        var drawn = reaches.Zip(reaches.Skip(1), (near, far) => Math.Max(1, own - Random.Next(near + 1, far + 1)));
        var nearest = Enumerable.Range(1, Ladder.Count).OrderBy(place => place > own).ThenBy(place => Math.Abs(place - own));
        return drawn.Concat(nearest).Where(place => place != own).Distinct().Take(reaches.Length - 1);
    }

    void CrownFirst()
    {
        if (Ladder.Count > 0) Of<ArenaRankingActions>(Ladder[1]).Crown(statue);
    }
}
