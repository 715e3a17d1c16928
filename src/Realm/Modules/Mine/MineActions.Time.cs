namespace Realm.Modules;

// What happens while nobody looks. Each step moves a time in the mine's record on, so none is taken twice, whatever the clock does.
sealed partial class MineActions
{
    /// <summary>Plays the player's own mine on to the present, and gives it: one that they hold, or whose time is over.</summary>
    internal Pit? CatchUp()
    {
        if (State["Held"].GetInt() is { } id) Find(id);
        if (State["Lost"] is JObject lost) Regain(new(lost, Tables));
        Pit? own = null;
        if (State["Ended"] is JObject ended) own = new(ended, Tables);
        else if (State["Held"].GetInt() is { } held) own = Find(held);
        if (own is not null) ForgetRaidsToCome(own);
        return own;
    }

    /// <summary>A mine as it is now.</summary>
    Pit Find(int id)
    {
        var place = Tables.Find<MineRows.MineMap>(id);
        Check(place is not null, "矿洞不存在");
        var pit = Open(place);
        if (pit.StartTime > Now) SetRight(pit);
        if (!pit.IsFree && !IsResident(pit.Holder)) Of<MineActions>(pit.Holder).Endure(pit);
        if (!pit.IsFree && pit.EndTime < Now) Free(pit, pit.EndTime);
        if (pit.IsFree && pit.NextVisit <= Now) OfferToResidents(pit);
        return pit;
    }

    // The world's times follow a clock that is put right only by whole days, so what began while it ran ahead may still lie there.
    void SetRight(Pit pit)
    {
        if (IsResident(pit.Holder)) pit.Vacate(0);
        else pit.BeginAt(Now);
    }

    Pit Open(MineRows.MineMap place) => new(World[$"Mines{place.Page0}"].OpenObject(place.ID), Tables) { ID = place.ID };

    void Free(Pit pit, long time) => pit.Vacate(time + Pause("Mine.EmptyPause"));

    /// <summary>From half to one and a half times a row of "Misc".</summary>
    long Pause(string key) => (long)(Tables.Number(key) * (0.5 + Random.NextDouble()));

    /// <summary>Lets the raids on the player's mine come that are due, and puts it aside when its time is over.</summary>
    void Endure(Pit pit)
    {
        while (pit.Holder == Me.ID && pit.NextVisit <= Math.Min(Now, pit.EndTime))
        {
            long time = pit.NextVisit;
            pit.NextVisit += Pause("Mine.RaidPause");
            if (time >= pit.SafeUntil && AnyOf(DiggersOf(pit.Place.Page0)) is { } raider) MeetRaid(pit, raider, time);
        }
        if (pit.Holder != Me.ID || pit.EndTime >= Now) return;
        State["Ended"] = pit.Json.Copy();
        State.Remove("Held");
    }

    // Raiders who win in the second half of an occupation may stay, and give up the mine that they had.
    void MeetRaid(Pit pit, Resident raider, long time)
    {
        double odds = Math.Pow((double)raider.TeamPower / Teams.PowerOf(Defenders), Tables.Real("Mine.PowerWeight"));
        bool isHeld = Random.NextDouble() * (1 + odds) < 1;
        bool isTaken = !isHeld && time > (pit.StartTime + pit.EndTime) / 2 && Random.NextDouble() < Tables.Real("Mine.TakeChance");
        Note(MineOperationType.Defend, isHeld, time, pit, raider.ID, isHeld || isTaken ? 0 : pit.YieldAt(time).RobProfit, isTaken);
        if (isTaken)
        {
            Lose(pit, raider.ID, time);
            State["Lost"] = new Pit(pit.Json.Copy().AsObject(), Tables) { EndTime = time }.Json;
            foreach (var left in PitsOf(pit.Place.Page0).Where(other => other.Holder == raider.ID)) Free(left, time);
            pit.Occupy(raider.ID, time);
        }
        else if (!isHeld) pit.RobCount++;
    }

    /// <summary>
    /// A mine that raiders took at a time that is yet to come was lost by a wrong clock. It goes on unless its loss is paid.
    /// </summary>
    void Regain(Pit pit)
    {
        if (pit.EndTime <= Now) return;
        State.Remove("Lost");
        My<MailActions>().TakeBack(pit.EndTime - 1, Loss);
        if (My<MailActions>().HasSent(Loss, pit.EndTime)) return;
        pit.EndTime = pit.StartTime + pit.Kind.OwnTime;
        State["Ended"] = pit.Json;
    }

    /// <summary>
    /// Residents' raids at a time that is yet to come were brought by a wrong clock: they cost nothing, and no line tells of them.
    /// </summary>
    void ForgetRaidsToCome(Pit own)
    {
        foreach (var line in Logs.Where(line => IsRaidToCome(line, own)).ToArray())
        {
            Logs.Remove(line);
            bool isRobbery = !line["Win"].AsBool() && !line["IsTaken"].OptBool(false);
            if (isRobbery && own.RobCount > 0) own.RobCount--; // an earlier occupation may have had it
        }
    }

    // A line's "Time" moves when the clock is put right; the fight keeps its own.
    bool IsRaidToCome(JToken line, Pit own)
    {
        long[] fight = [.. line["Fight"].AsString().Split('.').Select(long.Parse)];
        return fight is [(long)MineOperationType.Defend, var mine, var raider, var time]
            && mine == own.ID && time > Now && IsResident((int)raider);
    }

    // The last free mine of an area is left to the players. Who moved in unseen has been there for a while.
    void OfferToResidents(Pit pit)
    {
        var place = pit.Place;
        bool hasAnotherFree = PitsOf(place.Page0).Any(other => other.Place.Page1 == place.Page1 && other.ID != pit.ID && other.IsFree);
        if (hasAnotherFree && Random.NextDouble() < Tables.Real("Mine.MoveInChance") && FindIdle(place.Page0) is { } resident)
            pit.Occupy(resident.ID, Math.Max(pit.NextVisit, Now - Random.Next(pit.Kind.OwnTime * 9 / 10)));
        else Free(pit, Now);
    }

    IEnumerable<Pit> PitsOf(int field) => Tables.All<MineRows.MineMap>().Where(place => place.Page0 == field).Select(Open);

    /// <summary>Each resident keeps to one field: the black market, or that of its level.</summary>
    IEnumerable<Resident> DiggersOf(int field) => Residents.All.Where(resident => Admits(field, resident.Level)
        && (resident.Luck("BlackMarket") < Tables.Real("Mine.BlackMarketShare")) == (field == ModMine.MinePageMax));

    Resident? FindIdle(int field) =>
        AnyOf(DiggersOf(field).ExceptBy(PitsOf(field).Select(static pit => pit.Holder), static resident => resident.ID));

    Resident? AnyOf(IEnumerable<Resident> residents) => residents.ToArray() is { Length: > 0 } all ? all[Random.Next(all.Length)] : null;
}
