using System.Numerics;
using OrvPlugin.Update;

namespace Game;

/// <summary>The one ring on the ground that a guide asks the player to click; it hears clicks through the interface too.</summary>
public sealed class GuideRing : Singleton<GuideRing>
{
    Action? clickAciton;

    /// <summary>The layer on which a click counts.</summary>
    public GameLayer thisLayer = GameLayer.menuItem;

    public static void ShowGuideRing(Vector3 position, Action action)
    {
        var ring = Ins ?? GameResources.Load("parts/battle/GuideRing")!.Build().Get<GuideRing>()!;
        ring.Node.WorldPosition = position;
        ring.Node.Active = true;
        ring.clickAciton = action;
    }

    public static void HideGuideRing() => Ins?.Node.Active = false;

    protected override void OnFrame()
    {
        var input = World.Get<Input>();
        if (!input.WasPressed(PointerButton.Left) || World.Get<Drawing>().MainCamera is not { } camera) return;
        var (from, way) = camera.RayThrough(input.PointerPosition);
        if (World.Get<Physics>().RayCast(from, way, out _, layers: thisLayer.Mask())) clickAciton?.Invoke();
    }
}

/// <summary>Holds the place of arrows towards enemies out of sight, and keeps whatever is on its node off.</summary>
public sealed class GUIEnemyIndicator : Singleton<GUIEnemyIndicator>
{
    protected override void OnEnable() => Node.Active = false;
}
