namespace Engine;

/// <summary>
/// A sound or a piece of music, described by a recipe (*.sound, *.music) and made from it when it is first played.
/// </summary>
public sealed class Sound
{
    const double KeptSeconds = 10; // longer ones are made again when they return, which costs less than keeping them
    readonly Recipe recipe;
    readonly Lock gate = new();
    readonly WeakReference<short[]> made = new(null!);
    short[]? kept;
    Task? making;

    static Sound()
    {
        Resources.DefineKind<Sound>(".sound", static file => new(file.Path, new SoundRecipe(file)));
        Resources.DefineKind<Sound>(".music", static file => new(file.Path, new MusicRecipe(file)));
    }

    internal Sound(string path, Recipe recipe)
    {
        Path = path;
        this.recipe = recipe;
    }

    /// <summary>Where it lies under content/.</summary>
    public string Path { get; }

    /// <summary>How long it lasts in seconds; for music that loops, one round.</summary>
    public double Seconds => recipe.Seconds;

    /// <summary>Whether it is made to repeat without a seam.</summary>
    public bool Loops => recipe.Loops;

    internal float Vary => recipe.Vary;

    /// <summary>Its samples, left and right in turn; makes them at once if need be, which takes up to a second for music.</summary>
    public short[] MakeSamples()
    {
        if (made.TryGetTarget(out var samples)) return samples;
        samples = recipe.Make();
        if (Seconds <= KeptSeconds) kept = samples;
        made.SetTarget(samples);
        return samples;
    }

    /// <summary>Its samples if they are there; otherwise they begin to be made.</summary>
    internal short[]? TryGetSamples()
    {
        if (made.TryGetTarget(out var samples)) return samples;
        lock (gate)
            if (making is null or { IsCompleted: true }) making = Task.Run(Make);
        return null;
    }

    void Make()
    {
        try { MakeSamples(); }
        catch (Exception fault)
        {
            Log.Exception($"[Audio] {Path} can't be made", fault);
            made.SetTarget(kept = []); // silence, rather than trying again for ever
        }
    }

    public override string ToString() => Path;
}
