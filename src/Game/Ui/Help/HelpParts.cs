using System.Numerics;

namespace GameUI;

/// <summary>A finger that shows a drag: the motion below it slides from one place to another.</summary>
public sealed class HelpFingerSlide : Component
{
    bool isWorldSpace = true;
    Motion slide = null!;

    public void SetPositon(Vector3 from, Vector3 to)
    {
        isWorldSpace = slide.Enabled = true;
        slide.From = slide.Node.Parent!.ToLocal(from);
        slide.To = slide.Node.Parent.ToLocal(to);
    }

    /// <summary>Takes the places that were given as seen from the finger's parent.</summary>
    public void CloseWorldSpace()
    {
        if (isWorldSpace)
        {
            slide.From = slide.Node.Parent!.ToWorld(slide.From);
            slide.To = slide.Node.Parent.ToWorld(slide.To);
        }
        isWorldSpace = false;
    }

    protected override void OnCreate() => slide = Node.GetBelow<Motion>()!;
    protected override void OnEnable() => slide.From = slide.To = Vector3.Zero;
    protected override void OnDisable() => slide.Enabled = false;
}

/// <summary>Rings that spread from its node.</summary>
public sealed class HelpCircleShow : Component
{
    protected override void OnCreate() => Template.Build("ui/Help/yuanquan_kuosan", Node);
}

/// <summary>Tells whether the held pointer is over the reach of a skill; once it is let go, whether it last was.</summary>
public sealed class HelpTapCollider : Component
{
    public GameLayer thisLayer = GameLayer.menuItem;

    public static HelpTapCollider? instance { get => field.OrNull(); private set; }

    public bool IsIn { get; private set; }

    protected override void OnCreate() => instance = this;

    protected override void OnFrame()
    {
        var input = World.Get<Input>();
        if (!input.IsDown(PointerButton.Left) || World.Get<Drawing>().MainCamera is not { } camera) return;
        var (from, way) = camera.RayThrough(input.PointerPosition);
        IsIn = World.Get<Physics>().RayCast(from, way, out var hit, layers: thisLayer.Mask()) && hit.Collider.Node.Tag == "SkillRange";
    }
}
