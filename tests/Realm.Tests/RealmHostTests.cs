/*
 * Starts and stops the services under awkward conditions: files that can't be written, sockets
 * left by killed or suspended games, paths too long for a socket, and folders copied from another
 * realm. Most tests stop the realm, arrange its folder by hand and start it again, then look at
 * the files or play a game. What matters in the folder is realm.lock, which a start needs, and
 * realm.place, which tells where the socket lies.
 */
using System.IO.Pipelines;
using System.Net.Sockets;
using System.Net.WebSockets;
using Engine;
using OrvPlugin.Http;

namespace Realm.Tests;

public sealed class RealmHostTests
{
    [Theory]
    [InlineData("realm.lock")]
    [InlineData("realm.place.new")]
    public void ServicesThatCantWriteSaySoAndLeaveThePlaceToTheNext(string file)
    {
        if (OperatingSystem.IsWindows()) return; // where few may make links
        using var realm = new TestRealm();
        realm.Stop();
        File.Delete(Path.Combine(realm.Folder, "realm.place")); // or it needn't be written
        string place = Path.Combine(realm.Folder, file);
        File.Delete(place);
        File.CreateSymbolicLink(place, place); // writing fails, as on a full disk or one that can only be read
        // The host's constructor throws, so TestRealm still holds the stopped host and can be
        // started again.
        Assert.Throws<IOException>(realm.Start);
        File.Delete(place);
        // Works only if the failed start has let go of whatever it had taken, such as the lock.
        realm.Start();
    }

    [Fact]
    public async Task AKilledGameIsInNobodysWayNorIsAFullDisk()
    {
        if (OperatingSystem.IsWindows()) return; // where few may make links
        using var realm = new TestRealm();
        realm.Stop();
        // An ordinary file lies where the socket belongs, like one that nobody listens on any
        // more.
        File.WriteAllText(Path.Combine(realm.Folder, "realm.socket"), "");
        string place = Path.Combine(realm.Folder, "realm.place.new");
        File.CreateSymbolicLink(place, place); // so that nothing can be written there
        // Unlike in the test above, realm.place is still there from the first start, so it needn't
        // be written and the start succeeds.
        realm.Start();
        using var game = await TestGame.Play(realm, "Wukong");
    }

    [Fact]
    public async Task AFormThatIsUnderWayWhenTheServicesEndIsAnswered()
    {
        using var realm = new TestRealm();
        using var game = await TestGame.Play(realm, "Wukong");
        var form = new Pipe(new(pauseWriterThreshold: 1, resumeWriterThreshold: 1)); // so that whoever writes waits until somebody reads
        using var registration = new HttpRequestMessage(HttpMethod.Post, OwnServices.Address + "/account?a=register")
        {
            Content = new StreamContent(form.Reader.AsStream()) { Headers = { ContentType = new("application/x-www-form-urlencoded") } },
            Headers = { ExpectContinue = true }, // which the services say as soon as they are at it
        };
        var registering = OwnServices.Client.SendAsync(registration);
        // Returns once the client has taken this half, so the form is under way but can't be
        // complete.
        await form.Writer.WriteAsync("account=Bajie&"u8.ToArray());

        // Runs apart from the test, because Stop may wait for the form, and the form waits for its
        // second half from below.
        var ending = Task.Run(realm.Stop);
        // The closed line shows that the ending has begun; sending the rest earlier could finish
        // the form before it.
        await Assert.ThrowsAnyAsync<WebSocketException>(game.Hear);
        await form.Writer.WriteAsync("password=secret"u8.ToArray());
        await form.Writer.CompleteAsync();
        using var reply = await registering;
        Assert.Contains("\"account\":\"Bajie\"", await reply.Content.ReadAsStringAsync());
        await ending;
    }

    [Fact]
    public void ASuspendedGameIsNotTakenForOneThatServes()
    {
        if (OperatingSystem.IsWindows()) return;
        using var realm = new TestRealm();
        Assert.True(OwnServices.AreAnswering());
        realm.Stop();
        // Takes the stopped realm's own place. A connection succeeds there, so only a missing
        // answer can tell that nobody serves.
        using var suspended = Suspend(Path.Combine(realm.Folder, "realm.socket"));
        Assert.False(OwnServices.AreAnswering());
    }

    [Fact]
    public async Task WhereAPathIsTooLongForASocketItHasAFolderThatOthersCantOpenAndThatGoesAgain()
    {
        if (OperatingSystem.IsWindows()) return; // pipes lie in no folder
        // A Unix socket's path may have little more than 100 bytes, and this folder's name alone
        // has over 120. The socket therefore lies elsewhere, and realm.place says where.
        using var realm = new TestRealm("long".PadRight(120, '-'));
        string place = Path.Combine(realm.Folder, "realm.place"), own = Path.GetDirectoryName(File.ReadAllText(place))!;
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(own));
        // The player is still connected when the realm stops; the folder has to go even so.
        using (await TestGame.Play(realm, "Wukong")) realm.Stop();
        Assert.False(Directory.Exists(own));

        // Imitates what a killed game leaves: a place that leads to a folder with a dead socket.
        // The next start clears both away.
        string killed = Directory.CreateTempSubdirectory("realm").FullName;
        File.WriteAllText(place, Path.Combine(killed, "socket"));
        File.WriteAllText(Path.Combine(killed, "socket"), "");
        realm.Start();
        Assert.False(Directory.Exists(killed));
    }

    [Theory, InlineData(false), InlineData(true)]
    public async Task ACopiedFolderHasAccountsOfItsOwnWhileTheFirstOneIsPlayed(bool hasAnotherWindow)
    {
        if (OperatingSystem.IsWindows()) return;
        string deep = "long".PadRight(120, '-');
        using var copy = new TestRealm(deep);
        copy.Stop();
        // Started after the copy was stopped, so it is the one running when the copy starts again.
        using var first = new TestRealm(deep);
        string place = Path.Combine(copy.Folder, "realm.place"), copied = File.ReadAllText(Path.Combine(first.Folder, "realm.place"));
        File.WriteAllText(place, copied);
        // The lock, if taken, is held just until Start returns, so the copy first meets a folder
        // that another window has. A using with null does nothing.
        using (hasAnotherWindow ? FileLock.Take(Path.Combine(copy.Folder, "realm.lock")) : null) copy.Start();
        // The place may be rewritten after Start has returned, so the test waits for up to ten
        // seconds.
        Assert.True(SpinWait.SpinUntil(() => File.ReadAllText(place) != copied, TimeSpan.FromSeconds(10)));
        using var game = new TestGame();
        await game.SignIn("register", "Wukong", "secret");
        first.Stop();
        // With the first realm gone, the login can succeed only if the account was made in the
        // copy.
        Assert.Equal(0, (await game.SignIn("login", "Wukong", "secret"))["code"].AsInt());
    }

    [Fact]
    public void ACopiedFolderLeavesASuspendedGameItsSocket()
    {
        if (OperatingSystem.IsWindows()) return;
        using var realm = new TestRealm();
        realm.Stop();
        string socket = Path.Combine(realm.Folder, "socket");
        using var suspended = Suspend(socket);
        // The place leads to a socket that somebody still listens on, unlike the dead one of a
        // killed game, so the start must leave the file alone.
        File.WriteAllText(Path.Combine(realm.Folder, "realm.place"), socket);
        realm.Start();
        Assert.True(File.Exists(socket));
    }

    [Fact]
    public void WhatOnlyEarlierVersionsReadIsClearedAway()
    {
        using var realm = new TestRealm();
        realm.Stop();
        foreach (string file in new[] { "realm.key", "realm.address" }) File.WriteAllText(Path.Combine(realm.Folder, file), "");
        realm.Start();
        Assert.Empty(Directory.GetFiles(realm.Folder, "realm.key*").Concat(Directory.GetFiles(realm.Folder, "realm.address")));
    }

    /// <summary>A game that takes whoever comes but never answers.</summary>
    static Socket Suspend(string place)
    {
        // Connections are taken into the queue by the system after Listen, with no Accept, so
        // whoever comes gets through and then waits. Bind fails if the path exists, so it must be
        // free. The caller disposes the socket.
        var socket = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        socket.Bind(new UnixDomainSocketEndPoint(place));
        socket.Listen();
        return socket;
    }
}
