using System.Numerics;
using OrvPlugin;

namespace GameUI;

/// <summary>Keeps its node on another of the interface, or over one of the world.</summary>
public sealed class UpdatePosition : Component
{
    /// <summary>How far from the target, in the target's own world.</summary>
    public Vector3 vecPlus;

    bool isWorld;

    /// <summary>What it follows, taken for a node of the interface until <see cref="isWorldSpace"/> says otherwise.</summary>
    [NotASetting]
    public Node? TargetTra
    {
        get;
        set
        {
            field = value;
            if (value != null) isWorld = false;
            OnLateFrame();
        }
    }

    public void isWorldSpace(bool world) => isWorld = world;

    /// <summary>The place of the interface that lies over a point of the world.</summary>
    public Vector3 GetWorldToUI(Vector3 point) =>
        World.Get<Drawing>().MainCamera is { } camera && Node.Parent?.Rect is { } parent
            ? parent.Node.ToWorld(new(parent.FromScreen(camera.ToScreen(point).AsVector2()), 0))
            : Node.WorldPosition;

    protected override void OnLateFrame()
    {
        if (TargetTra == null) return;
        var place = TargetTra.WorldPosition + vecPlus;
        Node.WorldPosition = isWorld ? GetWorldToUI(place) : place;
    }
}

/// <summary>Keeps the hole of the mask on its node over a rectangle of the interface, or over a node of the world.</summary>
[Needs(typeof(QuadMask))]
public sealed class UpdateDarkHolePosition : Component
{
    public Node? targetTra;

    /// <summary>The size of the hole in pixels.</summary>
    public Vector2 ve2;

    public void UpdatePosition(Node? tra, Vector2 size)
    {
        targetTra = tra;
        ve2 = size;
        if (IsWorking) OnLateFrame();
    }

    protected override void OnLateFrame()
    {
        if (targetTra == null) return;
        var darkHole = Get<QuadMask>()!;
        if (targetTra.Rect?.ToScreen(default) is { } middle) darkHole.Set(new(middle - ve2 / 2, middle + ve2 / 2));
        else darkHole.SetByWorld(targetTra.WorldPosition, ve2);
    }
}

/// <summary>Can make the whole interface vanish but for the layer of help.</summary>
public sealed class UITransparentController : Singleton<UITransparentController>
{
    public Fade canRoot = null!, canHelp = null!;

    public void ShowHelp(bool setOtherTransparent)
    {
        canHelp.Alone = true;
        canHelp.Opacity = 1;
        canRoot.Opacity = setOtherTransparent ? 0 : 1;
    }

    public void ResetUITransparent() => canRoot.Opacity = 1;
}
