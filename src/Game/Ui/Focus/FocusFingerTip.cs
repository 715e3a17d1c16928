using System.Numerics;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>A golden frame around the control that has the focus, and a finger that points at it.</summary>
public sealed class FocusFingerTip : FocusUI
{
    public const string ITEM_NAME = "UI/Focus/FocusFingerTip";
    const float Speed = 15, Margin = 7, HandSize = 32;
    static readonly BaseUIInfo ThisInfo = new(UIType.Focus_FingerTip, [ITEM_NAME]);
    FocusItem? item;

    /// <summary>What moves: the frame, with the finger at its corner.</summary>
    public UiRect traContent { get; set; } = null!;

    /// <summary>Holds the finger; turned over where there is no room for it beside the screen's edge.</summary>
    public Node hand { get; set; } = null!;

    public static void Show(FocusItem item) => UI.Focus.ShowUI<FocusFingerTip>(ThisInfo, tip => tip.SetData(item));

    public void SetData(FocusItem item) => this.item = item;

    protected override void OnLateFrame()
    {
        if (item == null) { UI.Focus.CloseUI(); return; }
        var (place, size) = (GetTargetPos(), Node.Rect!.BoundsOf(item!.Marked).Size + new Vector2(2 * Margin));
        float way = item.UseLerpEffect ? MathF.Min(Time.RealDelta * Speed, 1) : 1;
        item.UseLerpEffect = true;
        traContent.AnchoredPosition = Vector2.Lerp(traContent.AnchoredPosition, place, way);
        traContent.Size = Vector2.Lerp(traContent.Size, size, way);
        var (corner, room) = (place + new Vector2(size.X, -size.Y) / 2, Node.Rect.Size / 2 - new Vector2(HandSize));
        hand.Scale = new(corner.X > room.X ? -1 : 1, corner.Y < -room.Y ? -1 : 1, 1);
    }

    /// <summary>Where the mark belongs, seen from the middle of the screen.</summary>
    public Vector2 GetTargetPos() => Node.Rect!.FromScreen(item!.GetScreenPos());
}
