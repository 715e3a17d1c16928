namespace ShootMerge;

/// <summary>
/// Aims and shoots: the column below the pointer is lit, resting there shows where the block would land, and letting go shoots.
/// While a prop is in hand, it chooses blocks instead.
/// </summary>
public sealed class GameClickItem : Component, IPressable, IHoverable
{
    const float PreviewAfter = 0.3f, Impatient = 0.3f;

    public GameBoard board = null!;
    public Node beam = null!;
    public BlockItem preview = null!;

    Pointer? pointer;
    bool isClick, isOver;
    float timer;

    /// <summary>The shot to come. While a chain runs the last one waits, and whoever just hammers on the board waits in vain.</summary>
    int? shot;
    double lastRelease;

    public void OnEnter(Pointer at)
    {
        pointer = at;
        isOver = true;
    }

    public void OnLeave(Pointer at) => isOver = false;

    /// <summary>The first shot of a game needs no touch of its own before it.</summary>
    public void OnPress(Pointer at)
    {
        board.OnClickTapToPlay();
        pointer = at;
        isClick = true;
    }

    public void OnRelease(Pointer at)
    {
        isClick = false;
        if (board.Prop.Node.Active) ChooseAt(at.Position);
        else if (GetIndex(at) is { } column && (board.CanMove || Time.Now > lastRelease + Impatient)) shot = column;
        lastRelease = Time.Now;
    }

    protected override void OnFrame()
    {
        bool isPlayed = !board.IsPause && !board.Map.IsOver;
        if (!isPlayed) shot = null; // nobody expects one to fly when a dialog closes
        if (board.CanMove && shot is { } column)
        {
            shot = null;
            board.Shoot(column);
        }
        Refresh(isPlayed && (isClick || isOver) ? GetIndex(pointer!) : null);
    }

    void ChooseAt(Vector2 point)
    {
        if (board.game.Items.FirstOrDefault(item => item.Node.Rect!.OnScreen.Contains(point)) is { } touched) board.Prop.Use(touched);
    }

    int? GetIndex(Pointer at)
    {
        float fromMiddle = Node.Rect!.FromScreen(at.Position).X / GameManager.Offset;
        int column = (int)MathF.Floor(fromMiddle + BoardRules.Columns / 2f);
        return column is >= 0 and < BoardRules.Columns ? column : null;
    }

    void Refresh(int? aimed)
    {
        var rules = board.game.Rules;
        timer = aimed is null ? 0 : timer + Time.Delta;
        int? lit = board.Tutorial.Column ?? aimed;
        int? cell = timer > PreviewAfter && board.CanMove ? rules.GetTarGrid(aimed!.Value) : null;
        beam.Active = lit is not null;
        preview.Node.Active = cell is not null;
        if (lit is { } column) beam.Position = beam.Position with { X = GameManager.PlaceOf(column).X };
        if (cell is null) return;
        preview.Node.Position = board.game.Node.Position + GameManager.PlaceOf(cell.Value);
        if (preview.Number != rules.Map.SpawnItem.Number) preview.Init(rules.Map.SpawnItem.Number);
    }
}
