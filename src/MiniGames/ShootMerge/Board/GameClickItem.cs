namespace ShootMerge;

/// <summary>
/// Aims and shoots: the column below the pointer is lit, resting there shows where the block would land, and letting go shoots, unless
/// a chain still runs. While a prop is in hand, it chooses blocks instead.
/// </summary>
public sealed class GameClickItem : Component, IPressable, IHoverable
{
    const float PreviewAfter = 0.3f;

    public GameBoard board = null!;
    public Node beam = null!;
    public BlockItem preview = null!;

    Pointer? pointer;
    bool isClick, isOver;
    float timer;

    public void OnEnter(Pointer at)
    {
        pointer = at;
        isOver = true;
    }

    public void OnLeave(Pointer at) => isOver = false;

    /// <summary>A press that lifts the veil does nothing else, but on an empty board: the first shot needs no touch before it.</summary>
    public void OnPress(Pointer at)
    {
        pointer = at;
        isClick = !board.tapToPlay.Active || board.Map.Items.Count == 0;
        board.OnClickTapToPlay();
        if (isClick) return;
        AudioManager.Play("ui/confirm"); // as its caption does
        World.Get<UiSystem>().ForgetPress(); // the second press of two would shoot
    }

    public void OnRelease(Pointer at)
    {
        if (!isClick) return;
        isClick = false;
        if (World.Get<Input>().HasLostKeyboard) return; // another window has come forward
        if (board.Prop.Node.Active) ChooseAt(at.Position);
        else if (board.CanMove && GetIndex(at) is { } column) board.Shoot(column);
    }

    protected override void OnFrame()
    {
        bool isPlayed = !board.IsPause && !board.Map.IsOver;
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
