using System.Numerics;

namespace GameUI;

/// <summary>A row of entries that come and go; those that are offered close up.</summary>
public sealed class TopMidItemPosOffset : Component
{
    /// <summary>The entries' classes, in their order.</summary>
    public string[] entries = [];

    /// <summary>The first place, and from one to the next.</summary>
    public Vector2 first, pitch;

    /// <summary>Tells the row's entries from others by the rims of their pictures; the clear color leaves them as they are.</summary>
    public Color rim = Color.Clear;

    /// <summary>The row's name, which is there while the row holds something.</summary>
    public Label? caption;

    /// <summary>How long the first entry flies and waits before it fades, and how much longer each further one.</summary>
    public float FirstPosDuration = 0.25f, PosDelta = 0.03f, FirstAlphaDuration, AlphaDelta = 0.02f;

    MainEntry[]? made;

    public MainEntry[] FuncItems => made ??= MakeEntries();

    public bool IsOutdated => Array.Exists(FuncItems, static entry => entry.Node.Active != entry.IsOffered);

    /// <summary>How far the row reaches.</summary>
    public float Length { get; private set; }

    /// <summary>Where the row lies, and its name.</summary>
    public (Vector2 Row, Vector2 Caption) Place
    {
        get => (Node.Rect!.AnchoredPosition, caption?.Node.Rect!.AnchoredPosition ?? default);
        set
        {
            Node.Rect!.AnchoredPosition = value.Row;
            if (caption != null) caption.Node.Rect!.AnchoredPosition = value.Caption;
        }
    }

    /// <summary>How many entries it has now.</summary>
    public int Offered => FuncItems.Count(static entry => entry.IsOffered);

    /// <summary>Lays the row out; one that shares its columns with others begins at the far end of them.</summary>
    public void SetPosOffset(int columns = 0)
    {
        int shown = 0;
        for (int i = 0; i < FuncItems.Length; i++)
        {
            var entry = FuncItems[i];
            entry.Node.Active = entry.IsOffered;
            if (!entry.Node.Active) continue;
            var move = entry.Effect.twePos;
            var fade = entry.Effect.tweCanAlpha;
            entry.SetPos(new(first + pitch * (columns == 0 ? shown : columns - 1 - shown), 0));
            shown++;
            move.To = new(-Node.Rect!.AnchoredPosition, 0); // folded, all rows lie in the corner from which they hang
            move.Seconds = FirstPosDuration + PosDelta * i;
            fade.Delay = FirstAlphaDuration + AlphaDelta * i;
            move.Progress = move.Progress;
        }
        Length = shown == 0 ? 0 : (first + pitch * (shown - 1)).Length() + pitch.Length() / 2;
        caption.SetShown(shown > 0);
    }

    MainEntry[] MakeEntries()
    {
        var row = MainEntry.Make(entries, Node);
        if (rim.A > 0)
            foreach (var entry in row) entry.ShowRim(rim);
        return row;
    }
}

/// <summary>Keeps rows packed as their entries come and go, but not under the hand of somebody who is about to press one.</summary>
public sealed class TopMidItemPosOffsetManage : Component
{
    const float Margin = 116, AimSeconds = 1;

    static readonly EventEnum[] changes =
        [EventEnum.System_ActivityInited, EventEnum.System_CarnivalInited, EventEnum.System_LimitHeroInited, EventEnum.UnLockAnimEnd];

    public TopMidItemPosOffset[] ItemsOffset = [];

    /// <summary>What folds the rows, if they can be folded; it is only there while they hold something.</summary>
    public GroupToggle? toggle;

    /// <summary>What lies behind them, if anything does; it is as wide as the longest row and as high as all that hold any.</summary>
    public Node? ground;

    (Vector2 Row, Vector2 Caption)[]? places;
    float groundHeight;

    public void SetAllItemPos()
    {
        CloseUp();
        int columns = ground == null ? 0 : ItemsOffset.Max(static row => row.Offered);
        foreach (var row in ItemsOffset) row.SetPosOffset(columns);
        if (ground?.Rect is { } room)
            room.Size = room.Size with { X = (ItemsOffset.Max(static row => row.Length) + Margin) / ground.Scale.X };
        if (toggle == null) return;
        toggle.Node.Active = ItemsOffset.Any(static row => row.FuncItems.Any(static entry => entry.Node.Active));
        if (!toggle.value) toggle.effectList.SetMenuEffect(TopRightButtonEffect.InitClose);
    }

    /// <summary>A row that holds nothing yet leaves its place to the next.</summary>
    void CloseUp()
    {
        if (ground?.Rect is not { } room) return;
        if (places is null)
        {
            places = [.. ItemsOffset.Select(static row => row.Place)];
            groundHeight = room.Size.Y;
        }
        int filled = 0;
        foreach (var row in ItemsOffset.Where(static row => Array.Exists(row.FuncItems, static entry => entry.IsOffered)))
            row.Place = places[filled++];
        float pitch = (places[0].Row.Y - places[1].Row.Y) / ground.Scale.Y;
        room.Size = room.Size with { Y = groundHeight - (places.Length - filled) * pitch };
    }

    protected override void OnStart()
    {
        SetAllItemPos();
        Every(1, FollowOffers); // many go by the clock
    }

    // Replies come before the pointer has moved in this frame.
    protected override void OnCreate() => this.Hear(() => After(0, FollowOffers), changes);

    protected override void OnEnable() => UI.Dialog.OnBack += OnBack;
    protected override void OnDisable() => UI.Dialog.OnBack -= OnBack;

    /// <summary>Whether the pointer is on one of the entries.</summary>
    bool IsPointedAt => Pointer.Over?.GetAbove<TopMidItemPosOffset>() is { } row && ItemsOffset.Contains(row);

    Pointer Pointer => World.Get<UiSystem>().Pointer;

    void OnBack(UIStack last, UIStack now) => FollowOffers();

    void FollowOffers()
    {
        bool isPointedAt = IsPointedAt;
        if (isPointedAt && Pointer.Rest < AimSeconds || !Array.Exists(ItemsOffset, static row => row.IsOutdated)) return;
        SetAllItemPos();
        if (isPointedAt) MainUICamera.instance.IgnoreLatePresses(); // another entry may lie there now
    }
}
