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

    // What was bought until a day keeps that day: "DeadLine", and this section.
    const string Bought = Modules.CasualStore.HeldSection;

    static readonly HashSet<string> names =
    [
        "At", "CloseTime", "CreateAt", "Day", "DayEnd", "DeadCD", "End", "EndTime", "HeldSince", "JoinTime", "LastFree", "LastGetCoinTime",
        "LastRefreshTime", "LastRewardTime", "LastTime", "LivedUntil", "LockTime", "LoginTime", "NextDay", "NextKnock", "NextOpen",
        "NextVisit", "OpenTime", "PauseTime", "ProtectTime", "ReadLast", "RestoreStart", "Seen", "SendTime", "SettledAt", "Since", "Start",
        "StartStamp", "StartTime", "Time", "Until", "ValidTime",
    ];

    static readonly (string Beginning, string End)[] spans =
        [("StartTime", "EndTime"), ("OpenTime", "CloseTime"), ("SendTime", "ValidTime")];

    readonly long now, by;

    KeptTimes(long now, long by) => (this.now, this.by) = (now, by);

    /// <summary>Whether somebody was last seen at a time that hasn't come yet.</summary>
    public static bool LieAhead(long lastSeen, long now) => lastSeen > now + Tolerance;

    /// <summary>When anybody was last here, at the latest; 0 if nobody was.</summary>
    public static long LastSeen(Database database)
    {
        const string Latest = "SELECT IFNULL(MAX(json_extract(content, '$.Time')), 0) FROM document WHERE section = $0";
        long noted = database.Query(Latest, static row => row.GetInt64(0), Player.SeenSection)[0];
        return noted == 0 ? 0 : noted + Player.SeenEvery;
    }

    /// <summary>Moves them back, in all documents, and says so, if the clock has been put right since somebody was last here.</summary>
    public static bool PutRight(Request request)
    {
        var database = request.Realm.Database;
        long seen = LastSeen(database);
        long ahead = seen - request.Now;
        if (!LieAhead(seen, request.Now)) return false;
        foreach (int owner in database.Query("SELECT DISTINCT owner FROM document", static row => row.GetInt32(0)))
        {
            var document = request.OpenPlayer(owner) ?? request.Open(owner); // a player's day may end first
            // What belongs to all players goes by the hours of the day, so it moves by whole days. The rest of a day passes soon.
            var times = new KeptTimes(request.Now, owner == 0 ? ahead / GameCalendar.Day * GameCalendar.Day : ahead);
            foreach (var (name, content) in document.Sections)
                if (name != Bought) times.MoveBack(content);
        }
        return true;
    }

    void MoveBack(JCollection json)
    {
        foreach (var inner in json.OfType<JCollection>().ToArray()) MoveBack(inner);
        if (json is JArray list)
            for (int i = 0; i < list.Count; i++)
                if (IsAhead(list[i].GetLong())) list[i] = list[i].AsLong() - by;
        if (json is JObject record) MoveMembers(record);
    }

    void MoveMembers(JObject record)
    {
        // What began before the clock ran ahead also ends when it was to.
        List<string> kept = [.. spans.Where(span => record[span.Beginning].OptLong(now + 1) <= now).Select(static span => span.End)];
        if (record["Before"].IsValid) kept.Add("Start"); // the run of which older saved games hold this progress
        foreach (string name in record.Keys.Except(kept).ToArray())
            if (IsAhead(record[name].GetLong()) && IsTime(name)) record[name] = record[name].AsLong() - by;
            else if (long.TryParse(name, out long time) && IsAhead(time)) // what is kept by its time, such as rounds
            {
                record[$"{time - by}"] = record[name];
                record.Remove(name);
            }
    }

    bool IsAhead(long? time) => time > now && time < now + by + LongestWait;

    // By the number of a player, who asked for something then; amounts have names.
    static bool IsTime(string name) => names.Contains(name.Split('_')[0]) || int.TryParse(name, out _);
}
