/*
 * Records the same number of fights three times, with the music muted, with the effects muted and
 * with both heard, and compares the loudness of the three. Measure makes the sounds' samples
 * first, LoudnessOf joins the fights of one pass into a single recording, and Record plays one
 * fight and takes its sound frame by frame.
 */
using Engine;
using Game.Tests.Battle;
using GameUI;

namespace Bench;

/// <summary>How loud fights are beside their music, as the loudspeakers would have them.</summary>
sealed class FightMixRow : Measurement
{
    const int Fights = 5, Rate = 44100;
    const float Frame = 1 / 30f, Seconds = 20;

    public override IEnumerable<Line> Measure()
    {
        using var world = new FightWorld();
        foreach (string path in Resources.All<Sound>().Where(static path => !path.Contains("/music/")))
            for (int take = 0; take < Resources.Load<Sound>(path)!.Takes; take++) Resources.Load<Sound>(path)!.MakeSamples(take);
        var music = AudioController.Find(AudioController.BattleMusic)!;
        short[] made = music.MakeSamples(); // nobody else keeps long ones

        // Muting one group leaves the other to be measured: without music the effects remain,
        // without effects the piece does, and null mutes neither.
        float effects = LoudnessOf(SoundGroup.Music, music), piece = LoudnessOf(SoundGroup.Effects, music), all = LoudnessOf(null, music);
        GC.KeepAlive(made);
        // This line and the next hold the difference between 0 and 4 dB; the two after them hold
        // the whole between -19 and -16 LUFS.
        yield return new("a fight's sounds above its music", $"{effects:0.0} LUFS", $"{piece:0.0} LUFS",
            effects - piece, " dB", Goal.AtLeast, 0);
        yield return new("  and not far above", "", "", effects - piece, " dB", Goal.AtMost, 4);
        yield return new("  all of it", "", "", all, " LUFS", Goal.AtLeast, -19);
        yield return new("  and not too loud", "", "", all, " LUFS", Goal.AtMost, -16);
    }

    static float LoudnessOf(SoundGroup? muted, Sound music)
    {
        var audio = World.Current.Get<Audio>();
        audio.IsRecorded = true;
        var heard = new List<float>();
        for (int seed = 0; seed < Fights; seed++) Record(audio, muted, music, seed, heard);
        audio.IsRecorded = false;
        return Loudness.Of(heard.ToArray(), asWhole: true);
    }

    /// <summary>There is no menu here that could choose the music.</summary>
    static Settings WithoutMenus()
    {
        // The random name gives these settings a path of their own, apart from those of any
        // player.
        var settings = new Settings(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName()));
        settings.Set("IsMusicOn", 0);
        return settings;
    }

    static void Record(Audio audio, SoundGroup? muted, Sound music, int seed, List<float> heard)
    {
        int[] heroes = FightWorld.Heroes;
        new Random(seed).Shuffle(heroes);
        using var fight = new Fight(Fight.Team(heroes[..5]), Fight.Team(heroes[5..10]), new() { Seed = seed, Frame = Frame });
        new Node("Ears") { Position = new(0, 10, 18) }.Add<Listener>();
        new Node("Player").Add<AudioController>(static player => player.Settings = WithoutMenus()).Init();
        audio[SoundGroup.Music].Muted = muted == SoundGroup.Music;
        audio[SoundGroup.Effects].Muted = muted == SoundGroup.Effects;
        audio.PlayMusic(music, 0);
        // Holds one frame of sound with two values for each sample: 44100 / 30 = 1470, twice that
        // is 2940.
        var stretch = new float[(int)(Rate * Frame) * 2];
        // A fight that is decided sooner ends the recording, so fights may add stretches of
        // different length.
        for (float time = 0; time < Seconds && fight.Outcome == Outcome.Open; time += Frame)
        {
            fight.Run(Frame);
            audio.Record(stretch);
            heard.AddRange(stretch);
        }
        audio.PlayMusic(null, 0);
        // Taken after the music is stopped and not added to what was heard.
        audio.Record(stretch);
    }
}
