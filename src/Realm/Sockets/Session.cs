using OrvPlugin.Pack;

namespace Realm.Sockets;

/// <summary>
/// One player's stay on the server, from a login to the next one, through lost connections too. It remembers the latest
/// replies, so that a request that comes again after a loss is answered again but not done again.
/// </summary>
sealed class Session
{
    readonly (int Number, string? Text)[] replies = new (int, string?)[PackItem.Remembered];
    readonly Database database;

    /// <summary>Begins anew, or goes on where an earlier run of the realm ended.</summary>
    public Session(int playerID, Database database, bool goesOn)
    {
        PlayerID = playerID;
        this.database = database;
        if (!goesOn) database.Execute("DELETE FROM reply WHERE account = $0", playerID);
        var kept = database.Query("SELECT number, content FROM reply WHERE account = $0", row =>
            (row.GetInt32(0), row.GetString(1)), playerID);
        foreach (var (number, text) in kept) Remember(number, text);
    }

    public int PlayerID { get; }

    /// <summary>Whether it began at a time when minors may play. At others the game itself turns them away.</summary>
    public bool IsHourOfMinors { get; init; } = true;

    /// <summary>Whether the game data have changed since. Whoever had lost the line at that moment hears of it on the next one.</summary>
    public bool HasOldTables { get; set; }

    /// <summary>Where the player can be reached; null while the line is lost.</summary>
    public Connection? Connection { get; set; }

    /// <summary>
    /// The reply that a request of this number has got already, or null. Nobody knows any more whether a much older one was done; after
    /// another login the game sees.
    /// </summary>
    public string? Recall(int number)
    {
        var (kept, text) = replies[Place(number)];
        if (text is not null && kept > number) throw Refusal.SignInAgain("与服务器的联系中断过久，请重新登录！");
        return kept == number ? text : null;
    }

    public void Remember(int number, string text) => replies[Place(number)] = (number, text);

    /// <summary>Also after a new start of the realm; belongs into the transaction that stores what the request did.</summary>
    public void Store(int number, string text) =>
        database.Execute("""
            INSERT INTO reply (account, place, number, content) VALUES ($0, $1, $2, $3) ON CONFLICT DO UPDATE SET number = $2, content = $3
            """, PlayerID, Place(number), number, text);

    static int Place(int number) => (int)((uint)number % PackItem.Remembered);
}
