namespace Engine;

/// <summary>
/// What a kind of figure can do: its states with their clips, and the ways from one to the next.
/// Read from a *.moves file (see content/clips/README.md).
/// </summary>
public sealed class Moves
{
    readonly Dictionary<Clip, Clip> fitted = [];

    static Moves() => Resources.DefineKind(".moves", static file => Read(file.Path, file.File, file.ReadText()));

    /// <summary>Reads moves from text; mistakes throw a <see cref="ContentException"/>.</summary>
    public static Moves Read(string path, string file, string text) => new MovesFile(path, file).Read(text);

    /// <summary>The states; a figure begins in the first.</summary>
    internal MoveState[] States { get; init; } = [];

    /// <summary>The ways that lead on from every state.</summary>
    internal MoveWay[] FromAny { get; init; } = [];

    /// <summary>The names of the values that decide which way is taken.</summary>
    internal string[] Values { get; init; } = [];

    /// <summary>The clips under the names by which figures can have others in their place.</summary>
    internal (string Name, Clip? Clip)[] Clips { get; init; } = [];

    /// <summary>The folder of the stance that shared clips begin and end with; "" for the clips' own.</summary>
    internal string Stance { get; init; } = "";

    /// <summary>A clip as this kind of figure plays it: out of its own stance and back.</summary>
    internal Clip Fit(Clip clip)
    {
        if (Stance == "" || clip.Stance == Stance || clip.ReadFor is null) return clip;
        lock (fitted)
        {
            if (!fitted.TryGetValue(clip, out var own)) fitted[clip] = own = clip.ReadFor(Stance);
            return own;
        }
    }

    /// <summary>Moves that are a single clip.</summary>
    internal static Moves Of(Clip clip) => new() { States = [new(clip.Name, 0, 1, null, false, [])], Clips = [(clip.Name, clip)] };
}

/// <param name="Clip">The place of its clip in <see cref="Moves.Clips"/>.</param>
/// <param name="Loops">Whether it starts over, if it doesn't do as its clip says.</param>
/// <param name="Final">Whether nothing but a call leads out of it.</param>
sealed record MoveState(string Name, int Clip, float Speed, bool? Loops, bool Final, MoveWay[] Ways);

/// <param name="To">The state it leads to.</param>
/// <param name="Fade">The seconds in which one movement passes into the other.</param>
/// <param name="AtEnd">Whether it waits for the end of the clip.</param>
sealed record MoveWay(int To, float Fade, bool AtEnd, MoveCondition[] Conditions);

readonly record struct MoveCondition(int Value, int Wanted, bool Differs);
