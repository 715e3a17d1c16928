using System.IO.Pipelines;
using System.Net.Sockets;
using System.Net.WebSockets;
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
        Assert.Throws<IOException>(realm.Start);
        File.Delete(place);
        realm.Start();
    }

    [Fact]
    public async Task AKilledGameIsInNobodysWayNorIsAFullDisk()
    {
        if (OperatingSystem.IsWindows()) return; // where few may make links
        using var realm = new TestRealm();
        realm.Stop();
        File.WriteAllText(Path.Combine(realm.Folder, "realm.socket"), "");
        string place = Path.Combine(realm.Folder, "realm.place.new");
        File.CreateSymbolicLink(place, place); // so that nothing can be written there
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
        await form.Writer.WriteAsync("account=Bajie&"u8.ToArray());

        var ending = Task.Run(realm.Stop);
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
        using var suspended = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        suspended.Bind(new UnixDomainSocketEndPoint(Path.Combine(realm.Folder, "realm.socket")));
        suspended.Listen();
        Assert.False(OwnServices.AreAnswering());
    }

    [Fact]
    public async Task WhereAPathIsTooLongForASocketItHasAFolderThatOthersCantOpenAndThatGoesAgain()
    {
        if (OperatingSystem.IsWindows()) return; // pipes lie in no folder
        using var realm = new TestRealm("long".PadRight(120, '-'));
        string place = Path.Combine(realm.Folder, "realm.place"), own = Path.GetDirectoryName(File.ReadAllText(place))!;
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(own));
        using (await TestGame.Play(realm, "Wukong")) realm.Stop();
        Assert.False(Directory.Exists(own));

        string killed = Directory.CreateTempSubdirectory("realm").FullName;
        File.WriteAllText(place, Path.Combine(killed, "socket"));
        File.WriteAllText(Path.Combine(killed, "socket"), "");
        realm.Start();
        Assert.False(Directory.Exists(killed));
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
}
