namespace TGame;

/// <summary>The board on the screen. It hands taps to the rules, shows their steps one by one, and tells whoever listens.</summary>
public sealed class Gird : Component
{
    /// <summary>The seconds of a slide, between two tiles of a new board, of a fall by one row, and of a tile's vanishing.</summary>
    public const float SPEED = 0.1f;
    const float BeginSpeed = 0.05f, FallSpeed = 0.07f, VanishSpeed = 0.2f;

    readonly Dictionary<Slot, Cell> cells = [];
    (Cell Cell, int Value)? waiting;
    IEnumerator<Step>? turn;
    Routine? showing;
    int combo;

    public Template template = null!;

    public event Action? afterBeginGame;
    public event Action<Cell>? afterClick, afterClear;
    public event Action<Step.Merged>? beforeMerge, afterMerge;

    /// <summary>A group has merged: its points, and the tile that has risen.</summary>
    public event Action<int, Cell>? afterSingleMerge;

    /// <summary>The board has come to rest, after so many steps of merging.</summary>
    public event Action<int>? cycleEnd;

    public MergeRules Rules { get; } = new(DropTable.LoadTable(Host.IsInited && Host.Config.IsDeveloper), Random.Shared);

    /// <summary>Whether nothing moves. The last tap in between waits for that.</summary>
    [NotASetting] public bool IsSettled { get; private set; }

    /// <summary>While it is set, it gets the taps in place of the rules.</summary>
    [NotASetting] public Action<Cell>? Picker { get; set; }

    public Cell this[Slot slot] => cells[slot];

    /// <summary>Lays a new board, or that of a record.</summary>
    public void Begin(JObject? record)
    {
        if (record is null) Rules.Begin();
        else Rules.Recover(record);
        Run(LayOut());
    }

    public void ClickMerge(Cell cell)
    {
        if (Rules.Life == 0) return;
        if (!IsSettled)
        {
            waiting = (cell, cell.Value);
            return;
        }
        cell.Bounce();
        if (Picker is { } pick) pick(cell);
        else
        {
            cell.Value++;
            afterClick?.Invoke(cell);
            PlayTurn(Rules.Tap(cell.Slot), 0);
        }
    }

    /// <summary>Something else has come up before a tap that waits.</summary>
    public void ForgetTap() => waiting = null;

    /// <summary>Ends the turn that is under way, unseen: the board is about to go.</summary>
    public void Rush()
    {
        if (turn is null) return;
        showing!.Stop();
        while (NextStep() is not null) { }
        EndTurn();
    }

    /// <summary>Takes all tiles of a number away, after some seconds.</summary>
    public void ClearNumber(int value, float delay) => PlayTurn(Rules.Clear(value), delay);

    public Vector3 LocalPosByIndex(Slot slot) =>
        new(Node.Rect!.Bounds.Min + Node.Rect.Size / MergeRules.Side * new Vector2(slot.Col + 0.5f, slot.Row + 0.5f), 0);

    IEnumerator<Wait> LayOut()
    {
        yield return Wait.Frame;
        foreach (var slot in MergeRules.Slots)
        {
            Make(slot, Rules[slot]).Pop(Vector2.Zero, 0.25f);
            yield return Wait.RealSeconds(BeginSpeed);
        }
        IsSettled = true;
        waiting = null;
        afterBeginGame?.Invoke();
    }

    void PlayTurn(IEnumerable<Step> steps, float delay)
    {
        turn = steps.GetEnumerator();
        combo = 0;
        IsSettled = false;
        showing = Run(ShowTurn(delay));
    }

    IEnumerator<Wait> ShowTurn(float delay)
    {
        yield return Wait.Seconds(delay);
        while (NextStep() is { } step)
            yield return Wait.For(Run(step switch
            {
                Step.Merged merge => AutoMerge(merge),
                Step.Dropped drop => Drop(drop.Falls),
                _ => Vanish(((Step.Cleared)step).Slots),
            }));
        EndTurn();
        ClickWaiting();
    }

    Step? NextStep()
    {
        if (!turn!.MoveNext()) return null;
        if (turn.Current is Step.Merged merged) combo = merged.Combo;
        return turn.Current;
    }

    void EndTurn()
    {
        turn = null;
        IsSettled = true;
        cycleEnd?.Invoke(combo);
    }

    void ClickWaiting()
    {
        if (waiting is not var (tapped, value)) return;
        ForgetTap();
        if (!tapped.IsDestroyed && tapped.Value == value) ClickMerge(tapped); // wherever it has fallen
    }

    IEnumerator<Wait> AutoMerge(Step.Merged step)
    {
        beforeMerge?.Invoke(step);
        foreach (var merging in step.Groups.ConvertAll(group => Run(AnimMerge(group)))) yield return Wait.For(merging);
        afterMerge?.Invoke(step);
        if (step.Combo > 1) yield return Wait.Seconds(SPEED); // so that the eye can follow a chain
    }

    IEnumerator<Wait> AnimMerge(MergeGroup group)
    {
        var target = cells[group.Origin];
        target.Node.SiblingIndex = int.MaxValue;
        foreach (var node in group.Nodes.Skip(1))
        {
            cells.Remove(node.Slot, out var cell);
            cell!.Node.MoveTo(LocalPosByIndex(node.Prev!.Slot), SPEED).Delay(SPEED * (group.Depth - node.Depth)).Then(cell.Node.Destroy);
        }
        yield return Wait.Seconds(SPEED * group.Depth);
        target.Value = group.Value + 1;
        target.Pop(new(1.35f), 0.25f);
        afterSingleMerge?.Invoke(ScoreCalc.BeforeAnimMerge(group), target);
    }

    IEnumerator<Wait> Drop(List<Fall> falls)
    {
        float longest = 0;
        foreach (var (from, to, value) in falls)
        {
            var cell = cells.GetValueOrDefault(from) ?? Make(from, value);
            cells.Remove(from);
            cells[to] = cell;
            cell.Slot = to;
            float seconds = (from.Row - to.Row) * FallSpeed;
            cell.Node.MoveTo(LocalPosByIndex(to), seconds).Ease(Easing.InQuad).Then(() => cell.Pop(new(1.08f, 0.86f), 0.16f));
            longest = Math.Max(longest, seconds);
        }
        yield return Wait.Seconds(longest);
        yield return Wait.Frame;
    }

    IEnumerator<Wait> Vanish(List<Slot> slots)
    {
        foreach (var slot in slots)
        {
            cells.Remove(slot, out var cell);
            afterClear?.Invoke(cell!);
            cell!.Node.ScaleTo(0, VanishSpeed);
            cell.Node.DestroyAfter(VanishSpeed);
        }
        yield return Wait.Seconds(VanishSpeed);
    }

    Cell Make(Slot slot, int value)
    {
        var cell = cells[slot] = template.Build(Node).Get<Cell>()!;
        cell.Slot = slot;
        cell.Value = value;
        cell.Node.Position = LocalPosByIndex(slot);
        return cell;
    }
}
