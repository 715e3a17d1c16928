using System.Net.Sockets;
using Engine;
using Realm.Services;

namespace Realm;

/// <summary>
/// All services that the game speaks to, for playing on one machine. Of several games on the same folder the first one
/// serves them all; when it ends, another takes over at the same address, and nobody has to sign in again.
/// </summary>
public sealed class RealmHost : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10), interval = TimeSpan.FromMilliseconds(200);

    readonly RealmOptions options;
    readonly string addressFile;
    readonly CancellationTokenSource ending = new();
    readonly Task waiting = Task.CompletedTask;
    readonly IDisposable? heldPort;
    IDisposable? claim;
    WebServer? server;

    /// <summary>Starts the services, or finds those of another game.</summary>
    public RealmHost(RealmOptions options)
    {
        this.options = options;
        Directory.CreateDirectory(options.Folder);
        addressFile = Path.Combine(options.Folder, "realm.address");
        if (TryServe(options.Port)) Address = server!.Address;
        else
        {
            Address = FindAddress();
            heldPort = SharedPort.Hold(new Uri(Address).Port);
            waiting = Task.Run(TakeOver);
        }
    }

    /// <summary>Where the services are, such as "http://127.0.0.1:41234".</summary>
    public string Address { get; }

    /// <summary>What a game shows them to find its user's lost accounts.</summary>
    public string Key => options.Key;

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
        heldPort?.Dispose();
    }

    bool TryServe(int port)
    {
        claim = FileLock.TryTake(Path.Combine(options.Folder, "realm.lock"));
        if (claim is null) return false;
        try
        {
            File.WriteAllText(addressFile, ""); // another program may be at the earlier one by now
            server = new(options, port);
            File.WriteAllText(addressFile, server.Address);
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

    // The other game may only just be starting, and the file may be of an earlier one.
    string FindAddress()
    {
        for (var end = TimeProvider.System.GetUtcNow() + patience; TimeProvider.System.GetUtcNow() < end; Thread.Sleep(interval))
        {
            if (!File.Exists(addressFile)) continue;
            string address = File.ReadAllText(addressFile);
            if (IsAnswering(address)) return address;
        }
        throw new TimeoutException("Another game holds the accounts but its services don't answer");
    }

    static bool IsAnswering(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri)) return false;
        using var client = new TcpClient();
        try { client.Connect(uri.Host, uri.Port); }
        catch (SocketException) { return false; }
        return true;
    }

    void TakeOver()
    {
        string? told = null;
        while (!ending.Token.WaitHandle.WaitOne(interval))
        {
            try { if (TryServe(new Uri(Address).Port)) return; }
            catch (Exception fault) when (fault.Message == told) { }
            catch (Exception fault)
            {
                Log.Exception("[Realm] The services of a game that has ended can't be taken over yet", fault);
                told = fault.Message;
            }
        }
    }
}
