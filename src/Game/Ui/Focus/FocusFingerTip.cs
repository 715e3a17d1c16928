using System.Numerics;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Four corners around the control that has the focus.</summary>
public sealed class FocusFingerTip : FocusUI
{
    public const string ITEM_NAME = "UI/Focus/FocusFingerTip";
    const float Speed = 15, Margin = 9;
    static readonly BaseUIInfo ThisInfo = new(UIType.Focus_FingerTip, [ITEM_NAME]);
    FocusItem? item;

    /// <summary>What moves.</summary>
    public UiRect traContent { get; set; } = null!;

    public static void Show(FocusItem item) => UI.Focus.ShowUI<FocusFingerTip>(ThisInfo, tip => tip.SetData(item));

    public void SetData(FocusItem item)
    {
        this.item = item;
        traContent.Node.Active = FocusManager.Ins.IsSettled; // or it would still be where the last screen had it
    }

    protected override void OnLateFrame()
    {
        if (item == null)
        {
            UI.Focus.CloseUI();
            return;
        }
        traContent.Node.Active = FocusManager.Ins.IsSettled;
        var place = GetTargetPos();
        var size = Node.Rect!.BoundsOf(item!.Marked).Size + new Vector2(2 * Margin);
        float way = item.UseLerpEffect ? MathF.Min(Time.RealDelta * Speed, 1) : 1;
        item.UseLerpEffect = true;
        traContent.AnchoredPosition = Vector2.Lerp(traContent.AnchoredPosition, place, way);
        traContent.Size = Vector2.Lerp(traContent.Size, size, way);
    }

    /// <summary>Where the mark belongs, seen from the middle of the screen.</summary>
    public Vector2 GetTargetPos() => Node.Rect!.FromScreen(item!.GetScreenPos());
}
