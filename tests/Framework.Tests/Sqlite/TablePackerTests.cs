/*
 * Packs small text tables into an encrypted SQLite database and checks what comes out, or which
 * fault is named. A test writes .table files, and sometimes Lua curves, into one temporary folder,
 * lets TablePacker.Pack turn them into a database in a second one, and reads that back through
 * DbAccess with the same password. The folders are separate so that whatever lies beside the
 * database can be counted. Mistakes arrive as a TableFileException that names file and line.
 */
using Microsoft.Data.Sqlite;
using OrvPlugin.Data.SQLite;

namespace OrvPlugin.Tests.Sqlite;

public sealed class TablePackerTests : IDisposable
{
    /// <summary>
    /// Quotation marks of both kinds and letters beyond ASCII would show a password that is not
    /// escaped or encoded properly on its way to SQLite.
    /// </summary>
    const string Password = "it's \"secret\" 密码";

    readonly TemporaryFolder _tables = new();
    readonly TemporaryFolder _output = new();

    string Database => _output.File("game.db");

    public void Dispose()
    {
        _tables.Dispose();
        _output.Dispose();
    }

    [Fact]
    public void WhatWasWrittenIsReadInItsDeclaredType()
    {
        // A line that begins with a bar continues the one before, in the head as in the rows. An
        // empty cell is null in a nullable column, while "" is an empty text. Bars without spaces
        // around them, and a # within a line, belong to the text. The row of -8 thus has eight
        // cells over three lines. The line ends are made CRLF here; the other tests use bare LF.
        _tables.Write("Sword.table", """
            # comment
            ID:int key | Name:text | Icon:int? | Note:text?
                | Price:real | Gold:long | Sold:bool | Exact:double

            7 | 龙'灵"剑 | 12 | | 99.5 | 5000000000 | true | 0.1
            -8 | "a | b\n\"c\\" |
                | ""
                | 1e3 | 1 | false | 2
            9 | 1|2|3 # no comment | | ); DROP TABLE Sword; -- | 0 | 0 | false | 0
            """.ReplaceLineEndings("\r\n"));
        Assert.True(TablePacker.Pack(_tables.Path, Database, Password));

        using var database = new DbAccess();
        database.OpenFromFile(Database, Password);
        var reader = database.ReadFullTable("Sword");
        var rows = new List<object[]>();
        while (reader.Read())
            rows.Add([.. Enumerable.Range(0, reader.ColumnCount).Select(reader.GetValue)]);
        // The values are boxed, so the suffixes matter: real comes back as float, long as long and
        // double as double.
        Assert.Equal(
            [
                [7, "龙'灵\"剑", 12, DBNull.Value, 99.5f, 5000000000L, true, 0.1],
                [-8, "a | b\n\"c\\", DBNull.Value, "", 1000f, 1L, false, 2.0],
                [9, "1|2|3 # no comment", DBNull.Value, "); DROP TABLE Sword; --", 0f, 0L, false, 0.0],
            ],
            rows);
    }

    [Fact]
    public void FurtherFilesAddRowsWithColumnsOfTheirChoice()
    {
        // Price has a formula in the head, so the rows of this file have no cell for it: "1 | old"
        // fills ID and Note, and Price becomes 1 * 10.
        _tables.Write("Sword.table", "ID:int key | Price:int = ID * 10 | Note:text?\n1 | old");
        // Neither the subfolder nor the order of the columns matters. Price is given here, so the
        // formula of Sword.table is not used, and the missing Note becomes null, which string.Join
        // below writes as nothing: "2,5,".
        _tables.Write("Sales/Sword.Cheap.table", "Price:int | ID:int\n5 | 2");
        // Price is left out and comes from the formula of Sword.table, 3 * 10, while Note gets a
        // formula of its own that applies to this file's rows.
        _tables.Write("Sword.Rare.table", "ID:int | Note:text = Smith[7].Name\n3");
        _tables.Write("Smith.table", "ID:int | Name:text\n7 | Ou");
        TablePacker.Pack(_tables.Path, Database, Password);

        using var database = new DbAccess();
        database.OpenFromFile(Database, Password);
        var rows = new List<string>();
        for (var reader = database.ReadFullTable("Sword"); reader.Read();)
            rows.Add(string.Join(",", Enumerable.Range(0, reader.ColumnCount).Select(reader.GetValue)));
        Assert.Equal(["1,10,old", "2,5,", "3,30,Ou"], rows);
    }

    [Theory]
    [InlineData("Sword.Rare.table", "ID:int\n1", "(2): The key 1 is already used in line 2 of Sword.table")]
    [InlineData("Sword.Rare.table", "ID:text\nx", "(1): Sword has no column ID:text")]
    [InlineData("Swords.Rare.table", "ID:int\n2", "(1): There is no Swords.table to add these rows to")]
    public void AFurtherFileMustFitItsTable(string file, string text, string fault)
    {
        _tables.Write("Sword.table", "ID:int key\n1");
        _tables.Write(file, text);
        // The message starts with the folder, which differs from run to run, so only its end is
        // compared.
        Assert.EndsWith(file + fault, Assert.Throws<TableFileException>(() => TablePacker.Pack(_tables.Path, Database, Password)).Message);
    }

    [Fact]
    public void GamesThatPackTogetherAlwaysFindAWholeDatabase()
    {
        if (OperatingSystem.IsWindows()) return; // where they take turns: nobody could replace what another reads
        string[] contents = ["A:int\n1", "A:int\n1\n2"];
        // Two folders with different contents take turns at one database, so that it keeps being
        // replaced while other threads open it.
        string[] folders = [.. contents.Select((content, i) => Path.GetDirectoryName(_tables.Write($"{i}/Sword.table", content))!)];
        Parallel.For(0, 40, new() { MaxDegreeOfParallelism = 8 }, i =>
        {
            TablePacker.Pack(folders[i % 2], Database, Password);
            using var database = new DbAccess();
            database.OpenFromFile(Database, Password);
            // Another thread may have packed the other folder since, so only what both contents
            // share can be expected: a first row.
            Assert.True(database.ReadFullTable("Sword").Read());
        });
        // Nothing temporary may stay behind beside the database.
        Assert.Equal([Database], Directory.GetFiles(Path.GetDirectoryName(Database)!));
    }

    [Theory]
    [InlineData("", 1, "head")]
    [InlineData("ID", 1, "unknown type \"\"")]
    [InlineData("ID:integer", 1, "unknown type \"integer\"")]
    [InlineData("ID;x:int", 1, "can't be the name of a column")]
    [InlineData("ID:int | id:int", 1, "two columns")]
    [InlineData("ID:int | Name:text\n\n1", 3, "1 cells, but there are 2 columns")]
    [InlineData("ID:int | Name:text\n1 | a\n2 | b | c", 3, "3 cells, but there are 2 columns")]
    [InlineData("ID:int\n1.5", 2, "\"1.5\" in column ID is no int")]
    [InlineData("ID:int\n3000000000", 2, "is no int")]
    [InlineData("ID:int | A:int\n1 |", 2, "\"\" in column A is no int")]
    [InlineData("A:real\n1,5", 2, "is no real")]
    [InlineData("A:bool\nyes", 2, "is no bool")]
    [InlineData("A:int key | B:int key\n1 | 1\n# fine\n1 | 2\n1 | 1", 5, "key 1 | 1 is already used in line 2")]
    [InlineData("A:text\n\"a", 2, "closing quotation mark")]
    [InlineData("A:text\n\"a\" b", 2, "stands behind")]
    [InlineData("A:text\n\"\\x\"", 2, "means nothing")]
    public void MistakesNameFileAndLineAndKeepTheOldData(string text, int line, string fault)
    {
        // A sound table is packed first, so that there is old data which the failing run could
        // spoil.
        var path = _tables.Write("Bad.table", "A:int\n1");
        TablePacker.Pack(_tables.Path, Database, Password);

        _tables.Write("Bad.table", text);
        var exception = Assert.Throws<TableFileException>(() => TablePacker.Pack(_tables.Path, Database, Password));
        Assert.StartsWith($"{path}({line}): ", exception.Message);
        Assert.Contains(fault, exception.Message);

        using var database = new DbAccess();
        database.OpenFromFile(Database, Password);
        // The one row of the first run is still there, and the failed run has left no second file.
        Assert.Equal(1, database.GetTabelRecordsCount("Bad"));
        Assert.Single(Directory.GetFiles(_output.Path));
    }

    [Fact]
    public void FormulasReckonCellsFromTheRowTheCurvesAndOtherTables()
    {
        _tables.Write("curves.lua", "function double(x) return 2 * x end");
        // Columns with a formula in the head get no cell, so the rows fill ID and Price only.
        // 11..12 makes a row for each number: ID 12 has Level 12 % 10 = 2, Price 2 * 2 / 8 = 0.5
        // and Icon 2, while ID 11 has Level 1, Price 0.25 and, as the formula gives nil, no Icon.
        _tables.Write("Blade.table", """
            ID:int key | Level:int = ID % 10 | Price:real | Name:text = Metal[Level].Name .. '刀' | Icon:int? = Level > 1 and Level or nil
            11..12 | =double(Level) / 8
            21     | 3
            """);
        // The range 1..2 makes two rows with ID 2, which collide as long as ID alone is the key.
        _tables.Write("Metal.table", "ID:int key | Grade:int | Name:text\n1 | 1 | 铜\n2 | 1..2 | =\"铁\" .. Grade");
        var fault = Assert.Throws<TableFileException>(() => TablePacker.Pack(_tables.Path, Database, Password));
        Assert.Contains("Metal.table(3): The key 2 is already used", fault.Message);

        // With Grade in the key both rows may stay, and Metal[2], which names only the first part
        // of it, finds the first of them: "铁1".
        _tables.Write("Metal.table", "ID:int key | Grade:int key | Name:text\n1 | 1 | 铜\n2 | 1..2 | =\"铁\" .. Grade");
        TablePacker.Pack(_tables.Path, Database, Password);
        using var database = new DbAccess();
        database.OpenFromFile(Database, Password);
        var rows = new List<object[]>();
        for (var reader = database.ReadFullTable("Blade"); reader.Read();)
            rows.Add([.. Enumerable.Range(0, reader.ColumnCount).Select(reader.GetValue)]);
        Assert.Equal([[11, 1, 0.25f, "铜刀", DBNull.Value], [12, 2, 0.5f, "铁1刀", 2], [21, 1, 3f, "铜刀", DBNull.Value]], rows);
    }

    [Theory, InlineData("Smith[Forge[1].Master].Name"), InlineData("Smith[masters[1]].Name")]
    public void ALookUpMayStandInAnother(string formula)
    {
        // Lua counts from 1, so masters[1] is 7, the same number that Forge[1].Master yields.
        _tables.Write("curves.lua", "masters = { 7 }");
        _tables.Write("Blade.table", $"Maker:text = {formula} | ID:int\n1");
        _tables.Write("Forge.table", "ID:int key | Master:int\n1 | 7");
        _tables.Write("Smith.table", "ID:int key | Name:text\n7 | 欧冶姑");
        TablePacker.Pack(_tables.Path, Database, Password);
        using var database = new DbAccess();
        database.OpenFromFile(Database, Password);
        var reader = database.ReadFullTable("Blade");
        Assert.True(reader.Read());
        Assert.Equal("欧冶姑", reader.GetValue(0));
    }

    [Theory]
    [InlineData("A:int | B:int = A +", 2, "Column B: ")]
    [InlineData("A:int | B:int = nothing(A)", 2, "Column B: \"nothing\" is not known")]
    [InlineData("A:int | B:int = 1 | C:int = B.x.y", 2, "Column C: attempt to index")]
    [InlineData("A:int | B:int = broken()", 2, "Column B: curves.Smith.lua:2: ")]
    [InlineData("A:int | B:int = 'x'", 2, "\"x\" in column B is no int")]
    [InlineData("A:int | B:int = Sound[7].A", 2, "Column B: Sound has no row 7")]
    [InlineData("A:int | B:int = Sound[A].A", 2, "Column B (A 2): Sound has no row 2", "1..3")]
    [InlineData("A:int | C:int | B:int = A > 1 and C > 7 and 'x' or 1", 2, "\"x\" in column B (A 2, C 8) is no int", "1..3 | 7..8")]
    public void MistakesInFormulasNameTheirColumn(string head, int line, string fault, string row = "1")
    {
        // The curve differs from the table Sound only in its capital, and formulas must still
        // reach the table.
        _tables.Write("curves.lua", "function sound() end");
        _tables.Write("curves.Smith.lua", "function broken()\nerror('no') end");
        _tables.Write("Sound.table", "A:int\n1");
        // The cases with ranges also expect the values at which the formula failed. Sound has only
        // row 1, so A 1 passes and A 2 is named. With 1..3 | 7..8 each A meets each C, and the
        // first pair to yield 'x' is A 2 with C 8.
        var path = _tables.Write("Bad.table", $"{head}\n{row}");
        var exception = Assert.Throws<TableFileException>(() => TablePacker.Pack(_tables.Path, Database, Password));
        Assert.StartsWith($"{path}({line}): {fault}", exception.Message);
    }

    [Fact]
    public void AMistakeInTheCurvesNamesItsLine()
    {
        var path = _tables.Write("curves.lua", "x = 1\ny = = 2");
        Assert.StartsWith($"{path}(2): ",
            Assert.Throws<TableFileException>(() => TablePacker.Pack(_tables.Path, Database, Password)).Message);
    }

    [Fact]
    public void PacksOnlyWhenSomethingChanged()
    {
        // Pack returns true if it has written a database and false if the present one still fits.
        bool Pack(string password = Password) => TablePacker.Pack(_tables.Path, Database, password);
        _tables.Write("A.table", "ID:int\n1");
        Assert.True(Pack());
        Assert.False(Pack());
        _tables.Write("A.table", "ID:int\n2");
        Assert.True(Pack());
        // The content is the same, but the name of the file decides the name of the table.
        File.Move(_tables.File("A.table"), _tables.File("B.table"));
        Assert.True(Pack());
        Assert.True(Pack("another"));
        Assert.False(Pack("another"));
        // A file that is no database must be replaced, not stop the packer.
        _output.Write("game.db", "damaged");
        Assert.True(Pack());
    }

    [Fact]
    public void TheDatabaseIsUnreadableWithoutItsPassword()
    {
        _tables.Write("A.table", "Name:text\nplainly visible");
        TablePacker.Pack(_tables.Path, Database, Password);
        Assert.DoesNotContain("plainly visible", File.ReadAllText(Database));
        foreach (var wrong in new[] { null, "", "wrong" })
        {
            using var database = new DbAccess();
            // A wrong password has to show on opening already, not at the first query, and must
            // not leave the connection open.
            Assert.Throws<SqliteException>(() => database.OpenFromFile(Database, wrong));
            Assert.False(database.IsOpen);
        }
        Assert.Throws<ArgumentException>(() => TablePacker.Pack(_tables.Path, Database, ""));
    }

    [Fact]
    public void TheGamesOwnTablesAreSound()
    {
        var root = AppContext.BaseDirectory;
        // Climbs from the folder of the test binaries to the first one that contains
        // content/tables. The tests must run somewhere below it: above the root GetDirectoryName
        // gives null, and Path.Combine throws.
        while (!Directory.Exists(Path.Combine(root, "content", "tables")))
            root = Path.GetDirectoryName(root)!;
        Assert.True(TablePacker.Pack(Path.Combine(root, "content", "tables"), Database, Password));
    }
}
