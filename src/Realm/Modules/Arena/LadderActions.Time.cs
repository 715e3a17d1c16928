namespace Realm.Modules;

// Nothing runs while nobody plays: whoever looks at a ladder next plays through what has happened on it since.
abstract partial class LadderActions
{
    /// <summary>So often residents think of challenging, at even times from each day's beginning.</summary>
    const int Turn = GameCalendar.Day / 8;

    /// <summary>Only a clock that is years ahead asks for more, and it would keep the player waiting.</summary>
    const long LongestPlayed = 365L * GameCalendar.Day;

    /// <summary>From how many places behind a player challengers come.</summary>
    const int ChallengersReach = 6;

    /// <summary>What this module's player defends with, reckoned like <see cref="PowerOf"/>.</summary>
    protected abstract int DefencePower { get; }

    /// <summary>Plays the ladder on to the present.</summary>
    internal virtual void Settle() => SettleUntil(Now);

    /// <summary>The same for the mailbox, which need not set up a ladder that nobody has looked at. The player is here to see it.</summary>
    internal void CatchUp()
    {
        if (Ladder.SettledAt == 0) return;
        Settle();
        DaysUnseen = 0;
    }

    /// <summary>Each turn passes once, and with a day's last one its rewards are sent.</summary>
    protected void SettleUntil(long time)
    {
        var ladder = Ladder;
        var calendar = Request.Realm.Calendar;
        bool isNew = ladder.SettledAt == 0;
        long since = isNew ? time : Math.Max(ladder.SettledAt, time - LongestPlayed);
        ladder.SettledAt = LastTurn(since); // a clock that was put right may have moved it between two
        if (isNew) SortResidents();
        while (ladder.SettledAt + Turn <= time)
        {
            bool endsDay = calendar.NextDay(ladder.SettledAt) == (ladder.SettledAt += Turn);
            foreach (int player in RealPlayers) MeetChallenger(player);
            if (endsDay) EndDay();
        }

        long LastTurn(long before) => before - (before - calendar.NextDay(before) + GameCalendar.Day) % Turn;
    }

    /// <summary>Sends this module's player what a day in this place brings.</summary>
    protected abstract void PayDay(int place);

    protected virtual int PowerOf(Resident resident) => resident.TeamPower;

    /// <summary>Plays a resident's challenge out and lets it count with <see cref="Decide"/>.</summary>
    protected virtual void BeChallenged(Resident challenger, int defender, long time) =>
        Decide(challenger.ID, defender, Beats(PowerOf(challenger), Twin(defender).DefencePower), time);

    /// <summary>The days that have ended since the player last looked for mail.</summary>
    int DaysUnseen { get => Mine["DaysUnseen"].OptInt(0); set => Mine["DaysUnseen"] = value; }

    protected int[] RealPlayers => Array.FindAll(Ladder.Players, id => !IsResident(id));

    void MeetChallenger(int player)
    {
        if (Random.Next(100) >= Misc("ChallengeChance")) return;
        int place = Ladder.PlaceOf(player) + Random.Next(1, ChallengersReach + 1);
        if (place <= Ladder.Count && Residents.Find(Ladder[place]) is { } challenger) BeChallenged(challenger, player, Ladder.SettledAt);
    }

    void EndDay()
    {
        foreach (int player in RealPlayers)
        {
            var side = Twin(player);
            if (side.DaysUnseen++ < GameCalendar.MostDaysMadeUp) side.PayDay(Ladder.PlaceOf(player));
        }
        if (Ladder.Count > 0) Ladder.Holds[Ladder[1]] = Ladder.Holds[Ladder[1]].OptInt(0) + 1;
        SortResidents();
    }

    // Among themselves they find their order by power, so that who was beaten and who has grown stand where they belong again.
    void SortResidents()
    {
        int[] strongestFirst = [.. Residents.All.Where(resident => resident.HasOpened(Keys.Feature, orAlmost: Misc("YoungerRivals")))
            .OrderByDescending(PowerOf)
            .Select(static resident => resident.ID)];
        Ladder.Join(strongestFirst);
        Ladder.Rearrange(strongestFirst);
        CrownFirst();
    }
}
