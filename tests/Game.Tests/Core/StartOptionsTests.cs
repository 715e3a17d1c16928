/*
 * Checks how StartOptions reads a command line, which Read splits at its spaces: words it
 * understands leave Answer null and settle the fight and the window, while an unknown word, an
 * unknown fight or --help gives an Answer.
 */
using App;

namespace Game.Tests.Core;

public sealed class StartOptionsTests
{
    [Theory]
    [InlineData("", null, true), InlineData("-psn_0_12345", null, true), InlineData("--headless", null, false)]
    [InlineData("--fight", "Trial", true), InlineData("--fight WorldBoss", "WorldBoss", true)]
    [InlineData("--fight --headless", "Trial", false)]
    public void WhatIsUnderstoodBeginsAGame(string words, string? fight, bool hasWindow)
    {
        // A lone --fight means Trial, and an option after it isn't taken for its name: "--fight
        // --headless" gives Trial without a window.
        var options = Read(words);
        Assert.Equal((null, fight, hasWindow), (options.Answer, options.Fight, options.HasWindow));
    }

    [Theory]
    [InlineData("--figth Trial", "\"--figth\" isn't understood"), InlineData("--headless nonsense", "\"nonsense\" isn't understood")]
    [InlineData("--fight Trail", "no fight \"Trail\", only Trial, WorldBoss"), InlineData("--help", "--fight Name")]
    public void TheRestIsAnsweredInPlaceOfAGame(string words, string answer) => Assert.Contains(answer, Read(words).Answer);

    static StartOptions Read(string words) => new(words.Split(' ', StringSplitOptions.RemoveEmptyEntries));
}
