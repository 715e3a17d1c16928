using Microsoft.Data.Sqlite;
using OrvPlugin.Data.SQLite;

namespace OrvPlugin.Tests.Sqlite;

public sealed class DbAccessTests : IDisposable
{
    enum Quality { Common = 1, Rare = 2 }

    readonly DbAccess _database = new();

    public DbAccessTests()
    {
        _database.OpenWithConnStr("Data Source=:memory:", null);
        _database.CreateTable("Item", ["ID", "Name", "Rate"], ["INT", "TEXT", "REAL"]);
        _database.InsertInto("Item", [1, "木剑", 0.5]);
        _database.InsertIntoSpecific("Item", ["ID", "Name"], [2, "x' OR '1'='1"]);
        _database.InsertInto("Item", [3, null, null]);
    }

    public void Dispose() => _database.Dispose();

    [Fact]
    public void ReadsColumnsByNameInExactlyTheirType()
    {
        var reader = _database.ReadFullTable("Item");
        Assert.True(reader.Read());
        Assert.Equal(1, (int)reader.GetValue("ID"));
        Assert.Equal(Quality.Common, reader.GetValue<Quality>("ID"));
        Assert.Equal(0.5f, reader.OptValue<float>("Rate"));
        Assert.Equal("木剑", reader.GetNullableString("Name"));
        Assert.Throws<InvalidCastException>(() => reader.GetValue<long>("ID"));
        Assert.Equal("SqliteDataReader:GetValue() colume \"id\" not found!",
            Assert.ThrowsAny<Exception>(() => reader.GetValue("id")).Message);

        Assert.True(reader.Read() && reader.Read());
        Assert.Equal(DBNull.Value, reader.GetValue("Name"));
        Assert.Null(reader.GetNullableString("Name"));
        Assert.Null(reader.GetNullable<float>("Rate"));
        Assert.Equal(7f, reader.OptValue("Rate", 7f));
        Assert.Throws<InvalidCastException>(() => reader.GetValue<string>("Name"));
        Assert.False(reader.Read());
    }

    [Fact]
    public void TheNextQueryEndsTheLastOne()
    {
        var first = _database.ReadFullTable("Item");
        Assert.Equal(0, DbAccess.GetColumnIndex(first, "ID"));
        var second = _database.ExecuteQuery("SELECT Name, ID AS Name FROM Item WHERE ID = $0", 1);
        Assert.Equal(-1, DbAccess.GetColumnIndex(first, "ID"));
        Assert.ThrowsAny<Exception>(() => first.Read());
        Assert.True(second.Read());
        Assert.Equal("木剑", second.GetValue("Name"));
    }

    [Fact]
    public void StatementsTakeValuesAsValues()
    {
        int Count(string name) => ReadAll(_database.SelectWhere("Item", ["ID"], ["Name"], ["="], [name])).Count;
        Assert.Equal(1, Count("x' OR '1'='1"));
        Assert.Equal(0, Count("' OR ''='"));

        _database.UpdateInto("Item", ["Name", "Rate"], ["新'名", 2], "ID", 2);
        Assert.Equal([2], ReadAll(_database.SelectWhere("Item", ["ID"], ["Rate", "Name"], [">", "LIKE"], [1, "新%"])));
        _database.Delete("Item", ["ID", "Name"], [1, "新'名"]);
        Assert.Equal(1, _database.GetTabelRecordsCount("Item"));
        _database.DeleteFullTable("Item");
        Assert.Equal(0, _database.GetTabelRecordsCount("Item"));

        Assert.Throws<ArgumentException>(() => _database.ReadFullTable("Item; DROP TABLE Item"));
        Assert.Throws<ArgumentException>(() => _database.SelectWhere("Item", ["ID"], ["ID"], ["= 1 OR 1 ="], [1]));
        Assert.Throws<ArgumentException>(() => _database.CreateTable("T", ["A"], ["INT); DROP TABLE Item"]));
        Assert.Throws<ArgumentException>(() => _database.InsertIntoSpecific("Item", ["ID"], [1, 2]));
    }

    static List<object> ReadAll(SqlReader reader)
    {
        var values = new List<object>();
        while (reader.Read())
            values.Add(reader.GetValue(0));
        return values;
    }
}

public sealed class DBUtilTests : IDisposable
{
    readonly TemporaryFolder _folder = new();
    readonly List<string> _log = [];

    public DBUtilTests()
    {
        Directory.CreateDirectory(_folder.File("tables"));
        _folder.Write("tables/A.table", "ID:int\n1");
        TablePacker.Pack(_folder.File("tables"), _folder.File("shipped.db"), "secret");
    }

    public void Dispose() => _folder.Dispose();

    DBUtil Create(byte[]? resource, string? password = "secret", string name = "config.db") =>
        new(name, password, allowDebug: true)
        {
            LoadResource = asked => asked == "config" ? resource : null,
            DataFolder = _folder.File("data"),
            Log = _log.Add,
        };

    [Fact]
    public void OpensACopyOfTheResourceAndRemovesItAgain()
    {
        var database = Create(File.ReadAllBytes(_folder.File("shipped.db")));
        Assert.True(database.Open());
        Assert.False(database.Open());
        Assert.Equal(["config.db已经是打开的了"], _log);
        Assert.True(database.DbAccess.ReadFullTable("A").Read());
        Assert.Single(Directory.GetFiles(_folder.File("data")));
        database.Close();
        Assert.False(database.IsOpen);
        Assert.Empty(Directory.GetFiles(_folder.File("data")));
        database.Close();
        Assert.True(database.Open());
        database.Close();
    }

    [Fact]
    public void GamesThatStartTogetherDontShareTheirCopies()
    {
        _folder.Write("tables/B.table", "ID:int\n2");
        TablePacker.Pack(_folder.File("tables"), _folder.File("newer.db"), "secret");
        string left = _folder.Write("data/.config.tmp", "of a crash");
        File.SetLastWriteTimeUtc(left, DateTime.UtcNow.AddMinutes(-2));

        DBUtil first = Create(File.ReadAllBytes(_folder.File("shipped.db"))), second = Create(File.ReadAllBytes(_folder.File("newer.db")));
        first.Open();
        second.Open();
        Assert.Equal(2, Directory.GetFiles(_folder.File("data")).Length);
        Assert.True(first.DbAccess.ReadFullTable("A").Read());
        first.Close();
        Assert.True(second.DbAccess.ReadFullTable("B").Read());
        second.Close();
    }

    [Fact]
    public void AFileThatIsOnlyEverReplacedNeedsNoCopy()
    {
        string file = _folder.File("shipped.db"), data = Directory.CreateDirectory(_folder.File("data")).FullName;
        var database = new DBUtil(file, "secret", allowDebug: false)
        {
            ReadsInPlace = true, LoadResource = _ => File.ReadAllBytes(file), DataFolder = data,
        };
        database.Open();
        Assert.Equal(OperatingSystem.IsWindows() ? 1 : 0, Directory.GetFiles(data).Length);
        _folder.Write("tables/B.table", "ID:int\n2");
        Assert.True(TablePacker.Pack(_folder.File("tables"), file, "secret"));
        Assert.True(database.DbAccess.ReadFullTable("A").Read());
        Assert.ThrowsAny<SqliteException>(() => database.DbAccess.ReadFullTable("B").Read());
        database.Close();
        database.Open();
        Assert.True(database.DbAccess.ReadFullTable("B").Read());
        database.Close();
    }

    [Fact]
    public void ADatabaseThatCannotBeOpenedIsAFailure()
    {
        var shipped = File.ReadAllBytes(_folder.File("shipped.db"));
        Assert.Equal("没有找到数据库资源", Assert.ThrowsAny<Exception>(() => Create(null).Open()).Message);
        Assert.Equal("没有找到数据库资源", Assert.ThrowsAny<Exception>(() => Create([]).Open()).Message);
        Assert.Throws<SqliteException>(() => Create(shipped, "wrong").Open());
        Assert.Throws<SqliteException>(() => Create(shipped[..5000]).Open());
        Assert.Empty(Directory.GetFiles(_folder.File("data")));
    }

#if DEBUG
    [Fact]
    public void DevelopersMayPutAnOpenDatabaseInItsPlace()
    {
        var path = _folder.File("config.db");
        using (var plain = new DbAccess())
        {
            plain.OpenFromFile(path, null);
            plain.CreateTable("Mine", ["ID"], ["INT"]);
        }
        var database = Create(null, name: path);
        Assert.True(database.Open());
        Assert.Equal(0, database.DbAccess.GetTabelRecordsCount("Mine"));
        database.Close();
        Assert.True(File.Exists(path));
    }
#endif
}
