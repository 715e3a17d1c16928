namespace TGame;

/// <summary>A place on the board; rows count from the bottom, columns from the left.</summary>
public readonly record struct Slot(int Row, int Col);

/// <summary>A member of a group, with the one that it slides into and how many such slides lead to the origin.</summary>
public sealed record MergeNode(Slot Slot, MergeNode? Prev, int Depth);

/// <summary>Equal neighbours that merge into the first of them.</summary>
public sealed record MergeGroup(int Value, List<MergeNode> Nodes)
{
    public Slot Origin => Nodes[0].Slot;
    public int Depth => Nodes.Max(static node => node.Depth);
}

/// <summary>A tile on its way down; new ones come from rows above the board.</summary>
public readonly record struct Fall(Slot From, Slot To, int Value);

/// <summary>Something that has just happened on the board, for the screen to show.</summary>
public abstract record Step
{
    public sealed record Merged(int Combo, List<MergeGroup> Groups) : Step;
    public sealed record Cleared(List<Slot> Slots) : Step;
    public sealed record Dropped(List<Fall> Falls) : Step;
}

public static class ScoreCalc
{
    public static int BeforeAnimMerge(MergeGroup group) => 10 * group.Value * (group.Nodes.Count - 1);

    /// <summary>What a tile that is left brings at the end.</summary>
    public static int GameOver(int value) => 10 * value;
}

/// <summary>
/// A game of tap-merge. A tap raises a tile by one; three or more equal neighbours merge into the next number, and what falls in may
/// merge again. Each step of merging earns a life, and a tap without any costs one. A turn is played by walking through its steps.
/// </summary>
public sealed class MergeRules(DropTable drops, Random random)
{
    public const int Side = 5, MostLives = 5;
    const int Empty = 0, SmallestGroup = 3, HighestAtFirst = 5;

    readonly int[,] cells = new int[Side, Side];

    /// <summary>Hears the old and the new number of lives, also when they are the same.</summary>
    public event Action<int, int>? LifeChange;

    /// <summary>All places, row by row from the bottom.</summary>
    public static IReadOnlyList<Slot> Slots { get; } =
        [.. Enumerable.Range(0, Side * Side).Select(static i => new Slot(i / Side, i % Side))];

    public int this[Slot slot] { get => cells[slot.Row, slot.Col]; private set => cells[slot.Row, slot.Col] = value; }

    public int Life
    {
        get;
        set
        {
            int old = field;
            field = Math.Clamp(value, 0, MostLives);
            LifeChange?.Invoke(old, field);
        }
    } = MostLives;

    public int Score { get; set; }

    /// <summary>The highest number that a merge has made in this game; it chooses what falls in.</summary>
    public int currentMaxMergeNum { get; set; }

    /// <summary>Numbers that fall in before any are drawn.</summary>
    public Queue<int> dropQueue { get; } = [];

    /// <summary>Lays a new board, on which no neighbours are equal.</summary>
    public void Begin()
    {
        foreach (var slot in Slots)
            do this[slot] = AnyAtFirst();
            while (IsSame(slot with { Col = slot.Col - 1 }, this[slot]) || IsSame(slot with { Row = slot.Row - 1 }, this[slot]));
    }

    /// <summary>Lays the board of a record, as far as that can be read.</summary>
    public void Recover(JObject record)
    {
        Life = record["life"].OptInt(MostLives);
        Score = record["score"].OptInt(0);
        var rows = record["cells"].OptArray();
        foreach (var slot in Slots)
            this[slot] = rows.ElementAtOrDefault(slot.Row)?.GetArray()?.ElementAtOrDefault(slot.Col) is { } kept
                ? Math.Max(kept.OptInt(1), 1)
                : AnyAtFirst();
    }

    public JObject ToRecord() => new()
    {
        ["cells"] = new JArray(Slots.Chunk(Side).Select(row => new JArray(row.Select(slot => (JToken)this[slot])))),
        ["life"] = Life, ["score"] = Score,
    };

    public IEnumerable<Step> Tap(Slot slot)
    {
        this[slot]++;
        if (FindMergeForCell(slot, []) is not { } group)
        {
            Life--;
            yield break;
        }
        yield return Merge(1, [group]);
        foreach (var step in Settle(1)) yield return step;
    }

    /// <summary>Takes all tiles of a number off the board, which costs no life.</summary>
    public IEnumerable<Step> Clear(int value)
    {
        List<Slot> cleared = [.. Slots.Where(slot => this[slot] == value)];
        foreach (var slot in cleared) this[slot] = Empty;
        yield return new Step.Cleared(cleared);
        foreach (var step in Settle(0)) yield return step;
    }

    IEnumerable<Step> Settle(int combo)
    {
        yield return Drop();
        while (FindAllMerge() is { Count: > 0 } groups)
        {
            yield return Merge(++combo, groups);
            yield return Drop();
        }
    }

    Step Merge(int combo, List<MergeGroup> groups)
    {
        foreach (var group in groups)
        {
            foreach (var node in group.Nodes) this[node.Slot] = Empty;
            this[group.Origin] = group.Value + 1;
            currentMaxMergeNum = Math.Max(currentMaxMergeNum, group.Value + 1);
            Score += ScoreCalc.BeforeAnimMerge(group);
        }
        Life++;
        return new Step.Merged(combo, groups);
    }

    Step Drop()
    {
        List<Fall> falls = [];
        for (int col = 0; col < Side; col++)
            for (int from = 0, to = 0; to < Side; from++)
            {
                int value = from < Side ? cells[from, col] : GetDropValue();
                if (value == Empty) continue;
                if (from != to) falls.Add(new(new(from, col), new(to, col), value));
                cells[to++, col] = value;
            }
        return new Step.Dropped(falls);
    }

    int GetDropValue() => dropQueue.TryDequeue(out int queued) ? queued : drops.Draw(currentMaxMergeNum, random);

    List<MergeGroup> FindAllMerge()
    {
        HashSet<Slot> seen = [];
        return [.. Slots.Select(slot => seen.Contains(slot) ? null : FindMergeForCell(slot, seen)).OfType<MergeGroup>()];
    }

    // Depth first, so that the tiles slide one after the other like a snake.
    MergeGroup? FindMergeForCell(Slot origin, HashSet<Slot> seen)
    {
        var group = new MergeGroup(this[origin], []);
        FindMergeRec(origin, null);
        return group.Nodes.Count >= SmallestGroup ? group : null;

        void FindMergeRec(Slot slot, MergeNode? prev)
        {
            if (!IsSame(slot, group.Value) || !seen.Add(slot)) return;
            var node = new MergeNode(slot, prev, prev?.Depth + 1 ?? 0);
            group.Nodes.Add(node);
            var (row, col) = slot;
            foreach (Slot next in (Slot[])[new(row - 1, col), new(row, col - 1), new(row, col + 1), new(row + 1, col)])
                FindMergeRec(next, node);
        }
    }

    bool IsSame(Slot slot, int value) => slot is { Row: >= 0 and < Side, Col: >= 0 and < Side } && this[slot] == value;

    int AnyAtFirst() => random.Next(1, HighestAtFirst + 1);
}
