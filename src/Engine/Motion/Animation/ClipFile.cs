/*
 * Turns the text of a clip into a Clip in two stages. Read takes the lines in order and gathers
 * keys for each part, along with lags, calls and switches. Make then adds the mirrored half, joins
 * poses taken from other clips and gives the Clip a function that works out its poses only when
 * they are wanted. The line for the clip has to come before its poses, since their times are
 * checked against its length and its stance decides where other clips are looked up.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads a clip from its text: a line for the clip itself, then a line for each pose, led by its time.</summary>
sealed class ClipFile
{
    readonly string path, file;
    /// <summary>
    /// Keys and Values come in the same order, on which Make relies to number the parts.
    /// </summary>
    readonly SortedDictionary<string, PartKeys> parts = new(StringComparer.Ordinal);
    readonly Dictionary<string, float> lags = [];
    readonly List<ClipEvent> events = [];
    readonly List<ClipSwitch> switches = [];
    readonly HashSet<float> joints = []; // the times of poses that were taken over from other clips
    readonly string? stance;
    string folder;
    float length;
    bool loops, mirrored;

    ClipFile(string path, string file, string? stance)
    {
        this.path = path;
        this.file = file;
        this.stance = stance;
        // A path without a slash gives -1, which Max turns into an empty folder.
        folder = path[..Math.Max(path.LastIndexOf('/'), 0)];
    }

    /// <param name="stance">The folder of the figure that plays it, whose poses go before those of the clip's own.</param>
    public static Clip Read(string path, string file, string text, string? stance = null)
    {
        var reader = new ClipFile(path, file, stance);
        foreach (var element in TreeFile.Read(file, text)) reader.Take(element);
        if (reader.length <= 0) throw new ContentException(file, 1, "a clip begins with a line such as \"clip seconds=0.8 loop\"");
        // The text is held on to, so that Clip.ReadFor can read it all again, with a new reader
        // and another stance.
        return reader.Make(wearer => Read(path, file, text, wearer));
    }

    void Take(Element element)
    {
        if (element.Children.Count > 0) throw Fault(element.Children[0].Line, "nothing in a clip is indented, but for lines that go on");
        if (element.Kind == "clip")
            foreach (var (name, value, line) in element.Settings)
                switch (name)
                {
                    case "seconds": length = Number(value, line); break;
                    case "loop": loops = Flag(value, line); break;
                    // A mirrored clip also loops, unless a loop setting further on in the line
                    // says otherwise.
                    case "mirrored": mirrored = loops = Flag(value, line); break;
                    // Only the last folder is exchanged: "clips/hero" with the stance "guard"
                    // becomes "clips/guard".
                    case "stance": folder = $"{folder[..(folder.LastIndexOf('/') + 1)]}{value}"; break;
                    default: throw Fault(line, $"a clip has seconds, loop, mirrored and stance, but no \"{name}\"");
                }
        else if (element.Kind == "lag") foreach (var (name, value, line) in element.Settings) foreach (string part in Sides(name))
            lags[part] = Number(value, line);
        else TakePose(element, Number(element.Kind, element.Line));
    }

    void TakePose(Element element, float time)
    {
        // In a mirrored clip the half itself is shut out, because the mirrored pose of time 0
        // lands there: of 0.8 seconds, 0.4 is refused.
        if (time < 0 || time > length || mirrored && time >= length / 2)
            throw Fault(element.Line,
                mirrored ? "the poses of a mirrored clip lie in its first half" : $"{time} lies outside the clip's {length} seconds");
        Easing? ease = null;
        foreach (var (name, value, line) in element.Settings)
            switch (name)
            {
                // Holds for the settings after it on the line; parts named before it are keyed
                // without an easing.
                case "ease": ease = TreeFile.Value<Easing>(file, line, value); break;
                case "pose" or "mirror": Repeat(value, name == "mirror", time, ease, line); break;
                // A mirrored clip calls twice: of 0.8 seconds, a call at 0.1 comes again at 0.5.
                case "call": events.Add(new(time, value)); if (mirrored) events.Add(new(time + length / 2, value)); break;
                case "show" or "hide": switches.Add(new(time, value, name == "show")); break;
                default: TakePart(name, value, time, ease, line); break;
            }
    }

    void TakePart(string name, string value, float time, Easing? ease, int line)
    {
        var channel = Channel.Turn;
        int dot = name.LastIndexOf('.');
        // What follows the last dot names the channel, and without a dot it is a turn. A dot in
        // front stays in the name, which then fails the check for a capital.
        if (dot > 0)
        {
            channel = TreeFile.Value<Channel>(file, line, name[(dot + 1)..]);
            name = name[..dot];
        }
        if (!char.IsUpper(name[0])) throw Fault(line, $"a pose knows pose, mirror, ease, call, show and hide, but no \"{name}\"");
        var to = Vector(value, channel, line);
        // "Arm*" gives ArmR the value as written and ArmL its mirror image. A plain "ArmL" equals
        // the name and so is taken as written.
        foreach (string part in Sides(name)) Key(part, channel, time, part != name && part[^1] == 'L' ? Mirror(channel, to) : to, ease);
    }

    /// <summary>Takes over a pose written at another time, or the first one of another clip of the folder.</summary>
    void Repeat(string from, bool mirror, float time, Easing? ease, int line)
    {
        var pose = new Dictionary<(string Part, Channel Channel), Vector3>();
        bool isOwn = float.TryParse(from, CultureInfo.InvariantCulture, out float at);
        if (isOwn)
        {
            // Parts hold only what was read so far, so a pose can repeat just what stands above
            // it.
            foreach (var (part, keys) in parts) keys.PoseAt(at, part, pose);
            if (pose.Count == 0) throw Fault(line, $"there is no pose at {from} above");
        }
        else
        {
            // The figure's stance goes first, but only if it has a clip of that name; otherwise
            // the clip's own folder serves.
            string other = $"{(stance is not null && Resources.Exists<Clip>($"{stance}/{from}") ? stance : folder)}/{from}";
            pose = other == path ? throw Fault(line, "a clip can't begin with itself") : Resources.Load<Clip>(other)?.Opening
                ?? throw Fault(line, $"there is no usable clip \"{other}\"");
        }
        if (!isOwn) joints.Add(time);
        // Mirroring swaps both the side and the value, so what ArmR did goes to ArmL.
        foreach (var ((part, channel), value) in pose)
            Key(mirror ? OtherSide(part) : part, channel, time, mirror ? Mirror(channel, value) : value, ease);
    }

    void Key(string part, Channel channel, float time, Vector3 value, Easing? ease)
    {
        if (!parts.TryGetValue(part, out var keys)) parts[part] = keys = new();
        keys.Set(channel, time, value, ease);
    }

    Clip Make(Func<string, Clip> readFor)
    {
        // Comes first, so that the names, the joints and the opening below take in the parts that
        // only the mirrored half brings.
        if (mirrored) AddMirroredHalf();
        foreach (float time in joints) foreach (var keys in parts.Values) keys.Join(time);
        string[] names = [.. parts.Keys];
        var opening = new Dictionary<(string Part, Channel Channel), Vector3>();
        foreach (var (part, keys) in parts) keys.PoseAt(0, part, opening);
        var moving = parts.Values.ToArray();
        bool[] shifts = Array.ConvertAll(moving, static keys => keys.Shifts);
        return new(path[(path.LastIndexOf('/') + 1)..], length, loops, names, shifts, () =>
        {
            var joined = Array.ConvertAll(moving, keys => keys.Joined(loops ? length : 0));
            return (part, time) =>
            {
                // A lagging part shows what it would have done earlier. With a lag of 0.1 in a
                // loop of 0.8 seconds, time 0.05 becomes -0.05 and wraps to 0.75; without a loop
                // the part waits in its pose at 0.
                time -= lags.GetValueOrDefault(names[part]);
                return joined[part].At(time < 0 ? loops ? time + length : 0 : time);
            };
        })
        {
            // Mirrored calls were added out of turn, so sorting is needed; OrderBy leaves those of
            // equal time in the order they were added.
            Events = [.. events.OrderBy(e => e.Time)], Switches = [.. switches.OrderBy(s => s.Time)], Opening = opening,
            Stance = stance ?? folder, ReadFor = readFor,
        };
    }

    void AddMirroredHalf()
    {
        // Walks over copies, since Key adds parts and keys on the way.
        foreach (var (part, keys) in parts.ToArray())
            foreach (var (channel, time, value, ease) in keys.All().ToArray())
                if (time < length / 2) Key(OtherSide(part), channel, time + length / 2, Mirror(channel, value), ease);
    }

    /// <summary>"ArmL" for "ArmR" and the other way round; parts of the middle are their own other side.</summary>
    static string OtherSide(string part) => part[^1] switch { 'L' => $"{part[..^1]}R", 'R' => $"{part[..^1]}L", _ => part };

    static string[] Sides(string name) => name[^1] == '*' ? [$"{name[..^1]}R", $"{name[..^1]}L"] : [name];

    /// <summary>
    /// Left and right lie along X, so a move changes its sign there, while a turn keeps X and
    /// reverses the others: (10, 20, 30) becomes (10, -20, -30).
    /// </summary>
    static Vector3 Mirror(Channel channel, Vector3 value) => channel switch
    {
        Channel.Turn => new(value.X, -value.Y, -value.Z),
        Channel.Move => new(-value.X, value.Y, value.Z),
        _ => value,
    };

    Vector3 Vector(string value, Channel channel, int line)
    {
        // A lone number turns about X: "30" becomes (30, 0, 0).
        if (channel == Channel.Turn && !value.Contains(',')) return new(Number(value, line), 0, 0);
        return TreeFile.Value<Vector3>(file, line, value);
    }

    bool Flag(string value, int line) => TreeFile.Value<bool>(file, line, value);
    float Number(string value, int line) => TreeFile.Value<float>(file, line, value);

    ContentException Fault(int line, string message) => new(file, line, message);
}
