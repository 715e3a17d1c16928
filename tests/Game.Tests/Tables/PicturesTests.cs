/*
 * Gathers lists of rows that belong together, such as all talents or the skills of one hero, and
 * fails if two different rows of a list have the same drawing. Each list names the table that its
 * IDs point into; the test finds the rows there, and Picture turns their icons into the key by
 * which they are grouped.
 */
namespace Game.Tests.Tables;

/// <summary>What players see side by side has to be told apart by its pictures.</summary>
public sealed class PicturesTests
{
    static readonly ShippedTables tables = ShippedTables.All;

    [Fact]
    public void NoTwoInAListShareAPicture()
    {
        var heroes = tables["Hero"].Where(static hero => hero["SoulStoneID"] is not null).ToList();
        var lists = new List<(object? List, string Table, IEnumerable<object?> IDs)>
        {
            ("talents", "HeroTalent", tables["HeroTalent"].Select(static talent => talent["ID"])),
            ("what pets learn", "HeroSkill", tables["PetSkill"].Select(static skill => skill["SkillID"])),
            ("artifacts' skills", "HeroSkill", tables["Artifact"].Select(static artifact => artifact["MainSkill"])),
            ("artifacts' talents", "HeroSkill", tables["ArtifactSkill"].Select(static talent => talent["SkillID"])),
        };
        // One list for each hero, so two heroes may share a picture, but not two skills of the
        // same hero.
        lists.AddRange(heroes.Select(static hero => (hero["Name"], "HeroSkill", Cells(hero, "Skill"))));
        lists.AddRange(heroes.Select(static hero => (hero["Name"], "History", Cells(hero, "History"))));
        lists.AddRange(heroes.Select(static hero => (hero["Name"], "HeroSkill", tables["ComboSkill"]
            .Where(combo => Cells(combo, "Hero").Contains(hero["ID"])).Select(static combo => combo["SkillID"]))));
        lists.AddRange(tables["Mantra"].Select(static mantra =>
            (mantra["Name"], "HeroSkill", $"{mantra["Buffs"]}".Split('|').Select(static id => (object?)id))));

        // Distinct comes before the grouping, so a row named twice in a list doesn't clash with
        // itself. Single throws if an ID has no row or several.
        string[] alike =
        [
            .. from list in lists
               from pair in list.IDs.Where(static id => id is not null).Select(static id => $"{id}").Distinct()
                   .Select(id => tables[list.Table].Single(row => $"{row["ID"]}" == id)).GroupBy(static row => Picture(row["Icon"]))
               where pair.Count() > 1
               select $"{list.List}: {string.Join(" and ", pair.Select(static row => row["Name"]))} have the picture {pair.Key}",
        ];
        Assert.True(alike.Length == 0, string.Join('\n', alike));
    }

    /// <summary>
    /// "Skill" picks columns like Skill1_ID but not SkillID, which lacks the underscore. Empty
    /// cells come along and are dropped by the test.
    /// </summary>
    static IEnumerable<object?> Cells(Dictionary<string, object?> row, string kind) =>
        row.Where(cell => cell.Key.StartsWith(kind, StringComparison.Ordinal) && cell.Key.EndsWith("_ID", StringComparison.Ordinal))
            .Select(static cell => cell.Value);

    /// <summary>The drawing, as two numbers can mean the same.</summary>
    static string Picture(object? icon)
    {
        var row = tables["Icon"].Single(row => Equals(row["ID"], icon));
        return $"{row["AtlasName"]}/{row["SpriteName"]}";
    }
}
