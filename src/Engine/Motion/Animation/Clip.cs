using System.Numerics;

namespace Engine;

/// <summary>How far a part departs from its rest: moved by, turned by and grown by this.</summary>
public readonly record struct BonePose(Vector3 Position, Quaternion Turn, Vector3 Size)
{
    /// <summary>No departure at all.</summary>
    public static readonly BonePose Rest = new(Vector3.Zero, Quaternion.Identity, Vector3.One);
}

/// <summary>Calls an operation when a clip comes to a time.</summary>
public readonly record struct ClipEvent(float Time, string Call);

readonly record struct ClipSwitch(float Time, string Part, bool On);

/// <summary>
/// A movement of named parts, read from a *.clip file (see content/clips/README.md). It says how the parts depart from
/// their rest, so that figures of any build can share it.
/// </summary>
public sealed class Clip
{
    static readonly List<Clip> ready = []; // those that have their frames

    readonly bool[] shifts;
    readonly Func<Func<int, float, BonePose>> poses;
    ClipFrames? frames; // a figure has many clips and plays few
    bool wasPlayed;

    static Clip() => Resources.DefineKind(".clip", static file => Read(file.Path, file.File, file.ReadText()));

    /// <summary>Reads a clip from text; mistakes throw a <see cref="ContentException"/>.</summary>
    public static Clip Read(string path, string file, string text) => ClipFile.Read(path, file, text);

    /// <param name="shifts">For each part whether it does more than turn.</param>
    /// <param name="poses">Gets ready to tell any part's pose at any time; called when the clip is played after a while.</param>
    internal Clip(string name, float length, bool loops, string[] parts, bool[] shifts, Func<Func<int, float, BonePose>> poses)
    {
        Name = name;
        Length = length;
        Loops = loops;
        Parts = parts;
        this.shifts = shifts;
        this.poses = poses;
    }

    /// <summary>The name of its file.</summary>
    public string Name { get; }

    /// <summary>Its length in seconds.</summary>
    public float Length { get; }

    /// <summary>Whether it starts over at its end.</summary>
    public bool Loops { get; }

    /// <summary>The names of the nodes that it moves.</summary>
    public IReadOnlyList<string> Parts { get; }

    /// <summary>What it calls, in order of time.</summary>
    public IReadOnlyList<ClipEvent> Events { get; internal init; } = [];

    internal ClipSwitch[] Switches { get; init; } = [];

    /// <summary>The folder whose stance it begins and ends with.</summary>
    internal string Stance { get; init; } = "";

    /// <summary>Reads it once more, to begin and end with another folder's stance.</summary>
    internal Func<string, Clip>? ReadFor { get; init; }

    /// <summary>Its first pose as written, for other clips that begin or end with it.</summary>
    internal Dictionary<(string Part, Channel Channel), Vector3> Opening { get; init; } = [];

    /// <summary>How its parts stand at a time.</summary>
    internal ClipFrames.Moment At(float time)
    {
        var all = frames ?? Prepare();
        wasPlayed = true;
        return all.At(time / Length);
    }

    /// <summary>Lets go of the frames of all that weren't played since the last time: ten minutes of play take some megabytes.</summary>
    public static void Forget()
    {
        lock (ready) ready.RemoveAll(static clip => clip.RestsUnplayed());
    }

    // Lets go of its frames unless it was played, and says whether it has.
    bool RestsUnplayed()
    {
        if (!wasPlayed) frames = null;
        wasPlayed = false;
        return frames is null;
    }

    ClipFrames Prepare()
    {
        var made = new ClipFrames(Length, shifts, poses());
        lock (ready)
        {
            if (frames is null) ready.Add(this);
            return frames = made;
        }
    }
}
