namespace Realm.Tests;

public sealed class RealmHostTests
{
    [Fact]
    public void ServicesThatCantTellTheirAddressEndAndLeaveThePlaceToTheNext()
    {
        using var realm = new TestRealm();
        realm.Stop();
        string place = Path.Combine(realm.Folder, "realm.address");
        File.Delete(place);
        Directory.CreateDirectory(place); // writing fails, as on a full disk
        Assert.Throws<UnauthorizedAccessException>(realm.Start);
        Directory.Delete(place);
        realm.Start();
    }
}
