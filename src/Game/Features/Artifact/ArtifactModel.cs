using System.Numerics;

namespace GameClient;

/// <summary>Lets an artifact's model shine as its quality deserves.</summary>
public sealed class ArtifactEffect : Component
{
    const int LastThatShines = 3;

    public Node body = null!, effects = null!;
    public Material rimLight = null!;

    /// <summary>What surrounds those of the highest quality, and of the second.</summary>
    public Template lv1 = null!, lv2 = null!;

    [NotASetting] public ArtifactData? Data { get; set { if (field == value) return; field = value; SetEffect(); } }

    public static string PathOf(ArtifactData data) => $"artifact/{data.ModelName}";

    public static void Build(ArtifactData data, Node parent) =>
        Template.Build(PathOf(data), parent)!.Get<ArtifactEffect>()!.Data = data;

    /// <summary>Lets an artifact, or none, float beside a figure that has a place for one.</summary>
    public static void Hang(ArtifactInfo? artifact, Node figure)
    {
        var back = MountPoint.Find(figure, MountPointType.Custom3);
        if (back == figure) return;
        back.DestroyChildren();
        if (artifact is not null) Build(artifact.Data, back);
    }

    void SetEffect()
    {
        int? rating = Data?.Rating.Rating;
        effects.DestroyChildren();
        Skin.Of(body).Material = rating <= LastThatShines ? rimLight : null;
        (rating switch { 1 => lv1, 2 => lv2, _ => null })?.Build(effects);
    }
}

/// <summary>Keeps an artifact floating beside its owner.</summary>
public sealed class ArtifactAutoMove : Component
{
    const float LegSeconds = 1.5f, Rise = 0.5f;

    static readonly Vector3 lowest = new(1, -0.25f, 0.5f);
    float legs;

    protected override void OnFrame()
    {
        legs = (legs + Time.Delta / LegSeconds) % 2;
        float way = 1 - MathF.Abs(1 - legs);
        Node.Position = lowest + Vector3.UnitY * (Rise * way * way);
    }
}

/// <summary>How an artifact's model stands on its board.</summary>
public sealed class ArtifactPosition : Component
{
    public Vector3 localPosition, localEulerAngle;
    public float size = 1;

    public void Take()
    {
        Get<ArtifactAutoMove>()!.Enabled = false;
        Node.Position = localPosition;
        Node.Angles = localEulerAngle;
        Node.Scale = new(size);
    }
}
