namespace Engine;

/// <summary>What a sound is made of; made from it as often as needed, on any thread.</summary>
abstract class Recipe
{
    /// <summary>How long it lasts, or one round of it if it loops.</summary>
    public double Seconds { get; protected set; }

    public bool Loops { get; protected init; }

    /// <summary>Semitones by which each playing may differ.</summary>
    public float Vary { get; protected init; }

    /// <summary>How many times it is played for the recording.</summary>
    public int Takes { get; protected init; } = 1;

    /// <summary>In decibels below full scale, as people hear it.</summary>
    public float Loudness { get; protected init; }

    /// <summary>Makes the sound: left and right samples in turn. Each take differs from the first as a hand differs from itself.</summary>
    public abstract short[] Make(int take);

    protected (float Seconds, float Strength) Echo { get; private set; }
    protected (float Size, float Strength) Reverb { get; private set; }

    /// <summary>Takes lines that concern the whole track; false for others.</summary>
    protected bool ReadRoom(RecipeLine line)
    {
        if (line.Kind == "echo") Echo = (line.Number("seconds", 0.2f, 0.01f, 5), line.Number("strength", 0.3f, 0, 0.95f));
        else if (line.Kind == "reverb") Reverb = (line.Number("size", 0.5f, 0, 1), line.Number("strength", 0.25f, 0, 2));
        else return false;
        line.Finish();
        return true;
    }

    /// <summary>How long the room goes on sounding after the last note.</summary>
    protected double Tail => Math.Max(Echo.Strength > 0 ? Echo.Seconds * Math.Min(12, Math.Log(0.03) / Math.Log(Echo.Strength)) : 0,
        Reverb.Strength > 0 ? Room.Ring(Reverb.Size) : 0);

    protected short[] Finish(Stereo track, bool asWhole = false)
    {
        if (Echo.Strength > 0) Room.Echo(track, Echo.Seconds, Echo.Strength);
        if (Reverb.Strength > 0) Room.Reverb(track, Reverb.Size, Reverb.Strength);
        if (Loops) track.Fold(Stereo.Samples(Seconds));
        else
        {
            track.CutSilence();
            FadeOut(track);
        }
        return Mastering.Finish(track, Loudness, asWhole);
    }

    static void FadeOut(Stereo track)
    {
        int fade = Math.Min(track.Length, Stereo.Rate / 20);
        for (int i = 0; i < fade; i++)
        {
            track.Left[track.Length - 1 - i] *= (float)i / fade;
            track.Right[track.Length - 1 - i] *= (float)i / fade;
        }
    }
}
