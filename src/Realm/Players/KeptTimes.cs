namespace Realm.Players;

/// <summary>
/// The times that documents keep. When the clock leaps back, those of a while that is yet to come would stand still as long, so that
/// <see cref="Leaps"/> moves them. Then everybody has to sign in again. A new feature's times belong into the list.
/// </summary>
sealed class KeptTimes
{
    const int Tolerance = 10 * 60; // clocks are put right by a little all the time
    const int LongestPast = GameCalendar.Day; // what is kept may have begun a little before the first player came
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

    readonly Func<long, long> move;
    readonly JObject before = new();

    KeptTimes(Func<long, long> move) => this.move = move;

    /// <summary>Whether somebody was last seen at a time that hasn't come yet.</summary>
    public static bool LieAhead(long lastSeen, long now) => lastSeen > now + Tolerance;

    /// <summary>When anybody was last here, at the latest; 0 if nobody was.</summary>
    public static long LastSeen(Database database)
    {
        const string Latest = "SELECT IFNULL(MAX(json_extract(content, '$.Time')), 0) FROM document WHERE section = $0";
        long noted = database.Query(Latest, static row => row.GetInt64(0), Player.SeenSection)[0];
        return noted == 0 ? 0 : noted + Player.SeenEvery;
    }

    /// <summary>Moves them in all documents. Gives by the owners what each that has moved was before, under what it is now.</summary>
    /// <param name="move">Says for an owner and a time what that becomes.</param>
    public static JObject Move(Request request, long lastSeen, Func<int, long, long> move)
    {
        long latest = Math.Max(lastSeen, request.Now) + LongestWait;
        var moved = new JObject();
        foreach (int owner in request.Realm.Database.Query("SELECT DISTINCT owner FROM document", static row => row.GetInt32(0)))
        {
            var document = request.OpenPlayer(owner) ?? request.Open(owner); // a player's day may end first
            var times = new KeptTimes(time => time < RealmClock.Unknown - LongestPast || time > latest ? time : move(owner, time));
            foreach (var (name, content) in document.Sections)
                if (!keptOut.Contains(name)) times.Move(content);
            if (times.before.Count > 0) moved[owner] = times.before;
        }
        return moved;
    }

    void Move(JCollection json)
    {
        foreach (var inner in json.OfType<JCollection>().ToArray()) Move(inner);
        if (json is JArray list)
            for (int place = 0; place < list.Count; place++)
                if (list[place].GetLong() is { } time && move(time) != time) list[place] = Note(time, move(time));
        if (json is JObject record) MoveMembers(record);
    }

    void MoveMembers(JObject record)
    {
        List<string> done = record["Before"].IsValid ? ["Start"] : []; // the run of which older saved games hold this progress
        foreach (var (beginning, end) in spans)
        {
            long start = record[beginning].OptLong(0), time = record[end].OptLong(0);
            if (start == 0 || time == 0) continue;
            if (move(start) != start) record[end] = Note(time, time + move(start) - start); // it lasts as long as before
            done.Add(end);
        }
        foreach (string name in record.Keys.Except(done).ToArray())
            if (IsTime(name) && record[name].GetLong() is { } held && move(held) != held) record[name] = Note(held, move(held));
            else if (long.TryParse(name, out long time) && move(time) != time) // what is kept by its time, such as rounds
            {
                record[$"{Note(time, move(time))}"] = record[name];
                record.Remove(name);
            }
    }

    long Note(long time, long moved)
    {
        before[$"{moved}"] = time;
        return moved;
    }

    // By the number of a player, who asked for something then; amounts have names.
    static bool IsTime(string name) => names.Contains(name.Split('_')[0]) || int.TryParse(name, out _);
}
