namespace Realm.Tests;

public sealed class RealmHostTests
{
    [Theory]
    [InlineData("realm.lock")]
    [InlineData("realm.place")]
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
    public async Task AKilledGameIsInNobodysWay()
    {
        using var realm = new TestRealm();
        realm.Stop();
        File.WriteAllText(Path.Combine(realm.Folder, "realm.socket"), "");
        realm.Start();
        using var game = await TestGame.Play(realm, "Wukong");
    }

    [Fact]
    public async Task TheFolderMayHaveALongPath()
    {
        using var realm = new TestRealm("long".PadRight(120, '-'));
        using var game = await TestGame.Play(realm, "Wukong");
    }
}
