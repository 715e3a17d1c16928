/*
 * Checks, with two LogFile objects on one path in place of two programs, that repeated and
 * ordinary lines are left out, that the newest mistakes survive in a file of limited size, and
 * that an unwritable path throws nothing.
 */
namespace Engine.Tests.Core;

public sealed class LogFileTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("log");

    public void Dispose() => folder.Delete(true);

    [Fact]
    public void TwoProgramsKeepTheirNewestMistakesInAFileThatStaysSmall()
    {
        const int lines = 5000;
        string file = Path.Combine(folder.FullName, "log.txt"), words = new('长', 50);
        var (one, other) = (new LogFile(file), new LogFile(file));
        for (int i = 1; i <= lines; i++)
        {
            one.Note(LogLevel.Error, $"[Test] {i} {words}");
            one.Note(LogLevel.Error, $"[Test] {i} {words}"); // as in the next frame
            other.Note(LogLevel.Exception, $"[Other] {i} {words}");
            other.Note(LogLevel.Info, "[Other] an ordinary event");
        }
        string[] kept = File.ReadAllLines(file);
        // The 50 signs alone take 150 bytes a line in UTF-8, so 10,000 lines would pass 1.5
        // million bytes; the upper limit shows that old ones were dropped.
        Assert.InRange(new FileInfo(file).Length, 100_000, 300_000);
        Assert.All(kept, line => Assert.Matches($@"^[\d: -]{{19}} \[(Test|Other)\] \d+ {words}$", line));
        Assert.Equal(kept.Length, kept.Distinct().Count());
        Assert.Contains($"[Test] {lines} ", kept[^2]);
        Assert.Contains($"[Other] {lines} ", kept[^1]);
    }

    [Theory, InlineData("/dev/full"), InlineData("/there/is/no/such/folder")]
    public void AFileThatCantBeWrittenStopsNothing(string file) => new LogFile(file).Note(LogLevel.Error, "[Test] a line");
}
