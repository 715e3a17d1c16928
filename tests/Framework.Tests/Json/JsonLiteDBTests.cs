/*
 * Loads tables from JSON text and reads them row by row through a reader or cell by cell.
 */
using OrvPlugin.Data.Json;
using OrvPlugin.Data.JsonLiteDB;

namespace OrvPlugin.Tests.Json;

public class JsonLiteDBTests
{
    [Fact]
    public void ReadsRowsByColumn()
    {
        var tables = new JsonLiteDB();
        Assert.Null(tables["Item"]);
        tables.Load("{'Item':{'Columes':['ID','Name'],'Values':[[1,'木剑'],[2],[3,'x',true]]},'Empty':{'Columes':[],'Values':[]}}");

        var reader = tables["Item"]!.GetReader();
        // The reader stands before the first row until Read is called.
        Assert.Null(reader["ID"]);
        var rows = new List<string>();
        while (reader.Read())
            rows.Add($"{reader["ID"]} {reader["Name"]} {reader["Nothing"]}");
        // Missing cells and unknown columns read as null, which prints as nothing.
        Assert.Equal(["1 木剑 ", "2  ", "3 x "], rows);
        Assert.False(reader.Read());
        // The third cell has no column name, so only its position reaches it.
        Assert.True((bool)tables["Item"]!.GetValue(2, 2)!);
        Assert.False(tables["Empty"]!.GetReader().Read());

        Assert.Throws<JInvalidTypeException>(() => tables.Load("{'Item':{'Columes':[]}}"));
        Assert.Throws<ArgumentException>(() => tables.Load("{'Item':{'Columes':['A','A'],'Values':[]}}"));
        // Loading an empty document leaves no earlier table.
        tables.Load("{}");
        Assert.Null(tables["Item"]);
    }
}
