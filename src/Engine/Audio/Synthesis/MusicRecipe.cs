/*
 * Reads a recipe of music into players, sections and their order, and later renders that plan into
 * samples. The constructor takes the lines from top to bottom, so a player must stand above the
 * sections that use it, and a section above the order that names it. Make then walks the order and
 * lets Play turn each score's beats and steps into seconds and hertz. Play hands the notes to
 * Strike, and to Sweep for a run before them, and both sound them through a Layer into one shared
 * track.
 */
namespace Engine;

/// <summary>
/// A piece of music: "music tempo=66 key=D4", a line for each player (guzheng Lead pan=-0.2), sections with the parts of
/// those who take part (Lead "1 35 6 -", see <see cref="Score"/>), the order in which they are played, and the room.
/// </summary>
sealed class MusicRecipe : Recipe
{
    /// <summary>
    /// Semitones above the key within one octave; Sweep folds other octaves onto these.
    /// </summary>
    static readonly int[] strings = [0, 2, 4, 7, 9]; // what the hand meets when it sweeps over the strings
    readonly Dictionary<string, Layer> players = [];
    readonly Dictionary<string, Section> sections = [];
    readonly List<Section> order = [];
    readonly float key = 261.63f, beat = 60 / 80f, human = 0.01f;

    sealed record Section(List<(Layer Player, Score Score)> Parts, int Beats);

    public MusicRecipe(ResourceFile file)
    {
        Loudness = -23;
        Loops = true;
        foreach (var line in RecipeLine.Read(file))
        {
            if (ReadRoom(line)) continue;
            switch (line.Kind)
            {
                case "music":
                    beat = 60 / line.Number("tempo", 80, 20, 400);
                    key = line.Glide("key")?.First ?? key;
                    human = line.Number("human", human, 0, 0.2f);
                    Loudness = line.Number("loudness", Loudness, -60, 0);
                    Loops = line.Flag("loop", true);
                    break;
                case "section":
                    sections[line.Name] = ReadSection(line);
                    break;
                case "order":
                    // Sections are looked up here and now, so one that is defined again further
                    // down changes nothing in an order already read. A name may come several
                    // times.
                    foreach (string name in (line.Text("text") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
                        order.Add(sections.GetValueOrDefault(name) ?? throw line.Mistake($"There is no section \"{name}\" above"));
                    break;
                default:
                    players[line.Name] = new(line);
                    break;
            }
            line.Finish();
        }
        if (order.Count == 0) throw new ContentException(file.File, 1, "This music has no line \"order\" with its sections");
        // A round that loops lasts exactly its beats: 16 at tempo 80 make 12 seconds. A piece that
        // ends gets time to die away.
        Seconds = order.Sum(section => section.Beats) * beat + (Loops ? 0 : Tail + 1);
    }

    Section ReadSection(RecipeLine section)
    {
        var scores = new Dictionary<string, Score>();
        foreach (var line in section.Children)
        {
            if (!players.ContainsKey(line.Kind)) throw line.Mistake($"There is no player \"{line.Kind}\" above");
            if (!scores.TryGetValue(line.Kind, out var score)) scores[line.Kind] = score = new();
            score.Add(line);
        }
        if (scores.Count == 0) throw section.Mistake("Nobody plays in this section");
        int beats = scores.Values.Max(score => score.Beats);
        // With 8 beats in the section, a part of 4 is played twice and one of 3 is refused. Zero
        // must be caught first: it can't divide, and Make steps through the section by this
        // number.
        foreach (var (name, score) in scores) // a shorter part is repeated
            if (score.Beats == 0 || beats % score.Beats != 0)
                throw section.Mistake($"{name} plays {score.Beats} beats, which don't fit into the section's {beats}");
        return new([.. scores.Select(part => (players[part.Key], part.Value))], beats);
    }

    public override short[] Make(int take)
    {
        var track = new Stereo(Stereo.Samples(Seconds + (Loops ? Tail + 3 : 0)));
        double start = 0;
        foreach (var section in order)
        {
            foreach (var (player, score) in section.Parts)
                for (int round = 0; round < section.Beats; round += score.Beats) Play(track, player, score, start + round * beat);
            start += section.Beats * beat;
        }
        return Finish(track, asWhole: true);
    }

    void Play(Stereo track, Layer player, Score score, double start)
    {
        // The seed comes from the place in the piece, not from the take, so music that is made
        // again strays in the same way.
        var chance = new Dice((int)(start * 1000) + score.Beats);
        float before = 0;
        foreach (var written in score.Notes)
        {
            // Chance can pull the first note below zero, hence the limit at 0 where notes are
            // struck.
            double at = start + written.Beat * beat + chance.Either() * human;
            float held = (float)(written.Beats * beat), force = 0.82f + 0.07f * chance.Either();
            if (written.OnBar) force += 0.08f;
            if (written.Ornament.HasFlag(Ornament.Accent)) force += 0.3f;
            if (written.Steps.Length == 0) Strike(track, player, written, new(Math.Max(0, at), held, player.OwnPitch, force));
            for (int n = 0; n < written.Steps.Length; n++)
            {
                float pitch = Pitch.Up(key, written.Steps[n]);
                if (n == 0 && (written.Ornament & (Ornament.SweepUp | Ornament.SweepDown)) != 0) Sweep(track, player, written, at, force);
                // The steps of a chord follow each other by 18 milliseconds. A slide starts from
                // the step struck last, also within a chord; 0 means none.
                var note = new Note(Math.Max(0, at + n * 0.018), held, pitch, force, written.Ornament.HasFlag(Ornament.Slide) ? before : 0);
                Strike(track, player, written, note);
                before = pitch;
            }
        }
    }

    /// <summary>Plays a note once, or again and again as long as it lasts.</summary>
    static void Strike(Stereo track, Layer player, in ScoreNote written, in Note note)
    {
        const float stroke = 0.088f;
        // A roll held 0.75 seconds gets 8 strokes of about 0.094 each, their force swelling from
        // 0.53 to about 0.8 of the note's.
        int strokes = written.Ornament.HasFlag(Ornament.Roll) ? Math.Max(1, (int)(note.Held / stroke)) : 1;
        for (int i = 0; i < strokes; i++)
        {
            float swell = strokes == 1 ? 1 : 0.45f + 0.4f * i / strokes + (i % 2 == 0 ? 0.08f : 0);
            player.Play(track,
                note with { Start = note.Start + i * note.Held / strokes, Held = note.Held / strokes, Force = note.Force * swell });
        }
    }

    /// <summary>The quick run over the strings that leads into a note.</summary>
    void Sweep(Stereo track, Layer player, in ScoreNote written, double at, float force)
    {
        // The strings are walked away from the note and backwards in time, so going down here is
        // heard as a run upwards.
        int direction = written.Ornament.HasFlag(Ornament.SweepUp) ? -1 : 1;
        int step = written.Steps[0], passed = 0;
        for (int semitones = step + direction; passed < 8; semitones += direction)
        {
            // The remainder of a negative number is negative, so 12 is added: -3 becomes 9, which
            // is a string.
            if (Array.IndexOf(strings, (semitones % 12 + 12) % 12) < 0) continue;
            passed++;
            double start = at - passed * 0.052;
            if (start >= 0) player.Play(track, new(start, 0.3f, Pitch.Up(key, semitones), force * (0.62f - 0.055f * passed)));
        }
    }
}
