using Realm.Modules;
using Realm.Services;
using Realm.Sockets;

namespace Realm;

/// <summary>What all services share. Whoever uses it holds <see cref="Gate"/>: the realm does one thing at a time.</summary>
sealed class RealmState(RealmOptions options) : IDisposable
{
    readonly Dictionary<int, Document> documents = [];
    readonly Task<Database> opening = Task.Run(() => new Database(options.Folder)); // while the server starts
    RealmClock? clock;
    GameCalendar? calendar;

    public Lock Gate { get; } = new();
    public Database Database => opening.GetAwaiter().GetResult();
    public Accounts Accounts => field ??= new(Database);
    public Sessions Sessions => field ??= new(this);
    public Residents.Census? Census { get; set; }
    public GameTables Tables { get; } = new(options.GameData, options.GameDataPassword);
    public Random Random { get; } = options.Seed is { } seed ? new(seed) : new();
    public GameCalendar Calendar => calendar ??= new(Tables.Number("DaytimeLine"));
    public string? TestAccount => options.TestAccount;
    public bool LimitsMinors => options.LimitsMinors;
    public bool SkipsGuide => options.SkipsGuide;
    public bool SkipsGreetings => options.SkipsGreetings;
    public bool SkipsTravels => options.SkipsTravels;
    public Func<string, string, bool> KnowsVisitor => options.KnowsVisitor;
    public long Now => (clock ??= new(options.Clock, () => KeptTimes.LastSeen(Database))).Now;

    /// <summary>Takes in game data that were changed while the realm runs, and says whether there were any.</summary>
    public bool RenewTables()
    {
        if (!Tables.Renew()) return false;
        calendar = null;
        Census = null;
        return true;
    }

    /// <summary>A player's document, or with 0 the one that belongs to all.</summary>
    public Document Open(int owner)
    {
        if (!documents.TryGetValue(owner, out var document))
            documents.Add(owner, document = owner == 0 ? new Document(0, Database) : new Player(owner, Database));
        return document;
    }

    public bool IsTestAccount(int id) => TestAccount is { } name && Accounts.Find(name)?.ID == id;

    /// <summary>Residents have numbers below those of all accounts, so nobody can sign in as one.</summary>
    public bool IsResident(int id) => id is >= Modules.Residents.FirstID and < Accounts.FirstID;

    /// <summary>Asks without opening a document, which would stay in memory for any number that somebody names.</summary>
    public bool HasPlayer(int id) => IsResident(id) || id > 0 && (documents.TryGetValue(id, out var document)
        ? !document.IsNew
        : Database.Query("SELECT 1 FROM document WHERE owner = $0 LIMIT 1", _ => true, id).Count > 0);

    public void Dispose()
    {
        lock (Gate) Tables.Dispose();
        Task.WaitAny(opening);
        if (opening.IsCompletedSuccessfully)
            lock (Gate) Database.Dispose();
    }
}
