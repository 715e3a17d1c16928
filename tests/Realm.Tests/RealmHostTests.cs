namespace Realm.Tests;

public sealed class RealmHostTests
{
    [Theory]
    [InlineData("realm.lock")]
    [InlineData("realm.address")]
    public void ServicesThatCantWriteSaySoAndLeaveThePlaceToTheNext(string file)
    {
        using var realm = new TestRealm();
        realm.Stop();
        string place = Path.Combine(realm.Folder, file);
        File.Delete(place);
        File.CreateSymbolicLink(place, place); // writing fails, as on a full disk or one that can only be read
        Assert.Throws<IOException>(realm.Start);
        File.Delete(place);
        realm.Start();
    }
}
