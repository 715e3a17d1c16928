/*
 * Searches the text of the game's sources for requests to the server and holds them against the
 * realm's code, so that a misspelt word or a wrong reply type fails here and not in play. Request
 * finds the places, WordsOf turns the module and action expressions into literal words, and the
 * two tests look these up in the action table or by reflection. Expressions that cannot be
 * resolved yield no words and drop out, so both tests also check that the search still finds
 * something.
 */
using System.Text.RegularExpressions;
using Engine.Tests;
using Realm;
using Realm.Actions;

namespace Game.Tests.Net;

/// <summary>Reads the game's sources for the module and action words that it sends.</summary>
public sealed partial class SentWordsTests
{
    // The game server answers these itself, before there is a player whose actions could.
    static readonly string[] ofTheConnection = ["System.Login", "System.ReConnect"];

    readonly ActionTable actions = new([typeof(RealmHost).Assembly]);
    /// <summary>
    /// Maps each file's path to its text without comment lines, so that a request in a
    /// commented-out line is not counted.
    /// </summary>
    readonly Dictionary<string, string> sources = new[] { "src/Game", "src/MiniGames" }
        .Select(static folder => Path.Combine(DrawnFrames.RepositoryRoot(), folder))
        .SelectMany(static folder => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories))
        .ToDictionary(static file => file, static file => Comment().Replace(File.ReadAllText(file), ""));

    [Fact]
    public void TheRealmHasAMethodForEveryRequest()
    {
        var sent = (
            from file in sources.Keys
            from request in Request().Matches(sources[file])
            let modules = WordsOf(request.Groups["module"], file)
            where modules.Length > 0
            from action in WordsOf(request.Groups["action"], file)
            select (File: Path.GetFileName(file), Modules: modules, Action: action)).ToArray();
        Assert.Contains(sent, static request => request is { Modules: ["System"], Action: "SetScriptValue" }); // or the search is blind
        // A request with several possible modules passes if one of them answers the action; each
        // possible action is judged by itself.
        string[] unknown =
        [
            .. from request in sent
               where !request.Modules.Any(module => IsAnswered(module, request.Action))
               select $"{request.File} sends {string.Join(" or ", request.Modules)}.{request.Action}",
        ];
        Assert.True(unknown.Length == 0, string.Join('\n', unknown));
    }

    [Fact]
    public void BothSidesMeanTheSameReply()
    {
        // The text is cut at the first semicolon so that the reply type found belongs to this
        // request and not to a later one. Requests without a typed reply, and methods whose return
        // type does not derive from ServerReply, are left out.
        var read = (
            from file in sources.Keys
            from request in Request().Matches(sources[file])
            let call = sources[file][request.Index..].Split(';')[0]
            where NamedReply().Match(call) is { Success: true }
            from module in WordsOf(request.Groups["module"], file)
            from action in WordsOf(request.Groups["action"], file)
            let given = typeof(RealmHost).Assembly.GetType($"Realm.Modules.{module}Actions")?.GetMethod(action)?.ReturnType
            where given?.IsSubclassOf(typeof(ServerReply)) == true
            select (Name: $"{module}.{action}", Given: given.Name, Read: NamedReply().Match(call).Groups[1].Value)).ToArray();
        Assert.True(read.Length > 40, "The search is blind");
        // Compares name and type pairwise, so a failure shows which request is read as the wrong
        // record.
        Assert.Equal(read.Select(static reply => (reply.Name, reply.Given)), read.Select(static reply => (reply.Name, reply.Read)));
    }

    bool IsAnswered(string module, string action) => actions.Has(module, action) || ofTheConnection.Contains($"{module}.{action}");

    /// <summary>The words that stand there; for a constant its value; for a parameter what callers in that folder pass.</summary>
    string[] WordsOf(Group expression, string file)
    {
        // Literals in the expression itself come first; a choice such as isNew ? "Add" : "Set"
        // gives both words.
        if (Words(expression.Value) is { Length: > 0 } written) return written;
        string name = Regex.Escape(expression.Value.Trim()), before = sources[file][..expression.Index];
        if (Regex.Match(sources[file], $@"const string {name} = (""\w+"")") is { Success: true } constant) return Words(constant.Value);
        // Takes the nearest parameter list above that declares the name as a string. For Send(int
        // id, string action) the second group is "int id,", so its one comma puts the argument at
        // place 1.
        if (Regex.Matches(before, $@"(\w+)\(((?:[^(),;]+,)*)\s*string {name}\b").LastOrDefault() is not { } method) return [];
        if (Path.GetFileName(file) == "ModDataPack.cs") return []; // its callers are read where they stand
        int place = method.Groups[2].Value.Count(static letter => letter == ',');
        // Skips as many arguments as there are commas and captures the next one. Arguments that
        // contain brackets do not match.
        var call = new Regex($@"(?<!DataPack\s*\.)\b{method.Groups[1].Value}\((?:[^(),;]+,){{{place}}}([^(),;]+)");
        string folder = Path.GetDirectoryName(file)!;
        // Another file in the folder that declares a method of the same name with a string
        // parameter is passed over, because its calls may mean its own method.
        var callers = sources.Where(other => other.Key == file || (Path.GetDirectoryName(other.Key) == folder && !Declares(other.Value)));
        return [.. callers.SelectMany(caller => call.Matches(caller.Value)).SelectMany(static found => Words(found.Groups[1].Value))];

        bool Declares(string source) => Regex.IsMatch(source, $@"\b{method.Groups[1].Value}\([^()]*\bstring ");
    }

    static string[] Words(string code) => [.. Word().Matches(code).Select(static word => word.Groups[1].Value)];

    /// <summary>
    /// Matches two shapes: a call of Ask or AskQuietly with a further argument after the action,
    /// and an initialiser that sets M and then A.
    /// </summary>
    [GeneratedRegex(@"DataPack\s*\.Ask(?:Quietly)?\((?<module>[^,]+),(?<action>[^,]+),|\bM = (?<module>[^,;]+),\s*A = (?<action>[^,;}]+)")]
    private static partial Regex Request();

    [GeneratedRegex(@"\((\w+Reply) reply\) =>")]
    private static partial Regex NamedReply();

    /// <summary>
    /// Leaves out a literal that is being compared: kind == "Shop" ? "Buy" : "Sell" gives Buy and
    /// Sell.
    /// </summary>
    [GeneratedRegex(@"(?<![=!]= )""(\w+)""")]
    private static partial Regex Word();

    /// <summary>
    /// Takes lines that hold nothing but a comment; a comment after code stays, as does // inside a
    /// string.
    /// </summary>
    [GeneratedRegex(@"^\s*//.*", RegexOptions.Multiline)]
    private static partial Regex Comment();
}
