namespace Engine;

/// <summary>How a note is reached or held beside plainly.</summary>
[Flags] enum Ornament { None = 0, Slide = 1, SweepUp = 2, SweepDown = 4, Roll = 8, Accent = 16 }

/// <summary>A note in a score: place and length in beats, and its steps in semitones above the key, none for a drum.</summary>
readonly record struct ScoreNote(double Beat, double Beats, int[] Steps, Ornament Ornament, bool OnBar);

/// <summary>
/// A part in numbered notation. Each word is a beat, and notes written together share it: "1 35 6 -".
/// 1 to 7 are the notes of the key, 0 a rest, - holds on, x strikes a drum, ' and , after a note put it an octave up or
/// down, (135) sounds together. ~5 slides into a note, /5 and \5 sweep over the strings into it, 5% rolls it, 5! stresses it.
/// </summary>
sealed class Score
{
    static readonly int[] scale = [0, 2, 4, 5, 7, 9, 11];
    readonly List<ScoreNote> notes = [];
    RecipeLine line = null!;

    public int Beats { get; private set; }
    public IReadOnlyList<ScoreNote> Notes => notes;

    /// <summary>Adds what another line has written for the same player.</summary>
    public void Add(RecipeLine next)
    {
        line = next;
        bool onBar = true;
        string text = line.Text("text") ?? throw line.Mistake($"{line.Kind} has nothing to play");
        line.Finish();
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|")
            {
                onBar = true;
                continue;
            }
            ReadBeat(word, onBar);
            onBar = false;
            Beats++;
        }
    }

    void ReadBeat(string word, bool onBar)
    {
        var parts = new List<(char Kind, int[] Steps, Ornament Ornament)>();
        for (int at = 0; at < word.Length;) parts.Add(ReadNote(word, ref at));
        double share = 1.0 / parts.Count, beat = Beats;
        foreach (var (kind, steps, ornament) in parts)
        {
            if (kind == '-' && notes.Count > 0)
            {
                var last = notes[^1];
                if (Math.Abs(last.Beat + last.Beats - beat) < 1e-6) notes[^1] = last with { Beats = last.Beats + share };
            }
            else if (kind is not ('0' or '-')) notes.Add(new(beat, share, steps, ornament, onBar && beat == Beats));
            beat += share;
        }
    }

    (char, int[], Ornament) ReadNote(string word, ref int at)
    {
        var ornament = Ornament.None;
        for (; at < word.Length && word[at] is '~' or '/' or '\\'; at++)
            ornament |= word[at] switch { '~' => Ornament.Slide, '/' => Ornament.SweepUp, _ => Ornament.SweepDown };
        char kind = at < word.Length ? word[at] : ' ';
        int[] steps = [];
        if (kind is '0' or '-' or 'x') at++;
        else if (kind == '(')
        {
            var chord = new List<int>();
            for (at++; at < word.Length && word[at] != ')';) chord.Add(ReadStep(word, ref at));
            if (at++ >= word.Length) throw line.Mistake($"\"{word}\" lacks a )");
            steps = [.. chord];
        }
        else steps = [ReadStep(word, ref at)];
        for (; at < word.Length && word[at] is '%' or '!'; at++) ornament |= word[at] == '%' ? Ornament.Roll : Ornament.Accent;
        return (kind, steps, ornament);
    }

    int ReadStep(string word, ref int at)
    {
        if (at >= word.Length || word[at] is < '1' or > '7') throw line.Mistake($"\"{word}\" is no beat in numbered notation");
        int step = scale[word[at++] - '1'];
        for (; at < word.Length && word[at] is '\'' or ','; at++) step += word[at] == ',' ? -12 : 12;
        return step;
    }
}
