/*
 * Damages the database file of a realm in various ways and checks what the next start makes of it,
 * and what happens when writing fails midway. A typical test plays a new player so that there is
 * something to lose, stops the realm, changes the file and starts again. Overwrite changes bytes
 * behind the database's back, which counts as damage, while Run changes it through SQL, as another
 * program would. Where the copy is to step in, CopyIt has to come before the damage.
 */
using System.Text;
using Microsoft.Data.Sqlite;

namespace Realm.Tests;

[Logs("The database was")]
public sealed class DamageTests : IDisposable
{
    const int HeadLength = 100; // bytes, with which every such file begins

    readonly TestRealm realm = new();

    string Database => Path.Combine(realm.Folder, "realm.db");

    string Copy => Path.Combine(realm.Folder, "realm.copy.db");

    /// <summary>
    /// Each action gets the path of a closed database file. The byte patterns have to occur in it,
    /// for Overwrite fails the test otherwise rather than leave the file sound.
    /// </summary>
    public static TheoryData<string, Action<string>> Damages => new()
    {
        { "garbage", file => File.WriteAllText(file, new string('?', 9000)) },
        { "half written", file => { using var stream = File.OpenWrite(file); stream.SetLength(stream.Length / 2); } },
        { "cut off", file => File.WriteAllText(file, "") },
        { "missing", File.Delete },
        { "zeros inside a text", file => Overwrite(file, "\"Nickname\":", new byte[40]) },
        { "another amount", file => Overwrite(file, "\"Amount\":1000", "\"Amount\":9000"u8) },
        { "another password", file => Overwrite(file, "Wukong210000:", "Wukong210001:"u8) },
        { "another name", file => Overwrite(file, "Wukong210000:", "Wukonh210000:"u8) },
        { "another format", file => Overwrite(file, "SQLite format 3\0\u0010\0\u0002", "SQLite format 3\0\u0010\0\u0003"u8) },
        { "another column", file => Overwrite(file, "credential TEXT", "credentjal"u8) },
        { "without accounts", file => Run(file, "DELETE FROM account; DELETE FROM document; DELETE FROM seal") },
    };

    [Theory]
    [MemberData(nameof(Damages))]
    public async Task ADamagedFileIsSetAsideAndTheCopyTakesItsPlace(string kind, Action<string> damage)
    {
        // The new player's 1000 gold is what has to come back from the copy.
        using var game = await TestGame.Play(realm, "Wukong");
        CopyIt();
        damage(Database);
        // A missing file gives null here, and SingleOrDefault below gives null too if nothing was
        // set aside, so one comparison covers both outcomes.
        byte[]? damaged = File.Exists(Database) ? File.ReadAllBytes(Database) : null;
        realm.Start();
        Assert.True((await game.Enter()).Code == 0, kind);
        Assert.Equal(1000, (await game.Ask("Probe", "Gold")).Result[0].AsInt());
        Assert.Equal(damaged, Directory.GetFiles(realm.Folder, "realm.damaged-*.db").Select(File.ReadAllBytes).SingleOrDefault());
        var notice = (await game.Post("/notice", ("data", "[]")))["result"]["1"];
        Assert.Contains("已恢复", notice["content"].AsString());
        // Ending the game that restored the file must leave the copy byte for byte as it was.
        byte[] copied = File.ReadAllBytes(Copy);
        realm.Stop();
        Assert.Equal(copied, File.ReadAllBytes(Copy));
    }

    [Fact]
    public async Task AWrongBitAnywhereLosesNothing()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        CopyIt();
        byte[] sound = File.ReadAllBytes(Database);
        string kept = Read();
        var chance = new Random(Luck.Of());
        // Places that hold zero are left out, so the random draws fall on bytes with content.
        // GetItems may draw the same place twice. The head is tried in full instead, byte by byte.
        int[] written = [.. Enumerable.Range(HeadLength, sound.Length - HeadLength).Where(place => sound[place] != 0)];
        foreach (int place in Enumerable.Range(0, HeadLength).Concat(chance.GetItems(written, 100)))
        {
            byte[] damaged = [.. sound];
            // Flips exactly one bit, so the byte surely differs: 0x57 with bit 3 flipped becomes
            // 0x5F.
            damaged[place] ^= (byte)(1 << chance.Next(8));
            File.WriteAllBytes(Database, damaged);
            // Read may have put the copy in the file's place, so both files are written anew and
            // no round depends on the one before.
            File.WriteAllBytes(Copy, sound);
            Assert.True(Read() == kept, $"Byte {place} as {damaged[place]}");
        }

        // Opens the folder as a start would, including any repair, and puts the account and its
        // documents into one text. A lost account or document makes that text differ from the one
        // kept.
        string Read()
        {
            using var database = new Storage.Database(realm.Folder);
            var account = new Services.Accounts(database).Find("Wukong");
            return account + string.Join('\n', database.Query("SELECT section || content FROM document WHERE owner = $0 ORDER BY section",
                static row => row.GetString(0), account?.ID));
        }
    }

    [Fact]
    public async Task AWrongIndexCostsNothing()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        CopyIt();
        // The bytes 0x27 0x11 are 10001, so the pattern finds the name where that number follows
        // it directly. The entry then leads from a wrong name to the right account.
        Overwrite(Database, "Wukong\u0027\u0011", "Wukonh"u8); // before the account's number
        realm.Start();
        Assert.Equal(0, (await game.SignIn("login", "Wukong", "secret"))["code"].AsInt());
        // The login works although the index is wrong, and the file counts as sound enough to stay
        // in use.
        Assert.Empty(Directory.GetFiles(realm.Folder, "realm.damaged-*.db"));
    }

    [Fact]
    public async Task AFileWithoutSealsIsSealedAtItsFirstStart()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        realm.Stop();
        // As the version before left it, or one that was killed in the midst of sealing.
        Run(Database, "DROP TRIGGER break_account_seal; DROP TRIGGER remove_account_seal; DROP TABLE account_seal");
        // The start in here seals the accounts. After that the changed credential can be noticed,
        // and the login with the old password shows that the copy came in.
        CopyIt();
        Overwrite(Database, "Wukong210000:", "Wukong210001:"u8);
        realm.Start();
        Assert.Equal(0, (await game.SignIn("login", "Wukong", "secret"))["code"].AsInt());
    }

    [Theory]
    [InlineData("DELETE FROM account WHERE name = 'Bajie'")] // the file is another one
    [InlineData("PRAGMA user_version = 0")] // an older one was put back
    public async Task ACopyThatKnowsMoreThanTheFileIsKept(string change)
    {
        using var game = await TestGame.Play(realm, "Wukong");
        await game.SignIn("register", "Bajie", "secret");
        // This copy knows both accounts and the current version. The second CopyIt would write
        // over it, if it weren't put aside first.
        CopyIt();
        Run(Database, change);
        CopyIt();
        // The pattern matches the current copy and the one that was kept, hence two.
        Assert.Equal(2, Directory.GetFiles(realm.Folder, "realm.copy*.db").Length);
    }

    [Fact]
    public async Task WithoutACopyThePlayerIsTold()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        realm.Stop();
        // CopyIt was not called, so there is nothing to put in the place of this file.
        File.WriteAllText(Database, new string('?', 9000));
        realm.Start();
        var error = (await game.SignIn("login", "Wukong", "secret"))["error"];
        Assert.Equal(2, error["type"].AsInt());
        Assert.Contains("没有可用的备份", error["info"].AsString());
        Assert.Single(Directory.GetFiles(realm.Folder, "realm.damaged-*.db"));
        // The new database is empty, so the name is free again.
        Assert.Equal(0, (await game.SignIn("register", "Wukong", "secret"))["code"].AsInt());
    }

    [Fact]
    public async Task AFileOfALaterVersionIsWrittenToo()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        realm.Stop();
        // An insert that doesn't name its columns would fail from here on, as its values no longer
        // match the number of columns.
        foreach (string table in new[] { "account", "token", "document", "reply", "seal", "account_seal" })
            Run(Database, $"ALTER TABLE {table} ADD COLUMN later TEXT");
        realm.Start();
        Assert.Equal(0, (await game.SignIn("register", "Bajie", "secret"))["code"].AsInt());
        Assert.Equal(0, (await game.Enter()).Code);
        Assert.Equal(0, (await game.Ask("Probe", "Spend", 1)).Code);
    }

    [Fact]
    public async Task AnEarlierVersionBreaksTheSealsOfWhatItWrites()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        realm.Stop();
        // The same kind of change made by Overwrite counts as damage. Made through SQL it has to
        // be accepted, so the 900 must survive the start and not turn back into 1000.
        Run(Database, "UPDATE document SET content = replace(content, '\"Amount\":1000', '\"Amount\":900')");
        Run(Database, "UPDATE account SET name = 'Bajie'");
        realm.Start();
        Assert.Equal(0, (await game.SignIn("login", "Bajie", "secret"))["code"].AsInt());
        await game.Enter();
        Assert.Equal(900, (await game.Ask("Probe", "Gold")).Result[0].AsInt());
    }

    [Fact]
    [Logs("Probe.Keep failed")]
    public async Task AFullDiskIsNamed()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // With this limit Keep fails as it would on a full disk. Once the limit is raised, the
        // same request has to succeed, so the failure may leave nothing broken behind.
        await game.Ask("Probe", "LimitFile", 1);
        Assert.Contains("磁盘已满", (await game.Ask("Probe", "Keep", 100_000)).Info);
        Assert.Equal(0, new FileInfo(Database + "-wal").Length); // what the journal held is free again
        await game.Ask("Probe", "LimitFile", 100_000);
        Assert.Equal(0, (await game.Ask("Probe", "Keep", 100_000)).Code);
    }

    [Fact]
    [Logs("/account failed")]
    public async Task ARegistrationThatFailsHalfwayCanBeRepeated()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // The registration has to fail as a whole. The second attempt uses the same name and
        // succeeds only if nothing of the first stands in its way.
        await game.Ask("Probe", "LimitTokens");
        Assert.NotEqual(0, (await game.SignIn("register", "Bajie", "secret"))["code"].AsInt());
        await game.Ask("Probe", "AllowTokens");
        Assert.Equal(0, (await game.SignIn("register", "Bajie", "secret"))["code"].AsInt());
    }

    [Fact]
    public async Task AnotherGameOnTheSameFolderSharesTheServicesAndTakesThemOver()
    {
        // Opened while the first game still runs, so that it is there to take over when that one
        // stops.
        using var second = realm.Open();
        using var game = await TestGame.Play(realm, "Wukong");
        Assert.Equal(0, (await game.Ask("Probe", "Spend", 1)).Code);
        realm.Stop();
        Reply? reply = null;
        // Between the end of the first game and the takeover nobody may be listening, which shows
        // as a WebSocketException. With 600 tries and 100 ms after each failure, the waiting adds
        // up to a minute at most.
        for (int tries = 0; reply is null && tries < 600; tries++)
        {
            try { reply = await game.ReConnect(); }
            catch (System.Net.WebSockets.WebSocketException) { await Task.Delay(100); }
        }
        Assert.Equal(0, reply?.Code);
        // 1000 less the one spent before the change, so the second game works on the same data.
        Assert.Equal(999, (await game.Ask("Probe", "Gold")).Result[0].AsInt());
    }

    public void Dispose() => realm.Dispose();

    /// <summary>Starts and ends a game, which copies the file.</summary>
    void CopyIt()
    {
        // Leaves the realm stopped, so that callers can change the files. They have to start it
        // before they play on.
        realm.Stop();
        realm.Start();
        realm.Stop();
        // The copy holds the accounts too, so its owner alone may read it. Windows has no such
        // modes, and asking for them there would throw.
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Copy));
    }

    /// <summary>
    /// Writes over the first occurrence in place, so nothing moves and the file keeps its length. A
    /// shorter replacement leaves the rest standing: "credentjal" over "credential TEXT" gives
    /// "credentjal TEXT".
    /// </summary>
    static void Overwrite(string file, string after, ReadOnlySpan<byte> with)
    {
        byte[] bytes = File.ReadAllBytes(file);
        int place = bytes.AsSpan().IndexOf(Encoding.UTF8.GetBytes(after));
        Assert.True(place >= 0);
        with.CopyTo(bytes.AsSpan(place));
        File.WriteAllBytes(file, bytes);
    }

    static void Run(string file, string sql)
    {
        // Without pooling the file is closed on disposal. A pooled connection would keep it open
        // while later steps replace or move it.
        using var database = new SqliteConnection($"{new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }}");
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
