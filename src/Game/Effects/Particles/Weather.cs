using System.Numerics;

namespace Game;

/// <summary>Hangs weather on the battle's camera, as soon as there is one.</summary>
public sealed class SnowController : Singleton<SnowController>
{
    public Template snowEffect = null!;

    protected override void OnFrame()
    {
        if (World.Get<Drawing>().MainCamera is not { } camera) return;
        snowEffect.Build(camera.Node, static made => made.SetPose(default, Quaternion.Identity, Vector3.One));
        Enabled = false;
    }
}

/// <summary>
/// Snow that follows the camera, and falls from the start if the road's first extra argument is 1. When the player's hero walks into the
/// volume on its node, the snow stops or begins, and the volume is gone.
/// </summary>
public sealed class OldSnowController : Component, ITouching
{
    /// <summary>What carries the snow; it mustn't be below this node.</summary>
    public Node snowMain = null!;
    public Particles[] snowObject = [];

    public void OnTouchBegin(Collider other)
    {
        if (other.Node.Tag != LayerManager.playerTag || other.Get<Hero>() is not { isControled: true }) return;
        foreach (var snow in snowObject) Let(snow, !snow.IsEmitting);
        Node.Active = false;
    }

    protected override void OnStart()
    {
        foreach (var snow in snowObject) snow.Stop();
        Run(BeginWithTheRoad());
    }

    protected override void OnFrame()
    {
        if (MoxCamera.Ins is { } camera) snowMain.WorldPosition = camera.Node.WorldPosition;
    }

    // The level chooses its road only after the scene has started, and a level without a road never does.
    IEnumerator<Wait> BeginWithTheRoad()
    {
        while (RoadLineDef.currentRoadline is not { Node.Active: true }) yield return Wait.Frame;
        foreach (var snow in snowObject) Let(snow, RoadLineDef.currentRoadline.roadLineExtraArgs is [1, ..]);
    }

    static void Let(Particles snow, bool fall)
    {
        if (fall) snow.Play();
        else snow.Stop();
    }
}
