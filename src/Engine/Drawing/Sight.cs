using System.Numerics;

namespace Engine;

/// <summary>Tells what lies in the view of any working camera, with a window or without. What hides it there doesn't count.</summary>
public sealed class Sight : WorldService
{
    readonly List<(Frustum Frustum, Camera Camera)> views = [];
    bool hasLooked;

    /// <summary>Whether a ball round a node is in view.</summary>
    public bool Sees(Node node, float radius)
    {
        if (!hasLooked) LookRound();
        foreach (var (frustum, camera) in views)
            if (Draws(camera, node, radius) && frustum.Sees(node.WorldPosition, radius)) return true;
        return false;
    }

    /// <summary>How far from a node the parts on and below it reach, in units of the world.</summary>
    public static float ReachOf(Node node)
    {
        var drawers = new List<MeshDrawer>();
        node.GetAllBelow(drawers, withInactive: false);
        float reach = 0;
        foreach (var drawer in drawers)
        {
            if (drawer.Mesh is not { } mesh) continue;
            var scale = Vector3.Abs(drawer.Node.WorldScale);
            float radius = mesh.Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
            reach = MathF.Max(reach, Vector3.Distance(node.WorldPosition, drawer.Node.ToWorld(mesh.Center)) + radius);
        }
        return reach;
    }

    // A camera would hold its whole scene in memory for as long as nobody looks in the next one.
    protected internal override void BeforeFrame()
    {
        hasLooked = false;
        views.Clear();
    }

    void LookRound()
    {
        hasLooked = true;
        foreach (var camera in World.Get<Drawing>().Cameras) views.Add((new(new CameraView(camera).ToClip), camera));
    }

    // Things on some layers aren't drawn from afar, and on others not at all.
    static bool Draws(Camera camera, Node node, float radius)
    {
        if ((camera.LayerMask & 1 << node.Layer) == 0) return false;
        float reach = camera.FlatHeight > 0 ? 0 : camera.LayerReach?[node.Layer] ?? 0;
        return reach <= 0 || Vector3.Dot(node.WorldPosition - camera.Node.WorldPosition, camera.Node.Forward) - radius <= reach;
    }
}

/// <summary>Notices when its node comes into the view of a camera and when it leaves that of the last one.</summary>
public class SightWatcher : Component
{
    /// <summary>How far from its node it can be seen; with 0, as far as its parts reach at the start.</summary>
    public float Radius;

    [NotASetting] public bool IsSeen { get; private set; }

    public Signal<bool> Changed { get; } = new();

    /// <summary>Runs at each change, and with false at the start.</summary>
    protected virtual void OnSight(bool seen) { }

    protected internal override void OnStart()
    {
        if (Radius <= 0) Radius = Sight.ReachOf(Node);
        OnSight(false);
    }

    protected internal override void OnLateFrame() => Notice(World.Get<Sight>().Sees(Node, Radius));

    protected internal override void OnDisable() => Notice(false);

    void Notice(bool seen)
    {
        if (seen == IsSeen) return;
        IsSeen = seen;
        OnSight(seen);
        Changed.Send(seen);
    }
}
