/*
 * Checks the QR generator against a complete known symbol and at the edges of its capacity. The
 * symbol fixes the exact modules, while VersionOf reduces the other tests to the version chosen
 * for a text.
 */
using OrvPlugin.QR;

namespace OrvPlugin.Tests.QR;

public sealed class QRCodeTests
{
    [Fact]
    public void ASmallCodeIsWhatAReaderHasRead()
    {
        var rows = QRCodeGenerator.CreateQrCode("01234567", ECCLevel.M).ModuleMatrix;

        // The slices cut four light modules off each side, leaving the 21 by 21 modules of version
        // 1.
        Assert.Equal("""
            #######...###.#######
            #.....#.###...#.....#
            #.###.#..##...#.###.#
            #.###.#..#.##.#.###.#
            #.###.#.##.##.#.###.#
            #.....#....#..#.....#
            #######.#.#.#.#######
            .....................
            #.#.#.#...#.#...#..#.
            ##.#....#.##.#.#...#.
            ...##.###.##.###.###.
            ##..##.#.#.###.##..#.
            ..#..###.###.###....#
            ........#.#...#....#.
            #######.....#...#...#
            #.....#...#...#..#.##
            #.###.#.###.#.#.###.#
            #.###.#..#.#.#.#.###.
            #.###.#.##.#.###..#.#
            #.....#....###.###...
            #######.#..#.###..#.#
            """, string.Join('\n', rows[4..^4].Select(static row => string.Concat(row[4..^4].Select(static dark => dark ? '#' : '.')))));
    }

    /// <summary>
    /// Each row fills a version exactly, then adds one letter. Version 1 at level L holds 17 bytes:
    /// é fits 17 times at one byte each, while 码 takes three in UTF-8, so five make 15 and six are
    /// too many.
    /// </summary>
    [Theory]
    [InlineData('1', 41, ECCLevel.L, 1)]
    [InlineData('A', 25, ECCLevel.L, 1)]
    [InlineData('é', 17, ECCLevel.L, 1)]
    [InlineData('码', 5, ECCLevel.L, 1)]
    [InlineData('a', 74, ECCLevel.Q, 6)]
    [InlineData('a', 1219, ECCLevel.H, 39)]
    public void OneLetterMoreThanAVersionHoldsTakesTheNext(char letter, int most, ECCLevel level, int version) =>
        Assert.Equal((version, version + 1), (VersionOf(new(letter, most), level), VersionOf(new(letter, most + 1), level)));

    /// <summary>
    /// The largest version, 40, holds 2953 bytes at level L, so this is one too many.
    /// </summary>
    [Fact]
    public void TooLongATextIsAnError() => Assert.Throws<ArgumentException>(static () => VersionOf(new('a', 2954), ECCLevel.L));

    static int VersionOf(string text, ECCLevel level) => QRCodeGenerator.CreateQrCode(text, level).Version;
}
