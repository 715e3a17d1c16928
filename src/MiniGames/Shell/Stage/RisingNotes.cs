namespace Shell;

/// <summary>Lets the steps of a chain ring higher and higher, on five notes to the octave that sound well in any order.</summary>
public static class RisingNotes
{
    static readonly int[] octave = [0, 2, 4, 7, 9]; // semitones

    /// <summary>The pitch of a step, which <see cref="AudioManager.Play"/> takes.</summary>
    /// <param name="step">The first is 1.</param>
    /// <param name="notes">The last of them serves all later steps.</param>
    public static float PitchOf(int step, int notes = 8)
    {
        int note = Math.Min(step, notes) - 1;
        return MathF.Pow(2, note / octave.Length + octave[note % octave.Length] / 12f);
    }
}
