namespace Engine;

/// <summary>A way to sound one note. The table lists every instrument and plain wave that recipes can name.</summary>
abstract class Tone
{
    static readonly Partial[] bell = [new(0.5f, 0.25f, 1), new(1, 1, 0.85f), new(1.19f, 0.5f, 0.6f), new(1.56f, 0.3f, 0.5f),
        new(2, 0.6f, 0.45f), new(2.66f, 0.3f, 0.3f), new(3.01f, 0.25f, 0.25f), new(4.1f, 0.18f, 0.15f)];
    static readonly Partial[] chime = [new(1, 1, 1), new(2.76f, 0.45f, 0.5f), new(5.4f, 0.25f, 0.22f), new(8.93f, 0.12f, 0.1f)];
    static readonly Partial[] gong = // the high ones wake up late, which makes the shimmer after the stroke
    [
        new(0.5f, 0.5f, 0.9f), new(1, 1, 1), new(1.007f, 0.7f, 0.95f), new(1.48f, 0.7f, 0.8f, 0.03f), new(1.93f, 0.8f, 0.7f, 0.05f),
        new(2.41f, 0.8f, 0.6f, 0.08f), new(2.99f, 0.9f, 0.55f, 0.12f), new(3.57f, 0.9f, 0.5f, 0.16f), new(4.22f, 0.8f, 0.45f, 0.2f),
        new(5.13f, 0.8f, 0.4f, 0.24f), new(6.31f, 0.7f, 0.36f, 0.28f), new(7.9f, 0.6f, 0.32f, 0.3f), new(9.7f, 0.45f, 0.28f, 0.3f),
    ];
    static readonly Partial[] cymbal =
        [new(1, 0.6f, 0.7f), new(1.34f, 0.7f, 0.8f), new(1.82f, 0.8f, 1), new(2.37f, 0.8f, 0.9f), new(3.11f, 0.8f, 0.8f),
            new(3.9f, 0.7f, 0.7f), new(4.83f, 0.7f, 0.6f), new(6.07f, 0.6f, 0.5f), new(7.41f, 0.5f, 0.4f), new(9.2f, 0.4f, 0.3f)];
    static readonly Partial[] wood = [new(1, 1, 1), new(2.42f, 0.4f, 0.5f), new(4.1f, 0.2f, 0.3f)];
    static readonly Partial[] skin =
        [new(1, 1, 1), new(1.59f, 0.45f, 0.5f), new(2.14f, 0.3f, 0.35f), new(2.65f, 0.2f, 0.28f), new(3.5f, 0.1f, 0.2f)];

    static readonly Dictionary<string, Tone> table = new()
    {
        ["sine"] = new WaveTone(1) { Gain = 0.45f },
        ["triangle"] = new WaveTone(1, 0, -1 / 9f, 0, 1 / 25f, 0, -1 / 49f, 0, 1 / 81f) { Gain = 0.5f },
        ["saw"] = new WaveTone([.. Enumerable.Range(1, 30).Select(n => 1f / n)]) { Gain = 0.55f },
        ["noise"] = new NoiseTone(),
        ["guzheng"] = new PluckTone { Gain = 0.85f, Ring = 3.2f, Bright = 0.72f, Pick = 0.11f },
        ["pipa"] = new PluckTone { Ring = 1.1f, Bright = 0.9f, Pick = 0.07f },
        ["harp"] = new PluckTone { Gain = 1, Ring = 2.4f, Bright = 0.4f, Pick = 0.3f },
        ["flute"] = new WaveTone(1, 0.55f, 0.42f, 0.16f, 0.14f, 0.05f, 0.06f, 0.02f)
        {
            Gain = 0.42f, Attack = 0.05f, Fade = 0.09f, Vibrato = 0.22f, Scoop = 0.35f, Breath = 0.11f, Sustained = true
        },
        ["fiddle"] = new WaveTone(1, 0.75f, 0.85f, 0.6f, 0.34f, 0.4f, 0.3f, 0.16f, 0.13f, 0.1f, 0.08f, 0.05f, 0.04f, 0.03f)
        {
            Gain = 0.58f, Attack = 0.09f, Fade = 0.12f, Vibrato = 0.3f, Scoop = 0.5f, Breath = 0.03f, Sustained = true
        },
        ["pad"] = new WaveTone(1, 0.4f, 0.28f, 0.12f, 0.08f, 0.05f, 0.03f) { Gain = 0.4f, Attack = 0.7f, Fade = 1.2f, Sustained = true },
        ["bell"] = new StruckTone(bell) { Ring = 3.5f, Pitch = 660 },
        ["chime"] = new StruckTone(chime) { Gain = 0.6f, Ring = 1.4f, Pitch = 1760 },
        ["gong"] = new StruckTone(gong) { Gain = 1.4f, Ring = 6, Pitch = 130, Drop = 0.3f, DropTime = 0.5f, Strike = 0.15f },
        ["cymbal"] = new StruckTone(cymbal) { Gain = 1.3f, Ring = 0.9f, Pitch = 1150, Strike = 0.6f, StrikePitch = 7000 },
        ["woodblock"] = new StruckTone(wood) { Gain = 1.2f, Ring = 0.14f, Pitch = 880, Strike = 0.35f, StrikePitch = 3000 },
        ["drum"] = new StruckTone(skin)
        {
            Gain = 1.5f, Ring = 0.75f, Pitch = 78, Drop = 9, DropTime = 0.05f, Strike = 0.5f, StrikePitch = 900
        },
        ["tabor"] = new StruckTone(skin)
        {
            Gain = 1.4f, Ring = 0.3f, Pitch = 210, Drop = 4, DropTime = 0.03f, Strike = 0.5f, StrikePitch = 2400
        },
    };

    /// <summary>Makes all of them equally loud at volume 1.</summary>
    public float Gain { get; init; } = 1;

    /// <summary>Seconds that it rings by itself after a stroke; 0 when it lasts as long as it is played.</summary>
    public float Ring { get; init; }
    public float Pitch { get; init; } = 440;
    public float Attack { get; init; } = 0.002f;

    /// <summary>Seconds in which it ends; 0 spreads the end over the whole sound.</summary>
    public float Fade { get; init; }

    /// <summary>Semitones by which it trembles.</summary>
    public float Vibrato { get; init; }

    /// <summary>Semitones from below which it reaches its pitch.</summary>
    public float Scoop { get; init; }

    /// <summary>Semitones by which the stroke raises its pitch, and how fast that goes.</summary>
    public float Drop { get; init; }
    public float DropTime { get; init; } = 0.05f;

    /// <summary>Whether it fades only after the written length; others ring by themselves or end within it.</summary>
    public bool Sustained { get; init; }

    /// <summary>Fills a stretch with the note; the pitch is given for each sample, force from 0 to about 1.</summary>
    public abstract void Sound(Span<float> output, ReadOnlySpan<float> pitch, float force, uint seed);

    public static Tone? Find(string name) => table.GetValueOrDefault(name);
    public static IEnumerable<string> Names => table.Keys;
}

/// <summary>Plain noise, to be shaped by filters.</summary>
sealed class NoiseTone : Tone
{
    public override void Sound(Span<float> output, ReadOnlySpan<float> pitch, float force, uint seed)
    {
        var noise = new Dice((int)seed);
        foreach (ref float sample in output) sample = noise.Either() * force;
    }
}
