namespace Realm.Players;

/// <summary>
/// The times that documents keep. When the computer's clock ran ahead and was then put right, those of that while lie ahead, and whatever
/// counts from them would stand still as long. At the next login they all move back together; until then everybody has to sign in again.
/// A new feature's times belong into the list.
/// </summary>
sealed class KeptTimes
{
    const int Tolerance = 10 * 60; // clocks are put right by a little all the time
    const int LongestWait = 40 * GameCalendar.Day; // a number beyond the furthest time is none

    // What was bought until a day keeps that day: "DeadLine", and the first of these. What lies aside waits for its own time.
    static readonly string[] keptOut = [Modules.CasualStore.HeldSection, Rounds.Section, Leaps.Section];

    static readonly HashSet<string> names =
    [
        "At", "CloseTime", "CreateAt", "Day", "DayEnd", "DeadCD", "End", "EndTime", "HeldSince", "JoinTime", "LastFree", "LastGetCoinTime",
        "LastRefreshTime", "LastRewardTime", "LastTime", "LivedUntil", "LockTime", "LoginTime", "NextDay", "NextKnock", "NextOpen",
        "NextVisit", "OpenTime", "PauseTime", "ProtectTime", "ReadLast", "RestoreStart", "Seen", "SendTime", "SettledAt", "Since", "Start",
        "StartStamp", "StartTime", "Time", "Until", "ValidTime",
    ];

    static readonly (string Beginning, string End)[] spans =
        [("StartTime", "EndTime"), ("OpenTime", "CloseTime"), ("SendTime", "ValidTime")];

    readonly Func<long, bool> isChosen;
    readonly long now, by;
    readonly HashSet<long> moved = [];

    KeptTimes(long now, long by, Func<long, bool> isChosen)
    {
        this.now = now;
        this.by = by;
        this.isChosen = isChosen;
    }

    /// <summary>Whether somebody was last seen at a time that hasn't come yet.</summary>
    public static bool LieAhead(long lastSeen, long now) => lastSeen > now + Tolerance;

    /// <summary>When anybody was last here, at the latest; 0 if nobody was.</summary>
    public static long LastSeen(Database database)
    {
        const string Latest = "SELECT IFNULL(MAX(json_extract(content, '$.Time')), 0) FROM document WHERE section = $0";
        long noted = database.Query(Latest, static row => row.GetInt64(0), Player.SeenSection)[0];
        return noted == 0 ? 0 : noted + Player.SeenEvery;
    }

    /// <summary>
    /// Moves those back, in all documents, that lie ahead, from some time on. Gives them by the documents' owners, as they are then.
    /// </summary>
    public static JObject MoveBack(Request request, long by, long from) =>
        Move(request, -by, _ => time => time >= from && time < request.Now + by + LongestWait);

    /// <summary>Moves those ahead again when it was this clock that was wrong.</summary>
    public static void MoveForward(Request request, long by, JObject moved) =>
        Move(request, by, owner => moved[owner].OptArray().ToArray(static time => time.AsLong()).ToHashSet().Contains);

    static JObject Move(Request request, long by, Func<int, Func<long, bool>> choose)
    {
        var moved = new JObject();
        foreach (int owner in request.Realm.Database.Query("SELECT DISTINCT owner FROM document", static row => row.GetInt32(0)))
        {
            var document = request.OpenPlayer(owner) ?? request.Open(owner); // a player's day may end first
            // What belongs to all players goes by the hours of the day, so it moves by whole days. The rest of a day passes soon.
            var times = new KeptTimes(request.Now, owner == 0 ? by / GameCalendar.Day * GameCalendar.Day : by, choose(owner));
            foreach (var (name, content) in document.Sections)
                if (!keptOut.Contains(name)) times.Move(content);
            if (times.moved.Count > 0) moved[owner] = new JArray(times.moved);
        }
        return moved;
    }

    void Move(JCollection json)
    {
        foreach (var inner in json.OfType<JCollection>().ToArray()) Move(inner);
        if (json is JArray list)
            for (int i = 0; i < list.Count; i++)
                if (list[i].GetLong() is { } time && isChosen(time)) list[i] = Moved(time);
        if (json is JObject record) MoveMembers(record);
    }

    void MoveMembers(JObject record)
    {
        // What began before the clock ran ahead also ends when it was to.
        List<string> kept = [.. spans.Where(span => record[span.Beginning].OptLong(now + 1) <= now).Select(static span => span.End)];
        if (record["Before"].IsValid) kept.Add("Start"); // the run of which older saved games hold this progress
        foreach (string name in record.Keys.Except(kept).ToArray())
            if (record[name].GetLong() is { } held && isChosen(held) && IsTime(name)) record[name] = Moved(held);
            else if (long.TryParse(name, out long time) && isChosen(time)) // what is kept by its time, such as rounds
            {
                record[$"{Moved(time)}"] = record[name];
                record.Remove(name);
            }
    }

    long Moved(long time)
    {
        moved.Add(time + by);
        return time + by;
    }

    // By the number of a player, who asked for something then; amounts have names.
    static bool IsTime(string name) => names.Contains(name.Split('_')[0]) || int.TryParse(name, out _);
}
