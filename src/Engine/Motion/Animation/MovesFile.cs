/*
 * Builds Moves by gathering the lines of all states first and turning each into a MoveState
 * afterwards, so that a way may lead to a state further down. States, clips and values are
 * referred to by their place in a list instead of by name. The lists of clips and values fill
 * while states and ways are made, each name being added when it is first met.
 */
namespace Engine;

/// <summary>
/// Reads moves from their text: a line for each state, and indented below it where it leads. The clips lie in the folder of the same name.
/// </summary>
sealed class MovesFile(string path, string file)
{
    const float UsualFade = 0.12f;

    readonly List<string> values = [];
    readonly List<(string Name, Clip? Clip)> clips = [];
    readonly List<Element> states = [];

    public Moves Read(string text)
    {
        Element? any = null;
        foreach (var element in TreeFile.Read(file, text))
            if (element.Kind == "any") any = element;
            else states.Add(element);
        if (states.Count == 0) throw new ContentException(file, 1, "moves need at least one state");
        // The order matters: making States and FromAny fills the values and clips, so those two
        // are copied last.
        return new()
        {
            States = [.. states.Select(State)], FromAny = any is null ? [] : Ways(any), Values = [.. values], Clips = [.. clips]
        };
    }

    MoveState State(Element element)
    {
        string clip = element.Kind, source = element.Kind;
        float speed = 1;
        bool? loops = null;
        bool final = false;
        var ways = element;
        foreach (var (name, value, line) in element.Settings)
            switch (name)
            {
                case "clip": source = value; break;
                // Shares the clip under the other state's name and, below, its ways, but not its
                // speed, loop or final.
                case "like": ways = states[StateNumber(value, line)]; clip = source = value; break;
                case "speed": speed = Number(value, line); break;
                case "loop": loops = value == "yes"; break;
                case "final": final = value == "yes"; break;
                default: throw new ContentException(file, line, $"a state has clip, like, speed, loop and final, but no \"{name}\"");
            }
        // The state's own ways stand before the borrowed ones. Only ways written below the other
        // state are borrowed, not those that it borrows itself.
        return new(element.Kind, ClipNumber(clip, source), speed, loops, final, [.. Ways(element), .. ways == element ? [] : Ways(ways)]);
    }

    int ClipNumber(string name, string source)
    {
        // A name that is known keeps the clip it first got, whatever the source says now. "none"
        // takes a place too, with null for its clip.
        int known = clips.FindIndex(c => c.Name == name);
        if (known >= 0) return known;
        clips.Add((name, source == "none" ? null : Resources.Load<Clip>($"{path}/{source}")));
        return clips.Count - 1;
    }

    MoveWay[] Ways(Element from) => [.. from.Children.Select(Way)];

    MoveWay Way(Element element)
    {
        float fade = UsualFade;
        bool atEnd = false;
        var conditions = new List<MoveCondition>();
        foreach (var (name, value, line) in element.Settings)
            if (name == "fade") fade = Number(value, line);
            else if (name == "when") foreach (string condition in value.Split(',')) if (condition == "end") atEnd = true;
            else conditions.Add(Condition(condition, line));
            else throw new ContentException(file, line, $"a way has when and fade, but no \"{name}\"");
        if (!atEnd && conditions.Count == 0) throw new ContentException(file, element.Line, "a way needs a \"when\"");
        return new(StateNumber(element.Kind, element.Line), fade, atEnd, [.. conditions]);
    }

    /// <summary>"run", "!run" or "pose=2".</summary>
    MoveCondition Condition(string text, int line)
    {
        // "run" wants 1, the number that SetBool stores for true and SetTrigger for a trigger.
        // "!pose=2" gives the name pose, the wanted number 2 and Differs.
        string name = text.TrimStart('!');
        int wanted = 1;
        if (name.IndexOf('=') is > 0 and var sign) (name, wanted) = (name[..sign], (int)Number(name[(sign + 1)..], line));
        if (!values.Contains(name)) values.Add(name);
        return new(values.IndexOf(name), wanted, text[0] == '!');
    }

    /// <summary>
    /// The place among these lines is also the place in Moves.States, because "any" is kept out of
    /// the list. Of two states with one name, the first is found.
    /// </summary>
    int StateNumber(string name, int line) => states.FindIndex(s => s.Kind == name) is >= 0 and var number ? number
        : throw new ContentException(file, line, $"there is no state \"{name}\"");

    float Number(string value, int line) => TreeFile.Value<float>(file, line, value);
}
