/*
 * Checks how the reader splits JSON text into tokens and what it says about damaged text. Faults
 * are provoked through JToken.Parse, which also shows that they reach callers of the tree, while
 * the accepted forms are read token by token with Read. The accepted forms go beyond strict JSON:
 * comments, single quotes and several documents in a row, with switches for the first two.
 */
using OrvPlugin.Data.Json;

namespace OrvPlugin.Tests.Json;

public class JsonReaderTests
{
    /// <summary>
    /// A misplaced punctuation mark is reported by its character code, so "[1,]" names 93 for the
    /// bracket, while numbers and words are reported by token name. A character that can't continue
    /// a token is shown as it is.
    /// </summary>
    [Theory]
    [InlineData("5", "Invalid token 'Number' in input string")]
    [InlineData("true", "Invalid token 'True' in input string")]
    [InlineData("\"a\"", "Invalid token '34' in input string")]
    [InlineData("[1,]", "Invalid token '93' in input string")]
    [InlineData("{\"a\":1,}", "Invalid token '125' in input string")]
    [InlineData("{\"a\" 1}", "Invalid token 'Number' in input string")]
    [InlineData("[1 2]", "Invalid token 'Number' in input string")]
    [InlineData("[1}", "Invalid token '125' in input string")]
    [InlineData("[01]", "Invalid character '1' in input string")]
    [InlineData("[.5]", "Invalid character '.' in input string")]
    [InlineData("[+1]", "Invalid character '+' in input string")]
    [InlineData("[-]", "Invalid character ']' in input string")]
    [InlineData("[1e]", "Invalid character ']' in input string")]
    [InlineData("[1e+]", "Invalid character ']' in input string")]
    [InlineData("[1.x]", "Invalid character 'x' in input string")]
    [InlineData("[trie]", "Invalid character 'i' in input string")]
    [InlineData("['\\x']", "Invalid character 'x' in input string")]
    [InlineData("['\\u12G4']", "Invalid character 'G' in input string")]
    [InlineData("\uFEFF[]", "Invalid character '\uFEFF' in input string")]
    [InlineData("{} tra", "Invalid character 'a' in input string")]
    [InlineData("[", "Input doesn't evaluate to proper JSON text")]
    [InlineData("[\"abc", "Input doesn't evaluate to proper JSON text")]
    [InlineData("{\"a\":12", "Input doesn't evaluate to proper JSON text")]
    [InlineData("[1e400]", "Number '1e400' is too large")]
    [InlineData("[18446744073709551616]", "Number '18446744073709551616' is too large")]
    public void DamagedTextNamesItsFault(string json, string message)
    {
        Assert.Equal(message, Assert.Throws<JsonException>(() => JToken.Parse(json)).Message);
        // The forgiving parse must turn the same text into an empty object instead of throwing.
        Assert.Equal(0, JObject.OptParse(json).Count);
    }

    /// <summary>
    /// A number gets the smallest type that holds it: 2147483648 is one too large for an int, and
    /// 1e39 exceeds the range of a float. 9223372036854775808 is still reported as Long, although
    /// it is one above long.MaxValue. Empty text and text of comments alone give no tokens and no
    /// fault.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData(" // nothing \n /* at ** all */ ", "")]
    [InlineData("{}[]", "ObjectStart ObjectEnd ArrayStart ArrayEnd")]
    [InlineData("/* x */ {'a': \"it's\", \"b\":'say \"hi\"'} // end",
        "ObjectStart PropertyName:a String:it's PropertyName:b String:say \"hi\" ObjectEnd")]
    [InlineData("[\"\\u00e9\\u00E9\\ud83d\\ude00\\n\\/\", \"raw\ttab\", \"\"]",
        "ArrayStart String:éé😀\n/ String:raw\ttab String: ArrayEnd")]
    [InlineData("[0, -0, 123456789, -2147483648, 2147483648, 9223372036854775808]",
        "ArrayStart Int:0 Int:0 Int:123456789 Int:-2147483648 Long:2147483648 Long:9223372036854775808 ArrayEnd")]
    [InlineData("[1.5, 1e5, 1E-2, 1e39]", "ArrayStart Float:1.5 Float:100000 Float:0.01 Double:1E+39 ArrayEnd")]
    [InlineData("[true,false,null]", "ArrayStart Boolean:True Boolean:False Null ArrayEnd")]
    public void ReportsTokens(string json, string expected)
    {
        var reader = new JsonReader(new StringReader(json));
        var tokens = new List<string>();
        while (reader.Read())
            tokens.Add(reader.Value is null ? $"{reader.Token}" : $"{reader.Token}:{reader.Value}");
        Assert.Equal(expected, string.Join(' ', tokens));
        Assert.True(reader.EndOfInput && reader.EndOfJson);
    }

    [Theory]
    [InlineData("['a']")]
    [InlineData("[/**/]")]
    public void ExtrasCanBeSwitchedOff(string json)
    {
        var reader = new JsonReader(json) { AllowComments = false, AllowSingleQuotedStrings = false };
        // The fault appears only when reading arrives at the extra, so the loop reads on to the
        // end.
        Assert.Throws<JsonException>(() => { while (reader.Read()) { } });
    }

    [Fact]
    public void EndlessNestingIsRefusedInsteadOfOverflowingTheStack()
    {
        Assert.Throws<JsonException>(() => JToken.Parse(new string('[', 200_000)));
        // Exactly MaxDepth levels must still pass, and not only in the parser: Copy and ToString
        // have to manage the same depth.
        var deepest = new string('[', JsonReader.MaxDepth) + new string(']', JsonReader.MaxDepth);
        Assert.Equal(deepest, JToken.Parse(deepest)!.Copy().ToString());
    }
}
