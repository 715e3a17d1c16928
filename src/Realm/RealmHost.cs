using System.Diagnostics;
using System.Net.Sockets;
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
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10), interval = TimeSpan.FromMilliseconds(200);

    readonly RealmOptions options;
    readonly CancellationTokenSource ending = new();
    readonly Task waiting = Task.CompletedTask;
    IDisposable? claim;
    WebServer? server;

    /// <summary>Starts the services, or finds those of another game.</summary>
    public RealmHost(RealmOptions options)
    {
        this.options = options;
        Directory.CreateDirectory(options.Folder);
        ServiceClient.PlaceFile = Path.Combine(options.Folder, "realm.place");
        for (long begun = Stopwatch.GetTimestamp(); !TryServe(); Thread.Sleep(interval))
            if (ServiceClient.FindsOwnServices())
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

    public void Dispose()
    {
        ending.Cancel();
        waiting.Wait();
        server?.Dispose();
        claim?.Dispose();
    }

    bool TryServe()
    {
        claim = FileLock.TryTake(Path.Combine(options.Folder, "realm.lock"));
        if (claim is null) return false;
        try
        {
            string place = ChoosePlace();
            server = new(options, place);
            File.WriteAllText(ServiceClient.PlaceFile, place);
            return true;
        }
        catch
        {
            server?.Dispose(); // or it would go on beside whoever serves next
            server = null;
            claim.Dispose();
            throw;
        }
    }

    // A folder may lie too deep for a socket, or on a disk that knows none.
    string ChoosePlace()
    {
        if (OperatingSystem.IsWindows()) return $"{Guid.NewGuid()}";
        string place = Path.Combine(options.Folder, "realm.socket");
        File.Delete(place); // of a game that was killed
        using var trial = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        try { trial.Bind(new UnixDomainSocketEndPoint(place)); }
        catch (Exception fault) when (fault is SocketException or ArgumentException)
        {
            place = Path.Combine(Directory.CreateTempSubdirectory("realm").FullName, "socket");
        }
        return place;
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
