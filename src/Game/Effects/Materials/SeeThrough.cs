namespace Game;

/// <summary>A skin of an obstacle, and what it wears while it is seen through; its own colors if that is none.</summary>
[TemplateRecord]
public sealed class RendererMatPair
{
    const float Whole = 0.95f;

    public Skin Renderer = null!;
    public Material? ThroughMat;

    Material? originMat;
    float targetAlpha;
    bool isThrough;

    public void Init(float alpha) => (originMat, targetAlpha) = (Renderer.Material, alpha);

    /// <summary>Goes a share of the rest of the way towards being seen through, or back.</summary>
    internal void Step(bool blocking, float share)
    {
        if (blocking && !isThrough) (isThrough, Renderer.Material) = (true, ThroughMat ?? originMat);
        if (!isThrough) return;
        if (!blocking && Renderer.Opacity >= Whole) (isThrough, Renderer.Material, Renderer.Opacity) = (false, originMat, 1);
        else Renderer.Opacity = float.Lerp(Renderer.Opacity, blocking ? targetAlpha : 1, share);
    }
}

/// <summary>An obstacle that fades while it hides a character. It needs a collider on its node, on the layer throughWall.</summary>
public sealed class SeeThrough : Component
{
    /// <summary>What is left of the way after a sixtieth of a second.</summary>
    const float Trailing = 0.95f;

    static readonly List<SeeThrough> All = [];
    static readonly List<RayHit> hits = [];

    /// <summary>All below its node if none are given.</summary>
    public RendererMatPair[] RendererMatPairs = [];

    public float Alpha = 0.35f;

    bool isBlocking;

    /// <summary>Marks the obstacles between a camera and a character, until it is called again.</summary>
    public static void CheckBlockings(Node camera, CharacterCom target)
    {
        foreach (var obstacle in All) obstacle.isBlocking = false;
        var way = target.Position - camera.WorldPosition;
        hits.Clear();
        camera.World.Get<Physics>().RayCastAll(camera.WorldPosition, way, hits, way.Length(), LayerManager.throughWall);
        foreach (var hit in hits)
            if (hit.Collider.Get<SeeThrough>() is { } obstacle) obstacle.isBlocking = true;
            else hit.Collider.Node.LogError("这个物体被检测到遮挡，却没有SeeThrough组件");
    }

    protected override void OnCreate()
    {
        All.Add(this);
        if (RendererMatPairs.Length == 0) RendererMatPairs = [new() { Renderer = Skin.Of(Node) }];
        foreach (var pair in RendererMatPairs) pair.Init(Alpha);
    }

    protected override void OnFrame()
    {
        float share = 1 - Time.Left(Trailing, Time.Delta);
        foreach (var pair in RendererMatPairs) pair.Step(isBlocking, share);
    }

    protected override void OnDestroy() => All.Remove(this);
}
