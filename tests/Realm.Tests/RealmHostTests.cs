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
