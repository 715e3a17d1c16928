using System.Numerics;

namespace GameUI;

/// <summary>
/// Base of the buttons that lead into features: name, picture and red dot, and its place on a bar of the main menu.
/// It calls <see cref="Check"/> whenever it appears.
/// </summary>
public abstract class FunctionName : Component
{
    const float DotDelay = 0.1f, SlideSeconds = 0.3f, DelayPerSlot = 0.05f;
    DelayedCall? dotCall;
    bool isFollowing;

    public Fade? canThis { get; set; }
    public Label? txtName { get; set; }
    public Picture? imgIcon { get; set; }
    public Picture? imgRedPoint { get; set; }

    /// <summary>The slide between its place and beyond the edge; it starts from the place.</summary>
    public Motion? tweCommon { get; set; }

    /// <summary>The way to the next place, when others appear before it.</summary>
    public Motion? tweAddMove { get; set; }

    public TimedMotion? tweAlphaCommon { get; set; }

    /// <summary>What shows and hides it together with its bar.</summary>
    public Component? itemEffect { get; set; }

    [NotASetting] public NotifyMark? Mark { get; private set; }

    /// <summary>Whether boards show it at all.</summary>
    public virtual bool IsShow => true;

    public abstract SystemFunc? GetSystemFunc();

    /// <summary>Shows or hides the dot; its node stays.</summary>
    public virtual void IsRedPointShow(bool isShow) => imgRedPoint.SetAlpha(isShow ? 1 : 0);

    /// <summary>Shows the feature and follows the mark; called whenever the button appears.</summary>
    public void Check(SystemFunc? func, NotifyMark? mark)
    {
        CheckFunc(func);
        CheckMark(mark);
    }

    public void CheckFunc(SystemFunc? func)
    {
        if (func is null) return;
        txtName.Write(func.DisplayName);
        imgIcon.Show(func.Icon);
    }

    public void CheckMark(NotifyMark? mark)
    {
        CancelMark();
        Mark = mark;
        imgRedPoint.SetShown(mark is not null);
        IsRedPointShow(false);
        if (mark is not null && Client.Ins is { Inited: true }) dotCall = After(DotDelay, CheckRedPoint);
    }

    /// <summary>Follows its mark now.</summary>
    public void CheckRedPoint()
    {
        if (Mark is null || isFollowing) return;
        isFollowing = true;
        Mark.OnChange += IsRedPointShow;
    }

    public void CancelMark()
    {
        dotCall?.Cancel();
        dotCall = null;
        if (isFollowing) Mark!.OnChange -= IsRedPointShow;
        isFollowing = false;
    }

    /// <summary>Places it on the lower or the right bar.</summary>
    public void InitOpen(int index, bool isBottom)
    {
        Node.Active = true;
        if (itemEffect != null) itemEffect.Enabled = true;
        if (canThis != null) canThis.Opacity = 1;
        var place = Place;
        if (isBottom) place.X = MainLockFuncController.bottomStartPos - MainLockFuncController.onceMoveLength * index;
        else place.Y = MainLockFuncController.rightStartPos + MainLockFuncController.onceMoveLength * index;
        SetPos(place);
        Place = place;
        if (tweCommon != null) tweCommon.Seconds = SlideSeconds + DelayPerSlot * index;
        if (tweAlphaCommon != null) tweAlphaCommon.Delay = DelayPerSlot * index;
    }

    public void InitClose()
    {
        if (itemEffect != null) itemEffect.Enabled = false;
        if (canThis != null) canThis.Opacity = 0;
        Node.Active = false;
    }

    /// <summary>Glides to a new place.</summary>
    public void UnlockMoveTo(Vector3 toPos)
    {
        if (tweAddMove != null)
        {
            tweAddMove.From = Place;
            tweAddMove.To = toPos;
            tweAddMove.Progress = 0;
            tweAddMove.PlayForward();
        }
        SetPos(toPos);
    }

    /// <summary>Says where it belongs from now on.</summary>
    public void SetPos(Vector3 pos)
    {
        if (tweCommon != null) tweCommon.From = pos;
    }

    protected override void OnDisable() => CancelMark();

    /// <summary>Where it stands, as its motions count: from its anchors.</summary>
    Vector3 Place
    {
        get => Node.Rect is { } rect ? new(rect.AnchoredPosition, 0) : Node.Position;
        set { if (Node.Rect is { } rect) rect.AnchoredPosition = value.AsVector2(); else Node.Position = value; }
    }
}
