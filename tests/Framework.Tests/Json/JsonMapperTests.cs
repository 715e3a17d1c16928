/*
 * Checks the mapping between C# objects and JSON text in both directions. Sword gathers the kinds
 * of members that need care, and the tests write it, read it back or feed it text that does not
 * fit. Custom converters are registered on the mapper itself, so the test that adds them also
 * removes them.
 */
using OrvPlugin.Data.Json;

namespace OrvPlugin.Tests.Json;

public class JsonMapperTests
{
    enum Quality { Common, Rare = 2 }

    enum Wide : long { Negative = -1 }

    sealed class Sword
    {
        public string? Name { get; set; }
        public double Price { get; set; }
        public decimal Weight;
        public byte Level;
        public int? Icon;
        public char Rank = 'A';
        public Quality Quality { get; set; }
        public Wide Wide { get; set; }
        public DateTime Made { get; set; }
        public List<int[]> Runes { get; set; } = [];
        public Dictionary<int, Sword?> Parts { get; set; } = [];
        public Dictionary<string, int> Counts = [];
        /// <summary>
        /// There is no setter, so the mapper can write this member but must pass over it when
        /// reading.
        /// </summary>
        public int Length => Name?.Length ?? 0;
        [JsonIgnore] public string Secret = "unset";
    }

    [Fact]
    public void ObjectsComeBackAsTheyWere()
    {
        // The key "Count" is also the name of a dictionary property and must still be read as an
        // entry. The integer keys of Parts become JSON names and have to be turned back into
        // numbers.
        var sword = new Sword
        {
            Name = "龙灵剑", Price = 1.5, Weight = 2.25m, Level = 200, Quality = Quality.Rare, Wide = Wide.Negative,
            Made = new DateTime(2024, 2, 29, 23, 59, 58), Runes = [[1, 2], []], Counts = { ["Count"] = 3 },
            Parts = { [7] = new Sword { Icon = 5 }, [8] = null }, Secret = "hidden",
        };
        var json = JsonMapper.ToJson(sword);
        Assert.DoesNotContain("hidden", json);
        Assert.Contains("\"Made\":\"02/29/2024 23:59:58\"", json);
        Assert.StartsWith("{\"Name\":", json);

        var copy = JsonMapper.ToObject<Sword>(json)!;
        // Sword defines no equality, so the two texts are compared instead.
        Assert.Equal(json, JsonMapper.ToJson(copy));
        // The ignored field is neither written nor read, so the copy keeps its initial value.
        Assert.Equal("unset", copy.Secret);
        Assert.Equal(5, copy.Parts[7]!.Icon);
    }

    [Theory]
    [InlineData("{'Level':null}", "Can't assign null to an Instance of type System.Byte")]
    [InlineData("{'Name':5}", "Can't assign value '5' (type System.Int32) to type System.String")]
    [InlineData("{'Name':[]}", "Type System.String can't act as an array")]
    public void NamesWhatDoesNotFit(string json, string message) =>
        Assert.Equal(message, Assert.Throws<JsonException>(() => JsonMapper.ToObject<Sword>(json)).Message);

    [Fact]
    public void PassesOverWhatATypeDoesNotHave()
    {
        // 'Icon' comes last: it is read correctly only if the nested values before it were skipped
        // to their exact end.
        const string Json = "{'Level':1,'x':{'a':[1,{}]},'y':[],'Length':9,'Icon':3}";
        Assert.Equal(3, JsonMapper.ToObject<Sword>(Json)!.Icon);
        Assert.EndsWith("doesn't have the property 'x'", Assert.Throws<JsonException>(
            () => JsonMapper.ToObject<Sword>(new JsonReader(Json) { SkipNonMembers = false })).Message);
        // 300 does not fit a byte, and the OverflowException arrives without being wrapped in a
        // JsonException.
        Assert.Throws<OverflowException>(() => JsonMapper.ToObject<Sword>("{'Level':300}"));
    }

    [Fact]
    public void StopsAtObjectsWithoutEnd()
    {
        // A list that contains itself would nest without end; a stack overflow can't be caught and
        // would end the process.
        var endless = new List<object>();
        endless.Add(endless);
        Assert.Throws<JsonException>(() => JsonMapper.ToJson(endless));
    }

    [Fact]
    public void CustomConversionsComeFirst()
    {
        JsonMapper.RegisterExporter<Version>((value, writer) => writer.Write(value.ToString()));
        JsonMapper.RegisterImporter<string, Version>(Version.Parse);
        var json = JsonMapper.ToJson(new[] { new Version(1, 2) });
        Assert.Equal("[\"1.2\"]", json);
        Assert.Equal(new Version(1, 2), JsonMapper.ToObject<Version[]>(json)![0]);
        JsonMapper.UnregisterExporters();
        JsonMapper.UnregisterImporters();
        // With the converters gone, the version is written in the mapper's usual way again.
        Assert.NotEqual(json, JsonMapper.ToJson(new[] { new Version(1, 2) }));
    }
}
