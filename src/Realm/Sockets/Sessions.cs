using Realm.Services;

namespace Realm.Sockets;

/// <summary>Who plays right now. Lets players in, and lets those back in whose line was lost.</summary>
sealed class Sessions(RealmState realm)
{
    /// <summary>What somebody reads whose game still goes by a clock that ran ahead.</summary>
    public const string ClockWasWrong = "电脑的时间已校准，请重新登录！";

    const string TablesAreNew = "游戏内容已更新，请重新登录！";
    const string PlaysElsewhere = "您的账号已在其他窗口登录！";

    readonly Dictionary<int, Session> sessions = [];

    /// <summary>Begins a session and gives the player's document. Another window of the same account is put out.</summary>
    public string Login(Connection? connection, Message message)
    {
        var (account, token) = Identify(message.Parameters);
        RenewTables(account.ID);
        var request = new Request(realm);
        string reply = "";
        bool wasWrong = false;
        request.Do(() =>
        {
            wasWrong = new Leaps(request).Follow();
            reply = message.Succeed([Welcome(account, request)], request.Now);
        });
        realm.Accounts.SetPlaying(account, token);
        foreach (var other in sessions.Values.Where(other => wasWrong || other.PlayerID == account.ID))
            if (other.Connection != connection) SendAway(other, other.PlayerID == account.ID ? PlaysElsewhere : ClockWasWrong);
        var session = new Session(account.ID, realm.Database, goesOn: false) { IsHourOfMinors = Minors.MayPlayAt(realm.Now) };
        sessions[account.ID] = session;
        if (connection is not null) Attach(connection, session);
        return reply;
    }

    /// <summary>Takes in game data that were changed, and sends away all whose games still show earlier prices.</summary>
    /// <param name="comesIn">The player whose game has just read the present ones.</param>
    public void RenewTables(int comesIn = 0)
    {
        if (!realm.RenewTables()) return;
        foreach (var other in sessions.Values.Where(other => other.PlayerID != comesIn))
        {
            other.HasOldTables = true;
            SendAway(other, TablesAreNew);
        }
    }

    /// <summary>Goes on with a session on a new line.</summary>
    public string ReConnect(Connection connection, Message message)
    {
        var (account, token) = Identify(message.Parameters);
        if (!realm.Accounts.IsPlaying(account, token)) throw Refusal.SignInAgain(PlaysElsewhere);
        var session = Resume(account);
        if (session.HasOldTables) throw Refusal.SignInAgain(TablesAreNew);
        if (session.Connection is { } lost) lost.Session = null;
        Attach(connection, session);
        return message.Succeed([], realm.Now);
    }

    /// <summary>The session of somebody who sends forms. Null while a line has it, whose requests have the same numbers.</summary>
    public Session? FindWithoutLine(string? accountID, string? token)
    {
        var account = realm.Accounts.Identify(accountID, token);
        if (!realm.Accounts.IsPlaying(account, token!)) return null;
        return Resume(account) is { Connection: null, HasOldTables: false } session ? session : null;
    }

    /// <summary>The line is lost; the session waits for another.</summary>
    public static void Leave(Connection connection)
    {
        if (connection.Session is { } session) session.Connection = null;
        connection.Session = null;
    }

    /// <summary>The players who have a line right now.</summary>
    public IEnumerable<int> Online =>
        sessions.Values.Where(static session => session.Connection is not null).Select(static session => session.PlayerID);

    /// <summary>The lines to a player, or with 0 to all.</summary>
    public IEnumerable<Connection> Find(int playerID) => playerID == 0
        ? sessions.Values.Select(session => session.Connection).OfType<Connection>()
        : sessions.GetValueOrDefault(playerID)?.Connection is { } connection ? [connection] : [];

    /// <summary>Begins the player's stay and gives their document.</summary>
    JObject Welcome(Account account, Request request)
    {
        var player = request.OpenPlayer(account.ID, isNew: true)!;
        if (player.IsNew && realm.IsTestAccount(account.ID)) new TestPlayer(player, request).Fill();
        player.NoteSeen(request.Now);
        new Modules.PlayerActions { Request = request, Me = player }.BeginSession();
        var document = player.ToJson();
        document["Player"] = new Modules.Guilds(request).Sign(player.Profile.Json.Copy().AsObject(), player.ID);
        return document;
    }

    static void SendAway(Session session, string reason)
    {
        if (session.Connection is not { } connection) return;
        connection.Queue(Message.Write("System.OnLogout", [reason]));
        Leave(connection);
        _ = connection.Flush();
    }

    Session Resume(Account account) =>
        sessions.TryGetValue(account.ID, out var session) ? session : sessions[account.ID] = new(account.ID, realm.Database, goesOn: true);

    static void Attach(Connection connection, Session session)
    {
        Leave(connection);
        connection.Session = session;
        session.Connection = connection;
    }

    (Account, string Token) Identify(JArray parameters)
    {
        if (parameters.Count < 3 || parameters[0].GetInt() != GateService.ServerID || parameters[2].GetString() is not { } token)
            throw Refusal.WrongRequest("Expected the server's number, the account's number as text and its token");
        return (realm.Accounts.Identify(parameters[1].GetString(), token), token);
    }
}
