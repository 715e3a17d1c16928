namespace MergeBlock;

/// <summary>The board on the screen. It hands the pointer to the rules, and draws every block where they have it.</summary>
public sealed class BoardView : Component, IPressable
{
    readonly Dictionary<GameItem, BlockView> views = [];
    readonly List<LinkView> links = [];
    Pointer? pointer;
    GameItem? pressed;
    Vector2 grip;

    public Template block = null!, link = null!;
    public Node blockLayer = null!, linkLayer = null!;

    /// <summary>Lights the columns below what is held; warns when the rows come near the top.</summary>
    public UiRect lane = null!;
    public Node danger = null!;

    /// <summary>The board was pressed, on a block or beside; a block was taken hold of.</summary>
    public event Action? Touched;
    public event Action<GameItem>? Lifted;

    /// <summary>The tutorial wants another block moved.</summary>
    public event Action? Refused;

    [NotASetting] public GameManager Game { get; private set; } = null!;

    float Pitch => Node.Rect!.Size.X / GameManager.Column;

    public BlockView this[GameItem item] => views[item];

    /// <summary>Shows another game.</summary>
    public void Show(GameManager game)
    {
        blockLayer.DestroyChildren();
        views.Clear();
        Game = game;
        pressed = null;
        foreach (var item in game.GameItems) Make(item).Appear(0.025f * (item.X + item.Y));
        game.Added += item => Make(item);
        game.Landed += item => views[item].Land();
        game.PutDown += group => group.Items.ForEach(item => views[item].Glide());
        game.Shaken += item => views[item].Shake();
        game.Thrown += item => Take(item).Throw(Pitch);
        game.GoalReached += item => Take(item).Node.Destroy();
        game.Merged += (consumed, survivor, _) => Take(consumed).MergeInto(views[survivor]);
    }

    /// <summary>Plays a frame of the game, or only shows it.</summary>
    public void Step(bool isPaused)
    {
        if (isPaused) LetGo();
        else
        {
            FollowPointer();
            Game.Update(Time.Delta);
        }
        Draw(isPaused);
    }

    public void RefreshBlockSkin()
    {
        foreach (var view in views.Values) view.RefreshSkin();
        foreach (var link in links) link.RefreshSkin();
    }

    public void SetGray(bool isGray)
    {
        foreach (var view in views.Values) view.SetGray(isGray);
    }

    /// <summary>Where a place of the rules lies on this node, among the screen's pixels, and among all nodes.</summary>
    public Vector2 ToLocal(Vector2 place) => Node.Rect!.Bounds.Min + (place / GameManager.GridSize + new Vector2(0.5f)) * Pitch;

    public Vector2 ToScreen(Vector2 place) => Node.Rect!.ToScreen(ToLocal(place));

    public Vector3 ToWorld(Vector2 place) => Node.ToWorld(new(ToLocal(place), 0));

    public void OnPress(Pointer pointer)
    {
        Touched?.Invoke();
        var place = FromScreen(pointer.Position);
        this.pointer = pointer;
        pressed = Game.GameItems.FirstOrDefault(item =>
            Vector2.Abs(item.Pos - place) is { X: <= GameManager.GridSize / 2, Y: <= GameManager.GridSize / 2 });
        grip = place - pressed?.Pos ?? default;
    }

    // The last of the pointer's way counts too, when it was let go in the same frame.
    public void OnRelease(Pointer pointer)
    {
        if (pressed is not null && pointer.IsDragging) FollowPointer();
        LetGo();
    }

    Vector2 FromScreen(Vector2 point) =>
        ((Node.Rect!.FromScreen(point) - Node.Rect.Bounds.Min) / Pitch - new Vector2(0.5f)) * GameManager.GridSize;

    // A press on a busy board isn't lost: it takes hold as soon as the board rests.
    void FollowPointer()
    {
        if (pressed is null) return;
        if (Game.MidItem is null)
        {
            if (Game.OperatorIsOver && !Game.CanMove(pressed))
            {
                pressed = null;
                Refused?.Invoke();
                return;
            }
            if (!Game.SetMoveItem(pressed)) return;
            Lifted?.Invoke(pressed);
        }
        Game.Move(FromScreen(pointer!.Position) - grip);
        if (Game.MidItem is null) pressed = null;
    }

    void LetGo()
    {
        pressed = null;
        Game.ResetMoveItem();
    }

    void Draw(bool isPaused)
    {
        int shownLinks = 0, top = 0;
        foreach (var (item, view) in views)
        {
            bool isHinted = Game.Tip is var (one, other) && (one == item || other == item);
            view.Draw(ToLocal(item.Pos), item.MoveItem == Game.MidItem?.MoveItem, isHinted);
            top = Math.Max(top, item.Y);
        }
        bool isSawn = Game.useSaw && !isPaused; // before, the saw is still on its way
        foreach (var (from, to) in Game.LostLinks.Count > 0 ? Game.LostLinks : Game.Links)
            LinkAt(shownLinks++).Draw(views[from], views[to], from.X == to.X, isSawn);
        for (int i = shownLinks; i < links.Count; i++) links[i].Node.Active = false;
        danger.Active = top >= GameManager.Row - 2 && !Game.isOver;
        DrawLane();
    }

    LinkView LinkAt(int index)
    {
        if (index == links.Count)
        {
            links.Add(link.Build(linkLayer).Get<LinkView>()!);
            links[index].RefreshSkin();
        }
        return links[index];
    }

    void DrawLane()
    {
        lane.Node.Active = Game.MidItem is not null;
        if (Game.MidItem?.MoveItem is not { } held) return;
        int left = GameManager.Column;
        int right = 0;
        foreach (var item in held.Items)
        {
            left = Math.Min(left, item.X);
            right = Math.Max(right, item.X);
        }
        lane.Size = new((right - left + 1) * Pitch, Node.Rect!.Size.Y);
        lane.Node.Position = new(ToLocal(new(((left + right) / 2f + held.Nearest.Columns) * GameManager.GridSize, 0)).X, 0, 0);
    }

    BlockView Make(GameItem item)
    {
        var view = views[item] = block.Build(blockLayer).Get<BlockView>()!;
        view.Init(item, ToLocal(item.Pos));
        return view;
    }

    BlockView Take(GameItem item) => views.Remove(item, out var view) ? view : throw new InvalidOperationException("No such block");
}

/// <summary>The clasp between two linked blocks.</summary>
public sealed class LinkView : Component
{
    public Picture bar = null!;
    public Node saw = null!;

    public void RefreshSkin() => bar.Path = ClientData.Game.IsStarSkin ? "mergeblock/link-star" : "mergeblock/link";

    public void Draw(BlockView from, BlockView to, bool isUpright, bool isSawn)
    {
        Node.Active = true;
        Node.Position = (from.Node.Position + to.Node.Position) / 2;
        bar.Node.Angles = new(0, 0, isUpright ? 90 : 0);
        bar.Grey = from.fade.Grey;
        saw.Active = isSawn;
    }
}
