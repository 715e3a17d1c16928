using Realm.Modules;

namespace Realm.Players;

/// <summary>
/// What becomes of the realm when the computer's clock leaps. Mostly nobody has played for a while; then seasons have ended and limits
/// begun anew. But a clock that soon goes on from where it left was wrong in between: the world's competitions and the kept times stand
/// again as they did, and what was paid too early will be paid in its time. What players did themselves stays.
/// </summary>
sealed class Leaps(Request request)
{
    /// <summary>The world's section in which they are noted.</summary>
    public const string Section = "Leaps";

    /// <summary>So many, since somebody may try one date after the other.</summary>
    const int MostNoted = 4;

    /// <summary>The world's sections that time alone changes: seasons, weeks, places, limits. A new competition's belong here.</summary>
    static readonly string[] competitions =
    [
        "ArenaLadder", "GloryScores", "GlorySeason", "GuildFight", "LimitHero", "LimitHeroRanking", "MallLuckyCat",
        "MallLuckyCatRanking", "MallOne", "MallOneRanking", "MallPackages", "PinnacleArenaLadder", "PinnacleArenaSeason",
    ];

    readonly long now = request.Now;

    /// <summary>Follows the clock at a login. Gives whether it was wrong until now, so that the others' games hold wrong times.</summary>
    public bool Follow()
    {
        long seen = LastSeen;
        bool wasAhead = KeptTimes.LieAhead(seen, now);
        if (!IsLeap(seen))
        {
            if (wasAhead) KeptTimes.MoveBack(request, seen - now, from: now + 1);
            return wasAhead;
        }
        var wrong = TakenBack(seen);
        var (leap, first) = (Note(seen), wrong.LastOrDefault());
        leap.IsReturn = first is not null;
        if (first is not null) ExchangePrizes(first, leap); // by their times, before those move
        // What was to end soon when the clock leapt still is.
        long wrongFrom = wrong.Select(static earlier => earlier.To).Where(time => time > now).DefaultIfEmpty(now + 1).Min();
        if (wasAhead) (leap.MovedBy, leap.Moved) = (seen - now, KeptTimes.MoveBack(request, seen - now, wrongFrom));
        else foreach (var earlier in wrong) MoveForward(earlier);
        if (first is not null) GoOnFrom(first);
        return wasAhead || wrong.Length > 0;
    }

    /// <summary>The same while somebody plays, who has to sign in again where this gives true.</summary>
    public bool Notice(Player player)
    {
        if (KeptTimes.LieAhead(player.LastSeen, now)) return true;
        if (!IsLeap(player.LastSeen) || !IsLeap(LastSeen)) return false;
        if (TakenBack(LastSeen).Length > 0) return true;
        Note(LastSeen);
        return false;
    }

    JArray Noted => request.Open(0).List(Section);
    long LastSeen => KeptTimes.LastSeen(request.Realm.Database);

    IEnumerable<(string Name, JCollection Content)> Competitions =>
        request.Open(0).Sections.Where(static section => competitions.Contains(section.Name));

    IEnumerable<Guild> Guilds => request.Open(0).Sections
        .Where(static section => section.Name.StartsWith("Guild_", StringComparison.Ordinal) && section.Content.Count > 0)
        .Select(section => new Guild((JObject)section.Content, request.Realm.Tables));

    bool IsLeap(long seen) => seen > 0 && Math.Abs(now - seen) >= GameCalendar.Day;

    /// <summary>
    /// The latest leaps, back to the one from whose beginning the clock goes on now; none if it doesn't. What somebody has played for a
    /// day counts as true.
    /// </summary>
    Leap[] TakenBack(long seen)
    {
        List<Leap> latest = [];
        long time = seen;
        foreach (var leap in Noted.Reverse().Select(static json => new Leap(json.AsObject())))
        {
            if (Math.Abs(time - leap.To) >= GameCalendar.Day) break;
            latest.Add(leap);
            time = leap.From;
        }
        var first = latest.Where(leap => !KeptTimes.LieAhead(leap.From, now) && (leap.From > seen || seen > now))
            .Where(leap => !leap.IsReturn || now < leap.From + 2 * GameCalendar.Day).MaxBy(static leap => leap.From);
        return first is null ? [] : [.. latest.Take(latest.IndexOf(first) + 1)];
    }

    Leap Note(long seen)
    {
        var leap = new Leap(new()) { From = seen, To = now };
        foreach (var (name, content) in Competitions) leap.World[name] = content.Copy();
        foreach (var guild in Guilds) leap.Guilds[guild.ID] = guild.CopyOfGrowth();
        Noted.Add(leap.Json);
        if (Noted.Count > MostNoted) Noted.RemoveAt(0);
        return leap;
    }

    void ExchangePrizes(Leap first, Leap latest)
    {
        const string Players = "SELECT id FROM account";
        foreach (int id in request.Realm.Database.Query(Players, static row => row.GetInt32(0)))
        {
            if (request.OpenPlayer(id) is not { } player) continue;
            var mails = new MailActions { Request = request, Me = player };
            latest.Mails[id] = mails.TakeBack(first.From);
            mails.PutBack(first.Mails[id].OptArray());
        }
    }

    void MoveForward(Leap leap)
    {
        if (leap.MovedBy > 0) KeptTimes.MoveForward(request, leap.MovedBy, leap.Moved);
        leap.MovedBy = 0;
    }

    void GoOnFrom(Leap first)
    {
        foreach (var (name, content) in Competitions)
            if (content is JArray list)
            {
                list.Clear();
                list.Merge(first.World[name].OptArray());
            }
            else if (content is JObject state)
            {
                state.Clear();
                state.Merge(first.World[name].OptObject());
            }
        foreach (var guild in Guilds)
            if (first.Guilds[guild.ID] is JObject before) guild.GoBackTo(before);
    }

    /// <param name="json">The times in it never move.</param>
    sealed class Leap(JObject json) : Record(json)
    {
        /// <summary>When somebody was last here before it, and what the clock showed then.</summary>
        public long From { get => Get(0L); set => Set(value); }
        public long To { get => Get(0L); set => Set(value); }

        /// <summary>Whether it took another back. Then that clock was wrong, unless time soon goes on right from there.</summary>
        public bool IsReturn { get => Get(false); set => Set(value); }

        /// <summary>The competitions as they stood, by their sections.</summary>
        public JObject World => Group();

        /// <summary>The guilds by their numbers, as they were.</summary>
        public JObject Guilds => Group();

        /// <summary>The kept times that have moved back with the clock, by their owners, and how far.</summary>
        public JObject Moved { get => Group(); set => Set(value); }
        public long MovedBy { get => Get(0L); set => Set(value); }

        /// <summary>By players, the prizes that were taken back since their time was yet to come.</summary>
        public JObject Mails => Group();
    }
}
