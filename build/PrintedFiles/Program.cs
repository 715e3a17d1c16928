// Writes the files that ARCHITECTURE.md prints, so that the tests can build them: code below code/, the rest below files/ as named there.
// A printed file is a fenced block; the last path in the text before it is its own.
using System.Text.RegularExpressions;

const string GameNames = "using Engine; using GameUI; using OrvPlugin.Common; using OrvPlugin.Data.Json; ",
    RealmNames = "using OrvPlugin.Common; using OrvPlugin.Data.Json; using Realm.Actions; using Realm.Players; using Realm.Storage; ";

string page = Path.GetFullPath(args[0]), folder = args[1], text = File.ReadAllText(page);
if (Directory.Exists(folder)) Directory.Delete(folder, true);
int read = 0;
var screens = new SortedSet<string>();
foreach (Match block in Regex.Matches(text, @"^( *)```\w*\n(.*?)^ *```", RegexOptions.Multiline | RegexOptions.Singleline))
{
    string path = Regex.Matches(text[read..block.Index], @"`((?:src|content)/[^`]+\.\w+)`").LastOrDefault()?.Groups[1].Value
        ?? throw new InvalidDataException($"{page}({LineOf(block.Index)}): nothing says in which file this stands");
    string printed = Regex.Replace(block.Groups[2].Value, $"^{block.Groups[1].Value}", "", RegexOptions.Multiline);
    read = block.Index + block.Length;
    if (path.EndsWith(".cs"))
    {
        foreach (Match screen in Regex.Matches(printed, @"UIType\.(\w+)")) screens.Add(screen.Groups[1].Value);
        string names = path.StartsWith("src/Realm") ? RealmNames : GameNames;
        string code = AddedToClient().Replace(printed, AddToClient), place = $"#line {LineOf(block.Groups[2].Index)} \"{page}\"";
        Write(Path.Combine("code", path), $"using GameClient; {names}\n{place}\n{code}");
    }
    else Write(Path.Combine("files", path), printed);
}

// What is added to the game's own classes has to reach them from another assembly here.
Write(Path.Combine("code", "UITypes.cs"), $$"""
    namespace GameClient;

    static class PrintedUITypes
    {
        extension(GameUI.UIType)
        {
            {{string.Join("\n        ", screens.Index().Select(type =>
                $"public static GameUI.UIType {type.Item} => (GameUI.UIType){30000 + type.Index};"))}}
        }
    }
    """);

int LineOf(int place) => text.AsSpan(0, place).Count('\n') + 1;

void Write(string name, string content)
{
    string file = Path.Combine(folder, name);
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    File.AppendAllText(file, content);
}

static string AddToClient(Match found)
{
    var (module, name) = (found.Groups[1], found.Groups[2]);
    return $"static class Printed{name}\n{{\n    extension(Client) {{ public static {module} {name} => Client.Find<{module}>(); }}\n}}";
}

partial class Program
{
    [GeneratedRegex(@"public sealed partial class Client\n\{\n +public static (\w+) (\w+) => Find<\w+>\(\);\n\}")]
    private static partial Regex AddedToClient();
}
