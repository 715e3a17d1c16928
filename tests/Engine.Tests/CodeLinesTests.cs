/*
 * Reads the C# files below build, src and tests line by line and fails with a list of the lines
 * that break the layout rules. FaultOf judges a line by itself, without knowing its neighbours.
 */
using System.Text.RegularExpressions;

namespace Engine.Tests;

public sealed partial class CodeLinesTests
{
    const int Columns = 140; // as .editorconfig says

    [Fact]
    public void EachFitsTheEditor()
    {
        string root = DrawnFrames.RepositoryRoot();
        var files = new[] { "build", "src", "tests" }.SelectMany(folder =>
            Directory.EnumerateFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories));
        // Index counts from 0 and editors from 1, hence the added one in the place that is told.
        string[] faults =
        [
            .. from file in files
               from line in File.ReadLines(file).Index()
               let fault = FaultOf(line.Item)
               where fault is not null
               select $"{Path.GetRelativePath(root, file)}:{line.Index + 1} {fault}",
        ];
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// The first rule that is broken wins, so a line is listed once. 140 characters pass and 141
    /// don't.
    /// </summary>
    static string? FaultOf(string line) =>
        line.Length > Columns ? $"has {line.Length} columns; break it before {Columns}"
        : line != line.TrimEnd() ? "ends with a blank"
        : line.Contains('\t') ? "has a tab; write four blanks"
        : FoldedBlock().IsMatch(line) ? "folds several steps into a block; give each a line"
        : null;

    /// <summary>
    /// Needs two semicolons between the braces: "if (a) { b; c; }" is found, "if (a) { b; }" isn't.
    /// </summary>
    [GeneratedRegex(@"^\s*(?:else|if|for|foreach|while|lock|using)\b.*\{ [^{}]*; [^{}]*; \}")]
    private static partial Regex FoldedBlock();
}
