/*
 * Pins down how JSON tokens behave for callers: forgiving reads fall back to a default, while
 * strict ones throw a message that names the token. Many tests parse a small document, read or
 * change it through its indexers and compare the text it writes, because that text shows values
 * and member order at once. Order is tested closely, since a new member takes the place of a
 * removed one. One test runs random changes on a document and a dictionary side by side.
 */
using OrvPlugin.Data.Json;

namespace OrvPlugin.Tests.Json;

public class JTokenTests
{
    /// <summary>
    /// GetInt reads numbers only, while the Opt methods also parse text. A long cut to int keeps
    /// its low 32 bits, so 2147483649 becomes int.MinValue + 1, but a double beyond the range stops
    /// at the largest value. Text too large for a float counts as unreadable and gives the default
    /// 7, though "-Infinity" is read.
    /// </summary>
    public static TheoryData<JToken, object?[]> Reads => new()
    {
        //                               GetInt, OptInt(7), OptLong(7), OptFloat(7), OptBool(true), OptString("-")
        { 5,                             [5, 5, 5L, 5f, true, "5"] },
        { (1L << 31) + 1,                [int.MinValue + 1, int.MinValue + 1, 2147483649L, 2147483648f, true, "2147483649"] },
        { -1.9f,                         [-1, -1, -1L, -1.9f, true, "-1.9"] },
        { 1e30,                          [int.MaxValue, int.MaxValue, long.MaxValue, 1e30f, true, "1E+30"] },
        { double.NaN,                    [0, 0, 0L, float.NaN, true, "NaN"] },
        { " 12 ",                        [null, 12, 12L, 12f, true, " 12 "] },
        { "1.5",                         [null, 7, 7L, 1.5f, true, "1.5"] },
        { "1e400",                       [null, 7, 7L, 7f, true, "1e400"] },
        { "-Infinity",                   [null, 7, 7L, float.NegativeInfinity, true, "-Infinity"] },
        { " FALSE ",                     [null, 7, 7L, 7f, false, " FALSE "] },
        { false,                         [null, 7, 7L, 7f, false, "False"] },
        { new JNull(),                   [null, 7, 7L, 7f, true, "-"] },
        { new JObject(),                 [null, 7, 7L, 7f, true, "-"] },
    };

    [Theory]
    [MemberData(nameof(Reads))]
    public void ReadsForgivingly(JToken token, object?[] expected) => Assert.Equal(expected,
        [token.GetInt(), token.OptInt(7), token.OptLong(7), token.OptFloat(7), token.OptBool(true), token.OptString("-")]);

    public static TheoryData<string, Func<JObject, object?>> Failures => new()
    {
        { "Try to do AsInt() on None token! (name=\"x\")", document => document["x"].AsInt() },
        { "Try to do AsInt() on String token! (name=\"text\")", document => (int)document["text"] },
        { "Try to do AsString() on Number token! (name=\"number\")", document => (string)document["number"] },
        { "Try to do Get[string]() on None token! (name=\"x\")", document => document["x"]["y"] },
        { "Try to do Get[string]() on Array token! (name=\"list\")", document => document["list"]["y"] },
        { "Try to do Count() on Number token! (name=\"number\")", document => document["number"].Count },
        { "Index 2 out of array range! (count=2,name=\"list\")", document => document["list"][2] },
        { "Can not cast from Char to JToken!", _ => JToken.Create('c') },
    };

    [Theory]
    [MemberData(nameof(Failures))]
    public void StrictReadsNameWhatIsWrong(string message, Func<JObject, object?> read)
    {
        // The member "text" holds digits, yet the strict cast to int must refuse it. ThrowsAny
        // also admits exceptions derived from JsonException.
        var document = JObject.Parse("{\"text\":\"12\",\"number\":1,\"list\":[1,2]}")!;
        Assert.Equal(message, Assert.ThrowsAny<JsonException>(() => read(document)).Message);
    }

    [Fact]
    public void WalksPaths()
    {
        var document = JObject.Parse("{\"a\":{\"b\":[10,{\"c\":20}]},\"3\":\"three\"}")!;
        Assert.Equal(20, (int)document.Get("a.b.1.c"));
        // An integer index on an object looks up the member with that name, here "3", and not a
        // position.
        Assert.Equal("three", (string)document[3]);
        Assert.Equal("z", document.Get("a.z").Name);
        // b[0] is the number 10, which has no members, so the walk stops at "deeper" and the none
        // token carries that name instead of the last one.
        var stopped = document.Get("a.b.0.deeper.still");
        Assert.True(stopped.IsNone);
        Assert.Equal("deeper", stopped.Name);
    }

    [Fact]
    public void KeepsTheOrderOfMembersThroughChanges()
    {
        // The repeated "a" overwrites the value but keeps the first position.
        var document = JObject.Parse("{\"a\":1,\"b\":2,\"c\":3,\"a\":4}")!;
        Assert.Equal("{\"a\":4,\"b\":2,\"c\":3}", document.ToString());
        document.Remove("b");
        // Assigning null stores a JSON null and does not remove the member. "d" fills the place
        // that "b" left, and "e" finds no free place and goes to the end.
        document["d"] = null;
        document["e"] = 5;
        Assert.Equal("{\"a\":4,\"d\":null,\"c\":3,\"e\":5}", document.ToString());

        // The same holds for a large object, which is searched by an index.
        var large = new JObject();
        for (var i = 0; i < 100; i++)
            large[i] = i;
        // This leaves 0 to 9 and 90 to 99, so 20 members. "x" makes it 21 and lands in the gap
        // between "9" and "90".
        for (var i = 10; i < 90; i++)
            large.Remove(i.ToString());
        large["x"] = 1;
        Assert.Equal(21, large.Count);
        Assert.Equal(["9", "x", "90"], large.Keys.Skip(9).Take(3));
        Assert.True(large["50"].IsNone);
        Assert.Equal(95, (int)large["95"]);
    }

    [Fact]
    public void FindsEveryMemberAfterThousandsOfChanges()
    {
        var random = new Random(Luck.Of());
        var expected = new Dictionary<string, int>();
        var document = new JObject();
        for (var i = 0; i < 20_000; i++)
        {
            var name = random.Next(300).ToString();
            // About one round in three removes a name, which may not be there; removing an absent
            // name must do no harm.
            if (random.Next(3) == 0)
            {
                expected.Remove(name);
                document.Remove(name);
            }
            else
            {
                document[name] = expected[name] = i;
            }
            // The stored values start at 0, so -1 can only mean that the name is absent.
            Assert.Equal(expected.GetValueOrDefault(name, -1), document[name].OptInt(-1));
        }
        Assert.Equal(expected.Count, document.Count);
        // Both sides are sorted because the document reuses freed places and its order need not
        // match the dictionary's.
        Assert.Equal(expected.Values.Order(), document.Select(token => (int)token).Order());
    }

    [Fact]
    public void ATokenUnderTwoNamesKeepsBoth()
    {
        // A token knows its own name, so one token under two names would be written wrongly if the
        // name came from the token and not from the member.
        JToken shared = 1;
        var document = new JObject { ["a"] = shared, ["b"] = shared };
        Assert.Equal("{\"a\":1,\"b\":1}", document.ToString());
        Assert.Equal("{\"a\":1,\"b\":1}", document.Copy().ToString());
        Assert.Equal("{\"a\":1,\"b\":1}", new JObject().Merge(document).ToString());
    }

    [Fact]
    public void MergesObjectsByNameAndArraysByPosition()
    {
        var held = JObject.Parse("{\"a\":{\"x\":1},\"l\":[1,{\"y\":1}]}")!;
        var incoming = JObject.Parse("{\"a\":{\"z\":2},\"l\":[5,{\"w\":2},7]}")!;
        // Elements at the same position are merged: 5 replaces 1, the two objects are joined, and
        // 7 is added at the end.
        Assert.Equal("{\"a\":{\"x\":1,\"z\":2},\"l\":[5,{\"y\":1,\"w\":2},7]}", held.Merge(incoming).ToString());
        // A later change in the merged object must not show in the one it was merged from.
        held["a"]["z"] = 9;
        Assert.Equal(2, (int)incoming["a"]["z"]);
    }

    [Fact]
    public void ComparesValuesByKindAndContainersByIdentity()
    {
        Assert.True(JToken.Create(1) == 1 && JToken.Create("a") == "a" && new JNull("x") == new JNull());
        // Numbers are equal only if their types match too, so an int 1 differs from a long 1. NaN
        // differs from itself, as in C#.
        Assert.True(JToken.Create(1) != 1L && JToken.Create(1) != 1f && JToken.Create(float.NaN) != float.NaN);
        Assert.True(JToken.Parse("{}") != JToken.Parse("{}"));
        var array = new JArray { 1, "b", true };
        Assert.Equal(1, array.IndexOf("b"));
        Assert.True(array.Remove(true));
        array.Insert(0, "c");
        // The array is "c", 1, "b" here, so index 3 equals the count and appends. After RemoveAt
        // three elements remain, which makes 4 too large for Insert and 3 too large for RemoveAt.
        array.Insert(3, null);
        array.RemoveAt(1);
        Assert.Equal("[\"c\",\"b\",null]", array.ToString());
        Assert.Throws<ArgumentOutOfRangeException>(() => array.Insert(4, 1));
        Assert.Throws<ArgumentOutOfRangeException>(() => array.RemoveAt(3));
    }

    [Fact]
    public void WhatIsReadStaysTheSameToken()
    {
        var document = JObject.Parse("{\"a\":1.0,\"l\":[2.5]}")!;
        Assert.Same(document["a"], document["a"]);
        Assert.Same(document["l"][0], document["l"].AsArray().First);
        Assert.Equal("a", document["a"].Name);
        // The token alone gives the plain number "1", while the document still writes 1.0 after
        // the value has been read.
        Assert.Equal("1", document["a"].ToString());
        Assert.Equal("{\"a\":1.0,\"l\":[2.5]}", document.ToString());
    }

    /// <summary>
    /// The last row is one above long.MaxValue and can't become a token, so it counts as
    /// unreadable. The typed OptParse methods answer that, and a document of the other kind, with
    /// an empty container.
    /// </summary>
    [Theory]
    [InlineData("", null, 0)]
    [InlineData("[1]", null, 1)]
    [InlineData("{\"a\":1}", 1, 0)]
    [InlineData("[9223372036854775808]", null, 0)]
    public void ParsesOnlyTheAskedKind(string json, int? members, int elements)
    {
        Assert.Equal(members, (JToken.OptParse(json, null) as JObject)?.Count);
        Assert.Equal(members ?? 0, JObject.OptParse(json).Count);
        Assert.Equal(elements, JArray.OptParse(json).Count);
    }

    [Fact]
    public void CreatesTokensOfPlainValues() => Assert.Equal(
        "[1,2,3.5,\"t\",null,[true,{\"a\":1}]]",
        JToken.Create(new object?[] { 1, 2L, 3.5, "t", null, new List<object> { true, new JObject { ["a"] = 1 } } }).ToString());
}
