/*
 * Runs the request loop of each socket and does the requests one at a time under realm.Gate, which
 * guards the sessions and the game state. Answer sends logins and reconnections to Sessions and
 * the rest through RecallOrDo, which does a request only if its number has no remembered reply.
 * Replies and pushes are queued while the gate is held, which fixes their order, and are sent
 * after it is released, so that no slow line holds up the realm.
 */
using System.Net.WebSockets;
using System.Security.Cryptography;
using Engine;
using Realm.Services;

namespace Realm.Sockets;

/// <summary>Receives the games' requests, has them done, and sends the replies and whatever else players are told.</summary>
sealed partial class GameServer(RealmState realm, ActionTable actions)
{
    readonly Sessions sessions = realm.Sessions;

    /// <summary>How many texts have been queued on a player's line.</summary>
    public int ToldTo(int player)
    {
        // Counts belong to a connection: after a reconnection they begin at 0 again, and a player
        // without a line gives 0.
        lock (realm.Gate) return sessions.Find(player).Sum(static line => line.Told);
    }

    /// <summary>Serves one connection to its end.</summary>
    public async Task Serve(Connection connection)
    {
        try
        {
            // Ends at a closed line, but also at the first text that is no message.
            while (await connection.Receive() is { } text && Message.Read(text) is { } message)
            {
                var others = Answer(connection, message);
                // Waits for its own line before reading the next request, but not for the others,
                // whose slowness is no concern of this player.
                await connection.Flush();
                foreach (var other in others) _ = other.Flush();
            }
        }
        catch (Exception fault) when (fault is WebSocketException or OperationCanceledException) { } // the line is lost
        catch (Exception fault) when (fault is FormatException or CryptographicException) { } // whoever speaks there has no key
        finally
        {
            // Does nothing to a session that has moved to a newer line, because ReConnect has
            // already cleared this connection's Session.
            lock (realm.Gate) Sessions.Leave(connection);
        }
    }

    /// <summary>Queues the reply, then what the request makes known; gives the lines to those who hear it.</summary>
    List<Connection> Answer(Connection connection, Message message)
    {
        lock (realm.Gate)
        {
            var request = new Request(realm);
            connection.Queue(Guard(message, () => (message.Module, message.Action, connection.Session) switch
            {
                ("System", "Login", _) => sessions.Login(connection, message),
                ("System", "ReConnect", _) => sessions.ReConnect(connection, message),
                (_, _, var session) => RecallOrDo(session, message, request),
            }));
            return QueuePushes(request);
        }
    }

    /// <summary>
    /// Needs the gate, since it walks through the sessions. A line that hears two pushes is listed
    /// twice; its second Flush joins the sending under way or finds the queue empty.
    /// </summary>
    List<Connection> QueuePushes(Request request)
    {
        List<Connection> told = [];
        foreach (var (player, name, parameters) in request.Pushes)
        {
            string text = Message.Write(name, parameters);
            foreach (var listener in sessions.Find(player))
            {
                listener.Queue(text);
                told.Add(listener);
            }
        }
        return told;
    }

    string RecallOrDo(Session? session, Message message, Request request) =>
        session is null ? throw Refusal.SignInAgain("请先登录！") : session.Recall(message.Number) ?? Do(session, message, request);

    /// <summary>The reply, or the failure that comes in its place.</summary>
    static string Guard(Message message, Func<string> reply)
    {
        try { return reply(); }
        catch (Refusal refusal) { return message.Fail(refusal.Code); }
        catch (Exception fault)
        {
            Log.Exception($"[Realm] {message.Module}.{message.Action} failed", fault);
            return message.Fail(Refusal.Fault(fault));
        }
    }

    string Do(Session session, Message message, Request request)
    {
        string reply = "";
        try
        {
            // The first delegate sets reply and the second stores it, so that a repeat is
            // recognised even after a new start. The checks stand before the action: a refusal
            // there means that it isn't invoked.
            request.Do(() =>
            {
                var player = request.OpenPlayer(session.PlayerID)!;
                if (session.IsHourOfMinors && realm.LimitsMinors) Minors.Check(realm.Now, realm.Accounts.Find(player.ID)!);
                if (new Leaps(request).Notice(player)) throw Refusal.SignInAgain(Sessions.ClockWasWrong);
                Refusal.Unless(!message.IsForDevelopers || realm.IsTestAccount(player.ID), "只有测试账号可以这样做");
                player.NoteSeen(request.Now);
                var result = actions.Find(message.Module, message.Action).Invoke(request, player, message.Parameters);
                reply = message.Succeed(result, request.Now);
            }, () => session.Store(message.Number, reply));
        }
        catch (Refusal refusal) { reply = message.Fail(refusal.Code); }
        // Refusals are remembered too: if request 7 was refused, another 7 gets the same text.
        // Other exceptions skip this line and reach Guard, so that number can be tried again.
        session.Remember(message.Number, reply);
        return reply;
    }
}
