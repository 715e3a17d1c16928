/*
 * Checks the text that the writer produces and the order of calls it demands. Values go through an
 * array, the usual way from a token to the writer, and layouts through a small document. Wrong
 * call orders are given as actions, which run once on a validating writer and once on one that
 * does not validate.
 */
using System.Text;
using OrvPlugin.Data.Json;

namespace OrvPlugin.Tests.Json;

public class JsonWriterTests
{
    /// <summary>
    /// Floats are rounded to seven digits, so 123456789f ends in 1.234568E+08, and whole numbers
    /// keep ".0" unless they are written with an exponent. NaN and the infinities have no form in
    /// JSON and become null. Text outside ASCII is escaped by UTF-16 unit, so the emoji takes two
    /// escapes, while the slash stays as it is.
    /// </summary>
    public static TheoryData<JToken, string> Values => new()
    {
        { -5, "-5" },
        { 1L << 40, "1099511627776" },
        { 100f, "100.0" },
        { 1.5f, "1.5" },
        { 1e7f, "1E+07" },
        { 123456789f, "1.234568E+08" },
        { 0.000015f, "1.5E-05" },
        { 0.0001f, "0.0001" },
        { 0.5, "0.5" },
        { 1e15, "1E+15" },
        { 123456789012345.0, "123456789012345.0" },
        { float.NaN, "null" },
        { double.NegativeInfinity, "null" },
        { true, "true" },
        { (string?)null, "null" },
        { "你好 a/b \"\\\b\t\n\f\r\u0001\u007f😀", @"""\u4F60\u597D a/b \""\\\b\t\n\f\r\u0001\u007F\uD83D\uDE00""" },
    };

    [Theory]
    [MemberData(nameof(Values))]
    public void WritesValuesAsPlainAscii(JToken value, string expected) =>
        Assert.Equal($"[{expected}]", new JArray { value }.ToString());

    [Fact]
    public void LaysOutPrettyText()
    {
        var document = new JObject { ["a"] = new JArray { 1, 2 }, ["b"] = new JObject(), ["c"] = "x" };
        // An empty object is still spread over two lines in the pretty form.
        Assert.Equal("{\n\t\"a\": [\n\t\t1,\n\t\t2\n\t],\n\t\"b\": {\n\t},\n\t\"c\": \"x\"\n}", document.ToFormatString());
        Assert.Equal("{\"a\":[1,2],\"b\":{},\"c\":\"x\"}", document.ToString());
    }

    /// <summary>
    /// Each message belongs to the last call of its action; the calls before it are legal and only
    /// set the scene.
    /// </summary>
    public static TheoryData<string, Action<JsonWriter>> WrongSteps => new()
    {
        { "Can't add a value here", writer => writer.Write(1) },
        { "Can't add a value here", writer => { writer.WriteObjectStart(); writer.Write(1); } },
        { "Can't close an object here", writer => { writer.WriteObjectStart(); writer.WritePropertyName("a"); writer.WriteObjectEnd(); } },
        { "Expected a property", writer => { writer.WriteObjectStart(); writer.WriteObjectStart(); } },
        { "Can't add a property here", writer => { writer.WriteArrayStart(); writer.WritePropertyName("a"); } },
        { "Can't close an array here", writer => { writer.WriteObjectStart(); writer.WriteArrayEnd(); } },
        { "A complete JSON symbol has already been written", writer =>
        {
            writer.WriteArrayStart();
            writer.WriteArrayEnd();
            writer.WriteArrayStart();
        } },
    };

    [Theory]
    [MemberData(nameof(WrongSteps))]
    public void RefusesStepsThatMakeNoDocument(string message, Action<JsonWriter> steps)
    {
        var writer = new JsonWriter();
        Assert.Equal(message, Assert.Throws<JsonException>(() => steps(writer)).Message);

        // A refused call leaves the writer in the middle of a document, and Reset must make it fit
        // for a new one.
        writer.Reset();
        new JArray { 1 }.Write(writer);
        Assert.Equal("[1]", writer.ToString());

        // Without validation the same calls must run through without an exception.
        steps(new JsonWriter { Validate = false });
    }

    [Fact]
    public void WritesIntoTheCallersText()
    {
        // The text already in the builder must stay in front.
        var builder = new StringBuilder(">");
        new JObject { ["a"] = 1 }.Write(new JsonWriter(builder));
        Assert.Equal(">{\"a\":1}", builder.ToString());
    }
}
