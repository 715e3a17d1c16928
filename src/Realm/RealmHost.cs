using System.Diagnostics;
using Engine;
using OrvPlugin.Http;
using Realm.Services;

namespace Realm;

/// <summary>
/// All services that the game speaks to, for playing on one machine. Of several games on the same folder the first one
/// serves them all; when it ends, another takes over, and nobody has to sign in again.
/// </summary>
public sealed class RealmHost : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20), interval = TimeSpan.FromMilliseconds(200);
    static readonly string[] unread = ["realm.address", "realm.key", "realm.key.lock"]; // of earlier versions

    readonly RealmOptions options;
    readonly CancellationTokenSource ending = new();
    readonly Task waiting = Task.CompletedTask;
    IDisposable? claim;
    ListeningPlace? place;
    WebServer? server;

    /// <summary>Starts the services, or finds those of another game.</summary>
    public RealmHost(RealmOptions options)
    {
        this.options = options;
        Directory.CreateDirectory(options.Folder);
        OwnServices.PlaceFile = Path.Combine(options.Folder, "realm.place");
        for (long begun = Stopwatch.GetTimestamp(); !TryServe(); Thread.Sleep(interval))
            if (OwnServices.AreAnswering())
            {
                waiting = Task.Run(TakeOver);
                return;
            }
            else if (Stopwatch.GetElapsedTime(begun) > patience)
                throw new TimeoutException("Another game holds the accounts but its services don't answer");
    }

    /// <summary>
    /// Checks a password while the player still waits for something else. Whoever signs in with it next needn't wait for that.
    /// </summary>
    public void Expect(string account, string password) => server?.Accounts.Expect(account, password);

    /// <summary>How many texts have been queued on a player's line, for whoever waits until all of them are heard.</summary>
    internal int ToldTo(int player) => server?.ToldTo(player) ?? 0;

    public void Dispose()
    {
        ending.Cancel();
        waiting.Wait();
        Leave();
    }

    bool TryServe()
    {
        claim = FileLock.TryTake(Path.Combine(options.Folder, "realm.lock"));
        if (claim is null) return false;
        try
        {
            foreach (string file in unread) Leftover.Remove(Path.Combine(options.Folder, file));
            place = new(options.Folder);
            server = new(options, place.Name);
            return true;
        }
        catch
        {
            Leave();
            throw;
        }
    }

    void Leave()
    {
        server?.Dispose();
        place?.Dispose();
        claim?.Dispose();
    }

    void TakeOver()
    {
        string? told = null;
        while (!ending.Token.WaitHandle.WaitOne(interval))
        {
            try { if (TryServe()) return; }
            catch (Exception fault) when (fault.Message == told) { }
            catch (Exception fault)
            {
                Log.Exception("[Realm] The services of a game that has ended can't be taken over yet", fault);
                told = fault.Message;
            }
        }
    }
}
