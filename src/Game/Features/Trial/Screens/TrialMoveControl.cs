using System.Numerics;

namespace GameUI;

/// <summary>
/// Cards on a ring that lies in depth. A quick swipe or an arrow turns it by one card; a slow drag only shows the neighbour, and springs
/// back.
/// </summary>
public sealed class TrialMoveControl : Component, IDraggable
{
    const float Smoothing = 0.12f, AtRest = 0.02f;

    TrialsMoveItem[] cards = [];
    float turn, speed, dragged, dragBegan; // in cards
    int wanted, front = -1;
    bool isDown;

    public TrialsMoveItem[] items = [];

    /// <summary>The cards a second from which a swipe counts, and the share of the ring's width that drags it by a whole card.</summary>
    public float moveSpeed = 0.8f, sliderFactor = 0.35f;

    /// <summary>Another card, by its place, is nearest now.</summary>
    public Signal<int> Turned { get; } = new();

    public bool IsAllStop() => !isDown && MathF.Abs(turn - wanted) < AtRest;

    /// <summary>Puts the cards that are switched on round the ring, one of them in front.</summary>
    public void Arrange(int first)
    {
        cards = Array.FindAll(items, static card => card.Node.Active);
        turn = first;
        wanted = first;
        front = -1;
        Place();
    }

    public void MoveLeft() => Step(-1);
    public void MoveRight() => Step(1);

    public bool OnDragStart(Pointer pointer)
    {
        if (!IsAllStop() || cards.Length < 2) return false;
        isDown = true;
        dragged = 0;
        dragBegan = RealTime.time;
        return true;
    }

    public void OnDrag(Pointer pointer) =>
        dragged = Math.Clamp((pointer.PressedAt.X - pointer.Position.X) / (Node.Rect!.OnScreen.Size.X * sliderFactor), -1, 1);

    public void OnDragEnd(Pointer pointer)
    {
        if (MathF.Abs(dragged) > moveSpeed * (RealTime.time - dragBegan)) wanted += MathF.Sign(dragged);
        isDown = false;
        dragged = 0;
    }

    protected override void OnFrame()
    {
        float goal = wanted + dragged;
        if (turn == goal) return;
        turn = MathF.Abs(turn - goal) < AtRest / 10 ? goal : Damp.Number(turn, goal, ref speed, Smoothing, Time.RealDelta);
        Place();
    }

    void Step(int by)
    {
        if (IsAllStop() && cards.Length > 1) wanted += by;
    }

    void Place()
    {
        foreach (var (place, card) in cards.Index()) card.Place(MathF.Tau * (place - turn) / cards.Length);
        foreach (var card in cards.OrderByDescending(static card => card.Depth)) card.Node.SiblingIndex = int.MaxValue;
        int nearest = Array.IndexOf(cards, cards.MinBy(static card => card.Depth));
        if (nearest == front) return;
        front = nearest;
        foreach (var (place, card) in cards.Index()) card.ray.Active = place == front;
        Turned.Send(front);
    }
}

/// <summary>One card on that ring: the farther back, the smaller and darker.</summary>
public sealed class TrialsMoveItem : Component
{
    /// <summary>Its button, which only the card in front has.</summary>
    public Node ray = null!;

    public Picture darkMask = null!;

    /// <summary>Half the ring's width and how far it rises at the back; a card's size and shade there.</summary>
    public Vector2 radius = new(420, 30);
    public float backScale = 0.68f, backShade = 0.55f;

    /// <summary>0 in front, 1 at the back.</summary>
    public float Depth { get; private set; }

    public void Place(float angle)
    {
        Depth = (1 - MathF.Cos(angle)) / 2;
        Node.Rect!.AnchoredPosition = new Vector2(MathF.Sin(angle), Depth) * radius;
        Node.Scale = new(float.Lerp(1, backScale, Depth));
        darkMask.SetAlpha(backShade * Depth);
    }
}
