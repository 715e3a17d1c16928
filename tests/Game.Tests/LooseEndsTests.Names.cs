/*
 * Compares names in string literals of the sources with what they have to match: rows of the
 * shipped tables and actions of the realm. NamedBy finds the literals and their places by a
 * pattern, the tests keep those without a counterpart, and Tell fails with a line for each. The
 * realm's records are found by reflection instead, and their tables are read for a trial.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Game.Tests.Tables;
using Realm;
using Realm.Actions;
using Realm.Storage;

namespace Game.Tests;

// What the code names in quotes, where the compiler sees nothing.
public sealed partial class LooseEndsTests
{
    /// <summary>
    /// Group 1 of a pattern is the name. The comma or bracket at the end lets in a literal that is
    /// the whole argument, so GetFunc("a" + b) is passed over.
    /// </summary>
    [Theory]
    [InlineData("SystemFunc", "FuncName", @"\b(?:GetFunc|Feature|IsUnlocked)\(""([^""]+)""[,)]")]
    [InlineData("Misc", "Key", @"\b(?:GetMiscValue(?:<\w+>)?|Tables\.(?:Number|Real|Text))\(""([^""]+)""[,)]")]
    public void ARowThatCodeNamesIsThere(string table, string column, string naming)
    {
        var known = ShippedTables.All[table].Select(row => $"{row[column]}").ToHashSet();
        Tell(NamedBy(naming).Where(place => !known.Contains(place.Name))
            .Select(place => $"{place.Where}: the table {table} has no \"{place.Name}\""));
    }

    [Fact]
    public void ARequestThatTheGameSendsHasAnAction()
    {
        var realm = new ActionTable([typeof(RealmHost).Assembly]);
        Tell(NamedBy(@"(?:\bAsk\w*\(|\bM = )(""\w+"", (?:A = )?""\w+"")").Where(request =>
        {
            // Group 1 holds both words with their quotes: "Mail", A = "Read" gives Mail and Read.
            string[] words = [.. Quoted().Matches(request.Name).Select(static word => word.Groups[1].Value)];
            return !realm.Has(words[0], words[1]);
        }).Select(static request => $"{request.Where}: the realm has no action {request.Name}"));
    }

    // The realm reads a table when a request first needs it, which may be late in the game.
    [Fact]
    public void ARecordOfTheRealmFindsItsColumns()
    {
        using var tables = new GameTables(PackedTables.Location, PackedTables.Password);
        var read = typeof(GameTables).GetMethod(nameof(GameTables.All))!;
        // The compiler gives <Clone>$ to record classes, so other nested types that share a
        // table's name are left out.
        var records = typeof(RealmHost).Assembly.GetTypes().Where(static type => !type.ContainsGenericParameters
            && type.DeclaringType?.IsSubclassOf(typeof(ModuleActions)) == true
            && ShippedTables.All.Names.Contains(type.Name) && type.GetMethod("<Clone>$") is not null).ToList();
        Assert.NotEmpty(records);
        Tell(records.Select(record =>
        {
            try { read.MakeGenericMethod(record).Invoke(tables, null); }
            catch (TargetInvocationException fault)
            {
                return $"{record.DeclaringType!.Name}.{record.Name}: {fault.InnerException!.Message}";
            }
            return "";
        }).Where(static fault => fault != ""));
    }

    static IEnumerable<(string Name, string Where)> NamedBy(string naming)
    {
        // Emptied comments leave their line ends in sources, so the line ends before a match, plus
        // one, give its line in the file.
        var places =
            from source in sources
            from found in Regex.Matches(source.Value, naming)
            let line = source.Value.AsSpan(0, found.Index).Count('\n') + 1
            select (found.Groups[1].Value, $"{Path.GetRelativePath(Engine.Tests.DrawnFrames.RepositoryRoot(), source.Key)}({line})");
        // A pattern that has stopped matching fails here instead of letting its test pass.
        var all = places.ToList();
        Assert.NotEmpty(all);
        return all;
    }

    /// <summary>
    /// Any and Join both walk the sequence, so a lazy one does its work twice and has to give the
    /// same both times.
    /// </summary>
    static void Tell(IEnumerable<string> faults) => Assert.True(!faults.Any(), string.Join('\n', faults));

    [GeneratedRegex(@"""(\w+)""")]
    private static partial Regex Quoted();
}
