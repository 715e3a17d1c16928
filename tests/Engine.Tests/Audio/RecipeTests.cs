/*
 * Writes short recipes, loads them through Ear.Make and measures the rendered samples for pitch,
 * loudness and jumps, so no stored recordings are needed. Samples hold two channels in turn:
 * seconds times Ear.Rate gives a frame, and twice that its index. Wrong recipes must give null and
 * a single logged mistake. The last test measures the shipped sounds instead.
 */
namespace Engine.Tests.Audio;

public sealed class RecipeTests
{
    [Theory]
    [InlineData("guzheng"), InlineData("pipa"), InlineData("harp"), InlineData("flute"), InlineData("fiddle"), InlineData("pad")]
    public void InstrumentsAreInTune(string instrument)
    {
        // The second note starts at 1.5 seconds, so both measurements fall half a second into a
        // note: A3 is 220 Hz and D5 587.3 Hz. The bounds leave about 0.23 percent either way.
        short[] samples = Ear.Make($"{instrument} notes=A3,D5 step=1.5 length=1.2 ring=1.2 vibrato=0")!.MakeSamples();
        Assert.InRange(Ear.PitchAt(samples, 0.5), 219.5, 220.5);
        Assert.InRange(Ear.PitchAt(samples, 2), 586, 588.7);
    }

    [Theory, InlineData("guzheng"), InlineData("bell"), InlineData("gong")]
    public void WhatIsDampedEarlyDiesAwayInsteadOfBreakingOff(string instrument)
    {
        const int hundredth = Ear.Rate / 100 * 2;
        short[] samples = Ear.Make($"{instrument} ring=0.3")!.MakeSamples();
        double loudest = Enumerable.Range(0, 10).Max(part => Ear.Loudness(samples.AsSpan(part * hundredth, hundredth)));
        // Listens from 40 to 30 milliseconds before the end, where a sound that breaks off would
        // still be loud. A tenth of the loudest early slice is 20 decibels less.
        Assert.InRange(Ear.Loudness(samples.AsSpan(samples.Length - 4 * hundredth, hundredth)), 0, 0.1 * loudest);
    }

    [Fact]
    public void MusicPlaysItsNotationInTime()
    {
        // Beats of one second; 35 share the second beat, 6 is held through the fourth, then a rest.
        var music = Ear.Make("""
            music tempo=60 key=A4 human=0
            sine Lead fade=0.05
            section Only
              Lead "1 35 6 - |"
              Lead "0 1'"
            order "Only Only"
            """, ".music")!;
        // The two Lead lines follow one another, 4 beats and then 2, and the order plays the
        // section twice: 12 beats of one second.
        Assert.Equal((12, true), (music.Seconds, music.Loops));
        short[] samples = music.MakeSamples();
        Assert.Equal(12 * Ear.Rate, samples.Length / 2);
        // The second round starts after 6 seconds and must repeat the first. At 1.2 and 1.7 the
        // halves of the shared beat sound, and 3.5 lies in the held one.
        foreach (int round in new[] { 0, 6 })
            foreach (var (at, hertz) in new[] { (0.3, 440), (1.2, 554.4), (1.7, 659.3), (2.4, 740), (3.5, 740), (5.4, 880) })
                Assert.InRange(Ear.PitchAt(samples, round + at), hertz * 0.998, hertz * 1.002);
        // The rest lasts from 4 to 5 seconds. Starting at 4.2 lets the fade pass, and Ear.Rate
        // values of two channels are half a second.
        Assert.True(Ear.Loudness(samples.AsSpan((int)(4.2 * Ear.Rate) * 2, Ear.Rate)) < 0.001, "the rest isn't silent");
    }

    [Fact]
    public void LoopsHaveNoSeam()
    {
        short[] samples = Ear.Make("""
            music tempo=120 key=A3
            guzheng Lead
            section Only
              Lead "1 3 5 1'"
            order "Only"
            reverb size=0.5 strength=0.5
            """, ".music")!.MakeSamples();
        int Largest(int from, int to) => Enumerable.Range(from, to - from).Max(i => Math.Abs(samples[2 * i] - samples[2 * (i - 1)]));
        Assert.True(Ear.Loudness(samples.AsSpan(0, 200)) > 0.01, "the end doesn't ring into the beginning");
        // When the music goes round, samples[0] follows samples[^2], the last value of the same
        // channel. That step may be no larger than the largest in the last 2000 frames.
        Assert.True(Math.Abs(samples[0] - samples[^2]) <= Largest(samples.Length / 2 - 2000, samples.Length / 2),
            "there is a click at the seam");
    }

    /// <summary>
    /// The number in brackets is the recipe's line. Parts of unequal length are told at the
    /// section's line, 3, and not at the player's, 5.
    /// </summary>
    [Theory]
    [InlineData(".sound", "violin notes=A4", "(1): There is no instrument \"violin\"")]
    [InlineData(".sound", "noise length=0.1\nsine pich=440", "(2): sine has no setting \"pich\"")]
    [InlineData(".sound", "sine pitch=440>high", "(1): pitch=440>high is neither")]
    [InlineData(".sound", "sine notes=A4,H4", "(1): \"H4\" is no note")]
    [InlineData(".sound", "# nothing", "has no layer")]
    [InlineData(".music", "sine Lead\nsection A\n  Lead \"1 2 8\"\norder \"A\"", "(3): \"8\" is no beat")]
    [InlineData(".music", "sine Lead\nsection A\n  Bass \"1\"\norder \"A\"", "(3): There is no player \"Bass\"")]
    [InlineData(".music", "sine Lead\nsine Bass\nsection A\n  Lead \"1 2 3\"\n  Bass \"1 2\"\norder \"A\"", "(3): Bass plays 2 beats")]
    [InlineData(".music", "sine Lead\nsection A\n  Lead \"1\"\norder \"A B\"", "(4): There is no section \"B\"")]
    [Logs("[Resources]")]
    public void MistakesAreToldWithTheirPlace(string ending, string recipe, string message)
    {
        using var mistakes = new LoggedMistakes();
        Assert.Null(Ear.Make(recipe, ending));
        Assert.Contains(message, Assert.Single(mistakes.All));
    }

    [Fact]
    public void AllShippedSoundsAreGood()
    {
        Resources.AddFolder(DataFolder.Content);
        string[] paths = [.. Resources.All<Sound>()];
        Assert.True(paths.Length > 20);
        foreach (string path in paths)
        {
            var sound = Resources.Load<Sound>(path);
            Assert.True(sound is not null, $"{path} can't be read");
            if (sound.Loops) continue; // what goes round has no beginning to be late at
            short[] samples = sound.MakeSamples();
            Assert.True(samples.Max() < 30000 && samples.Min() > -30000, $"{path} is clipped");
            Assert.True(Ear.Loudness(samples.AsSpan(0, Math.Min(samples.Length, Ear.Rate))) > 0.02, $"{path} can hardly be heard");
            // The checks above make this search sound: a loudness over 0.02 means some sample
            // beyond 300, so the index isn't -1, and Math.Abs can't meet -32768, on which it
            // throws.
            int begin = Array.FindIndex(samples, s => Math.Abs(s) > 300) / 2;
            int latest = path.StartsWith("sounds/ui/", StringComparison.Ordinal) ? 15 : 50; // a press is answered at once
            Assert.True(begin < Ear.Rate * latest / 1000, $"{path} comes {1000 * begin / Ear.Rate} ms late");
        }
    }
}
