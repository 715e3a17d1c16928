using System.Net;
using System.Net.Sockets;

namespace Realm.Tests;

public sealed class RealmHostTests
{
    [Theory]
    [InlineData("realm.lock")]
    [InlineData("realm.address")]
    public void ServicesThatCantWriteSaySoAndLeaveThePlaceToTheNext(string file)
    {
        if (OperatingSystem.IsWindows()) return; // where few may make links
        using var realm = new TestRealm();
        realm.Stop();
        string place = Path.Combine(realm.Folder, file);
        File.Delete(place);
        File.CreateSymbolicLink(place, place); // writing fails, as on a full disk or one that can only be read
        Assert.Throws<IOException>(realm.Start);
        File.Delete(place);
        realm.Start();
    }

    [Fact]
    public void WhileServicesStartNobodyIsSentToAnEarlierAddress()
    {
        using var realm = new TestRealm();
        int port = new Uri(realm.Address).Port;
        realm.Stop();
        using var foreign = new TcpListener(IPAddress.Loopback, port);
        foreign.Start();
        Assert.ThrowsAny<IOException>(() => realm.Open(port));
        Assert.Equal("", File.ReadAllText(Path.Combine(realm.Folder, "realm.address")));
        using var next = realm.Open();
        Assert.NotEqual(port, new Uri(next.Address).Port);
    }

    [Fact]
    public void NobodyElseListensWhereAGameIsAboutToTakeOver()
    {
        if (!OperatingSystem.IsLinux()) return;
        using var realm = new TestRealm();
        using var second = realm.Open();
        using var foreign = new TcpListener(IPAddress.Loopback, new Uri(realm.Address).Port);
        realm.Stop();
        Assert.Throws<SocketException>(foreign.Start);
    }
}
