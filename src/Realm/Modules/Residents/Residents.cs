namespace Realm.Modules;

/// <summary>
/// The players that the realm plays itself, as they stand today. Asking here opens no document; to every action they are players like
/// any other: <c>Of&lt;FriendActions&gt;(resident.ID)</c>.
/// </summary>
sealed class Residents(Request request)
{
    /// <summary>All numbers from here up to the accounts' are theirs, also those that no row has yet.</summary>
    public const int FirstID = 5001;

    const string Section = "Residents";
    const int SecondsBetweenNotes = 60;

    /// <summary>The weakest first.</summary>
    public IReadOnlyList<Resident> All => Today.All;

    /// <summary>Null for real players.</summary>
    public Resident? Find(int playerID) => request.Realm.IsResident(playerID) ? Today.Find(playerID) : null;

    /// <summary>The nearest first.</summary>
    public Resident[] NearLevel(int level, int count) => [.. All.OrderBy(resident => Math.Abs(resident.Level - level)).Take(count)];

    /// <summary>By the power of their teams, the nearest first.</summary>
    public Resident[] NearPower(int teamPower, int count) =>
        [.. All.OrderBy(resident => Math.Abs((long)resident.TeamPower - teamPower)).Take(count)];

    /// <summary>
    /// Takes a resident along to a level that they wouldn't have reached by themselves. It is kept, but no time: what players have reached
    /// is true by a wrong clock, too.
    /// </summary>
    public void TakeAlong(Resident resident, int level)
    {
        if (resident.Level < level) TakenAlong[resident.ID] = level;
    }

    /// <summary>Notes that players see a resident do something at that time, such as to speak or strike beside them.</summary>
    public void Notice(int playerID, long time)
    {
        if (request.Realm.IsResident(playerID) && time >= NoticedAt(playerID) + SecondsBetweenNotes) Noticed[playerID] = time;
    }

    /// <summary>When it was last seen doing something; 0 if it never was, or only by a clock that ran ahead.</summary>
    public long NoticedAt(int playerID)
    {
        long time = Noticed[playerID].OptLong(0);
        return time <= request.Now ? time : 0;
    }

    JObject Noticed => request.Open(0)[Section].OpenObject("Noticed");
    JObject TakenAlong => request.Open(0)[Section].OpenObject("TakenAlong");

    Census Today
    {
        get
        {
            var realm = request.Realm;
            int day = request.AgeOf(Section);
            var along = TakenAlong;
            int levels = along.Sum(static level => level.AsInt());
            return realm.Census is { } known && (known.Day, known.LevelsAlong) == (day, levels) ? known
                : realm.Census = new(day, realm.Tables, along, levels);
        }
    }

    /// <summary>Where all of them stand so many days after the realm's first.</summary>
    internal sealed class Census
    {
        readonly Dictionary<int, Resident> byID;
        readonly GameTables tables;

        public Census(int day, GameTables tables, JObject along, int levelsAlong)
        {
            Day = day;
            LevelsAlong = levelsAlong;
            this.tables = tables;
            All = [.. tables.All<ResidentRows.Resident>().Select(row => new Resident(row, day, tables, along[row.ID].OptInt(0)))
                .OrderBy(static resident => resident.Level + resident.AdvancedLevel)];
            byID = All.ToDictionary(static resident => resident.ID);
        }

        public int Day { get; }

        /// <summary>The sum of the levels to which players took some along, which only grows.</summary>
        public int LevelsAlong { get; }
        public Resident[] All { get; }

        /// <summary>
        /// For one that only another version knows, somebody else stands in: friends, guilds and ladders go on holding their number.
        /// </summary>
        public Resident Find(int id)
        {
            if (byID.TryGetValue(id, out var resident)) return resident;
            var rows = tables.All<ResidentRows.Resident>();
            return byID[id] = new(rows[id % rows.Length] with { ID = id }, Day, tables, 0);
        }
    }
}
