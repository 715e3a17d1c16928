/*
 * Times the project's JToken against the runtime's JsonNode on one generated text, first parsing
 * it together with a look through, then writing it. The two Sum overloads read the same values, so
 * that both sides are asked for the same work.
 */
using System.Text;
using System.Text.Json.Nodes;
using OrvPlugin.Data.Json;

namespace Bench;

/// <summary>Reading, looking through and writing a player's document of 2 MB, beside the runtime's own value model.</summary>
sealed class JsonRow : Measurement
{
    public override IEnumerable<Line> Measure()
    {
        string text = Document();
        var (ours, bare) = Timing.CompareWork(25, () => _ = Sum(JToken.Parse(text)!), () => _ = Sum(JsonNode.Parse(text)!));
        yield return new($"reading {text.Length / 1e6:0.0} MB of JSON", Timing.Text(ours), Timing.Text(bare), ours / bare, " x",
            Goal.AtMost, 2);
        var (token, node) = (JToken.Parse(text)!, JsonNode.Parse(text)!);
        // JsonNode makes its child nodes only when they are asked for. This untimed pass makes it
        // open the heroes, so that the writing below starts from nodes and not from untouched
        // parsed text.
        _ = Sum(node);
        (ours, bare) = Timing.CompareWork(25, () => token.ToString(), () => node.ToJsonString());
        yield return new("  writing it", Timing.Text(ours), Timing.Text(bare), ours / bare, " x", Goal.AtMost, 2);
    }

    /// <summary>Heroes with numbers, names and lists, as the realm keeps them.</summary>
    static string Document()
    {
        // Heroes are added until the text has 2,000,000 characters, so the last one may pass that
        // mark. Hero 1 gets HeroID 7, Level 1, Power 1.75 and Skills 1, 2, 3, 4.
        var text = new StringBuilder("{\"Hero\":{");
        for (int i = 0; text.Length < 2_000_000; i++)
            text.Append(i == 0 ? "" : ",").Append($$"""
                "{{i}}":{"HeroID":{{i * 7}},"Name":"凌霄{{i}}","Level":{{i % 100}},"Power":{{i * 1.25 + 0.5}},
                """).Append($$"""
                "Locked":{{(i % 2 == 0 ? "true" : "false")}},"Skills":[{{i}},{{i + 1}},3,4],"Equip":{"Weapon":{{i}},"Armor":null} }
                """);
        return text.Append("}}").ToString();
    }

    /// <summary>
    /// Adds up each hero's level and second skill; hero 1 gives 1 + 2 = 3.
    /// </summary>
    static double Sum(JToken document)
    {
        double sum = 0;
        foreach (var hero in document["Hero"].AsObject()) sum += hero["Level"].AsInt() + hero["Skills"][1].AsInt();
        return sum;
    }

    static double Sum(JsonNode document)
    {
        double sum = 0;
        foreach (var (_, hero) in document["Hero"]!.AsObject()) sum += (int)hero!["Level"]! + (int)hero["Skills"]![1]!;
        return sum;
    }
}
