namespace Engine;

/// <summary>
/// A sound or a piece of music, described by a recipe (*.sound, *.music) and made from it when it is first played.
/// </summary>
public sealed class Sound
{
    readonly Recipe recipe;
    readonly Recording[] takes;

    static Sound()
    {
        Resources.DefineKind<Sound>(".sound", static file => new(file.Path, new SoundRecipe(file)));
        Resources.DefineKind<Sound>(".music", static file => new(file.Path, new MusicRecipe(file)));
    }

    internal Sound(string path, Recipe recipe)
    {
        Path = path;
        this.recipe = recipe;
        takes = [.. Enumerable.Range(0, recipe.Takes).Select(take => new Recording(this, take))];
    }

    /// <summary>Where it lies under content/.</summary>
    public string Path { get; }

    /// <summary>How long it lasts in seconds; for music that loops, one round.</summary>
    public double Seconds => recipe.Seconds;

    /// <summary>Whether it is made to repeat without a seam.</summary>
    public bool Loops => recipe.Loops;

    /// <summary>How often it was played for the recording, each time a little otherwise; a blow has several.</summary>
    public int Takes => takes.Length;

    /// <summary>
    /// How loud it is made, in decibels below full scale as people hear it: its loudest moment, or all of a piece of music.
    /// </summary>
    public float Loudness => recipe.Loudness;

    internal float Vary => recipe.Vary;

    /// <summary>Its samples, left and right in turn; makes them at once if need be, which takes up to a second for music.</summary>
    public short[] MakeSamples(int take = 0) => takes[take].Make();

    /// <summary>Begins to make it and keeps it until it is played.</summary>
    internal void Prepare() => takes[0].TryGet();

    /// <summary>Its samples if they are there; otherwise they begin to be made.</summary>
    internal short[]? TryTakeSamples(int take) => takes[take].TryTake();

    public override string ToString() => Path;

    sealed class Recording(Sound sound, int take)
    {
        const double KeptSeconds = 10; // longer ones are made again when they return, which costs less than keeping them
        readonly Lock gate = new();
        readonly WeakReference<short[]> made = new(null!);
        short[]? kept;
        Task<short[]>? making;

        public short[] Make()
        {
            if (made.TryGetTarget(out var samples)) return samples;
            samples = sound.recipe.Make(take);
            if (sound.Seconds <= KeptSeconds) kept = samples;
            made.SetTarget(samples);
            return samples;
        }

        public short[]? TryTake()
        {
            if (TryGet() is not { } samples) return null;
            making = null; // whoever plays it holds it from now on
            return samples;
        }

        public short[]? TryGet()
        {
            if (made.TryGetTarget(out var samples)) return samples;
            lock (gate)
                if (making is null or { IsCompleted: true }) making = Task.Run(MakeOrKeepSilent);
            return null;
        }

        short[] MakeOrKeepSilent()
        {
            try { return Make(); }
            catch (Exception fault)
            {
                Log.Exception($"[Audio] {sound.Path} can't be made", fault);
                kept = []; // silence, rather than trying again for ever
                made.SetTarget(kept);
                return kept;
            }
        }
    }
}
