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
