/*
 * Reads a recipe once, in the constructor, into a list of placed notes, and mixes that list into a
 * new track on each call of Make. Room lines and the sound line set values for the whole effect;
 * any other line goes to ReadLayer, which may multiply its notes through Scatter. Make leaves the
 * list as it is, varies copies of the notes by take, and passes the track to the base class's
 * Finish.
 */
namespace Engine;

/// <summary>
/// An effect sound: a line a layer, each an instrument with its settings, for example
/// "noise length=0.3 low=6000>900" or "guzheng notes=A5,C6,E6 step=0.07", then echo and reverb.
/// </summary>
sealed class SoundRecipe : Recipe
{
    readonly List<(Layer Layer, Note Note, Glide? Glide, bool IsTuned)> notes = [];
    readonly double length, round;

    public SoundRecipe(ResourceFile file)
    {
        Loudness = -14;
        double end = 0;
        foreach (var line in RecipeLine.Read(file))
        {
            if (ReadRoom(line)) continue;
            if (line.Kind == "sound")
            {
                Loudness = line.Number("loudness", Loudness, -60, 0);
                Vary = line.Number("vary", 0, 0, 12);
                Loops = line.Flag("loop", false);
                Takes = (int)line.Number("takes", 1, 1, 8);
                // Scatter uses the round as read so far, so this line must stand before any layer
                // with times above 1.
                round = line.Number("round", 0, 0, 60);
                line.Finish();
            }
            else end = Math.Max(end, ReadLayer(line));
        }
        if (notes.Count == 0) throw new ContentException(file.File, 1, "This sound has no layer");
        // Tail depends on echo and reverb, so it is asked only after all lines. With loop,
        // round=4, layers ending at 5 and a tail of 1, the track lasts 6 seconds, Seconds is 4,
        // and Finish folds the last 2 over the beginning.
        length = Math.Max(round, end + Tail);
        Seconds = !Loops ? length : round > 0 ? round : end;
    }

    double ReadLayer(RecipeLine line)
    {
        var layer = new Layer(line);
        double start = line.Number("at", 0, 0, 60), end = 0;
        int times = (int)line.Number("times", 1, 1, 200);
        float step = line.Number("step", 0.1f, 0, 10), held = line.Number("length", layer.Rings ? 0 : 0.25f, 0, 60),
            force = line.Number("force", 1, 0, 2);
        var glide = line.Glide("pitch");
        // Without notes, one empty name keeps the loop running once, at the glide's first pitch or
        // the layer's own.
        string[] pitches = line.Text("notes")?.Split(',') ?? [""];
        line.Finish();
        foreach (string name in pitches)
        {
            float pitch = glide?.First ?? layer.OwnPitch;
            if (name.Length > 0 && !Pitch.TryParse(name, out pitch))
                throw line.Mistake($"\"{name}\" is no note; write C4, F#5 and the like");
            var note = new Note(start, held, pitch, force);
            bool isTuned = name.Length > 0;
            foreach (var placed in times == 1 ? [note] : Scatter(note, times)) notes.Add((layer, placed, isTuned ? null : glide, isTuned));
            // Step is never negative and all notes share one length, so the last note's end is the
            // layer's.
            end = start + layer.LengthOf(held);
            start += step;
        }
        return times == 1 ? end : Math.Max(round, end);
    }

    /// <summary>Lets something be heard so many times in a round, at moments and places of its own.</summary>
    IEnumerable<Note> Scatter(Note note, int times)
    {
        var chance = new Dice(times + (int)note.Pitch);
        // Each note gets its own slot: with round=4, times=4 and Next from 0 to 1, the second
        // falls 1.15 to 1.85 seconds after the start.
        for (int i = 0; i < times; i++)
            yield return note with
            {
                Start = note.Start + round * (i + 0.15f + 0.7f * chance.Next()) / times,
                Force = note.Force * (0.75f + 0.4f * chance.Next()),
                Pitch = Pitch.Up(note.Pitch, chance.Either()),
                Aside = 0.8f * chance.Either(),
            };
    }

    public override short[] Make(int take)
    {
        var track = new Stereo(Stereo.Samples(length));
        // One dice serves all notes in list order, so another order of layers changes every take
        // but 0.
        var hand = new Dice(take);
        foreach (var (layer, note, glide, isTuned) in notes)
        {
            // Noise that begins a moment later is another noise, and a stroke of another force has another color.
            bool isFirst = take == 0;
            double late = isFirst ? 0 : 0.004 * hand.Next();
            float force = isFirst ? 1 : 1 + 0.25f * hand.Either(), tune = isFirst || isTuned ? 0 : 0.5f * hand.Either();
            layer.Play(track,
                note with { Start = note.Start + late, Force = note.Force * force, Pitch = Pitch.Up(note.Pitch, tune) }, glide);
        }
        return Finish(track);
    }
}
