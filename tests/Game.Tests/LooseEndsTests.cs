/*
 * Reads sources, scripts and tables as text and fails where a name has one end of a connection and
 * not the other. The texts are loaded once and shared by the tests, which pick names out of them
 * by regular expressions and compare the two ends: news pushed by the realm with news heard,
 * events waited for with events in code, screens with mentions of them. The test of the screens'
 * types needs no text and works on Screens.All alone.
 */
using System.Text.RegularExpressions;
using Engine.Tests;

namespace Game.Tests;

/// <summary>Reads the sources and the content for what has only one end: news that nobody sends, screens that nothing opens.</summary>
public sealed partial class LooseEndsTests
{
    /// <summary>Screens without a door in the game. Scripts can open them by name.</summary>
    static readonly Dictionary<string, string> doorless = new()
    {
        ["AddMeridianChipDialog"] = "the meridians take their stones one by one",
        ["BlackScreen"] = "for scripts",
        ["BlackScreenFade_Tutorial"] = "for scripts",
        ["ChooseCampDialog"] = "the profile's faces do the same",
        ["ChooseLoginUI"] = "for editions whose accounts are another service's",
        ["ChooseRatingStoneDialog"] = "the smithy's row has room for all kinds",
        ["ErrorTip"] = "notices do the same",
        ["ExplodeBoard"] = "the smithy's store does the same",
        ["ExpTowerUnlockDialog"] = "the keeper's battle ends with the same words",
        ["FeedbackDialog"] = "the profile leads to the page itself",
        ["HelpFingerTip"] = "for scripts",
        ["LogoTip"] = "for editions that begin with a publisher's mark",
        ["MsgTip"] = "shorter news comes as a TextTip",
    };

    /// <summary>
    /// Full path to text, with whole-line comments emptied so that a name in them doesn't count as
    /// a use. Their line ends stay, and so does a comment behind code.
    /// </summary>
    static readonly Dictionary<string, string> sources = new[] { "Framework", "Game", "MiniGames", "Realm" }
        .Select(static layer => Path.Combine(DrawnFrames.RepositoryRoot(), "src", layer))
        .SelectMany(static folder => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories))
        .ToDictionary(static file => file, static file => Comment().Replace(File.ReadAllText(file), ""));

    /// <summary>
    /// Scripts and tables in one text; layouts aren't in it.
    /// </summary>
    static readonly string content = string.Join('\n', new[] { "*.lua", "*.table" }
        .SelectMany(static kind => Directory.GetFiles(DataFolder.Content, kind, SearchOption.AllDirectories)).Select(File.ReadAllText));

    [Fact]
    public void WhatOneSidePushesTheOtherHears()
    {
        // What these tell the player asks for by themselves here; a service whose staff can block somebody would tell it.
        string[] unsent = ["OnBlackListDelete", "OnNewBlackList"];
        // The folder has to tell the two sides apart, since Sent also matches whatever Heard does.
        string[] sent = Find(Sent(), static file => file.Contains("/Realm/")),
            heard = Find(Heard(), static file => !file.Contains("/Realm/"));
        Assert.Contains("OnNewMail", sent); // or the search is blind
        // Both sides are sorted and without duplicates, and Except keeps the order, so this
        // compares sets: a name that is on one side alone fails, whichever side it is.
        Assert.Equal(sent, heard.Except(unsent));
    }

    [Fact]
    public void WhatContentWaitsForIsRaised()
    {
        // The digging for a task raises whatever its condition waits for.
        string[] raisedByTheirTask = [nameof(EventEnum.Task_Collection), nameof(EventEnum.Ring_Task_Collection)];
        // The enum's own file is left out so that nothing in it passes for a use.
        var users = sources.Where(static file => !file.Key.EndsWith("EventEnum.cs"));
        string code = string.Join('\n', users.Select(static file => file.Value));
        // A row may name several events with spaces between them; an empty cell gives none.
        var waited = Tables.ShippedTables.All["Condition"]
            .SelectMany(static row => $"{row["Events"]}".Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .Concat(EventInScript().Matches(content).Select(static found => found.Groups[1].Value)).Distinct();
        Assert.All(waited.Except(raisedByTheirTask), name => Assert.Contains($"EventEnum.{name}", code));
    }

    [Fact]
    public void EveryScreenHasADoor()
    {
        var words = sources.ToDictionary(static file => file.Key, static file => NamesIn(file.Value));
        var inContent = NamesIn(content);
        var closed = Screens.All.Select(static screen => screen.Class.Name).Where(name =>
        {
            // The file that declares the class; First throws if there is none.
            string home = sources.First(source => Regex.IsMatch(source.Value, $@"\bclass {name}\b")).Key;
            // In another file any mention will do. In its own the name stands anyway, so there it
            // takes a call such as LogoTip.Show.
            bool isNamedElsewhere = words.Any(file => file.Key != home && file.Value.Contains(name));
            return !isNamedElsewhere && !Regex.IsMatch(sources[home], $@"\b{name}\.Show\b") && !inContent.Contains(name);
        });
        // The list has to fit exactly: a closed screen without an entry is lost, and an entry
        // whose screen has gained a door counts as opened.
        string lost = string.Join(' ', closed.Except(doorless.Keys)), opened = string.Join(' ', doorless.Keys.Except(closed));
        Assert.True(lost == "", $"Nothing opens these screens; give them a door, or say in the list why they need none: {lost}");
        Assert.True(opened == "", $"The list can do without these screens, which something opens now: {opened}");
    }

    // A layer tells its screens apart by their types.
    [Fact]
    public void EveryScreenHasATypeOfItsOwn()
    {
        // Both are taken out before the grouping, so a type that they have in common isn't
        // reported.
        Type[] eitherOr = [typeof(BuyGridByGemTipDialog), typeof(BuyGridByCoinOrGemTipDialog)];
        var shared = Screens.All.Where(screen => !eitherOr.Contains(screen.Class))
            .GroupBy(static screen => screen.Info.Type, static screen => screen.Class.Name).Where(static classes => classes.Count() > 1);
        Tell(shared.Select(static classes => $"These share UIType.{classes.Key}: {string.Join(' ', classes)}"));
    }

    /// <summary>
    /// Whole words, so that looking up LogoTip doesn't find a longer name that begins with it.
    /// </summary>
    static HashSet<string> NamesIn(string text) => [.. Name().Matches(text).Select(static word => word.Value)];

    static string[] Find(Regex pushes, Func<string, bool> isMeant) =>
    [
        .. sources.Where(source => isMeant(source.Key)).SelectMany(source => pushes.Matches(source.Value))
            .Select(static push => push.Groups[1].Value).Distinct().Order(),
    ];

    /// <summary>
    /// The quote has to follow the name at once: "Mail.OnNewMail" and "OnNewMail" both give
    /// OnNewMail.
    /// </summary>
    [GeneratedRegex(@"\b(On[A-Z]\w+)""")]
    private static partial Regex Sent();

    // "Mail.OnNewMail", $"{module}.OnMsg", or a row of a table of handlers.
    [GeneratedRegex(@"(?:[}\w]\.|(?<!\w)\(""(?=\w+"",))(On[A-Z]\w+)""")]
    private static partial Regex Heard();

    [GeneratedRegex(@"\bEventEnum\.(\w+)")]
    private static partial Regex EventInScript();

    [GeneratedRegex(@"\b[A-Za-z]\w+")]
    private static partial Regex Name();

    [GeneratedRegex(@"^[ \t]*//.*", RegexOptions.Multiline)]
    private static partial Regex Comment();
}
