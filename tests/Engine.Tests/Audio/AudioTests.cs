/*
 * Checks the engine's audio by what it puts out and by what it says is playing, without a sound
 * device. Tests let time pass in two ways: world.Run and world.Step move the world on, while
 * Listen takes the next tenth of a second of output and gives its peaks. Many tests throw away one
 * Listen after a change, because volumes glide to their new value, and measure the one after it.
 * The sounds are shared by the tests, but the world and its audio are new for each, as xUnit
 * constructs the class anew for every test.
 */
using System.Numerics;

namespace Engine.Tests.Audio;

public sealed class AudioTests : IDisposable
{
    /// <summary>
    /// The lengths, 0.5 and 1 second, are what the tests reckon with when they expect a sound to be
    /// over; change one and their waiting times no longer fit.
    /// </summary>
    static readonly Sound half = Ear.Make("sine length=0.5 fade=0.01")!, second = Ear.Make("sine length=1 fade=0.01")!,
        loop = Ear.Make("sound loop\nsine length=1 fade=0.01")!;
    readonly World world = new();
    readonly Engine.Audio audio;

    public AudioTests()
    {
        audio = world.Get<Engine.Audio>();
        foreach (var sound in new[] { half, second, loop }) sound.MakeSamples();
    }

    public void Dispose() => world.Dispose();

    /// <summary>How loud the next tenth of a second is on each side.</summary>
    (float Left, float Right) Listen()
    {
        // Left and right alternate, so a tenth of a second needs twice Rate / 10 values.
        var output = new float[2 * Ear.Rate / 10];
        audio.Record(output);
        float left = 0, right = 0;
        for (int i = 0; i < output.Length; i += 2)
        {
            // The highest swing to either side counts, not the average, so one loud sample is
            // enough to be heard.
            left = Math.Max(left, Math.Abs(output[i]));
            right = Math.Max(right, Math.Abs(output[i + 1]));
        }
        return (left, right);
    }

    /// <summary>
    /// The first lasts 0.5 seconds and the fast one 1 / 4 = 0.25. At 0.4 only the fast one is over;
    /// at 0.6 the first is too, while the other, begun at 0.2, has a tenth left; at 0.8 that has
    /// ended as well.
    /// </summary>
    [Fact]
    public void WithoutADeviceSoundsLastAsLongAsTheyShould()
    {
        var one = audio.Play(half)!;
        var fast = audio.Play(second, pitch: 4)!;
        world.Time.Scale = 0; // a stopped game goes on sounding
        world.Run(0.2f);
        var other = audio.Play(half)!;
        Assert.True(one.IsPlaying && fast.IsPlaying);
        world.Run(0.2f);
        Assert.Equal((true, false, true), (one.IsPlaying, fast.IsPlaying, other.IsPlaying));
        world.Run(0.2f);
        Assert.Equal((false, true), (one.IsPlaying, other.IsPlaying));
        world.Run(0.2f);
        Assert.False(other.IsPlaying);
    }

    [Fact]
    public void MusicComesBackWhereItWasLeft()
    {
        // It grows quieter over its four seconds, so its loudness tells how far it has come.
        var fading = Ear.Make("sound loop\nsine length=4 fade=4")!;
        fading.MakeSamples();
        audio.PlayMusic(fading, 0);
        float begun = Listen().Left;
        for (int tenths = 0; tenths < 20; tenths++) Listen();
        audio.PlayMusic(second, 0);
        Listen();
        audio.PlayMusic(fading, 0);
        Listen(); // the other one has ended
        // It was left after 2.1 seconds. Had it begun anew, it would be about as loud as at first
        // and fail the upper bound.
        Assert.InRange(Listen().Left, 0.01f, begun / 2);
    }

    [Fact]
    public void MusicGoesOnFadesOverAndPauses()
    {
        audio.PlayMusic(loop, 0);
        // Longer than two rounds of the loop, so the music must have started over to be there
        // still.
        world.Run(2.5f);
        Assert.Equal(loop, audio.Music);
        float full = Listen().Left;

        audio.PauseMusic(true);
        Listen(); // it falls silent without a click
        Assert.Equal((0, loop), (Listen().Left, audio.Music));
        audio.PlayMusic(loop); // asking for the same piece lets it go on
        Assert.InRange(Listen().Left, full * 0.9f, full * 1.1f);

        audio.PlayMusic(second, 1);
        // The new piece is named at once, though both still sound while one fades into the other.
        Assert.Equal(second, audio.Music);
        world.Run(0.5f);
        Assert.InRange(Listen().Left, full * 0.2f, full * 1.2f);
        audio.PlayMusic(null, 0.2f);
        Assert.Null(audio.Music);
        world.Run(1.5f);
        Assert.Equal(0, Listen().Left);
    }

    /// <summary>
    /// The second voice begins at 0.8. At 1.2 the first would be over even if left alone, so what
    /// plays is the second, which ends at 1.3. A null silences the voice at once.
    /// </summary>
    [Fact]
    public void OneVoiceSpeaksAtATime()
    {
        audio.PlayVoice(second);
        world.Run(0.8f);
        audio.PlayVoice(half);
        world.Run(0.4f);
        Assert.True(audio.IsVoicePlaying);
        world.Run(0.2f);
        Assert.False(audio.IsVoicePlaying);
        audio.PlayVoice(half);
        audio.PlayVoice(null);
        Assert.False(audio.IsVoicePlaying);
    }

    [Fact]
    public void GroupsAreMutedAndTurnedDownApart()
    {
        audio.PlayMusic(loop, 0);
        float full = Listen().Left;
        audio[SoundGroup.Effects].Muted = true;
        audio.Play(loop);
        Listen();
        Assert.InRange(Listen().Left, full * 0.95f, full * 1.05f);
        audio[SoundGroup.Music].Volume = 0.5f;
        Listen();
        // Half the volume is expected to give about a quarter of the peak, 0.5 * 0.5 = 0.25, not
        // half.
        Assert.InRange(Listen().Left, full * 0.2f, full * 0.3f);
        audio[SoundGroup.Music].Muted = true;
        Listen();
        Assert.Equal(0, Listen().Left);
        // Muted music is still the current piece.
        Assert.Equal(loop, audio.Music);
    }

    [Fact]
    public void NothingIsHeardOfAProgramThatIsSetAside()
    {
        audio.Play(loop);
        world.Get<AppEvents>().Feed(minimized: true, focused: false);
        world.Run(0.1f);
        Listen();
        Assert.Equal(0, Listen().Left);
        world.Get<AppEvents>().Feed(minimized: false, focused: true);
        world.Run(0.1f);
        Listen();
        Assert.NotEqual(0, Listen().Left);
    }

    [Fact]
    public void ASourceIsHeardFromItsPlace()
    {
        new Node("Ears").Add<Listener>();
        var lamp = new Node("Lamp");
        var source = lamp.Add<SoundSource>(s => { s.Sound = loop; s.Loop = s.PlayOnEnable = true; s.Near = 2; s.Far = 20; });
        (float Left, float Right) At(Vector3 place)
        {
            // The step lets the audio take over the new place before anything is heard from there.
            lamp.Position = place;
            world.Step(0.01f);
            Listen();
            return Listen();
        }
        var near = At(new(0, 0, 1));
        var right = At(new(8, 0, 0));
        Assert.InRange(near.Left / near.Right, 0.99f, 1.01f);
        Assert.True(right.Right > 2 * right.Left && right.Right < near.Right);
        // At 25 it is beyond Far, so nothing is heard, yet it goes on playing.
        Assert.Equal((0, 0), At(new(0, 0, 25)));
        Assert.True(source.IsPlaying);

        lamp.Active = false;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void ASourcePausesGoesOnAndPlaysOthersOver()
    {
        var source = new Node("Drum").Add<SoundSource>(s => s.Sound = second);
        source.Play();
        world.Run(0.6f);
        source.Pause();
        // Two seconds would use up the 0.4 that are left if the pause didn't hold them.
        world.Run(2);
        Assert.False(source.IsPlaying);
        source.PlayOnce(half);
        source.Play();
        world.Run(0.3f);
        Assert.True(source.IsPlaying);
        world.Run(0.2f);
        // The 0.4 left and the half second played over it have both run out. Had Play begun anew,
        // half a second would remain.
        Assert.False(source.IsPlaying);
    }

    /// <summary>Against a short account of what should be heard: the sound that began last, and how much of it is left.</summary>
    [Fact]
    public void ASourcePlaysAsItWasToldInWhateverOrder()
    {
        var source = new Node("Drum").Add<SoundSource>();
        string[] deeds = ["play", "pause", "wait", "stop", "change"];
        // Five deeds in five places make 5 * 5 * 5 * 5 * 5 = 3,125 orders, all with the same
        // source, which is why each starts with a stop and the same sound.
        foreach (string[] order in Orders(deeds, 5))
        {
            source.Stop();
            source.Sound = second;
            var (sounding, left, isHeld) = (second, 0, false); // in tenths
            foreach (string deed in order.Concat(["wait", "wait", "wait"])) // until it is over
            {
                switch (deed)
                {
                    case "play":
                        source.Play();
                        // Only a held sound goes on, and only if the source still has the same
                        // one; otherwise it starts from its full length, even when it was playing.
                        if (!isHeld || sounding != source.Sound) (sounding, left) = (source.Sound, source.Sound == second ? 10 : 5);
                        isHeld = false;
                        break;
                    case "pause":
                        source.Pause();
                        // A pause when nothing is left holds nothing, so a later play starts from
                        // the beginning.
                        isHeld = left > 0;
                        break;
                    case "stop":
                        source.Stop();
                        (left, isHeld) = (0, false);
                        break;
                    case "change":
                        // What sounds already isn't touched; the new sound counts from the next
                        // play on.
                        source.Sound = source.Sound == second ? half : second;
                        break;
                    case "wait":
                        // Steps of three tenths never land on the very end of a sound: 10 goes to
                        // 7, 4, 1 and 0, and 5 to 2 and 0.
                        for (int tenths = 0; tenths < 3; tenths++) world.Step(0.1f);
                        if (!isHeld) left = Math.Max(left - 3, 0);
                        break;
                }
                Assert.True(source.IsPlaying == (left > 0 && !isHeld), $"{string.Join(", ", order)}: after {deed}");
            }
        }

        // Builds on the orders that are one shorter and adds each deed to each of them; length 0
        // gives a single empty order to start from.
        static IEnumerable<string[]> Orders(string[] deeds, int length) =>
            length == 0 ? [[]] : Orders(deeds, length - 1).SelectMany(_ => deeds, static (order, deed) => (string[])[.. order, deed]);
    }

    [Theory]
    [InlineData(0.1f, 4)] // no more than four alike
    [InlineData(1, 2)] // and loud ones are turned down together
    public void ACrowdIsLittleLouderThanOne(float volume, float mostTimes)
    {
        float Peak(int many)
        {
            PlayAtOnce(many, volume);
            float[] tenths = [.. Enumerable.Range(0, 12).Select(_ => Listen().Left)]; // until they are over
            // The eighth tenth lies well within the one second that the sounds last, away from
            // their beginning and end.
            return tenths[7];
        }
        Assert.InRange(Peak(20) / Peak(1), 1, mostTimes * 1.05f);
    }

    [Fact]
    public void ManySoundsAtOnceNeitherClipNorPileUp()
    {
        audio.PlayMusic(loop, 0);
        PlayAtOnce(500);
        // Above 1 the output would be clipped; the bound of 0.9 leaves room below that.
        Assert.InRange(Listen().Left, 0.5f, 0.9f);
        Assert.Equal(loop, audio.Music);
    }

    [Fact]
    public void WhatIsAskedForTwiceInAMomentPlaysOnce()
    {
        // No output is taken between these two, so they fall into one moment. The third comes two
        // tenths later, while the first still sounds, and must add to it.
        audio.Play(second, 0.1f);
        audio.Play(second, 0.1f);
        Listen();
        float once = Listen().Left;
        audio.Play(second, 0.1f);
        Listen();
        Assert.True(Listen().Left > 1.2f * once, "a later one isn't heard");
        Assert.InRange(once, 0.01f, 0.1f);
    }

    [Fact]
    public void APlaceThatIsLeftDiesAwayWhereItWas()
    {
        var ears = new Node("Ears").Add<Listener>();
        var brook = new Node("Brook") { Position = new(10, 0, 0) };
        brook.Add<SoundSource>(static s => { s.Sound = loop; s.Loop = s.PlayOnEnable = true; s.Far = 20; });
        world.Step(0.01f);
        Listen();
        float full = Listen().Right;
        brook.Destroy();
        ears.Node.Destroy();
        world.Step(0.01f);
        // Nothing is thrown away here, because the dying away itself is to be heard: still on the
        // right, and no louder than before, though the ears are gone too.
        Assert.InRange(Listen().Right, 0.4f * full, 1.01f * full);
        for (int i = 0; i < 4; i++) Listen();
        Assert.Equal(0, Listen().Right);
    }

    [Fact]
    public void ACrowdFarAwayCutsNobodyOffWhoIsNear()
    {
        new Node("Ears").Add<Listener>();
        SoundSource At(float distance) => new Node("Walker") { Position = new(distance, 0, 0) }.Add<SoundSource>(static s => s.Far = 20);
        At(0).PlayOnce(second);
        Listen();
        float alone = Listen().Left;
        // These are newer but almost out of reach, 18 of 20. If the newest won a place among
        // sounds alike, the near one would fall silent.
        for (int i = 0; i < 10; i++) At(18).PlayOnce(second);
        Listen();
        Assert.InRange(Listen().Left, 0.9f * alone, 1.3f * alone);
    }

    [Fact]
    public void WhatIsStoppedBeforeItWasHeardEndsAsWell()
    {
        var sound = audio.Play(second)!;
        sound.FadeTo(0, 0);
        world.Run(0.1f);
        sound.Stop(0.2f);
        // Only 0.4 of its one second has passed, so it is the stop that ended it, after its fade
        // of 0.2.
        world.Run(0.3f);
        Assert.False(sound.IsPlaying);
    }

    /// <summary>
    /// No time passes between the calls, so the sounds begin together.
    /// </summary>
    void PlayAtOnce(int many, float volume = 1)
    {
        var crowd = new Node("Crowd").Add<SoundSource>(s => s.Volume = volume);
        for (int i = 0; i < many; i++) crowd.PlayOnce(second);
    }
}
