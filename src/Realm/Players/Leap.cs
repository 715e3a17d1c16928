namespace Realm.Players;

/// <summary>A leap of the computer's clock, with what undoes it. The times in its record never move.</summary>
sealed class Leap(JObject json) : Record(json)
{
    /// <summary>When somebody was last here before it, and what the clock showed then.</summary>
    public long From { get => Get(0L); set => Set(value); }
    public long To { get => Get(0L); set => Set(value); }

    /// <summary>When somebody was last here by that clock; known once the next leap has come.</summary>
    public long Until { get => Get(0L); set => Set(value); }

    /// <summary>Whether it took another back. Then that clock was wrong, unless time soon goes on right from there.</summary>
    public bool IsReturn { get => Get(false); set => Set(value); }

    /// <summary>The competitions as they stood, by their sections.</summary>
    public JObject World => Group();

    /// <summary>The guilds by their numbers, as they were.</summary>
    public JObject Guilds => Group();

    /// <summary>The kept times that have moved with the clock, as <see cref="KeptTimes.Move"/> gives them.</summary>
    public JObject Times { get => Group(); set => Set(value); }

    /// <summary>By players, the prizes that were taken back since their time was yet to come.</summary>
    public JObject Mails => Group();

    /// <summary>What a time would be without this leap: as it was before, and at present if it was written since.</summary>
    public long Undo(int owner, long time, long now) =>
        Times[owner].OptObject()[$"{time}"].GetLong() ?? (IsSince(time, now) ? time + Width(owner, now - Until) : time);

    /// <summary>How far a time moves. What belongs to all players goes by the hours of the day, so it moves by whole days.</summary>
    public static long Width(int owner, long by) =>
        owner == 0 ? (long)Math.Round((double)by / GameCalendar.Day) * GameCalendar.Day : by;

    // Behind a clock that was set back lie true times as well, so only those of that while are its own. Where it went on to a day that is
    // over, true times lie up to the present: those of the day and the week that have just been taken up again.
    bool IsSince(long time, long now) => time >= To && (time <= Until || To > From && time > now);
}
