/*
 * Runs the game against a RealmHost in the same process, from registration through a lost
 * connection to a second login. Open starts a host on the test's folder, Enter goes from the
 * server's door into the game, and OrderGems makes a request whose answer shows which player the
 * host takes this to be. The folder is what one host hands on to the next.
 */
using OrvPlugin.Http;
using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;
using OrvPlugin.Security;
using Realm;

namespace Game.Tests.Net;

/// <summary>The game's own classes and its own services, as when somebody plays alone.</summary>
public sealed class RealmTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("realm").FullName;
    readonly GameStart game = new();
    RealmHost realm = null!;
    /// <summary>
    /// Stays null when messages go unencrypted. Open reads it, so it has to be set before the first
    /// host starts, and the second host then gets the same one.
    /// </summary>
    CipherKey? key;

    RealmHost Open() => new(TestServices.In(folder) with { MessageKey = key });

    void Enter()
    {
        game.UntilSeen("door");
        // Null means no answer yet, which keeps a refusal apart from a wait.
        bool? entered = null;
        Client.Network.DoEnterGame(done => entered = done);
        game.Until(() => entered is not null);
        Assert.True(entered);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANewPlayerSignsInPlaysOnAfterALossAndComesBack(bool isEncrypted)
    {
        if (isEncrypted) key = new(AESKey.Key(PackConfig.PACK_KEY), AESKey.IV(PackConfig.PACK_KEY));
        realm = Open();
        ModConfig.LocalServices = OwnServices.Address;
        game.Begin();
        // Both sides must agree: the host got its key above, and the game is told here whether to
        // encrypt.
        Client.Config.IsPackEncrypt = isEncrypted;
        game.UntilSeen("login as");
        Client.Login.Register("Wukong", "sesame1");
        Enter();
        Assert.True(Client.IsInited && Client.Ins.IgnoreScript);

        string first = OrderGems();
        Assert.StartsWith("10001-", first);

        // The game isn't told of the change. It has to notice the loss, connect again and be
        // recognised, and the short interval keeps that wait brief.
        realm.Dispose();
        realm = Open();
        WebSocketPack.Ins.ReconnectInterval = 0.1f;
        string second = OrderGems();
        Assert.StartsWith("10001-", second);
        // A host that had forgotten the first order would give the same number again.
        Assert.NotEqual(first, second);

        Client.Login.Logout();
        game.UntilSeen("login as Wukong");
        Client.Login.IsLogout = false; // as the login screen does
        Client.Login.Login("Wukong", Client.Login.Info.Password!);
        Enter();
        Assert.StartsWith("10001-", OrderGems());
        // "sesame" is part of the password that was typed, so this also shows that the password
        // reaches no log line.
        Assert.DoesNotContain(game.Logged, l => l.Contains("Exception") || l.Contains("sesame"));
    }

    /// <summary>Gives the order's number, which tells how many this player has made.</summary>
    string OrderGems()
    {
        string order = "";
        Client.DataPack.AddPack(new() { M = "Pay", A = "RequestOrder", P = [41, 1], CallBack = pack => order = pack.Msg[0].AsString() });
        game.Until(() => order.Length > 0);
        return order;
    }

    public void Dispose()
    {
        // The game goes before the host it talks to, and the folder last, when nobody uses its
        // files any more.
        game.Dispose();
        realm.Dispose();
        Directory.Delete(folder, true);
    }
}
