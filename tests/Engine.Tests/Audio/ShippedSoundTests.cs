/*
 * Loads the shipped sounds, split by path into music and the rest, and holds their rendered
 * samples against the loudness they state, the loss on small loudspeakers and the join of a loop.
 * Shipped gathers them, and All runs one check over them in parallel and fails once with a list of
 * what went wrong. Checks therefore run on several threads at once and must lock what they share.
 */
using Xunit.Abstractions;

namespace Engine.Tests.Audio;

/// <summary>Renders every sound and every piece of music, and listens to them as players do: in a row, and on small loudspeakers.</summary>
public sealed class ShippedSoundTests(ITestOutputHelper output)
{
    const float Allowed = 0.5f, Ceiling = 29300; // one decibel below full scale

    /// <summary>The steps of loudness that content/sounds/README.md names, and those between them that a few sounds have.</summary>
    static readonly float[] steps = [-42, -41, -40, -39, -38, -28, -26, -25, -22, -21, -20, -19, -18, -17, -16, -15, -14, -13];

    static Sound[] Shipped(bool isMusic)
    {
        Resources.AddFolder(DataFolder.Content);
        Sound[] found = [.. Resources.All<Sound>().Select(static path => Resources.Load<Sound>(path)!)
            .Where(sound => sound.Path.StartsWith("sounds/music/", StringComparison.Ordinal) == isMusic)];
        // Without this, a wrong folder would leave All with nothing to check, and the tests would
        // pass.
        Assert.NotEmpty(found);
        return found;
    }

    static void CheckRound(Sound sound, short[] samples)
    {
        // Two values make a frame, hence the half. The tolerance of a millisecond is about 44
        // frames.
        Assert.Equal(sound.Seconds, samples.Length / 2.0 / Ear.Rate, 0.001);
        Assert.InRange(Math.Abs(samples[0] - samples[^2]) / 32768f, 0, 0.01f); // no seam
    }

    static float[] Samples(short[] made) => Array.ConvertAll(made, static sample => sample / 32768f);

    [Fact]
    public void EachIsAsLoudAsItsKind() => All(Shipped(isMusic: false), static sound =>
    {
        Assert.Contains(sound.Loudness, steps);
        if (sound.Loops) CheckRound(sound, sound.MakeSamples());
        // Takes are measured one by one, so a single one that is off fails the sound. One that
        // states -20 may measure from -20.5 to -19.5.
        for (int take = 0; take < sound.Takes; take++)
            Assert.InRange(Loudness.Of(Samples(sound.MakeSamples(take)), asWhole: false),
                sound.Loudness - Allowed, sound.Loudness + Allowed);
    });

    [Fact]
    public void SmallLoudspeakersLoseLittle() => All(Shipped(isMusic: false), sound =>
    {
        const float deepest = 180, mostLost = 2.5f;
        float[] samples = Samples(sound.MakeSamples());
        float whole = Loudness.Of(samples, asWhole: false);
        // CutBelow changes the array in place, so the whole has to be measured before it.
        Ear.CutBelow(samples, deepest);
        float lost = whole - Loudness.Of(samples, asWhole: false);
        lock (output) output.WriteLine($"{sound.Path} loses {lost:0.0} dB");
        Assert.True(lost < mostLost, $"it loses {lost:0.0} dB where nothing below {deepest} Hz is heard");
    });

    [Fact]
    public void MusicGoesRoundWithoutASeam() => All(Shipped(isMusic: true), static piece =>
    {
        short[] samples = piece.MakeSamples();
        Assert.InRange(samples.Max(Math.Abs), 0, Ceiling);
        CheckRound(piece, samples);
        Assert.InRange(Loudness.Of(Samples(samples), asWhole: true), piece.Loudness - Allowed, piece.Loudness + Allowed);
    });

    /// <summary>Tells of all that are wrong, and not of the first alone.</summary>
    static void All(Sound[] sounds, Action<Sound> check)
    {
        var wrong = new List<string>();
        Parallel.ForEach(sounds, sound =>
        {
            // A failed assertion is an exception too. Catching it here lets the other sounds be
            // checked still, and the list is locked because several threads add to it.
            try { check(sound); }
            catch (Exception fault) { lock (wrong) wrong.Add($"{sound.Path}: {fault.Message.ReplaceLineEndings(" ")}"); }
        });
        // Threads finish in varying order; sorting keeps the report the same from run to run.
        Assert.True(wrong.Count == 0, string.Join('\n', wrong.Order()));
    }
}
