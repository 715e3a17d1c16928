using Realm.Modules;

namespace Realm.Players;

/// <summary>
/// What becomes of the realm when the computer's clock leaps by days. Mostly nobody has played for a while; then seasons have ended and
/// limits begun anew. But a clock that soon goes on from where it left was wrong in between, and those leaps are undone: the world's
/// competitions and the kept times stand again as they did, and what was paid too early will be paid in its time. What players did
/// themselves stays.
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
        "ArenaLadder", "GloryScores", "GlorySeason", "GuildFight", "LimitHero", "LimitHeroRanking", "LimitHeroScores",
        "MallLuckyCat", "MallLuckyCatRanking", "MallOne", "MallOneRanking", "MallPackages", "PinnacleArenaLadder", "PinnacleArenaSeason",
        "WorldBoss",
    ];

    readonly long now = request.Now;

    /// <summary>Follows the clock at a login. Gives whether it was wrong until now, so that the others' games hold wrong times.</summary>
    public bool Follow()
    {
        long seen = LastSeen;
        bool wasAhead = KeptTimes.LieAhead(seen, now);
        if (WasUnknown(seen))
        {
            KeptTimes.Move(request, seen, (_, time) => time + now - seen);
            return true;
        }
        if (!IsLeap(seen))
        {
            if (wasAhead) SetBack(seen);
            return wasAhead;
        }
        var wrong = TakenBack(seen);
        var leap = Note(seen);
        if (wrong.Length > 0) Undo(wrong, leap);
        else if (wasAhead) leap.Times = SetBack(seen);
        return wasAhead || wrong.Length > 0;
    }

    /// <summary>The same while somebody plays, who has to sign in again where this gives true.</summary>
    public bool Notice(Player player)
    {
        if (KeptTimes.LieAhead(player.LastSeen, now)) return true;
        if (!IsLeap(player.LastSeen) || !IsLeap(LastSeen)) return false;
        if (WasUnknown(LastSeen) || TakenBack(LastSeen).Length > 0) return true;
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

    /// <summary>Whether the computer had forgotten the time ever since the first player came, and knows it now.</summary>
    bool WasUnknown(long seen) => seen > 0 && seen < RealmClock.FirstDay && now >= RealmClock.FirstDay;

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
            leap.Until = time;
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
        Noted.KeepLatest(MostNoted);
        return leap;
    }

    /// <summary>Times that are yet to come move back as far as the clock.</summary>
    JObject SetBack(long seen) => KeptTimes.Move(request, seen, (owner, time) => time > now ? time + Leap.Width(owner, now - seen) : time);

    /// <summary>Lets the realm go on as if there had been no such leaps, the latest of which comes first.</summary>
    void Undo(Leap[] wrong, Leap latest)
    {
        latest.IsReturn = true;
        latest.Times = KeptTimes.Move(request, wrong[0].Until, (owner, time) =>
            wrong.Aggregate(time, (moved, leap) => leap.Undo(owner, moved, now)));
        ExchangeMails(wrong[^1], latest);
        GoOnFrom(wrong[^1]);
    }

    void ExchangeMails(Leap first, Leap latest)
    {
        const string Players = "SELECT id FROM account";
        foreach (int id in request.Realm.Database.Query(Players, static row => row.GetInt32(0)))
        {
            if (request.OpenPlayer(id) is not { } player) continue;
            var mails = new MailActions { Request = request, Me = player };
            latest.Mails[id] = mails.TakeBack(first.From);
            mails.PutBack(first.Mails[id].OptArray());
            mails.PutBackDropped(first.From);
        }
    }

    void GoOnFrom(Leap first)
    {
        foreach (var (name, _) in Competitions.ToArray()) request.Open(0).Replace(name, first.World[name]);
        foreach (var guild in Guilds)
            if (first.Guilds[guild.ID] is JObject before) guild.GoBackTo(before);
    }
}
