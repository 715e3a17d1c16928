/*
 * Turns the words after ./look into the settings that Studio and the sheets work by. Read puts the
 * arguments into a queue and hands it to Take until it is empty; a call of Take removes one option
 * with its value and overwrites the default. A word that is no option joins Names, and a later
 * option replaces an earlier one of its kind.
 */
namespace Game.Tests;

/// <summary>What was asked of ./look.</summary>
public sealed class LookOptions
{
    public List<string> Names { get; } = [];
    public (int Width, int Height) Size { get; private set; } = (1280, 720);
    public float? Seconds { get; private set; }
    public float Lift { get; private set; } = 0.05f;
    public Account Account { get; private set; } = Account.Tester;
    public Key[] Keys { get; private set; } = [];
    public bool Apart { get; private set; }
    public bool Sparing { get; private set; }

    /// <summary>Null when an option isn't understood.</summary>
    public static LookOptions? Read(string[] arguments)
    {
        var options = new LookOptions();
        try
        {
            // A turn takes at least one word, so the loop ends. When a value is missing, as after
            // a last --lift, Dequeue throws InvalidOperationException and Read gives null.
            for (var rest = new Queue<string>(arguments); rest.Count > 0;) options.Take(rest);
        }
        catch (Exception fault) when (fault is FormatException or ArgumentException or InvalidOperationException) { return null; }
        return options;
    }

    void Take(Queue<string> rest)
    {
        switch (rest.Dequeue())
        {
            case "--size":
                // 1280x720 splits into two parts; 1280 alone or 1x2x3 doesn't fit the pattern and
                // throws.
                Size = rest.Dequeue().Split('x') is [var wide, var high] ? (int.Parse(wide), int.Parse(high)) : throw new FormatException();
                break;
            case "--seconds":
                Seconds = float.Parse(rest.Dequeue());
                break;
            case "--lift":
                Lift = float.Parse(rest.Dequeue());
                break;
            case "--new":
                Account = Account.New;
                break;
            case "--apart":
                Apart = true;
                break;
            case "--sparing":
                Sparing = true;
                break;
            case "--keys":
                Keys = Array.ConvertAll(rest.Dequeue().Split(','), Enum.Parse<Key>);
                break;
            // Takes whatever no case above knows: --sizes throws, and parts/ is kept as parts.
            case var name:
                Names.Add(name.StartsWith('-') ? throw new FormatException() : name.TrimEnd('/'));
                break;
        }
    }
}
